// The bar of the home screen, which leads to the cars, the shop, the noticeboard and the milestones.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/home/bars/ui_bottom_bar.h"
#include "features/home/popups/ui_dot_notifications_element.h"
#include "platform/assets/i_async_resource_loader.h"

namespace gridlane {

// Declares the home bar, which holds references to its widgets and services next to a record of
// what it has already shown. Refreshes and the first transition in prepare the buttons, and the
// per-frame update compares fresh values with that record before touching a widget. Several click
// handlers first consult HasSettled or MayLeave, so that a click can't collide with a running
// transition or run ahead of the tutorial.
class IPlayerDeckService;
class ITutorialManager;

class UIBottomBarHomeButtons : public UIBottomBar {
    // The list covers the widgets, services and click handlers; the running state at the end of
    // the class is left out.
    DESCRIBE(UIBottomBarHomeButtons, UIBottomBar, m_clubsButton, m_tradingButton, m_cardPackStoreButton,
             m_allCarsButton, m_myCarsButton, m_adsButton, m_milestonesButton, m_dailyRewardsButton,
             m_noticeboardScreenButton, m_cardPackStoreButtonImage, m_cardPackStoreButtonSprites,
             m_cardPackStoreButtonShimmerName, m_myCarsButtonNumCardsLabel, m_allCarsButtonNumCardsLabel,
             m_myCarsButtonDotNotificationElement, m_milestonesButtonDotNotificationElement,
             m_noticeboardButtonDotNotificationElement, m_storeButtonDotNotificationElement, m_tutorialManager,
             m_aysncLoader, m_screenManager, m_playerDeckService, OnClubsClicked, OnTradingClicked, OnAllCarsClicked,
             OnMyCarsClicked, OnCardPackStoreClicked, OnDailyRewardsClicked, OnNoticeboardClicked, OnMilestonesClicked)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

protected:
    void UpdateCallback() override;
    void OnDestroyCallback() override;

private:
    void OnClubsClicked();
    void OnTradingClicked();
    void OnAllCarsClicked();
    void OnMyCarsClicked();
    void OnCardPackStoreClicked();
    void OnDailyRewardsClicked();
    void OnNoticeboardClicked();
    void OnMilestonesClicked();
    bool HasSettled() const;
    /// False until the story SecondMatch is completed, and while a screen or popup is coming or going.
    bool MayLeave() const;

    // Runs once per bar, on the first transition in. It also resets m_waitingCards, so the dot
    // gets its number afresh.
    void SetupForKillSwitchSettings();
    void ShowMilestonesIfWanted();
    void ShowRandomStoreSprite();
    // Does nothing without a shimmer name or a store button. The object exists once the load has
    // called back.
    void LoadCardPackStoreShimmer();
    void UpdateButtonLabels();
    /// Shows the number of new cards on the button that leads to them, because they are sold unless the player keeps
    /// them in time.
    void ShowWaitingCards();

    OptionalRef<Button> m_clubsButton;
    OptionalRef<Button> m_tradingButton;
    OptionalRef<Button> m_cardPackStoreButton;
    OptionalRef<Button> m_allCarsButton;
    OptionalRef<Button> m_myCarsButton;
    OptionalRef<Button> m_adsButton;
    OptionalRef<Button> m_milestonesButton;
    OptionalRef<SceneObject> m_dailyRewardsButton;
    OptionalRef<SceneObject> m_noticeboardScreenButton;
    OptionalRef<Image> m_cardPackStoreButtonImage;
    // One is picked at random on each refresh; an empty list leaves the image's sprite as it is.
    std::vector<std::shared_ptr<Sprite>> m_cardPackStoreButtonSprites;
    std::string m_cardPackStoreButtonShimmerName;
    OptionalRef<Label> m_myCarsButtonNumCardsLabel;
    OptionalRef<Label> m_allCarsButtonNumCardsLabel;
    OptionalRef<UIDotNotificationsElement> m_myCarsButtonDotNotificationElement;
    OptionalRef<UIDotNotificationsElement> m_milestonesButtonDotNotificationElement;
    OptionalRef<UIDotNotificationsElement> m_noticeboardButtonDotNotificationElement;
    OptionalRef<UIDotNotificationsElement> m_storeButtonDotNotificationElement;
    Use<ITutorialManager> m_tutorialManager;
    Use<IAsyncResourceLoader> m_aysncLoader;
    Use<IScreenManager> m_screenManager;
    Use<IPlayerDeckService> m_playerDeckService;

    // Null until the load has succeeded. This bar destroys it in OnDestroyCallback.
    Ref<SceneObject> m_cardPackStoreButtonShimmerObject;
    // The numbers last written to the labels. -1 means none yet, so that a first count of 0 is
    // shown.
    int m_myCarsButtonNumCards = -1;
    int m_allCarsButtonNumCards = -1;
    // The count last given to the dot, or -1 to force the next one through.
    int m_waitingCards = -1;
    // Empty until the first frame has asked; from then on the state last applied to the button and
    // its dot.
    std::optional<bool> m_showsMilestones;
    bool m_isInitiallyConfigured = false;
};

}  // namespace gridlane
