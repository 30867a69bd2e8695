// The row of one part in the upgrade popup, with the button that buys its next step for cash.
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

/// At a gate the first press opens the fuse panel, and the second confirms the cards that were put into it. The row
/// only routes what the player wants, and shows the card anew when it has been upgraded.
class UICardUpgrade : public UIPartRow {
    DESCRIBE(UICardUpgrade, UIPartRow, m_fusePanel, m_priceLabel, m_upgradeButton, m_upgradeButtonLabel,
             m_upgradeButtonFuseCountLabel, m_nextUpgradeStageLabel, m_currencyService, m_tutorialManager,
             m_screenManager, m_playerDeck, m_playerLevel, OnUpgradeClicked)
public:
    void OnUpgradeClicked();
    /// The steps of the story that explains upgrades are free.
    CurrencyAmount GetNextUpgradeCost() const;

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
    void OnCardUpgraded(const Param& card);
    void OnRewardedAdUpgradeSelected(const Param& part);

    void UpgradeConfirmClicked();
    void FuseConfirmClicked();
    /// The key of the reason; null when the other cards still make a hand.
    const char* WhyNotFuse(const CardRecordList& feeders) const;

    Ref<UICardFusing> m_fusePanel;
    Ref<Label> m_priceLabel;  // in place of the button, while another row is selected
    Ref<Button> m_upgradeButton;
    Ref<Label> m_upgradeButtonLabel, m_upgradeButtonFuseCountLabel, m_nextUpgradeStageLabel;
    Use<ICurrencyService> m_currencyService;
    Use<ITutorialManager> m_tutorialManager;
    Use<IScreenManager> m_screenManager;
    Use<IPlayerDeckService> m_playerDeck;
    Use<IPlayerLevelService> m_playerLevel;

    std::shared_ptr<CardRecord> m_cardRecord;
    bool m_fuseInProgress = false;
};

}  // namespace gridlane
