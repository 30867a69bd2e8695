// Finds cards by a query, and says in words what a query asks for.
#pragma once

#include <optional>
#include <string>
#include <utility>

#include "contracts/cards/card_fwd.h"
#include "foundation/injectable.h"

namespace gridlane {

class FilterGroupTreeNode;

class ICardFilteringManager : public IInjectable {
public:
    using QueryData = std::vector<std::pair<std::string, std::vector<std::string>>>;  // keywords, each with its values

    /// The keyword for text that the player types into a search box.
    static constexpr const char* kSearchKeyword = "stringsearch";

    /// The matching cards in their given order; all of them for an empty query. No result when the query can't be read
    /// or the list of cards is empty.
    virtual std::optional<CardRecordList> ApplyQueryCardRecordList(const QueryData& queryData,
                                                                   const CardRecordList& unfilteredCards) = 0;
    virtual std::optional<CardRecordList> ApplyQueryCardRecordList(const std::string& query,
                                                                   const CardRecordList& unfilteredCards) = 0;
    /// A query in the player's language, as one line and as a tree of rows; empty and null for an empty query.
    virtual std::string GetLocalisedTokenString(const std::string& query) = 0;
    virtual std::shared_ptr<FilterGroupTreeNode> GetLocalisedFilterGroups(const std::string& query) = 0;
};

}  // namespace gridlane
