/*
 * Checks sound sources by position, spectrum and recorded samples, for the greater part without a
 * sound device. Playback follows the engine's clock, so frames with a fixed length give exact
 * positions, and a clip ends in its time even when nothing can be heard. The clips are computed
 * sine tones, whose frequency and loudness are known. The last tests open real drivers of OpenAL,
 * one that is silent and one that writes a file, and choose them through environment variables
 * before the device is opened.
 */
#include "engine/sound/sound_source.h"

#include <unistd.h>

#include <cmath>
#include <filesystem>
#include <numbers>
#include <thread>

#include "engine/assets/assets.h"
#include "engine/assets/authored.h"
#include "engine/core/file.h"
#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/program/program.h"
#include "engine/program/test_frame.h"
#include "engine/sound/sound_device.h"
#include "engine/sound/spectrum.h"

namespace engine {
namespace {

// Returns a single-channel clip at full volume. The factor 32767 is the largest value of a sample,
// so the peaks do not overflow.
std::shared_ptr<SoundClip> Tone(float frequency, float seconds) {
    constexpr int kRate = 22050;
    std::vector<int16_t> samples(static_cast<size_t>(seconds * kRate));
    for (size_t i = 0; i < samples.size(); ++i) {
        float turn = 2 * std::numbers::pi_v<float> * frequency * static_cast<float>(i) / kRate;
        samples[i] = static_cast<int16_t>(32767 * std::sin(turn));
    }
    return std::make_shared<SoundClip>(kRate, 1, std::move(samples));
}

class SoundSourceTest : public testing::Test, protected TestFrame {
protected:
    SceneObject& object = SceneObject::Create("Source");
    SoundSource& source = object.AddComponent<SoundSource>();
};

TEST_F(SoundSourceTest, ClipEndsInItsTimeWithoutADevice) {
    source.Play();
    EXPECT_FALSE(source.IsPlaying()) << "there is no clip";
    source.SetClip(Tone(440, 1));
    source.SetPitch(2);
    source.Play();
    RunFrames(3, 0.2);
    EXPECT_TRUE(source.IsPlaying());
    // The sound begins with the first frame, so two of the three frames count: 2 * 0.2 s at pitch
    // 2 makes 0.8 s. One more frame passes the clip's end at 1 s.
    EXPECT_NEAR(source.Position(), 0.8f, 1e-3) << "it begins with the first of these frames";
    RunFrames(1, 0.2);
    EXPECT_FALSE(source.IsPlaying());
    source.SetLoops(true);
    source.Play();
    RunFrames(100, 0.2);
    EXPECT_TRUE(source.IsPlaying());
    // A new clip stops the old one, even one that loops.
    source.SetClip(Tone(100, 1));
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundSourceTest, PausedOrSwitchedOffItGoesOnWhereItWas) {
    source.SetClip(Tone(440, 1));
    source.Play();
    RunFrames(2, 0.25);
    source.Pause();
    EXPECT_FALSE(source.IsPlaying());
    // These frames last longer than the whole clip, so the position below proves that paused time
    // does not count.
    RunFrames(9, 0.25);
    source.Play();
    source.SetEnabled(false);
    EXPECT_FALSE(source.IsPlaying());
    RunFrames(9, 0.25);
    source.SetEnabled(true);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.Position(), 0.25f, 1e-3);
    Program::SetPaused(true);
    // Time that passes while the program is paused must not move the sound either. Of the two
    // frames that follow, the first resumes and the second adds 0.25 s.
    Clock::Advance(5);
    Program::SetPaused(false);
    RunFrames(2, 0.25);
    EXPECT_NEAR(source.Position(), 0.5f, 1e-3);
    source.Stop();
    source.Play();
    // Stop goes back to the beginning, unlike Pause.
    EXPECT_EQ(source.Position(), 0);
}

TEST_F(SoundSourceTest, SpectrumShowsWhatIsHeard) {
    auto mixer = std::make_shared<SoundMixer>();
    AuthoredReader("mixer").ReadFields(*mixer, ParseJson(R"({"volumes": [["SFXVolume", 0]]})"));
    EXPECT_TRUE(mixer->Set("SFXVolume", -20));
    // A name that the mixer's data does not list is refused.
    EXPECT_FALSE(mixer->Set("Other", -20));
    std::vector<float> bins(4096);
    size_t bin = 300;
    // Lies exactly on bin 300 of a transform of 8192 samples, so the tone does not spread over
    // distant bins. The clip has half this frequency, and the pitch of 2 doubles it.
    float frequency = static_cast<float>(bin) * Spectrum::kRate / 8192;
    source.SetClip(Tone(frequency / 2, 1));
    source.SetPitch(2);
    source.SetVolume(0.5f);
    source.SetMixer(mixer, "SFXVolume");
    source.Play();
    RunFrames(2, 0.3);
    SoundDevice::ReadSpectrum(bins, 0);
    // The volume 0.5 times -20 dB, which is a factor of 0.1, gives 0.05.
    EXPECT_NEAR(bins[bin], 0.05f, 0.002f);
    EXPECT_LT(*std::max_element(bins.begin() + 310, bins.end()), 0.001f);
    mixer->Set("SFXVolume", -80);
    source.ReadSpectrum(bins, 1);
    // By calculation, -80 dB would leave a tiny rest of the tone, but the lowest setting has to be
    // complete silence.
    EXPECT_EQ(bins[bin], 0);
}

TEST_F(SoundSourceTest, PlaysOnADevice) {
    // The last argument keeps a driver that the environment has already chosen.
    setenv("ALSOFT_DRIVERS", "null", 0);  // OpenAL's silent driver, which is always there
    int errors = 0;
    int listener = Log::Listen([&](const LogEntry& entry) { errors += entry.level != LogLevel::Info; });
    SoundDevice::Open();
    source.SetClip(Assets::Get<SoundClip>("Coin"));
    EXPECT_NEAR(source.Clip()->Seconds(), 0.45f, 0.001f);
    source.Play();
    RunFrames(20);
    EXPECT_TRUE(source.IsPlaying());
    RunSeconds(0.5);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(errors, 0);
    Log::StopListening(listener);
}

TEST_F(SoundSourceTest, WhatIsHeardCanBeRecorded) {
    std::vector<int16_t> heard;
    // Each block replaces the one before, so the list holds what was heard last.
    SoundDevice::Record([&](std::span<const int16_t> samples) { heard.assign(samples.begin(), samples.end()); });
    // Two layers that begin together cancel each other; if one began only a moment later, they would be heard.
    SoundSource& mirrored = object.AddComponent<SoundSource>();
    std::vector<int16_t> samples = Tone(441, 1)->Samples();
    // The tone goes no lower than -32767, so its negative fits; -32768 would not.
    std::ranges::transform(samples, samples.begin(), [](int16_t sample) { return static_cast<int16_t>(-sample); });
    source.SetClip(Tone(441, 1));
    mirrored.SetClip(std::make_shared<SoundClip>(22050, 1, std::move(samples)));
    source.Play();
    mirrored.Play();
    RunFrames(3, 0.1);
    // One frame of 0.1 s holds 4410 samples for each of two channels.
    EXPECT_EQ(heard.size(), 2 * 4410u);
    EXPECT_LT(std::ranges::max(heard), 10);
    mirrored.Stop();
    RunFrames(3, 0.1);
    EXPECT_GT(std::ranges::max(heard), 10000);
    // The recorder refers to a local list, so it has to be removed before the test ends.
    SoundDevice::Record(nullptr);
}

TEST_F(SoundSourceTest, IsHeardOnADeviceThatComesLater) {
    // OpenAL's driver that records into a file: while its folder is missing, there is no device.
    std::filesystem::path folder =
        std::filesystem::path(testing::TempDir()) / ("late-device-" + std::to_string(getpid()));
    std::filesystem::path settings = folder / "settings";
    std::filesystem::path recording = folder / "later" / "heard.wav";
    std::filesystem::create_directory(folder);
    File::Write(settings, "[general]\ndrivers = wave\n[wave]\nfile = " + recording.string() + "\n");
    // Has to be set before the device is opened, because OpenAL reads its settings when it starts.
    setenv("ALSOFT_CONF", settings.c_str(), 1);
    // A small file may hold no more than its header, so the size must exceed 1000 bytes.
    auto isHeard = [&] { return std::filesystem::exists(recording) && std::filesystem::file_size(recording) > 1000; };
    source.SetClip(Tone(440, 1));
    // The loop below lets many seconds pass on the engine's clock; without repeating, the tone
    // would be over before a device is found.
    source.SetLoops(true);
    source.Play();
    SoundDevice::Open();
    RunSeconds(0.5);
    std::filesystem::create_directory(folder / "later");
    // Each round gives the engine a second in which to look for a device again, while the driver
    // writes in real time and needs the pause. The 600 rounds limit the wait to about 12 s of
    // sleep.
    for (int tries = 0; tries < 600 && !isHeard(); ++tries) {
        RunFrames(1, 1);
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
    EXPECT_TRUE(isHeard());
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace engine
