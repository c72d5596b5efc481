#include "store.h"
#include "log.h"
#include <charconv>
#include <fcntl.h>
#include <fstream>
#include <unistd.h>

using nlohmann::json;

Store::Store(StoreFile place) : file(std::move(place)) {
    if (file.empty() || !std::filesystem::exists(file)) return;
    std::ifstream in(file);
    json read = json::parse(in, nullptr, false);
    if (read.is_object()) {
        values = std::move(read);
        return;
    }
    in.close();
    auto aside = file;
    for (int n = 1; std::filesystem::exists(aside); n++) aside = file.string() + ".damaged-" + std::to_string(n);
    std::error_code fault;
    std::filesystem::rename(file, aside, fault);
    log("The saved game could not be read" +
        (fault ? ": " + fault.message() : " and was set aside as '" + aside.string() + "'"));
    if (fault) file.clear(); // it can't be moved, so it is not overwritten either
}

int Store::getInt(const std::string& key, int otherwise) const {
    auto found = values.find(key);
    return found != values.end() && found->is_number_integer() ? found->get<int>() : otherwise;
}

float Store::getFloat(const std::string& key, float otherwise) const {
    auto found = values.find(key);
    return found != values.end() && found->is_number_float() ? found->get<float>() : otherwise;
}

std::string Store::getString(const std::string& key, const std::string& otherwise) const {
    auto found = values.find(key);
    return found != values.end() && found->is_string() ? found->get<std::string>() : otherwise;
}

std::string Store::text(const std::string& key) const {
    auto found = values.find(key);
    if (found == values.end()) return "";
    if (found->is_string()) return found->get<std::string>();
    if (!found->is_number_float()) return found->dump();
    char shortest[32]; // 0.1, not 0.10000000149
    return {shortest, std::to_chars(shortest, std::end(shortest), found->get<float>()).ptr};
}

void Store::put(const std::string& key, json value) {
    json& place = values[key];
    if (place == value && place.type() == value.type()) return;
    place = std::move(value);
    dirty = true;
}

void Store::remove(const std::string& key) { dirty |= values.erase(key) > 0; }

void Store::save() {
    if (!std::exchange(dirty, false) || file.empty()) return;
    // The new state is complete on the disk before it takes the old one's name.
    auto fresh = file;
    fresh += ".new";
    std::string text = values.dump(1, ' ', false, json::error_handler_t::replace) + "\n";
    std::error_code fault;
    std::filesystem::create_directories(file.parent_path(), fault);
    int out = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    bool written = out >= 0 && write(out, text.data(), text.size()) == ssize_t(text.size()) && fsync(out) == 0;
    if (out >= 0) close(out);
    if (written) std::filesystem::rename(fresh, file, fault);
    if (!written || fault) log("The game could not be saved in '" + file.string() + "'");
}
