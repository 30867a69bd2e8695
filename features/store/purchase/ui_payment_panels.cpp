/*
 * Turns the store's purchase events into one visible sign with a message. Follow() subscribes,
 * OnNotice() picks the sign, and Show() swaps it in. The results, unlike the start, are passed on
 * through Ended.
 */
#include "features/store/purchase/ui_payment_panels.h"

#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIPaymentPanels)

using enum GameEventCode;

void UIPaymentPanels::OnNotice(EnumValue code) {
    auto how = code.As<GameEventCode>().value();
    switch (how) {
        case Products_StorePurchaseStarted:
            ShowStarted();
            // Returns instead of breaking, because a started purchase has no result to raise yet.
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
        // A cancelled purchase comes here: the panels vanish without a message, but Ended is still
        // raised.
        default:
            Hide();
    }
    Ended.Raise(how);
}

void UIPaymentPanels::Follow() {
    // Lets Follow() be called again without handling each event twice.
    ClearEventSubscriptions();
    Listen({Products_StorePurchaseStarted, Products_StorePurchaseComplete, Products_StorePurchaseCancelled,
            Products_StorePurchaseFailed, Products_StorePurchaseDeferred},
           &UIPaymentPanels::OnNotice);
}

void UIPaymentPanels::Show(const Ref<SceneObject>& sign, std::string_view messageKey) {
    m_root->SetActive(true);
    // Exactly the sign passed in stays active, so a result replaces the waiting panel.
    for (const Ref<SceneObject>& any : {m_purchaseStartedRoot, m_purchaseCompleteRoot, m_purchaseFailedRoot}) {
        any->SetActive(any == sign);
    }
    m_messageLabel->SetText(Localisation::Localise(messageKey));
}

}  // namespace gridlane
