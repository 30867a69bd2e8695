// One part of a card as a row: its stage, nine pips and two gates, and what its next upgrade would change.
#pragma once

#include "contracts/cards/car_types.h"
#include "engine/animation/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class CardRecord;
class UICardUpgradeStat;

/// Uses the template "PartRow". One of the popup's three rows is selected, at first that of the engine. The rows tell
/// each other about it by CardUpgrade_Selected. If it is selected again, the fuse that the player has begun there ends.
class UIPartRow : public UIElement {
    DESCRIBE(UIPartRow, UIElement, m_upgradeType, m_selectTrigger, m_buttons, m_upgradeStageLabel, m_topSpeedStat,
             m_zeroToSixtyTimeStat, m_gripStat, m_weightStat, m_gateHint, m_upgradePips, m_fuseGatePips, m_animator,
             OnUpgradeSelected)
public:
    static constexpr Color kNextUpgradePipColour = 0x19DED6_rgb;
    static constexpr Color kUpgradedPipColour = Look::kText;
    static constexpr Color kDefaultPipColour = 0x3D4858_rgb;

    CardUpgradeType UpgradeType() const { return m_upgradeType; }
    bool IsSelected() const { return m_upgradeSelected; }
    void OnUpgradeSelected() { SelectUpgrade(true); }
    void SelectUpgrade(bool isSelected);

    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;

protected:
    void ShowPart(const CardRecord& card);
    /// Called before the other rows learn of it.
    virtual void OnSelectionChanged() = 0;

private:
    void ShowPips(const CardRecord& card);
    void OnPartSelected(CardUpgradeType part);

    CardUpgradeType m_upgradeType = CardUpgradeType::Engine;
    Ref<SceneObject> m_selectTrigger;  // covers the row while it isn't selected
    Ref<SceneObject> m_buttons;        // shown only while the row is selected
    Ref<Label> m_upgradeStageLabel;
    Ref<UICardUpgradeStat> m_topSpeedStat, m_zeroToSixtyTimeStat, m_gripStat, m_weightStat;
    Ref<SceneObject> m_gateHint;  // replaces the figures, which a fuse doesn't change
    std::vector<Ref<Image>> m_upgradePips, m_fuseGatePips;
    Ref<Animator> m_animator;

    bool m_upgradeSelected = false;
};

}  // namespace gridlane
