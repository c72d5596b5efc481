// Plays the game as a player would, line by line (see tests/play):
//     set KEY VALUE             before the first scene: what is stored
//     scene NAME                begins there
//     tap NAME [TIMES [PAUSE]]  drag TOOL TARGET...    rub TOOL TARGET TIMES
//     hold TOOL TARGET SECONDS  pull NAME X Y          back                     wait SECONDS
//     expect FACT               until FACT [SECONDS [ACTION...]]: the action is repeated meanwhile
//     if FACT ACTION...         do FILE: the lines of another script
//     monkey SECONDS            shot FILE
//     hands plain               from here on the finger, not the tool's end, goes to the target, and trembles
// Facts: scene NAME, shown NAME, hidden NAME, stored KEY VALUE (or >VALUE), logged TEXT.
#pragma once
#include "maths.h"
#include "ref.h"
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

class Object;
class Collider;

// A line that can't be understood, or that did not hold.
struct ScriptFault : std::runtime_error {
    using runtime_error::runtime_error;
};

// The words of a line; those in quotes may hold blanks.
struct ScriptLine {
    std::string place; // file and number
    std::string text;
    std::vector<std::string> words;
    std::vector<ScriptLine> then; // what an "if" or "until" does
};

class Script {
public:
    // Reads the whole file and refuses what it does not know.
    explicit Script(const std::filesystem::path& file, std::string firstScene = "Splash");

    virtual ~Script() = default;
    bool plain = false; // as after the line "hands plain"

    // Plays it; `step` lets the game go on by one step. Throws a ScriptFault with line and reason.
    void play(std::function<void()> step);

protected:                                                                  // for players who do it in another way
    virtual size_t playFrom(size_t line) { return run(lines[line]), line; } // returns the last line that is done
    virtual void run(const ScriptLine& line);

    std::vector<ScriptLine> lines;
    bool begun = false;
    std::function<void()> step;

private:
    static std::vector<ScriptLine> read(const std::filesystem::path& file, int depth = 0);
    std::string scene;
};

// What a hand can do. Everything it does is checked against what a player could see and reach.
class PlayerHand {
public:
    explicit PlayerHand(std::function<void()> step, bool plain = false) : step(std::move(step)), plain(plain) {}

    void wait(float seconds);
    void tap(const std::string& name);
    void back(); // the key
    void drag(const std::string& tool, const std::string& target, float hold = 0,
              const std::vector<std::string>& then = {}); // in one stroke, also over those that it passes
    void rub(const std::string& tool, const std::string& target, int times);
    void pull(const std::string& name, Vec2 way);
    void monkey(float seconds); // taps, drags and Back presses at random

protected:
    void pressOn(const std::string& name, unsigned kind);
    void moveTo(Vec2 point);
    void release();
    Vec2 finger;

private:
    Ref<Object> shownTarget(const std::string& name);
    Ref<Object> take(const std::string& name);
    void rubPlainly(const Ref<Object>& target, int times);
    void follow(const Ref<Object>& tool, const std::function<Vec2()>& goal);
    void checkReached(const Ref<Object>& tool, const Ref<Object>& target);

    std::function<void()> step;
    bool plain; // he doesn't know where a tool's end is: his finger goes to the target, more or less
    Vec2 aims;  // that far beside it
};

// Whether a player sees it: shown, not transparent, within the screen.
bool inSight(const Object& object);
Ref<Object> findInSight(const std::string& path);
std::vector<Ref<Object>> allNamed(const std::string& path); // also what is shown, but out of sight

// Of all the names, the three most like a mistyped one, the likeliest first: "Splash, Main, Hub".
std::string nearest(const std::string& word, const std::vector<std::string>& names);
