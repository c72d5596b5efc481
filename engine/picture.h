// What is seen: pictures, texts, and frames that cut off what reaches beyond them.
#pragma once
#include "behaviour.h"
#include <map>

struct PictureInfo {
    std::string name, file;
    size_t offset = 0, bytes = 0;            // its packed pixels in the file
    int w = 0, h = 0;                        // what is stored of it
    float left = 0, top = 0;                 // where that lies in its frame
    float width = 0, height = 0;             // the frame, in canvas units
    std::string packed = {};                 // the pixels themselves, if they are in no file
    std::map<std::string, Vec2> points = {}; // places on it that have a name, from its centre

    Rect storedIn(Vec2 low, Vec2 size) const; // where what is stored lies, when the frame is so large and begins there
};
std::vector<uint8_t> pixelsOf(const PictureInfo& picture); // w times h, four bytes each

// A picture by its name: "kit/coin", "injection/vein/belt". It is looked up when it is first used, so that tables may name
// it before the game begins. One that does not exist is logged and stays empty.
class Picture {
public:
    Picture() = default;
    Picture(const char* name) : wanted(name) {}
    Picture(std::string name) : wanted(std::move(name)) {}
    Picture(const PictureInfo& made) : found(&made) {}

    const PictureInfo* info() const { return wanted.empty() ? found : lookUp(); }
    explicit operator bool() const { return info(); }
    bool operator==(const Picture& other) const { return info() == other.info(); }
    std::string name() const { return info() ? info()->name : ""; }
    bool has(const std::string& point) const { return info() && info()->points.contains(point); }
    Vec2 point(const std::string& name) const; // "tip", "mouth"; one that is missing is logged and lies in the middle

private:
    const PictureInfo* lookUp() const;

    mutable std::string wanted; // until then
    mutable const PictureInfo* found = nullptr;
};
bool pictureExists(const std::string& name);

// What pictures and texts share. What is drawn is the colour times the opacity that fades change.
class Graphic : public Behaviour {
public:
    Colour colour;
    float opacity = 1;
    Vec2 size;              // canvas units
    Vec2 pivot{0.5f, 0.5f}; // the point of it that lies on the object's position
    // It takes a press where its own object hears presses. Others are only to be looked at, but for these:
    bool takesHits = false;    // the looks of a tool: for an object above it that hears presses
    bool stopsPresses = false; // panels: a press ends here, also when nobody answers
    int order = 0;             // higher ones are drawn above all lower ones of their canvas

    bool covers(Vec2 point) const { return Rect{low(), low() + size}.contains(point); } // in the object's own units
    Vec2 low() const { return Vec2{} - pivot * size; }                                  // its lower left corner
};

class Collider;
class Image;

// Stays between 0 and 1, whatever is set.
class Share {
public:
    Share(float value) : value(std::clamp(value, 0.0f, 1.0f)) {}
    operator float() const { return value; }
    Share& operator+=(float more) { return *this = value + more; }
    Share& operator-=(float less) { return *this = value - less; }

private:
    float value;
};

// A picture that is painted on or wiped off in parts:
//     image.coat = std::make_shared<Coat>(image, false);
//     image.coat->paint({0, 20}, 30); // a dot appears there
//     if (image.coat->share() > 0.9f) ...
class Coat {
public:
    Coat(const Image& image, bool whole);                     // it may get another picture later
    void paint(Vec2 place, float radius, bool on = true);     // in units of the image's object
    float share() const { return ink > 0 ? shown / ink : 1; } // so much of the picture is there
    uint8_t at(int x, int y) const;                           // of a stored pixel

    int version = 0; // goes up with every change

private:
    static constexpr int cell = 4; // pixels
    Vec2 corner, unit{1, -1};      // the upper left one, and the way to the next pixel
    int columns = 0, rows = 0;
    std::vector<uint8_t> cells;
    std::vector<float> weights; // how much of the picture lies in a cell
    float ink = 0, shown = 0;
};

class Image : public Graphic {
public:
    Picture picture;
    bool plain = false; // no picture, its colour alone
    bool grey = false;  // as on an old photograph
    enum Fill { FromLeft, FromRight, FromBottom, FromTop, Around };
    Fill fillFrom = FromLeft;
    Share fill = 1;             // the part that is shown
    float scroll = 0;           // a repeating picture moved sideways by this part of its width
    std::shared_ptr<Coat> coat; // if only parts of it are there
    Ref<Collider> window;       // seen only through this shape, which may move over it; it need not be enabled

    void show(const Picture& next) { picture = next, nativeSize(); } // with its own size
    void nativeSize() {
        if (picture) size = {picture.info()->width, picture.info()->height};
    }
};

// Words. With a size they wrap at its width and shrink to fit its height, so that they never run out of their
// panel; without one they take what they need.
class Text : public Graphic {
public:
    std::string words;
    float letters = 40; // their height
    enum Align { Left, Centre, Right };
    Align align = Centre;
    int weight = 600; // 500, 600 or 700
    Colour shadow{0, 0, 0, 0};
};
float wordsWidth(const std::string& words, float letters, int weight = 600); // on one line

// A line through points, with round joints and ends.
class Line : public Graphic {
public:
    std::vector<Vec2> points; // in units of its object
    float width = 6;
};

// Shows what hangs under its object only inside its size.
class Frame : public Behaviour {
public:
    Vec2 size;
    bool covers(Vec2 point) const { return Rect{size / -2, size / 2}.contains(point); }
};
