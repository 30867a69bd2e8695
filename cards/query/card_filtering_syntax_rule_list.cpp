#include "cards/query/card_filtering_syntax_rule_list.h"

#include <algorithm>

namespace gridlane {

const CardFilteringSyntaxRuleList& CardFilteringSyntaxRuleList::Standard() {
    using enum TokenType;
    static const CardFilteringSyntaxRuleList rules{{
        // A search text may begin with anything; a mark at the very end opens a value that is never closed.
        {QUOTATION_MARK, {STRING, COMMA, RANGE, EQUALS, LESS_THAN, GREATER_THAN, QUOTATION_MARK, SEQUENCE_TERMINATOR}},
        // The STRING is a space before the value.
        {EQUALS, {QUOTATION_MARK, STRING}},
        {LESS_THAN, {EQUALS, QUOTATION_MARK, STRING}},
        {GREATER_THAN, {EQUALS, QUOTATION_MARK, STRING}},
    }};
    return rules;
}

bool CardFilteringSyntaxRuleList::Allows(TokenType token, TokenType next) const {
    auto rule = std::ranges::find(Data, token, &CardFilteringSyntaxRule::m_tokenType);
    return rule != Data.end() && std::ranges::count(rule->m_defaultAllowedTokenTypes, next) > 0;
}

}  // namespace gridlane
