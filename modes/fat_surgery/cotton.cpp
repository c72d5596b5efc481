/*
 * Supplies three steps that prepare the skin: an injection, dipping cotton into a bowl, and
 * rubbing in cream. The last two share the tool "Cotton", and the cream step looks up the panel
 * "CottonBowl" that the dipping step has made, so within a treatment the dipping must come before
 * the cream.
 */
#include "cotton.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "kit/syringe.h"

namespace FatSurgery {

namespace {
// The cotton goes into the bowl, and comes out wet.
class Dip : public Step {
public:
    Ref<Object> bowl;

    void begin() override {
        bowl->show();
        Step::begin();
    }
    Routine work() override {
        Object& cotton = tool->object;
        co_await seconds(0.3f);
        cotton.moveTo(*bowl);
        // The cotton takes the index of the bowl's front, so that the front can cover it while it
        // is inside.
        cotton.toIndex((*bowl)["Front"].index());
        cotton.moveY(30).in(0.2f);
        cotton.grow(0.75f).in(0.2f); // it is pressed in
        playSound("medicine");
        co_await seconds(0.4f);
        // The look is changed along with the picture, so that the tool's own description is wet
        // too.
        tool->look.held = "instruments/cotton-wet";
        tool->held->get<Image>().picture = tool->look.held;
        cotton.moveY(70).in(0.2f);
        cotton.grow(1).in(0.2f);
        co_await seconds(0.3f);
        // Back to the tray's layer: as a child of the bowl it would be carried off when the bowl
        // slides away.
        cotton.moveTo(*treatment->tray->layer);
    }
    // Nothing is put away, because the cream step goes on with this same cotton.
    Routine putAway() override { co_return; }
};
} // namespace

StepEntry injectInto(Spot where) {
    return syringe(
        {.spots = {where}, .plunger = Plunger::ByPull, .leaves = "injection/injection/red-point", .enters = "injection-insert"});
}

StepEntry dipCotton() {
    return step<Dip>("Cotton", {.held = "instruments/cotton", .sizeInTray = 0.8f},
                     {{.at = {250, -340}, .name = "Bowl", .area = {170, 110}}}, [](Dip& step) {
                         step.bowl = step.sidePanel("CottonBowl", tools + "bowl", {250, -395});
                         step.bowl->image("Front", tools + "bowl-front");
                     });
}

StepEntry spreadCream(Spot where, const std::string& leaves) {
    return rub({.tool = "Cotton",
                .spots = {where},
                .seconds = 4,
                .leaves = tools + leaves,
                .goesAfter = 0,
                .sound = "fat_surgery/rubbing"})
        .with([](Step& step) {
            step.ends += [treatment = step.treatment] { treatment->dissolve({"Syringe"}); }; // the red point is soothed
            step.taken += [bowl = Ref((*step.treatment->panels)["CottonBowl"])] { bowl->moveX(620).in(0.3f).ease(Ease::InQuad); };
        });
}
} // namespace FatSurgery
