// How levels and departments introduce themselves: each is a row in a file of its own, and somebody says what such a row holds.
//     using Operation = RowEntry<OperationRow>;
//     const Operation pool({.number = 2, .name = "Gameplay2_FootSurgery", …});
// A row with a `scene()` of its own says how it opens that; with several `patients` it has one for each.
#pragma once
#include "engine/game.h"
#include <deque>

template <class Row> struct RowEntry {
    explicit RowEntry(Row given) {
        const Row& row = all().emplace_back(std::move(given));
        if constexpr (requires { row.scene(); }) SceneEntry(row.scene(), [&row](Scene& scene) { row.open(scene); });
        if constexpr (requires { row.patients; })
            for (int one : row.patients) SceneEntry(row.scene(one), [&row, one](Scene& scene) { row.open(scene, one); });
    }
    static std::deque<Row>& all() {
        static std::deque<Row> rows;
        return rows;
    }
    static const Row* find(int number) {
        auto found = std::ranges::find(all(), number, &Row::number);
        return found == all().end() ? nullptr : &*found;
    }
};
