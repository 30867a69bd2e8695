// Shows the player a list of prizes that the server has given: single ones first, then the pack.
#pragma once

#include <functional>

#include "contracts/cards/card_fwd.h"
#include "engine/core/describe.h"
#include "match/prizes/prize_utils.h"

namespace gridlane {

class ICardAwardPopups;
class ICardPackPopups;
class IInventoryService;

/// Made and injected by whoever needs it, who need not keep it. `source` is for the analytics. `finish` may be missing;
/// it runs when the last popup has closed, and at once when there is nothing to show.
class PrizeAwardHelper : public Object {
    DESCRIBE(PrizeAwardHelper, Object, m_cardAwardPopups, m_cardPackPopups, m_inventoryService)
public:
    using Finish = std::function<void()>;

    void AwardPrizes(const std::string& source, const std::shared_ptr<CardPackData>& pack,
                     const CardRecordList& packCards, Finish finish);
    void AwardPrizes(const std::string& source, const CardRecordList& packCards, const CardRecordList& singleCards,
                     const EventPrizes& prizes, Finish finish);
    /// Of these cards, those that no prize names by its car are the pack's.
    void AwardPrizes(const std::string& source, CardRecordList prizeCards, const EventPrizes& prizes, Finish finish);

    /// Only the popup, without analytics.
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
