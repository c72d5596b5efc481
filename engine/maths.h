// Points, colours and placings. Canvas units, y up, angles in degrees counter-clockwise.
#pragma once
#include <algorithm>
#include <cmath>
#include <numbers>

struct Vec2 {
    float x = 0, y = 0;

    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    friend Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }
    friend Vec2 operator/(Vec2 a, Vec2 b) { return {a.x / b.x, a.y / b.y}; }
    friend Vec2 operator/(Vec2 a, float f) { return {a.x / f, a.y / f}; }
    Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    bool operator==(const Vec2&) const = default;
    float length() const { return std::hypot(x, y); }
};

inline float distance(Vec2 a, Vec2 b) { return (a - b).length(); }

// Components above 1 or below 0 are kept as they are and count as 1 or 0 on the screen.
struct Colour {
    float r = 1, g = 1, b = 1, a = 1;

    friend Colour operator*(Colour x, Colour y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
    bool operator==(const Colour&) const = default;
};

constexpr Colour white{}, black{0, 0, 0, 1};

// 0x3366cc as a colour
constexpr Colour rgb(unsigned hex, float alpha = 1) {
    return {float(hex >> 16 & 255) / 255, float(hex >> 8 & 255) / 255, float(hex & 255) / 255, alpha};
}

template <class T> T mix(T a, T b, float t) { return a * (1 - t) + b * t; }
inline Colour mix(Colour a, Colour b, float t) {
    return {std::lerp(a.r, b.r, t), std::lerp(a.g, b.g, t), std::lerp(a.b, b.b, t), std::lerp(a.a, b.a, t)};
}

// A placing in the plane: x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    static Transform of(Vec2 position, float degrees, Vec2 scale) {
        if (degrees == 0) return {scale.x, 0, 0, scale.y, position.x, position.y};
        float angle = degrees * std::numbers::pi_v<float> / 180, cos = std::cos(angle), sin = std::sin(angle);
        return {cos * scale.x, sin * scale.x, -sin * scale.y, cos * scale.y, position.x, position.y};
    }
    Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Transform operator*(const Transform& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b,        a * o.c + c * o.d,
                b * o.c + d * o.d, a * o.tx + c * o.ty + tx, b * o.tx + d * o.ty + ty};
    }
    float determinant() const { return a * d - b * c; }
    bool flat() const { return std::abs(determinant()) < 1e-12f; } // scaled to nothing
    // Something scaled to nothing has no way back: its inverse is the plain shift.
    Transform inverse() const {
        float det = determinant();
        if (flat()) return {1, 0, 0, 1, -tx, -ty};
        Transform i{d / det, -b / det, -c / det, a / det, 0, 0};
        i.tx = -(i.a * tx + i.c * ty);
        i.ty = -(i.b * tx + i.d * ty);
        return i;
    }
    float degrees() const { return std::atan2(b, a) * 180 / std::numbers::pi_v<float>; }
    // Length of a unit of this placing, for radii and line widths.
    float size() const { return std::sqrt(std::abs(determinant())); }
};

// An angle as 0 up to 360.
inline float wrapped(float degrees) {
    float rest = std::fmod(degrees, 360.0f);
    return rest < 0 ? rest + 360 : rest;
}

struct Rect {
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};

    void include(Vec2 p) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    bool contains(Vec2 p) const { return p.x >= low.x && p.x <= high.x && p.y >= low.y && p.y <= high.y; }
    bool meets(const Rect& o) const { return low.x <= o.high.x && high.x >= o.low.x && low.y <= o.high.y && high.y >= o.low.y; }
    Vec2 centre() const { return (low + high) / 2; }
};
