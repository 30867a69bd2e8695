// Runs a query through its three stages. Game code uses CardFilteringManager, which adds the wish list and describes
// queries.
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

    /// Returns nothing for a query that is empty or can't be read, and when there are no cars to filter.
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
