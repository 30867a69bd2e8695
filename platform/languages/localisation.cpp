/*
 * Gives game code its texts, fonts and assets by passing the questions on to Language and adding
 * what to do when there is no answer. A missing asset falls back to English, a missing font to the
 * caller's default, and a text that can't be filled in stays as it is. The only state here is the
 * font map, which LocaliseFontName loads when it is first needed.
 */
#include "platform/languages/localisation.h"

#include "engine/assets/assets.h"
#include "engine/text/font.h"
#include "foundation/text/local_text.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/corvex_core.h"
#include "platform/languages/device_language.h"

namespace gridlane {

namespace {

void LogErrorOnSystem(std::string_view text) {
    CorvexCore::LogError(text, {CorvexCore::k_sSystemChannel});
}

}  // namespace

std::string Localisation::Localise(std::string_view key, std::string_view sheetTitle) {
    return Language::Get(key, sheetTitle);
}

bool Localisation::LocaliseKeyExists(std::string_view key, std::string_view sheetTitle) {
    return Language::KeyExists(key, sheetTitle);
}

std::string Localisation::Fill(std::string text, std::span<const FormatValue> values) {
    try {
        // The text is not moved into FormatAll, because the handler below still has to return it.
        return FormatAll(text, values, LocalText::Number);
    } catch (const FormatError& error) {
        CorvexCore::LogException(error);
        return text;
    }
}

std::optional<std::filesystem::path> Localisation::LocaliseAsset(std::string_view name) {
    std::optional<std::filesystem::path> file = Language::GetAsset(name);
    return file ? file : Language::GetAsset(name, "EN");
}

std::string Localisation::LocaliseFontName(std::string_view fontKey) {
    static std::optional<Json> g_fontMap;  // kept for the whole run, whatever language follows
    // A failed load leaves the map empty, so the next call tries again. Until one succeeds, each
    // key is returned as its own font name.
    if (!g_fontMap) {
        std::optional<std::filesystem::path> file = Language::GetAsset("FontMap");
        g_fontMap = file ? ObjectFileSerialiser<Json>::LoadData(*file) : std::nullopt;
        if (!g_fontMap) {
            LogErrorOnSystem("Cannot load FontMap for current language: " + ToText(Language::CurrentLanguage()));
            return std::string(fontKey);
        }
    }
    if (fontKey.empty()) {
        return "";
    }
    auto name = g_fontMap->find(fontKey);
    if (name == g_fontMap->end()) {
        LogErrorOnSystem(fmt::format("FontKey: {} is missing from the FontMap", fontKey));
        return std::string(fontKey);
    }
    // An entry that isn't a string gives an empty name, which LocaliseFont answers with the
    // default font.
    return name->is_string() ? name->get<std::string>() : "";
}

std::shared_ptr<Font> Localisation::LocaliseFont(std::string_view fontKey, std::shared_ptr<Font> defaultFont) {
    std::string name = LocaliseFontName(fontKey);
    if (name.empty()) {
        return defaultFont;
    }
    if (std::shared_ptr<Font> font = Assets::Get<Font>(name)) {
        return font;
    }
    LogErrorOnSystem(fmt::format("Font: {} doesn't exist", name));
    return defaultFont;
}

LanguageCode Localisation::GetSystemLanguageCode() {
    LanguageCode current = Language::CurrentLanguage();
    // N means that no language could be loaded. The choice is then made from the settings alone,
    // without loading anything.
    return current == LanguageCode::N ? DeviceLanguage::Choose(Language::Settings()) : current;
}

std::string Localisation::GetSystemLanguageString() {
    return Language::LanguageCodeToString(GetSystemLanguageCode());
}

LanguageCode Localisation::GetBestAvailableLanguageCode(std::string_view language, std::string_view country,
                                                        std::string_view script) {
    return DeviceLanguage::FindBest(Language::Settings(), language, country, script);
}

bool Localisation::LanguageStringCompare(std::string_view a, std::string_view b) {
    // A shorter name has no room for a two-letter country and must match in full: "ES" equals
    // "ES", but not "ES-MX".
    if (a.size() < 5 || b.size() < 5) {
        return a == b;
    }
    return a.substr(0, 2) == b.substr(0, 2) && a.substr(3, 2) == b.substr(3, 2);
}

}  // namespace gridlane
