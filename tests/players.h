// Players who don't do just what a script says: clumsy and impatient ones, and those who go home in the middle.
#pragma once
#include "engine/behaviour.h"
#include "engine/game.h"
#include "engine/script.h"
#include "kit/popups.h"
#include <set>

class ClumsyHand : public PlayerHand {
public:
    using PlayerHand::PlayerHand;

    // Drops a tool beside its place, and once more as soon as it can be had again.
    void fumble(const std::string& tool) {
        for (float aside : {60.0f, -60.0f}) {
            try {
                pressOn(tool, Behaviour::Drag);
            } catch (const ScriptFault&) { // out of reach on its way home
                continue;
            }
            moveTo(finger + Vec2{4, 4}), moveTo(finger + Vec2{4, 4});
            for (int i = 0; i < 10 && pointer().carried; i++) moveTo(finger + Vec2{aside / 10, -4});
            release();
        }
        wait(1);
    }
};

class Player : public Script {
public:
    using Script::Script;

    // With clumsy hands every tool falls twice before it is used. The impatient player tries other moves of a scene
    // first, twice or by halves, and the Back key; what he can't do any more he passes over, if only he gets on. The idle one
    // puts each tool down on its target once, and looks whether it does his work.
    enum Hands { Steady, Clumsy, Impatient, Idle } hands = Steady;
    std::set<std::string> doAlone;  // these tools did
    std::vector<int> goesHomeAfter; // so many moves, each time anew; at last he plays it all

    void play(const std::function<void()>& step) {
        Store before = store().copy();
        for (int moves : goesHomeAfter) {
            movesLeft = moves;
            Script::play(step);
            if (movesLeft >= 0) return; // he got to the end
            store() = before.copy();
        }
        movesLeft = 1 << 20;
        Script::play(step);
    }

private:
    size_t playFrom(size_t i) override {
        if (isMove(lines[i]) && movesLeft-- <= 0) {
            if (goHome()) return lines.size();
            movesLeft = 0;
        }
        if (hands == Idle && begun) idle(lines[i]);
        return hands == Impatient && begun && lines[i].words[0] != "scene" ? hurry(i) : Script::playFrom(i);
    }

    void run(const ScriptLine& line) override {
        auto& words = line.words;
        if (hands == Clumsy && (words[0] == "drag" || words[0] == "rub" || words[0] == "hold")) {
            if (!allNamed(words[2]).empty()) ClumsyHand(step, plain).fumble(words[1]);
            if (allNamed(words[2]).empty()) return; // it has fallen on its target
        }
        Script::run(line);
    }
    void idle(const ScriptLine& line) {
        for (auto& one : line.then) idle(one);
        if (line.words[0] != "rub" && line.words[0] != "hold") return;
        const std::string &tool = line.words[1], &target = line.words[2];
        std::vector<Ref<Object>> there = allNamed(target);
        if (there.empty() || !tried.insert(tool).second) return;
        PlayerHand hand(step);
        hand.drag(tool, target);
        hand.wait(20);
        if (!there.front() || !there.front()->inScene()) doAlone.insert(tool);
    }

    static bool isMove(const ScriptLine& line) {
        static const std::set<std::string> moves{"tap", "drag", "rub", "hold", "pull"};
        return moves.contains(line.words[0]);
    }

    bool attempt(const ScriptLine& line) {
        try {
            run(line);
            return true;
        } catch (const ScriptFault&) {
            return false;
        }
    }

    // From where he is: the gear, and the Home button in it.
    bool goHome() {
        std::string here = game().sceneName;
        PlayerHand hand(step);
        try {
            hand.tap("Gear");
            hand.wait(0.8f);
            hand.tap("Home");
        } catch (const ScriptFault&) { // something covers it; at the next move, perhaps
            return false;
        }
        bool paid = false;
        for (int i = 0; i < 20 / stepLength && game().sceneName == here; i++) {
            step();
            if (paid || !findInSight("LevelHome")) continue;
            hand.wait(2);
            hand.tap("LevelHome");
            paid = true;
        }
        if (game().sceneName == here) throw ScriptFault("Home leads nowhere");
        return true;
    }

    // Plays up to the next change of scenes, the line of which it returns, in any way that leads there.
    size_t hurry(size_t from) {
        std::string here = game().sceneName;
        auto changes = [&](const ScriptLine& line) {
            return line.words[0] == "scene" || (line.words[0] == "until" && line.words[1] == "scene" && line.words[2] != here);
        };
        size_t to = from;
        while (to < lines.size() && !changes(lines[to])) to++;
        bool known = to < lines.size() && lines[to].words[0] == "until";
        std::vector<const ScriptLine*> tries; // the last move may lead out of the scene
        for (size_t i = from; i + 1 < to; i++)
            if (isMove(lines[i])) tries.push_back(&lines[i]);
        if (!tries.empty()) tries.pop_back();
        auto there = [&] { return known ? game().sceneName == lines[to].words[2] : game().sceneName != here; };
        bool asks = true; // whether he may leave, until Back does something else: once all is done it leads home
        for (int round = 0; round < 6; round++) {
            bool calm = round > 2; // haste has led nowhere
            for (size_t i = from; i < to && !(known && there()); i++) {
                const ScriptLine& line = lines[i];
                if (line.words[0] == "expect") continue;
                if (!calm && isMove(line) && !tries.empty() && randomInt(0, 3) == 0) {
                    const ScriptLine& other = *tries[size_t(randomInt(0, int(tries.size())))];
                    if (other.words[0] != "tap" && randomInt(0, 2)) ClumsyHand(step).fumble(other.words[1]);
                    else attempt(other);
                    if (&other == tries.back()) asks = false; // all may be done now
                }
                if (!calm && asks && !BackKey::taken() && !tries.empty() && &line <= tries.back() && randomInt(0, 12) == 0) {
                    run({"", "", {"back"}, {}});
                    PlayerHand(step).wait(0.4f);
                    asks = attempt({"", "", {"tap", "ExitNo"}, {}});
                    PlayerHand(step).wait(0.4f); // the question goes
                }
                if (!attempt(line) && isMove(line)) PlayerHand(step).wait(0.5f), attempt(line); // perhaps it was on its way
                else if (!calm && isMove(line) && randomInt(0, 4) == 0) attempt(line);          // twice
            }
            if (!known) return to - 1;
            if (there() || attempt(lines[to])) return to;
        }
        throw ScriptFault("the impatient player does not get to '" + lines[to].words[2] + "'");
    }

    std::set<std::string> tried;
    int movesLeft = 0; // until he goes home; less than none when he has
};
