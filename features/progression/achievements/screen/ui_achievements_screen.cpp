/*
 * Passes refreshes and frame updates of the screen on to its controller, and rewrites the
 * countdown when its text changes.
 */
#include "features/progression/achievements/screen/ui_achievements_screen.h"

#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(UIAchievementsScreen)

void UIAchievementsScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    // A parameter of another kind leaves the earlier controller in place.
    if (auto* controller = parameter.As<IUIScreenControllerUpdatable<UIAchievementsScreen>>()) {
        m_controller = controller;
        controller->RefreshUI(*this);
    }
}

void UIAchievementsScreen::UpdateCallback() {
    ScreenBase::UpdateCallback();
    // Null until the first refresh that brings a controller.
    if (m_controller) {
        m_controller->Update(*this);
    }
}

void UIAchievementsScreen::SetCountdownText(TimeSpan left) {
    std::string text;
    if (TimeUtils::RefreshDynamicLocalisedTimeText(text, left, m_previousCountdown)) {
        m_previousCountdown = left;
        m_countdownText->SetText(std::move(text));
    }
}

}  // namespace gridlane
