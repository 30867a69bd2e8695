// How the next step of the selected part can be paid: by a token, with cash, or either way.
#pragma once

#include <functional>

#include "contracts/player/currency_amount.h"
#include "engine/ui/label.h"
#include "features/card_care/tokens/ui_token_count.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// What a row offers. Without either action the part's own button shows.
struct StepOffer {
    std::string actionText{};  // "Upgrade" or "Fuse"
    CurrencyAmount price{};
    CardTokenKind tokenKind = CardTokenKind::Upgrade;
    int tier = 1;
    std::function<void()> payWithToken{};
    std::function<void()> payWithCash{};  // without it the price is shown as saved
};

class UITokenUpgradeButtonPanel : public UIElement {
    DESCRIBE(UITokenUpgradeButtonPanel, UIElement, m_partButton, m_topButtonRoot, m_topActionText, m_topToken,
             m_bottomButtonRoot, m_bottomActionText, m_bottomCurrencyCostText, m_discountPriceText, OnTopButtonClicked,
             OnBottomButtonClicked)
public:
    void Show(StepOffer offer);

private:
    void OnTopButtonClicked();
    void OnBottomButtonClicked();

    Ref<SceneObject> m_partButton;  // which also confirms the cards of a fuse
    Ref<SceneObject> m_topButtonRoot, m_bottomButtonRoot;
    Ref<Label> m_topActionText, m_bottomActionText, m_bottomCurrencyCostText, m_discountPriceText;
    Ref<UITokenCount> m_topToken;

    StepOffer m_offer;
};

}  // namespace gridlane
