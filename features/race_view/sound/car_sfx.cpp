/*
 * Starts, eases and silences the sound sources of one car. Callers switch sounds on and off, while
 * OnFrame moves the volume of the skid loop and, after a kill, fades the loops and the engine.
 * m_killSFX blocks new sounds until UnKillSFX clears it.
 */
#include "features/race_view/sound/car_sfx.h"

#include "engine/scene/call_later.h"
#include "foundation/maths/curve_utils.h"
#include "platform/audio/audio_manager.h"

namespace gridlane {

DESCRIBED(CarSFX)

void CarSFX::SetEngineVolume(float volume) const {
    if (!m_killSFX) {
        m_engineAudio->Volume = std::clamp(volume, 0.f, 1.f);
        m_gravelLoop->SetVolume(volume * 0.2f);
    }
}

void CarSFX::PlayOnce(SoundSource& source) const {
    if (!m_killSFX && !source.IsPlaying()) {
        source.Play();
    }
}

void CarSFX::Later(double seconds, void (CarSFX::*sound)() const) {
    if (!m_killSFX && IsActiveAndEnabled()) {
        CallLater(*this, seconds, [this, sound] { (this->*sound)(); });
    }
}

void CarSFX::EnableGravel(bool on) const {
    if (on) {
        PlayOnce(*m_gravelLoop);
    } else if (!m_killSFX) {
        m_gravelLoop->Stop();
    }
}

void CarSFX::EnableTyreSkid(bool on) {
    // Callers may repeat the same state in every frame. Only a change restarts the ease, which
    // could otherwise never finish.
    if (m_isSkidding == on || m_killSFX) {
        return;
    }
    m_isSkidding = on;
    m_skidStartTime = Clock::GameTime();
    // Easing starts from the present volume, so a skid that ends before it has faded in makes no
    // jump.
    m_skidVolume = m_tyreSkidLoop->Volume();
    if (on) {
        m_tyreSkidLoop->Play();
    }
}

void CarSFX::KillSFX(bool fromManager) {
    StopAllRoutines();
    // This has to come before m_killSFX is set, because EnableTyreSkid ignores calls after a kill.
    EnableTyreSkid(false);
    m_killSFX = true;
    m_killSFXFromManager = fromManager;
}

void CarSFX::OnFrame() {
    bool isWanted = AudioManager::SFXVolume() > 0;
    if (!m_killSFX && !isWanted) {
        KillSFX(true);
    } else if (m_killSFXFromManager && isWanted) {
        // A kill with `fromManager` false is not undone here.
        UnKillSFX();
    } else if (m_tyreSkidLoop->IsPlaying()) {
        EaseSkid();
    }
    if (m_killSFX) {
        FadeOut();
    }
}

void CarSFX::EaseSkid() const {
    constexpr float kSkidVolume = 0.65f;
    float share = std::min(static_cast<float>(Clock::GameTime() - m_skidStartTime) / m_skidEaseInTime, 1.f);
    float eased = CurveUtils::SineInOut(share);
    m_tyreSkidLoop->SetVolume(glm::mix(m_skidVolume, m_isSkidding ? kSkidVolume : 0, eased));
    if (!m_isSkidding && share == 1) {
        m_tyreSkidLoop->Pause();
    }
}

/// The engine fades twice as fast as the other sounds.
void CarSFX::FadeOut() const {
    // With frames of 0.02 s and a duration of 0.5 s a step is 0.04, so a loop at full volume needs
    // 25 frames.
    float step = Clock::FrameTime() / m_killSFXDuration;
    m_tyreSkidLoop->SetVolume(std::max(m_tyreSkidLoop->Volume() - step, 0.f));
    m_gravelLoop->SetVolume(std::max(m_gravelLoop->Volume() - step, 0.f));
    m_engineAudio->Volume = std::max(m_engineAudio->Volume - 2 * step, 0.f);
    if (m_tyreSkidLoop->Volume() + m_gravelLoop->Volume() + m_engineAudio->Volume == 0) {
        Owner().SetActive(false);
    }
}

}  // namespace gridlane
