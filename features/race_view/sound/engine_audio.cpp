/*
 * Blends sets of engine recordings by revs and load. Setup collects the sets, and OnFrame then
 * gives every recording a volume and a pitch through Mix. The load comes from comparing the revs
 * with a damped copy of them, and the ambience follows revs from a ring buffer. SetRpm and
 * SetSpeed just store values, which are heard from the next OnFrame on.
 */
#include "features/race_view/sound/engine_audio.h"

#include "foundation/log/debug_utils.h"
#include "foundation/maths/curve_utils.h"

namespace gridlane {

DESCRIBED(EngineAudio)

namespace {

constexpr float k_loadScale = 4.757f;
constexpr float k_loadSmoothing = 0.25f;
constexpr float k_rpmSmoothing = 0.5f;
constexpr float k_ambSmoothing = 0.125f;

std::vector<Ref<DampedAudioSource>> RecordingsBelow(const SceneObject& root) {
    std::vector<Ref<DampedAudioSource>> recordings;
    for (const SceneObject* child : root.Children()) {
        // The order of the children decides which band each recording gets, and an inactive child
        // leaves no gap, so the bands become wider.
        if (Ref<DampedAudioSource> recording = child->Find<DampedAudioSource>(); recording && child->IsActiveSelf()) {
            recordings.push_back(recording);
        }
    }
    return recordings;
}

void Follow(float& value, float target, float seconds) {
    // The clamp prevents overshooting in a long frame: 0.1 s of 0.5 s covers a fifth of the way,
    // but 0.6 s just reaches the target.
    value += (target - value) * std::clamp(Clock::FrameTime() / seconds, 0.f, 1.f);
}

}  // namespace

void EngineAudio::SetSpeed(float speed) {
    m_speed = std::clamp(speed, 0.f, 1.f);
    SetRpm(m_gearing.At(m_speed));
}

void EngineAudio::OnEnabled() {
    if (m_isSetup) {
        Setup();
    }
}

void EngineAudio::Setup() {
    // This set comes first, because MatchingSet compares the others with its size.
    m_onSources = RecordingsBelow(*m_onRoot);
    m_offSources = m_ambSources = {};
    if (m_offRoot && m_offRoot->IsActiveSelf()) {
        m_offSources = MatchingSet(*m_offRoot, "ERROR! Offload Disabled! On and off clip count must be the same! ");
    }
    if (const Ref<SceneObject>& root = m_ambientModule.m_ambRoot; root && root->IsActiveInHierarchy()) {
        m_ambSources = MatchingSet(*root, "ERROR! Ambient Disabled! On and ambient clip count must be the same! ");
        m_sampleDelta = std::max(k_bufferSize / Delay(), 1.f / 30);
    }
    m_isSetup = true;
}

EngineAudio::Recordings EngineAudio::MatchingSet(const SceneObject& root, std::string_view error) const {
    Recordings recordings = RecordingsBelow(root);
    if (!recordings.empty() && recordings.size() != m_onSources.size()) {
        DebugUtils::LogError(this, fmt::format("{}{} != {}", error, m_onSources.size(), recordings.size()), "Setup");
        return {};
    }
    return recordings;
}

void EngineAudio::OnFrame() {
    // Without a set for falling revs, the set under load plays at full volume, and m_load keeps
    // its last value for the ambience.
    float underLoad = m_offSources.empty() ? 1 : UpdateLoad();
    Mix(m_onSources, m_rpm, Volume * underLoad);
    Mix(m_offSources, m_rpm, Volume * (1 - underLoad));
    if (!m_ambSources.empty()) {
        UpdateAmbientRpm();
        float share = m_ambientModule.m_ambLoadVolume.At(m_load) * m_ambientModule.m_ambRpmVolume.At(m_ambRpm);
        Mix(m_ambSources, m_ambRpm, share * WetFactor * Volume);
    }
}

float EngineAudio::UpdateLoad() {
    Follow(m_dampedRpm, m_rpm, k_rpmSmoothing);
    m_load = std::clamp((m_rpm - m_dampedRpm) * k_loadScale + 0.5f, 0.f, 1.f);
    // Revs of 0.6 against a damped 0.55 give a load of 0.74, which is drawn in to 0.56 here. The
    // input stays within 0.375 to 0.625, so the balance between the sets shifts only moderately.
    return CurveUtils::SineInOut(0.5f + (m_load - 0.5f) * k_loadSmoothing);
}

void EngineAudio::UpdateAmbientRpm() {
    m_buffer[m_bufferIndex] = m_rpm;
    m_bufferIndex = (m_bufferIndex + 1) % k_bufferSize;
    // With `back` at 1, this is the newest sample; at 0, it is the oldest.
    auto back = static_cast<int>(std::lrint(std::max(Delay(), 0.f) / m_sampleDelta) % k_bufferSize);
    // Adding the size keeps the index from becoming negative: 2 - 5 + 25 is slot 22.
    Follow(m_ambRpm, m_buffer[(m_bufferIndex - back + k_bufferSize) % k_bufferSize], k_ambSmoothing);
}

void EngineAudio::Mix(const Recordings& recordings, float rpm, float volume) {
    for (size_t i = 0; i < recordings.size(); ++i) {
        float inBand = rpm * static_cast<float>(recordings.size()) - static_cast<float>(i);
        // The outer half of the first and the last band has nothing to blend with, so the weight
        // stays 1 there. With four recordings at 0.3 revs, the first two are 0.7 and 0.3 from the
        // middles of their bands, so the second is louder; the others get 0.
        bool hasNeighbour = inBand > 0.5f ? i + 1 < recordings.size() : i > 0;
        float weight = hasNeighbour ? 1 - CurveUtils::SineInOut(std::min(std::abs(inBand - 0.5f), 1.f)) : 1;
        recordings[i]->SetVolume(volume * weight);
        recordings[i]->SetPitchFactor(inBand);
    }
}

}  // namespace gridlane
