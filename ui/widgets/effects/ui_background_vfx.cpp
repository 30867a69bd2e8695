/*
 * Starts and stops two particle systems when the events for the background arrive. The renderer of
 * the emitting system is off from creation until the first VFXPlay that isn't refused, and the
 * speed limit is set again in each late frame.
 */
#include "ui/widgets/effects/ui_background_vfx.h"

#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/view/graphics_device.h"
#include "engine/view/renderer.h"
#include "foundation/events/event_router.h"
#include "platform/assets/particle_system_utils.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIBackgroundVFX)

void UIBackgroundVFX::OnCreated() {
    UIUtils::SetBehaviourActive(m_emittingParticleSystem->Owner().Find<Renderer>(), false);
    m_eventSubscriptions.Listen(this, {UIEventCode::BackgroundVFX_Play}, &UIBackgroundVFX::VFXPlay);
    m_eventSubscriptions.Listen(this, {UIEventCode::BackgroundVFX_Stop}, &UIBackgroundVFX::VFXStop);
}

void UIBackgroundVFX::VFXPlay() {
    // The events still arrive while the component is disabled, so that is checked here, too.
    if (!IsEnabled() || Game::IsLowPowerDevice() || GraphicsDevice::Get().isSoftware) {
        return;
    }
    ParticleSystemUtils::Play(m_initialParticleSystem);
    ParticleSystemUtils::Play(m_emittingParticleSystem);
    UIUtils::SetBehaviourActive(m_emittingParticleSystem->Owner().Find<Renderer>(), true);
}

// Needs none of the checks in VFXPlay, and leaves the renderer switched on.
void UIBackgroundVFX::VFXStop() {
    ParticleSystemUtils::Stop(m_initialParticleSystem);
    ParticleSystemUtils::Stop(m_emittingParticleSystem);
}

void UIBackgroundVFX::OnLateFrame() {
    // Runs whether or not the effect is playing, so the limit from the layout replaces any other
    // that was set in between.
    ParticleSystemUtils::LimitVelocityOverLifeTime(m_emittingParticleSystem,
                                                   m_emittingParticleSystemDefaultVelocityLimit);
}

}  // namespace gridlane
