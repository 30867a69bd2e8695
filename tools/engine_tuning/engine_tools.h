// The panels of the scene "EngineTuning", on which the engine's sound is tuned by ear.
#pragma once

#include "engine/ui/drop_down.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "features/race_view/sound/engine_audio.h"
#include "tools/engine_tuning/audio_clip_spectrum.h"

namespace gridlane {

/// Shows one of the three panels, and applies the stored values to the engine.
class UIEngineMenuTool : public Component {
    DESCRIBE(UIEngineMenuTool, Component, m_dropdown, m_block1, m_block2, m_block3, m_engineAudio, m_audioRootObjects,
             OnMenuSet)
public:
    void OnMenuSet(int panel);

protected:
    void OnEnabled() override { ApplyEngineSettings(); }
    void OnFirstFrame() override;

private:
    void ApplyEngineSettings() const;

    Ref<DropDown> m_dropdown;
    std::vector<Ref<SceneObject>> m_block1;
    std::vector<Ref<SceneObject>> m_block2;
    std::vector<Ref<SceneObject>> m_block3;
    OptionalRef<EngineAudio> m_engineAudio;
    std::vector<Ref<SceneObject>> m_audioRootObjects;  // one for each of the three sets
};

/// Plays two neighbouring recordings together, so that the upper one can be lowered until both agree.
class UIEnginePitchTool : public Component {
    DESCRIBE(UIEnginePitchTool, Component, m_audio1, m_audio2, m_onClips, m_offClips, m_ambClips, m_pitchText,
             m_clipText, m_clipName1, m_clipName2, m_pitchSlider, m_clipSlider, m_selectionGlows, OnSetClipType,
             OnSetClipIndex, OnPitchChanged, OnSetPitch, EnableClip1, EnableClip2)
public:
    void OnSetClipType(int type);
    void OnSetClipIndex(float value);
    void OnPitchChanged(float pitch);
    /// Stores the chosen pitch.
    void OnSetPitch();
    void EnableClip1(bool enable) { m_audio1->SetEnabled(enable); }
    void EnableClip2(bool enable) { m_audio2->SetEnabled(enable); }

protected:
    void OnFirstFrame() override { OnSetClipType(0); }

private:
    using Clips = std::vector<std::shared_ptr<SoundClip>>;

    const Clips& TargetClips() const { return m_clipType == 2 ? m_ambClips : m_clipType == 1 ? m_offClips : m_onClips; }
    void GetPitch();

    Ref<SoundSource> m_audio1;
    Ref<SoundSource> m_audio2;
    Clips m_onClips;
    Clips m_offClips;
    Clips m_ambClips;
    Ref<Label> m_pitchText;
    Ref<Label> m_clipText;
    Ref<Label> m_clipName1;
    Ref<Label> m_clipName2;
    Ref<Slider> m_pitchSlider;
    Ref<Slider> m_clipSlider;
    std::vector<Ref<SceneObject>> m_selectionGlows;  // one for each set
    int m_clipType = 0;
    int m_clipIndex = 0;
};

/// Sets the delay and the strength of the ambience. They take effect when the next panel is chosen.
class UIEngineReverbTool : public Component {
    DESCRIBE(UIEngineReverbTool, Component, m_delaySlider, m_wetSlider, m_delayText, m_wetText, OnSetDelay, OnSetWet)
public:
    void OnSetDelay(float delay);
    void OnSetWet(float wet);

protected:
    void OnFirstFrame() override;

private:
    Ref<Slider> m_delaySlider;
    Ref<Slider> m_wetSlider;
    Ref<Label> m_delayText;
    Ref<Label> m_wetText;
};

/// Plays the whole engine, with the recordings under load on one ear and those off load on the other.
class UIEnginePreviewTool : public Component {
    DESCRIBE(UIEnginePreviewTool, Component, m_engineAudio, m_audioSources, m_swapButton, m_splitButtonText, m_rpmText,
             m_splitSpectrum, OnSplitCombineButton, OnSwap, OnRPMChanged, OnAudioToggled, OnResetAllButton)
public:
    void OnSplitCombineButton();
    void OnSwap();
    void OnRPMChanged(float rpm);
    /// Changes the revs a little, which starts all recordings.
    void OnAudioToggled() { m_engineAudio->SetRpm(m_engineAudio->Rpm() + 0.001f); }
    void OnResetAllButton();

protected:
    void OnFirstFrame() override { Pan(); }

private:
    void Pan() const;

    Ref<EngineAudio> m_engineAudio;
    std::vector<Ref<SceneObject>> m_audioSources;  // the parents of the two sets
    Ref<Button> m_swapButton;
    Ref<Label> m_splitButtonText;
    Ref<Label> m_rpmText;
    Ref<AudioClipSpectrum> m_splitSpectrum;
    bool m_isSplit = true;
    bool m_isSwapped = true;
};

}  // namespace gridlane
