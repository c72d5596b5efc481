#include "picture.h"
#include "device.h"
#include "game.h"
#include <SDL_image.h>
#include <deque>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <zstd.h>

// Every picture there is, read once from the tables beside the pixels.
static const std::map<std::string, PictureInfo, std::less<>>& library() {
    static const auto all = [] {
        std::map<std::string, PictureInfo, std::less<>> found;
        std::filesystem::path folder = std::filesystem::path(assetsFolder) / "pictures";
        if (!std::filesystem::exists(folder)) refuseToStart("its pictures are missing, and ./play makes them");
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
                words >> one.offset >> one.bytes >> one.w >> one.h >> one.left >> one.top >> one.width >>
                    one.height >> points;
                for (std::string point; points > 0 && words >> point; points--) words >> one.points[point].x >> one.points[point].y;
                if (!found.emplace(one.name, one).second) refuseToStart("two pictures are called '" + one.name + "'");
            }
        }
        return found;
    }();
    return all;
}

bool pictureExists(const std::string& name) { return library().contains(name); }

Picture::Picture(const std::string& name) {
    if (name.empty()) return;
    if (auto found = library().find(name); found != library().end()) info = &found->second;
    else logError("There is no picture '" + name + "'");
}

Vec2 Picture::point(const std::string& name) const {
    if (has(name)) return info->points.at(name);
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
    ZSTD_decompress(raw.data(), raw.size(), packed.data(), packed.size());
    return raw;
}

Coat::Coat(const Image& image, bool whole) : picture(image.picture.info) {
    unit = image.size / Vec2{picture->width, picture->height};
    low = image.low() + Vec2{picture->left, picture->height - picture->top - picture->h} * unit;
    columns = (picture->w + cell - 1) / cell, rows = (picture->h + cell - 1) / cell;
    cells.assign(size_t(columns) * rows, whole ? 255 : 0);
    weights.assign(cells.size(), 0);
    std::vector<uint8_t> pixels = pixelsOf(*picture);
    for (int y = 0; y < picture->h; y++)
        for (int x = 0; x < picture->w; x++)
            weights[size_t(y / cell * columns + x / cell)] += float(pixels[size_t(y * picture->w + x) * 4 + 3]);
    for (float weight : weights) ink += weight;
    shown = whole ? ink : 0;
}

// Between four cells, so that no edge has steps.
uint8_t Coat::at(int x, int y) const {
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
    Vec2 at = (place - low) / unit;
    at.y = float(picture->h) - at.y;
    float reach = radius / unit.x;
    for (int row = 0; row < rows; row++)
        for (int column = 0; column < columns; column++) {
            size_t i = size_t(row * columns + column);
            Vec2 middle{(float(column) + 0.5f) * cell, (float(row) + 0.5f) * cell};
            int part = int(std::clamp((reach - distance(middle, at)) / cell + 0.5f, 0.0f, 1.0f) * 255);
            int next = on ? std::max<int>(cells[i], part) : std::min<int>(cells[i], 255 - part);
            if (next == cells[i]) continue;
            shown += weights[i] * float(next - cells[i]) / 255;
            cells[i] = uint8_t(next);
            version++;
        }
}

// Width and height as the file's head gives them, before anything is unpacked.
static std::pair<int, int> sizeOf(const std::string& file) {
    auto number = [&](size_t at, int bytes) {
        unsigned value = 0;
        for (int i = 0; i < bytes; i++) value = value << 8 | (at + i < file.size() ? uint8_t(file[at + i]) : 0);
        return int(value);
    };
    if (file.starts_with("\x89PNG\r\n\x1a\n")) return {number(16, 4), number(20, 4)};
    if (!file.starts_with("\xff\xd8")) return {};
    for (size_t at = 2; at + 9 < file.size() && number(at, 1) == 0xff; at += 2 + number(at + 2, 2)) {
        int kind = number(at + 1, 1);
        bool frame = kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc;
        if (frame) return {number(at + 7, 2), number(at + 5, 2)};
    }
    return {};
}

Picture decodePicture(const std::string& bytes, int most) {
    static std::deque<PictureInfo> all; // pictures are referred to for as long as the program runs
    Picture picture;
    auto [w, h] = sizeOf(bytes);
    if (w < 1 || h < 1 || w > most || h > most) return picture;
    SDL_RWops* in = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    SDL_Surface* read = bytes[0] == '\x89' ? IMG_LoadPNG_RW(in) : IMG_LoadJPG_RW(in);
    SDL_RWclose(in);
    SDL_Surface* pixels = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    SDL_FreeSurface(read);
    if (!pixels) return picture;
    PictureInfo& info = all.emplace_back();
    info.name = "decoded";
    info.w = pixels->w, info.h = pixels->h;
    info.width = float(info.w), info.height = float(info.h);
    size_t size = size_t(info.w) * info.h * 4; // 32 bits a pixel leave no gap between the rows
    info.packed.resize(ZSTD_compressBound(size));
    info.packed.resize(ZSTD_compress(info.packed.data(), info.packed.size(), pixels->pixels, size, 1));
    SDL_FreeSurface(pixels);
    picture.info = &info;
    return picture;
}

bool Graphic::contains(Vec2 world) const {
    Transform place = object.world();
    return !place.flat() && covers(place.inverse() * world);
}
