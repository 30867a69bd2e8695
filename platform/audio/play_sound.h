// The short way to ask for a sound of the interface. Buttons and toggles play their click by themselves.
#pragma once

#include "contracts/audio/audio_event_code.h"
#include "foundation/events/event_router.h"

namespace gridlane {

inline void PlaySound(SoundClipName sound) {
    Route(AudioEventCode::Play_OneShotSound, sound);
}

}  // namespace gridlane
