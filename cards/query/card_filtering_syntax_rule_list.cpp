#include "cards/query/card_filtering_syntax_rule_list.h"

#include <algorithm>

namespace gridlane {

const CardFilteringSyntaxRuleList& CardFilteringSyntaxRuleList::Standard() {
    using enum TokenType;
    // No sign may be skipped: "<>" must be refused, not read as ">". STRING allows a space before the value.
    static const std::vector<TokenType> afterSign = {EQUALS, LESS_THAN, GREATER_THAN, QUOTATION_MARK, STRING};
    static const CardFilteringSyntaxRuleList rules{{
        // A search text may begin with anything. A quotation mark at the very end opens a value that is never closed.
        {QUOTATION_MARK, {STRING, COMMA, RANGE, EQUALS, LESS_THAN, GREATER_THAN, QUOTATION_MARK, SEQUENCE_TERMINATOR}},
        {EQUALS, afterSign},
        {LESS_THAN, afterSign},
        {GREATER_THAN, afterSign},
    }};
    return rules;
}

bool CardFilteringSyntaxRuleList::Allows(TokenType token, TokenType next) const {
    auto rule = std::ranges::find(Data, token, &CardFilteringSyntaxRule::m_tokenType);
    return rule != Data.end() && std::ranges::count(rule->m_defaultAllowedTokenTypes, next) > 0;
}

}  // namespace gridlane
