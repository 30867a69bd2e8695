#include "features/card_care/notices/ui_not_eligible_popup.h"

#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game_event_code.h"
#include "foundation/events/event_router.h"
#include "platform/audio/play_sound.h"

namespace gridlane {

DESCRIBED(UINotEligiblePopup)

void UINotEligiblePopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    PlaySound(SoundClipName::Message);
}

void UINotEligiblePopup::OnOpenStoreClicked() {
    Route(GameEventCode::Store_RequestStoreScreen);
}

void UINotEligiblePopup::OnCloseClicked() {
    PlaySound(SoundClipName::ButtonBack);
    ClosePopup();
}

}  // namespace gridlane
