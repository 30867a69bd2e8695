// Which cards qualify: the one language of the garage's filters, the rules of events and ladders, and flexible packs.
#pragma once

#include "cards/query/card_filtering_query_controller.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "engine/core/describe.h"

namespace gridlane {

class ILocalisationService;

/// The game has one, injected as ICardFilteringManager. The server and tools make their own, which needs nothing but
/// the design sheets; there "wishlisted" holds for no card. card_filtering_tokenizer.h shows the language.
///
/// Each call reads its query anew and passes over the cards once. One thread at a time.
class CardFilteringManager : public Object, public ICardFilteringManager {
    DESCRIBE(CardFilteringManager, Object, m_localisationService, m_wishlistService)
public:
    CardFilteringManager();

    std::optional<CardRecordList> ApplyQueryCardRecordList(const QueryData& queryData,
                                                           const CardRecordList& unfilteredCards) override;
    std::optional<CardRecordList> ApplyQueryCardRecordList(const std::string& query,
                                                           const CardRecordList& unfilteredCards) override;
    /// The same for bare cars, for which nothing holds that only a card has: locks, fuses, upgrades to come.
    std::optional<CardDataList> ApplyQueryCardDataList(const std::string& query, const CardDataList& unfilteredCars);

    std::string GetLocalisedTokenString(const std::string& query) override;
    std::shared_ptr<FilterGroupTreeNode> GetLocalisedFilterGroups(const std::string& query) override;

    /// ("tier"="1"|"tier"="2")&("drivetype"="RWD"): any value of a keyword, and all keywords. What the player has typed
    /// loses the characters that would rewrite the query; a search that is empty then is left out.
    static std::string CreateQueryStringFromData(const QueryData& queryData);

private:
    CardFilteringQueryController m_pipeline;
    Use<ILocalisationService> m_localisationService;
    Use<ICarWishlistService> m_wishlistService;
};

}  // namespace gridlane
