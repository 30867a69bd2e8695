// The text of a card query, and its first stage, which cuts it into tokens.
//
//     ("tier"="1"|"tier"="2")&("drivetype"="RWD")     & binds tighter than |; there is no "not"
//     "country"="Japan,Italy"                         any value of a list
//     "year"="1990-1999"                              a range of numbers, with both its ends
//     "topspeed">="200"                               = < > <= >=
//     "tags"="0x5"                                    all tags of a mask
//
// The keywords are listed in card_filtering_keywords.cpp. There are no escapes: & | ( ) are operators even between
// quotation marks.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "cards/query/generic_data_processor.h"

namespace gridlane {

enum class TokenType {
    AND,
    OR,
    OPEN_PARENTHESIS,
    CLOSE_PARENTHESIS,
    COMMA,
    EQUALS,
    LESS_THAN,
    GREATER_THAN,
    RANGE,
    QUOTATION_MARK,
    STRING,  // a run of any other characters, including spaces
    SEQUENCE_TERMINATOR
};

struct CardFilteringToken {
    TokenType Type = TokenType::SEQUENCE_TERMINATOR;
    std::string Value{};
};
/// The last one is always the terminator.
using CardFilteringTokens = std::vector<CardFilteringToken>;

/// Every text but the empty one can be cut; the parser decides whether it makes sense. Text after the last symbol is
/// ignored.
class CardFilteringTokenizer final : public IGenericDataProcessor<std::string_view, CardFilteringTokens> {
public:
    ProcessorResultHandler ProcessData(const std::string_view& query) override;
};

/// Removes the characters that no value of a query can hold: " ( ) & |
std::string WithoutReservedCharacters(std::string text);

}  // namespace gridlane
