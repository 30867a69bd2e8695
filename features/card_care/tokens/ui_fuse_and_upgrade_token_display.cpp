/*
 * Passes counts and offers on to the widgets of the upgrade popup and decides only what is
 * visible. Each call replaces what the previous one showed, so the caller needs no Reset in
 * between.
 */
#include "features/card_care/tokens/ui_fuse_and_upgrade_token_display.h"

#include "cards/tune.h"
#include "features/card_care/tokens/ui_token_count.h"
#include "features/card_care/upgrade/ui_max_upgrades_button.h"

namespace gridlane {

DESCRIBED(UIFuseAndUpgradeTokenDisplay)

void UIFuseAndUpgradeTokenDisplay::Reset() {
    m_tokenDisplayPanelRoot->SetActive(false);
    m_maxUpgradesPanelRoot->SetActive(false);
    for (const Ref<UITokenUpgradeButtonPanel>& panel : m_buttonPanels) {
        panel->Show({});
    }
}

void UIFuseAndUpgradeTokenDisplay::SetTokenQuantities(int tier, const TokenCount& held) {
    // Counts of 0 and 2 show the panel with both counters, and only 0 and 0 hide it.
    m_tokenDisplayPanelRoot->SetActive(held != TokenCount());
    m_upgradeTokens->Setup(CardTokenKind::Upgrade, tier, held.upgradeTokens);
    m_fuseTokens->Setup(CardTokenKind::Fuse, tier, held.fuseTokens);
}

void UIFuseAndUpgradeTokenDisplay::OfferStep(CardUpgradeType part, StepOffer offer) {
    for (size_t i = 0; i < m_buttonPanels.size(); ++i) {
        // The other panels get an empty offer, which removes that of the part selected before.
        // Panels must follow the order of kTunableParts.
        m_buttonPanels[i]->Show(kTunableParts.at(i) == part ? offer : StepOffer());
    }
}

void UIFuseAndUpgradeTokenDisplay::OfferPresets(const std::function<bool(int)>& isPossible,
                                                const std::function<void(int)>& onChosen) {
    m_maxUpgradesPanelRoot->SetActive(std::ranges::any_of(kPresetTunes, isPossible));
    for (const Ref<UIMaxUpgradesButton>& button : m_maxUpgradeButtons) {
        // If one preset is possible, the panel appears but the buttons of the others can't be
        // pressed.
        button->ToggleInteractableState(isPossible(button->ReturnCode()));
        button->SetButtonCallback(onChosen);
    }
}

}  // namespace gridlane
