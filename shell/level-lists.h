// The hub's panels with the levels of those departments that have no selection of their own.
#pragma once
#include "engine/tween-components.h"
#include "kit/kit.h"

// Scrolls its view up to a point, as if to show what there is.
class ScrollsUp : public Behaviour {
public:
    float to = 0; // 0 is the bottom, 1 the top

    void firstFrame() override { start<&ScrollsUp::scroll>(); }

private:
    Routine scroll();
};

// The way up to the current level: what was walked lies there, and its last piece is opened before the player's eyes.
class WalkedWay : public Behaviour {
public:
    struct Piece {
        Ref<PositionTween> path; // slides into its place at 0, 0
        Ref<Object> bed;         // shown as soon as the piece opens
    };
    std::vector<Piece> pieces; // each from one level to the next
    int level = 0;             // the current one, counted from 1

    void firstFrame() override;
};

// A panel over a page of the book, of which no word sticks out.
Popup addPagePanel(Scene& scene, const std::string& name, const std::string& title);
void addClose(const Popup& list);

// Also opens the one from which the player went.
void addLevelLists(Scene& scene);
