// The popup in which the player improves a card: by upgrades and fuses, paid with cash or tokens, or by its one retune.
#pragma once

#include "cards/card_record.h"
#include "contracts/cards/car_types.h"
#include "contracts/ui/i_card_showcase.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class CardRecord;
class ICardFilteringManager;
class UICard;
class UICardFusing;
class UICardUpgrades;
class UIFuseAndUpgradeTokenDisplay;

/// Opened with the card's face, which is passed on to all its panels. Opened with a CardRetuningController, it shows
/// the retune in place of the upgrades. The face previews the next upgrade of the selected part.
class UICardUpgradePopup : public PopupBase, public ICardShowcase {
    DESCRIBE(UICardUpgradePopup, PopupBase, m_card, m_cardFusing, m_fuseAndUpgradeTokenDisplay, m_uICardUpgrades)
public:
    void SetupUICard(const std::shared_ptr<CardRecord>& cardRecord);
    /// Refreshes the popup by it now, and whenever the player selects another part.
    void SetController(std::shared_ptr<IUIGenericPopupController<UICardUpgradePopup>> controller);

    UIFuseAndUpgradeTokenDisplay& FuseAndUpgradeDisplay() const;
    UICardUpgrades& CardUpgrades() const;
    UICardFusing& CardFusing() const;
    CardUpgradeType SelectedUpgradeType() const { return m_selectedUpgradeType; }

    /// True if the player came here before the story led them.
    bool IsUserOpenedUnguided() const { return m_isUserOpenedUnguided; }
    void SetIsUserOpenedUnguided(bool isUnguided) { m_isUserOpenedUnguided = isUnguided; }

    bool ReadyForTransitionIn() const override;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void OnPartSelected(CardUpgradeType part);
    void OnCardUpgraded(const std::shared_ptr<CardRecord>& card);
    CardUpgradeDelta PotentialGain() const;
    void ShowPotentialUpgrade();
    Routine CountFiguresUp(CardUpgradeDelta gain);

    Ref<UICard> m_card;
    Ref<UICardFusing> m_cardFusing;
    Ref<UIFuseAndUpgradeTokenDisplay> m_fuseAndUpgradeTokenDisplay;
    Ref<UICardUpgrades> m_uICardUpgrades;

    std::shared_ptr<IUIGenericPopupController<UICardUpgradePopup>> m_controller;
    CardUpgradeType m_selectedUpgradeType = CardUpgradeType::Engine;
    CardUpgradeDelta m_potentialGain;  // what the next upgrade of that part brings
    Started m_counting;
    bool m_isUserOpenedUnguided = false;
};

/// Allows a fuse of a legendary card with a single duplicate in place of three cards.
class CardPopupDuplicateLegendariesFuseController : public Object,
                                                    public IUIGenericPopupController<UICardUpgradePopup> {
public:
    explicit CardPopupDuplicateLegendariesFuseController(Ref<ICardFilteringManager> filteringManager)
        : m_filteringManager(filteringManager) {}

    void RefreshUI(UICardUpgradePopup& popup) override;

private:
    Ref<ICardFilteringManager> m_filteringManager;
};

}  // namespace gridlane
