// One run of the game: its clocks, its scene, what is kept from scene to scene, and the order of a step.
#pragma once
#include "object.h"
#include "pointer.h"
#include "sound.h"
#include "store.h"
#include "touch.h"
#include <random>

constexpr float canvasWidth = 800, canvasHeight = 1422;
constexpr float worldHeight = 10;                        // world units that the camera sees
constexpr float canvasUnit = worldHeight / canvasHeight; // a canvas unit in the world
constexpr double stepLength = 1.0 / 120;

// What is kept lies above the scene, in this order.
enum class Layer { Services, ReportCard, LevelComplete, Messages, Tickers, Loading, Fade, ExitPopup, Advertisements, Count };

// The canvas that a scene function fills: 800 wide, 1422 high, the origin in the centre.
class Scene : public Object {
public:
    explicit Scene(Object& world);

    Object& world;  // in world units, for what does not stand on the canvas
    Object& camera; // moved or shaken, it moves the view
    float viewHeight = worldHeight;

    Vec2 worldAt(Vec2 canvasPoint) const { return camera.position + canvasPoint * (viewHeight / canvasHeight); }
};

// A scene is a function that places objects. Naming it once makes it known to the whole game:
//     const SceneEntry forehead("Forehead", [](Scene& scene) { ... });
struct SceneEntry {
    SceneEntry(std::string name, std::function<void(Scene&)> build);
};
bool sceneExists(std::string_view name);
std::vector<std::string> sceneNames();

// Places what is there in every scene, once at the start of a run.
struct KeptEntry {
    explicit KeptEntry(std::function<void()> build);
};

class Game {
public:
    explicit Game(StoreFile store = {}, unsigned seed = std::random_device{}());
    ~Game();

    void begin(const std::string& scene); // the kept objects, then the scene
    void load(const std::string& scene);  // at the end of this step; an unknown name is an error, and changes nothing
    void step();
    void quit(); // asks for the end of the run

    std::string sceneName;
    Scene* scene = nullptr;
    float timeScale = 1;
    bool developer = false; // developer keys work
    bool finished = false;
    long steps = 0;

    double now(Clock clock) const { return time[int(clock)]; }
    float delta(Clock clock) const { return passed[int(clock)]; }

    // Everything but what hangs under `exception` stands still, like a paused app, until the exception goes.
    void standStill(Object& exception);
    bool standsStill() const { return bool(awake); }
    bool runsNow(const Object& object) const { return !awake || object.isUnder(*awake); }

    Object& canvas(Layer layer) { return *layers[int(layer)]; }
    Object& overlay(Layer layer); // the same for what goes with the scene: its popups above everything
    std::vector<Object*> roots(); // from the bottom to the top of the screen
    void changed() { listsAreOld = true, touches.changed(), pointer.changed(); }
    void someoneWent() { graves = true, changed(); }
    std::vector<Behaviour*> everybody(); // in the scene, then what is kept; hidden ones too
    void tellAll(void (Behaviour::*handler)());

    Store store;
    Pointer pointer;
    Touches touches;
    Tweens tweens;
    Schedule schedule;
    std::mt19937 random;

private:
    void loadNow(const std::string& name);
    void settleAll();
    void refreshLists();
    void firstFrames();
    void each(const std::vector<Behaviour*>& list, void (Behaviour::*handler)());
    void buryTheDead();

    double time[3] = {};
    float passed[3] = {};
    std::unique_ptr<Object> sceneRoot;
    std::vector<std::unique_ptr<Object>> keptRoots;
    std::vector<Object*> layers;
    std::vector<Ref<Object>> overlays;
    std::vector<Behaviour*> everyFrame, lateFrame, animated, newcomers;
    bool listsAreOld = true, graves = false;
    std::string wanted;
    Ref<Object> awake;
};

Game& game();
std::vector<Behaviour*> behavioursBelow(const Object& top);
Clock clockOf(const Object& object, Clock wanted); // what hangs on the advertisements' canvas has device time
inline Store& store() { return game().store; }
inline Pointer& pointer() { return game().pointer; }

// Random whole numbers from `low` up to, not including, `high`; and floats between two values.
int randomInt(int low, int high);
float randomFloat(float low, float high);

// The one behaviour of its kind, or the first of several; empty where there is none. It may be hidden, but one that is shown
// goes before it.
//     the<Curtain>()->close();
template <class T> Ref<T> the() {
    static Static<Ref<T>> one;
    auto shown = [](const Ref<T>& any) { return any && any->object.inScene(); };
    if (!shown(one))
        for (Behaviour* any : game().everybody())
            if (T* found = dynamic_cast<T*>(any); found && !any->gone() && (!*one || (!shown(one) && shown(found)))) one = found;
    return *one;
}

// Where a point of an object's world is seen on the screen's canvas, and what a picture or collider covers there.
Vec2 toCanvas(const Object& object, Vec2 world);
Rect onCanvas(const Graphic& graphic);
Rect onCanvas(const Collider& collider);
