// The sounds that belong to a feature.
#pragma once

#include <vector>

#include "platform/audio/audio_resource.h"

namespace gridlane {

/// Authored in data/assets/sounds/, a file for each feature. The audio manager adds them all to its own.
class SoundTable : public Object {
    DESCRIBE(SoundTable, Object, m_soundClips)
public:
    /// The sounds of all features.
    static std::vector<AudioClipDescription> AllClips();

private:
    std::vector<AudioClipDescription> m_soundClips;
};

}  // namespace gridlane
