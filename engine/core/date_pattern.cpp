// Dates as texts: DateTime::Parse and DateTime::ToText.
#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "engine/core/date_time.h"

namespace engine {

namespace {

/// The letters that stand for a number, in the order of Field; t is AM or PM.
constexpr std::string_view kLetters = "yMdHmsfht";
enum Field { kYear, kMonth, kDay, kHour, kMinute, kSecond, kFraction, kHourOfTwelve, kAfternoon, kFields };
using Numbers = std::array<int, kFields>;

/// What a pattern consists of: a run of one letter, or a text that stands for itself.
struct Piece {
    size_t field = kFields;
    int length = 0;
    std::string_view text;
};

Piece TakePiece(std::string_view& pattern) {
    Piece piece;
    size_t length = 1;
    if (pattern[0] == '\'') {
        length = std::min(pattern.find('\'', 1), pattern.size() - 1) + 1;
        piece.text = pattern.substr(1, length - 2);
    } else if (size_t field = kLetters.find(pattern[0]); field < kFields) {
        length = std::min(pattern.find_first_not_of(pattern[0]), pattern.size());
        piece.field = field;
        piece.length = static_cast<int>(length);
    } else {
        piece.text = pattern.substr(0, 1);
    }
    pattern.remove_prefix(length);
    return piece;
}

/// The ticks in one unit of the last decimal: a pattern shows the first `decimals` of a second's fraction, which is
/// kept in ticks.
int TicksPerUnit(int decimals) {
    constexpr std::array<int, 8> kPowersOfTen{1, 10, 100, 1000, 10'000, 100'000, 1'000'000, 10'000'000};
    return kPowersOfTen[static_cast<size_t>(7 - decimals)];
}

/// Takes a number from the start of the text: exactly `length` digits, or one or two when `length` is 1. Returns -1
/// when they aren't there.
int TakeNumber(std::string_view& text, int length) {
    size_t most = static_cast<size_t>(std::max(length, 2));
    size_t count = 0;
    int number = 0;
    for (; count < most && count < text.size() && text[count] >= '0' && text[count] <= '9'; ++count) {
        number = number * 10 + (text[count] - '0');
    }
    text.remove_prefix(count);
    return count == most || (length == 1 && count == 1) ? number : -1;
}

bool TakeText(std::string_view& text, std::string_view expected) {
    bool there = text.starts_with(expected);
    text.remove_prefix(there ? expected.size() : 0);
    return there;
}

}  // namespace

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern) {
    Numbers numbers{1, 1, 1};
    while (!pattern.empty()) {
        Piece piece = TakePiece(pattern);
        if (piece.field == kFields) {
            if (!TakeText(text, piece.text)) {
                return std::nullopt;
            }
            continue;
        }
        int& number = numbers[piece.field];
        if (piece.field == kAfternoon) {
            number = TakeText(text, "AM") ? 0 : TakeText(text, "PM") ? 1 : -1;
        } else {
            number = TakeNumber(text, piece.length);
        }
        if (number < 0 || (piece.field == kHourOfTwelve && (number < 1 || number > 12))) {
            return std::nullopt;
        }
        if (piece.field == kFraction) {
            number *= TicksPerUnit(piece.length);
        }
    }
    auto [year, month, day, hour, minute, second, fraction, hourOfTwelve, afternoon] = numbers;
    hour += hourOfTwelve % 12 + afternoon * 12;
    return text.empty() ? Find(year, month, day, hour, minute, second, fraction) : std::nullopt;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    constexpr std::string_view kDays[] = {"M/d/yyyy", "yyyy-M-d", "yyyy/M/d"};
    constexpr std::string_view kTimes[] = {
        "", " H:mm", " H:mm:ss", " h:mm tt", " h:mm:ss tt", "'T'HH:mm:ss", "'T'HH:mm:ss'Z'"};
    for (std::string_view day : kDays) {
        for (std::string_view time : kTimes) {
            if (std::optional<DateTime> found = Parse(text, std::string(day).append(time))) {
                return found;
            }
        }
    }
    return std::nullopt;
}

std::string DateTime::ToText(std::string_view pattern) const {
    int fraction = static_cast<int>(ticks % TimeSpan::kTicksPerSecond);
    Numbers numbers{Year(), Month(), Day(), Hour(), Minute(), Second(), fraction, (Hour() + 11) % 12 + 1};
    std::string text;
    while (!pattern.empty()) {
        Piece piece = TakePiece(pattern);
        if (piece.field == kFields) {
            text += piece.text;
        } else if (piece.field == kAfternoon) {
            text += Hour() < 12 ? "AM" : "PM";
        } else {
            int number = numbers[piece.field];
            if (piece.field == kFraction) {
                number /= TicksPerUnit(piece.length);
            } else if (piece.field == kYear && piece.length == 2) {
                number %= 100;
            }
            fmt::format_to(std::back_inserter(text), "{:0{}}", number, piece.length);
        }
    }
    return text;
}

}  // namespace engine
