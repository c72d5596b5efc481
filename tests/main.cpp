// Runs the tests whose names match, several at once, each in a process of its own that begins as a copy of this one: what
// takes long to load is loaded once, and a test that hangs, crashes or leaves something behind harms no other.
//     unit-tests [FILTER]             C++ tests as Saving.KeepsEachValueWithItsType, scripts as play/eye/level-1.play
//     unit-tests --gtest_filter=NAME  in this process, for a debugger
#include "engine/app.h"
#include "engine/picture.h"
#include "engine/sound.h"
#include <gtest/gtest.h>
#include <regex.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

extern "C" __attribute__((weak)) void __lsan_do_leak_check(); // only with the sanitizers

namespace {
constexpr unsigned patience = 300; // seconds of processor time, or four times as many of waiting

struct Test {
    std::string name;
    std::function<int()> run;
};

std::vector<Test> allTests() {
    std::vector<Test> all;
    auto& known = *testing::UnitTest::GetInstance();
    for (int i = 0; i < known.total_test_suite_count(); i++) {
        auto& suite = *known.GetTestSuite(i);
        for (int j = 0; j < suite.total_test_count(); j++) {
            std::string name = suite.name() + std::string(".") + suite.GetTestInfo(j)->name();
            all.push_back({name, [name]() -> int {
                               testing::GTEST_FLAG(filter) = name;
                               int failed = RUN_ALL_TESTS();
                               std::fflush(nullptr);
                               if (__lsan_do_leak_check) __lsan_do_leak_check();
                               _exit(failed); // it takes long to take down a thousand other tests
                           }});
        }
    }
    std::filesystem::path scripts = PLAY_SCRIPTS;
    for (auto& entry : std::filesystem::recursive_directory_iterator(scripts)) {
        std::string file = entry.path(), name = "play" / entry.path().lexically_relative(scripts);
        if (!name.ends_with(".play") || name == "play/shell/whole-way.play") continue; // whole-way.cpp plays it, and watches more
        all.push_back({name, [file] {
                           const char* words[] = {"game", "--no-window", "--seed", "1", "--script", file.c_str()};
                           return runApp(std::size(words), const_cast<char**>(words), "Splash", "");
                       }});
    }
    std::ranges::reverse(all); // the longest ones are the last of those without a variant
    std::ranges::stable_partition(all, [](auto& test) { return test.name.find('/') == test.name.npos; });
    return all;
}

class Runner {
public:
    size_t busy() const { return running.size(); }
    void start(const Test& test) {
        std::FILE* output = std::tmpfile();
        pid_t child = fork();
        if (child < 0) throw std::runtime_error("No process can be started");
        if (child == 0) {
            dup2(fileno(output), STDOUT_FILENO), dup2(fileno(output), STDERR_FILENO);
            rlimit most{patience, patience + 1};
            setrlimit(RLIMIT_CPU, &most);
            alarm(4 * patience);
            std::exit(test.run()); // which finds leaks, too
        }
        running[child] = {test.name, output};
    }
    void finish() { // the next one that ends
        int status = 0;
        auto [name, output, start] = running.extract(wait(&status)).mapped();
        std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
        std::printf("%6.2f s  %s\n", time.count(), name.c_str());
        if (status) {
            std::rewind(output);
            for (int letter; (letter = std::getc(output)) != EOF;) std::putchar(letter);
            int signal = WIFSIGNALED(status) ? WTERMSIG(status) : 0;
            failed.push_back(name + (!signal ? "" : signal == SIGALRM || signal == SIGXCPU ? ": hangs" : ": crashes"));
        }
        std::fclose(output);
    }
    std::vector<std::string> failed;

private:
    struct Running {
        std::string name;
        std::FILE* output;
        std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
    };
    std::map<pid_t, Running> running;
};
} // namespace

int main(int argc, char** argv) {
    int words = argc;
    testing::InitGoogleTest(&argc, argv);
    if (argc < words) return RUN_ALL_TESTS();

    regex_t filter;
    if (regcomp(&filter, argc > 1 ? argv[1] : ".", REG_EXTENDED | REG_NOSUB))
        return std::puts("The filter is no regular expression"), 2;
    std::vector<Test> tests = allTests();
    std::erase_if(tests, [&](auto& test) { return regexec(&filter, test.name.c_str(), 0, nullptr, 0); });
    regfree(&filter);
    if (tests.empty()) return std::printf("No test's name matches %s\n", argv[1]), 2;
    pictureExists("kit/coin"), Sound("button-tap"); // loads the tables of all

    setlinebuf(stdout); // nothing is left in it for a copy to say again
    Runner runner;
    for (auto& test : tests) {
        if (runner.busy() == std::thread::hardware_concurrency()) runner.finish();
        runner.start(test);
    }
    while (runner.busy()) runner.finish();
    for (auto& name : runner.failed) std::printf("Failed: %s\n", name.c_str());
    std::printf("%zu passed, %zu failed\n", tests.size() - runner.failed.size(), runner.failed.size());
    return !runner.failed.empty();
}
