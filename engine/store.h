// What outlives a run: integers, floats and texts under fixed keys.
#pragma once
#include <filesystem>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <stdexcept>
#include <string>

using StoreFile = std::filesystem::path; // empty: nothing is written

// Why no game can be kept there, as a sentence.
struct BadStore : std::runtime_error {
    using runtime_error::runtime_error;
};

// Lets nobody else play with this file as long as it is held; throws a BadStore while somebody does.
class StoreLock {
public:
    explicit StoreLock(const StoreFile& file);
    ~StoreLock();
    StoreLock(const StoreLock&) = delete;

private:
    int handle = -1;
};

class Store {
public:
    explicit Store(StoreFile file); // what was there, or else the state of the last good start
    Store(Store&&) = default;
    Store& operator=(Store&&) = default;
    Store copy() const; // keeps what is stored now

    // A number that can't be one, as a debt in an unsigned world, counts as the nearest one that can.
    int getInt(const std::string& key, int otherwise = 0) const;
    float getFloat(const std::string& key, float otherwise = 0) const;
    std::string getString(const std::string& key, const std::string& otherwise = "") const;
    // A flag is the integer 1 or 0, and on only at exactly 1.
    bool getBool(const std::string& key) const { return getInt(key) == 1; }
    // A purse or a counter is never in debt, and never so full that it turns over, whatever is stored.
    int getAmount(const std::string& key, int more = 0) const;
    bool has(const std::string& key) const;

    void set(const std::string& key, int value);
    void set(const std::string& key, float value);
    void set(const std::string& key, const std::string& value);
    void setBool(const std::string& key, bool value) { set(key, int(value)); }
    void add(const std::string& key, int more) { set(key, getAmount(key, more)); }
    void remove(const std::string& key);
    std::string text(const std::string& key) const; // as a play script reads it, "" if there is none

    // Writes what changed, as a whole or not at all. The game calls it at the end of each step. What can't be written is
    // tried again after a while, and when the player leaves.
    void save(bool leaving = false);
    bool failed() const { return failures > 0; }
    bool wasDamaged() const { return damaged; }

private:
    Store(const Store&) = default; // shares its values: others ask for a copy()
    void put(const std::string& key, const nlohmann::json& value);
    void setAside();

    StoreFile file;
    std::shared_ptr<nlohmann::json> values; // a pointer, as it needs no long header here
    bool dirty = false, damaged = false;
    int failures = 0, patience = 0; // in steps
};
