// The one retune that a card may have: the player moves its upgrade points and fuse points from part to part, and loses
// none.
#pragma once

#include "contracts/cards/car_types.h"
#include "contracts/ui/ui_event_code.h"
#include "features/card_care/information/ui_card_options.h"
#include "features/card_care/retune/ui_card_retune_element.h"
#include "features/card_care/retune/ui_card_retune_panel.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class CardRecord;
struct CardRecordDto;
class IDependencyInjector;
class IGenericNetworkRequestHandler;
class IPlayerDeckService;
class IScreenManager;
struct Tune;
class UICardInfoPopup;
class UICardUpgradePopup;
struct UpgradeData;

/// Fills the information popup, and the upgrade popup that opens from its retune button. The player changes a working
/// copy of the card. Only a complete tune is sent to the server, after the player has confirmed it. From then on the
/// information popup shows the card like any other.
class CardRetuningController : public Object,
                               public IUIGenericPopupController<UICardInfoPopup>,
                               public IUIGenericPopupController<UICardUpgradePopup>,
                               public IUICardOptionsController,
                               public IUICardRetunePanelController,
                               public IUICardRetuneElementController {
    DESCRIBE(CardRetuningController, Object, m_dependencyInjector, m_screenManager, m_playerDeckService,
             m_genericNetworkRequestHandler)
public:
    explicit CardRetuningController(std::shared_ptr<CardRecord> cardRecord);

    void RefreshUI(UICardInfoPopup& popup) override;
    void RefreshUI(UICardUpgradePopup& popup) override;

    void RefreshUI(UICardOptions& options) override;
    void OnUpgradeCardButtonClicked(UICardOptions& options) override;
    void OnUpdate(UICardOptions& options) override;

    void RefreshUI(UICardRetunePanel& panel) override;
    void OnWillTransitionOut(UICardRetunePanel& panel) override;
    void OnRetuningOKButtonClicked(UICardRetunePanel& panel) override;
    void OnRetuningCancelButtonClicked(UICardRetunePanel& panel) override;
    void OnUpdate(UICardRetunePanel& panel) override;

    void RefreshUI(UICardRetuneElement& element) override;
    void OnRefundPointButtonClicked(UICardRetuneElement& element) override;
    void OnSpendPointButtonClicked(UICardRetuneElement& element) override;

private:
    bool CanSpendPoint(CardUpgradeType part) const;
    void MovePoint(CardUpgradeType part, const UpgradeData& level, UIEventCode announcement);
    void ResetRetune();

    void OnMaxUpgradeButtonClicked(int code);
    void FireRetuneConfirmationPopup(const Tune& target);
    void Send(const Tune& target);
    void OnRetuned(const CardRecordDto& card);

    /// Empty if retuning is offered without a time limit. When the time is over, it closes both popups.
    std::string WatchTimeLeft();
    void HandleFeatureExpiry();

    Use<IDependencyInjector> m_dependencyInjector;
    Use<IScreenManager> m_screenManager;
    Use<IPlayerDeckService> m_playerDeckService;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;

    std::shared_ptr<CardRecord> m_cardRecord;
    std::shared_ptr<CardRecord> m_workingCardRecord;
    Ref<UICardInfoPopup> m_cardInfoPopup;
    Ref<UICardUpgradePopup> m_upgradePopup;  // set until the popup closes
};

}  // namespace gridlane
