// All sounds of a car: its engine, its tyres, and its bumps.
#pragma once

#include "features/race_view/sound/engine_audio.h"

namespace gridlane {

/// After KillSFX the sounds fade out, and then the object is deactivated. This also happens by itself while the player
/// has muted sound effects.
class CarSFX : public Component {
    DESCRIBE(CarSFX, Component, m_engineRev, m_engineRev2, m_tyreScreech, m_tyreSkidLoop, m_suspension, m_suspension2,
             m_smallLanding, m_gravelLoop, m_engineAudio, m_skidEaseInTime, m_killSFXDuration)
public:
    /// The engine runs at full revs when `pitch` is 1.5.
    void SetEnginePitch(float pitch) const { m_engineAudio->SetRpm(pitch / 1.5f); }
    void SetEngineVolume(float volume) const;

    // Calls to any of these are ignored while its sound is still playing.
    void TyreScreech() const { PlayOnce(*m_tyreScreech); }
    void EngineRev() const { PlayOnce(*m_engineRev); }
    void EngineRev2() const { PlayOnce(*m_engineRev2); }
    void SmallLanding() const { PlayOnce(*m_smallLanding); }
    void Suspension() const { PlayOnce(m_suspension->IsPlaying() ? *m_suspension2 : *m_suspension); }
    /// Plays the sound after a delay, unless the sounds were killed in the meantime.
    void Later(double seconds, void (CarSFX::*sound)() const);

    void EnableTyreSkid(bool on);
    void EnableGravel(bool on) const;

    void KillSFX(bool fromManager);
    void UnKillSFX() { m_killSFX = m_killSFXFromManager = false; }

protected:
    void OnFrame() override;

private:
    void PlayOnce(SoundSource& source) const;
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
    double m_skidStartTime = 0;  // when it began or, after it has ended, when it ended
    float m_skidVolume = 0;      // the volume at that moment
    bool m_killSFX = false;
    bool m_killSFXFromManager = false;
};

}  // namespace gridlane
