// Draws how loud each frequency is, as a line.
#pragma once

#include "engine/sound/sound_source.h"
#include "engine/ui/graphic.h"

namespace gridlane {

/// It listens to the sound source of the same object, or to everything that is played if there is none. The line begins
/// at its object's pivot.
class AudioClipSpectrum : public Graphic {
    DESCRIBE(AudioClipSpectrum, Graphic, m_color, m_scale, m_channel, m_damping)
public:
    std::shared_ptr<SoundClip> AudioClip() const;
    /// Plays the clip.
    void SetAudioClip(std::shared_ptr<SoundClip> clip) const;

protected:
    void OnFrame() override;
    void Build(QuadList& quads) override;

private:
    static constexpr size_t kBins = 4096;

    Color m_color{0, 1, 0};
    glm::vec2 m_scale{1};  // the width of the whole line, and the height of the loudest sound
    int m_channel = 0;
    float m_damping = 0.1f;  // in seconds
    std::vector<float> m_spectrum = std::vector<float>(kBins);
    std::vector<float> m_dampedSpectrum = std::vector<float>(kBins);
};

}  // namespace gridlane
