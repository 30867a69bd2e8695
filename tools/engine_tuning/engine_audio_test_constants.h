// The keys under which the engine's sound panels store their values, and the defaults until they do.
#pragma once

#include "engine/core/preferences.h"

namespace gridlane {

/// The sets of recordings are 0 (under load), 1 (off load) and 2 (ambient). Pair c is the change from recording c to
/// the next.
struct EngineAudioTestConstants {
    static constexpr const char* k_prefKey = "TestEngineMenu";
    static constexpr const char* k_pitchKey = "TestPitchV8";
    static constexpr const char* k_reverbKey = "TestReverbV8";
    static constexpr const char* k_delayKey = "TestDelayV8";

    /// The lowest pitch of the upper recording of each pair. All sets share them, so that they play the same tone.
    static constexpr std::array<float, 5> m_defaultPitches{0.64f, 0.85f, 0.76f, 0.79f, 0.83f};
    static constexpr float m_defaultDelay = 3;
    static constexpr float m_defaultWet = 3;

    static std::string PitchKey(int set, int pair) { return fmt::format("{}{}_{}", k_pitchKey, set, pair); }
    static float StartPitch(int set, int pair) {
        return Preferences::GetFloat(PitchKey(set, pair), m_defaultPitches.at(pair));
    }
    static float Delay() { return Preferences::GetFloat(k_delayKey, m_defaultDelay); }
    static float Wet() { return Preferences::GetFloat(k_reverbKey, m_defaultWet); }
};

}  // namespace gridlane
