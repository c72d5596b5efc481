/*
 * Keeps the saved game as one JSON object in memory and writes it to a file when something has
 * changed. On opening, a readable save is copied to a ".good" file beside it; if the save can't be
 * understood or is missing, that copy takes its place. The setters go through put, which marks the
 * store dirty, and save does nothing until then. A store without a file works in memory alone.
 */
#include "store.h"
#include "device.h"
#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <fcntl.h>
#include <limits>
#include <nlohmann/json.hpp>
#include <sys/file.h>
#include <unistd.h>

using nlohmann::json;

// Where a game lies or will lie, wherever a link leads to.
static StoreFile placeOf(const StoreFile& file) {
    // No place means that nothing is kept on disk.
    if (file.empty()) return file;
    std::error_code fault;
    // This follows links. A missing file is a known status and passes, as a new game has none yet;
    // a status that can't be found out is refused.
    auto status = std::filesystem::status(file, fault);
    if (!status_known(status)) throw BadStore("The game can't be kept in '" + file.string() + "': " + fault.message() + ".");
    if (exists(status) && !is_regular_file(status)) throw BadStore("'" + file.string() + "' is not a file to keep a game in.");
    if (!std::filesystem::is_symlink(file, fault)) return file;
    if (!exists(status))
        throw BadStore("The saved game is not there: '" + file.string() + "' leads to '" + read_symlink(file).string() + "'.");
    // With the real path, the files made by beside() lie next to the save itself and not next to
    // the link, so two links to one game share one lock.
    return std::filesystem::canonical(file);
}

static StoreFile beside(const StoreFile& file, const std::string& ending) { return file.string() + ending; }

StoreLock::StoreLock(const StoreFile& place) {
    if (place.empty()) return;
    // The lock has a file of its own, because setAside may rename the save.
    const StoreFile file = beside(placeOf(place), ".lock");
    std::error_code fault;
    // A fault here is not looked at: the opening below then fails and tells why.
    std::filesystem::create_directories(file.parent_path(), fault);
    handle = openOwn(file, O_RDWR | O_CREAT);
    // One plays all the same, and also on disks that know no locks.
    if (handle < 0) tellWhy("The game can't write in '" + file.parent_path().string() + "': " + std::strerror(errno) + ".");
    else if (flock(handle, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) throw BadStore("The game is open already.");
}

StoreLock::~StoreLock() {
    if (handle >= 0) close(handle);
}

// Null if there is no file, or no game in it. One that can't be read may well hold a game, so nobody goes on without it.
static json parse(const StoreFile& file) {
    std::error_code fault;
    auto status = std::filesystem::status(file, fault);
    if (status_known(status) && !is_regular_file(status)) return {};
    std::unique_ptr<FILE, int (*)(FILE*)> in(fopen(file.c_str(), "re"), [](FILE* one) { return fclose(one); });
    std::string text;
    for (int c; in && (c = getc_unlocked(in.get())) != EOF;) text += char(c);
    if (!in || ferror(in.get()))
        throw BadStore("The saved game '" + file.string() + "' can't be read: " + std::strerror(errno) + ".");
    // Nothing that we write is nested deeper; a file of brackets would end the program.
    if (std::ranges::count(text, '[') + std::ranges::count(text, '{') > 1000) return {};
    // Without exceptions, broken text gives a discarded value. That is no object, so it ends as
    // null, like a list or a bare number.
    json read = json::parse(text, nullptr, false);
    return read.is_object() ? read : json();
}

static bool write(const StoreFile& file, const json& values) {
    return replaceFile(file, values.dump(1, ' ', false, json::error_handler_t::replace) + "\n");
}

Store::Store(StoreFile place) : file(placeOf(place)), values(std::make_shared<json>(json::object())) {
    if (file.empty()) return;
    const StoreFile good = beside(file, ".good");
    *values = parse(file);
    if (!values->is_null()) {
        // So ".good" holds the game as it was at the last readable start, not as last saved.
        write(good, *values);
        return;
    }
    *values = parse(good);
    std::error_code fault;
    bool there = exists(file, fault);
    // A first start has neither file and is not damaged. A missing save with a readable ".good"
    // is.
    damaged = there || !values->is_null(); // or set aside by a start that could not save
    if (values->is_null()) *values = json::object();
    // What came from ".good" has to be written to the save itself at the next chance.
    dirty = !values->empty();
    if (there) setAside();
}

// What can't be read is never overwritten.
void Store::setAside() {
    std::error_code fault;
    StoreFile aside = file;
    // The save itself exists, so the search moves on to ".damaged-1", then ".damaged-2" if that is
    // taken. A link that leads nowhere counts as taken too.
    for (int n = 1; exists(symlink_status(aside, fault)); n++) aside = beside(file, ".damaged-" + std::to_string(n));
    std::filesystem::rename(file, aside, fault);
    log("The saved game could not be read" + (fault ? ": " + fault.message() : " and was set aside as '" + aside.string() + "'"));
    // Without a file, save() returns at once, so the unreadable save stays untouched and the game
    // goes on in memory.
    if (fault) file.clear(), failures = 1;
}

Store Store::copy() const {
    Store same = *this;
    // A plain copy shares the values, and a change in one would show in the other.
    same.values = std::make_shared<json>(*values);
    return same;
}

int Store::getInt(const std::string& key, int otherwise) const {
    auto found = values->find(key);
    if (found == values->end() || !found->is_number()) return otherwise;
    constexpr double least = std::numeric_limits<int>::min(), most = std::numeric_limits<int>::max();
    // Clamped before the cast, which is undefined for a number out of range: 2.9 gives 2, 1e12
    // gives 2147483647.
    return int(std::clamp(std::trunc(found->get<double>()), least, most));
}

int Store::getAmount(const std::string& key, int more) const {
    // A negative amount counts as 0, and the sum is made in long so that it can be held at the
    // largest int. With 5 stored, -8 more gives 0.
    long sum = long(std::max(0, getInt(key))) + more;
    return int(std::clamp(sum, 0L, long(std::numeric_limits<int>::max())));
}

float Store::getFloat(const std::string& key, float otherwise) const {
    auto found = values->find(key);
    return found != values->end() && found->is_number() ? found->get<float>() : otherwise;
}

std::string Store::getString(const std::string& key, const std::string& otherwise) const {
    auto found = values->find(key);
    return found != values->end() && found->is_string() ? found->get<std::string>() : otherwise;
}

std::string Store::text(const std::string& key) const {
    auto found = values->find(key);
    if (found == values->end()) return "";
    if (found->is_string()) return found->get<std::string>();
    if (!found->is_number_float()) return found->dump();
    char shortest[32]; // 0.1, not 0.10000000149
    // The float was widened to a double when stored; narrowed again, its shortest form is the
    // number that was set.
    return {shortest, std::to_chars(shortest, std::end(shortest), found->get<float>()).ptr};
}

bool Store::has(const std::string& key) const { return values->contains(key); }

void Store::set(const std::string& key, int value) { put(key, value); }
void Store::set(const std::string& key, float value) { put(key, value); }
void Store::set(const std::string& key, const std::string& value) { put(key, value); }

void Store::put(const std::string& key, const json& value) {
    json& place = (*values)[key];
    // The type is compared too, because json holds 1 and 1.0 to be equal. A new key starts as null
    // and so differs from the values set here.
    if (place == value && place.type() == value.type()) return;
    place = value;
    dirty = true;
}

void Store::remove(const std::string& key) { dirty |= values->erase(key) > 0; }

void Store::save(bool leaving) {
    // After a failure the next 600 calls with changes are passed over and the one after them tries
    // again; leaving tries at once.
    if (!dirty || file.empty() || (patience-- > 0 && !leaving)) return;
    if (write(file, *values)) {
        dirty = false, failures = 0, patience = 0;
        return;
    }
    // Only the first failure in a row is logged; a success starts the count anew.
    if (failures++ == 0) log("The game could not be saved in '" + file.string() + "'");
    patience = 600;
}
