// Describes in the player's language what a query asks for.
#pragma once

#include <memory>
#include <string>

#include "cards/query/card_filtering_tokenizer.h"
#include "cards/query/filter_group_tree_node.h"

namespace gridlane {

class CardList;
class ILocalisationService;
struct CardFilteringTerm;

enum class Parentheses { Written, LeftOut };

/// It doesn't check queries: if it understands only a part of one, it describes that part, or nothing. Of a list with
/// commas it names only the first value. It knows fewer keywords than the parser; they are listed in its source.
///
/// So keep to those keywords in a rule that players read. Write alternatives as terms with "|" in parentheses of their
/// own, tiers as digits, and "false" only for keywords that have a text for the denial.
class CardFilteringLocalisationParser {
public:
    CardFilteringLocalisationParser(const ILocalisationService& localisationService, const CardList& cardList)
        : m_localisationService(localisationService), m_cardList(cardList) {}

    /// Describes the query that the tokenizer has cut last.
    std::string ToLocalisedString(const CardFilteringTokenizer& tokenizer, Parentheses parentheses) const;
    std::shared_ptr<FilterGroupTreeNode> ToFilterGroup(const CardFilteringTokenizer& tokenizer,
                                                       Parentheses parentheses) const;

private:
    struct Wording;

    static const Wording* WordingOf(const std::string& keyword);
    FilterGroupNodeData Describe(const CardFilteringTerm& term) const;
    std::string LocalisedValue(const Wording& wording, const CardFilteringTerm& term) const;
    std::string LocalisedIndexedToken(const Wording& wording, const std::string& value) const;
    std::string LocalisedBooleanToken(const Wording& wording, const CardFilteringTerm& term) const;
    std::string LocalisedCarManufacturer(const CardFilteringTerm& term) const;
    std::string LocalisedCarModel(const CardFilteringTerm& term) const;
    std::string LocalisedCarTags(const CardFilteringTerm& term) const;

    const ILocalisationService& m_localisationService;
    const CardList& m_cardList;
};

}  // namespace gridlane
