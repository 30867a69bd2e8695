// The way to the war map: a fresh socket, the full sync, a place in the season, the rewards that wait.
#pragma once

#include "features/clubs/commands/connection_commands.h"
#include "features/clubs/commands/join_season_command.h"
#include "foundation/commands/command_queue.h"

namespace gridlane {

class ClubsScreenTransitionAnalyticsHandler;

NAMED_ENUM(ShowMapFailReason, int, UNKNOWN, RECONNECT_TIMEOUT, FULL_SYNC_TIMEOUT, FULL_SYNC_MAP_ISSUE,
           FULL_SYNC_CLUB_EVENTS_ISSUE, FULL_SYNC_DESERIALISATION_ISSUE, JOIN_SEASON_NO_PLAYER_DATA,
           JOIN_SEASON_MAP_EVENTS_MISMATCH, JOIN_SEASON_NO_CLUB_EVENTS_RECEIVED, JOIN_SEASON_NO_SEASON_ACTIVE,
           JOIN_SEASON_WAITING_FOR_NEXT_SEASON, JOIN_SEASON_REGISTRATION_CLOSED)

/// Runs under the network's overlay, and ends with ClubEvent_RequestShowWarMapScreen_Success and the map, or with
/// ClubEvent_RequestShowWarMapScreen_Fail and a ShowMapFailReason. Rewards come before the map where the screen that is
/// shown allows it, else after it.
class RequestShowWarMapScreenCommand : public ClubSocketCommand {
public:
    /// The handler is told how many rewards waited.
    explicit RequestShowWarMapScreenCommand(std::shared_ptr<ClubsScreenTransitionAnalyticsHandler> analytics = nullptr)
        : m_clubsScreenTransitionAnalyticsHandler(std::move(analytics)) {}

    ExecuteResult Execute(ClubsManager& manager) override;
    void Cancel(ClubsManager& manager) override;

private:
    enum class State {
        START,
        EXECUTE_RECONNECT,
        WAIT_FOR_FULL_SYNC,
        JOIN_SEASON,
        CHECK_FOR_REWARDS,
        PROCESS_REWARDS,
        FINISH_SUCCESS,
        FINISH_FAIL
    };

    virtual bool IsFromDeepLink() const { return false; }

    void Start(ClubsManager& manager);
    void WaitForFullSync(const ClubsManager& manager);
    void JoinSeason(ClubsManager& manager);
    void CheckForRewards(ClubsManager& manager);
    void ProcessRewards(ClubsManager& manager);
    void Fail(ShowMapFailReason reason);
    ExecuteResult Finish(ClubsManager& manager);

    std::shared_ptr<ClubsScreenTransitionAnalyticsHandler> m_clubsScreenTransitionAnalyticsHandler;
    State m_state = State::START;
    ShowMapFailReason m_showMapFailReason = ShowMapFailReason::UNKNOWN;
    std::optional<ReconnectSocketCommand> m_reconnectSocketCommand;
    JoinSeasonCommand m_joinSeasonCommand;
    CommandQueue m_claimRewardsCommandQueue;
};

/// Also enters the mode, which shows the map or says why it can't, and always has its rewards after the map.
class RequestShowWarMapScreenCommandFromDeepLink final : public RequestShowWarMapScreenCommand {
private:
    bool IsFromDeepLink() const override { return true; }
};

}  // namespace gridlane
