// Tells the player how a purchase for real money goes.
#pragma once

#include <string>

#include "contracts/game/game_event_code.h"
#include "engine/core/param.h"
#include "engine/core/signal.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// The template "PaymentPanels", for every popup that sells for real money. While it shows anything, it covers the
/// popup.
class UIPaymentPanels : public UIElement {
    DESCRIBE(UIPaymentPanels, UIElement, m_root, m_purchaseStartedRoot, m_purchaseCompleteRoot, m_purchaseFailedRoot,
             m_messageLabel)
public:
    /// With Products_StorePurchaseComplete, Cancelled, Failed or Deferred, once that is shown.
    Signal<GameEventCode> Ended;

    /// From now on it follows the purchases of that product, or without one of any.
    void Follow(const std::string& product = "");
    void ShowStarted() { Show(m_purchaseStartedRoot, "POPUP_WAITING_FOR_PLAY_STORE"); }
    void Hide() { m_root->SetActive(false); }
    bool IsWaiting() const { return m_purchaseStartedRoot->IsActiveInHierarchy(); }

private:
    void Show(const Ref<SceneObject>& sign, std::string_view messageKey);
    template <GameEventCode Code>
    void OnNotice(const Param& product);

    Ref<SceneObject> m_root, m_purchaseStartedRoot, m_purchaseCompleteRoot, m_purchaseFailedRoot;
    Ref<Label> m_messageLabel;
    std::string m_product;
};

}  // namespace gridlane
