// The buttons that pay for the next upgrade of the selected part: with a token, with cash, or with either.
#pragma once

#include <functional>

#include "contracts/player/currency_amount.h"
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

/// The buttons spend at once, and one may take the place of another under the player's finger: "Fuse", which sends the
/// car away for hours, that of "Upgrade", and the one for cash that of the last token. Such a button waits until the
/// pointer has left the panel, or nobody has tapped for three seconds.
class UITokenUpgradeButtonPanel : public UIElement {
    DESCRIBE(UITokenUpgradeButtonPanel, UIElement, m_partButton, m_topButtonRoot, m_topButton, m_topActionText,
             m_topToken, m_bottomButtonRoot, m_bottomButton, m_bottomActionText, m_bottomCurrencyCostText,
             m_discountPriceText, OnTopButtonClicked, OnBottomButtonClicked)
public:
    void Show(StepOffer offer);

protected:
    void UpdateCallback() override;

private:
    bool IsBeneathPointer() const;
    void OnTopButtonClicked();
    void OnBottomButtonClicked();

    Ref<SceneObject> m_partButton;  // also confirms the cards of a fuse
    Ref<SceneObject> m_topButtonRoot, m_bottomButtonRoot;
    Ref<Button> m_topButton, m_bottomButton;
    Ref<Label> m_topActionText, m_bottomActionText, m_bottomCurrencyCostText, m_discountPriceText;
    Ref<UITokenCount> m_topToken;

    StepOffer m_offer;
    double m_lastTouch = 0;  // in unscaled time
};

}  // namespace gridlane
