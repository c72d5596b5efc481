// Draws the game: into its window, or into a file for who has none.
#pragma once
#include "maths.h"
#include "pixels.h"
#include <SDL.h>
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

struct PictureInfo;
class Graphic;
class Image;
class Coat;
class Text;
class Line;
class Object;

struct FreeTexture {
    void operator()(SDL_Texture* one) const { SDL_DestroyTexture(one); }
};
using TexturePointer = std::unique_ptr<SDL_Texture, FreeTexture>;

class Painter {
public:
    explicit Painter(SDL_Renderer* renderer);

    void draw(int width, int height); // the game as it is now, letterboxed into so many pixels
    Vec2 toCanvas(Vec2 pixel) const;

    // For graphics that draw themselves, in the units of their object.
    void quad(const PictureInfo& picture, Vec2 low, Vec2 size, Colour colour, const Transform& place);

private:
    struct Texture;
    void quad(const PictureInfo& picture, Texture& texture, Vec2 low, Vec2 size, Colour colour, const Transform& place);

    struct Item {
        Graphic* graphic;
        Transform place;
        float alpha;
        SDL_Rect clip;
    };
    struct Texture {
        TexturePointer texture{};
        int w = 0, h = 0;
        long lastUsed = 0;
        struct Fitted { // the same in a size in which it is shown
            SDL_Point size{};
            bool mirrored = false;
            long lastUsed = 0;
            TexturePointer texture{};
        };
        struct Turned {       // and on a slant
            SDL_Point size{}; // upright
            Vec2 right{}, down{};
            Pixels ready{};
            long lastUsed = 0;
            TexturePointer texture{};
        };
        std::vector<Fitted> fitted{};
        std::vector<Turned> turned{};
        int version = -1;   // of its coat
        bool solid = false; // nothing shows through its frame
    };
    struct Corner {
        Vec2 place, on;
    };
    void collect(Object& object, const Transform& parent, float alpha, SDL_Rect clip);
    static Colour tint(const Item& item);
    bool hides(const Item& item, SDL_Rect all);
    void paint(const Item& item);
    void paint(const Image& image, const Transform& place, Colour colour);
    void paint(const Text& text, const Transform& place, Colour colour);
    void paint(const Line& line, const Transform& place, Colour colour);
    void stretch(Texture& texture, Vec2 low, Vec2 high, Colour colour, const Transform& place);
    void throughWindow(const Image& image, const Transform& place, Colour colour);
    void throughRows(Texture& texture, Vec2 low, Vec2 high, std::vector<Vec2> outline, Colour colour, const Transform& place);
    bool copy(Texture* texture, Vec2 low, Vec2 high, Colour colour, const Transform& place);
    bool lay(SDL_Texture* texture, SDL_Rect goal, Colour colour);
    SDL_Texture* fit(Texture& texture, SDL_Point size, bool mirrored);
    bool copyTurned(Texture& texture, Vec2 low, Vec2 high, Colour colour, const Transform& place);
    Pixels read(SDL_Texture* texture, SDL_Point size); // as large as that
    void fan(SDL_Texture* texture, const std::vector<Corner>& corners, Colour colour, const Transform& place);
    Texture& pixels(const PictureInfo& picture, bool grey = false);
    Texture& coated(const Image& image);
    Texture& written(const Text& text);
    template <class Textures> static void forget(Textures& textures, long before); // that were last used before that frame

    SDL_Renderer* renderer;
    TexturePointer dot; // a soft-edged disc, which lines are drawn with
    bool software = false;
    float scale = 1;
    Vec2 middle;
    std::vector<Item> items;
    std::map<std::pair<const PictureInfo*, bool>, Texture> textures; // in colour, and grey
    std::map<std::string, Texture> texts;
    std::map<std::weak_ptr<Coat>, Texture, std::owner_less<>> coats; // what is there of pictures that are painted on
    long frames = 0, sceneSince = 0;
    std::string sceneName;
};

// A picture of the screen, drawn without a window, `size` times as large as the canvas.
bool saveShot(const std::filesystem::path& file, int size = 1);
