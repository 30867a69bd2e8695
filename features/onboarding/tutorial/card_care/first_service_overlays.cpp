/*
 * Guides the player through a first service with two overlays, one on the deck screen and one on
 * the card popup. The first finds a card that needs service and offers a tap that opens its popup;
 * the second asks for a tap there, routes the service request and closes the popup. They share no
 * fields: the first follows the outcome by polling the card record.
 */
#include "features/onboarding/tutorial/card_care/first_service_overlays.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/onboarding/guides/hand_screen.h"
#include "features/onboarding/tutorial/tutorial_manager.h"
#include "foundation/log/debug_utils.h"
#include "match/engine/hand.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

DESCRIBED(UIPickPlayerDeckScreenFirstServiceCardTutorialOverlay)
DESCRIBED(UICardInfoPopupFirstServiceCardTutorialOverlay)

Routine UIPickPlayerDeckScreenFirstServiceCardTutorialOverlay::Script() {
    // Empty slots give a null card and are skipped. The first hit in slot order wins: if slots 1
    // and 3 need service, slot 1 is offered and slot 3 isn't looked at.
    for (int slot = 0; slot < Hand::k_maxHandSize; ++slot) {
        std::shared_ptr<CardRecord> card = m_matchEngine->PlayerHand()->GetCardRecord(slot);
        if (card && card->RequiresService()) {
            FoldPreviewAway(*ParentScreen());
            OfferTap(
                0, [this, slot] { m_screenManager->Open<UICardInfoPopup>(HandCard(slot).Card()); },
                HandCard(slot).Owner());
            // The lambda holds its own shared pointer, so the record stays alive and remains the
            // one polled even if the hand changes in the meantime.
            AWAIT(Until([card] { return !card->RequiresService(); }));
            EndUntold();
            co_return;
        }
    }
    DebugUtils::LogError(
        this, "UIPickPlayerDeckScreenFirstServiceCardTutorialOverlay:OnRefreshContent - no cards require servicing!",
        "OnRefreshContent");
    EndUntold();
}

/// The car has recovered by itself, which has taught the player nothing: the next tired car will.
void UIPickPlayerDeckScreenFirstServiceCardTutorialOverlay::EndUntold() {
    Game::TutorialManager()->TakeBack(LastStory());
}

Routine UICardInfoPopupFirstServiceCardTutorialOverlay::Script() {
    auto& popup = Parent<UICardInfoPopup>();
    if (!popup.Card()->IsServiceCard()) {
        StandBack();
        co_return;
    }
    AWAIT(AskForTap(0));
    Route(UIEventCode::Card_Service, popup.Card());
    popup.ClosePopup();
}

}  // namespace gridlane
