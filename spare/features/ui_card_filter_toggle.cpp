/*
 * Plays a sound when the switch changes, with one sound for on and another for off.
 */
#include "spare/features/ui_card_filter_toggle.h"

#include "platform/audio/play_sound.h"

namespace gridlane {

DESCRIBED(UICardFilterToggle)

void UICardFilterToggle::SetIsOn(bool isOn) {
    // Stored first, so that OnValueChanged finds no difference if the toggle reports this change.
    m_isOn = isOn;
    m_toggle->SetOn(isOn);
}

void UICardFilterToggle::OnValueChanged(bool isOn) {
    if (std::exchange(m_isOn, isOn) != isOn) {
        PlaySound(isOn ? SoundClipName::ButtonForward : SoundClipName::ButtonBack);
    }
}

}  // namespace gridlane
