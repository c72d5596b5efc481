/*
 * Finds pictures by name, unpacks their pixels and keeps track of pictures that are only partly
 * there. The first lookup reads all the tables into one map, and pictures then hold pointers into
 * it; pixels are unpacked anew at each request. A coat lays a coarse grid over the stored pixels,
 * which paint() changes and at() reads back smoothly.
 */
#include "picture.h"
#include "device.h"
#include "game.h"
#include <filesystem>
#include <fstream>
#include <sstream>
#include <zstd.h>

// The next ./play finds that it has something to make.
[[noreturn]] static void refuse(const std::filesystem::path& damaged) {
    // Taking the error code keeps a failed removal from throwing, so that the message below is
    // still reached.
    std::error_code fault;
    for (auto& old : {damaged, std::filesystem::path(assetsFolder).parent_path() / "built"}) std::filesystem::remove(old, fault);
    refuseToGoOn("its pictures are missing or damaged, and ./play makes them anew");
}

// Every picture there is, read once from the tables beside the pixels.
static const std::map<std::string, PictureInfo, std::less<>>& library() {
    // Filled at the first call and constant from then on, so the addresses that lookUp() hands out
    // stay valid.
    static const auto all = [] {
        std::map<std::string, PictureInfo, std::less<>> found;
        std::filesystem::path folder = std::filesystem::path(assetsFolder) / "pictures";
        if (!std::filesystem::exists(folder)) refuse(folder);
        for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            if (entry.path().extension() != ".index") continue;
            std::ifstream in(entry.path());
            PictureInfo one;
            one.file = std::filesystem::path(entry.path()).replace_extension(".pixels");
            for (std::string line; std::getline(in, line);) {
                std::istringstream words(line);
                std::getline(words, one.name, '\t');
                size_t points = 0;
                one.points.clear();
                words >> one.offset >> one.bytes >> one.w >> one.h >> one.left >> one.top >> one.width >> one.height >> points;
                // After the count come a name and two numbers for each point. A line that ends too
                // soon leaves the stream failed, which the check below catches.
                for (std::string point; points > 0 && words >> point; points--)
                    words >> one.points[point].x >> one.points[point].y;
                if (!words) refuse(entry.path());
                if (!found.emplace(one.name, one).second) refuseToGoOn("two pictures are called '" + one.name + "'");
            }
        }
        return found;
    }();
    return all;
}

bool pictureExists(const std::string& name) { return library().contains(name); }

const PictureInfo* Picture::lookUp() const {
    // Taking the name out first makes info() answer from `found` from now on, so a missing picture
    // is searched for and logged once, not at every use.
    const std::string name = std::exchange(wanted, "");
    if (auto known = library().find(name); known != library().end()) found = &known->second;
    else logError("There is no picture '" + name + "'");
    return found;
}

Vec2 Picture::point(const std::string& name) const {
    if (has(name)) return info()->points.at(name);
    logError("'" + this->name() + "' has no point '" + name + "'");
    return {};
}

std::vector<uint8_t> pixelsOf(const PictureInfo& picture) {
    std::vector<uint8_t> raw(size_t(picture.w) * picture.h * 4);
    std::string packed = picture.packed;
    if (packed.empty()) {
        std::ifstream in(picture.file, std::ios::binary);
        in.seekg(std::streamoff(picture.offset));
        packed.resize(picture.bytes);
        in.read(packed.data(), std::streamsize(packed.size()));
    }
    // zstd reports errors as huge sizes, so this one comparison catches damaged data as well as
    // data that unpacks to too few bytes.
    if (ZSTD_decompress(raw.data(), raw.size(), packed.data(), packed.size()) != raw.size()) refuse(picture.file);
    return raw;
}

Rect PictureInfo::storedIn(Vec2 low, Vec2 size) const {
    // `top` counts down from the frame's upper edge while y goes up. In a frame of 100 by 80 with
    // top 5 and h 20, the stored part begins 55 above the bottom, or 110 if the frame is shown at
    // twice its size.
    Vec2 unit = size / Vec2{width, height}, from = low + Vec2{left, height - top - float(h)} * unit;
    return {from, from + Vec2{float(w), float(h)} * unit};
}

Coat::Coat(const Image& image, bool whole) : cells(1, whole ? 255 : 0) {
    const PictureInfo* picture = image.picture.info();
    if (!picture) return;
    auto [low, high] = picture->storedIn(image.low(), image.size);
    // Place and scale are taken from the image as it is now, so it needs its size before the coat
    // is made. The y of `unit` is negative, because pixel rows run downwards.
    corner = {low.x, high.y}, unit = (Vec2{high.x, low.y} - corner) / Vec2{float(picture->w), float(picture->h)};
    columns = (picture->w + cell - 1) / cell, rows = (picture->h + cell - 1) / cell;
    cells.assign(size_t(columns) * rows, whole ? 255 : 0);
    weights.assign(cells.size(), 0);
    std::vector<uint8_t> pixels = pixelsOf(*picture);
    for (int y = 0; y < picture->h; y++)
        for (int x = 0; x < picture->w; x++)
            weights[size_t(y / cell * columns + x / cell)] += float(pixels[size_t(y * picture->w + x) * 4 + 3]);
    // Cells weigh as much as the alpha in them, so painting over clear parts doesn't raise the
    // share.
    for (float weight : weights) ink += weight;
    shown = whole ? ink : 0;
}

// Between four cells, so that no edge has steps.
uint8_t Coat::at(int x, int y) const {
    x = std::min(x, columns * cell - 1), y = std::min(y, rows * cell - 1);
    // Counting in half pixels keeps the middles whole. For x = 5 and cells of 4, across is 7:
    // column 0, with 7/8 taken from the next cell. In the last column or row the cell is its own
    // neighbour.
    int across = std::max(0, 2 * x + 1 - cell), down = std::max(0, 2 * y + 1 - cell); // half pixels from the first middle
    int column = across / (2 * cell), row = down / (2 * cell), right = across % (2 * cell), below = down % (2 * cell);
    const uint8_t* here = &cells[size_t(row * columns + column)];
    int nextColumn = column + 1 < columns ? 1 : 0, nextRow = row + 1 < rows ? columns : 0;
    int upper = here[0] * (2 * cell - right) + here[nextColumn] * right;
    int lower = here[nextRow] * (2 * cell - right) + here[nextRow + nextColumn] * right;
    return uint8_t((upper * (2 * cell - below) + lower * below) / (4 * cell * cell));
}

// With a soft edge of a few pixels.
void Coat::paint(Vec2 place, float radius, bool on) {
    Vec2 at = (place - corner) / unit;
    float reach = radius / unit.x;
    auto first = [&](float middle) { return std::max(0, int((middle - reach) / cell) - 1); };
    auto end = [&](float middle, int all) { return std::min(all, int((middle + reach) / cell) + 2); };
    for (int row = first(at.y); row < end(at.y, rows); row++)
        for (int column = first(at.x); column < end(at.x, columns); column++) {
            size_t i = size_t(row * columns + column);
            Vec2 middle{(float(column) + 0.5f) * cell, (float(row) + 0.5f) * cell};
            // Half covered exactly at the radius, full two pixels further in and nothing two
            // pixels further out.
            int part = int(std::clamp((reach - distance(middle, at)) / cell + 0.5f, 0.0f, 1.0f) * 255);
            // The larger or smaller value wins instead of a sum, so going over a place twice
            // changes nothing more.
            int next = on ? std::max<int>(cells[i], part) : std::min<int>(cells[i], 255 - part);
            if (next == cells[i]) continue;
            // Has to come before the cell is overwritten, since it adds only the difference to the
            // running total.
            shown += weights[i] * float(next - cells[i]) / 255;
            cells[i] = uint8_t(next);
            version++;
        }
}
