/*
 * Turns the words of a journey into a Target and checks objects and texts against it. LearnEnglish
 * fills the shared list s_english; the constructor then splits the words into readings and has
 * TextsMeantBy look up which texts they may mean. MatchesText and MatchesName compare those stored
 * readings with what is on the screen. Translations are fixed when a Target is built, so one built
 * before LearnEnglish or before a change of language doesn't know the later texts.
 */
#include "tools/play/target.h"

#include <cstdio>

#include "engine/assets/assets.h"
#include "engine/text/text_tags.h"
#include "engine/view/window.h"
#include "foundation/sheets/sheet.h"
#include "foundation/text/parse.h"
#include "platform/languages/language.h"

namespace gridlane {

namespace {

/// A text that a journey may name in English, although the game speaks another language.
struct EnglishText {
    std::string pattern;
    std::string key;     // empty for a text that the server sends, such as a ladder's name
    std::string german;  // that text in the server's other language, as a pattern
};
std::vector<EnglishText> s_english;

/// Turns "Play {0} more" into the pattern "Play * more".
std::string PatternOf(std::string_view tagged) {
    std::string text = PlainText(tagged);
    for (size_t at = 0; (at = text.find('{', at)) != std::string::npos; ++at) {
        // Only a brace followed by a digit is a placeholder; "{name}" stays as it is.
        if (size_t end = text.find('}', at); end != std::string::npos && std::isdigit(text[at + 1])) {
            text.replace(at, end + 1 - at, "*");
        }
    }
    return text;
}

/// With "Day 2" for the pattern "Day *", "Tag *" becomes "Tag 2". Only figures are the same in all languages.
std::string WithFigure(std::string translation, const std::string& pattern, const std::string& words) {
    size_t star = pattern.find('*');
    if (star != std::string::npos && star == pattern.rfind('*')) {
        // The star stands for whatever the words have beyond the rest of the pattern: "Day 12" has
        // 6 characters and "Day *" has 5, so 6 + 1 - 5 = 2 are taken from the star on. This needs
        // words that match the pattern. If they aren't a number there, the translation keeps its
        // star and matches anything.
        std::string figure = words.substr(star, words.size() + 1 - pattern.size());
        if (size_t place = translation.find('*'); place != std::string::npos && Parse<int>(figure)) {
            translation.replace(place, 1, figure);
        }
    }
    return translation;
}

std::vector<std::string> TextsMeantBy(const std::string& words) {
    std::vector<std::string> texts{words};
    if (Language::KeyExists(words)) {
        texts.push_back(PatternOf(Language::Get(words)));
    }
    for (const EnglishText& english : s_english) {
        bool isSimilar = 2 * english.pattern.size() >= words.size();  // "* for you" would match many texts
        if (isSimilar && MatchesPattern(english.pattern, words)) {
            // Without a key, the text came from a sheet of the server, which brought its
            // translation along.
            std::string translation = english.key.empty() ? english.german : PatternOf(Language::Get(english.key));
            texts.push_back(WithFigure(std::move(translation), english.pattern, words));
        }
    }
    return texts;
}

void Learn(EnglishText text) {
    auto isLetter = [](char c) { return std::isalpha(static_cast<unsigned char>(c)) != 0; };
    // "* XP" has two letters and is dropped; "Day *" has three and is kept. Texts without a star
    // are kept however short, as they match only themselves.
    bool matchesAlmostAll =
        text.pattern.find('*') != std::string::npos && std::ranges::count_if(text.pattern, isLetter) < 3;
    if (!matchesAlmostAll) {
        s_english.push_back(std::move(text));
    }
}

/// In the sheets, these texts stand side by side: "Name EN" and "Name DE", or "Name" and "German Name".
void LearnTextsOfServer(const Sheet& sheet) {
    std::span<const std::string_view> headers = sheet.Headers();
    for (size_t english = 0; english + 1 < headers.size(); ++english) {
        if (!headers[english + 1].ends_with(" DE") && !headers[english + 1].starts_with("German ")) {
            continue;
        }
        for (size_t row = 0; row < sheet.NumRows(); ++row) {
            Learn({PatternOf(sheet.Row(row)[english]), "", PatternOf(sheet.Row(row)[english + 1])});
        }
    }
}

}  // namespace

std::string PlainText(std::string_view tagged) {
    bool hasTags = tagged.find('<') != std::string_view::npos;
    std::string text = hasTags ? ToUtf8(TaggedText::Read(tagged, {}).characters) : std::string(tagged);
    // Line breaks must become spaces before double spaces are merged, or "Play\n now" would keep
    // two.
    std::ranges::replace(text, '\n', ' ');
    text.erase(std::ranges::unique(text, [](char a, char b) { return a == ' ' && b == ' '; }).begin(), text.end());
    // For a text of spaces only, npos + 1 wraps to 0 and everything is erased.
    text.erase(text.find_last_not_of(' ') + 1);
    return text.erase(0, text.find_first_not_of(' '));
}

bool MatchesPattern(std::string_view pattern, std::string_view text) {
    size_t star = pattern.find('*');
    if (star == std::string_view::npos) {
        return pattern == text;
    }
    if (!text.starts_with(pattern.substr(0, star))) {
        return false;
    }
    // Tries each length for the star, from nothing up to the whole rest. The end itself is
    // included, so that a star at the end of the pattern can match; further stars are handled by
    // the recursion.
    for (size_t rest = star; rest <= text.size(); ++rest) {
        if (MatchesPattern(pattern.substr(star + 1), text.substr(rest))) {
            return true;
        }
    }
    return false;
}

void Target::ForgetEnglish() {
    s_english.clear();
}

void Target::LearnEnglish() {
    for (const auto& [key, text] : Language::GetSheetEntries("")) {
        Learn({PatternOf(text), key, ""});
    }
    for (const auto& file : std::filesystem::directory_iterator(Assets::Root() / "sheets")) {
        if (file.path().extension() == ".csv") {
            LearnTextsOfServer(Sheet::FromFile(file.path()));
        }
    }
}

// Goes through the written form, which the constructor parses again: (960, 540) in a window of
// 1920 x 1080 becomes "@0.5000,0.5000".
Target Target::At(glm::vec2 place) {
    place /= glm::vec2(Window::ScreenSize());
    return fmt::format("@{:.4f},{:.4f}", place.x, place.y);
}

// Leaves m_readings empty, by which MatchesName knows to compare the object itself; no text
// matches such a target.
Target::Target(SceneObject& object) : m_words(object.Path()), m_object(object) {}

Target::Target(std::string words) : m_words(words) {
    if (glm::vec2 place; std::sscanf(words.c_str(), "@%f,%f", &place.x, &place.y) == 2) {
        m_place = place;
        return;
    }
    size_t mark = words.rfind('#');
    // "Card#3" is a number, but "Room #3" and "#3" are plain text. If no number follows the mark,
    // as in "Card#x", the words stay whole.
    if (mark != std::string::npos && mark > 0 && words[mark - 1] != ' ' && words[mark - 1] != '/') {
        m_number = Parse<int32_t>(words.substr(mark + 1)).value_or(0);
        words.resize(m_number > 0 ? mark : words.size());
    }
    for (std::vector<std::string> above;;) {
        // "YesNoPopup/Yes" gives two readings: the whole as one text, then "Yes" below
        // "YesNoPopup". The last one is split at every slash, and MatchesName uses that one.
        m_readings.push_back({above, words, TextsMeantBy(words)});
        size_t slash = words.find('/');
        if (slash == std::string::npos) {
            break;
        }
        above.push_back(words.substr(0, slash));
        words.erase(0, slash + 1);
    }
}

// Climbs from the object itself and ticks off the names from the nearest up; objects in between
// may have other names. For A/B, an object at A/X/B/Y fits: B is found first, X is passed over,
// then A.
bool Target::Reading::LiesRight(const SceneObject& object) const {
    auto wanted = above.rbegin();
    for (Ref<const SceneObject> at = object; at && wanted != above.rend(); at = at->Parent()) {
        wanted += MatchesPattern(*wanted, at->Name()) ? 1 : 0;
    }
    return wanted == above.rend();
}

bool Target::MatchesText(const SceneObject& object, std::string_view text) const {
    auto matches = [text](const std::string& pattern) { return MatchesPattern(pattern, text); };
    return std::ranges::any_of(m_readings, [&](const Reading& reading) {
        return std::ranges::any_of(reading.texts, matches) && reading.LiesRight(object);
    });
}

bool Target::MatchesName(const SceneObject& object) const {
    if (m_readings.empty()) {
        return m_object.Get() == &object;
    }
    const Reading& path = m_readings.back();
    // The search for the names above starts at the parent, so that the object's own name can't
    // count twice.
    return MatchesPattern(path.name, object.Name()) &&
           (path.above.empty() || (object.Parent() && path.LiesRight(*object.Parent())));
}

}  // namespace gridlane
