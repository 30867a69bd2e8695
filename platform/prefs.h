#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/guid.h"

namespace gridlane {

/// A named store of settings, kept in one text file. Each line carries a check value that depends on the device too: a
/// file that was edited, damaged or copied from elsewhere is refused as a whole and the store starts empty.
class Prefs {
public:
    using Value = std::variant<int32_t, float, std::string, bool>;
    using Entries = std::map<std::string, Value, std::less<>>;

    /// LastGood is for settings that can't be fetched again: a last good copy (KeptFile) replaces a damaged or lost
    /// file.
    enum class Copies { None, LastGood };

    /// Loads what was saved. With `bSaveEverySet` each change is written at once, else when Save is called.
    Prefs(std::string_view sPrefsName, bool bSaveEverySet, Copies copies = Copies::None);
    Prefs(const Prefs&) = delete;
    Prefs& operator=(const Prefs&) = delete;

    static std::filesystem::path BuildPath(std::string_view sPrefsName);

    /// Reading a key as another type than it was stored with raises std::bad_variant_access.
    int32_t GetInt(std::string_view key, int32_t defaultValue) const;
    bool GetBool(std::string_view key, bool defaultValue) const;
    float GetFloat(std::string_view key, float defaultValue) const;
    std::string GetString(std::string_view key, std::string_view defaultValue) const;

    /// Empty keys, keys with "=" or line breaks, and texts with line breaks are refused, and an error is logged.
    void SetInt(std::string_view key, int32_t value);
    void SetBool(std::string_view key, bool value);
    void SetFloat(std::string_view key, float value);
    void SetString(std::string_view key, std::string_view value);

    bool HasKey(std::string_view key) const;
    void DeleteKey(std::string_view key);
    /// Removes all settings, also on disk.
    void Clear();
    void Copy(const Prefs& other);
    /// Removes the entries of objects that are no longer kept: their keys begin with the object's GUID and a dot.
    void PurgeGUIDPrefixedKeys(const std::vector<GUID>& retained);

    /// What a save does after StopSaving.
    enum class Force { No, Yes };
    /// Saves the settings. A failure is logged; then it returns false, and the store stays dirty.
    bool Save(Force force = Force::No);
    /// From now on no store writes anything, unless it is forced to. Otherwise a game that ends would save what it has
    /// just deleted.
    static void StopSaving() { m_blockAutoSave = true; }
    /// For a program in which another game follows.
    static void ResumeSaving() { m_blockAutoSave = false; }
    void Load();

    int Count() const;
    /// Whether the file was refused as a whole at the last load.
    bool WasRefused() const { return m_wasRefused; }
    /// Whether anything has changed since the last load or save.
    bool Dirty() const;
    /// When the settings were last saved; the smallest date when they never were.
    DateTime LastWriteAccessUTC() const;
    Entries GetEntries() const;
    /// The text that Save writes.
    std::string ToString() const;

    /// The hash of a text. For a text in pieces, pass the hash of the pieces before as `hash`.
    static uint32_t FNV1aHash32(std::string_view text, uint32_t hash = 2166136261u);

private:
    /// Reads the file, and throws when something is wrong with it.
    Entries Read() const;
    void Set(std::string_view key, Value value);
    template <class T>
    T Get(std::string_view key, T defaultValue) const;
    void Change(const std::function<void(Entries&)>& change);

    static inline std::atomic<bool> m_blockAutoSave = false;

    std::filesystem::path m_sFilename;
    Entries m_dict;
    bool m_dirty = false;
    bool m_autoSave;
    Copies m_copies;
    bool m_wasRefused = false;
    mutable std::mutex m_entriesLock;  // stores are used from worker threads too
    std::mutex m_fileLock;
};

}  // namespace gridlane
