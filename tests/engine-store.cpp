// What is saved survives everything but its own deletion.
#include "engine/app.h"
#include "engine/log.h"
#include "engine/store.h"
#include <fstream>
#include <gtest/gtest.h>
#include <random>
#include <sys/file.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

// Runs a Store against real files in a folder that is named after the process, made before each
// test and removed with all its contents after it. A test mostly saves through one Store and reads
// through a new one on the same path, so that the values come from disk and not from memory.
// Others first put damaged text, links, pipes or folders where the store wants to write, or kill a
// writing process. The folder "deep" is not made here: a test makes it when it needs to place
// something there before the store does.
class Saving : public testing::Test {
protected:
    Saving() { std::filesystem::create_directory(folder); }
    ~Saving() override { std::filesystem::remove_all(folder); }
    // Members are set up in the order of their declaration and before the constructor's body, so
    // file can build on folder and the body can create it.
    const std::filesystem::path folder = testing::TempDir() + "saving-" + std::to_string(getpid());
    const std::filesystem::path file = folder / "deep" / "saved.json";
};

TEST_F(Saving, KeepsEachValueWithItsType) {
    {
        Store store(file);
        store.set("coins", -250);
        store.set("volume", 1.0f);
        store.set("rest", 0.1f);
        store.set(" name", "Zoë \"the\nkid\"");
        // These bytes are not valid UTF-8. Nobody asks for them back, but they must not keep the
        // values beside them from being saved.
        store.set("broken", "\xff\xfe");
        store.setBool("music", true);
        store.set("gone", 1);
        store.save();
        // The first save has already put this value on disk, so the second one has to take it out
        // again.
        store.remove("gone");
        EXPECT_EQ(store.getInt("coins"), -250) << "seen before it is saved";
        store.save();
    }
    Store store(file);
    EXPECT_EQ(store.getInt("coins"), -250);
    EXPECT_EQ(store.getFloat("volume"), 1.0f);
    EXPECT_EQ(store.getFloat("rest"), 0.1f);
    EXPECT_EQ(store.getString(" name"), "Zoë \"the\nkid\"");
    EXPECT_TRUE(store.getBool("music"));
    EXPECT_FALSE(store.has("gone"));

    EXPECT_EQ(store.getInt("nothing", 3), 3);
    EXPECT_EQ(store.getInt("volume", 3), 1) << "a number is a number";
    EXPECT_EQ(store.getFloat("coins", 0.5f), -250.0f);
    EXPECT_EQ(store.getString("coins", "Yes"), "Yes");
    store.set("music", 2);
    // It held true until now; a 2 counts as no truth value and gives the default, false.
    EXPECT_FALSE(store.getBool("music"));
}

TEST_F(Saving, SetsADamagedFileAside) {
    std::filesystem::create_directory(file.parent_path());
    // An object cut short, valid JSON that is no object, and nesting so deep that a parser calling
    // itself for each bracket could run out of stack.
    for (std::string damaged : {std::string("{\"coins\": 25"), std::string("[1, 2]"), std::string(200000, '[')}) {
        clearLog();
        std::ofstream(file) << damaged;
        Store store(file);
        EXPECT_TRUE(wasLogged("was set aside as"));
        EXPECT_TRUE(store.wasDamaged());
        store.set("coins", 1);
        store.save();
        EXPECT_EQ(Store(file).getInt("coins"), 1);
    }
    std::string kept;
    std::getline(std::ifstream(file.string() + ".damaged-1"), kept);
    EXPECT_EQ(kept, "{\"coins\": 25");
    // Three rounds set three files aside under rising numbers, and the first still holds what the
    // first round wrote.
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".damaged-3"));
}

TEST_F(Saving, FallsBackOnTheLastGoodStart) {
    {
        Store store(file);
        store.set("coins", 250);
        store.save();
    }
    Store(file).set("nothing", 1); // a good start
    // The last character of the number is a letter O, which makes the text invalid.
    std::ofstream(file) << "{\"coins\": 25O}";
    Store store(file);
    EXPECT_EQ(store.getInt("coins"), 250);
    // The store above has not saved yet, so this one meets the same trouble and has to find the
    // copy still in place.
    EXPECT_EQ(Store(file).getInt("coins"), 250) << "the start before ended without a save";
    store.save();
    EXPECT_EQ(Store(file).getInt("coins"), 250);
}

TEST_F(Saving, TakesNothingForDamagedThatItCantRead) {
    std::filesystem::create_directory(file.parent_path());
    const StoreFile copy = file.string() + ".good";
    std::filesystem::create_symlink("/proc/self/mem", file); // opens, and then fails as a broken disk does
    // A failed read says nothing about the content, so the store must refuse to start instead of
    // setting the file aside and beginning anew.
    EXPECT_THROW(Store{file}, BadStore);
    EXPECT_TRUE(std::filesystem::is_symlink(file));
    std::filesystem::remove(file);

    std::filesystem::create_symlink("/proc/self/mem", copy);
    // The game itself is missing now, but an unreadable copy shows that there may have been one.
    EXPECT_THROW(Store{file}, BadStore);
    std::ofstream(file) << "{\"coins\": 25";
    EXPECT_THROW(Store{file}, BadStore);
    std::ofstream(file) << "{\"coins\": 25}";
    EXPECT_EQ(Store(file).getInt("coins"), 25) << "the copy is not needed";
}

TEST_F(Saving, WritesOnlyWhatIsAGame) {
    std::filesystem::create_directory(file.parent_path());
    for (std::string place : {"/dev/null", folder.c_str()}) EXPECT_THROW(Store{place}, BadStore) << place;
    // Common Linux file systems allow 255 bytes in a name.
    EXPECT_THROW(Store(folder / std::string(300, 'a')), BadStore);
    StoreFile real = folder / "real.json";
    // A whole number written with a fraction reads as 226. The other two lie outside the range of
    // int, which ends at 2147483647, and are held at its ends.
    std::ofstream(real) << "{\"coins\": 226.0, \"debt\": 3000000000, \"level\": -1e300}";
    std::filesystem::create_symlink(real, file);
    Store store(file);
    EXPECT_EQ(store.getInt("coins"), 226);
    EXPECT_EQ(store.getInt("debt"), std::numeric_limits<int>::max());
    EXPECT_EQ(store.getInt("level"), std::numeric_limits<int>::min());
    store.set("coins", 5);
    store.save();
    // Saving must write to the file behind the link and not put a new file in the link's place.
    EXPECT_TRUE(std::filesystem::is_symlink(file));
    EXPECT_EQ(Store(real).getInt("coins"), 5);
}

static int lockFault = 0; // of a disk without locks
// Takes the place of the C library's function for the whole test program, so that a test can make
// locking fail. Without a fault it makes the system call itself, as calling flock here would only
// call this function again.
extern "C" int flock(int file, int how) noexcept {
    if (lockFault) return errno = lockFault, -1;
    return int(syscall(SYS_flock, file, how));
}

TEST_F(Saving, IsForOnePlayerAtATime) {
    std::filesystem::create_directory(file.parent_path());
    std::ofstream(file) << "{\"coins\": 25}";
    const StoreFile link = folder / "link.json";
    std::filesystem::create_symlink(file, link);
    {
        // A flock belongs to the opened file and not to the process, so the game started below is
        // refused although it runs in this same process.
        StoreLock first(file);
        auto files = [&] { return std::distance(std::filesystem::directory_iterator(file.parent_path()), {}); };
        // Counted while the lock is held, so a file made for the lock itself is not taken for one
        // that the refused start wrote.
        auto before = files();
        // The game is given the link and not the file, so the lock has to follow links to notice
        // that both are the same.
        std::string place = link;
        const char* words[] = {"game", "--no-window", "--store", place.c_str()};
        EXPECT_EQ(runApp(std::size(words), const_cast<char**>(words), "Stage", ""), 2);
        EXPECT_EQ(files(), before) << "a start that is refused writes nothing";
    }
    lockFault = ENOLCK;
    // Where the file system has no locks, both must be built without an exception, although they
    // share one file.
    StoreLock first(file), second(file);
    lockFault = 0;
    std::ofstream(folder / "plain");
    EXPECT_NO_THROW(StoreLock(folder / "plain/saved.json")) << "where nothing can be written, one plays all the same";
}

TEST_F(Saving, BeginsNoGameBesideOneThatIsElsewhere) {
    std::filesystem::create_directory(folder / "stick");
    // Both links lead to nothing: the first into a folder that exists, the second into one that
    // does not, like a stick that is not plugged in.
    for (auto place : {"stick/saved.json", "gone/saved.json"}) {
        std::filesystem::create_symlink(folder / place, folder / "saved.json");
        EXPECT_THROW(Store{folder / "saved.json"}, BadStore) << place;
        // True only if the link was still there, so the refused start has not replaced it.
        EXPECT_TRUE(std::filesystem::remove(folder / "saved.json"));
        EXPECT_FALSE(std::filesystem::exists(folder / place));
    }
}

TEST_F(Saving, ReplacesWhateverLiesUnderItsNames) {
    // A pipe would block whoever opens it for writing while nobody reads, and a link would lead
    // the writing into the letter. The store has to replace the name itself, and the letter keeps
    // its 8 bytes.
    for (std::string ending : {".new", ".good", ".good.new"})
        for (bool pipe : {true, false}) {
            SCOPED_TRACE(ending + (pipe ? " is a pipe" : " is a link"));
            std::filesystem::remove_all(file.parent_path());
            std::filesystem::create_directory(file.parent_path());
            std::ofstream(folder / "letter") << "precious";
            if (pipe) mkfifo((file.string() + ending).c_str(), 0600);
            else std::filesystem::create_symlink(folder / "letter", file.string() + ending);
            for (int coins : {1, 2}) {
                Store store(file);
                store.set("coins", coins);
                store.save();
                EXPECT_FALSE(store.failed());
            }
            EXPECT_EQ(Store(file).getInt("coins"), 2);
            EXPECT_EQ(Store(file.string() + ".good").getInt("coins"), 2);
            EXPECT_EQ(std::filesystem::file_size(folder / "letter"), 8);
        }
}

TEST_F(Saving, LeavesADamagedGameWhereItCantBeSetAside) {
    std::filesystem::create_directory(file.parent_path());
    // With 250 letters the name still fits the usual limit of 255, but ".damaged-1" adds 10 and
    // goes beyond it.
    const StoreFile taken = file.string() + ".damaged-1", longName = folder / std::string(250, 'a');
    // A link to itself leads nowhere, yet its name is taken, so the store has to move on to number
    // 2.
    std::filesystem::create_symlink(taken, taken);
    std::ofstream(file) << "{\"coins";
    EXPECT_FALSE(Store(file).failed());
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".damaged-2"));

    std::ofstream(longName) << "{\"coins";
    Store store(longName);
    store.set("coins", 1);
    store.save(true);
    EXPECT_TRUE(store.failed()) << "and the player is told";
    // The 7 bytes written above are untouched: what can't be set aside must not be overwritten,
    // even by a forced save.
    EXPECT_EQ(std::filesystem::file_size(longName), 7);
}

TEST_F(Saving, TriesAgainWhenThereIsRoom) {
    std::ofstream(folder / "deep") << "in the way";
    Store store(StoreFile{});
    store = Store(folder / "saved.json");
    std::filesystem::create_directory(folder / "saved.json.new"); // nothing can be written
    store.set("coins", 7);
    store.save();
    EXPECT_TRUE(store.failed());
    std::filesystem::remove(folder / "saved.json.new");
    store.save();
    // The obstacle is gone, but an ordinary save soon after a failure does not try again; passing
    // true makes it try at once.
    EXPECT_TRUE(store.failed()) << "not at every step";
    store.save(true);
    EXPECT_FALSE(store.failed());
    EXPECT_EQ(Store(folder / "saved.json").getInt("coins"), 7);
}

TEST_F(Saving, GoesOnWithoutAPlaceToWrite) {
    clearLog();
    Store store("/proc/nowhere/saved.json");
    store.set("coins", 5);
    store.save();
    EXPECT_EQ(store.getInt("coins"), 5);
    EXPECT_TRUE(wasLogged("could not be saved"));
}

// In each round a child saves numbered states until it is killed at a random moment, and the
// parent then checks that the file holds one whole state. The next round goes on from the number
// found, so the same file lives through all 40 kills.
TEST_F(Saving, AKilledWriterLeavesTheOldOrTheNewState) {
    std::mt19937 random(5);
    int last = 0;
    for (int round = 0; round < 40; round++) {
        int report[2];
        ASSERT_EQ(pipe(report), 0);
        pid_t writer = fork();
        if (writer == 0) {
            Store store(file);
            for (int i = last + 1;; i++) {
                store.set("first", i);
                // The length changes from save to save, 7919 for state 1 and 5894 for state 26, so
                // that a mixture of an old and a new file would show.
                store.set("long", std::string(size_t(i * 7919 % 200000), char('a' + i % 26)));
                store.set("second", i);
                store.save();
                // Reported only after save has returned, so every number the parent reads must
                // already be in the file.
                if (write(report[1], &i, sizeof i) < 0) _exit(1);
            }
        }
        // While the parent held the writing end open, its last read would never see the end of the
        // pipe.
        close(report[1]);
        int saved = last;
        // Waits for one to three reports, so the writer has surely saved something in each round.
        for (int i = int(random() % 3); i >= 0; i--)
            if (read(report[0], &saved, sizeof saved) <= 0) break;
        usleep(random() % 3000);
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        // Empties the pipe, so that saved becomes the last number that was reported before the
        // kill.
        while (read(report[0], &saved, sizeof saved) > 0) {
        }
        close(report[0]);

        Store store(file);
        last = store.getInt("first");
        // One more than reported is right too: the writer may die after the save and before its
        // report.
        ASSERT_TRUE(last == saved || last == saved + 1) << last << " after " << saved;
        ASSERT_EQ(store.getInt("second"), last);
        ASSERT_EQ(store.getString("long"), std::string(size_t(last * 7919 % 200000), char('a' + last % 26)));
    }
    EXPECT_GT(last, 40);
    EXPECT_FALSE(std::filesystem::exists(file.string() + ".damaged-1"));
}
