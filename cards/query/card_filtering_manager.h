// Finds the cards that match a query. The garage's filters, the rules of events and ladders, and flexible packs are all
// written in this one query language.
#pragma once

#include "cards/query/card_filtering_query_controller.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "engine/core/describe.h"

namespace gridlane {

class ILocalisationService;

/// The game has one manager, injected as ICardFilteringManager. The server and tools make their own, which needs only
/// the design sheets; there "wishlisted" matches no card. The language is explained in card_filtering_tokenizer.h.
///
/// Each call parses its query again and goes through the cards once. Only one thread may use a manager at a time.
class CardFilteringManager : public Object, public ICardFilteringManager {
    DESCRIBE(CardFilteringManager, Object, m_localisationService, m_wishlistService)
public:
    CardFilteringManager();

    std::optional<CardRecordList> ApplyQueryCardRecordList(const QueryData& queryData,
                                                           const CardRecordList& unfilteredCards) override;
    std::optional<CardRecordList> ApplyQueryCardRecordList(const std::string& query,
                                                           const CardRecordList& unfilteredCards) override;
    /// The same for bare cars. They never match terms that only cards have: locks, fuses, upgrades that are left.
    std::optional<CardDataList> ApplyQueryCardDataList(const std::string& query, const CardDataList& unfilteredCars);

    std::string GetLocalisedTokenString(const std::string& query) override;
    std::shared_ptr<FilterGroupTreeNode> GetLocalisedFilterGroups(const std::string& query) override;

    /// Writes a query such as ("tier"="1"|"tier"="2")&("drivetype"="RWD"): any value of a keyword may match, but all
    /// keywords must. Characters that would change the query's meaning are removed from the player's search text, and
    /// if nothing remains of it, it is left out.
    static std::string CreateQueryStringFromData(const QueryData& queryData);

private:
    CardFilteringQueryController m_pipeline;
    Use<ILocalisationService> m_localisationService;
    Use<ICarWishlistService> m_wishlistService;
};

}  // namespace gridlane
