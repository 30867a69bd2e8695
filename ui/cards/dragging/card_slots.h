// The slots of other screens on which a card of a grid or of the hand can be dropped.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/pointer.h"
#include "ui/cards/dragging/i_ui_card_drop_handler.h"

namespace gridlane {

class ICardFuseSlot;

/// The place beneath one race on the screen where all cards are set at once. It swaps cards with the hand.
class ICardPickSlot {
public:
    virtual ~ICardPickSlot() = default;
    virtual bool IsDisabled() const = 0;
    /// Null while it is empty.
    virtual std::shared_ptr<CardRecord> AttachedCard() const = 0;
    /// False when it refuses the card; then nothing has changed.
    virtual bool PerformDropCard(const std::shared_ptr<CardRecord>& card) = 0;
    /// Whether it stands out as the next one to fill.
    virtual void Enable(bool isEnabled) = 0;
};

/// The place for the card of the next race. A hand card that is dropped there stays in the hand, dimmed.
class IChallengeCardSlot {
public:
    virtual ~IChallengeCardSlot() = default;
};

/// For a slot's OnDrop: lets what was dragged drop its card there, if it can. DropCardOn<ICardFuseSlot>(*this, event).
template <class Slot>
void DropCardOn(Slot& slot, const PointerEvent& event) {
    if (auto source = event.dragged ? event.dragged->Find<IUICardDropHandler<Slot>>() : nullptr) {
        source->OnCardDrop(slot);
    }
}

}  // namespace gridlane
