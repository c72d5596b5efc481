// What outlives a run: integers, floats and texts under fixed keys.
#pragma once
#include <filesystem>
#include <nlohmann/json.hpp>
#include <string>

using StoreFile = std::filesystem::path; // empty: nothing is written

class Store {
public:
    explicit Store(StoreFile file);

    int getInt(const std::string& key, int otherwise = 0) const;
    float getFloat(const std::string& key, float otherwise = 0) const;
    std::string getString(const std::string& key, const std::string& otherwise = "") const;
    // A flag is the integer 1 or 0, and on only at exactly 1.
    bool getBool(const std::string& key) const { return getInt(key) == 1; }
    bool has(const std::string& key) const { return values.contains(key); }

    void set(const std::string& key, int value) { put(key, value); }
    void set(const std::string& key, float value) { put(key, value); }
    void set(const std::string& key, const std::string& value) { put(key, value); }
    void set(const std::string& key, const char* value) { put(key, value); }
    void setBool(const std::string& key, bool value) { put(key, int(value)); }
    void remove(const std::string& key);
    std::string text(const std::string& key) const; // as a play script reads it, "" if there is none

    // Writes what changed, as a whole or not at all. The game calls it at the end of each step.
    void save();

private:
    void put(const std::string& key, nlohmann::json value);

    StoreFile file;
    nlohmann::json values = nlohmann::json::object();
    bool dirty = false;
};
