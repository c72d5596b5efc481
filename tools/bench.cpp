// Measures what a player feels, in the scenes named on the command line or else in the fullest one that there is:
//     tools/build play bench assets && build/play/bench [SCENE...]
//     build/play/bench --all      visits every scene, and names the worst
#include "engine/game.h"
#include "engine/screen.h"
#include "engine/script.h"
#include <SDL.h>
#include <benchmark/benchmark.h>
#include <chrono>
#include <fstream>
#include <iostream>
#include <unistd.h>

// A window's content, drawn without a graphics card.
struct Canvas {
    // The order of these members matters: the renderer draws into the surface, and the painter is
    // made with the renderer.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, int(canvasWidth), int(canvasHeight), 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    std::unique_ptr<Painter> painter = std::make_unique<Painter>(renderer);

    // SDL may gather drawing commands and carry them out later; the flush makes the work happen
    // within the time that is measured.
    void draw() {
        painter->draw(surface->w, surface->h);
        SDL_RenderFlush(renderer);
    }
    // Takes down in reverse order. The painter is reset by hand, since a member would otherwise
    // outlive this body and with it the renderer.
    ~Canvas() {
        painter.reset();
        SDL_DestroyRenderer(renderer);
        SDL_FreeSurface(surface);
    }
};

static void enter(const std::string& scene) {
    game().load(scene);
    for (int i = 0; i < 300; i++) game().step(); // the curtain is open by then
}

// A wandering finger may lead out of the scene. Then the scene is entered again with the clock
// paused, or the 300 steps of enter() would count as one.
static void step(benchmark::State& state, const std::string& scene) {
    enter(scene);
    float way = 0;
    for (auto _ : state) {
        way += 0.01f; // a finger wanders over the screen
        pointer().feed({std::sin(way) * 390, std::cos(way * 1.3f) * -700}, true);
        game().step();
        if (game().sceneName == scene) continue;
        state.PauseTiming();
        enter(scene);
        state.ResumeTiming();
    }
}

// The canvas lives for this one statement, so the measured time also holds its making and its end.
static void load(const std::string& scene) {
    game().load(scene);
    game().step();
    Canvas().draw(); // which unpacks its pictures
}

static void loading(benchmark::State& state, const std::string& scene) {
    for (auto _ : state) load(scene);
}

// The first drawing stays outside the loop, because it unpacks the pictures and would spoil the
// time of a usual frame.
static void draw(benchmark::State& state, const std::string& scene) {
    enter(scene);
    Canvas canvas;
    canvas.draw();
    for (auto _ : state) canvas.draw();
}

// Starts this same program again, which main() ends after its first picture. The path has the
// process number in it because "/proc/self" would mean the shell that std::system runs.
static void start(benchmark::State& state) {
    for (auto _ : state)
        if (std::system(("/proc/" + std::to_string(getpid()) + "/exe --first-picture").c_str()) != 0)
            state.SkipWithError("the game did not start");
}

static double megabytes() { // at its most
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word;)
        if (word == "VmHWM:") status >> kilobytes;
    return kilobytes / 1024;
}

// The loop has nothing to time, but the library wants it run. The counter shows the peak of the
// whole process, with all that ran before it.
static void memory(benchmark::State& state) {
    for (auto _ : state) {
    }
    state.counters["MB"] = megabytes();
}

// A scene that has moved on to another by the end of enter() is passed over, since the count would
// be that of the other. Of equals the first stays.
static std::string fullest() {
    std::string best;
    size_t most = 0;
    for (const std::string& scene : sceneNames()) {
        enter(scene);
        if (size_t all = behavioursBelow(*game().scene).size(); game().sceneName == scene && all > most) most = all, best = scene;
    }
    return best;
}

// ---- Every scene, briefly

using Seconds = std::chrono::duration<double>;
// Gives the mean of one run: 600 steps that take 30 ms together come out as 0.05.
template <class F> static double milliseconds(int times, F&& action) {
    auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < times; i++) action();
    return Seconds(std::chrono::steady_clock::now() - start).count() * 1000 / times;
}

// Measures each scene in three ways, then prints the five slowest for each. The exit code is 1 as
// soon as one scene or the memory is over its limit, so a script can rely on it.
static int visitAll() {
    struct Measure {
        const char* what;
        double limit;
        std::vector<std::pair<double, std::string>> scenes{};
    };
    Measure steps{"a step", 0.1}, loading{"loading", 100}, frames{"a frame", 8};
    for (const std::string& scene : sceneNames()) {
        loading.scenes.emplace_back(milliseconds(1, [&] { load(scene); }), scene);
        enter(scene);
        steps.scenes.emplace_back(milliseconds(600, [] { game().step(); }), scene);
        Canvas canvas;
        canvas.draw();
        frames.scenes.emplace_back(milliseconds(5, [&] { canvas.draw(); }), scene);
    }
    bool within = true;
    for (Measure* one : {&steps, &loading, &frames}) {
        // The time comes first in each pair, so the sort puts the slowest scene in front, and the
        // limit needs to be compared with that one only.
        std::ranges::sort(one->scenes, std::greater{});
        within &= one->scenes[0].first <= one->limit;
        std::cout << one->what << ", at most " << one->limit << " ms:\n";
        for (size_t i = 0; i < std::min<size_t>(5, one->scenes.size()); i++)
            std::cout << "    " << one->scenes[i].first << "  " << one->scenes[i].second << "\n";
    }
    std::cout << "memory with " << sceneNames().size() << " scenes, at most 200 MB: " << megabytes() << "\n";
    return within && megabytes() <= 200 ? 0 : 1;
}

int main(int argc, char** argv) {
    Game run({}, 1);
    store().set("AdsOff", 1);
    run.begin("Splash");
    // This is the child that start() waits for. It leaves by _exit, without destructors, so that
    // only the way to the first picture is timed, and its 0 tells start() that all went well.
    if (argc > 1 && std::string(argv[1]) == "--first-picture") {
        run.step();
        Canvas().draw();
        _exit(0);
    }
    if (argc > 1 && std::string(argv[1]) == "--all") return visitAll();
    // Takes the library's own options out of the arguments; what remains are names of scenes.
    benchmark::Initialize(&argc, argv);
    std::vector<std::string> scenes(argv + 1, argv + argc);
    if (scenes.empty()) scenes.push_back(fullest());
    for (const std::string& scene : scenes) {
        if (!sceneExists(scene))
            return std::cerr << "There is no scene '" << scene << "'. The nearest are: " << nearest(scene, sceneNames()) << "\n",
                   2;
        auto add = [&](const char* what, auto measure) {
            benchmark::RegisterBenchmark((scene + ": " + what).c_str(), measure, scene)->Unit(benchmark::kMillisecond);
        };
        add("a step, at most 0.1 ms", step);
        add("loading, at most 100 ms", loading);
        add("drawing a frame", draw);
    }
    // Comes after the scenes, so that the peak includes them. One iteration is enough for a loop
    // that does nothing.
    benchmark::RegisterBenchmark("memory, at most 200 MB", memory)->Iterations(1);
    // Real time is needed here, as the work is done in another process while this one waits.
    benchmark::RegisterBenchmark("start to first picture, at most 500 ms", start)
        ->UseRealTime()
        ->Iterations(5)
        ->Unit(benchmark::kMillisecond);
    benchmark::RunSpecifiedBenchmarks();
}
