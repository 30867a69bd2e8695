// The sound of an engine, mixed from recordings of it at several speeds.
#pragma once

#include "engine/animation/curve.h"
#include "features/race_view/sound/damped_audio_source.h"

namespace gridlane {

/// The engine as it comes back from the surroundings, a little later.
struct AmbientModule {
    OptionalRef<SceneObject> m_ambRoot{};
    float m_ambDelay = 2;
    Curve m_ambRpmVolume = Curve::Constant(1);
    Curve m_ambLoadVolume = Curve::Constant(1);
    MEMBERS(AmbientModule, m_ambRoot, m_ambDelay, m_ambRpmVolume, m_ambLoadVolume)
};

/// The revs, from 0 to 1, are divided into a band for each recording. A recording is loudest in the middle of its band
/// and hands over to its neighbours from there. There are up to three sets of them, the children of three objects:
/// under load, which rising revs favour; off load, for falling ones; and the ambience.
class EngineAudio : public Component {
    DESCRIBE(EngineAudio, Component, m_rpm, m_gearing, m_onRoot, m_offRoot, m_ambientModule, Volume, WetFactor, SetRpm)
public:
    float Volume = 1;
    float WetFactor = 1;  // of the ambience

    float Rpm() const { return m_rpm; }
    void SetRpm(float rpm) { m_rpm = std::clamp(rpm, 0.f, 1.f); }
    /// From 0 to 1; the gearing makes revs of it.
    float Speed() const { return m_speed; }
    void SetSpeed(float speed);
    float Delay() const { return m_ambientModule.m_ambDelay; }
    void SetDelay(float delay) { m_ambientModule.m_ambDelay = delay; }
    /// 0.5 at steady revs.
    float EngineLoad() const { return m_load; }

protected:
    void OnEnabled() override;
    void OnFirstFrame() override { Setup(); }
    void OnFrame() override;

private:
    using Recordings = std::vector<Ref<DampedAudioSource>>;
    static constexpr int k_bufferSize = 25;

    void Setup();
    /// None unless there are as many as under load.
    Recordings MatchingSet(const SceneObject& root, std::string_view error) const;
    /// The share of the set under load.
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
    std::array<float, k_bufferSize> m_buffer{};  // the revs of the last frames
    int m_bufferIndex = 0;                       // where the next one goes
};

}  // namespace gridlane
