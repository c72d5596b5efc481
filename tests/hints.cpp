// Every level is won by whoever does nothing but what its hints show, also when his tools fall beside their targets.
#include "child.h"
#include <fstream>
#include <gtest/gtest.h>
#include <set>

namespace {
// The parameter is the path of one level's play script, which both tests hand on to win.
class Hinted : public testing::TestWithParam<std::filesystem::path> {};

// The part of a level's script that leads to its first move.
std::filesystem::path wayIn(const std::filesystem::path& script) {
    // The process id keeps test processes that run side by side out of each other's file; a later
    // call in the same process overwrites it.
    std::filesystem::path file = std::filesystem::temp_directory_path() / ("way-in-" + std::to_string(getpid()) + ".play");
    std::ifstream all(script);
    std::ofstream out(file);
    for (std::string line; std::getline(all, line);) {
        // Without a space find gives npos and the whole line becomes the word, so a bare "hold"
        // ends the copying too.
        std::string word = line.substr(0, line.find(' '));
        if (line.find("do steps") != line.npos || word == "drag" || word == "rub" || word == "hold" || word == "pull") break;
        out << line << '\n';
    }
    return file;
}
} // namespace

// A fatal assertion returns from here and not from the test that calls, so the distracted test
// asks HasFailure before it goes on to another seed.
static void win(const std::filesystem::path& script, unsigned seed, bool distracted) {
    clearLog();
    Game run({}, seed);
    store().set("AdsOff", 1);
    Script begin(wayIn(script));
    ASSERT_NO_THROW(begin.play([&] { run.step(); }));
    Child child(seed);
    if (distracted) child.restless = 0.3f;
    // A distracted child gets more patience, 60 instead of 25 idle and 3000 instead of 900 seconds
    // of game time, since dallying uses up both.
    while (!child.won() && child.idle < (distracted ? 60 : 25) && run.now(Clock::Game) < (distracted ? 3000 : 900)) {
        if (distracted) child.dally();
        // The level may have been won while he dallied, so this is asked again before he moves.
        if (!child.won()) child.move();
    }
    EXPECT_TRUE(child.won()) << "in " << run.sceneName << " after " << run.now(Clock::Game) << " s, idle for " << child.idle
                             << ", seed " << seed;
    EXPECT_EQ(errorsLogged(), 0);
    EXPECT_TRUE(distracted || !wasLogged("is refused"));
}

TEST_P(Hinted, IsWonByWhoeverFollowsThem) { win(GetParam(), 3, false); }

// GAMES=100 plays it a hundred times.
TEST_P(Hinted, IsWonByADistractedChild) {
    const char* games = getenv("GAMES");
    for (int seed = 1; seed <= (games ? atoi(games) : 1) && !HasFailure(); seed++) win(GetParam(), unsigned(seed), true);
}

// Those in which he has to think, or to steer, are not among them.
static std::vector<std::filesystem::path> levels(const std::string& department = "") {
    const std::set<std::string> others{"eye/level-4", "eye/level-5", "eye/level-6", "injection/level-5", "injection/level-6"};
    std::vector<std::filesystem::path> found;
    for (auto& entry : std::filesystem::recursive_directory_iterator(std::filesystem::path(PLAY_SCRIPTS) / department)) {
        std::filesystem::path file = entry.path();
        std::string name = file.stem().string();
        // The prefix is tested first, so name[6] exists: it is '4' in "level-4", and the closing
        // zero, which is no digit, in a bare "level-".
        bool level =
            file.extension() == ".play" && name.starts_with("level-") && (std::isdigit(name[6]) || name == "level-of-a-patient");
        if (level && !others.contains(file.parent_path().filename().string() + '/' + name)) found.push_back(file);
    }
    return found;
}
// Test names may hold letters, digits and underscores, so level-1 in the folder eye becomes
// eye_level_1; the folder keeps equal level names of two departments apart.
INSTANTIATE_TEST_SUITE_P(Levels, Hinted, testing::ValuesIn(levels()), [](auto& info) {
    std::string name = info.param.parent_path().filename().string() + "_" + info.param.stem().string();
    std::ranges::replace(name, '-', '_');
    return name;
});

class Department : public testing::TestWithParam<std::string> {};

// Before each move its tool falls beside the target, nearer and farther, on each side of it.
TEST_P(Department, TakesWhatIsDroppedBesideItsTarget) {
    constexpr Vec2 sides[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
    // Both counts run on through all levels of the department, because the limit at the end is a
    // share of the sum.
    int drops = 0, refused = 0;
    auto isRefusal = [](const LogLine& line) { return line.text.ends_with("is refused"); };
    for (auto& script : levels(GetParam())) {
        clearLog();
        Game run({}, 3);
        store().set("AdsOff", 1);
        Script begin(wayIn(script));
        begin.play([&] { run.step(); });
        Child child(3);
        while (!child.won() && child.idle < 25 && run.now(Clock::Game) < 900) {
            // Drop 5 goes to sides[1] at 80 units, that is {0, -80}. When dropBeside returns 0 the
            // count stands still and the same place is tried again.
            drops += child.dropBeside(sides[drops % 4] * (drops % 8 < 4 ? 60.0f : 80.0f));
            if (!child.won()) child.move();
        }
        EXPECT_TRUE(child.won()) << script << " after " << run.now(Clock::Game) << " s";
        refused += int(std::ranges::count_if(logLines(), isRefusal));
        std::cout << "By " << script.stem() << " " << refused << " of " << drops << " were refused\n";
    }
    // One refusal in fifty is allowed, rounded up: none for 0 drops, 1 for 50, 2 for 51.
    EXPECT_LE(refused, (drops + 49) / 50);
}
// These are folders under PLAY_SCRIPTS and test names at once; a name without a folder makes the
// directory iterator throw.
INSTANTIATE_TEST_SUITE_P(Drops, Department,
                         testing::Values("dentist", "eye", "fat_surgery", "foot", "general_hospital", "hair_transplant", "heart",
                                         "hyper_foot_care", "injection"),
                         [](auto& info) { return info.param; });
