// The requests of the clubs' manager to the server, and what it keeps of the answers.
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/network/i_network_request_handler.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/map/battle_access.h"
#include "foundation/events/event_router.h"
#include "match/engine/hand.h"
#include "network/requests/club_requests.h"
#include "network/side_data.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

// Sends the clubs' requests to the server and stores what comes back in the war state, the faction
// list and the reward limits. A request either goes through the shared Send helper, with a success
// and a failure callback, or is asked for as a Reply that the caller gets too. Where an answer
// changes the manager, the change is made first and the caller's callback or the routed event
// follows, so listeners read the new state. A battle runs in order: registration stores the
// player's entry, matchmaking requires that they joined, and resolving takes the bucket from the
// entry.
template <class Callback, class... A>
void Tell(const Callback& callback, const A&... arguments) {
    if (callback) {
        callback(arguments...);
    }
}

// Status 500 with the message "busy" is logged as "Error syncing to server 500: busy", under the
// given method name.
void LogFailure(int statusCode, const std::string& message, std::string_view method) {
    DebugUtils::LogErrorFromStatic(Format("Error syncing to server {0}: {1}", statusCode, message), method);
}

/// A failure is logged under the name of the method, unless that is empty.
template <Request R>
void Send(IGenericNetworkRequestHandler& handler, const R& request,
          ClubsManager::OnSuccess<typename R::Answer> onSuccess, const ClubsManager::OnFail& onFail,
          std::string_view method, const RequestOptions& options = {}) {
    // The lambda outlives this call and keeps `method` only as a view, so the name must have
    // static storage, as __func__ and literals do. It holds a copy of onFail and nothing of the
    // manager, which is why callers wrap only those answer callbacks that use `this` in
    // WhileAlive.
    auto onFailed = [onFail, method](int statusCode, const std::string& message) {
        if (!method.empty()) {
            LogFailure(statusCode, message, method);
        }
        Tell(onFail);
    };
    // The failure handler covers requests that failed. A refusal inside a normal answer reaches
    // onSuccess, so callers that can be refused check for it there and call onFail themselves.
    handler.Send(request, std::move(onSuccess), onFailed, options);
}

/// The same for every reason that a registration can be refused for. The texts CLUB_START_MATCH_RESULT_... for each one
/// are not shown.
std::string CannotStartText() {
    return Localisation::Localise("CLUB_START_MATCH_RESULT_UNKNOWN");
}

}  // namespace

// ---- Factions and seasons

Reply<FactionSyncResponseDto> ClubsManager::SyncFactions() {
    // Handles both outcomes. Only a successful reply counts as answered for m_freshness, and a
    // failed one still routes Network_FactionSyncComplete, with false, so that whoever waits for
    // the sync hears of its end.
    auto ended = [this](const Reply<FactionSyncResponseDto>& reply) {
        if (reply) {
            m_freshness.Answered();
            ReceiveFactionSync(*reply.Answer());
        } else {
            Route(GameEventCode::Network_FactionSyncComplete, false);
            DebugUtils::LogError(this,
                                 Format("Status Code: {0} - Error Message: {1}", reply.StatusCode(), reply.Message()),
                                 "OnRequestFactionsSync");
        }
    };
    // Noted before the request goes out, so that an answer can't be recorded ahead of its
    // question.
    m_freshness.Asked();
    return m_genericNetworkRequestHandler->Ask(FactionSyncRequest{}, WhileAlive(this, ended), {.quiet = true});
}

void ClubsManager::ReceiveFactionSync(const FactionSyncResponseDto& answer) {
    if (!answer.factions) {
        DebugUtils::LogError(this, "did not receive the response key: factions", "OnRequestFactionsSync");
    }
    // Only adds: factions already known keep their place and name, and none are removed. Since the
    // count also sees what this loop has just added, repeats within one answer are dropped. With A
    // and B known, an answer of B, C, C leaves A, B, C.
    for (const std::shared_ptr<FactionDto>& faction : *answer.factions) {
        if (faction && std::ranges::count(m_factions, GUID(*faction->factionId), &ClubEventFaction::m_guid) == 0) {
            m_factions.push_back({GUID(*faction->factionId), *faction->factionName});
        }
    }
    // The pointer is null if the answer had no player data, unlike in RequestJoinFaction, which
    // checks before it passes the data on.
    m_war.ReceiveFactionPlayerData(answer.factionPlayerData.get());
    // Without a config in the answer, the rules from an earlier sync stay in force, and KnowsRules
    // keeps its result.
    if (answer.factionConfig) {
        m_war.SetConfig(ClubEventConfig::From(*answer.factionConfig));
    } else {
        DebugUtils::LogError(this, "did not receive the response key: factionConfig", "OnRequestFactionsSync");
    }
    // Comes last, so that listeners find the new state in place. It is true only if all three
    // parts came: an answer without the config routes false, although its factions and player data
    // have been stored.
    Route(GameEventCode::Network_FactionSyncComplete,
          answer.factions && answer.factionPlayerData && answer.factionConfig);
}

void ClubsManager::RequestJoinFaction(const GUID& factionId, OnSuccess<FactionJoinResponseDto> onSuccess,
                                      OnFail onFail) {
    // Neither callback is called in this case. ReceiveFactionSync adds to this list, so a faction
    // can be joined once a sync has brought it.
    if (std::ranges::count(m_factions, factionId, &ClubEventFaction::m_guid) == 0) {
        return;
    }
    auto onAnswer = [this, onSuccess](const std::shared_ptr<FactionJoinResponseDto>& answer) {
        if (answer->factionPlayerData) {
            // Stored before onSuccess is told, so that the callback can already ask the manager
            // for the new faction.
            m_war.ReceiveFactionPlayerData(answer->factionPlayerData.get());
            Tell(onSuccess, answer);
        }
    };
    Send(*m_genericNetworkRequestHandler, JoinFactionRequest{factionId}, WhileAlive(this, onAnswer), onFail, __func__);
}

// Nothing of the answer is kept here. It goes straight to the caller's callback, which has to take
// what it needs.
void ClubsManager::RequestJoinSeason(OnSuccess<FactionSeasonJoinResponseDto> onSuccess, OnFail onFail) {
    Send(*m_genericNetworkRequestHandler, JoinFactionSeasonRequest{}, std::move(onSuccess), onFail, __func__);
}

// ---- A match

void ClubsManager::RequestStartMatchRegistration(const Hand& hand, const GUID& eventId,
                                                 OnSuccess<ClubEventsRegistrationResponseDto> onSuccess,
                                                 OnFail onFail) {
    // Needs onFail as well as onSuccess, because a refused registration arrives as a normal answer
    // whose `result` isn't SUCCESS. Send's own failure handler isn't run for it.
    auto onAnswer = [this, eventId, onSuccess,
                     onFail](const std::shared_ptr<ClubEventsRegistrationResponseDto>& answer) {
        if (answer->result == static_cast<int>(StartMatchResult::SUCCESS)) {
            ReceiveRegistration(eventId, *answer);
            Tell(onSuccess, answer);
        } else {
            Route(GameEventCode::ClubEvent_CannotStartMatch, CannotStartText());
            Tell(onFail);
        }
    };
    // Registration and matchmaking send the hand in the order in which the cards were picked.
    // RequestResolveMatch sends it in the order of play, so the two helpers can't be swapped.
    Send(*m_genericNetworkRequestHandler,
         ClubEventRegistrationRequest{eventId, HandUtils::GeneratePickOrderedHandCardGuids(hand)},
         WhileAlive(this, onAnswer), onFail, __func__);
}

void ClubsManager::ReceiveRegistration(const GUID& eventId, const ClubEventsRegistrationResponseDto& answer) {
    Route(AnalyticsEventCode::ClubEvent_Register, eventId);
    if (answer.eventPlayerData) {
        // RequestResolveMatch looks for the player's entry in this battle and gives up without
        // one.
        m_war.ReceiveClubEventPlayerData(ClubEventPlayerData::From(*answer.eventPlayerData));
    } else {
        DebugUtils::LogError(this, Format("Player data is null for event {0}", eventId.ToString()),
                             "RequestStartMatchRegistration");
    }
    // Goes out even if the player data was missing, since the server has accepted the registration
    // by now. The message is only queued here, and is sent when its turn comes in a later step of
    // the queue.
    SendWebSocketMessage(ClientWebSocketMessageTypes::ClubEventJoined, ClubEventJoinedMessage{eventId});
}

void ClubsManager::RequestStartMatchmaking(const Hand& hand, const GUID& eventId,
                                           OnSuccess<ClubEventsMatchmakeResponseDto> onSuccess, OnFail onFail) {
    if (!m_war.DidPlayerJoinClubEvent(eventId)) {
        DebugUtils::LogError(
            this, Format("Can't matchmake for match: {0}. Try registering for match first.", eventId.ToString()));
        return;
    }
    // A missing list of opponents is how the server says that the battle is over, hence the text
    // for ENDED instead of the general one. The lambda doesn't touch the manager, so it needs no
    // WhileAlive.
    auto onAnswer = [onSuccess, onFail](const std::shared_ptr<ClubEventsMatchmakeResponseDto>& answer) {
        if (answer->opponents) {
            Tell(onSuccess, answer);
        } else {
            Route(GameEventCode::ClubEvent_CannotStartMatch, Localisation::Localise("CLUB_START_MATCH_RESULT_ENDED"));
            Tell(onFail);
        }
    };
    Send(*m_genericNetworkRequestHandler,
         ClubEventMatchmakeRequest{eventId, HandUtils::GeneratePickOrderedHandCardGuids(hand)}, onAnswer, onFail,
         __func__);
}

void ClubsManager::RequestResolveMatch(const ClubEvent& event, const Hand& hand, const GUID& playerId,
                                       OnSuccess<ResolveClubEventMatchResponseDto> onSuccess, OnFail onFail) {
    // The request must name the bucket that the player was put in, and only this entry has it.
    // Without an entry nothing is sent.
    const ClubEventPlayerData* entry = m_war.FindClubEventPlayerData(event.Id());
    if (!entry) {
        Route(GameEventCode::Network_ReceivedClubEventResolveMatchData, CannotStartText());
        Tell(onFail);
        return;
    }
    // The answer's callback shares ownership of this EventGL, so the leaderboard it updates still
    // exists when the answer comes, even if the ClubEvent has been dropped by then.
    std::shared_ptr<EventGL> played = event.EventGL();
    std::shared_ptr<EventLeaderboardEntryData> line = played->m_leaderboardData.EntryOf(playerId);
    // Selections and score are read now, so later changes on screen don't affect a request under
    // way. A player who has no line on the leaderboard yet is sent with a score of 0.
    ResolveClubEventMatchRequest request{.eventId = event.Id(),
                                         .bucketId = entry->m_bucketId,
                                         .challengeSetId = played->m_challengeSetGuid,
                                         .cardRecordIds = HandUtils::GeneratePlayOrderedHandCardGuids(hand),
                                         .opponentIndex = played->m_selectedOpponentIndex,
                                         .eventScore = line ? line->m_eventScore : 0};
    auto onAnswer = [this, played, onSuccess](const std::shared_ptr<ResolveClubEventMatchResponseDto>& answer) {
        ReceiveResolvedMatch(*played, *answer);
        Tell(onSuccess, answer);
    };
    Send(*m_genericNetworkRequestHandler, request, WhileAlive(this, onAnswer), onFail, __func__);
}

void ClubsManager::ReceiveResolvedMatch(EventGL& event, const ResolveClubEventMatchResponseDto& answer) {
    // Done before the check for the end of the battle, so the cards are passed on even when the
    // match gained nothing there.
    RouteCards(answer.playerCards);
    if (!answer.leaderboardEntries) {  // the battle was over, so this match has gained nothing
        event.m_leaderboardData.OnNetworkUpdate();
        return;
    }
    // Each of the two lines may be missing on its own, and each is refreshed with its own score
    // change.
    if (const auto& line = answer.leaderboardEntries->playerLeaderboardEntry) {
        event.m_leaderboardData.OnNetworkRefreshEntryPlayer(*line, answer.eventScoreDelta);
    }
    if (const auto& line = answer.leaderboardEntries->opponentLeaderboardEntry) {
        event.m_leaderboardData.OnNetworkRefreshEntryOpponent(*line, answer.opponentScoreDelta);
    }
    // Routed after both lines are refreshed, so that a listener never draws one new score beside
    // an old one.
    Route(GameEventCode::Events_LeaderboardRefreshed, event.Id());
}

void ClubsManager::RequestQuitMatchForRestartGame() {
    // The invalid index makes NetworkQuitMatch leave the opponent out of the request, as none is
    // known after a restart.
    NetworkQuitMatch(EventGL::k_InvalidOpponentIndex, false);
}

void ClubsManager::OnRequestQuitMatch(const ClubEventQuitMatchData& quit) {
    NetworkQuitMatch(quit.opponentIndex, quit.isQuietRequest);
}

void ClubsManager::NetworkQuitMatch(int opponentIndex, bool isQuietRequest) {
    QuitClubEventMatchRequest request;
    // A valid index of 2 is sent if the request isn't quiet. A quiet request, or one with the
    // invalid index, leaves the field as the request type sets it.
    if (opponentIndex != EventGL::k_InvalidOpponentIndex && !isQuietRequest) {
        request.opponentIndex = opponentIndex;
    }
    // No callbacks: nobody waits for the answer, and a failure is only logged.
    Send(*m_genericNetworkRequestHandler, request, nullptr, nullptr, __func__,
         {.quiet = isQuietRequest, .priority = RequestPriority::High});
}

// ---- Rewards

void ClubsManager::RequestEndOfEventPrize(const GUID& eventId, OnSuccess<ClaimClubEventPrizeResponseDto> onSuccess,
                                          OnFail onFail) {
    // The empty name turns off Send's logging, so onFail is the only sign of a failure.
    Send(*m_genericNetworkRequestHandler, ClaimClubEventPrizeRequest{eventId}, std::move(onSuccess), onFail, "");
}

void ClubsManager::RequestEndOfSeasonPrize(const GUID& factionSeasonId,
                                           OnSuccess<ClaimFactionPrizeResponseDto> onSuccess, OnFail onFail) {
    Send(*m_genericNetworkRequestHandler, ClaimFactionSeasonPrizeRequest{factionSeasonId}, std::move(onSuccess), onFail,
         "");
}

Reply<ClubEventRewardInfoResponseDto> ClubsManager::NetworkRequestEventRewardValues() {
    // There are three outcomes: a failed request is logged, an answer with rewards is stored and
    // then announced, and an answer without them is refused through the reply.
    auto received = [this](const Reply<ClubEventRewardInfoResponseDto>& reply) {
        if (!reply) {
            LogFailure(reply.StatusCode(), reply.Message(), "NetworkRequestEventRewardValues");
        } else if (reply->clubEventRewards) {
            ReceiveClubEventEventRewardValues(*reply->clubEventRewards);
            Route(GameEventCode::Network_ReceivedClubEventEventRewardValues);
        } else {
            reply.Refuse();
        }
    };
    return m_genericNetworkRequestHandler->Ask(ClubEventRewardValuesRequest{}, WhileAlive(this, received));
}

void ClubsManager::ReceiveClubEventEventRewardValues(const ClubEventRewardsDto& rewards) {
    // Takes pointers to members, so that one loop serves three record types whose level and limit
    // have different names. A record with participationLevel 2 and minRaces 5 becomes SetLimit(2,
    // 5) on the participation list.
    auto setLimits = [this](ClubRewardList list, const auto& records, auto level, auto limit) {
        for (const auto& record : *records) {
            // Tests whether the values are present, not their size, so a limit of 0 is still set.
            // Incomplete records are skipped, and the limit for their level stays as it was.
            if (record && (*record).*level && (*record).*limit) {
                // `at` throws for a list that isn't in the map, so m_criteriaLists must hold all
                // three lists before an answer arrives.
                m_criteriaLists.at(list).SetLimit(*((*record).*level), *((*record).*limit));
            }
        }
    };
    setLimits(ClubRewardList::EventParticipation, rewards.participationRewards,
              &ParticipationRewardDto::participationLevel, &ParticipationRewardDto::minRaces);
    setLimits(ClubRewardList::EventPerformance, rewards.performanceClubEventReward,
              &PerformanceClubEventRewardDto::performanceLevel,
              &PerformanceClubEventRewardDto::minLeaderboardPercentile);
    setLimits(ClubRewardList::EventRank, rewards.rankRewards, &RankRewardDto::clubRankLevel,
              &RankRewardDto::minLifetimeFactionPoints);
}

}  // namespace gridlane
