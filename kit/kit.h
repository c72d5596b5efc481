// What scenes are made of: buttons, panels, popups, backgrounds, effects. All places are canvas units of the parent.
#pragma once
#include "engine/game.h"
#include "engine/particles.h"
#include "engine/tween-components.h"
#include "engine/widgets.h"

// A picture over the whole screen, behind everything that follows.
Object& addBackground(Scene& scene, const Picture& picture);

// A button with words ("kit/button-green", ...) or, on a round one, with an icon ("home", ...).
Object& addButton(Object& parent, const std::string& name, const Picture& picture, const std::string& label, Action action);
Object& addRoundButton(Object& parent, const std::string& name, const std::string& colour, const std::string& icon,
                       Action action);
void closeGaps(const std::vector<Ref<Object>>& row); // those of an even row that are shown move together, around its middle

// A dark layer that lets no press through, and on it a panel, of size 0 if it is to grow. Hidden.
struct Popup {
    enum Panel { Grows, Stands };
    Object &whole, &panel; // whole: with the dark layer, to be shown and hidden
};
Popup addPopup(Object& parent, const std::string& name, const Picture& panel, const std::string& title,
               Popup::Panel kind = Popup::Grows);
void openPopup(Object& whole, float seconds = 0.3f); // grows
// As long as this is shown the Back key does that, or nothing, and asks no question. On a button it does what the button does.
void takeBackKey(Object& shown, Action does = nullptr);

// A close-up, or another place: it lies over the treatment, whose tray and tools are covered but go on. What is placed in
// the scene from now on lies over it. Gear and portrait stay in sight.
Object& openCloseUp(const std::string& name, const Picture& picture);
void closeCloseUp(const Ref<Object>& closeUp);

// Says something on a popup, and ends when the player has pressed its button.
//     happens("HalfTime", [] { return tell({.name = "HalfTime", .title = "Well done!"}); })
struct Message {
    std::string name{};
    Picture panel = "kit/panel-small";
    std::string title{}, words{}, label = "OK"; // label: of the button, which is called "<name>Ok"
    std::function<void(Object& panel)> more{};  // what else is on it
};
Routine tell(Message message);

constexpr Colour inkBlue = rgb(0x1f5673);

// Words that fit a box around their place.
Object& addText(Object& parent, const std::string& name, const std::string& words, float letters, Vec2 room,
                Colour colour = inkBlue);

// The picture of a bar that fills, empty at first; effects.h has one that glides.
struct Bar {
    Object& frame;
    Image& filling;
};
Bar addBar(Object& parent, const std::string& name, Vec2 place);

// The screen that covers a scene change: an ambulance drives, and its words hop. Hidden.
Object& addLoadingPanel(Object& parent, const std::string& name = "Loading");

// A burst of sparks or confetti that hides itself when it is over; show it to play it. Hidden.
Object& addSparkle(Object& parent, const std::string& name);
Object& addConfetti(Object& parent, const std::string& name);

// A bar with a coin, and how many there are: its "Coins".
Object& addPurse(Object& parent, const std::string& name = "Purse", const Picture& coin = "kit/coin");

// Coins that spring up around a place and fly into a purse, one after the other; `arrived` comes with each.
void flyCoins(Object& parent, Vec2 from, Vec2 purse, int count, const Action& arrived, const Picture& coin = "kit/coin");

// Pictures under an object are seen only through a shape, which may move over them.
void seenThrough(const Object& top, Collider& window);

// Grows and shrinks again, to be noticed; each way takes so long.
inline void swell(Object& object, float size, float each, float rest = 1) {
    object.grow(size).in(each);
    object.grow(rest).after(each).in(each);
}

// The slow pulse of something that wants to be touched.
ScaleTween& addPulse(Object& object, float size = 1.08f, float seconds = 0.5f);
// Rocks from side to side.
RotationTween& addRocking(Object& object, float degrees, float seconds);

// Shows its pictures one after the other, again and again, each for so many seconds.
class Flipbook : public Behaviour {
public:
    std::vector<std::pair<Picture, float>> pages;

    void activated() override { start<&Flipbook::turn>(); }
    Routine turn() {
        for (;;)
            for (auto& [picture, time] : pages) {
                object.get<Image>().picture = picture;
                co_await seconds(time);
            }
    }
};
