// Keeps what a journey sounds like, for tools/sounds/measure_sounds.py.
#pragma once

#include <cstdint>
#include <filesystem>
#include <fstream>
#include <map>
#include <span>

#include "engine/sound/sound_source.h"
#include "foundation/events/event_router.h"

namespace gridlane {

/// Writes NAME.wav, just as the player would hear it, and beside it NAME.csv. That has a line for each thing that a
/// measurement needs to know, with its second in the sound and a figure:
///
///   12.350,wants,Rare,0           a sound of the interface that the game asks for
///   12.350,begins,TierRare,0      a clip begins, at that second of itself
///   13.850,ends,TierRare,0
///   31.017,speed,Player,27.6      of the player's car, in metres a second; only in a race
class Recording : public Object {
public:
    explicit Recording(const std::filesystem::path& file);
    ~Recording() override;

private:
    void OnSoundWanted(const Param& parameter);
    void OnFrame(std::span<const int16_t> samples);
    void NoteSources();
    void NoteSpeed();
    void Note(std::string_view what, std::string_view name, float figure);
    void WriteHeader();

    struct Playing {
        std::string clip;
        float position;  // in its clip, in seconds
    };

    std::ofstream m_sound;
    std::ofstream m_notes;
    uint32_t m_sampleBytes = 0;
    std::map<const SoundSource*, Playing> m_playing;
    Subscriptions m_subscriptions;
};

}  // namespace gridlane
