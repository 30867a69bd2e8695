// Makes the button beside it lead to a page about the game.
#pragma once

#include "contracts/analytics/plain_analytic.h"
#include "engine/scene/component.h"

namespace gridlane {

// The app's name travels as the event's one parameter, under the key "Social".
class SocialLinkClickedAnalyticsHandler : public PlainAnalytic {
public:
    explicit SocialLinkClickedAnalyticsHandler(const std::string& socialAppName)
        : PlainAnalytic("SocialLink.Clicked", {{"Social", socialAppName}}) {}
};

class OpenSocialAppButtonBehaviour : public Component, public IInjectable {
    DESCRIBE(OpenSocialAppButtonBehaviour, Component, m_externalURL, m_sendAnayticEventOnClick, m_socialAppName,
             m_isTopBarElement, m_analyticsService)
protected:
    void OnCreated() override;

private:
    void OnClicked();

    std::string m_externalURL;
    bool m_sendAnayticEventOnClick = false;
    // While this is empty, SocialLink.Clicked isn't sent, even if m_sendAnayticEventOnClick is
    // set.
    std::string m_socialAppName;
    // Needs neither an address nor m_sendAnayticEventOnClick, so one click can send both events.
    bool m_isTopBarElement = false;
    Use<IAnalyticsService> m_analyticsService;
};

}  // namespace gridlane
