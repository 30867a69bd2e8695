// The second stage of a card query: makes a tree of its tokens.
#pragma once

#include <optional>
#include <span>

#include "cards/query/card_filtering_keywords.h"
#include "cards/query/card_filtering_syntax_rule_list.h"
#include "engine/core/object.h"

namespace gridlane {

/// Deeper parentheses are refused: queries come from outside, and walking a tree takes room on the stack.
inline constexpr int kMaxQueryDepth = 200;

/// Reads a term from the tokens between two operators. Nothing if it has no value, or no comparison.
std::optional<CardFilteringTerm> ReadTerm(
    std::span<const CardFilteringToken> tokens,
    const CardFilteringSyntaxRuleList& rules = CardFilteringSyntaxRuleList::Standard());

/// If any part of a query can't be read, there is no tree at all.
class CardFilteringParser final : public IGenericDataProcessor<CardFilteringTokens, CardFilteringTree> {
public:
    explicit CardFilteringParser(CardFilteringSyntaxRuleList syntaxRuleList);

    void SetSyntaxRuleList(CardFilteringSyntaxRuleList rules) { m_syntaxRuleList = std::move(rules); }
    /// For the keyword "wishlisted". The tree of such a query must not outlive the wish list.
    void SetWishlistService(const Ref<const ICarWishlistService>& wishlist) { m_wishlistService = wishlist; }

    ProcessorResultHandler ProcessData(const CardFilteringTokens& tokens) override;

private:
    using Tokens = std::span<const CardFilteringToken>;

    CardFilteringTree Parse(Tokens tokens) const;
    // Each of these removes the tokens that it has read from the front of `rest`, but never the terminator.
    CardFilteringNode ParseAlternatives(Tokens& rest, int depth) const;
    CardFilteringNode ParseConjuncts(Tokens& rest, int depth) const;
    CardFilteringNode ParseOperand(Tokens& rest, int depth) const;

    CardFilteringNode RefuseParentheses() const;

    CardFilteringSyntaxRuleList m_syntaxRuleList;
    Ref<const ICarWishlistService> m_wishlistService;
};

}  // namespace gridlane
