#include "game.h"
#include "device.h"
#include "picture.h"

static Game* current = nullptr;
static int runs = 0;

int currentRun() { return runs; }

Game& game() { return *current; }

static std::map<std::string, std::function<void(Scene&)>, std::less<>>& scenes() {
    static std::map<std::string, std::function<void(Scene&)>, std::less<>> all;
    return all;
}
static std::vector<std::function<void()>>& keptThings() {
    static std::vector<std::function<void()>> all;
    return all;
}

SceneEntry::SceneEntry(std::string name, std::function<void(Scene&)> build) {
    if (!currentRun() && sceneExists(name)) refuseToGoOn("two scenes are called '" + name + "'"); // a test may replace one
    scenes()[std::move(name)] = std::move(build);
}
KeptEntry::KeptEntry(std::function<void()> build) { keptThings().push_back(std::move(build)); }

bool sceneExists(std::string_view name) { return scenes().contains(name); }
std::vector<std::string> sceneNames() {
    std::vector<std::string> names;
    for (auto& [name, build] : scenes()) names.push_back(name);
    return names;
}

Scene::Scene(Object& world) : Object("Canvas", &world), world(world), camera(world.child("Main Camera")) { scaled(canvasUnit); }

Game::Game(StoreFile file, unsigned seed) : store(std::move(file)), random(seed) {
    current = this;
    runs++;
    for (int i = 0; i < int(Layer::Count); i++) {
        keptRoots.push_back(std::make_unique<Object>("Kept", nullptr));
        layers.push_back(&keptRoots.back()->child("Canvas").scaled(canvasUnit));
        settle(*keptRoots.back());
    }
}

Game::~Game() {
    for (Object* root : roots()) root->destroy();
    buryTheDead();
    keptRoots.clear();
    sceneRoot.reset();
    store.save();
    current = nullptr;
}

void Game::begin(const std::string& name) {
    {
        Building quiet;
        for (auto& place : keptThings()) guarded("What is kept", place);
    }
    settleAll();
    loadNow(name);
}

void Game::load(const std::string& name) {
    if (sceneExists(name)) wanted = name;
    else logError("There is no scene '" + name + "'");
}

void Game::loadNow(const std::string& name) {
    if (sceneRoot) {
        sceneRoot->destroy();
        for (auto& overlay : overlays)
            if (overlay) overlay->destroy();
        overlays.clear();
        buryTheDead();
    }
    pointer.sceneGone();
    timeScale = 1;
    sceneName = name;
    sceneRoot = std::make_unique<Object>(name, nullptr);
    log("Scene '" + name + "'");
    {
        Building quiet;
        auto canvas = std::make_unique<Scene>(*sceneRoot);
        scene = canvas.get();
        sceneRoot->children.push_back(std::move(canvas));
        try {
            scenes().find(name)->second(*scene);
        } catch (const std::exception& fault) {
            logError("Scene '" + name + "' is not complete: " + fault.what());
        }
    }
    settleAll(); // a scene may hang something on the kept canvases
    for (auto& root : keptRoots)
        for (Behaviour* one : behavioursBelow(*root))
            if (!one->gone()) guarded(*one, [&] { one->sceneLoaded(); });
}

void Game::settleAll() {
    Building::changed.clear();
    for (Object* root : roots()) settle(*root);
}

Object& Game::overlay(Layer layer) {
    overlays.push_back(canvas(layer).child("Scene"));
    return *overlays.back();
}

std::vector<Object*> Game::roots() {
    std::vector<Object*> all;
    all.reserve(keptRoots.size() + 1);
    if (sceneRoot) all.push_back(sceneRoot.get());
    for (auto& root : keptRoots) all.push_back(root.get());
    return all;
}

void Game::refreshLists() {
    listsAreOld = false;
    everyFrame.clear(), lateFrame.clear(), animated.clear(), newcomers.clear();
    auto list = [&](Object& object) {
        for (auto& one : object.behaviours) {
            if (!one->inEffect()) continue;
            if (!one->hadFirstFrame) newcomers.push_back(one.get());
            if (one->hears & Behaviour::Every) everyFrame.push_back(one.get());
            if (one->hears & Behaviour::Late) lateFrame.push_back(one.get());
            if (one->hears & Behaviour::Animation) animated.push_back(one.get());
        }
    };
    for (auto& root : keptRoots) forEachBelow(*root, list);
    if (sceneRoot) forEachBelow(*sceneRoot, list);
}

void Game::firstFrames() {
    if (listsAreOld) refreshLists();
    if (newcomers.empty()) return;
    auto now = std::move(newcomers);
    newcomers.clear();
    for (Behaviour* one : now) {
        if (!one->inEffect() || !runsNow(one->object)) continue;
        one->hadFirstFrame = true;
        guarded(*one, [&] { one->firstFrame(); });
    }
    listsAreOld = true;
}

void Game::each(const std::vector<Behaviour*>& list, void (Behaviour::*handler)()) {
    for (Behaviour* one : list) // who comes or goes meanwhile changes no list before the next frame
        if (one->hadFirstFrame && one->inEffect() && runsNow(one->object)) guarded(*one, [&] { (one->*handler)(); });
}

void Game::standStill(Object& exception) {
    pointer.end();
    awake = exception;
}

void Game::step() {
    steps++;
    silence(standsStill());
    float still = awake ? 0 : 1;
    passed[int(Clock::Game)] = float(stepLength) * timeScale * still;
    passed[int(Clock::Real)] = float(stepLength) * still;
    passed[int(Clock::Device)] = float(stepLength);
    time[int(Clock::Game)] += stepLength * timeScale * still;
    time[int(Clock::Real)] += stepLength * still;
    time[int(Clock::Device)] += stepLength;

    firstFrames();
    if (passed[int(Clock::Game)] > 0) touches.run();
    pointer.run();
    if (listsAreOld) refreshLists();
    each(everyFrame, &Behaviour::everyFrame);
    schedule.run();
    tweens.run();
    if (listsAreOld) refreshLists();
    each(animated, &Behaviour::animate);
    each(lateFrame, &Behaviour::lateFrame);
    buryTheDead();
    if (!wanted.empty()) loadNow(std::exchange(wanted, ""));
    store.save();
}

void Game::buryTheDead() {
    if (!graves) return;
    auto forEach = [this](const std::function<void(Object&)>& visit) {
        for (Object* root : roots()) forEachBelow(*root, visit);
    };
    while (std::exchange(graves, false)) { // a farewell may end more
        std::vector<Behaviour*> dead;
        forEach([&](Object& object) {
            for (auto& child : object.children) // it came under something that is gone
                if (object.gone() && !child->gone()) child->destroy();
            for (auto& one : object.behaviours)
                if (one->gone()) dead.push_back(one.get());
        });
        for (Behaviour* one : dead) {
            if (std::exchange(one->isActivated, false)) guarded(*one, [&] { one->deactivated(); });
            if (std::exchange(one->isCreated, false)) guarded(*one, [&] { one->destroyed(); });
            if (auto* collider = dynamic_cast<Collider*>(one)) touches.bury(*collider);
        }
    }
    forEach([](Object& object) {
        std::erase_if(object.behaviours, [](auto& one) { return one->gone(); });
        std::erase_if(object.children, [](auto& one) { return one->gone(); });
    });
    refreshLists();
}

void Game::tellAll(void (Behaviour::*handler)()) {
    for (Behaviour* one : everybody())
        if (one->isCreated) guarded(*one, [&] { (one->*handler)(); });
}

void Game::quit() {
    log("The game ends");
    tellAll(&Behaviour::quitting);
    finished = true;
}

static void collect(const Object& object, std::vector<Behaviour*>& all) {
    for (auto& one : object.behaviours) all.push_back(one.get());
    for (auto& child : object.children) collect(*child, all);
}
std::vector<Behaviour*> behavioursBelow(const Object& top) {
    std::vector<Behaviour*> all;
    all.reserve(64);
    collect(top, all);
    return all;
}
std::vector<Behaviour*> Game::everybody() {
    std::vector<Behaviour*> all;
    all.reserve(512); // so many there are in a full scene
    for (Object* root : roots()) collect(*root, all);
    return all;
}

Vec2 toCanvas(const Object& object, Vec2 world) {
    const Scene& scene = *game().scene;
    bool inScene = object.isUnder(*scene.parent);
    return inScene ? (world - scene.camera.position) * (canvasHeight / scene.viewHeight) : world / canvasUnit;
}

Rect onCanvas(const Graphic& graphic) {
    Rect place;
    Vec2 low = graphic.low(), high = low + graphic.size;
    for (Vec2 corner : {low, high, Vec2{low.x, high.y}, Vec2{high.x, low.y}})
        place.include(toCanvas(graphic.object, graphic.object.world() * corner));
    return place;
}
Rect onCanvas(const Collider& collider) {
    Rect bounds = collider.shape().bounds;
    return {toCanvas(collider.object, bounds.low), toCanvas(collider.object, bounds.high)};
}

Clock clockOf(const Object& object, Clock wanted) {
    return object.isUnder(game().canvas(Layer::Advertisements)) ? Clock::Device : wanted;
}

int randomInt(int low, int high) { return high > low ? low + int(game().random() % unsigned(high - low)) : low; }
float randomFloat(float low, float high) { return low + (high - low) * float(game().random() % 65537) / 65536; }

void guarded(const Behaviour& behaviour, const std::function<void()>& handler) {
    try {
        handler();
    } catch (const std::exception& fault) {
        logError(plainName(typeid(behaviour)) + " of '" + behaviour.object.name + "': " + fault.what());
    }
}
void guarded(const std::string& who, const std::function<void()>& handler) {
    try {
        handler();
    } catch (const std::exception& fault) {
        logError(who + ": " + fault.what());
    }
}
