// Leads the player through one timed event: from its page through a match to the leaderboard and the picking of prizes.
#pragma once

#include "features/events/match/event_match_controller.h"
#include "features/events/page/ui_event_match_screen.h"

namespace gridlane {

class EventManager;

/// A new one is made each time the player enters the mode. Screens may hold it for longer, but once it is disposed it
/// starts and resolves no match.
class EventController : public EventMatchController, public IUIEventMatchScreenController {
    DESCRIBE(EventController, EventMatchController)
public:
    EventController(EventManager& eventManager, const std::shared_ptr<EventGL>& event,
                    std::shared_ptr<PrizeDisplayPoolManager> prizeDisplays, IDependencyInjector& injector);
    /// Shows the event's page, and first fetches the leaderboard if the game has none. If the event is over, it shows
    /// the list of events.
    void ShowLandingScreen() override;

    // ---- The event's page
    using EventMatchController::OnPlayButtonClicked;
    using EventMatchController::RefreshUI;
    void RefreshUI(UIEventMatchScreen& screen) override;
    GUID CurrentEventId() const override;
    void OnOfferButtonClicked(UIEventMatchScreen& screen) override;
    void OnPlayButtonClicked(UIEventMatchScreen&) override { IsOver() ? ShowEventList() : ShowHand(); }
    void OnLeaderboardRefreshed(UIEventMatchScreen& screen, const GUID& eventId) override;
    void OnEventStarted(UIEventMatchScreen& screen, const EventGL& event) override;
    void OnEventFinished(UIEventMatchScreen& screen, const EventGL& event) override;

    // ---- After a match
    void OnFullscreenClick(UIEventLeaderboardScreen& screen) override;
    void RefreshUI(UICardAwardScreen& screen) override;
    void OnSwitchToPrevScreen(UICardAwardScreen&) override { ShowLandingScreen(); }

protected:
    bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) override;
    void SetupMatch(IMatchEngine& matchEngine) override;
    void DoResolveMatch(UIQuickChallengeCardPickScreen& screen) override;
    void QuitMatch() override;

private:
    /// Also true if the player has left the mode.
    bool IsOver() const;
    bool IsRegistered() const;
    void SetupPrizeTierStatus(UIEventMatchScreen& screen) const;
    void ShowTicketPopup();
    Routine ResolveAfterLeaderboard();
    void ShowEventList();

    Ref<EventManager> m_eventManager;
    std::shared_ptr<TieredEventPrizeData> m_eventPrizes;
    std::shared_ptr<PrizeDisplayPoolManager> m_prizeDisplayPoolManager;
};

}  // namespace gridlane
