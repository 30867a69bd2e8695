// The short way to ask for a sound of the interface.
#pragma once

#include "foundation/events/event_router.h"
#include "race_view/audio_event_code.h"

namespace gridlane {

inline void PlaySound(SoundClipName sound) {
    EventRouter::Global().RouteEvent(AudioEventCode::Play_OneShotSound, sound);
}

}  // namespace gridlane
