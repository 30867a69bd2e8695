/*
 * Loads the listed effect prefabs in the background and spawns instances of them, whose particles
 * are drawn to a target. For a match prize, the target is a place in the top bar, which is found
 * through the screen manager, and the top bar then learns when it may update. Until a prefab has
 * arrived, spawning its effect does nothing.
 */
#include "ui/framework/screen_vfx.h"

#include "contracts/home/i_top_bar.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "platform/assets/resource_manager.h"
#include "ui/framework/i_particle_attractor.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

DESCRIBED(ScreenVFX)

void ScreenVFX::OnCreated() {
    for (const std::string& name : m_prefabsToLoad) {
        auto loaded = [this, name](const std::shared_ptr<ObjectTemplate>& prefab) {
            if (prefab) {
                // A failed load leaves no entry, so the lookup treats it like one that is still
                // under way.
                m_loadedPrefabsLookup[name] = prefab;
            }
        };
        ResourceManager::LoadResourceAsyncCallback<ObjectTemplate>(name, WhileAlive(this, loaded));
    }
}

std::shared_ptr<ObjectTemplate> ScreenVFX::GetPrefabForName(const std::string& name) const {
    auto prefab = m_loadedPrefabsLookup.find(name);
    return prefab == m_loadedPrefabsLookup.end() ? nullptr : prefab->second;
}

Ref<SceneObject> ScreenVFX::Spawn(const std::string& name, glm::vec3 start, glm::vec3 attractor) const {
    std::shared_ptr<ObjectTemplate> prefab = GetPrefabForName(name);
    if (!prefab) {
        return nullptr;
    }
    SceneObject& effect = prefab->Instantiate();
    effect.GetTransform().SetPosition(start);  // first, because the attractor is a child and would move too
    effect.GetTransform().SetAngles({0, 0, 0});
    // Inactive children are included, so that particles which start later have their target, too.
    for (const Ref<IParticleAttractor>& particles : effect.FindAllBelow<IParticleAttractor>(Inactive::Include)) {
        particles->SetAttractorPosition(attractor);
    }
    return effect;
}

// Looked up anew for each use; null as long as the screen manager has no such screen.
Ref<ITopBar> ScreenVFX::TopBar() const {
    Ref<ScreenBase> screen = m_screenManager->GetScreen("TopBarScreen");
    return screen ? screen->Owner().FindBelow<ITopBar>(Inactive::Include) : nullptr;
}

void ScreenVFX::UnlockTopBarOnArrival() const {
    if (Ref<ITopBar> topBar = TopBar()) {
        // At a game time of 10 seconds, the updates unlock at 11.87.
        topBar->UnlockUpdateAnimsAt(Clock::GameTime() + kTopBarUnlockTime);
    }
}

void ScreenVFX::SpawnVFXForMatchPrize(const std::string& VFXName, PrizeType prizeType) {
    Ref<ITopBar> topBar = TopBar();
    if (!topBar) {
        return;
    }
    auto place = [&] {
        switch (prizeType) {
            case PrizeType::Cash:
                return topBar->GetCurrencyPosition();
            case PrizeType::Gold:
                return topBar->GetGoldPosition();
            case PrizeType::RaceQuota:
                return topBar->GetLevelPosition();
            case PrizeType::XP:
                return topBar->GetXPPosition();
            default:
                return topBar->GetDefaultVFXPosition();
        }
    };
    // Without a spawned effect no prize is in flight, so there is no arrival to announce.
    if (Spawn(VFXName, kVFXInstantiateOffset, place())) {
        UnlockTopBarOnArrival();
    }
}

void ScreenVFX::SpawnVFXAtPos(const std::string& VFXName, glm::vec3 startPosition, glm::vec3 endPosition) {
    Spawn(VFXName, startPosition, endPosition);
}

}  // namespace gridlane
