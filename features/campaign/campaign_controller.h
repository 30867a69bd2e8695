// Leads the player through the campaign: from the map to the matches of a location, through one match to its prizes,
// and back.
#pragma once

#include "features/campaign/locations/ui_location.h"
#include "features/campaign/locations/ui_pick_location_screen.h"
#include "features/campaign/matches/ui_match.h"
#include "features/campaign/matches/ui_pick_match_screen.h"
#include "features/campaign/outstanding_prize_picks.h"
#include "features/campaign/rate_us_popup_helper.h"
#include "features/match_flow/modes/game_mode_controller.h"
#include "ui/lists/i_ui_generic_grid_controller.h"

namespace gridlane {

class CampaignData;
class CampaignList;
class CampaignModeManager;
class IFtueManager;
class IInterruptions;
class ISinglePlayerMatchHistoryService;
class Match;
class UITrackWithOpponentsPreviewPanel;

/// A new one is made each time the player enters the mode. Screens may hold it for longer, but once it is disposed it
/// opens no more screens by itself.
class CampaignController : public GameModeController,
                           public IUIPickLocationScreenController,
                           public IUIPickMatchScreenController,
                           public IUIGenericGridController<UILocation>,
                           public IUIGenericGridController<UIMatch>,
                           public IUIElementController<UITrackWithOpponentsPreviewPanel> {
    DESCRIBE(CampaignController, GameModeController, m_singlePlayerMatchHistoryService, m_campaignList,
             m_dependencyInjector, m_ftueManager, m_interruptions, m_bosses)
public:
    CampaignController(CampaignModeManager& modeManager, RateUsPopupHelper rateUsPopupHelper,
                       IDependencyInjector& injector);
    void Dispose() override;

    /// Chooses the campaign that the parameter names, or else the first.
    void Setup(const Param& navigationData);
    /// Opens a match at the choice of its hand, a location at its matches, and anything else at the map.
    void ShowLandingScreen(const Param& navigationData);

    // ---- The map
    void RefreshUI(UIPickLocationScreen& screen) override;
    void OnLocationSelected(UIPickLocationScreen&, const LocationData& location) override { OpenLocation(location); }
    const TileControllers<UILocation>& ElementControllers(TilesOf<UILocation>) const override {
        return m_pickLocationControllers;
    }
    TileController<UILocation> FocusedElement(TilesOf<UILocation>) const override {
        return m_focusedPickLocationController;
    }

    // ---- The matches of a location
    void RefreshUI(UIPickMatchScreen& screen) override;
    void OnHasTransitionedIn(UIPickMatchScreen& screen) override;
    void OnMatchSelected(UIPickMatchScreen&, const ISinglePlayerMatchData& match) override { ShowHandFor(match); }
    void OnMatchTypeClicked(UIPickMatchScreen& screen, int matchTypeIndex) override;
    const TileControllers<UIMatch>& ElementControllers(TilesOf<UIMatch>) const override {
        return m_pickMatchControllers;
    }
    TileController<UIMatch> FocusedElement(TilesOf<UIMatch>) const override { return m_focusedPickMatchController; }

    // ---- The match (campaign_controller_match.cpp)
    using GameModeController::OnHasTransitionedIn;
    using GameModeController::RefreshUI;
    void RefreshUI(IPickPlayerDeckScreen& screen) override;
    void RefreshUI(UITrackWithOpponentsPreviewPanel& panel) override;

    // ---- The prizes of the match, or those that the player hasn't picked yet from an earlier one
    void RefreshUI(UICardAwardScreen& screen) override;
    void OnSwitchToPrevScreen(UICardAwardScreen& screen) override;
    int GetNumberOfPicks() override;
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord() override;

protected:
    void GetRandomHand() override;
    bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) override;
    void SetupMatch(IMatchEngine& matchEngine) override;
    void OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase& screen) override;
    void DoResolveMatch(UIQuickChallengeCardPickScreen& screen) override;
    void SendMatchResultAnalytic(MatchResolver& matchResolver) override;
    void OnChallengeExitMatchScreenRefreshUI(UIChallengeExitMatchScreen& screen) override;
    void OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen& screen) override;

private:
    /// Indices in the list of matches: the match to scroll to, and the match to highlight. -1 for none.
    struct MatchFocus {
        int inView = -1;
        int lit = -1;
    };

    /// Without a location, it takes the one that the player has reached.
    TileController<UILocation> CalculateFocusedLocationController(const LocationData* location) const;
    void SetCurrentLocation(const LocationData* location);
    void OpenLocation(const LocationData& location);
    void FocusFirstMatchWithoutStars(const LocationData& location);
    void ShowMatchList();
    void FocusNextMatch();
    MatchFocus CalculateMatchFocus() const;
    void SetGridHighlight(int index);
    void OnPopupClosed(PopupBase& popup);
    void TryShowRateUsPrompt() const;

    void SelectMatch(const MatchData* match);
    void ShowHandFor(const ISinglePlayerMatchData& match);
    CardRecordList NewestCards() const;
    void RepeatGameplayLoop();

    Use<ISinglePlayerMatchHistoryService> m_singlePlayerMatchHistoryService;
    Use<CampaignList> m_campaignList;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IFtueManager> m_ftueManager;
    Use<IInterruptions> m_interruptions;
    Use<Match> m_bosses;                             // knows the stories of the selected location's boss
    Ref<CampaignModeManager> m_campaignModeManager;  // empty once this controller is disposed
    RateUsPopupHelper m_rateUsPopupHelper;
    RouterSubscription m_popupClosed;

    const CampaignData* m_targetCampaign = nullptr;
    const LocationData* m_currentLocationData = nullptr;
    const MatchData* m_currentMatchData = nullptr;
    TileControllers<UILocation> m_pickLocationControllers;
    TileController<UILocation> m_focusedPickLocationController;
    TileControllers<UIMatch> m_pickMatchControllers;
    TileController<UIMatch> m_focusedPickMatchController;

    std::optional<OutstandingPrizePicks> m_outstandingPrizePicks;  // set from the reminder until they are taken
    Ref<PopupBase> m_outstandingPrizePicksMessagePopup;
    bool m_isPrizePickAllowed = false;
    std::shared_ptr<ScreenTransitionTimeAnalyticsService> m_tapGoScreenTimeAnalyticsService;
};

}  // namespace gridlane
