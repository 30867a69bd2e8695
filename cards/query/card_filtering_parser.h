// The second stage of a card query: its tokens become a tree.
#pragma once

#include <optional>
#include <span>

#include "cards/query/card_filtering_keywords.h"
#include "cards/query/card_filtering_syntax_rule_list.h"
#include "engine/core/object.h"

namespace gridlane {

/// Parentheses nest no deeper than this: queries come from outside, and trees are walked on the stack.
inline constexpr int kMaxQueryDepth = 200;

/// All or nothing: a query of which any part can't be read gives no tree.
class CardFilteringParser final : public IGenericDataProcessor<CardFilteringTokens, CardFilteringTree> {
public:
    explicit CardFilteringParser(CardFilteringSyntaxRuleList syntaxRuleList);

    void SetSyntaxRuleList(CardFilteringSyntaxRuleList rules) { m_syntaxRuleList = std::move(rules); }
    /// For "wishlisted". The tree of such a query must not be kept longer than the wish list.
    void SetWishlistService(const Ref<const ICarWishlistService>& wishlist) { m_wishlistService = wishlist; }

    ProcessorResultHandler ProcessData(const CardFilteringTokens& tokens) override;

private:
    using Tokens = std::span<const CardFilteringToken>;

    CardFilteringTree Parse(Tokens tokens) const;
    // Each of these takes what it has read from the front of `rest`, and never the terminator.
    CardFilteringNode ParseAlternatives(Tokens& rest, int depth) const;
    CardFilteringNode ParseConjuncts(Tokens& rest, int depth) const;
    CardFilteringNode ParseOperand(Tokens& rest, int depth) const;

    /// The tokens between two operators.
    std::optional<CardFilteringTerm> ReadTerm(Tokens tokens) const;
    CardFilteringNode RefuseParentheses() const;

    CardFilteringSyntaxRuleList m_syntaxRuleList;
    Ref<const ICarWishlistService> m_wishlistService;
};

}  // namespace gridlane
