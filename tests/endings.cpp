// The game is closed or killed at any moment, most often around a win. Its next start has all that was won, with its coins,
// and once.
#include "engine/script.h"
#include "shell/level-end.h"
#include "kit/preferences.h"
#include <csignal>
#include <fstream>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <random>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {
class Ended : public testing::TestWithParam<std::filesystem::path> {
protected:
    struct Ending {
        bool killed;
        long step;  // when it came
        Store next; // what the next start has
    };
    struct Enough {};

    Ended() { std::filesystem::create_directory(folder); }
    ~Ended() override { std::filesystem::remove_all(folder); }

    static int coins(const Store& store) { return store.getInt("Coins") + store.getInt(fundKey); }

    void play() {
        const char* asked = getenv("ENDINGS");
        double wanted = asked ? atoi(asked) : 2;
        Game run(file, 7);
        store().set("AdsOff", 1);
        Script script(GetParam());
        try {
            script.play([&] {
                if (!won) had = coins(run.store), watch();
                run.step();
                if (!won && AfterLevel::isWon()) win(run);
                if (won && !award && (award = coins(run.store) - had)) paid = run.steps;
                if (won && run.steps > (award ? paid + 5 / stepLength : won + 15 / stepLength)) throw Enough();
                if (isCopy) return;
                if (double(random()) / double(random.max()) < wanted / (won ? 600 : 8000)) end(run);
            });
        } catch (const Enough&) {
        }
        if (isCopy) pause(); // until it is killed
    }
    std::string saved() const {
        std::ifstream in(file);
        return {std::istreambuf_iterator<char>(in), {}};
    }
    void watch() { // each saving makes a new file, so not all of them have to be read
        struct stat now {};
        stat(file.c_str(), &now);
        if (std::exchange(read, now.st_ino) != now.st_ino) before = saved();
    }
    void win(Game& run) {
        won = run.steps;
        auto was = nlohmann::json::parse(before), is = nlohmann::json::parse(saved());
        for (auto& [key, value] : is.items())
            if (!was.contains(key) || was[key] != value) prizes[key] = run.store.text(key);
        for (auto& purse : {std::string("Coins"), fundKey}) prizes.erase(purse);
        owed = prizes.erase("AwardOwed");
    }
    // Ends a copy of the running game, and starts the next one.
    void end(Game& run) {
        std::filesystem::path now = folder / "now.json";
        copy_file(file, now, std::filesystem::copy_options::overwrite_existing);
        bool killed = random() % 2;
        long moment = long(random() % 30000);
        pid_t game = fork();
        if (game == 0 && killed) return void(isCopy = true); // it plays on
        if (game == 0) {
            run.tellAll(&Behaviour::quitting);
            run.store.save(true);
            _exit(0);
        }
        if (killed) usleep(unsigned(moment)), kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        pid_t next = fork();
        if (next == 0) {
            Game again(file);
            again.begin("Splash");
            for (int i = 0; i < 5; i++) again.step();
            _exit(0);
        }
        waitpid(next, nullptr, 0);
        endings.push_back({killed, run.steps, Store(file)});
        copy_file(now, file, std::filesystem::copy_options::overwrite_existing);
    }

    const std::filesystem::path folder = testing::TempDir() + "ended-" + std::to_string(getpid()), file = folder / "saved.json";
    std::mt19937 random{5};
    std::vector<Ending> endings;
    std::string before;                        // the file until the win,
    ino_t read = 0;                            // and its number
    std::map<std::string, std::string> prizes; // what else the win has changed
    long won = 0, paid = 0;                    // the steps
    int had = 0, award = 0;                    // coins, before and for the whole level
    bool owed = false, isCopy = false;
};
} // namespace

// ENDINGS=25 tries about so many in each level.
TEST_P(Ended, FindsAllThatWasWonAndOnce) {
    play();
    ASSERT_GT(won, 0);
    for (auto& [killed, step, next] : endings) {
        SCOPED_TRACE((killed ? "killed " : "closed ") + std::to_string(float(step - won) * stepLength) + " s after the win");
        int paid = coins(next) - had;
        bool has = prizes.empty()
                       ? paid > 0
                       : std::ranges::all_of(prizes, [&](auto& prize) { return next.text(prize.first) == prize.second; });
        EXPECT_TRUE(has || step < won);
        EXPECT_GE(paid, !has ? 0 : owed ? 150 : award);
        EXPECT_LE(paid, !has ? 0 : owed ? 249 : award);
    }
    RecordProperty("endings", int(endings.size()));
}

static std::vector<std::filesystem::path> levels() {
    std::vector<std::filesystem::path> found;
    for (auto& entry : std::filesystem::recursive_directory_iterator(PLAY_SCRIPTS))
        if (std::string name = entry.path().stem(); entry.path().extension() == ".play" && name.starts_with("level-"))
            found.push_back(entry.path());
    return found;
}
INSTANTIATE_TEST_SUITE_P(Levels, Ended, testing::ValuesIn(levels()), [](auto& info) {
    std::string name = info.param.parent_path().filename().string() + "_" + info.param.stem().string();
    std::ranges::replace(name, '-', '_');
    return name;
});
