// The row of one part in the upgrade popup, with the button that buys the part's next upgrade for cash.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/player/currency_amount.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/card_care/upgrade/ui_part_row.h"

namespace gridlane {

class CardRecord;
class ICurrencyService;
class IPlayerDeckService;
class IPlayerLevelService;
class IScreenManager;
class ITutorialManager;
class UICardFusing;

/// If the next upgrade is a fuse, the first press opens the fuse panel, and the second confirms the cards that the
/// player has put into it. The row only routes the player's wish, and is refreshed when the card has been upgraded.
class UICardUpgrade : public UIPartRow {
    DESCRIBE(UICardUpgrade, UIPartRow, m_fusePanel, m_priceLabel, m_upgradeButton, m_upgradeButtonLabel,
             m_upgradeButtonFuseCountLabel, m_nextUpgradeStageLabel, m_gateText, m_currencyService, m_tutorialManager,
             m_screenManager, m_playerDeck, m_playerLevel, OnUpgradeClicked)
public:
    void OnUpgradeClicked();
    /// Upgrades are free during the story that explains them.
    CurrencyAmount GetNextUpgradeCost() const;
    /// The key of the text that says why; null if the player has a hand without these cards and the fused one.
    const char* WhyNotFuse(const CardRecordList& feeders) const;

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

protected:
    void UpdateCallback() override;
    void OnSelectionChanged() override { EndFuseMode(); }

private:
    void Show();
    void ShowButton();
    std::string ButtonText() const;
    void EndFuseMode();
    void OnCardUpgraded(const std::shared_ptr<CardRecord>& card);
    void OnRewardedAdUpgradeSelected(CardUpgradeType part);

    void UpgradeConfirmClicked();
    void FuseConfirmClicked();

    Ref<UICardFusing> m_fusePanel;
    Ref<Label> m_priceLabel;  // part of the button that selects the row
    Ref<Button> m_upgradeButton;
    Ref<Label> m_upgradeButtonLabel, m_upgradeButtonFuseCountLabel, m_nextUpgradeStageLabel;
    Ref<Label> m_gateText;  // shown when the next upgrade is a fuse
    Use<ICurrencyService> m_currencyService;
    Use<ITutorialManager> m_tutorialManager;
    Use<IScreenManager> m_screenManager;
    Use<IPlayerDeckService> m_playerDeck;
    Use<IPlayerLevelService> m_playerLevel;

    std::shared_ptr<CardRecord> m_cardRecord;
    bool m_fuseInProgress = false;
};

}  // namespace gridlane
