// Applies the decorations that a screen has on the current date.
#pragma once

#include "contracts/game/i_server_date_time_service.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class TimedTheme;

/// Put it on a screen. Each time the screen is shown, all themes on it and below it are checked by the server's clock.
class TimedThemeManager : public UIElement, public IInjectable {
    DESCRIBE(TimedThemeManager, UIElement, m_serverDateTimeService)
public:
    void OnWillTransitionIn() override;
    std::vector<Ref<TimedTheme>> GetAllThemes() const;

private:
    Use<IServerDateTimeService> m_serverDateTimeService;
};

}  // namespace gridlane
