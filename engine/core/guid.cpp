/*
 * Reads, writes, makes, orders and hashes identifiers. Text comes in through DigitsOf, which
 * strips the accepted forms down to bare digits; Set then checks them and lays the bytes in memory
 * order. ToString walks the same table of places, so a text it wrote reads back as the same bytes.
 * Set checks everything before it touches a byte, so a refused text leaves the old value.
 */
#include "engine/core/guid.h"

#include <algorithm>
#include <bit>

#include "engine/core/entropy.h"

namespace engine {

namespace {

/// Where each byte of the text form, left to right, lies in memory.
constexpr std::array<uint8_t, GUID::N> kPlaceOfTextByte{3, 2, 1, 0, 5, 4, 7, 6, 8, 9, 10, 11, 12, 13, 14, 15};

[[noreturn]] void Refuse(std::string_view text) {
    throw FormatError("'" + std::string(text) + "' is no GUID");
}

int HexDigit(char c) {
    if (c >= '0' && c <= '9') {
        return c - '0';
    }
    c = static_cast<char>(c | 0x20);
    return c >= 'a' && c <= 'f' ? c - 'a' + 10 : -1;
}

/// Turns the form {0x00112233,0x4455,0x6677,{0x88,0x99,0xaa,0xbb,0xcc,0xdd,0xee,0xff}} into 32 digits.
std::string DigitsOfListForm(std::string_view text, std::string_view whole) {
    std::string compact;
    std::ranges::copy_if(text, std::back_inserter(compact), [](char c) { return c != ' ' && c != '\t'; });
    constexpr std::array<int, 11> kWidths{8, 4, 4, 2, 2, 2, 2, 2, 2, 2, 2};
    std::string digits;
    size_t at = 0;
    // Each piece must stand exactly at `at`, which then moves behind it; a text that ends too
    // early differs and is refused.
    auto expect = [&](std::string_view part) {
        if (compact.compare(at, part.size(), part) != 0) {
            Refuse(whole);
        }
        at += part.size();
    };
    for (size_t i = 0; i < kWidths.size(); ++i) {
        expect(i == 0 ? "{" : i == 3 ? ",{" : ",");
        if (at + 1 < compact.size() && compact[at + 1] == 'X') {
            compact[at + 1] = 'x';
        }
        expect("0x");
        size_t end = at;
        while (end < compact.size() && HexDigit(compact[end]) >= 0) {
            ++end;
        }
        size_t width = static_cast<size_t>(kWidths[i]);
        // Short numbers are filled with zeros on the left, so 0x1 in a place of four digits
        // becomes 0001; longer ones are refused even if they begin with zeros.
        if (end == at || end - at > width) {
            Refuse(whole);
        }
        digits.append(width - (end - at), '0').append(compact, at, end - at);
        at = end;
    }
    expect("}}");
    if (at != compact.size()) {
        Refuse(whole);
    }
    return digits;
}

// Strips what surrounds the digits but doesn't prove that 32 of them are left; Set does that.
std::string DigitsOf(std::string_view text) {
    std::string_view whole = text;
    size_t first = text.find_first_not_of(" \t\r\n");
    if (first == std::string_view::npos) {
        Refuse(whole);
    }
    text = text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
    // An x is no hex digit, so it tells the list form from a dashed GUID in braces.
    if (text.starts_with('{') && text.find_first_of("xX") != std::string_view::npos) {
        return DigitsOfListForm(text, whole);
    }
    bool enclosed = text.size() == 38 &&
                    ((text.front() == '{' && text.back() == '}') || (text.front() == '(' && text.back() == ')'));
    if (enclosed) {
        text = text.substr(1, 36);
    }
    if (text.size() == 36 && text[8] == '-' && text[13] == '-' && text[18] == '-' && text[23] == '-') {
        std::string digits(text);
        std::erase(digits, '-');
        return digits;
    }
    if (enclosed) {
        Refuse(whole);
    }
    return std::string(text);
}

}  // namespace

void GUID::Set(std::string_view text) {
    if (text.empty()) {
        m_bytes = {};
        return;
    }
    std::string digits = DigitsOf(text);
    if (digits.size() != 2 * N || !std::ranges::all_of(digits, [](char c) { return HexDigit(c) >= 0; })) {
        Refuse(text);
    }
    for (size_t i = 0; i < N; ++i) {
        m_bytes[kPlaceOfTextByte[i]] = static_cast<uint8_t>(HexDigit(digits[2 * i]) << 4 | HexDigit(digits[2 * i + 1]));
    }
}

GUID GUID::Generate() {
    GUID guid;
    Entropy entropy;
    guid.m_bytes = std::bit_cast<decltype(m_bytes)>(std::array{entropy(), entropy()});
    // Byte 7 is the front of the third text group, which lies reversed in memory, so that group
    // starts with a 4.
    guid.m_bytes[7] = static_cast<uint8_t>((guid.m_bytes[7] & 0x0F) | 0x40);  // version 4
    guid.m_bytes[8] = static_cast<uint8_t>((guid.m_bytes[8] & 0x3F) | 0x80);  // the common variant
    return guid;
}

std::string GUID::ToString() const {
    constexpr char kDigits[] = "0123456789abcdef";
    std::string text;
    text.reserve(36);
    for (size_t i = 0; i < N; ++i) {
        if (i == 4 || i == 6 || i == 8 || i == 10) {
            text += '-';
        }
        uint8_t byte = m_bytes[kPlaceOfTextByte[i]];
        text += kDigits[byte >> 4];
        text += kDigits[byte & 15];
    }
    return text;
}

// Bytes are widened to int before the subtraction, so the result lies between -255 and 255 and
// can't wrap.
int GUID::CompareTo(const GUID& other) const {
    auto [a, b] = std::ranges::mismatch(m_bytes, other.m_bytes);
    return a == m_bytes.end() ? 0 : *a - *b;
}

// Constants, shifts and the order of the bytes all shape the result, so changing one gives the
// same GUID another hash.
int32_t GUID::GetHashCode() const {
    uint32_t h = 2166136261u;
    for (uint8_t byte : m_bytes) {
        h = (h ^ byte) * 16777619u;
    }
    // Fills with the sign bit: 0x80000000 shifted by 7 is 0xFF000000, where an unsigned shift
    // gives 0x01000000. The sums stay unsigned because there overflow wraps.
    auto shiftedRight = [](uint32_t value, int bits) {
        return static_cast<uint32_t>(static_cast<int32_t>(value) >> bits);
    };
    h += h << 13;
    h ^= shiftedRight(h, 7);
    h += h << 3;
    h ^= shiftedRight(h, 17);
    h += h << 5;
    return static_cast<int32_t>(h);
}

}  // namespace engine
