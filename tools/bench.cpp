// Measures what a player feels, in the scenes named on the command line or else in the fullest one that there is:
//     tools/build play bench assets && build/play/bench [SCENE...]
#include "engine/game.h"
#include "engine/screen.h"
#include "engine/script.h"
#include <SDL.h>
#include <benchmark/benchmark.h>
#include <fstream>
#include <iostream>
#include <unistd.h>

// A window's content, drawn without a graphics card.
struct Canvas {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, int(canvasWidth), int(canvasHeight), 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    std::unique_ptr<Painter> painter = std::make_unique<Painter>(renderer);

    void draw() {
        painter->draw(surface->w, surface->h);
        SDL_RenderFlush(renderer);
    }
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

static void load(benchmark::State& state, const std::string& scene) {
    for (auto _ : state) {
        game().load(scene);
        game().step();
        Canvas().draw(); // which unpacks its pictures
    }
}

static void draw(benchmark::State& state, const std::string& scene) {
    enter(scene);
    Canvas canvas;
    canvas.draw();
    for (auto _ : state) canvas.draw();
}

static void start(benchmark::State& state) {
    for (auto _ : state)
        if (std::system(("/proc/" + std::to_string(getpid()) + "/exe --first-picture").c_str()) != 0)
            state.SkipWithError("the game did not start");
}

static void memory(benchmark::State& state) {
    for (auto _ : state) {}
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (word == "VmHWM:") {
            double kilobytes;
            status >> kilobytes;
            state.counters["MB"] = kilobytes / 1024;
        }
}

static std::string fullest() {
    std::string best;
    size_t most = 0;
    for (const std::string& scene : sceneNames()) {
        enter(scene);
        if (size_t all = behavioursBelow(*game().scene).size(); game().sceneName == scene && all > most)
            most = all, best = scene;
    }
    return best;
}

int main(int argc, char** argv) {
    Game run({}, 1);
    store().set("AdsOff", 1);
    run.begin("Splash");
    if (argc > 1 && std::string(argv[1]) == "--first-picture") {
        run.step();
        Canvas().draw();
        _exit(0);
    }
    benchmark::Initialize(&argc, argv);
    std::vector<std::string> scenes(argv + 1, argv + argc);
    if (scenes.empty()) scenes.push_back(fullest());
    for (const std::string& scene : scenes) {
        if (!sceneExists(scene))
            return std::cerr << "There is no scene '" << scene << "'. The nearest are: " << nearest(scene, sceneNames()) << "\n", 2;
        auto add = [&](const char* what, auto measure) {
            benchmark::RegisterBenchmark((scene + ": " + what).c_str(), measure, scene)->Unit(benchmark::kMillisecond);
        };
        add("a step, at most 0.1 ms", step);
        add("loading, at most 100 ms", load);
        add("drawing a frame", draw);
    }
    benchmark::RegisterBenchmark("memory, at most 200 MB", memory)->Iterations(1);
    benchmark::RegisterBenchmark("start to first picture, at most 500 ms", start)->UseRealTime()->Iterations(5)->Unit(benchmark::kMillisecond);
    benchmark::RunSpecifiedBenchmarks();
}
