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

    /// The lowest pitch of the upper recording of each pair, for the three sets. The fourth row is its highest pitch
    /// off load.
    static constexpr std::array<std::array<float, 5>, 4> m_defaultPitches{{{0.64f, 0.85f, 0.76f, 0.79f, 0.83f},
                                                                           {0.66f, 0.97f, 0.87f, 0.87f, 0.90f},
                                                                           {0.65f, 0.85f, 0.85f, 0.79f, 1.00f},
                                                                           {1.02f, 1.16f, 1.22f, 1.18f, 1.09f}}};
    static constexpr float m_defaultDelay = 3;
    static constexpr float m_defaultWet = 3;

    static std::string PitchKey(int set, int pair) { return fmt::format("{}{}_{}", k_pitchKey, set, pair); }
    static float StartPitch(int set, int pair) {
        return Preferences::GetFloat(PitchKey(set, pair), m_defaultPitches.at(set).at(pair));
    }
    static float StopPitch(int set, int pair) { return set == 1 ? m_defaultPitches[3].at(pair) : 1; }
    static float Delay() { return Preferences::GetFloat(k_delayKey, m_defaultDelay); }
    static float Wet() { return Preferences::GetFloat(k_reverbKey, m_defaultWet); }
};

}  // namespace gridlane
