#include "engine/sound/sound_device.h"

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
        if (!m_opening.valid() || m_opening.wait_for(std::chrono::seconds(0)) != std::future_status::ready) {
            return false;
        }
        m_device = m_opening.get();
        m_context = m_device ? alcCreateContext(m_device, nullptr) : nullptr;
        if (!m_context) {
            Close();
            if (!std::exchange(m_isSilenceLogged, true)) {
                Log::Info("There is no sound device: all sounds play in silence until there is one");
            }
            return false;
        }
        alcMakeContextCurrent(m_context);
        ++number;
        return true;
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
    std::future<ALCdevice*> m_opening;
    ALCdevice* m_device = nullptr;
    ALCcontext* m_context = nullptr;
    bool m_isSilenceLogged = false;
};
Output s_output;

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
    for (SoundSource* source : s_sources) {
        if (source->m_hasBegun) {
            Move(*source, passed);
        } else {
            Begin(*source);
        }
        Adjust(*source);
    }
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
        for (SoundSource* source : s_sources) {
            source->m_hasBegun = false;
        }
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
        s_ending.clear();
        for (SoundSource* source : s_sources) {
            source->m_voice = 0;
        }
    }
    if (!s_output.IsOpen()) {
        Search(now);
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

/// Gives a source a new voice. A source that was paused or stopped only loses its old one, and falls silent.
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
    Adjust(source);
    alSourcePlay(source.m_voice);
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
