// Effects in front of the screens, above all the prizes that fly to the top bar.
#pragma once

#include <glm/vec3.hpp>
#include <map>

#include "contracts/match/prize_type.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/assets/object_template.h"
#include "engine/scene/component.h"

namespace gridlane {

class ITopBar;

class ScreenVFX : public Component {
    DESCRIBE(ScreenVFX, Component, m_prefabsToLoad, m_screenManager)
public:
    static constexpr glm::vec3 kVFXInstantiateOffset{0, 0, 10};  // the middle of the screens
    static constexpr double kTopBarUnlockTime = 1.87;            // seconds until the prizes have reached the top bar

    /// Null until the effect is loaded.
    std::shared_ptr<ObjectTemplate> GetPrefabForName(const std::string& name) const;
    /// The prize flies from the middle of the screens to the place in the top bar that shows this kind of prize.
    virtual void SpawnVFXForMatchPrize(const std::string& VFXName, PrizeType prizeType);
    void SpawnVFXAtPos(const std::string& VFXName, glm::vec3 startPosition, glm::vec3 endPosition);
    /// The top bar, if it is locked, counts on when prizes that leave now have reached it.
    void UnlockTopBarOnArrival() const;

    void RenderDebugPanel();

protected:
    void OnCreated() override;

private:
    Ref<ITopBar> TopBar() const;
    Ref<SceneObject> Spawn(const std::string& name, glm::vec3 start, glm::vec3 attractor) const;

    std::vector<std::string> m_prefabsToLoad;
    std::map<std::string, std::shared_ptr<ObjectTemplate>> m_loadedPrefabsLookup;
    Use<IScreenManager> m_screenManager;
};

}  // namespace gridlane
