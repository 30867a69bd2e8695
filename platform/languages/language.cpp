/*
 * Keeps the current language's texts in memory and finds each by sheet and key. The state sits in
 * one State object: the first call of SetUp reads the settings and has Switch load a language. The
 * public lookups go through SetUp, so callers need no start-up call. Load reads all sheets of a
 * language aside before it replaces the old ones, then sets the number separators, localises the
 * scene's assets and broadcasts the change. UseFolder throws the state away, and the next lookup
 * starts afresh.
 */
#include "platform/languages/language.h"

#include <pugixml.hpp>

#include "engine/core/preferences.h"
#include "engine/scene/scene.h"
#include "foundation/text/local_text.h"
#include "foundation/text/object_file_serialiser.h"
#include "foundation/text/replace.h"
#include "platform/languages/device_language.h"
#include "platform/languages/localized_asset.h"

namespace gridlane {

namespace {

constexpr std::string_view kSeparatorsKey = "NUMBER_SEPARATORS";

using Sheets = std::map<std::string, Language::Sheet, std::less<>>;

struct State {
    std::filesystem::path folder = "data/languages";
    bool isSetUp = false;
    LocalizationSettings settings;
    // N until a first Load succeeds. Switch takes this as the sign that there is no earlier
    // language to keep.
    LanguageCode currentLanguage = LanguageCode::N;
    // By sheet title, then by key. Load replaces the whole map, so references into it end with a
    // successful switch.
    Sheets currentEntrySheets;
};

/// The present language, which is chosen on first use.
State& Current() {
    static State state;
    return state;
}

/// Turns a translator's text into one for the screen: they write "\n" for a line break, and escape some signs twice.
std::string CleanUp(std::string text) {
    constexpr std::string_view kWhiteSpace = " \t\r\n";
    // In a text of nothing but white space, find_last_not_of gives npos. Adding 1 wraps that to 0,
    // so the whole text is erased.
    text.erase(text.find_last_not_of(kWhiteSpace) + 1);
    text.erase(0, text.find_first_not_of(kWhiteSpace));
    constexpr std::pair<std::string_view, std::string_view> kEscapes[] = {
        {"&&apos;", "'"}, {"&quot;", "\""}, {"&gt;", ">"}, {"&lt;", "<"}, {"&amp;", "&"}, {"\\n", "\n"}};
    // Each pair works on the result of the one before. pugixml has decoded the text once already,
    // so a file's "&amp;lt;" arrives here as "&lt;" and becomes "<".
    for (auto [escape, sign] : kEscapes) {
        text = ReplaceAll(std::move(text), escape, sign);
    }
    return text;
}

// "EN" and "Game" give EN_Game.xml in the current folder.
std::filesystem::path FileOf(std::string_view langText, std::string_view sheetTitle) {
    return Current().folder / fmt::format("{}_{}.xml", langText, sheetTitle);
}

/// Reads a sheet. Raises std::runtime_error for a file that is missing or damaged.
Language::Sheet LoadSheet(const std::filesystem::path& file) {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_file(file.c_str());
    // A failed parse can leave part of a document behind, so both the result and the node are
    // checked.
    pugi::xml_node entries = document.child("entries");
    if (!result || !entries) {
        throw std::runtime_error(fmt::format("{}: {}", file.string(), result ? "No entries" : result.description()));
    }
    Language::Sheet sheet;
    for (pugi::xml_node entry : entries.children("entry")) {
        // A key that comes twice in one file keeps its last text.
        sheet.insert_or_assign(entry.attribute("name").value(), CleanUp(entry.text().get()));
    }
    return sheet;
}

/// Reads a sheet together with the files of the same name that the features keep in folders beside it.
Language::Sheet LoadJoinedSheet(const std::filesystem::path& file) {
    Language::Sheet sheet = LoadSheet(file);
    for (const std::filesystem::path& share : Language::SharesOf(file)) {
        Language::Sheet entries = LoadSheet(share);
        // merge moves only the keys that the sheet lacks. Those left in entries are the
        // duplicates, and for them the earlier text stays.
        sheet.merge(entries);
        for (const auto& [key, text] : entries) {
            Log::Error(fmt::format("{}: another file has the key {} already", share.string(), key));
        }
    }
    return sheet;
}

/// Loads a language. When one of its sheets can't be read, everything stays as it was.
bool Load(LanguageCode code) {
    State& state = Current();
    std::string langText = state.settings.LanguageCodeToString(code);
    Sheets sheets;
    try {
        for (const std::string& title : state.settings.sheetTitles) {
            sheets[title] = LoadJoinedSheet(FileOf(langText, title));
        }
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return false;
    }
    state.currentEntrySheets = std::move(sheets);
    state.currentLanguage = code;
    // KeyExists and Get read the current sheets, so the new ones must be in place by now. The
    // assets below likewise ask for the current language.
    LocalText::SetSeparators(Language::KeyExists(kSeparatorsKey) ? Language::Get(kSeparatorsKey) : "");
    Preferences::SetText("Velt_lastLanguage", langText);
    for (const Ref<LocalizedAsset>& asset : Scene::FindAll<LocalizedAsset>(Inactive::Skip)) {
        asset->LocalizeAsset();
    }
    Scene::Broadcast("ChangedLanguage", code, Inactive::Skip);
    return true;
}

// Tries each language code by the file of the first sheet: with the title "Game", ES_MX counts
// when ES-MX_Game.xml exists. The other sheets aren't checked, so Load can still fail for a
// language found here.
void FindLanguages(LocalizationSettings& settings) {
    for (const EnumType::Entry& entry : TypeOf<LanguageCode>().Entries()) {
        std::string langText = settings.LanguageCodeToString(static_cast<LanguageCode>(entry.value));
        if (!settings.sheetTitles.empty() && std::filesystem::exists(FileOf(langText, settings.sheetTitles[0]))) {
            settings.m_availableLanguages.push_back(langText);
        }
    }
}

// Compares names exactly, so the settings must list a language as LanguageCodeToString writes it:
// "ES-MX", not "es-mx".
bool IsAvailable(LanguageCode code) {
    const State& state = Current();
    return std::ranges::count(state.settings.m_availableLanguages, state.settings.LanguageCodeToString(code)) > 0;
}

/// Loads a language. If that isn't possible the last one stays or, when there was none, another one takes its place.
bool Switch(LanguageCode code) {
    const State& state = Current();
    if (IsAvailable(code) && Load(code)) {
        return true;
    }
    const LocalizationSettings& settings = state.settings;
    Log::Error(fmt::format("Could not switch from language {} to {}",
                           settings.LanguageCodeToString(state.currentLanguage), ToText(code)));
    if (state.currentLanguage != LanguageCode::N) {
        return false;
    }
    // No language has been loaded yet, so the first in the list that loads is taken. The result is
    // still false, because it comes from this fallback and not from the request itself.
    for (const std::string& langText : settings.m_availableLanguages) {
        if (Load(settings.GetLanguageEnum(langText))) {
            Log::Error(fmt::format("Switched to {} instead", langText));
            return false;
        }
    }
    Log::Error("Please verify that you have the file: Resources/Languages/" + settings.LanguageCodeToString(code));
    return false;
}

State& SetUp() {
    State& state = Current();
    // The flag is set before the work because Load comes back here through Language::KeyExists.
    // That inner call must get the state as it stands; otherwise the set-up would start over
    // without end.
    if (std::exchange(state.isSetUp, true)) {
        return state;
    }
    std::filesystem::path file = state.folder / "LocalizationSettings.json";
    // Without readable settings there are no sheet titles. FindLanguages then adds nothing, no
    // language loads, and Get gives back the keys.
    state.settings = ObjectFileSerialiser<LocalizationSettings>::LoadData(file).value_or(LocalizationSettings());
    if (state.settings.m_availableLanguages.empty()) {
        FindLanguages(state.settings);
    }
    Switch(DeviceLanguage::Choose(state.settings));
    return state;
}

std::string_view TitleOrFirst(std::string_view title) {
    const auto& titles = SetUp().settings.sheetTitles;
    return title.empty() && !titles.empty() ? titles[0] : title;
}

// Null for an unknown title, and as long as no language is loaded. It logs no missing sheet, so
// KeyExists can ask without filling the log.
const Language::Sheet* FindSheet(std::string_view title) {
    const State& state = SetUp();
    auto sheet = state.currentEntrySheets.find(TitleOrFirst(title));
    return sheet == state.currentEntrySheets.end() ? nullptr : &sheet->second;
}

const Language::Sheet* FindSheetOrComplain(std::string_view title) {
    const Language::Sheet* sheet = FindSheet(title);
    if (!sheet) {
        Log::Error(fmt::format("The sheet with title \"{}\" does not exist!", TitleOrFirst(title)));
    }
    return sheet;
}

}  // namespace

std::vector<std::filesystem::path> Language::SharesOf(const std::filesystem::path& file) {
    std::vector<std::filesystem::path> shares;
    for (const auto& folder : std::filesystem::directory_iterator(file.parent_path())) {
        if (std::filesystem::path share = folder.path() / file.filename(); std::filesystem::exists(share)) {
            shares.push_back(std::move(share));
        }
    }
    // Directories are listed in no fixed order. Sorting lets the same file win each time two
    // shares hold the same key.
    std::ranges::sort(shares);
    return shares;
}

// A missing sheet is logged, but a missing key in a sheet is not.
std::string Language::Get(std::string_view key, std::string_view sheetTitle) {
    if (const Sheet* sheet = FindSheetOrComplain(sheetTitle)) {
        if (auto entry = sheet->find(key); entry != sheet->end()) {
            return entry->second;
        }
    }
    return std::string(key);
}

bool Language::KeyExists(std::string_view key, std::string_view sheetTitle) {
    const Sheet* sheet = FindSheet(sheetTitle);
    return sheet && sheet->contains(key);
}

const std::vector<std::string>& Language::GetSheetNames() {
    return Settings().sheetTitles;
}

const Language::Sheet& Language::GetSheetEntries(std::string_view sheetTitle) {
    // Lives for the whole run, because the caller gets a reference to it.
    static const Sheet kNone;
    const Sheet* sheet = FindSheetOrComplain(sheetTitle);
    return sheet ? *sheet : kNone;
}

const std::vector<std::string>& Language::GetLanguages() {
    return Settings().m_availableLanguages;
}

LanguageCode Language::CurrentLanguage() {
    return SetUp().currentLanguage;
}

bool Language::SwitchLanguage(LanguageCode code) {
    SetUp();
    return Switch(code);
}

bool Language::SwitchLanguage(std::string_view langText) {
    return SwitchLanguage(Settings().GetLanguageEnum(langText));
}

std::optional<std::filesystem::path> Language::GetAsset(std::string_view name) {
    return GetAsset(name, LanguageCodeToString(CurrentLanguage()));
}

std::optional<std::filesystem::path> Language::GetAsset(std::string_view name, std::string_view langText) {
    std::error_code missing;
    // With the error code, a language without an asset folder gives an empty loop instead of an
    // exception. The stem has no extension, so "Flag" finds "Flag.png".
    for (const auto& file : std::filesystem::directory_iterator(SetUp().folder / "Assets" / langText, missing)) {
        if (file.path().stem() == name) {
            return file.path();
        }
    }
    return std::nullopt;
}

const LocalizationSettings& Language::Settings() {
    return SetUp().settings;
}

void Language::UseFolder(std::filesystem::path folder) {
    // This clears isSetUp as well, so the next lookup reads the settings in the new folder.
    Current() = State();
    Current().folder = std::move(folder);
}

}  // namespace gridlane
