// The sound or music that an audio event asks for.
#pragma once

#include <string>

#include "engine/core/param.h"

namespace gridlane {

/// Most senders route only a name. They route these parameters when volume or pitch differ from the clip's own.
struct AudioEventParams {
    std::string m_id;  // a SoundClipName or MusicClipName as text; empty asks for nothing
    float m_volume = 1;
    float m_pitch = 1;

    /// Reads the parameter of an event: nothing, a SoundClipName, a text or AudioEventParams. Raises
    /// std::invalid_argument for anything else.
    static AudioEventParams Of(const Param& parameter);
};

}  // namespace gridlane
