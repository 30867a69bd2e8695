// The sound of an engine, mixed from several recordings at different speeds.
#pragma once

#include "engine/animation/curve.h"
#include "features/race_view/sound/damped_audio_source.h"

namespace gridlane {

/// The echo of the engine from the surroundings, which comes a little later.
struct AmbientModule {
    OptionalRef<SceneObject> m_ambRoot{};
    float m_ambDelay = 2;
    Curve m_ambRpmVolume = Curve::Constant(1);
    Curve m_ambLoadVolume = Curve::Constant(1);
    MEMBERS(AmbientModule, m_ambRoot, m_ambDelay, m_ambRpmVolume, m_ambLoadVolume)
};

/// The revs go from 0 to 1, and are divided into one band for each recording. A recording is loudest in the middle of
/// its band, and from there blends into its neighbours. There are up to three sets of recordings, which are the
/// children of three objects: one for an engine under load, which is louder when the revs rise, one for falling revs,
/// and one for the ambience.
class EngineAudio : public Component {
    DESCRIBE(EngineAudio, Component, m_rpm, m_gearing, m_onRoot, m_offRoot, m_ambientModule, Volume, WetFactor, SetRpm)
public:
    float Volume = 1;
    float WetFactor = 1;  // the volume of the ambience

    float Rpm() const { return m_rpm; }
    void SetRpm(float rpm) { m_rpm = std::clamp(rpm, 0.f, 1.f); }
    /// From 0 to 1. The gearing turns it into revs.
    float Speed() const { return m_speed; }
    void SetSpeed(float speed);
    float Delay() const { return m_ambientModule.m_ambDelay; }
    void SetDelay(float delay) { m_ambientModule.m_ambDelay = delay; }
    /// The value is 0.5 while the revs are steady.
    float EngineLoad() const { return m_load; }

protected:
    void OnEnabled() override;
    void OnFirstFrame() override { Setup(); }
    void OnFrame() override;

private:
    using Recordings = std::vector<Ref<DampedAudioSource>>;
    static constexpr int k_bufferSize = 25;

    void Setup();
    /// Returns an empty set, and logs an error, unless there are as many recordings as in the set under load.
    Recordings MatchingSet(const SceneObject& root, std::string_view error) const;
    /// Returns how much the set under load contributes.
    float UpdateLoad();
    void UpdateAmbientRpm();
    static void Mix(const Recordings& recordings, float rpm, float volume);

    float m_rpm = 0;
    Curve m_gearing = Curve::Line(0, 1);
    Ref<SceneObject> m_onRoot;
    OptionalRef<SceneObject> m_offRoot;
    AmbientModule m_ambientModule;

    Recordings m_onSources;
    Recordings m_offSources;
    Recordings m_ambSources;
    bool m_isSetup = false;
    float m_speed = 0;
    float m_dampedRpm = 0;
    float m_load = 0.5f;
    float m_sampleDelta = 0.1f;
    float m_ambRpm = 0;
    std::array<float, k_bufferSize> m_buffer{};  // the revs in the last few moments
    int m_bufferIndex = 0;                       // where the next value is stored
};

}  // namespace gridlane
