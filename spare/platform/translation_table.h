#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/describe.h"

namespace gridlane {

/// The translations of one language as a data asset.
class TranslationTable : public Object {
    DESCRIBE(TranslationTable, Object, m_language, m_translations)
public:
    struct Entry {
        std::string key{};
        std::string translation{};
        MEMBERS(Entry, key, translation)
    };

    /// Builds the look-up table. If a key comes several times, the last entry counts.
    void Initialise();
    bool HasKey(const std::string& key) const { return m_lookupTable.contains(key); }
    /// The translation; "UNTRANSLATED" for a missing key.
    std::string Get(const std::string& key) const;
    void Set(const std::string& key, const std::string& translation);
    /// Both are in the order of the list.
    std::vector<std::string> Keys() const;
    std::vector<std::string> Translations() const;

private:
    std::string m_language;
    std::vector<Entry> m_translations;
    std::unordered_map<std::string, std::string> m_lookupTable;
};

}  // namespace gridlane
