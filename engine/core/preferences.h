// The engine's own small store of values by key. The game's settings live elsewhere: wiping this leaves them.
#pragma once

#include <filesystem>
#include <string>

namespace engine {

/// Values are in memory until Save, which the program also does at its end. A value that is asked for as another type
/// counts as missing.
class Preferences {
public:
    /// Reads the file, and saves to it from now on. Before this call, and where no file is wanted, values live in
    /// memory only.
    static void Open(std::filesystem::path file);

    static bool Has(const std::string& key);
    static std::string GetText(const std::string& key, const std::string& otherwise = "");
    static int GetInt(const std::string& key, int otherwise = 0);
    static float GetFloat(const std::string& key, float otherwise = 0);
    static void SetText(const std::string& key, const std::string& value);
    static void SetInt(const std::string& key, int value);
    static void SetFloat(const std::string& key, float value);
    static void Delete(const std::string& key);
    static void DeleteAll();
    static void Save();
};

}  // namespace engine
