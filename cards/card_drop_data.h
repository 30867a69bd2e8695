// A card that was dropped on a slot, or taken out of it: UIEventCode::Card_Dropped and Card_Returned.
#pragma once

#include <memory>

#include "contracts/match/hand_owner.h"
#include "engine/core/object.h"

namespace gridlane {

class CardRecord;
class IMatchEngine;

class CardDropData : public Object {
public:
    /// Remembers which hand is selected in the match engine now, as the one that has changed.
    CardDropData(const IMatchEngine& matchEngine, std::shared_ptr<gridlane::CardRecord> card, Ref<Object> dropHandler);

    const std::shared_ptr<gridlane::CardRecord>& CardRecord() const { return m_cardRecord; }
    /// The slot that the card was dropped on or taken from.
    const Ref<Object>& DropHandler() const { return m_dropHandler; }
    /// The owner of the hand that has changed; none if that hand isn't remembered.
    const HandOwner& Owner() const { return m_owner; }

private:
    std::shared_ptr<gridlane::CardRecord> m_cardRecord;
    Ref<Object> m_dropHandler;
    HandOwner m_owner;
};

}  // namespace gridlane
