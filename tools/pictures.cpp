// Turns a sheet of SVG into sprites: each group with an id right below the <svg> is one.
//   pictures --emoji ICONS.json --people COLOURS.txt --name PREFIX --out DIR/SHEET SHEET.svg
// DIR/SHEET.pixels holds the pixels of each sprite, compressed by itself: RGBA with straight alpha.
// DIR/SHEET.index tells in a line for each: name offset bytes w h left top width height points...
//   w h            the size of the stored pixels, which have a transparent border of 1
//   left top       their place in the sprite's frame
//   width height   the size of that frame
// Its name comes first; after the numbers stand how many points it has, and each with its place from the middle, y up.
// A point is an invisible shape with data-point="tip", drawn where it is meant.
#include <librsvg/rsvg.h>
#include <malloc.h>
#include <zstd.h>

#include <climits>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>
#include <regex>
#include <set>
#include <sstream>

using Fault = std::runtime_error;
using Box = RsvgRectangle;
using nlohmann::json;

static std::string group; // the one in work, for the report of a fault

struct Sprite {
    std::string group, name;
    pugi::xml_node mover{}; // stands around the group and brings it into the picture
    Box frame{};            // empty: the ink is the frame
    Box shapes{};           // what is drawn, without the shadows around it
    int room = 0;           // for the shadows
    int left = 0, top = 0;  // of the picture, in the frame
    bool emoji = false;     // is there one in it?
    struct Point {
        std::string name, id;
        double x = 0, y = 0; // on the page
    };
    std::vector<Point> points{};
};

struct Picture {
    int width, height;
    std::vector<uint32_t> pixels = std::vector<uint32_t>(size_t(width) * height); // premultiplied ARGB

    uint32_t at(int x, int y) const { return x < 0 || y < 0 || x >= width || y >= height ? 0 : pixels[size_t(y) * width + x]; }

    // Blue, green, red and alpha, added up over a square.
    std::array<uint32_t, 4> sums(int left, int top, int size) const {
        std::array<uint32_t, 4> sums{};
        for (int y = top; y < top + size; ++y) {
            for (int x = left; x < left + size; ++x) {
                for (int i = 0; i < 4; ++i) sums[i] += at(x, y) >> 8 * i & 255;
            }
        }
        return sums;
    }
};

template <class... Parts> static std::string words(const Parts&... parts) {
    std::ostringstream text;
    ((text << parts << ' '), ...);
    return text.str();
}

static std::string read(const std::string& path) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) throw Fault("cannot read " + path);
    std::string text(size_t(file.tellg()), 0);
    file.seekg(0).read(text.data(), std::streamsize(text.size()));
    return text;
}

class EmojiSet {
public:
    explicit EmojiSet(std::string path) : path(std::move(path)) {}

    // Each <use href="emoji:..."> becomes a group that holds the emoji's shapes. Was there any?
    bool insert(pugi::xml_node part) {
        static const pugi::xpath_query uses("descendant-or-self::use[starts-with(@href | @xlink:href, 'emoji:')]");
        static const std::regex ids(R"(\bid="|url\(#|href="#)");
        auto places = part.select_nodes(uses);
        for (auto& found : places) {
            auto use = found.node();
            auto href = use.attribute(use.attribute("href") ? "href" : "xlink:href");
            auto emoji = find(href.value() + 6);
            auto width = emoji.value("width", 32), height = emoji.value("height", 32);
            use.set_name("g");
            use.remove_attribute(href);
            auto svg = use.append_child("svg");
            svg.append_attribute("viewBox") = words(0, 0, width, height).c_str();
            for (auto name : {"x", "y", "width", "height"}) {
                svg.append_copy(use.attribute(name));
                use.remove_attribute(name);
            }
            auto shapes = svg.append_child("g");
            if (emoji.contains("hFlip")) {
                shapes.append_attribute("transform") = ("matrix(-1 0 0 1 " + std::to_string(width) + " 0)").c_str();
            }
            auto unique = "$&emoji-" + std::to_string(++count) + "-";
            auto body = std::regex_replace(emoji["body"].get<std::string>(), ids, unique);
            shapes.append_buffer(body.data(), body.size());
        }
        return !places.empty();
    }

private:
    json find(const std::string& name) {
        if (all.empty()) all = json::parse(read(path));
        if (all["icons"].contains(name)) return all["icons"][name];
        if (!all["aliases"].contains(name)) throw Fault("there is no emoji \"" + name + "\"");
        auto entry = all["aliases"][name];
        entry.update(find(entry["parent"]));
        return entry;
    }

    std::string path;
    json all;
    int count = 0;
};

class Renderer {
public:
    explicit Renderer(const pugi::xml_document& sheet) {
        std::ostringstream text;
        sheet.save(text, "", pugi::format_raw);
        auto svg = text.str();
        auto stream = g_memory_input_stream_new_from_data(svg.data(), gssize(svg.size()), nullptr);
        handle.reset(rsvg_handle_new_from_stream_sync(stream, nullptr, RSVG_HANDLE_FLAG_UNLIMITED, nullptr, &error));
        g_object_unref(stream);
        check(handle != nullptr);
    }

    Box shapes(const Sprite& sprite) {
        Box page{0, 0, 1, 1}, ink;
        check(rsvg_handle_get_geometry_for_layer(handle.get(), id(sprite).c_str(), &page, &ink, nullptr, &error));
        return ink;
    }
    void find(Sprite::Point& point) {
        Box page{0, 0, 1, 1}, shape;
        check(rsvg_handle_get_geometry_for_layer(handle.get(), ("#" + point.id).c_str(), &page, nullptr, &shape, &error));
        point.x = shape.x + shape.width / 2, point.y = shape.y + shape.height / 2;
    }

    // The shades within emoji have jagged edges: what holds one is drawn at twice the size, and shrunk.
    Picture draw(const Sprite& sprite) {
        Picture picture{int(sprite.shapes.width) + 2 * sprite.room + 2, int(sprite.shapes.height) + 2 * sprite.room + 2};
        if (!sprite.emoji) {
            draw(sprite, picture, 1);
            return picture;
        }
        Picture twice{picture.width * 2, picture.height * 2};
        draw(sprite, twice, 2);
        for (int y = 0; y < picture.height; ++y) {
            for (int x = 0; x < picture.width; ++x) {
                auto sums = twice.sums(2 * x, 2 * y, 2);
                auto& pixel = picture.pixels[size_t(y) * picture.width + x];
                for (int i = 0; i < 4; ++i) pixel |= (sums[i] + 2) / 4 << 8 * i;
            }
        }
        return picture;
    }

private:
    void draw(const Sprite& sprite, Picture& picture, int scale) {
        auto bytes = reinterpret_cast<unsigned char*>(picture.pixels.data());
        auto surface =
            cairo_image_surface_create_for_data(bytes, CAIRO_FORMAT_ARGB32, picture.width, picture.height, picture.width * 4);
        auto cairo = cairo_create(surface);
        cairo_scale(cairo, scale, scale);
        Box page{0, 0, double(picture.width) / scale, double(picture.height) / scale};
        auto drawn = rsvg_handle_render_layer(handle.get(), cairo, id(sprite).c_str(), &page, &error);
        cairo_destroy(cairo);
        cairo_surface_destroy(surface);
        check(drawn);
    }

    static std::string id(const Sprite& sprite) { return "#" + std::string(sprite.mover.attribute("id").value()); }

    void check(bool done) {
        if (!done) throw Fault(error ? error->message : "cannot be drawn");
    }

    struct Unref {
        void operator()(RsvgHandle* handle) const { g_object_unref(handle); }
    };
    std::unique_ptr<RsvgHandle, Unref> handle;
    GError* error = nullptr;
};

class Atlas {
public:
    // False when the ink reaches the picture's edge, and may go on beyond it.
    bool add(const Sprite& sprite, const Picture& picture) {
        int x0 = picture.width, y0 = picture.height, x1 = 0, y1 = 0;
        for (int y = 0; y < picture.height; ++y) {
            for (int x = 0; x < picture.width; ++x) {
                if (picture.at(x, y) >> 24 == 0) continue;
                x0 = std::min(x0, x), x1 = std::max(x1, x + 1);
                y0 = std::min(y0, y), y1 = std::max(y1, y + 1);
            }
        }
        if (x0 >= x1) throw Fault("nothing is to be seen");
        if (x0 == 0 || y0 == 0 || x1 == picture.width || y1 == picture.height) return false;
        if (!names.insert(sprite.name).second) throw Fault("a second sprite is named " + sprite.name);

        std::string rgba;
        for (int y = y0 - 1; y <= y1; ++y) {
            for (int x = x0 - 1; x <= x1; ++x) rgba += straight(picture, x, y);
        }
        std::string packed(ZSTD_compressBound(rgba.size()), 0);
        packed.resize(ZSTD_compress(packed.data(), packed.size(), rgba.data(), rgba.size(), 7));

        auto frame = sprite.frame;
        int left = sprite.left + x0, top = sprite.top + y0;
        if (frame.width == 0) left = top = 0, frame = {0, 0, double(x1 - x0), double(y1 - y0)};
        index << sprite.name << '\t'
              << words(pixels.size(), packed.size(), x1 - x0 + 2, y1 - y0 + 2, left - 1, top - 1, frame.width, frame.height,
                       sprite.points.size());
        // A picture without a frame of its own begins where its ink does.
        double x = sprite.frame.width ? sprite.frame.x : sprite.left + x0;
        double y = sprite.frame.width ? sprite.frame.y : sprite.top + y0;
        for (auto& point : sprite.points)
            index << words(point.name, point.x - x - frame.width / 2, y + frame.height / 2 - point.y);
        index << '\n';
        pixels += packed;
        return true;
    }

    void write(const std::string& path) {
        std::filesystem::create_directories(std::filesystem::path(path).parent_path());
        std::ofstream(path + ".pixels", std::ios::binary) << pixels;
        if (!(std::ofstream(path + ".index") << index.str()).flush()) throw Fault("cannot write " + path + ".index");
    }

private:
    // A faint pixel takes its colour from all around it: turned and scaled pictures show no dark fringes.
    static std::string straight(const Picture& picture, int x, int y) {
        auto alpha = picture.at(x, y) >> 24;
        auto sums = alpha < 32 ? picture.sums(x - 1, y - 1, 3) : picture.sums(x, y, 1);
        auto colour = [&](int i) { return char(sums[3] ? std::min(255u, (sums[i] * 255 + sums[3] / 2) / sums[3]) : 0); };
        return {colour(2), colour(1), colour(0), char(alpha)};
    }

    std::ostringstream index;
    std::string pixels;
    std::set<std::string> names;
};

static Box box(std::string text) {
    std::replace(text.begin(), text.end(), ',', ' ');
    Box box{};
    std::istringstream(text) >> box.x >> box.y >> box.width >> box.height;
    return box;
}

static bool holds(const std::string& words, const std::string& word) {
    return (" " + words + " ").find(" " + word + " ") != words.npos;
}

// Puts a movable <svg> of the sheet's own measures around each group that is a sprite.
static std::vector<Sprite> findSprites(pugi::xml_node svg, Box page, const std::string& prefix, const std::string& variant,
                                       EmojiSet& emoji) {
    std::vector<Sprite> sprites;
    bool shared = false; // an emoji that any sprite may use
    for (auto part : std::vector<pugi::xml_node>(svg.begin(), svg.end())) {
        group = part.attribute("id").value();
        auto shadows = part.select_node("descendant-or-self::*[@filter or contains(@style, 'filter')]");
        auto inserted = emoji.insert(part);
        auto only = part.attribute("data-only").value();
        if (part.name() != std::string("g") || group.empty()) {
            shared |= inserted;
            continue;
        }
        if (*only && !variant.empty() && !holds(only, variant)) continue;

        auto mover = svg.insert_child_before("svg", part);
        mover.append_attribute("id") = ("sprite-" + std::to_string(sprites.size())).c_str();
        mover.append_attribute("viewBox") = words(page.x, page.y, page.width, page.height).c_str();
        mover.append_attribute("width") = page.width;
        mover.append_attribute("height") = page.height;
        mover.append_attribute("x") = page.x;
        mover.append_attribute("y") = page.y;
        mover.append_attribute("style") = "overflow: visible";
        mover.append_move(part);

        Sprite sprite{group, part.attribute("data-name").as_string((prefix + "/" + group).c_str()), mover};
        sprite.frame = box(part.attribute("data-frame").value());
        for (auto& found : mover.select_nodes(".//*[@data-point]")) {
            Sprite::Point point{found.node().attribute("data-point").value(), mover.attribute("id").value()};
            point.id += "-" + point.name;
            found.node().remove_attribute("id");
            found.node().append_attribute("id") = point.id.c_str();
            found.node().append_attribute("opacity") = "0";
            sprite.points.push_back(point);
        }
        sprite.room = shadows ? 64 : 2;
        sprite.emoji = inserted || shared;
        sprites.push_back(sprite);
    }
    return sprites;
}

// Adds the sprites of a sheet, or of one variant of it.
static void draw(const std::string& text, const std::string& prefix, const std::string& variant, EmojiSet& emoji, Atlas& atlas) {
    pugi::xml_document document;
    auto parsed = document.load_buffer(text.data(), text.size());
    if (!parsed) throw Fault(parsed.description() + (" at byte " + std::to_string(parsed.offset)));
    auto svg = document.child("svg");
    auto page = box(svg.attribute("viewBox").value());
    if (page.width == 0) page = {0, 0, svg.attribute("width").as_double(), svg.attribute("height").as_double()};
    if (page.width <= 0 || page.height <= 0) throw Fault("the <svg> needs a viewBox");
    for (auto name : {"viewBox", "width", "height"}) svg.remove_attribute(name);

    auto sprites = findSprites(svg, page, prefix, variant, emoji);
    Renderer outlines(document);
    for (auto& sprite : sprites) {
        group = sprite.group;
        sprite.shapes = outlines.shapes(sprite);
        for (auto& point : sprite.points) outlines.find(point);
    }
    while (!sprites.empty()) {
        for (auto& sprite : sprites) {
            sprite.left = int(std::floor(sprite.shapes.x - sprite.frame.x)) - sprite.room;
            sprite.top = int(std::floor(sprite.shapes.y - sprite.frame.y)) - sprite.room;
            sprite.mover.attribute("x") = page.x - sprite.frame.x - sprite.left;
            sprite.mover.attribute("y") = page.y - sprite.frame.y - sprite.top;
        }
        Renderer renderer(document);
        std::erase_if(sprites, [&](const Sprite& sprite) {
            group = sprite.group;
            return atlas.add(sprite, renderer.draw(sprite));
        });
        for (auto& sprite : sprites) sprite.room = std::max(64, sprite.room * 4); // it casts a shadow after all
    }
    group.clear();
}

// <?variant boy size=scale(2)?> asks for a copy of the sheet with this value for $size. What the boy has everywhere, as
// his $skin, stands in the list of people. <?skin boy?> gives his to a sheet that is all his.
static void drawVariants(const std::string& text, const std::string& people, const std::string& prefix, EmojiSet& emoji,
                         Atlas& atlas) {
    static const std::regex skin(R"(<\?skin\s+([\w-]+)\?>)");
    static const std::regex variants(R"(<\?variant\s+([\w-]+)([^?]*)\?>)"), values(R"(([\w-]+)=(\S+))");
    std::sregex_iterator variant(text.begin(), text.end(), variants), end;
    auto coloured = [&](const std::string& name, std::string given) {
        std::smatch known, missing;
        if (std::regex_search(people, known, std::regex("(?:^|\n)" + name + " ([^\n]*)"))) given += ' ' + known.str(1);
        auto sheet = text;
        for (std::sregex_iterator value(given.begin(), given.end(), values); value != end; ++value) {
            sheet = std::regex_replace(sheet, std::regex("\\$" + value->str(1) + "(?![\\w-])"), value->str(2));
        }
        if (std::regex_search(sheet, missing, std::regex(R"(\$[\w-]+)"))) {
            throw Fault(name + " has nothing for " + missing.str());
        }
        return sheet;
    };
    std::smatch one;
    if (std::regex_search(text, one, skin)) draw(coloured(one.str(1), ""), prefix, "", emoji, atlas);
    else if (variant == end) draw(text, prefix, "", emoji, atlas);
    for (; variant != end; ++variant) {
        draw(coloured(variant->str(1), variant->str(2)), prefix + "/" + variant->str(1), variant->str(1), emoji, atlas);
    }
}

int main(int count, char** arguments) {
    if (count != 10) {
        std::cerr << "pictures --emoji ICONS.json --people COLOURS.txt --name PREFIX --out DIR/SHEET SHEET.svg\n";
        return 1;
    }
    std::map<std::string, std::string> given;
    for (int i = 1; i < 9; i += 2) given[arguments[i]] = arguments[i + 1];
    std::string sheet = arguments[9];
    mallopt(M_MMAP_THRESHOLD, 1 << 30), mallopt(M_TRIM_THRESHOLD, INT_MAX); // each step of a filter takes fresh memory
    setenv("RAYON_NUM_THREADS", "1", 0);                                    // librsvg's own threads cost more than they bring
    try {
        EmojiSet emoji(given["--emoji"]);
        Atlas atlas;
        drawVariants(read(sheet), read(given["--people"]), given["--name"], emoji, atlas);
        atlas.write(given["--out"]);
    } catch (const std::exception& fault) {
        std::cerr << sheet << (group.empty() ? "" : ", group " + group) << ": " << fault.what() << '\n';
        return 1;
    }
}
