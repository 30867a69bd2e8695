// Everything about tokens in the upgrade popup: how many the player has, what each row offers, and the preset tunes.
#pragma once

#include "contracts/cards/car_types.h"
#include "features/card_care/tokens/ui_token_upgrade_button_panel.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

struct TokenCount;
class UIMaxUpgradesButton;
class UITokenCount;

/// It only displays. The FuseAndUpgradeTokenUseController decides what.
class UIFuseAndUpgradeTokenDisplay : public UIElement {
    DESCRIBE(UIFuseAndUpgradeTokenDisplay, UIElement, m_tokenDisplayPanelRoot, m_withoutTokens, m_fuseTokens,
             m_upgradeTokens, m_buttonPanels, m_maxUpgradesPanelRoot, m_maxUpgradeButtons)
public:
    /// Hides everything, as if the game had no tokens.
    void Reset();
    /// Shows nothing if the player has no tokens of either kind.
    void SetTokenQuantities(int tier, const TokenCount& held);
    void OfferStep(CardUpgradeType part, StepOffer offer);
    /// The presets are shown if at least one of them is possible.
    void OfferPresets(const std::function<bool(int code)>& isPossible, const std::function<void(int code)>& onChosen);

private:
    Ref<SceneObject> m_tokenDisplayPanelRoot;
    Ref<SceneObject> m_withoutTokens;  // shown in place of the panel
    Ref<UITokenCount> m_fuseTokens, m_upgradeTokens;
    std::vector<Ref<UITokenUpgradeButtonPanel>> m_buttonPanels;  // in the order engine, weight, chassis
    Ref<SceneObject> m_maxUpgradesPanelRoot;
    std::vector<Ref<UIMaxUpgradesButton>> m_maxUpgradeButtons;
};

}  // namespace gridlane
