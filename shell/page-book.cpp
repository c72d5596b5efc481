#include "page-book.h"
#include "kit/sounds.h"

void PageBook::open(int next) {
    leaf = std::clamp(next, 0, int(leaves.size()) - 1);
    for (int i = 0; i < int(leaves.size()); i++) leaves[size_t(i)]->show(i == leaf);
    turned();
}

void PageBook::turn(int by) {
    int next = leaf + by;
    if (turning) afterwards = by;
    if (turning || next < 0 || next >= int(leaves.size())) return;
    start<&PageBook::over>(leaf, next);
}

// Forward, the top leaf folds onto the spine and uncovers the next one; back, the earlier one unfolds over it.
Routine PageBook::over(int from, int to) {
    constexpr float time = 0.35f;
    turning = true;
    playSound("popup-woosh");
    Ref<Object> moving = leaves[size_t(std::min(from, to))];
    leaves[size_t(to)]->show();
    moving->toFront();
    moving->scale.x = to > from ? 1 : 0;
    moving->grow({to > from ? 0.0f : 1.0f, 1}).in(time).ease(to > from ? Ease::InSine : Ease::OutSine);
    co_await seconds(time);
    moving->scale.x = 1;
    open(to);
    turning = false;
    if (int by = std::exchange(afterwards, 0)) turn(by);
}
