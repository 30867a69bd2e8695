// All that is heard of a car: its engine, its tyres, and its thumps.
#pragma once

#include "features/race_view/sound/engine_audio.h"

namespace gridlane {

/// Killed, it fades out and switches its object off. It kills itself while the player has the effects turned down.
class CarSFX : public Component {
    DESCRIBE(CarSFX, Component, m_engineRev, m_engineRev2, m_tyreScreech, m_tyreSkidLoop, m_suspension, m_suspension2,
             m_smallLanding, m_gravelLoop, m_engineAudio, m_skidEaseInTime, m_killSFXDuration)
public:
    /// 1.5 is full revs.
    void SetEnginePitch(float pitch) const { m_engineAudio->SetRpm(pitch / 1.5f); }
    void SetEngineVolume(float volume) const;

    // None of these begins again while it is heard.
    void TyreScreech() const { PlayOnce(*m_tyreScreech); }
    void EngineRev() const { PlayOnce(*m_engineRev); }
    void EngineRev2() const { PlayOnce(*m_engineRev2); }
    void SmallLanding() const { PlayOnce(*m_smallLanding); }
    void Suspension() const { PlayOnce(m_suspension->IsPlaying() ? *m_suspension2 : *m_suspension); }
    /// Unless it is killed meanwhile.
    void Later(double seconds, void (CarSFX::*sound)() const);

    void EnableTyreSkid(bool on);
    void EnableGravel(bool on) const;

    void KillSFX(bool fromManager);
    void UnKillSFX() { m_killSFX = m_killSFXFromManager = false; }

protected:
    void OnFrame() override;

private:
    void PlayOnce(SoundSource& source) const;
    void EndSkid();
    void EaseSkid() const;
    void FadeOut() const;

    Ref<SoundSource> m_engineRev;
    Ref<SoundSource> m_engineRev2;
    Ref<SoundSource> m_tyreScreech;
    Ref<SoundSource> m_tyreSkidLoop;
    Ref<SoundSource> m_suspension;
    Ref<SoundSource> m_suspension2;
    Ref<SoundSource> m_smallLanding;
    Ref<SoundSource> m_gravelLoop;
    Ref<EngineAudio> m_engineAudio;
    float m_skidEaseInTime = 0.125f;
    float m_killSFXDuration = 0.5f;

    bool m_isSkidding = false;
    double m_skidStartTime = 0;  // or when it ended
    float m_skidVolume = 0;      // when it ended
    bool m_killSFX = false;
    bool m_killSFXFromManager = false;
};

}  // namespace gridlane
