// A child that can't read: it does what the hint shows, presses the brightest button, and wins every level with that.
#include "engine/script.h"
#include "engine/widgets.h"
#include "kit/hint.h"
#include <fstream>
#include <gtest/gtest.h>
#include <set>

namespace {
class Child {
public:
    explicit Child(unsigned seed) : chance(seed) {}

    // Whether the level's end has come.
    bool won() const {
        for (const char* next : {"LevelNext", "FinishNext", "NoThanks", "FinishPop"})
            if (findInSight(next)) return true;
        return false;
    }
    void move() {
        Hint& shown = hint();
        if (Ref<Object> ring = findInSight("Ring"); ring && shown.kind == Hint::Lead) return carry(shown.from, ring);
        if (Ref<Object> finger = findInSight("TapHere"); finger && shown.kind == Hint::Tap) return tap(shown);
        if (findInSight("Arrow") && shown.kind == Hint::Pull) return pull(shown);
        if (findInSight("Hand") && shown.kind == Hint::Rub) return rub(shown);
        if (Ref<Object> button = brightButton()) {
            touch(toCanvas(*button, button->worldPosition()));
            return wait(0.5f);
        }
        wait(0.2f), idle += 0.2f;
    }
    float idle = 0; // seconds without knowing what to do, since the last move

private:
    void step(Vec2 finger, bool down) {
        at = finger;
        pointer().feed(finger, down);
        game().step();
    }
    void wait(float seconds, bool down = false) {
        for (int i = 0; i < int(seconds / stepLength); i++) step(at, down);
    }
    void touch(Vec2 place, float seconds = 0.1f) {
        idle = 0;
        step(place, false), step(place, true);
        wait(seconds, true);
        step(place, false);
    }
    void glide(Vec2 way) {
        int steps = std::max(1, int(way.length() / 12));
        for (int i = 0; i < steps; i++) step(at + way / float(steps), true);
    }
    static Vec2 place(const Object& object) {
        auto* collider = object.look<Collider>();
        return toCanvas(object, collider ? collider->shape().bounds.centre() : object.worldPosition());
    }

    void tap(const Hint& shown) {
        Vec2 there = place(*shown.to);
        touch(there, shown.press == Hint::Hold ? 2.5f : 0.1f);
        wait(shown.press == Hint::Often ? 0.35f : 0.6f);
    }
    void pull(const Hint& shown) {
        idle = 0;
        Vec2 way = shown.way * (260 / std::max(1.0f, shown.way.length()));
        step(place(*shown.to), false), step(at, true);
        glide(way);
        step(at, false);
        wait(0.3f);
    }
    void rub(const Hint& shown) {
        idle = 0;
        step(place(*shown.to), false), step(at, true);
        for (float way : {130.0f, -260.0f, 260.0f, -130.0f}) glide({way, 0});
        step(at, false);
        wait(0.3f);
    }
    // Takes the tool to the ring, and rubs there for as long as the ring stays.
    void carry(Ref<Object> tool, Ref<Object> ring) {
        idle = 0;
        step(toCanvas(*tool, tool->worldPosition()), false), step(at, true);
        glide({6, 6});
        for (float time = 0, there = 0; time < 12 && tool && tool->inScene() && pointer().hand == tool; time += 0.1f) {
            if (!ring->inScene()) {
                wait(0.1f, true);
                if (there > 0 && (there += 0.1f) > 2) break;
                continue;
            }
            Vec2 way = toCanvas(*ring, ring->worldPosition()) - place(*tool);
            if (way.length() > 25) glide(way);
            else if ((there += 0.1f) > 5) break;
            else if (std::uniform_int_distribution(0, 2)(chance) > 0) wait(0.1f, true);
            else glide({0, 70}), glide({0, -140}), glide({0, 70});
        }
        step(at, false);
        wait(0.6f);
    }
    // In a popup there is one.
    static Ref<Object> brightButton() {
        Ref<Object> found;
        for (Object* root : game().roots())
            for (Behaviour* one : behavioursBelow(*root))
                if (auto* button = dynamic_cast<Button*>(one); button && button->interactable && inSight(button->object))
                    if (auto* image = button->object.look<Image>(); image && image->picture.name() == "kit/button-green") found = button->object;
        return found;
    }

    Vec2 at{0, -700};
    std::mt19937 chance;
};

class Hinted : public testing::TestWithParam<std::filesystem::path> {};

// The part of a level's script that leads to its first move.
std::filesystem::path wayIn(const std::filesystem::path& script) {
    std::filesystem::path file = std::filesystem::temp_directory_path() / ("way-in-" + std::to_string(getpid()) + ".play");
    std::ifstream all(script);
    std::ofstream out(file);
    for (std::string line; std::getline(all, line);) {
        std::string word = line.substr(0, line.find(' '));
        if (word == "do" || word == "drag" || word == "rub" || word == "hold" || word == "pull" || line.find("shown Next1") != line.npos) break;
        out << line << '\n';
    }
    return file;
}
} // namespace

TEST_P(Hinted, IsWonByWhoeverFollowsThem) {
    clearLog();
    Game run({}, 3);
    store().set("AdsOff", 1);
    Script begin(wayIn(GetParam()));
    ASSERT_NO_THROW(begin.play([&] { run.step(); }));
    Child child(3);
    while (!child.won() && child.idle < 25 && run.now(Clock::Game) < 900) child.move();
    EXPECT_TRUE(child.won()) << "in " << run.sceneName << " after " << run.now(Clock::Game) << " s, idle for " << child.idle;
}

// Those in which he has to think, or to steer, are not among them.
static std::vector<std::filesystem::path> levels() {
    const std::set<std::string> others{"eye/level-4", "eye/level-5", "eye/level-6", "eye/level-7", "injection/level-5", "injection/level-6"};
    std::vector<std::filesystem::path> found;
    for (auto& entry : std::filesystem::recursive_directory_iterator(PLAY_SCRIPTS)) {
        std::filesystem::path file = entry.path();
        std::string name = file.stem().string();
        bool level = file.extension() == ".play" && name.starts_with("level-") && std::isdigit(name[6]);
        if (level && !others.contains(file.parent_path().filename().string() + '/' + name)) found.push_back(file);
    }
    return found;
}
INSTANTIATE_TEST_SUITE_P(Levels, Hinted, testing::ValuesIn(levels()), [](auto& info) {
    std::string name = info.param.parent_path().filename().string() + "_" + info.param.stem().string();
    std::ranges::replace(name, '-', '_');
    return name;
});
