// The reader is our own because it is exact about keys and numbers, can step over a broken offer, and reads the boot
// sync a good third faster than simdjson's on-demand front end.
#include "network/formatters/json_reader.h"

#include <simdjson.h>
#include <unicode/unistr.h>

#include <charconv>

namespace gridlane {

namespace {

/// How deep values may nest: enough for every record, and few enough for the stack, however deep a broken answer nests.
constexpr int kMaxDepth = 200;

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

// Gives `end`, not null, when nothing is found, so callers compare the result with their own
// bound.
const char* Find(char c, const char* start, const char* end) {
    const void* found = std::memchr(start, c, static_cast<size_t>(end - start));
    return found ? static_cast<const char*>(found) : end;
}

// The branches write the leading bytes, and the last line writes the final byte of every longer
// form. U+20AC takes three bytes: E2, 82, AC.
void AppendUtf8(std::string& text, uint32_t codePoint) {
    auto append = [&](uint32_t byte) { text += static_cast<char>(byte); };
    if (codePoint < 0x80) {
        append(codePoint);
        return;
    }
    if (codePoint < 0x800) {
        append(0xC0 | codePoint >> 6);
    } else {
        if (codePoint < 0x10000) {
            append(0xE0 | codePoint >> 12);
        } else {
            append(0xF0 | codePoint >> 18);
            append(0x80 | (codePoint >> 12 & 0x3F));
        }
        append(0x80 | (codePoint >> 6 & 0x3F));
    }
    append(0x80 | (codePoint & 0x3F));
}

}  // namespace

JsonReader::JsonReader(std::string_view text) {
    // The repaired copy is shared by all copies of the reader, so their pointers into it stay
    // valid. Positions in errors then count bytes of the repaired text.
    if (!simdjson::validate_utf8(text)) {
        std::string repaired;
        icu::UnicodeString::fromUTF8({text.data(), static_cast<int32_t>(text.size())}).toUTF8String(repaired);
        m_repairedText = std::make_shared<const std::string>(std::move(repaired));
        text = *m_repairedText;
    }
    m_start = m_at = text.data();
    m_end = m_start + text.size();
}

// The position is wherever `m_at` stands, so callers move it first if another place says more. For
// {"id" 5} the message is "a colon expected at byte 6, after the key 'id'".
void JsonReader::Fail(std::string_view expected) const {
    throw RecordError(fmt::format("{} expected at byte {}{}", expected, m_at - m_start,
                                  m_key.empty() ? "" : fmt::format(", after the key '{}'", m_key)));
}

char JsonReader::Peek() {
    while (m_at < m_end && (*m_at == ' ' || *m_at == '\n' || *m_at == '\r' || *m_at == '\t')) {
        ++m_at;
    }
    return m_at < m_end ? *m_at : '\0';
}

bool JsonReader::Matches(std::string_view literal) {
    if (!std::string_view(m_at, m_end).starts_with(literal)) {
        return false;
    }
    m_at += literal.size();
    return true;
}

bool JsonReader::ReadNull() {
    // An n that doesn't begin "null" is an error, not a false. Fail never returns; the `false`
    // after it only gives the expression its type.
    return Peek() == 'n' && (Matches("null") || (Fail("null"), false));
}

bool JsonReader::ReadBool() {
    Peek();
    if (Matches("true")) {
        return true;
    }
    if (!Matches("false")) {
        Fail("true or false");
    }
    return false;
}

template <class T>
T JsonReader::ReadNumber(std::string_view expected) {
    char first = Peek();
    const char* digits = first == '-' ? m_at + 1 : m_at;
    T number = 0;
    // std::from_chars would also accept "inf" and "nan" for a float, which JSON doesn't have, so a
    // digit must come first.
    if (digits < m_end && IsDigit(*digits)) {
        auto [end, error] = std::from_chars(m_at, m_end, number);
        // For an int, from_chars stops at the point of 12.5 and reports success with 12. Looking
        // at the next byte makes that an error instead.
        bool goesOn = end < m_end && (*end == '.' || *end == 'e' || *end == 'E');
        if (error == std::errc() && !goesOn) {
            m_at = end;
            return number;
        }
    }
    Fail(expected);
}

int32_t JsonReader::ReadInt() {
    return ReadNumber<int32_t>("a whole number of 32 bits");
}
int64_t JsonReader::ReadLong() {
    return ReadNumber<int64_t>("a whole number of 64 bits");
}
float JsonReader::ReadFloat() {
    return ReadNumber<float>("a number");
}

void JsonReader::ReadText(std::string& text) {
    if (Peek() != '"') {
        Fail("a text");
    }
    text.clear();
    ++m_at;
    const char* quote = nullptr;
    while (true) {
        // The quote found last is kept until `m_at` has passed it, so a text with many escapes
        // isn't searched to its end for each one. In a\"b" the first quote belongs to the escape;
        // once that is read, the search finds the second.
        if (quote < m_at) {
            quote = Find('"', m_at, m_end);
            if (quote == m_end) {
                m_at = m_end;
                Fail("the end of a text");
            }
        }
        // The search stops at the quote, so reaching it means that no backslash is left and the
        // quote closes the text.
        const char* escape = Find('\\', m_at, quote);
        text.append(m_at, escape);
        m_at = escape + 1;
        if (escape == quote) {
            return;
        }
        ReadEscape(text);
    }
}

void JsonReader::ReadEscape(std::string& text) {
    constexpr std::string_view kEscapes = "\"\\/bfnrt";
    constexpr std::string_view kMeanings = "\"\\/\b\f\n\r\t";
    char escape = m_at < m_end ? *m_at++ : '\0';
    // Both strings have the same order: n is at index 5, and so is the line feed.
    if (size_t i = kEscapes.find(escape); i != std::string_view::npos) {
        text += kMeanings[i];
        return;
    }
    if (escape != 'u') {
        Fail("an escape sequence");
    }
    constexpr uint32_t kReplacement = 0xFFFD;  // for half a surrogate pair
    uint32_t unit = ReadCodeUnit();
    if (unit >= 0xD800 && unit < 0xDC00 && Matches("\\u")) {
        uint32_t low = ReadCodeUnit();
        if (low >= 0xDC00 && low < 0xE000) {
            AppendUtf8(text, 0x10000 + ((unit - 0xD800) << 10) + (low - 0xDC00));
            return;
        }
        AppendUtf8(text, kReplacement);
        unit = low;
    }
    AppendUtf8(text, unit >= 0xD800 && unit < 0xE000 ? kReplacement : unit);
}

uint32_t JsonReader::ReadCodeUnit() {
    uint32_t unit = 0;
    if (m_end - m_at < 4 || std::from_chars(m_at, m_at + 4, unit, 16).ptr != m_at + 4) {
        Fail("four hexadecimal digits");
    }
    m_at += 4;
    return unit;
}

void JsonReader::SkipText() {
    const char* start = ++m_at;
    bool isEscaped = true;
    while (isEscaped) {
        const char* quote = Find('"', m_at, m_end);
        if (quote == m_end) {
            m_at = m_end;
            Fail("the end of a text");
        }
        // An odd number of backslashes before the quote escapes it. With two, they escape each
        // other and the quote ends the text.
        const char* backslashes = quote;
        while (backslashes > start && backslashes[-1] == '\\') {
            --backslashes;
        }
        isEscaped = (quote - backslashes) % 2 == 1;
        m_at = quote + 1;
    }
}

void JsonReader::SkipNumber() {
    const char* start = m_at;
    // The test of `c` is needed because strchr also finds the terminating zero of its list.
    m_at = std::find_if_not(m_at, m_end, [](char c) { return IsDigit(c) || (c && std::strchr("+-.eE", c)); });
    if (!std::any_of(start, m_at, IsDigit)) {
        Fail("a value");
    }
}

void JsonReader::Begin(char opening) {
    if (Peek() != opening) {
        Fail(opening == '{' ? "an object" : "a list");
    }
    if (++m_depth > kMaxDepth) {
        Fail("less nesting");
    }
    ++m_at;
    m_isFirst = true;
}

bool JsonReader::Continues(char closing) {
    // After a comma this returns true without looking further, so in [1,] the error comes from
    // reading the item that isn't there.
    char next = Peek();
    if (next == closing) {
        ++m_at;
        --m_depth;
        // The value just closed was an item of the container around it, so that one now needs a
        // comma. This lets one flag serve all levels.
        m_isFirst = false;
        return false;
    }
    if (!m_isFirst) {
        if (next != ',') {
            Fail(closing == '}' ? "a comma or a closing brace" : "a comma or a closing bracket");
        }
        ++m_at;
    }
    m_isFirst = false;
    return true;
}

bool JsonReader::ReadKey() {
    if (!Continues('}')) {
        return false;
    }
    if (Peek() != '"') {
        Fail("a key");
    }
    const char* start = m_at + 1;
    SkipText();
    // The key is a view of the raw text without its quotes. Reading or skipping a nested object
    // replaces it, so look at Key() before the value.
    m_key = {start, m_at - 1};
    if (Peek() != ':') {
        Fail("a colon");
    }
    ++m_at;
    return true;
}

// Recursion ends at kMaxDepth, since Begin counts every level.
void JsonReader::Skip() {
    switch (Peek()) {
        case '{':
            BeginObject();
            while (ReadKey()) {
                Skip();
            }
            return;
        case '[':
            BeginArray();
            while (HasItem()) {
                Skip();
            }
            return;
        case '"':
            return SkipText();
        case 'n':
            ReadNull();
            return;
        case 't':
        case 'f':
            ReadBool();
            return;
        default:
            SkipNumber();
    }
}

void JsonReader::End() {
    // Peek gives 0 for a zero byte in the text too; only the position tells that from the end.
    if (Peek() != '\0' || m_at != m_end) {
        Fail("the end");
    }
}

}  // namespace gridlane
