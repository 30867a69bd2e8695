// One track of the achievements: its timeline of prizes, two rows of tabs, and the goals of the open tab.
#pragma once

#include "engine/core/date_time.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UIAchievementsScreen : public ScreenBase {
    DESCRIBE(UIAchievementsScreen, ScreenBase, m_goals, m_countdown, m_countdownText)
public:
    void OnRefreshContent(const Param& parameter) override;
    ScrollView& Goals() const { return *m_goals; }
    void SetActiveCountdownText(bool isActive) { m_countdown->SetActive(isActive); }
    /// When the time is up, the last text stays.
    void SetCountdownText(TimeSpan left);

protected:
    void UpdateCallback() override;

private:
    Ref<ScrollView> m_goals;
    Ref<SceneObject> m_countdown;
    Ref<Label> m_countdownText;
    Use<IUIScreenControllerUpdatable<UIAchievementsScreen>> m_controller;
    TimeSpan m_previousCountdown;
};

}  // namespace gridlane
