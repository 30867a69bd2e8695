// The buttons that pay for the next upgrade of the selected part: with a token, with cash, or with either.
#pragma once

#include <functional>

#include "contracts/player/currency_amount.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/card_care/tokens/ui_token_count.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// What a row offers. If both actions are empty, the part's own button is shown.
struct StepOffer {
    std::string actionText{};  // "Upgrade" or "Fuse"
    CurrencyAmount price{};
    CardTokenKind tokenKind = CardTokenKind::Upgrade;
    int tier = 1;
    std::function<void()> payWithToken{};
    std::function<void()> payWithCash{};  // if empty, the panel shows how much cash the token saves
};

/// The buttons appear where the player has just tapped "Select", and spend at once. So the second half of a double tap
/// passes through them. A fuse with a token, which may also follow "Upgrade", sends the car away for hours, and after
/// the last token the next step takes cash: their buttons take no tap until there was none for a second.
class UITokenUpgradeButtonPanel : public UIElement {
    DESCRIBE(UITokenUpgradeButtonPanel, UIElement, m_buttons, m_partButton, m_topButtonRoot, m_topButton,
             m_topActionText, m_topToken, m_bottomButtonRoot, m_bottomButton, m_bottomActionText,
             m_bottomCurrencyCostText, m_discountPriceText, OnTopButtonClicked, OnBottomButtonClicked)
public:
    void Show(StepOffer offer);

protected:
    void OnEnabled() override;
    void UpdateCallback() override;

private:
    void OnTopButtonClicked();
    void OnBottomButtonClicked();

    Ref<CanvasGroup> m_buttons;
    Ref<SceneObject> m_partButton;  // also confirms the cards of a fuse
    Ref<SceneObject> m_topButtonRoot, m_bottomButtonRoot;
    Ref<Button> m_topButton, m_bottomButton;
    Ref<Label> m_topActionText, m_bottomActionText, m_bottomCurrencyCostText, m_discountPriceText;
    Ref<UITokenCount> m_topToken;

    StepOffer m_offer;
    double m_appeared = 0;  // in unscaled time, like the next
    double m_lastTouch = 0;
};

}  // namespace gridlane
