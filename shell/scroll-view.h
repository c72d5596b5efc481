// A list: it moves its content by hand and lets it glide. Its object has a Frame of the visible size.
#pragma once
#include "engine/game.h"

class ScrollView : public Behaviour {
public:
    Ref<Object> content;
    Vec2 contentSize; // what goes beyond the frame can be reached
    bool sideways = false;

    float position() const; // 1: the top or left end is seen, 0: the other
    void setPosition(float part);
    void dragged() override;
    void everyFrame() override;

private:
    float reach() const;
    void moveBy(float way);
    float speed = 0;
};
