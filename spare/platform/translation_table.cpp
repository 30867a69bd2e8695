/*
 * Keeps translations twice: in a list, which holds their order, and in a hash map for quick
 * look-ups. Get and HasKey read only the map, so Initialise must run once the list is filled. Keys
 * and Translations read only the list, and Set writes to both.
 */
#include "spare/platform/translation_table.h"

namespace gridlane {

DESCRIBED(TranslationTable)

void TranslationTable::Initialise() {
    // Without this, keys that are no longer in the list would survive a second call.
    m_lookupTable.clear();
    for (const Entry& entry : m_translations) {
        m_lookupTable[entry.key] = entry.translation;
    }
}

std::string TranslationTable::Get(const std::string& key) const {
    auto at = m_lookupTable.find(key);
    return at == m_lookupTable.end() ? "UNTRANSLATED" : at->second;
}

void TranslationTable::Set(const std::string& key, const std::string& translation) {
    auto entry = std::ranges::find(m_translations, key, &Entry::key);
    // A new key goes to the end of the list, while a known one keeps its place.
    if (entry == m_translations.end()) {
        m_translations.push_back({key, translation});
    } else {
        entry->translation = translation;
    }
    // Get returns the new text at once, without another Initialise.
    m_lookupTable[key] = translation;
}

std::vector<std::string> TranslationTable::Keys() const {
    std::vector<std::string> keys;
    std::ranges::transform(m_translations, std::back_inserter(keys), &Entry::key);
    return keys;
}

std::vector<std::string> TranslationTable::Translations() const {
    std::vector<std::string> translations;
    std::ranges::transform(m_translations, std::back_inserter(translations), &Entry::translation);
    return translations;
}

}  // namespace gridlane
