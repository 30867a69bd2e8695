// The three rows of parts in the upgrade popup, with the number of upgrades that the card has used, and the way to the
// fuse panel.
#pragma once

#include "contracts/cards/car_types.h"
#include "engine/animation/animator.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class CardRecord;
class ITutorialManager;
class UICardFusing;
class UICardUpgrade;

/// While the fuse panel is open, it covers the place of the other two rows.
class UICardUpgrades : public UIElement {
    DESCRIBE(UICardUpgrades, UIElement, m_upgrades, m_fusePanel, m_roomForFusePanel, m_upgradeParticleObject,
             m_upgradeSlotsLabel, m_tutorialManager, OnFuseCancelled)
public:
    /// Gearing has no row of its own, and gets that of the engine.
    UICardUpgrade& RowOf(CardUpgradeType part) const;
    CardUpgradeType LastSelectedUpgrade() const { return m_lastSelectedUpgrade; }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

private:
    void ShowPoints();
    void OnFuseStart(CardUpgradeType part);
    void OnFuseCancelled();
    void OnPartSelected(CardUpgradeType part);
    void OnCardUpgraded();
    void CloseFusePanel();
    void MakeRoomForFusePanel(bool isOpen);

    std::vector<Ref<UICardUpgrade>> m_upgrades;  // in the order engine, weight, chassis
    Ref<UICardFusing> m_fusePanel;
    Ref<SceneObject> m_roomForFusePanel;    // below the selected row, which becomes smaller for it
    Ref<Animator> m_upgradeParticleObject;  // runs over the card
    Ref<Label> m_upgradeSlotsLabel;
    Use<ITutorialManager> m_tutorialManager;

    std::shared_ptr<CardRecord> m_cardRecord;
    CardUpgradeType m_lastSelectedUpgrade = CardUpgradeType::Engine;
};

}  // namespace gridlane
