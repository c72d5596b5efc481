#include "picture.h"
#include "game.h"
#include <filesystem>
#include <fstream>

// Every picture there is, read once from the tables beside the pixels.
static const std::map<std::string, PictureInfo, std::less<>>& library() {
    static const auto all = [] {
        std::map<std::string, PictureInfo, std::less<>> found;
        std::filesystem::path folder = std::filesystem::path(ASSETS_FOLDER) / "pictures";
        if (!std::filesystem::exists(folder)) return found;
        for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            if (entry.path().extension() != ".index") continue;
            std::ifstream in(entry.path());
            PictureInfo one;
            one.file = std::filesystem::path(entry.path()).replace_extension(".pixels");
            while (in >> one.offset >> one.bytes >> one.w >> one.h >> one.left >> one.top >> one.width >> one.height &&
                   std::getline(in >> std::ws, one.name))
                found[one.name] = one;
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

static bool inside(const Object& object, Vec2 world, Vec2 low, Vec2 size) {
    Vec2 p = object.world().inverse() * world;
    return Rect{low, low + size}.contains(p);
}

bool Graphic::contains(Vec2 world) const { return inside(object, world, low(), size); }
bool Frame::contains(Vec2 world) const { return inside(object, world, size / -2, size); }
