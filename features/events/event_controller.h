// Leads the player through one timed event: from its page through a match to the leaderboard and the prize picks.
#pragma once

#include "features/events/match/event_match_controller.h"
#include "features/events/page/ui_event_match_screen.h"

namespace gridlane {

class EventManager;

/// One for each time that the mode is entered. Screens may hold it longer: once disposed it sends no request.
class EventController : public EventMatchController,
                        public IUIEventMatchScreenController,
                        public IUICardAwardScreenController {
    DESCRIBE(EventController, EventMatchController)
public:
    EventController(EventManager& eventManager, const std::shared_ptr<EventGL>& event,
                    std::shared_ptr<PrizeDisplayPoolManager> prizeDisplays, IDependencyInjector& injector);
    void Dispose() override;
    /// With its leaderboard, which is fetched first when the game has none. Once the event is over, the list of events.
    void ShowLandingScreen() override;

    // ---- The event's page
    using EventMatchController::OnPlayButtonClicked;
    using EventMatchController::RefreshUI;
    void RefreshUI(UIEventMatchScreen& screen) override;
    GUID CurrentEventId() const override;
    void OnOfferButtonClicked(UIEventMatchScreen& screen) override;
    void OnPlayButtonClicked(UIEventMatchScreen&) override { ShowHand(); }
    void OnLeaderboardRefreshed(UIEventMatchScreen& screen, const GUID& eventId) override;
    void OnEventStarted(UIEventMatchScreen& screen, const EventGL& event) override;
    bool OnEventFinished(UIEventMatchScreen& screen, const EventGL& event) override;
    bool OnPopupClosed(UIEventMatchScreen& screen) override;

    // ---- After a match
    void OnFullscreenClick(UIEventLeaderboardScreen& screen) override;
    void RefreshUI(UICardAwardScreen& screen) override;
    void OnSwitchToPrevScreen(UICardAwardScreen&) override { ShowLandingScreen(); }
    int GetNumberOfPicks() override;
    int GetNumberOfPrizesUnclaimed() override;
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord() override;

protected:
    bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) override;
    void SetupMatch(IMatchEngine& matchEngine) override;
    void DoResolveMatch(UIQuickChallengeCardPickScreen& screen) override;
    void QuitMatch() override;

private:
    bool IsRegistered() const;
    void SetupPrizeTierStatus(UIEventMatchScreen& screen) const;
    void ShowTicketPopup();
    Routine ResolveAfterLeaderboard();
    void ShowEventList();

    Ref<EventManager> m_eventManager;  // none once this is disposed
    std::shared_ptr<TieredEventPrizeData> m_eventPrizes;
    std::shared_ptr<PrizeDisplayPoolManager> m_prizeDisplayPoolManager;
    bool m_pendingOnEventFinishedEvent = false;  // it has ended under a popup
};

}  // namespace gridlane
