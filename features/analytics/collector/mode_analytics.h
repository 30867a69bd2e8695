// Reports what happens around the matches of events, clubs and festivals: tickets, entries and prizes.
#pragma once

#include "contracts/accounts/i_login_service.h"
#include "contracts/clubs/i_clubs_manager.h"
#include "contracts/events/i_event_mode_manager.h"
#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

class EndOfEventReward;
class EndOfSeasonReward;
struct EventMatchTicketPromptViewedData;
struct FestivalClaimPrizeData;

class ModeAnalytics : public AnalyticsHandlers {
    DESCRIBE(ModeAnalytics, AnalyticsHandlers, m_eventModeManager, m_clubsManager, m_loginService)
public:
    /// The names are "PrizeCash", "PrizeCard" and so on; the second prize of a kind is "PrizeCard_2".
    static void AddEventTieredPrizes(AnalyticsPayload& payload, const TieredEventPrizeData& prizes, int tier);

protected:
    void OnCreated() override;

private:
    void OnEventTicketPromptViewed(const EventMatchTicketPromptViewedData& prompt);
    void OnEventTicketPurchaseStart(GUID eventId);
    void AddTicketPayload(AnalyticsPayload& payload, const EventGL& event) const;
    void OnEventMatchClear();
    void OnEventPrizeClaimed(const Param& claimed);
    void ReportEventAchievements(int position) const;
    /// Returns the counter and deletes it. Empty when there is no such counter.
    std::optional<int> TakeStat(const std::string& key) const;
    /// Null when the event is no longer listed.
    std::shared_ptr<EventGL> FindEvent(const GUID& eventId) const;

    void OnClubsOnboardingFactionChosen(std::string name);
    void OnPlayerRegisteredForClubEvent(GUID id);
    void OnClubsEventRewardPrize(EndOfEventReward& battle);
    void OnClubsSeasonRewardPrize(EndOfSeasonReward& season);

    void OnFestivalModeUnlocked();
    void OnFestivalClaimPrize(const FestivalClaimPrizeData& prize);

    Use<IEventModeManager> m_eventModeManager;
    Use<IClubsManager> m_clubsManager;
    Use<ILoginService> m_loginService;
};

}  // namespace gridlane
