// Another screen after a won level: a hundred coins for the hub's purse, a bar for the player's skill and one for his
// dedication, and up to three ways on.
#pragma once
#include "engine/particles.h"
#include "engine/tween-components.h"
#include "engine/widgets.h"

struct Finish {
    struct Way {
        std::string name, label, picture; // "kit/button-green"
        Action go;
    };
    std::vector<Way> ways;
    std::function<int()> skill = [] { return randomInt(3, 6); }; // of 7, read before the next level is opened
    Action barsFill{};                                           // the moment at which it may be opened
    Action skillShown{};                                         // between the two bars
    int coins = 100;                                             // for the hub's purse
    bool video = true;                                           // offers as many more, once
};

class FinishPopup : public Behaviour {
public:
    Finish finish;
    Ref<ScaleTween> panel;
    Ref<Slider> skillsSlider_, dedicationSlider_;
    Ref<Text> coinText_;
    Ref<Particles> coins_particals_;
    Ref<Object> rewardButton_;
    std::vector<Ref<ScaleTween>> buttons;
    bool paid = false;
    int temp_number = 0; // what the counter shows

    void activated() override { start<&FinishPopup::play>(); }
    void settle(); // pays and opens at once: nobody will see it
    void ShowRewardVedio();
    void Give_VedioReward();
    void RewardedVideoComplete() { Give_VedioReward(); }

private:
    Routine play();
    Routine count();
    Routine fill(Ref<Slider> bar, float goal, float step);
    void pay();
};

// Hidden; showing its object plays it and pays.
FinishPopup& addFinishPopup(Finish finish);
