// The garage's button to the summary of tokens, for a player who has some. Its dot asks for a first look.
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

    bool m_isPressing = false;  // the summary was asked for
};

/// The dot, until the summary has been seen.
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
