// Volumes that many sources follow at once.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/describe.h"

namespace engine {

/// An asset: {"type": "SoundMixer", "volumes": [["MusicVolume", 0], ["SFXVolume", 0]]}. Its volumes are in decibels: 0
/// leaves a sound as it is, -80 and less is silence.
class SoundMixer : public Object {
    DESCRIBE(SoundMixer, Object, name, volumes)
public:
    struct Volume {
        std::string name{};
        float decibels = 0;
        MEMBERS(Volume, name, decibels)
    };

    std::string name;

    /// Returns false when the mixer has no such volume.
    bool Set(std::string_view volume, float decibels);
    /// The volume in decibels; 0 for one that the mixer doesn't have.
    float Get(std::string_view volume) const;
    /// The same volume as a factor, by which that of a sound is multiplied.
    float Factor(std::string_view volume) const;

private:
    std::vector<Volume> volumes;
};

}  // namespace engine
