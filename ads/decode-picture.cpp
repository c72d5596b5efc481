/*
 * Turns the bytes of a PNG or JPEG into a Picture in two passes. The first reads only the header,
 * so that too large a picture is refused before memory is spent on its pixels. The second has
 * SDL_image unpack it, brings it to RGBA and stores it packed with zstd.
 */
#include "decode-picture.h"
#include <SDL_image.h>
#include <csetjmp>
#include <cstdio>
#include <deque>
#include <jpeglib.h>
#include <png.h>
#include <zstd.h>

// Width and height as the decoders will read them, before anything is unpacked.
static std::pair<int, int> sizeOfPng(const std::string& file) {
    png_image head{};
    head.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&head, file.data(), file.size())) return {};
    png_image_free(&head);
    return {int(head.width), int(head.height)};
}
static std::pair<int, int> sizeOfJpeg(const std::string& file) {
    struct Head : jpeg_decompress_struct {
        jpeg_error_mgr errors;
        jmp_buf fault;
    } head{};
    head.err = jpeg_std_error(&head.errors);
    // The default error_exit of libjpeg would end the program. The cast back works because Head
    // begins with the struct that libjpeg hands over.
    head.errors.error_exit = [](j_common_ptr info) { longjmp(reinterpret_cast<Head*>(info)->fault, 1); };
    head.errors.output_message = [](j_common_ptr) {};
    // setjmp gives 0 at first, so `read` is true; after a longjmp it gives 1, and control goes
    // straight to the clean-up.
    bool read = !setjmp(head.fault);
    if (read) {
        jpeg_create_decompress(&head);
        jpeg_mem_src(&head, reinterpret_cast<const unsigned char*>(file.data()), file.size());
        jpeg_read_header(&head, true);
    }
    std::pair size(int(head.image_width), int(head.image_height));
    jpeg_destroy_decompress(&head);
    return read ? size : std::pair(0, 0);
}

Picture decodePicture(const std::string& bytes, int most) {
    // A deque leaves its elements in place as it grows; a vector would move them from under
    // earlier pictures.
    static std::deque<PictureInfo> all; // pictures are referred to for as long as the program runs
    bool png = bytes.starts_with('\x89');
    auto [w, h] = png ? sizeOfPng(bytes) : sizeOfJpeg(bytes);
    if (w < 1 || h < 1 || w > most || h > most) return {};
    SDL_RWops* in = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    SDL_Surface* read = png ? IMG_LoadPNG_RW(in) : IMG_LoadJPG_RW(in);
    SDL_RWclose(in);
    SDL_Surface* pixels = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    SDL_FreeSurface(read);
    if (!pixels) return {};
    PictureInfo& info = all.emplace_back();
    info.name = "decoded";
    info.w = pixels->w, info.h = pixels->h;
    info.width = float(info.w), info.height = float(info.h);
    size_t size = size_t(info.w) * info.h * 4; // 32 bits a pixel leave no gap between the rows
    info.packed.resize(ZSTD_compressBound(size));
    // The buffer starts at zstd's worst case and is then cut to what was written. A picture of 100
    // by 50 goes in as 20,000 bytes.
    info.packed.resize(ZSTD_compress(info.packed.data(), info.packed.size(), pixels->pixels, size, 1));
    SDL_FreeSurface(pixels);
    return info;
}
