#include "links.h"
#include "engine/device.h"
#include "kit.h"
#include "sound-controller.h"

namespace {
class Link : public Behaviour {
public:
    std::string page;

    void press() {
        SoundController::PlayButtonTapSound();
        later<&Link::open>(0.3f);
    }
    void open() { openAddress(setting(page)); }
};
} // namespace

void addLinks(Object& parent, Vec2 place, Vec2 gap) {
    for (auto& [name, icon, page] : {std::tuple{"More", "more", "more games"}, {"Rate", "rate", "store page"}, {"Privacy", "check", "privacy policy"}}) {
        Link& link = parent.child(std::string(name) + "Link").at(place).add<Link>([page = page](Link& made) { made.page = page; });
        addRoundButton(link.object, name, "blue", icon, calling<&Link::press>(link)).scaled(0.8f);
        place += gap;
    }
}
