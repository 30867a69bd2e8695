// The panel beside a card that an advert upgrades. It shows the part, what the upgrade is worth, and how it changes the
// car's figures.
#pragma once

#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "engine/ui/label.h"
#include "features/card_care/upgrade/ui_card_upgrade_stat.h"

namespace gridlane {

/// The card comes from the popup's parameter. The panel appears when RewardedAd_UpgradeSelected names the part.
class UIFreeUpgradePanel : public UIElement {
    DESCRIBE(UIFreeUpgradePanel, UIElement, m_content, m_part, m_levels, m_worth, m_topSpeed, m_zeroTo60, m_handling,
             m_mass)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void Show(CardUpgradeType part);

    Ref<SceneObject> m_content;
    Ref<Label> m_part, m_levels, m_worth;
    Ref<UICardUpgradeStat> m_topSpeed, m_zeroTo60, m_handling, m_mass;
    std::shared_ptr<CardRecord> m_card;
};

}  // namespace gridlane
