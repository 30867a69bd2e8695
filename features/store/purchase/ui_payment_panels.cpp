#include "features/store/purchase/ui_payment_panels.h"

#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIPaymentPanels)

using enum GameEventCode;

template <GameEventCode Code>
void UIPaymentPanels::OnNotice(const Param& product) {
    if (!m_product.empty() && product.ValueOr<std::string>("") != m_product) {
        return;
    }
    switch (Code) {
        case Products_StorePurchaseStarted:
            ShowStarted();
            return;
        case Products_StorePurchaseComplete:
            Show(m_purchaseCompleteRoot, "PAYMENT_COMPLETE");
            break;
        case Products_StorePurchaseFailed:
            Show(m_purchaseFailedRoot, "POPUP_PURCHASE_FAILED");
            break;
        case Products_StorePurchaseDeferred:
            Show(m_purchaseFailedRoot, "POPUP_PURCHASE_DEFERRED");
            break;
        default:
            Hide();
    }
    Ended.Raise(Code);
}

void UIPaymentPanels::Follow(const std::string& product) {
    m_product = product;
    ClearEventSubscriptions();
    Listen({Products_StorePurchaseStarted}, &UIPaymentPanels::OnNotice<Products_StorePurchaseStarted>);
    Listen({Products_StorePurchaseComplete}, &UIPaymentPanels::OnNotice<Products_StorePurchaseComplete>);
    Listen({Products_StorePurchaseCancelled}, &UIPaymentPanels::OnNotice<Products_StorePurchaseCancelled>);
    Listen({Products_StorePurchaseFailed}, &UIPaymentPanels::OnNotice<Products_StorePurchaseFailed>);
    Listen({Products_StorePurchaseDeferred}, &UIPaymentPanels::OnNotice<Products_StorePurchaseDeferred>);
}

void UIPaymentPanels::Show(const Ref<SceneObject>& sign, std::string_view messageKey) {
    m_root->SetActive(true);
    for (const Ref<SceneObject>& any : {m_purchaseStartedRoot, m_purchaseCompleteRoot, m_purchaseFailedRoot}) {
        any->SetActive(any == sign);
    }
    m_messageLabel->SetText(Localisation::Localise(messageKey));
}

}  // namespace gridlane
