// All that the upgrade popup shows of tokens: how many the player has, the offers of the rows, the preset tunes.
#pragma once

#include "contracts/cards/car_types.h"
#include "features/card_care/tokens/ui_token_upgrade_button_panel.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

struct TokenCount;
class UIMaxUpgradesButton;
class UITokenCount;

/// It has no rules of its own; the FuseAndUpgradeTokenUseController fills it.
class UIFuseAndUpgradeTokenDisplay : public UIElement {
    DESCRIBE(UIFuseAndUpgradeTokenDisplay, UIElement, m_tokenDisplayPanelRoot, m_fuseTokens, m_upgradeTokens,
             m_buttonPanels, m_maxUpgradesPanelRoot, m_maxUpgradeButtons)
public:
    /// As if there were no tokens in the game.
    void Reset();
    /// Nothing is shown to a player who has none of either kind.
    void SetTokenQuantities(int tier, const TokenCount& held);
    void OfferStep(CardUpgradeType part, StepOffer offer);
    /// They are shown when one of them is possible.
    void OfferPresets(const std::function<bool(int code)>& isPossible, const std::function<void(int code)>& onChosen);

private:
    Ref<SceneObject> m_tokenDisplayPanelRoot;
    Ref<UITokenCount> m_fuseTokens, m_upgradeTokens;
    std::vector<Ref<UITokenUpgradeButtonPanel>> m_buttonPanels;  // engine, weight, chassis
    Ref<SceneObject> m_maxUpgradesPanelRoot;
    std::vector<Ref<UIMaxUpgradesButton>> m_maxUpgradeButtons;
};

}  // namespace gridlane
