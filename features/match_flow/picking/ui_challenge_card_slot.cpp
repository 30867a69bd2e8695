/*
 * Turns the drop of a filled hand card into a Card_Dropped event that names this slot, and keeps
 * no card itself; a drag without a hand card, or with an empty one, does nothing.
 */
#include "features/match_flow/picking/ui_challenge_card_slot.h"

#include "cards/card_drop_data.h"
#include "contracts/ui/ui_event_code.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

DESCRIBED(UIChallengeCardSlot)

void UIChallengeCardSlot::OnDrop(PointerEvent& event) {
    Ref<UIHandCard> source = event.dragged ? event.dragged->Find<UIHandCard>() : nullptr;
    if (source && source->HasAttachedCard()) {
        Route(UIEventCode::Card_Dropped, std::make_shared<CardDropData>(*m_matchEngine, source->AttachedCard(), this));
    }
}

}  // namespace gridlane
