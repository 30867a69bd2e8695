/*
 * Holds the local copy of the campaign progress and reports on finished matches. Records arrive
 * with the boot sync, in reply to a full request, by event or in reply to an unlock, and all pass
 * through ReceiveNetworkCampaignProgressLocation, which updates both maps of states. A record that
 * arrives by event can lead to a request for the next location, whose answer takes the same way
 * back in. The recent stars and the recent location are cleared at match start and filled by the
 * records that follow, so the order of these events matters. A match result changes no stars; it
 * only feeds achievements and analytics.
 */
#include "player/progress/player_match_history.h"

#include "contracts/accounts/i_provider_achievements.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/network/failure_text.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_service.h"
#include "engine/core/while_alive.h"
#include "foundation/containers/maps.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/match_resolver.h"
#include "network/records/boot_sync_records.h"
#include "network/records/prize_records.h"
#include "network/requests/campaign_progress_requests.h"
#include "player/progress/campaign_and_location_utils.h"

namespace gridlane {

DESCRIBED(PlayerMatchHistory)

namespace {

// Exists for the side effect of the call; the value itself is never read.
const bool s_registered = ModuleTable::Register<PlayerMatchHistory>();

}  // namespace

void PlayerMatchHistory::OnCreated() {
    using enum GameEventCode;
    m_subscriptions.Listen(this, {PlayerMatchHistory_RequestCampaignProgress},
                           &PlayerMatchHistory::OnRequestCampaignProgress);
    m_subscriptions.Listen(this, {Network_ReceivedCampaignProgressLocation},
                           &PlayerMatchHistory::OnNetworkReceivedCampaignProgressLocation);
    m_subscriptions.Listen(this, {Match_Start}, &PlayerMatchHistory::OnMatchStart);
    m_subscriptions.Listen(this, {Match_Result}, &PlayerMatchHistory::OnMatchResult);
    m_subscriptions.Listen(this, {SinglePlayerMode_RequestUnlockLocationsSinceLastSession},
                           &PlayerMatchHistory::UnlockLocationsSinceLastSession);
}

void PlayerMatchHistory::OnBootSynced(const GameSyncResponseDto& answer) {
    ReceiveNetworkCampaignProgress(*answer.campaignProgress);
}

void PlayerMatchHistory::ForgetPlayer() {
    // Everything tied to one player lives in this struct, so a field added there is reset here
    // without further code. Services and subscriptions stay as they are.
    m_player = {};
}

// ---- What others ask about the progress

std::shared_ptr<PlayerMatchState> PlayerMatchHistory::GetMatchState(const MatchData& match) const {
    return GetMatchState(match.Guid());
}

std::shared_ptr<PlayerMatchState> PlayerMatchHistory::GetMatchState(const GUID& match) const {
    return ValueOrNone(m_player.matchStates, match);
}

std::shared_ptr<PlayerLocationState> PlayerMatchHistory::GetLocationState(const LocationData& location) const {
    return GetLocationState(location.Guid());
}

std::shared_ptr<PlayerLocationState> PlayerMatchHistory::GetLocationState(const GUID& location) const {
    return ValueOrNone(m_player.locationStates, location);
}

// Follows the order of the campaign and stops at the first location without a state. With states
// for the first, second and fourth location, the second is returned. The first location is the
// answer even when it has no state itself, so the campaign must have at least one.
const LocationData* PlayerMatchHistory::GetLastPlayedLocation(const CampaignData& campaign) const {
    const LocationData* last = campaign.Locations().at(0);
    for (const LocationData* location : campaign.Locations()) {
        if (!GetLocationState(*location)) {
            break;
        }
        last = location;
    }
    return last;
}

int PlayerMatchHistory::GetTotalNumLocationMatchesWon() const {
    int won = 0;
    for (const auto& [id, location] : m_player.locationStates) {
        won += location->MatchesWon();
    }
    return won;
}

int PlayerMatchHistory::GetTotalNumLocationStarsWon() const {
    int stars = 0;
    for (const auto& [id, location] : m_player.locationStates) {
        stars += location->Stars();
    }
    return stars;
}

int PlayerMatchHistory::GetTotalNumLocationStarsWonPercentage() const {
    int matches = 0;
    // Locked locations count too, so the percentage refers to the whole game and not to what is
    // open so far.
    for (const LocationData& location : Game::AllLocationsList()->Locations()) {
        matches += location.NumMatches();
    }
    return CampaignAndLocationUtils::StarsAsPercentage(GetTotalNumLocationStarsWon(), matches);
}

// ---- Taking over the server's records

void PlayerMatchHistory::ForgetRecent() {
    m_player.recentStarsAwarded = 0;
    m_player.recentUnlockedLocation = nullptr;
}

Reply<CampaignProgressResponseDto> PlayerMatchHistory::NetworkRequestCampaignProgress(bool isQuiet) {
    ForgetRecent();
    // Stays false if the request fails, until a later answer or a boot sync brings progress. The
    // old states remain readable in the meantime.
    m_player.isProgressKnown = false;
    return m_player.progress = m_genericNetworkRequestHandler->Ask(
               CampaignProgressRequest{}, WhileAlive(this, &PlayerMatchHistory::OnCampaignProgress),
               {isQuiet, RequestPriority::High});
}

void PlayerMatchHistory::OnCampaignProgress(const Reply<CampaignProgressResponseDto>& reply) {
    // An answer can succeed and still lack the progress. Both cases are logged and leave the
    // states untouched.
    if (reply && reply->campaignProgress) {
        ReceiveNetworkCampaignProgress(*reply->campaignProgress);
    } else {
        DebugUtils::LogError(this,
                             reply ? "did not receive the response key: campaignProgress"
                                   : FailureText(reply.StatusCode(), reply.Message()),
                             "NetworkRequestCampaignProgress");
    }
}

void PlayerMatchHistory::ReceiveNetworkCampaignProgress(const RecordList<LocationProgressDto>& records) {
    // Both maps are emptied first, so locations that the server no longer lists disappear. Whoever
    // still holds a state from before keeps an object that gets no more updates.
    m_player.locationStates.clear();
    m_player.matchStates.clear();
    for (const std::shared_ptr<LocationProgressDto>& record : records) {
        if (record) {
            ReceiveNetworkCampaignProgressLocation(*record);
        }
    }
    // After the clearing above, every location looked new to the loop and was noted as just
    // unlocked. Without this reset, the last one would be taken for a fresh unlock.
    m_player.recentUnlockedLocation = nullptr;
    m_player.isProgressKnown = true;
}

// Brings one location and its matches in line with the record. A location that had no state before
// becomes the recently unlocked one.
const LocationData* PlayerMatchHistory::ReceiveNetworkCampaignProgressLocation(const LocationProgressDto& record) {
    const LocationData* location = Game::AllLocationsList()->GetEntryByGuid(GUID(*record.locationId));
    if (!location) {
        DebugUtils::LogError(this,
                             "PlayerMatchHistory:NetworkRequestMatchHistory - could not find LocationData for GUID: " +
                                 *record.locationId);
        return nullptr;
    }
    // The lookup inserts an empty pointer for an unknown location, which is how the next test
    // recognises a new one. It must come after the check for null above, or unknown ids would
    // leave empty entries that the sums over all locations dereference.
    std::shared_ptr<LocationState>& state = m_player.locationStates[location->Guid()];
    if (!state) {
        state = std::make_shared<LocationState>();
        m_player.recentUnlockedLocation = location;
    }
    state->m_matchStates.clear();
    for (int index = 0; const GUID& id : location->m_matchGuids) {
        // The record names the index of the last open match, and without one only the first match
        // is open. A value of 2 in a location of five opens the indexes 0 to 2 and erases the
        // other two. The index is no longer raised once it is past the limit, so all the remaining
        // matches end up here.
        if (index > record.matchUnlocked.value_or(0)) {
            m_player.matchStates.erase(id);
            continue;
        }
        // A known match keeps its object and is overwritten in place, so holders of the pointer
        // see the new values.
        std::shared_ptr<MatchState>& match = m_player.matchStates[id];
        if (!match) {
            match = std::make_shared<MatchState>();
        }
        auto [stars, attempts, wins] = record.GetMatch(index++);
        // Must run before the state is overwritten, since it needs the old stars. Going from 1
        // star to 3 notes 2; an equal or lower result leaves the earlier note alone.
        if (stars > match->m_stars) {
            m_player.recentStarsAwarded = stars - match->m_stars;
        }
        *match = {stars, attempts, wins};
        // Both maps share this object, and the list keeps the order of the matches in the
        // location.
        state->m_matchStates.push_back(match);
    }
    return location;
}

// The matches go together with their location, as otherwise they would still look open. If the
// server sends the location again, it counts as newly unlocked.
void PlayerMatchHistory::RemoveLocationState(const LocationData& location) {
    for (const GUID& match : location.m_matchGuids) {
        m_player.matchStates.erase(match);
    }
    m_player.locationStates.erase(location.Guid());
}

void PlayerMatchHistory::OnNetworkReceivedCampaignProgressLocation(const LocationProgressDto& record) {
    // Asks only when no unlock is waiting to be noticed, and then for a single location. The
    // answer goes to OnLocationUnlocked and not through here, so one unlock doesn't set off the
    // next.
    if (ReceiveNetworkCampaignProgressLocation(record) && !m_player.recentUnlockedLocation) {
        if (const LocationData* next = CheckForUnlockedLocation()) {
            NetworkUnlockCampaignLocation(*next, false);
        }
    }
}

// ---- Unlocking the next location

std::vector<const LocationData*> PlayerMatchHistory::LocationsWithinReach() const {
    std::vector<const LocationData*> locked;
    int stars = GetTotalNumLocationStarsWon();
    // Unlock orders start at 1 and must have no gap, because the first missing one ends the loop.
    for (int order = 1; const LocationData* location = Game::AllLocationsList()->GetEntryByUnlockOrder(order);
         ++order) {
        if (GetLocationState(*location)) {
            continue;
        }
        // The first locked location that needs more stars ends the search, whatever comes after
        // it. If locked locations need 20, 30 and 45 stars, a player with 32 gets the first two.
        if (!location->IsUnlockedByStars(stars)) {
            break;
        }
        locked.push_back(location);
    }
    return locked;
}

const LocationData* PlayerMatchHistory::CheckForUnlockedLocation() const {
    std::vector<const LocationData*> locked = LocationsWithinReach();
    return locked.empty() ? nullptr : locked.front();
}

void PlayerMatchHistory::UnlockLocationsSinceLastSession() {
    // The list is complete before the first request goes out, so answers can't change it during
    // the loop.
    for (const LocationData* location : LocationsWithinReach()) {
        NetworkUnlockCampaignLocation(*location, true);
    }
}

void PlayerMatchHistory::NetworkUnlockCampaignLocation(const LocationData& location, bool isQuiet) {
    m_player.lastUnlock = m_genericNetworkRequestHandler->Ask(UnlockLocationRequest{location.Guid()},
                                                              WhileAlive(this, &PlayerMatchHistory::OnLocationUnlocked),
                                                              {.quiet = isQuiet});
}

void PlayerMatchHistory::OnLocationUnlocked(const Reply<CampaignUnlockLocationResponseDto>& reply) {
    // Nothing was changed locally when asking, so after a failure the location is still locked and
    // will be found within reach again.
    if (!reply) {
        DebugUtils::LogError(
            this,
            "PlayerMatchHistory:NetworkUnlockCampaignLocation - " + FailureText(reply.StatusCode(), reply.Message()),
            "NetworkUnlockCampaignLocation");
        return;
    }
    // The progress is taken over before the boards are passed on, so that listeners find the
    // location already open. PlayerMatchPrizes stores the boards.
    if (reply->campaignProgress) {
        ReceiveNetworkCampaignProgressLocation(*reply->campaignProgress);
    }
    if (reply->prizeBoards) {
        Route(GameEventCode::Network_RecievedUnlockedCampaignPrizeBoard, *reply->prizeBoards);
    }
}

// ---- What is reported about a match

void PlayerMatchHistory::OnMatchStart(MatchData* match) {
    // Comes before the test for null, so that matches outside the campaign also clear what the
    // last one brought.
    ForgetRecent();
    if (!match) {  // an event's or a ladder's
        return;
    }
    m_player.isFTUEMatchInProgress = m_tutorialManager->IsStoryStarted(TutorialStory::FirstMatch);
    if (m_player.isFTUEMatchInProgress) {
        Route(AnalyticsEventCode::OnBoarding_Match_Start, match);
    }
}

void PlayerMatchHistory::OnMatchResult(const MatchResultData& result) {
    // The cast gives null for any other kind of match, and such a result is ignored.
    const auto* match = dynamic_cast<const MatchData*>(result.match.Get());
    if (!match) {
        return;
    }
    // Without a location, or with one that has no state, nothing is reported, but the flag below
    // is still cleared.
    if (std::shared_ptr<LocationState> state = result.location ? GetLocationState(*result.location) : nullptr) {
        // Reported after defeats as well. The states are read as they stand, so this match is
        // included only if its record arrived before the result.
        ReportAchievements(*result.location, *state);
        if (result.matchResolver->Winner() == ChallengeWinner::Car1) {
            Route(AnalyticsEventCode::CareerEvent_Beaten,
                  result.location->Guid().ToString() + " " + match->Guid().ToString());
            Route(GameEventCode::Campaign_MatchWon, match);
            ReportFirstSteps(*result.location, *match, *result.matchResolver);
        }
    }
    m_player.isFTUEMatchInProgress = false;
}

void PlayerMatchHistory::ReportAchievements(const LocationData& location, const LocationState& state) const {
    // The second test prevents a division by zero. With 3 of 12 matches won, 25 is reported.
    if (!location.m_achievementId.empty() && location.NumMatches() > 0) {
        float share = static_cast<float>(state.MatchesWon()) / static_cast<float>(location.NumMatches());
        m_achievements->ReportAchievement(location.m_achievementId, share * 100);
    }
    m_achievements->ReportAchievement("MAX_STARS", static_cast<float>(GetTotalNumLocationStarsWonPercentage()));
}

/// Reports how new players do in the first location.
void PlayerMatchHistory::ReportFirstSteps(const LocationData& location, const MatchData& match,
                                          const MatchResolver& resolver) const {
    // The numbers are indexes from 0, so 4 stands for the fifth match of the location.
    constexpr std::pair<int, const char*> kFirstWins[] = {
        {1, "Engage10BeatUK2"}, {4, "Engage30BeatUK5"}, {9, "Engage60BeatUK10"}};
    constexpr int kHighLead = 250;
    if (location.NameID() != "LOCATION_UK") {
        return;
    }
    int index = location.IndexOfMatch(match.Guid());
    std::shared_ptr<MatchState> state = GetMatchState(match);
    for (auto [place, event] : kFirstWins) {
        // A count of exactly 1 means that this was the first win, so winning the match again
        // reports nothing. It relies on the record of the match having been received already.
        if (place == index && state && state->m_wins == 1) {
            Route(AnalyticsEventCode::Engaged, event);
        }
    }
    // The reports below are limited to the first 24 hours after registration. Server time is
    // compared, so the clock of the device plays no part.
    if (m_serverDateTimeService->GetServerDateTime() - m_playerService->RegistrationDate() >= TimeSpan::FromDays(1)) {
        return;
    }
    // OnMatchResult calls this only after it has found a state for the location, hence no test for
    // null.
    if (index == 0 && GetLocationState(location)->MatchesAttempted() > 1) {
        Route(AnalyticsEventCode::RepeatMatch);
    }
    if (index == 1 && resolver.PlayerLead() >= kHighLead) {
        Route(AnalyticsEventCode::Match2HighScore);
    }
}

}  // namespace gridlane
