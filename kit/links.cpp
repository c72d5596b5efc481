/*
 * Builds round buttons that sound at once when pressed and open their page after a delay, with the
 * address looked up in the settings only then.
 */
#include "links.h"
#include "engine/device.h"
#include "kit.h"
#include "sounds.h"

namespace {
class Link : public Behaviour {
public:
    std::string page;
    float after = 0;

    void press() {
        playSound("button-tap");
        later<&Link::open>(after);
    }
    void open() { openAddress(setting(page)); }
};
} // namespace

Object& addPageButton(Object& parent, const std::string& name, const std::string& icon, const std::string& page, float after) {
    Link& link = parent.add<Link>([&](Link& made) { made.page = page, made.after = after; });
    return addRoundButton(parent, name, "blue", icon, calling<&Link::press>(link));
}

void addLinks(Object& parent, Vec2 place, Vec2 gap) {
    // Each turn moves on by the gap, so the third button stands two gaps from the first place.
    for (auto& [name, icon, page] : {std::tuple{"More", "more", "more games"}, {"Rate", "rate", "store page"}, {"Privacy", "check", "privacy policy"}}) {
        addPageButton(parent, name, icon, page, 0.3f).at(place).scaled(0.8f);
        place += gap;
    }
}
