/*
 * Opens the currency store on the tab that its parameter asks for and closes it after a payment.
 * The tabs share one selection: a grid and its mark are active together. The payment panels report
 * how a purchase ended, and that decides whether the popup stays.
 */
#include "features/store/currency/ui_store_popup.h"

#include <algorithm>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/player/currency_amount.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/scene/call_later.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIStorePopup)

void UIStorePopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_EnableBackButton, true);
    Route(UIEventCode::TopBar_ShowBackButton, true);
    const auto* desired = parameter.As<DesiredProduct>();
    const auto* missing = parameter.As<CurrencyAmount>();
    // A desired product decides first, then the missing currency, then a plain ProductType;
    // anything else opens Cash.
    Select(desired   ? desired->type
           : missing ? ProductData::ProductTypeFromCurrencyType(missing->type)
                     : parameter.As<ProductType>().value_or(ProductType::Cash));
    m_missingLabel->SetText(
        missing && !missing->IsFree() ? Localisation::LocaliseFormat("STORE_MISSING", missing->ToString()) : "");
    m_paymentPanels->Hide();
}

void UIStorePopup::Select(ProductType type) {
    // Without this check, a type that has no tab would switch off every grid.
    if (std::ranges::none_of(m_tabs, [type](const Tab& tab) { return tab.grid->Type() == type; })) {
        return;
    }
    for (const Tab& tab : m_tabs) {
        tab.grid->Owner().SetActive(tab.grid->Type() == type);
        tab.mark->SetActive(tab.grid->Type() == type);
    }
}

void UIStorePopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    for (const Tab& tab : m_tabs) {
        // A tab whose grid has no products after filtering loses its button.
        tab.button->Owner().SetActive(tab.grid->GridDataSource().Count() > 0);
    }
    m_paymentPanels->Follow();
    m_paymentPanels->Ended.Add(this, &UIStorePopup::OnPaymentEnded);
    Route(AnalyticsEventCode::Generic_Event, "IAPStore.View");
}

void UIStorePopup::OnWillTransitionOut() {
    StopAllRoutines();
    PopupBase::OnWillTransitionOut();
}

void UIStorePopup::OnPaymentEnded(GameEventCode how) {
    // After a cancellation the player can choose again; any other ending stays readable for 1.5
    // seconds.
    if (how != GameEventCode::Products_StorePurchaseCancelled) {
        CallLater(*this, kSecondsToRead, [this] { ClosePopup(); });
    }
}

}  // namespace gridlane
