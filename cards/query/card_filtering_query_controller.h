// Runs a query through its three stages. Game code asks the CardFilteringManager, which adds the wish list and words.
#pragma once

#include "cards/query/card_filtering_interpreter.h"
#include "cards/query/card_filtering_parser.h"

namespace gridlane {

class CardFilteringQueryController {
public:
    explicit CardFilteringQueryController(
        const CardFilteringSyntaxRuleList& syntaxRuleList = CardFilteringSyntaxRuleList::Standard())
        : m_parser(syntaxRuleList) {}

    void SetSyntaxRuleList(const CardFilteringSyntaxRuleList& rules) { m_parser.SetSyntaxRuleList(rules); }
    void SetWishlistService(const Ref<const ICarWishlistService>& wishlist) { m_parser.SetWishlistService(wishlist); }

    /// No list for a query that is empty or can't be read, nor where there is nothing to filter.
    std::optional<CardDataList> ApplyFilterForCardData(std::string_view query, const CardDataList& cars);
    std::optional<CardRecordList> ApplyFilterForCardRecord(std::string_view query, const CardRecordList& cards);

private:
    CardFilteringInterpreterProcessorOutputData Run(std::string_view query,
                                                    CardFilteringInterpreterProcessorInputData input);

    CardFilteringTokenizer m_tokenizer;
    CardFilteringParser m_parser;
    CardFilteringInterpreter m_interpreter;
};

}  // namespace gridlane
