/*
 * Plays the message sound each time the popup's content is refreshed, after the base class has
 * done its part.
 */
#include "spare/features/event_information_popups.h"

#include "platform/audio/play_sound.h"

namespace gridlane {

DESCRIBED(UIEventMatchHistoryPopup)

void UIEventMatchHistoryPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    PlaySound(SoundClipName::Message);
}

}  // namespace gridlane
