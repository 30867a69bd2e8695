// The badge on a campaign's tile that says what the player needs to open it: stars, a level, or both.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICampaignLocationLock : public UIElement {
    DESCRIBE(UICampaignLocationLock, UIElement, m_starLockCount, m_starLockDenominator, m_RQLockCount, m_starLockObject,
             m_rqLockObject, m_lockObject)
public:
    /// Shows the badge only if the parameter is a controller for it.
    void OnRefreshContent(const Param& parameter) override;
    void SetLocksEnabled(bool lacksStars, bool lacksRq);
    void SetStarText(int count, int required);
    void SetRQText(int rq);

private:
    Ref<Label> m_starLockCount;
    Ref<Label> m_starLockDenominator;
    Ref<Label> m_RQLockCount;
    Ref<SceneObject> m_starLockObject;
    Ref<SceneObject> m_rqLockObject;
    Ref<SceneObject> m_lockObject;
};

}  // namespace gridlane
