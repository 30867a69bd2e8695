// The centre of the game. From here the player starts races, and goes to the cars and to the gift of the day.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/home/popups/ui_dot_notifications_element.h"
#include "features/home/screens/ui_challenges_home_screen_button.h"
#include "platform/haptics.h"
#include "platform/variables/variable.h"
#include "ui/framework/screen_base.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

class IDailyRewardService;
class IEventModeManager;
class IFtueManager;
class IMatchEngine;
class IPlayerDeckService;
class IPlayerOfferService;
class IRedDot;
class ITutorialManager;
class IWebshopPopupService;
class PlayerDefaultUserProfile;
class UIOfferPanel;

/// The buttons to the game modes unlock as the player's level rises. When the screen has come in, it shows everything
/// that waits for the player, one after the other: purchases, the gift of the day, and offers.
class UIHomeScreen : public ScreenBase {
    DESCRIBE(UIHomeScreen, ScreenBase, m_singlePlayerModeSelectImageName, m_singlePlayerModeSelectImage, m_eventsImage,
             m_eventsImageLocked, m_eventsUnlockedImageName, m_eventsLockedImageName, m_eventsButton, m_eventsRQLabel,
             m_eventsLockedPanel, m_completeTestTracksPanel, m_eventsRedDot, m_challengesRedDot, m_dailyRewardDot,
             m_challengesRQLabel, m_offersPanel, m_ladderImage, m_challengesButton, m_playerLevelVariable,
             m_defaultPlayerUserProfile, m_tutorialManager, m_dailyRewardService, m_matchEngine, m_playerDeckService,
             m_ftueManager, m_eventModeManager, m_webshopPopupService, m_playerOfferService, OnCampaignMatchClicked,
             OnEventsMatchClicked, OnChallengesClicked, OnCollectionClicked, OnDailyRewardsClicked)
public:
    static constexpr const char* k_DailyRewardClaimPopupName = "DailyRewardClaimPopup";

    BackKeyAction OnBackKey() const override { return BackKeyAction::AskToQuit; }

    /// Loads the pictures before the screen is first shown.
    void DoPrewarm();
    bool HasPrewarmed() const;

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;

    bool CanDisplayPopups() const;
    bool CanDisplayDailyRewardPopup() const;

protected:
    void AwakeCallback() override;
    void UpdateCallback() override;

private:
    void OnCampaignMatchClicked();
    void OnEventsMatchClicked();
    void OnChallengesClicked();
    void OnCollectionClicked();
    void OnDailyRewardsClicked();
    /// Returns whether a tap has an effect, and if so, plays its feedback. Until the story SecondMatch is completed it
    /// has none.
    bool TakesTap(HapticFeedback feedback) const;

    void LoadSinglePlayerImage();
    void SetupEventsButton();
    void LoadEventsImage(bool hasUnlockedEvents);
    void SetupLadderButton();
    void DoTutorialSafetyChecks();
    bool IsNewFtueInUse() const;
    Routine DisplayPopups();

    void OnRedDotReady(IRedDot& data);
    void OnScreenWillTransitionIn(ScreenBase& screen);
    void OnScreenHasTransitionedOut(ScreenBase& screen);
    void OnNetworkChanged(EnumValue code);

    std::string m_singlePlayerModeSelectImageName;
    OptionalRef<UILoadedImage> m_singlePlayerModeSelectImage;
    OptionalRef<UILoadedImage> m_eventsImage;
    OptionalRef<UILoadedImage> m_eventsImageLocked;
    std::string m_eventsUnlockedImageName;
    std::string m_eventsLockedImageName;
    OptionalRef<Button> m_eventsButton;
    OptionalRef<Label> m_eventsRQLabel;
    OptionalRef<SceneObject> m_eventsLockedPanel;
    OptionalRef<SceneObject> m_completeTestTracksPanel;
    OptionalRef<UIDotNotificationsElement> m_eventsRedDot;
    OptionalRef<UIDotNotificationsElement> m_challengesRedDot;
    OptionalRef<UIDotNotificationsElement> m_dailyRewardDot;
    OptionalRef<Label> m_challengesRQLabel;
    OptionalRef<UIOfferPanel> m_offersPanel;
    OptionalRef<UILoadedImage> m_ladderImage;
    OptionalRef<UIChallengesHomeScreenButton> m_challengesButton;
    std::shared_ptr<IntVariable> m_playerLevelVariable;

    Use<PlayerDefaultUserProfile> m_defaultPlayerUserProfile;
    Use<ITutorialManager> m_tutorialManager;
    Use<IDailyRewardService> m_dailyRewardService;
    Use<IMatchEngine> m_matchEngine;
    Use<IPlayerDeckService> m_playerDeckService;
    Use<IFtueManager> m_ftueManager;  // this and the following may be missing
    Use<IEventModeManager> m_eventModeManager;
    Use<IWebshopPopupService> m_webshopPopupService;
    Use<IPlayerOfferService> m_playerOfferService;

    Ref<IRedDot> m_challengesRedDotData;
    Started m_popups;
};

}  // namespace gridlane
