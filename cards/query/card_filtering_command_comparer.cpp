/*
 * Reads the right-hand side of a query term into typed values, with one function for each type
 * that a comparer can hold. The list readers share one splitter and differ in their separators and
 * in how they read a piece. Text that can't be read raises no error but yields fewer values or
 * none, and a comparer left with too few of them matches nothing.
 */
#include "cards/query/card_filtering_command_comparer.h"

#include "cards/tables/card_tags_list.h"
#include "foundation/text/letter_case.h"
#include "foundation/text/parse.h"

namespace gridlane {

namespace {

/// `read` turns a piece of the text into a value, or returns nothing for one that it can't read. Empty pieces are
/// skipped.
template <class T>
std::vector<T> ReadPieces(std::string_view text, std::string_view separators, const auto& read) {
    std::vector<T> values;
    for (size_t begin = 0; begin < text.size();) {
        // Without another separator the search gives npos, which is cut to the end of the text.
        // The last piece is then read and the loop ends.
        size_t end = std::min(text.find_first_of(separators, begin), text.size());
        if (end > begin) {
            if (std::optional<T> value = read(text.substr(begin, end - begin))) {
                values.push_back(std::move(*value));
            }
        }
        begin = end + 1;
    }
    return values;
}

}  // namespace

// The whole text is one value here, not a list. Words are tried first, then the numbers 0 and 1,
// so "2" yields no value.
std::vector<bool> GetCommandValuesBool(std::string_view text) {
    if (std::optional<bool> word = Parse<bool>(text)) {
        return {*word};
    }
    std::optional<int> number = Parse<int>(text);
    return number == 0 || number == 1 ? std::vector<bool>{number == 1} : std::vector<bool>();
}

// The hyphen separates the ends of a range: "10-20" gives 10 and 20, and "-5" gives 5.
std::vector<int> GetCommandValuesInt(std::string_view text) {
    return ReadPieces<int>(text, "-,", Parse<int>);
}

std::vector<float> GetCommandValuesFloat(std::string_view text) {
    return ReadPieces<float>(text, "-,", Parse<float>);
}

// Only commas separate here, because a GUID's own text can contain hyphens.
std::vector<GUID> GetCommandValuesGUID(std::string_view text) {
    return ReadPieces<GUID>(text, ",", Parse<GUID>);
}

std::vector<std::string> GetCommandValuesString(std::string_view text) {
    return ReadPieces<std::string>(text, ",", ToLower);
}

std::vector<TagMask> GetCommandValuesHex(std::string_view text) {
    // A text that reads as a decimal number is kept whole, but its digits still count as
    // hexadecimal: "12" means 0x12, which is 18. Otherwise the first two characters are dropped as
    // the prefix, so "0x" alone leaves no digits and no value.
    bool lacksPrefix = !text.starts_with("0x") && Parse<int64_t>(text);
    std::string_view digits = lacksPrefix ? text : text.substr(std::min<size_t>(2, text.size()));
    std::optional<int64_t> bits = digits.empty() ? std::nullopt : ParseTagBits("&0x" + std::string(digits));
    return bits ? std::vector{TagMask{*bits}} : std::vector<TagMask>();
}

std::vector<int> GetCommandValuesEnum(const EnumType& type, std::string_view text) {
    return ReadPieces<int>(text, ",", [&type](std::string_view piece) {
        // Names go first, and only a piece that isn't a name is read as a number. That number
        // isn't checked against the type's values.
        std::optional<int64_t> named = type.ValueOfAnyCase(piece);
        return named ? std::optional(static_cast<int>(*named)) : Parse<int>(piece);
    });
}

}  // namespace gridlane
