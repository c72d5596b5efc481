// Moves a panel between two pages by a sideways swipe or the arrow keys.
#pragma once
#include "engine/game.h"
#include "kit/tween-player.h"

class Pagination : public Behaviour {
public:
    Vec2 fingerDown, fingerUp; // where the finger is, and where its touch began
    bool detectSwipeOnlyAfterRelease = false;
    float SWIPE_THRESHOLD = 10;
    Ref<TweenPlayer_Injection> Playtween_;
    float swipeValue_ = 4.2f;
    Ref<Object> RectTransform; // the panel: at x 0 or above the first page is seen, at -4.2 or below the second
    bool canSwipe_ = false;

    void firstFrame() override { later<&Pagination::CanTap>(1.5f); }
    void everyFrame() override;

    void CanTap() { canSwipe_ = true; }
    void OnSwipeLeft() { start<&Pagination::move>(-1); }
    void OnSwipeRight() { start<&Pagination::move>(1); }
    float horizontalValMove() const { return std::abs(fingerDown.x - fingerUp.x); }
    float verticalMove() const { return std::abs(fingerDown.y - fingerUp.y); }
    Routine move(int way);

private:
    void checkSwipe();
};
