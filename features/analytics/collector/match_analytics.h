// Reports the start and the end of matches, in every mode.
#pragma once

#include "contracts/accounts/i_login_service.h"
#include "contracts/clubs/i_clubs_manager.h"
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/ladders/i_ladder_mode_manager.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

class IGenericAnalyticsEventPayloadHandler;
struct FestivalMatchResultData;

/// Each result is counted before it is reported, so "TimesWon" includes it.
class MatchAnalytics : public AnalyticsHandlers {
    DESCRIBE(MatchAnalytics, AnalyticsHandlers, m_matchEngine, m_playerMatchHistory, m_eventModeManager,
             m_ladderModeManager, m_clubsManager, m_loginService)
public:
    /// `matchCountKey` is the counter that is reported as "MatchesPlayed".
    void AddCommonMatchCompletePayload(AnalyticsPayload& payload, const MatchResolver& resolver,
                                       const std::string& matchCountKey) const;
    void AddCurrentHandPayload(AnalyticsPayload& payload) const;
    /// Also counts the result. A draw counts as a loss.
    void AddEventDataPayload(AnalyticsPayload& payload, const EventGL& event, const MatchResolver& resolver) const;
    void AddMatchPayload(AnalyticsPayload& payload, const EventGL& event) const;
    static void AddMatchCriteria(AnalyticsPayload& payload, const EventGL& event);
    /// Describes the pack on offer beside an event or a ladder. Adds nothing for an unknown pack.
    static void AddUpsellCardPackData(AnalyticsPayload& payload, const GUID& packId);

protected:
    void OnCreated() override;

private:
    void OnMatchStart(const Param& match);
    void OnBoardingMatchStart(MatchData& match);
    void StartLadderMatch(const LadderGL& ladder) const;
    void StartEventMatch(const EventGL& event) const;
    void StartClubMatch(const EventGL& event) const;
    void KeepHandRating() const;

    void OnMatchResult(const Param& result);
    void OnMatchComplete(const Param& result);
    void CompleteCampaignMatch(const MatchData& match, const MatchResolver& resolver) const;
    void CompleteFestivalMatch(const FestivalMatchResultData& result) const;
    void CompleteLadderMatch(const LadderGL& ladder, const MatchResolver& resolver) const;
    void CompleteEventMatch(const EventGL& event, const MatchResolver& resolver) const;
    void CountResult(const GUID& eventOrLadder, const MatchResolver& resolver) const;

    void OnChallengeComplete(IGenericAnalyticsEventPayloadHandler& handler);
    void OnMatchQuit(const Param& match);
    void OnMatchBeaten(std::string text);

    void AddMatchPayloadCommon(AnalyticsPayload& payload) const;
    void AddCommonSinglePlayerMatchData(AnalyticsPayload& payload, const ISinglePlayerMatchData& match) const;
    void AddCampaignMatchPayload(AnalyticsPayload& payload, const MatchData& match) const;
    void AddMatchPayload(AnalyticsPayload& payload, const LadderGL& ladder) const;
    void AddEventRank(AnalyticsPayload& payload, const EventGL& event) const;

    Use<IMatchEngine> m_matchEngine;
    Use<ISinglePlayerMatchHistoryService> m_playerMatchHistory;
    Use<IEventModeManager> m_eventModeManager;
    Use<ILadderModeManager> m_ladderModeManager;
    Use<IClubsManager> m_clubsManager;
    Use<ILoginService> m_loginService;
};

}  // namespace gridlane
