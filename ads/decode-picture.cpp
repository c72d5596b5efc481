#include "decode-picture.h"
#include <SDL_image.h>
#include <deque>
#include <zstd.h>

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
