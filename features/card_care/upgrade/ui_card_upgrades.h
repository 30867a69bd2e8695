// The three rows of the upgrade popup, the points that the card has used, and the way to its fuse panel.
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

/// While the fuse panel is open it takes the room of the other two rows.
class UICardUpgrades : public UIElement {
    DESCRIBE(UICardUpgrades, UIElement, m_upgrades, m_fusePanel, m_hiddenWhileFusing, m_upgradeParticleObject,
             m_upgradeSlotsLabel, m_tutorialManager, OnFuseCancelled)
public:
    /// The engine's for gearing, which has no row.
    UICardUpgrade& RowOf(CardUpgradeType part) const;
    CardUpgradeType LastSelectedUpgrade() const { return m_lastSelectedUpgrade; }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

private:
    void ShowPoints();
    void OnFuseStart(const Param& part);
    void OnFuseCancelled();
    void OnPartSelected(const Param& part);
    void OnCardUpgraded();
    void CloseFusePanel();
    void MakeRoomForFusePanel(bool isOpen);

    std::vector<Ref<UICardUpgrade>> m_upgrades;  // engine, weight, chassis
    Ref<UICardFusing> m_fusePanel;
    Ref<SceneObject> m_hiddenWhileFusing;
    Ref<Animator> m_upgradeParticleObject;  // bursts over the button of the part that was upgraded
    Ref<Label> m_upgradeSlotsLabel;
    Use<ITutorialManager> m_tutorialManager;

    std::shared_ptr<CardRecord> m_cardRecord;
    CardUpgradeType m_lastSelectedUpgrade = CardUpgradeType::Engine;
};

}  // namespace gridlane
