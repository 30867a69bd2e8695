#include "engine/sound/sound_device.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <mutex>

#include "engine/core/log.h"
#include "engine/program/clock.h"
#include "engine/program/frame.h"
#include "engine/program/workers.h"
#include "engine/sound/sound_source.h"
#include "engine/sound/spectrum.h"

namespace engine {

namespace {

/// Silences the terminal while a device is looked for: where there is none, the libraries below OpenAL complain there
/// at length.
class QuietTerminal {
public:
    QuietTerminal() {
        int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
        dup2(nowhere, STDERR_FILENO);
        close(nowhere);
    }
    ~QuietTerminal() {
        dup2(m_terminal, STDERR_FILENO);
        close(m_terminal);
    }

private:
    int m_terminal = dup(STDERR_FILENO);
};

/// The device, and the context in which OpenAL keeps what belongs to it.
class Output {
public:
    ~Output() { Close(); }

    /// Looks for a device. That may take long, so a worker does it.
    void StartOpening() {
        m_opening = Workers::Run([] {
            QuietTerminal quiet;
            return alcOpenDevice(nullptr);
        });
    }
    bool HasJustOpened() {
        if (!m_opening.valid() || !Workers::IsDone(m_opening)) {
            return false;
        }
        Use(m_opening.get(), nullptr);
        if (!IsOpen() && !std::exchange(m_isSilenceLogged, true)) {
            Log::Info("There is no sound device: all sounds play in silence until there is one");
        }
        return IsOpen();
    }
    void OpenRecording() {
        const ALCint format[] = {ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_STEREO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_SHORT_SOFT,
                                 ALC_FREQUENCY,
                                 static_cast<ALCint>(Spectrum::kRate),
                                 0};
        Use(alcLoopbackOpenDeviceSOFT(nullptr), format);
    }
    /// What a recording device has played in that time.
    std::vector<int16_t> Render(double seconds) {
        m_unrendered += seconds * Spectrum::kRate;
        std::vector<int16_t> samples(2 * static_cast<size_t>(m_unrendered));
        alcRenderSamplesSOFT(m_device, samples.data(), static_cast<ALCsizei>(samples.size() / 2));
        m_unrendered -= std::floor(m_unrendered);
        return samples;
    }
    void Close() {
        alcMakeContextCurrent(nullptr);
        if (m_context) {
            alcDestroyContext(std::exchange(m_context, nullptr));
        }
        if (m_device) {
            alcCloseDevice(std::exchange(m_device, nullptr));
        }
    }
    bool IsOpen() const { return m_context != nullptr; }
    bool IsOpening() const { return m_opening.valid(); }
    bool IsGone() const {
        ALCint connected = ALC_TRUE;
        alcGetIntegerv(m_device, ALC_CONNECTED, 1, &connected);
        return !connected;
    }

    int number = 0;  // counts devices: the buffers and voices of earlier ones went with them

private:
    void Use(ALCdevice* device, const ALCint* format) {
        m_device = device;
        m_context = m_device ? alcCreateContext(m_device, format) : nullptr;
        if (m_context) {
            alcMakeContextCurrent(m_context);
            ++number;
        } else {
            Close();
        }
    }

    std::future<ALCdevice*> m_opening;
    ALCdevice* m_device = nullptr;
    ALCcontext* m_context = nullptr;
    bool m_isSilenceLogged = false;
    double m_unrendered = 0;  // the part of a sample that the last frame has left over
};
Output s_output;
SoundDevice::Listener s_listener;

/// The sources that play, and those that did until the last frame.
std::vector<SoundSource*> s_sources;
/// A voice that still sounds although its source counts as ended: the device always lags a little.
struct Ending {
    unsigned voice;
    std::shared_ptr<SoundClip> clip;
};
std::vector<Ending> s_ending;
double s_lastTime = 0;
double s_nextLook = 0;
bool s_isDeviceWanted = false;
constexpr double kSecondsToNextLook = 1;
constexpr double kSecondsToNextSearch = 10;  // rarer, since a search takes time and silences the terminal meanwhile

void Search(double now) {
    s_nextLook = now + kSecondsToNextSearch;
    s_output.StartOpening();
}

void Release(unsigned voice) {
    if (voice != 0) {
        alDeleteSources(1, &voice);
    }
}

}  // namespace

void SoundDevice::Open() {
    s_isDeviceWanted = true;
    Search(Clock::PausableTime());
    JoinFrame();
}

void SoundDevice::Record(Listener listener) {
    s_output.Close();
    ForgetVoices();
    s_listener = std::move(listener);
    if (s_listener) {
        s_output.OpenRecording();
    }
    JoinFrame();
}

void SoundDevice::JoinFrame() {
    static std::once_flag joined;
    std::call_once(joined, [] { Frame::Add(FrameStage::Drawing, &SoundDevice::Run); });
}

Signal<>& SoundDevice::Changed() {
    static Signal<> signal;
    return signal;
}

void SoundDevice::ReadSpectrum(std::span<float> bins, int channel) {
    Spectrum::Read(bins, [channel](std::span<float> samples) {
        for (const SoundSource* source : s_sources) {
            source->AddHeard(samples, channel);
        }
    });
}

void SoundDevice::Add(SoundSource& source) {
    JoinFrame();
    if (source.IsPlaying() && std::ranges::find(s_sources, &source) == s_sources.end()) {
        s_sources.push_back(&source);
    }
}

void SoundDevice::Silence(SoundSource& source) {
    Release(std::exchange(source.m_voice, 0));
    source.m_hasBegun = false;
    std::erase(s_sources, &source);
}

void SoundDevice::Run() {
    double now = Clock::PausableTime();
    auto passed = static_cast<float>(now - std::exchange(s_lastTime, now));
    LookAfterDevice(now);
    if (s_listener) {
        s_listener(s_output.Render(std::min(passed, 1.f)));
    }
    std::vector<unsigned> beginning;
    for (SoundSource* source : s_sources) {
        if (source->m_hasBegun) {
            Move(*source, passed);
        } else if (Begin(*source); source->m_voice != 0) {
            beginning.push_back(source->m_voice);
        }
        Adjust(*source);
    }
    // All at once: the layers of one sound would weaken each other if the device began them a moment apart.
    alSourcePlayv(static_cast<ALsizei>(beginning.size()), beginning.data());
    std::erase_if(s_sources, [](const SoundSource* source) { return !source->m_isPlaying; });
    std::erase_if(s_ending, [](const Ending& ending) {
        ALint state = AL_STOPPED;
        alGetSourcei(ending.voice, AL_SOURCE_STATE, &state);
        if (state != AL_PLAYING) {
            Release(ending.voice);
        }
        return state != AL_PLAYING;
    });
}

void SoundDevice::LookAfterDevice(double now) {
    if (s_output.HasJustOpened()) {
        s_nextLook = now;
        ForgetVoices();
        if (s_output.number > 1) {
            Changed().Raise();
        }
    }
    if (!s_isDeviceWanted || s_output.IsOpening() || now < s_nextLook) {
        return;
    }
    s_nextLook = now + kSecondsToNextLook;
    if (s_output.IsOpen() && s_output.IsGone()) {
        s_output.Close();
        ForgetVoices();
    }
    if (!s_output.IsOpen()) {
        Search(now);
    }
}

/// They went with their device. Another one begins to play all sources where they are.
void SoundDevice::ForgetVoices() {
    s_ending.clear();
    for (SoundSource* source : s_sources) {
        source->m_voice = 0;
        source->m_hasBegun = false;
    }
}

void SoundDevice::Move(SoundSource& source, float seconds) {
    float length = source.clip->Seconds();
    source.m_position += seconds * source.pitch;
    if (source.m_position < length) {
        return;
    }
    if (source.loops) {
        source.m_position = std::fmod(source.m_position, length);
        return;
    }
    source.Stop();
    if (source.m_voice != 0) {
        s_ending.push_back({std::exchange(source.m_voice, 0), source.clip});
    }
}

/// Gives a source a new voice, which is still to be played. A source that was paused or stopped only loses its old one,
/// and falls silent.
void SoundDevice::Begin(SoundSource& source) {
    Release(std::exchange(source.m_voice, 0));
    source.m_hasBegun = source.m_isPlaying;
    if (!source.m_isPlaying || !s_output.IsOpen()) {
        return;
    }
    alGenSources(1, &source.m_voice);
    alSourcei(source.m_voice, AL_BUFFER, static_cast<ALint>(BufferOf(*source.clip)));
    alSourcei(source.m_voice, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(source.m_voice, AL_SEC_OFFSET, source.m_position);
}

void SoundDevice::Adjust(const SoundSource& source) {
    if (source.m_voice == 0) {
        return;
    }
    float pan = std::clamp(source.pan, -1.f, 1.f);
    alSourcef(source.m_voice, AL_GAIN, source.Gain());
    alSourcef(source.m_voice, AL_PITCH, source.pitch);
    alSource3f(source.m_voice, AL_POSITION, pan, 0, -std::sqrt(1 - pan * pan));
    alSourcei(source.m_voice, AL_LOOPING, source.loops);
}

unsigned SoundDevice::BufferOf(const SoundClip& clip) {
    if (clip.m_bufferOf != s_output.number) {
        alGenBuffers(1, &clip.m_buffer);
        alBufferData(clip.m_buffer, clip.m_channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, clip.Samples().data(),
                     static_cast<ALsizei>(clip.Samples().size() * sizeof(int16_t)), clip.m_rate);
        clip.m_bufferOf = s_output.number;
    }
    return clip.m_buffer;
}

void SoundDevice::Drop(const SoundClip& clip) {
    if (s_output.IsOpen() && clip.m_bufferOf == s_output.number) {
        alDeleteBuffers(1, &clip.m_buffer);
    }
}

}  // namespace engine
