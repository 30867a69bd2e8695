/*
 * Each opening clears the player's earlier answer. Asking for suitable cars sets it again before
 * the popup closes, so the flag can be read afterwards.
 */
#include "features/card_care/notices/ui_not_eligible_popup.h"

#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/i_screen_manager.h"
#include "foundation/events/event_router.h"
#include "platform/audio/play_sound.h"

namespace gridlane {

DESCRIBED(UINotEligiblePopup)

void UINotEligiblePopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    PlaySound(SoundClipName::Message);
    m_areFittingCarsWanted = false;
    // The button needs a deck-picking screen on top. Over another kind of screen As gives null and
    // the button is hidden.
    m_showCarsButton->SetActive(m_screenManager->TopScreen().As<IPickPlayerDeckScreen>());
}

void UINotEligiblePopup::OnShowCarsClicked() {
    m_areFittingCarsWanted = true;
    ClosePopup();
}

void UINotEligiblePopup::OnOpenStoreClicked() {
    // Only asks for the store; this handler does not close the popup itself.
    Route(GameEventCode::Store_RequestStoreScreen);
}

void UINotEligiblePopup::OnCloseClicked() {
    PlaySound(SoundClipName::ButtonBack);
    ClosePopup();
}

}  // namespace gridlane
