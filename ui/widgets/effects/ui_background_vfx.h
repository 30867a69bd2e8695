// The specks of light that drift behind the menus.
#pragma once

#include "engine/view/particle_emitter.h"
#include "foundation/events/event_router.h"

namespace gridlane {

/// Screens start and stop them by BackgroundVFX_Play and BackgroundVFX_Stop. They are switched off on slow devices and
/// when the graphics are drawn by software, because there a screen without movement must cost nothing.
class UIBackgroundVFX : public Component {
    DESCRIBE(UIBackgroundVFX, Component, m_initialParticleSystem, m_emittingParticleSystem,
             m_emittingParticleSystemDefaultVelocityLimit)
public:
    void VFXPlay();
    void VFXStop();

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    Ref<ParticleEmitter> m_initialParticleSystem;  // fills the screen with specks at once
    Ref<ParticleEmitter> m_emittingParticleSystem;
    float m_emittingParticleSystemDefaultVelocityLimit = 0.1f;
    Subscriptions m_eventSubscriptions;
};

}  // namespace gridlane
