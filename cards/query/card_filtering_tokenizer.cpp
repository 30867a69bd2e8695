/*
 * Cuts a query into symbols and the runs of text between them in one pass, and ends the list with
 * a terminator. ProcessData refuses an empty query before it touches the output, so after a
 * failure OutputData still holds the previous result.
 */
#include "cards/query/card_filtering_tokenizer.h"

#include <algorithm>
#include <utility>

namespace gridlane {

namespace {

struct TokenDefinition {
    char symbol;
    TokenType type;
};

constexpr TokenDefinition kTokenDefinitions[] = {
    {'&', TokenType::AND},
    {'|', TokenType::OR},
    {'(', TokenType::OPEN_PARENTHESIS},
    {')', TokenType::CLOSE_PARENTHESIS},
    {',', TokenType::COMMA},
    {'=', TokenType::EQUALS},
    {'<', TokenType::LESS_THAN},
    {'>', TokenType::GREATER_THAN},
    {'-', TokenType::RANGE},
    {'"', TokenType::QUOTATION_MARK},
};

CardFilteringTokens Tokenize(std::string_view query) {
    CardFilteringTokens tokens;
    std::string pending;
    for (char character : query) {
        // Symbols are cut one by one, without regard to their neighbours: ">=" gives GREATER_THAN
        // and then EQUALS, and "1990-1999" in quotation marks gives STRING, RANGE, STRING between
        // the two marks.
        const TokenDefinition* match = std::ranges::find(kTokenDefinitions, character, &TokenDefinition::symbol);
        if (match == std::end(kTokenDefinitions)) {
            pending += character;
            continue;
        }
        if (!pending.empty()) {
            // The exchange leaves `pending` empty, so that the next run of text starts afresh.
            tokens.push_back({TokenType::STRING, std::exchange(pending, {})});
        }
        tokens.push_back({match->type, {character}});
    }
    tokens.push_back({TokenType::SEQUENCE_TERMINATOR});
    return tokens;
}

}  // namespace

ProcessorResultHandler CardFilteringTokenizer::ProcessData(const std::string_view& query) {
    if (query.empty()) {
        return {ProcessingResult::FAIL_INPUT_DATA_NULL_OR_EMPTY, "Inputdata is null or empty. Cannot continue."};
    }
    m_outputData = Tokenize(query);
    return {};
}

std::string WithoutReservedCharacters(std::string text) {
    // Commas, hyphens and signs of comparison stay, and Tokenize still splits text at them.
    constexpr std::string_view kReserved = "\"()&|";
    std::erase_if(text, [&](char character) { return kReserved.find(character) != std::string_view::npos; });
    return text;
}

}  // namespace gridlane
