// Shows the player the progress of a purchase for real money.
#pragma once

#include <string_view>

#include "contracts/game/game_event_code.h"
#include "engine/core/param.h"
#include "engine/core/signal.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Made from the template "PaymentPanels". While a panel is shown, it covers the popup.
class UIPaymentPanels : public UIElement {
    DESCRIBE(UIPaymentPanels, UIElement, m_root, m_purchaseStartedRoot, m_purchaseCompleteRoot, m_purchaseFailedRoot,
             m_messageLabel)
public:
    /// Raised when the result is shown, with Products_StorePurchaseComplete, Cancelled, Failed or Deferred.
    Signal<GameEventCode> Ended;

    /// From now on it shows what becomes of purchases.
    void Follow();
    void ShowStarted() { Show(m_purchaseStartedRoot, "POPUP_WAITING_FOR_PLAY_STORE"); }
    void Hide() { m_root->SetActive(false); }
    bool IsWaiting() const { return m_purchaseStartedRoot->IsActiveInHierarchy(); }

private:
    void Show(const Ref<SceneObject>& sign, std::string_view messageKey);
    void OnNotice(EnumValue code);

    Ref<SceneObject> m_root, m_purchaseStartedRoot, m_purchaseCompleteRoot, m_purchaseFailedRoot;
    Ref<Label> m_messageLabel;
};

}  // namespace gridlane
