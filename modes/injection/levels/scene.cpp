// Builds the scene of a level from its table.
#include "modes/injection/scene-switch.h"
#include "patient-file.h"
#include "report.h"
#include "kit/kit.h"
#include "shell/level-routing.h"
#include "kit/patient.h"
#include "kit/popups.h"
#include "tool.h"

namespace Injection {
static Tool& addTool(GameManager& game, Object& tray, Object& spots, const Step& step) {
    std::string name = step.name;
    for (int number = 2; tray.find(name + " tool"); number++) name = step.name + std::to_string(number);
    Tool& tool = tray.child(name + " tool").hidden().add<Tool>();
    tool.game = game;
    tool.Mechanism_ = spots.child(name + "Spot").hidden();
    tool.marks = game.marks->child(name + "Mark");
    step.place(tool);
    return tool;
}

static void buildLevel(Scene& scene, const Level& level) {
    markLevel(scene, ConstantsForMode::InjectionMode);
    Injection_Module::addSceneSwitch(scene);
    auto& game = scene.add<GameManager>();
    game.level = level;

    addBackground(scene, level.room);
    Object& body = scene.child("Body");
    for (const Part& part : level.body)
        body.image(part.name, part.picture).at(part.at).get<Image>().opacity = part.opacity;
    game.body = body;
    letThrough(body);
    game.marks = scene.child("Marks");
    if (level.face != Vec2{}) addFace(scene, level.patient, level.face);
    Object& spots = scene.child("Spots");

    Object& tray = scene.image("Tray", "kit/tray-small").at(0, -860);
    tray.get<Image>().takesHits = false;
    tray.add<InjectionTray>();
    game.hints = scene.child("Hints");
    game.sparkles = addSparkle(scene, "Sparkles");
    for (const Process& process : level.ProcessSequence_) {
        auto& tools = game.Processes_.emplace_back();
        for (const Step& step : process.Tools_)
            tools.push_back(step.place ? addTool(game, tray, spots, step)
                                       : tray[step.name + " tool"].get<Tool>());
    }

    game.LevelCompletePartical_ = addConfetti(scene, "Confetti").at(0, -300);
    addRoundButton(scene, "Home", "blue", "home", calling<&GameManager::Home>(game))
        .at(-335, 645)
        .scaled(0.8f);
    addIntroduction(scene, game);
    addReport(scene, level);
    addExitPopup(scene);
}

LevelEntry::LevelEntry(Level level) {
    SceneEntry("Injection " + std::to_string(level.number),
               [level](Scene& scene) { buildLevel(scene, level); });
}
} // namespace Injection
