/*
 * Compares the texts of the language files with the places in the project that ask for them.
 * FindProblems reads the English texts first, since they decide which literals count as keys and
 * what the other language must have. It then collects the uses from the sources and templates,
 * looks for English texts that no word in the project matches, and checks the languages one by
 * one. The findings gather in one list of lines that is passed along by reference. Sort works
 * apart from this and rewrites the language files in place.
 */
#include "tools/language_keys/language_keys.h"

#include <pugixml.hpp>

#include "engine/core/file.h"
#include "engine/core/trimmed.h"
#include "platform/languages/language.h"

namespace gridlane {

namespace fs = std::filesystem;

namespace {

// Only these languages are checked for gaps. Sort still rewrites the files of other languages.
constexpr std::string_view kWholeLanguages[] = {"EN", "DE"};
constexpr std::string_view kExtensions[] = {".cpp", ".h", ".json"};
constexpr std::string_view kOtherFolders[] = {"build", "tests", "bench", "server", "engine"};  // no texts for players
// This search is wider than the one for uses: it adds tables and the server's folder. A key that
// stands only there isn't reported as unused, but it isn't checked as a use either.
constexpr std::string_view kAskingExtensions[] = {".cpp", ".h", ".json", ".csv"};
constexpr std::string_view kNeverAsking[] = {"build", "tests", "bench", "engine"};

bool IsKeyLetter(char c) {
    return (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
}

/// A key such as BUTTON_OK, or a beginning of several keys such as RARITY_TIER_. A literal of that form counts as a key
/// if it is looked up on the spot, or if English has other keys of its group.
bool LooksLikeAKey(std::string_view text) {
    // "BUTTON_OK" passes; "OK" fails for its length and "Button_OK" for its small letters.
    return text.size() > 2 && text[0] >= 'A' && text[0] <= 'Z' && text.find('_') != std::string_view::npos &&
           std::ranges::all_of(text, IsKeyLetter);
}

/// Whether there is a text with that key, or if the key ends in "_", any text whose key begins with it.
bool Has(const std::map<std::string, std::string>& texts, const std::string& key) {
    // The map is sorted, so the keys that begin with "RARITY_TIER_" stand together, and
    // lower_bound lands on the first of them. If that one doesn't begin with it, none does.
    auto at = texts.lower_bound(key);
    return at != texts.end() && (key.ends_with('_') ? at->first.starts_with(key) : at->first == key);
}

/// Whether the literal is no text: an example in a comment, a shader's keyword, the id of an achievement or a variable
/// of the environment. `line` ends where the literal begins.
bool IsNoText(std::string_view line) {
    constexpr std::string_view kSigns[] = {"//", "Keyword", "ReportProgress(", "getenv("};
    return std::ranges::any_of(kSigns, [line](std::string_view sign) { return line.find(sign) != line.npos; });
}

/// Whether the key, or a beginning that an ending was added to, is among the words.
bool IsAskedFor(std::string_view key, const std::set<std::string, std::less<>>& words) {
    // Tries the whole key and then ever shorter beginnings, down to three characters. For
    // "RARITY_TIER_3" the words "RARITY_TIER_3", "RARITY_TIER_", "RARITY_TIER" and "RARITY_"
    // count. "RARITY_TIE" doesn't, since it breaks off before a letter, nor does "RARITY", which
    // has no "_".
    for (size_t length = key.size(); length > 2; --length) {
        std::string_view beginning = key.substr(0, length);
        bool isWhole = length == key.size();
        // The cast is needed because isalpha is undefined for negative values of char.
        bool mayGoOn = beginning.back() == '_' || (!isWhole && !std::isalpha(static_cast<unsigned char>(key[length])));
        if ((isWhole || (mayGoOn && beginning.find('_') != beginning.npos)) && words.contains(beginning)) {
            return true;
        }
    }
    return false;
}

// "BUTTON_" for "BUTTON_OK". The "_" stays at the end, which makes Has search for any key of the
// group.
std::string Group(std::string_view key) {
    return std::string(key.substr(0, key.find('_') + 1));
}

/// "{0}{1}" for "{0} of {1:D2}".
std::string Placeholders(std::string_view text) {
    // A set, so that a translation may change the order of the values or repeat one: "{1}: {0},
    // {0}" matches "{0} of {1}".
    std::set<std::string> found;
    for (size_t open = text.find('{'); open != std::string_view::npos; open = text.find('{', open + 1)) {
        // The name ends at a format, an alignment or the closing brace, so "{1:D2}" and "{1}" both
        // give "1".
        found.emplace(text.substr(open + 1, text.find_first_of(":,}", open) - open - 1));
    }
    return fmt::format("{{{}}}", fmt::join(found, "}{"));
}

}  // namespace

LanguageKeys::LanguageKeys(fs::path project) : m_project(std::move(project)) {}

LanguageKeys::Texts LanguageKeys::ReadTexts(std::string_view language, std::vector<std::string>& problems) const {
    fs::path common = m_project / "data/languages" / fmt::format("{}_Game.xml", language);
    std::vector<fs::path> files = Language::SharesOf(common);
    // The common file is read first. If a feature's share repeats one of its keys, the problem
    // names the share, and the common text is kept.
    files.insert(files.begin(), common);
    Texts texts;
    for (const fs::path& file : files) {
        pugi::xml_document document;
        document.load_file(file.c_str());
        for (pugi::xml_node entry : document.child("entries").children("entry")) {
            std::string key = entry.attribute("name").value();
            if (!texts.emplace(key, entry.text().get()).second) {
                problems.push_back(
                    fmt::format("{} has {} twice ({})", language, key, file.lexically_relative(m_project).string()));
            }
        }
    }
    return texts;
}

void LanguageKeys::FindUsesIn(const fs::path& file, const Texts& english, std::vector<Use>& uses) const {
    // The views below point into this string. A file that can't be read counts as empty.
    std::string content = File::Read(file).value_or("");
    std::string_view text = content;
    // This looks at everything between any two quotes, also outside of literals, where nothing looks like a key.
    for (size_t open = text.find('"'); open != std::string_view::npos; open = text.find('"', open + 1)) {
        std::string_view literal = text.substr(open + 1, text.find('"', open + 1) - open - 1);
        std::string_view before = text.substr(0, open);
        // On the first line rfind finds nothing, and npos + 1 wraps to 0, the start of the text.
        if (!LooksLikeAKey(literal) || IsNoText(before.substr(before.rfind('\n') + 1))) {
            continue;
        }
        // The statement is cut at line breaks too, so a "Localise" on the line above doesn't
        // count.
        std::string_view statement = before.substr(before.find_last_of(";{}\n") + 1);
        // With "Localise" in front, a key is recorded even if English has nothing of its group.
        // That is how a wholly new group shows up as lacking.
        if (statement.find("Localise") != std::string_view::npos || Has(english, Group(literal))) {
            uses.push_back({std::string(literal), fmt::format("{}:{}", file.lexically_relative(m_project).string(),
                                                              std::ranges::count(before, '\n') + 1)});
        }
    }
}

std::vector<fs::path> LanguageKeys::FilesOf(std::span<const std::string_view> extensions,
                                            std::span<const std::string_view> withoutFolders) const {
    std::vector<fs::path> files;
    for (fs::recursive_directory_iterator file(m_project), end; file != end; ++file) {
        fs::path path = file->path().lexically_relative(m_project);
        // The path is relative to the project, so "build" excludes that folder at the top but not
        // a "build" deeper down. Names that begin with a dot are skipped at any depth.
        if (std::ranges::count(withoutFolders, path.string()) > 0 || path.filename().string().starts_with('.')) {
            file.disable_recursion_pending();
        } else if (std::ranges::count(extensions, path.extension().string()) > 0) {
            files.push_back(file->path());
        }
    }
    return files;
}

std::vector<LanguageKeys::Use> LanguageKeys::FindUses(const Texts& english) const {
    std::vector<Use> uses;
    for (const fs::path& file : FilesOf(kExtensions, kOtherFolders)) {
        FindUsesIn(file, english, uses);
    }
    return uses;
}

void LanguageKeys::FindUnused(const Texts& english, std::vector<std::string>& problems) const {
    // The transparent comparison lets IsAskedFor look up a string_view without making a string of
    // it.
    std::set<std::string, std::less<>> words;
    for (const fs::path& file : FilesOf(kAskingExtensions, kNeverAsking)) {
        std::string content = File::Read(file).value_or("");
        for (auto word = content.begin(); word != content.end();) {
            // Words are cut out wherever they stand, also in comments. "RARITY_TIER_{}" yields
            // "RARITY_TIER_". At the end of the file an empty word may get in, which does no harm,
            // as IsAskedFor looks up nothing shorter than three characters.
            word = std::find_if(word, content.end(), IsKeyLetter);
            auto end = std::find_if_not(word, content.end(), IsKeyLetter);
            words.emplace(word, end);
            word = end;
        }
    }
    for (const auto& [key, text] : english) {
        if (!IsAskedFor(key, words)) {
            problems.push_back(fmt::format("Nothing asks for {}", key));
        }
    }
}

std::vector<std::string> LanguageKeys::FindProblems() const {
    std::vector<std::string> problems;
    const Texts english = ReadTexts("EN", problems);
    std::vector<Use> uses = FindUses(english);
    FindUnused(english, problems);
    for (std::string_view language : kWholeLanguages) {
        // English isn't read again, as that would report its repeated keys twice.
        Texts texts = language == "EN" ? english : ReadTexts(language, problems);
        for (const Use& use : uses) {
            if (!Has(texts, use.key)) {
                problems.push_back(fmt::format("{} lacks {} ({})", language, use.key, use.place));
            }
        }
        // A key that the code uses and the translation lacks appears here once more, without a
        // place. For English itself this loop finds nothing.
        for (const auto& [key, text] : english) {
            auto translation = texts.find(key);
            if (translation == texts.end()) {
                problems.push_back(fmt::format("{} lacks {}", language, key));
            } else if (Placeholders(translation->second) != Placeholders(text)) {
                problems.push_back(fmt::format("{} fills other values into {} than EN", language, key));
            }
        }
    }
    return problems;
}

// Each entry has to stand on a line of its own, with the name as its first attribute, because
// whole lines are sorted as text. Lines that are exactly the same become one; two texts for one
// key both stay, so that ReadTexts can report them.
void LanguageKeys::Sort() const {
    for (const auto& file : fs::recursive_directory_iterator(m_project / "data/languages")) {
        if (file.path().extension() != ".xml") {
            continue;
        }
        std::istringstream text(File::Read(file.path()).value_or(""));
        std::set<std::string> entries;
        std::string head;
        for (std::string line; std::getline(text, line);) {
            if (std::string_view entry = Trimmed(line); entry.starts_with("<entry ")) {
                entries.emplace(entry);
            } else if (entries.empty()) {
                // What stands before the first entry is kept as it is. Later lines that are no
                // entries are left out, among them the closing tag, which is written anew below.
                head += line + "\n";
            }
        }
        File::Write(file.path(), fmt::format("{}{}\n</entries>\n", head, fmt::join(entries, "\n")));
    }
}

}  // namespace gridlane
