#pragma once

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

    /// What can't be fetched again has a last good copy (KeptFile), which takes the place of a damaged or lost file.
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

    /// Keys without a text, with "=" or with line breaks are refused and logged, as are texts with line breaks.
    void SetInt(std::string_view key, int32_t value);
    void SetBool(std::string_view key, bool value);
    void SetFloat(std::string_view key, float value);
    void SetString(std::string_view key, std::string_view value);

    bool HasKey(std::string_view key) const;
    void DeleteKey(std::string_view key);
    /// Also on disk.
    void Clear();
    void Copy(const Prefs& other);
    /// Removes the entries of objects that are no longer kept: their keys begin with the object's GUID and a dot.
    void PurgeGUIDPrefixedKeys(const std::vector<GUID>& retained);

    /// A failure is logged, returns false and leaves the store dirty.
    bool Save(bool force);
    void Load();

    int Count() const;
    /// At the last load there was a file, but nothing could be taken from it.
    bool WasRefused() const { return m_wasRefused; }
    /// Changed since the last load or save.
    bool Dirty() const;
    /// The smallest date when nothing was saved yet.
    DateTime LastWriteAccessUTC() const;
    Entries GetEntries() const;
    /// What Save writes.
    std::string ToString() const;

    /// Of a text in pieces: each takes the hash of those before it.
    static uint32_t FNV1aHash32(std::string_view text, uint32_t hash = 2166136261u);

    static inline bool m_blockAutoSave = false;  // only forced saves write

private:
    /// Raises what is wrong with the file.
    Entries Read() const;
    void Set(std::string_view key, Value value);
    template <class T>
    T Get(std::string_view key, T defaultValue) const;
    void Change(const std::function<void(Entries&)>& change);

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
