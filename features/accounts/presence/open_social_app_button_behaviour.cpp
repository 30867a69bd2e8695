/*
 * Opens the configured page when the button on the same object is clicked, and reports the click
 * to analytics.
 */
#include "features/accounts/presence/open_social_app_button_behaviour.h"

#include "engine/program/desktop.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/control.h"

namespace gridlane {

DESCRIBED(OpenSocialAppButtonBehaviour)

void OpenSocialAppButtonBehaviour::OnCreated() {
    Owner().Find<Button>()->clicked.Add(this, &OpenSocialAppButtonBehaviour::OnClicked);
}

void OpenSocialAppButtonBehaviour::OnClicked() {
    // Without an address nothing opens and SocialLink.Clicked isn't sent, but a top bar button
    // still reports its press further down.
    if (!m_externalURL.empty()) {
        Desktop::Open(m_externalURL);
        if (m_sendAnayticEventOnClick && !m_socialAppName.empty()) {
            SocialLinkClickedAnalyticsHandler analytic(m_socialAppName);
            m_analyticsService->SendAnalytic(analytic);
        }
    }
    if (m_isTopBarElement) {
        m_analyticsService->SendAnalytic("TopBar.SocialButton.Pressed");
    }
}

}  // namespace gridlane
