// Which token may follow which inside a term of a query.
#pragma once

#include <vector>

#include "cards/query/card_filtering_tokenizer.h"

namespace gridlane {

struct CardFilteringSyntaxRule {
    TokenType m_tokenType;
    std::vector<TokenType> m_defaultAllowedTokenTypes;  // the types that may follow it
};

/// The parser skips a quotation mark or a sign of comparison that is followed by anything else.
struct CardFilteringSyntaxRuleList {
    std::vector<CardFilteringSyntaxRule> Data;

    /// The rules of the game. They are code, not data, so that the game and its server can't read a query differently.
    static const CardFilteringSyntaxRuleList& Standard();

    bool Allows(TokenType token, TokenType next) const;
};

}  // namespace gridlane
