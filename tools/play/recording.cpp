/*
 * Writes the samples that the sound device delivers into a WAV file and, beside it, a CSV file of
 * timed events. The constructor opens both files, writes a provisional header and only then asks
 * for samples. With each block, OnFrame first counts its bytes and then compares the sources that
 * play now with those of the block before. That byte count is also the clock for every note. The
 * destructor stops the samples before it goes back to write the header with the final size.
 */
#include "tools/play/recording.h"

#include "contracts/audio/audio_event_code.h"
#include "contracts/audio/audio_event_params.h"
#include "engine/scene/scene.h"
#include "engine/sound/sound_device.h"
#include "engine/sound/spectrum.h"
#include "features/race_view/challenge_renderer.h"

namespace gridlane {

namespace {

constexpr uint32_t kRate = static_cast<uint32_t>(Spectrum::kRate);
constexpr uint32_t kBytesPerMoment = 4;  // two channels with 16 bits each

}  // namespace

Recording::Recording(const std::filesystem::path& file) {
    // A folder that can't be made shows up below, when the files fail to open. The absolute path
    // gives even a bare file name a parent folder.
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::absolute(file).parent_path(), ignored);
    m_sound.open(file, std::ios::binary);
    m_notes.open(std::filesystem::path(file).replace_extension(".csv"));
    if (!m_sound || !m_notes) {
        throw std::invalid_argument(file.string() + " can't be written");
    }
    // The size is still 0 here. This reserves the 44 bytes that the destructor writes over.
    WriteHeader();
    m_subscriptions.Listen(this, {AudioEventCode::Play_OneShotSound}, &Recording::OnSoundWanted);
    SoundDevice::Record([this](std::span<const int16_t> samples) { OnFrame(samples); });
}

Recording::~Recording() {
    // Has to come first: the callback holds `this`, and samples that arrived after the seek would
    // land on the header.
    SoundDevice::Record(nullptr);
    m_sound.seekp(0);
    WriteHeader();
}

void Recording::WriteHeader() {
    auto write = [this](std::string_view name, std::initializer_list<uint32_t> figures) {
        m_sound << name;
        for (uint32_t figure : figures) {
            m_sound.write(reinterpret_cast<const char*>(&figure), sizeof(figure));
        }
    };
    constexpr uint32_t kPlainSamples = 1;
    // The size that follows leaves out these first 8 bytes of the file: 44 bytes of header less 8
    // make 36.
    write("RIFF", {m_sampleBytes + 36});
    // Some figures hold two fields of 16 bits, the lower one first: 1 | 2 << 16 is format 1 with 2
    // channels, 4 | 16 << 16 is 4 bytes a moment with 16 bits a sample.
    write("WAVEfmt ", {16, kPlainSamples | 2 << 16, kRate, kRate * kBytesPerMoment, kBytesPerMoment | 16 << 16});
    write("data", {m_sampleBytes});
}

void Recording::OnFrame(std::span<const int16_t> samples) {
    m_sound.write(reinterpret_cast<const char*>(samples.data()), static_cast<std::streamsize>(samples.size_bytes()));
    // Counted before the notes are made, so they bear the time at the end of this block.
    m_sampleBytes += static_cast<uint32_t>(samples.size_bytes());
    NoteSources();
    NoteSpeed();
}

void Recording::OnSoundWanted(const Param& parameter) {
    Note("wants", AudioEventParams::Of(parameter).m_id, 0);
}

/// A source moves only from the second frame on, so one that was begun again stands at its start.
void Recording::NoteSources() {
    std::map<const SoundSource*, Playing> playing;
    for (const Ref<SoundSource>& source : Scene::FindAll<SoundSource>(Inactive::Skip)) {
        if (source->IsPlaying()) {
            playing[source.Get()] = {source->Clip()->name, source->Position()};
        }
    }
    // A clip that doesn't loop and falls from 1.2 back to 0 was begun again, so it gives an end
    // and a beginning. From 0 to 0 it has merely not moved yet, and a loop may return to 0 by
    // itself.
    auto goesOn = [](const Playing& before, const Playing& now, bool loops) {
        return before.clip == now.clip && (loops || now.position > 0 || before.position == 0);
    };
    for (const auto& [source, before] : m_playing) {
        auto now = playing.find(source);
        // The source is only asked whether it loops once it was found among those playing now; an
        // old pointer may no longer have an object behind it.
        if (now == playing.end() || !goesOn(before, now->second, source->Loops())) {
            Note("ends", before.clip, before.position);
        }
    }
    for (const auto& [source, now] : playing) {
        auto before = m_playing.find(source);
        if (before == m_playing.end() || !goesOn(before->second, now, source->Loops())) {
            Note("begins", now.clip, now.position);
        }
    }
    m_playing = std::move(playing);
}

void Recording::NoteSpeed() {
    Ref<ChallengeRenderer> race = Scene::Find<ChallengeRenderer>(Inactive::Skip);
    // Outside a race, or while the player's car has no marker, no speed is noted.
    if (race && race->CarOf(Racer::Player).Marker()) {
        Note("speed", "Player", race->CarOf(Racer::Player).Speed());
    }
}

void Recording::Note(std::string_view what, std::string_view name, float figure) {
    // The cast to double comes before the divisions, so fractions of a second survive. At a rate
    // of 48000, 96000 bytes would be 0.500 seconds.
    m_notes << fmt::format("{:.3f},{},{},{:.3f}\n", static_cast<double>(m_sampleBytes) / kBytesPerMoment / kRate, what,
                           name, figure);
}

}  // namespace gridlane
