/*
 * Builds a hidden layer over the scene in which the player drags a lens across drifting cells to
 * find the infected one. The infected cell is drawn only inside the lens, over an ordinary red
 * cell at the same spot. The finder on the lens holds the way back, a button that starts hidden
 * and runs the caller's action. The caller shows the view when it is wanted.
 */
#include "microscope.h"
#include "modes/injection/blood-test.h"
#include "kit/kit.h"

namespace Injection_Module {
static const std::string lab = "injection/lab-blood-test/";

Object& addMicroscopeView(Scene& scene, Action back) {
    Object& view = scene.child("MicroscopeView").hidden();
    // The background swallows presses, so nothing in the scene behind can be tapped while the view
    // is open.
    view.image("Glass", lab + "view").get<Image>().stopsPresses = true;
    view.add<CellsMove>();
    auto cell = [&](const char* name, const char* picture, Vec2 place) { view.image(name, lab + picture).at(place); };
    cell("whiteCell1", "white-cell", {-200, 240});
    cell("whiteCell2", "white-cell", {220, -260});
    cell("whiteCell3", "white-cell", {200, 60});
    cell("RedCell1", "red-cell", {180, -420});
    cell("RedCell2", "red-cell", {-250, 160});
    cell("RedCell3", "red-cell", {-120, 430});
    cell("RedCell4", "red-cell", {60, -300});
    cell("RedCell5", "red-cell", {-60, -130});
    cell("RedCell6", "red-cell", {40, 160});
    // The disguise and the infected cell share one position, and the infected one is added later
    // so that it covers the disguise inside the lens. Move both or neither.
    view.image("Disguise", lab + "red-cell").at(108, 268).scaled(1.3f);
    Object& ill = view.image("InfectedCell", lab + "infected-cell").at(108, 268).circle(45);

    // The lens touches with a circle of 50 but shows through one of 135, so the ill cell comes
    // into view before it counts as touched.
    Object& lens = view.child("Lens").at(-100, -330).circle(50);
    Collider& glass = lens.child("Sight").circle(135).get<Collider>();
    glass.enabled = false;
    ill.get<Image>().window = glass; // only the lens tells it from a healthy one
    lens.image("Ring", lab + "view-lens");
    letThrough(lens);
    lens.add<Touchable>();
    auto& hole = lens.add<MoveTheHole>();
    hole.canMove = true;
    auto& found = lens.add<OncollionOpen>();
    found.movehole_ = hole;
    addText(view, "Words", "Find the infected cell!", 46, {700, 70}, white).at(0, 600);
    found.BackButton_ = addButton(view, "MicroscopeBack", "kit/button-green", "Next", std::move(back)).at(0, -590).hidden();
    return view;
}
} // namespace Injection_Module
