// The slots on other screens where the player can drop a card from a grid or from the hand.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/pointer.h"
#include "ui/cards/dragging/i_ui_card_drop_handler.h"

namespace gridlane {

/// The slot of one race on the screen where the player assigns all cards at once. It swaps cards with the hand.
class ICardPickSlot {
public:
    virtual ~ICardPickSlot() = default;
    virtual bool IsDisabled() const = 0;
    /// Null while the slot is empty.
    virtual std::shared_ptr<CardRecord> AttachedCard() const = 0;
    /// Returns false if the slot refuses the card; nothing changes then.
    virtual bool PerformDropCard(const std::shared_ptr<CardRecord>& card) = 0;
    /// Highlights the slot as the next one to fill, or ends that.
    virtual void Enable(bool isEnabled) = 0;
};

/// The slot for the card of the next race. A card that is dropped there also stays in the hand, where it is dimmed.
class IChallengeCardSlot {
public:
    virtual ~IChallengeCardSlot() = default;
};

/// Call it from a slot's OnDrop: DropCardOn<ICardFuseSlot>(*this, event). It makes the dragged object drop its card on
/// the slot, if it can.
template <class Slot>
void DropCardOn(Slot& slot, const PointerEvent& event) {
    if (auto source = event.dragged ? event.dragged->Find<IUICardDropHandler<Slot>>() : nullptr) {
        source->OnCardDrop(slot);
    }
}

}  // namespace gridlane
