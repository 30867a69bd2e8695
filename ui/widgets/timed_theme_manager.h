// Dresses a screen for the day.
#pragma once

#include "contracts/game/i_server_date_time_service.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class TimedTheme;

/// On a screen: each time it comes, the themes on it and below apply themselves by the server's clock.
class TimedThemeManager : public UIElement, public IInjectable {
    DESCRIBE(TimedThemeManager, UIElement, m_serverDateTimeService)
public:
    void OnWillTransitionIn() override;
    std::vector<Ref<TimedTheme>> GetAllThemes() const;

private:
    Use<IServerDateTimeService> m_serverDateTimeService;
};

}  // namespace gridlane
