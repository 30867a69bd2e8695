// The garage's button that opens the summary of tokens. It is shown to players who have some. A red dot marks it until
// they have looked.
#pragma once

#include "ui/framework/ui_element.h"

namespace gridlane {

class IFuseAndUpgradeTokensService;
class UIDotNotificationsElement;

class UICRCButtonBehaviour : public UIElement {
    DESCRIBE(UICRCButtonBehaviour, UIElement, m_buttonObject, m_tokensService, OnClick)
public:
    void OnWillTransitionIn() override;

private:
    void SetButtonState();
    void OnClick();
    void PostPressCallback() { m_isPressing = false; }

    Ref<SceneObject> m_buttonObject;
    Use<IFuseAndUpgradeTokensService> m_tokensService;

    bool m_isPressing = false;  // the summary has been requested
};

/// The red dot, which is shown until the player has seen the summary.
class CRCRedDotBehaviour : public UIElement {
    DESCRIBE(CRCRedDotBehaviour, UIElement, m_notificationDot, m_tokensService)
public:
    void OnWillTransitionIn() override;

private:
    void SetRedDotState();

    Ref<UIDotNotificationsElement> m_notificationDot;
    Use<IFuseAndUpgradeTokensService> m_tokensService;
};

}  // namespace gridlane
