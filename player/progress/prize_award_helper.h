// Shows the player prizes that the server has granted: first the single ones, then the pack.
#pragma once

#include <functional>

#include "contracts/cards/card_fwd.h"
#include "engine/core/describe.h"
#include "match/prizes/prize_utils.h"

namespace gridlane {

class ICardAwardPopups;
class ICardPackPopups;
class IInventoryService;

/// Create and inject one where you need it; you needn't keep it. `source` is for the analytics. `finish` is optional.
/// It is called when the last popup has closed, or at once when there is nothing to show.
class PrizeAwardHelper : public Object {
    DESCRIBE(PrizeAwardHelper, Object, m_cardAwardPopups, m_cardPackPopups, m_inventoryService)
public:
    using Finish = std::function<void()>;

    void AwardPrizes(const std::string& source, const std::shared_ptr<CardPackData>& pack,
                     const CardRecordList& packCards, Finish finish);
    void AwardPrizes(const std::string& source, const CardRecordList& packCards, const CardRecordList& singleCards,
                     const EventPrizes& prizes, Finish finish);
    /// Cards in `prizeCards` whose car isn't a prize of its own belong to the pack.
    void AwardPrizes(const std::string& source, CardRecordList prizeCards, const EventPrizes& prizes, Finish finish);

    /// Only opens the popup, and reports nothing to the analytics.
    void FirePrizeCardPackAward(const std::string& source, Finish finish, const std::shared_ptr<CardPackData>& pack,
                                const CardRecordList& packCards);
    void TrySendInventoryGainFromPackAnalytics(const std::string& source, const CardPackData* pack) const;

    static bool RequiresIndividualCardAwardPopup(const EventPrizes& prizes);
    static bool RequiresCardPackAwardPopup(const EventPrizes& prizes);

private:
    void SendMultiplePrizeAnalytics(const std::string& source, const EventPrizes& prizes,
                                    const CardRecordList& singleCards) const;
    void SendPackAnalytics(const std::string& source, const std::shared_ptr<CardPackData>& pack) const;

    Use<ICardAwardPopups> m_cardAwardPopups;
    Use<ICardPackPopups> m_cardPackPopups;
    Use<IInventoryService> m_inventoryService;
};

}  // namespace gridlane
