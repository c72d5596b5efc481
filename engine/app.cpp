/*
 * Runs the program from its options to its exit status. runApp() parses them, locks the store,
 * opens a window unless told not to, and only then makes the Game. From there a script drives the
 * steps, or a fixed number of them is run, or Window::frame() turns elapsed time into steps.
 * Window also translates SDL's mouse, touch and keys into the pointer and key feed of the game.
 * Faults travel up as exceptions to runApp(), which turns them into messages and exit statuses.
 */
#include "app.h"
#include "device.h"
#include "game.h"
#include "screen.h"
#include "script.h"
#include <SDL.h>
#include <cstdlib>
#include <iostream>

static const char* const help = R"(./play [OPTIONS]
  --scene NAME         start in this scene
  --script FILE        play a script; exit status 0 when all of it held
  --no-window          as fast as the machine can, without a picture
  --shot FILE          save a picture of the screen, after the script if there is one
  --store FILE         keep the saved game there
  --seed NUMBER        the same luck each time
  --dev                developer keys work
  --from-notification  as if started from the notification
)";

// An empty script, shot or store means that the option wasn't given, since parse() refuses an
// empty value.
struct Options {
    std::string scene, script, shot, store;
    bool noWindow = false, developer = false, fromNotification = false;
    unsigned seed = std::random_device{}();
};

struct BadOption : std::runtime_error {
    using runtime_error::runtime_error;
};
struct WindowClosed {}; // which no script gets over, as it does over a move that fails

static Options parse(int argc, char** argv, const std::string& firstScene) {
    Options options;
    options.scene = firstScene;
    std::string seed;
    // These point into `options` and at `seed`, so a value lands in place as it is read. A new
    // option needs an entry here or in `switches`, and a line in the help.
    const std::map<std::string, std::string*> texts{{"--scene", &options.scene},
                                                    {"--script", &options.script},
                                                    {"--shot", &options.shot},
                                                    {"--store", &options.store},
                                                    {"--seed", &seed}};
    const std::map<std::string, bool*> switches{
        {"--no-window", &options.noWindow}, {"--dev", &options.developer}, {"--from-notification", &options.fromNotification}};
    for (int i = 1; i < argc; i++) {
        std::string name = argv[i];
        if (switches.contains(name)) {
            *switches.at(name) = true;
        } else if (!texts.contains(name)) {
            // --help is in neither map, as runApp() answers it before parse().
            std::vector<std::string> all{"--help"};
            for (auto& [one, text] : texts) all.push_back(one);
            for (auto& [one, on] : switches) all.push_back(one);
            throw BadOption("There is no option " + name + ". The nearest are: " + nearest(name, all));
        } else {
            // Takes the next argument whatever it looks like: in `--shot --dev`, the file is
            // called --dev.
            if (++i == argc || !*argv[i]) throw BadOption(name + " needs a value.");
            *texts.at(name) = argv[i];
        }
    }
    // At most nine digits: 999,999,999 fits in 32 bits, so stoul can't throw. An empty text passes
    // and leaves the random seed.
    if (seed.size() > 9 || seed.find_first_not_of("0123456789") != seed.npos)
        throw BadOption("--seed needs a whole number, not '" + seed + "'.");
    if (!seed.empty()) options.seed = unsigned(std::stoul(seed));
    if (!sceneExists(options.scene))
        throw BadOption("There is no scene '" + options.scene + "'. The nearest are: " + nearest(options.scene, sceneNames()));
    return options;
}

// The window, the device's events, and as many steps as the clock asks for.
class Window {
public:
    Window(const std::string& title, const Picture& icon) {
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        bool display = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
        if (!display || SDL_Init(SDL_INIT_VIDEO | SDL_INIT_GAMECONTROLLER) != 0)
            throw BadOption("There is no display to open a window on. Try --no-window with --script or --shot.");
        if (!std::filesystem::exists("/dev/dri/renderD128")) { // the system then plays a graphics card, and takes far longer
            SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        }
        // Stands if SDL can't tell the room on the display. A usable height of 1000 gives a window
        // 900 high, if the canvas isn't lower, and the width follows from the canvas's shape.
        SDL_Rect room{0, 0, 540, 960};
        SDL_GetDisplayUsableBounds(0, &room);
        int height = std::min(room.h * 9 / 10, int(canvasHeight));
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                  int(float(height) * canvasWidth / canvasHeight), height,
                                  SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        renderer = window ? SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC) : nullptr;
        std::string driver = SDL_GetCurrentVideoDriver();
        // A driver without a screen may hand out a renderer too; dropping it here leads to the
        // same fault as a real failure.
        if (renderer && (driver == "dummy" || driver == "offscreen")) renderer = nullptr, SDL_SetError("nobody would see it");
        if (!renderer) throw BadOption(std::string("The window could not be opened: ") + SDL_GetError());
        setIcon(icon);
        painter = std::make_unique<Painter>(renderer);
        openSound();
    }
    ~Window() {
        // The painter goes while its renderer still exists; left to the members' own destruction
        // it would outlive SDL_Quit().
        painter.reset();
        closeSound();
        SDL_Quit();
    }

    // One picture, and the steps that belong to the time it took. More pictures than steps would only warm the device.
    void frame(const std::function<void()>& step) {
        listen();
        Uint64 now = SDL_GetPerformanceCounter();
        // At 120 steps a second, 20 ms pay for two steps and leave 3.3 ms owed to the next
        // picture.
        owed += double(now - std::exchange(last, now)) / double(SDL_GetPerformanceFrequency());
        // About twelve steps in a row at most; without the cap, an hour's sleep would be played
        // through at once.
        owed = std::min(owed, 0.1); // after a long pause it does not rush
        // Too early for a step: the short sleep keeps the loop from spinning, and the events have
        // been read all the same.
        if (owed < stepLength) return SDL_Delay(1);
        for (; owed >= stepLength && !game().finished; owed -= stepLength) step();
        draw();
    }
    void listen() {
        for (SDL_Event event; SDL_PollEvent(&event);) handle(event);
        if (unsure) findPress();
    }
    void draw() {
        int w, h;
        SDL_GetRendererOutputSize(renderer, &w, &h);
        painter->draw(w, h);
        SDL_RenderPresent(renderer);
    }
    bool closed = false;

private:
    void setIcon(const Picture& icon) {
        if (!icon) return;
        // The surface borrows these pixels without copying them, so they have to outlive it.
        auto pixels = pixelsOf(*icon.info());
        SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), icon.info()->w, icon.info()->h, 32,
                                                                  icon.info()->w * 4, SDL_PIXELFORMAT_RGBA32);
        SDL_SetWindowIcon(window, surface);
        SDL_FreeSurface(surface);
    }
    // SDL tells the mouse in window units, while the painter counts output pixels. On a dense
    // display, with a window 540 wide and 1080 pixels across, x 100 becomes 200 before toCanvas().
    Vec2 place(float x, float y) {
        int w, h, pixelsW, pixelsH;
        SDL_GetWindowSize(window, &w, &h);
        SDL_GetRendererOutputSize(renderer, &pixelsW, &pixelsH);
        return painter->toCanvas({x * float(pixelsW) / float(w), y * float(pixelsH) / float(h)});
    }
    // A button released while the window is minimised stays down for SDL, which then doesn't tell of the next press.
    void findPress() {
        bool down = SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK;
        // The button has to be seen up once before a press counts as new; else the hold from
        // before the focus went would become a press.
        if (!down) released = true;
        if (!down || !released || held || SDL_GetMouseFocus() != window) return;
        int x, y;
        SDL_GetMouseState(&x, &y);
        pointer().feed(place(float(x), float(y)), held = true);
    }
    void handle(const SDL_Event& event) {
        static const std::map<SDL_Keycode, Key> keys{
            {SDLK_ESCAPE, Key::Back}, {SDLK_AC_BACK, Key::Back}, {SDLK_LEFT, Key::Left},   {SDLK_RIGHT, Key::Right},
            {SDLK_UP, Key::Up},       {SDLK_DOWN, Key::Down},    {SDLK_SPACE, Key::Space}, {SDLK_a, Key::A},
            {SDLK_b, Key::B},         {SDLK_d, Key::D},          {SDLK_e, Key::E},         {SDLK_q, Key::Q},
            {SDLK_r, Key::R},         {SDLK_s, Key::S},          {SDLK_t, Key::T},         {SDLK_w, Key::W}};
        switch (event.type) {
        case SDL_QUIT: closed = true; break;
        case SDL_MOUSEMOTION: pointer().feed(place(float(event.motion.x), float(event.motion.y)), held); break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) break;
            held = event.type == SDL_MOUSEBUTTONDOWN;
            unsure = false;
            pointer().feed(place(float(event.button.x), float(event.button.y)), held);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            // A finger is taken up only if it comes down while nothing is held; the events of
            // others are dropped by their id.
            if (event.type == SDL_FINGERDOWN && !held) finger = event.tfinger.fingerId;
            if (event.tfinger.fingerId != finger) break; // one finger plays
            int w, h;
            SDL_GetWindowSize(window, &w, &h);
            held = event.type != SDL_FINGERUP;
            // Touch places run from 0 to 1: 0.5 in a window 540 wide is 270, in the units that
            // place() expects.
            pointer().feed(place(event.tfinger.x * float(w), event.tfinger.y * float(h)), held);
            break;
        }
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // Keys outside the table and the repeats of a held key are dropped, so holding a key
            // feeds one press.
            if (auto key = keys.find(event.key.keysym.sym); key != keys.end() && !event.key.repeat)
                pointer().feedKey(key->second, event.type == SDL_KEYDOWN);
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                // `|=` keeps an open doubt when the focus goes twice. `held` falls at once, as the
                // release may never be told.
                unsure |= std::exchange(held, false);
                released = false;
                pointer().end();
                game().tellAll(&Behaviour::paused);
            }
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) game().tellAll(&Behaviour::resumed);
            break;
        }
    }

    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    std::unique_ptr<Painter> painter;
    Uint64 last = SDL_GetPerformanceCounter();
    double owed = 0;
    bool held = false, unsure = false, released = false; // unsure: whether the button is still down since the focus went
    SDL_FingerID finger = 0;
};

int runApp(int argc, char** argv, const std::string& firstScene, const std::string& title, const char* icon) {
    auto asked = [&](const std::string& word) { return std::find(argv, argv + argc, word) != argv + argc; };
    if (asked("--help")) return std::cout << help, 0;
    boxTitle = asked("--script") || asked("--no-window") || asked("--shot") ? nullptr : title.c_str();
    // Declared outside the try, so that the handlers can ask whether `run` exists. They go in
    // reverse: the window, the game, then the lock, which so covers the game's whole life.
    std::optional<StoreLock> lock;
    std::unique_ptr<Game> run;
    std::unique_ptr<Window> window;
    try {
        Options options = parse(argc, argv, firstScene);
        std::unique_ptr<Script> script;
        if (!options.script.empty()) script = std::make_unique<Script>(options.script, options.scene);
        // A script or --no-window stays away from the player's folder and default saved game.
        // --shot by itself does not: it plays on the player's own store unless --store names
        // another.
        bool automatic = script || options.noWindow;
        if (!automatic) {
            dataFolder = playersFolder("XDG_DATA_HOME", ".local/share");
            if (options.store.empty()) options.store = dataFolder / "saved.json";
        }
        lock.emplace(options.store);
        if (!options.noWindow) window = std::make_unique<Window>(title, icon);
        run = std::make_unique<Game>(options.store, options.seed);
        run->developer = options.developer;
        if (options.store.empty()) store().set("AdsOff", 1); // nobody is there to close them
        if (options.fromNotification) store().set("NotificationClicked", "yes");

        auto step = [&] { run->step(); };
        if (script) {
            int count = 0;
            script->play([&] {
                step();
                // Without a window no clock holds the script back. With one, every second step is
                // drawn: 120 steps make 60 pictures, and presenting them waits for the display.
                if (!window || ++count % 2) return;
                window->draw(); // the display's rhythm is the clock
                window->listen();
                if (window->closed) throw WindowClosed();
            });
            // Leaves before the store is saved here or a picture is taken.
            if (errorsLogged()) return 1;
        } else {
            run->begin(options.scene);
            // 300 steps are 2.5 s of game time, run without drawing or waiting.
            if (options.noWindow || !options.shot.empty())
                for (int i = 0; i < 300; i++) step(); // the curtain is open by then
            else
                while (!run->finished && !window->closed) window->frame(step);
            if (window && window->closed) run->tellAll(&Behaviour::quitting);
        }
        store().save(true);
        if (!options.shot.empty() && !saveShot(options.shot))
            return tellWhy("The picture could not be written to " + options.shot), 1;
    } catch (const WindowClosed&) {
        return tellWhy("The window was closed before the script had ended."), 1;
    } catch (const std::runtime_error& fault) {
        // Status 2 is for what fails before there is a game, such as a wrong option or no display;
        // 1 is for what fails after.
        return tellWhy(fault.what()), run ? 1 : 2;
    }
    return 0;
}
