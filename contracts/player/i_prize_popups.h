// The popups that show the player what they have won, and hand its cards to the deck.
#pragma once

#include <functional>
#include <string>

#include "contracts/cards/card_fwd.h"
#include "foundation/injectable.h"

namespace gridlane {

class EventPrizeData;

/// Opens "CardAwardPopup" with its controller.
class ICardAwardPopups : public IInjectable {
public:
    /// `cards` has a record for each prize that is a card, in the order of the prizes.
    virtual void ShowCardAward(const std::vector<std::shared_ptr<EventPrizeData>>& prizes, const CardRecordList& cards,
                               std::function<void()> onClosed) = 0;
};

/// Opens the popup in which a pack is torn open, with its controller.
class ICardPackPopups : public IInjectable {
public:
    virtual void ShowCardPack(const std::shared_ptr<CardPackData>& pack, const std::string& source,
                              const CardRecordList& cards, std::function<void()> onClosed) = 0;
};

}  // namespace gridlane
