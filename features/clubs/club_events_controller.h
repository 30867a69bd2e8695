// Leads the player through the clubs: the choice of a faction, the war map, a battle's page, a match, and back.
#pragma once

#include "features/clubs/records/club_event_detail.h"
#include "features/events/match/event_match_controller.h"

namespace gridlane {

enum class ShowMapFailReason : int;
class ClubsManager;
class ClubsScreenTransitionAnalyticsHandler;
class ScreenBase;
class UIQuickEventMatchScreen;

/// A new one is made each time the player enters the mode. Screens may hold it for longer, but once it is disposed it
/// ignores all events and sends no requests. A match of the clubs can't be given up, and shows neither stars nor a
/// bonus.
class ClubEventsController : public EventMatchController {
    DESCRIBE(ClubEventsController, EventMatchController)
public:
    ClubEventsController(ClubsManager& clubsManager, IDependencyInjector& injector);
    void Dispose() override;
    /// Shows the choice of a faction, or the war map if the player has one.
    void ShowLandingScreen() override { ShowLandingScreen(false); }
    void ShowLandingScreen(bool isFromGameModeEnter);

    using EventMatchController::OnPlayButtonClicked;
    using EventMatchController::RefreshUI;
    void OnFactionChosen(const GUID& factionId);

    void RefreshUI(UIQuickEventMatchScreen& screen);
    void OnPlayButtonClicked();
    void OnOfferButtonClicked() { OfferCardPack("ClubEventUpsell"); }

    void RefreshUI(UIEventOpponentSkipScreen& screen) override;
    void OnFullscreenClick(UIEventLeaderboardScreen& screen) override;

protected:
    bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) override;
    void SetupMatch(IMatchEngine& matchEngine) override;
    void OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void DoResolveMatch(UIQuickChallengeCardPickScreen& screen) override;

    void OnQuitButtonClicked(UIEventOpponentSkipScreen&) override {}
    void OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase&) override {}
    void QuitMatch() override {}
    StarPoints GetStartPoints() const override { return std::nullopt; }
    int GetStarAwardForScore(int) const override { return -1; }
    GUID GetBonusGroupId() const override { return GUID::Invalid; }
    bool DoApplyBonusPoints() const override { return false; }
    void SendMatchResultAnalytic(MatchResolver&) override {}

private:
    void OnShowReward(const Param& reward);
    void OnShowMapFailed(ShowMapFailReason reason);
    void OnWarNews(EnumValue code, const Param&);
    void OnGoToEventDetails(const std::shared_ptr<ClubEventDetail>& battle);
    void OnCannotStartMatch(std::string message);
    void OnClubEventEnded(const ClubEventRouterData& ended);
    void OnScreenHasTransitionedIn(ScreenBase& screen);

    bool CanPlay() const;
    void SetupAndEnterEvent(const OptionalText& challengeSetId, const OptionalRecords<OpponentDto>& opponents);
    void Tell(const std::string& text, void (ClubEventsController::*then)(),
              const std::function<bool()>& isStillTrue = nullptr);
    void TellCannotPlay();
    void TellThatBattleHasEnded();
    void ShowMap();
    bool IsWhereTheWarIsShown() const;
    void OnFailPopupClose();
    void OnWarNewsRead();

    Ref<ClubsManager> m_clubsManager;
    std::shared_ptr<ClubEventDetail> m_currentClubEventDetail;
    Subscriptions m_eventSubscriptions;
    std::shared_ptr<ClubsScreenTransitionAnalyticsHandler> m_clubsScreenTransitionAnalyticsHandler;
};

}  // namespace gridlane
