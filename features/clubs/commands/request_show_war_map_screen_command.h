// Takes the player to the war map: it opens a new socket, waits for the full sync, gets a place in the season, and
// shows the rewards that wait.
#pragma once

#include "engine/scene/routine.h"
#include "features/clubs/commands/connection_commands.h"
#include "features/clubs/commands/join_season_command.h"
#include "foundation/commands/command_queue.h"

namespace gridlane {

class ClubsScreenTransitionAnalyticsHandler;

NAMED_ENUM(ShowMapFailReason, int, UNKNOWN, RECONNECT_TIMEOUT, FULL_SYNC_TIMEOUT, FULL_SYNC_MAP_ISSUE,
           FULL_SYNC_CLUB_EVENTS_ISSUE, FULL_SYNC_DESERIALISATION_ISSUE, JOIN_SEASON_NO_PLAYER_DATA,
           JOIN_SEASON_MAP_EVENTS_MISMATCH, JOIN_SEASON_NO_CLUB_EVENTS_RECEIVED, JOIN_SEASON_NO_SEASON_ACTIVE,
           JOIN_SEASON_WAITING_FOR_NEXT_SEASON, JOIN_SEASON_REGISTRATION_CLOSED)

/// Until it comes to the rewards, the network's overlay is shown. It ends with
/// ClubEvent_RequestShowWarMapScreen_Success and the map, or with ClubEvent_RequestShowWarMapScreen_Fail and a
/// ShowMapFailReason. Rewards are shown before the map if the present screen allows it, and otherwise after it.
class RequestShowWarMapScreenCommand : public ClubSocketCommand {
public:
    /// The analytics are told how many rewards were waiting.
    explicit RequestShowWarMapScreenCommand(std::shared_ptr<ClubsScreenTransitionAnalyticsHandler> analytics = nullptr)
        : m_clubsScreenTransitionAnalyticsHandler(std::move(analytics)) {}

    ExecuteResult Execute(ClubsManager& manager) override;
    void Cancel(ClubsManager& manager) override;

private:
    virtual bool IsFromDeepLink() const { return false; }

    /// Everything up to the moment at which the map can be shown.
    Routine Prepare(Ref<ClubsManager> manager);
    void QueueClaims(ClubsManager& manager, CommandQueue& beforeTheMap) const;
    void Finish(ClubsManager& manager) const;

    std::shared_ptr<ClubsScreenTransitionAnalyticsHandler> m_clubsScreenTransitionAnalyticsHandler;
    bool m_hasBegun = false;
    Started m_preparing;
    std::optional<ShowMapFailReason> m_failure;  // set until everything is ready
};

/// Also enters the game mode, which shows the map or says why it can't. Rewards always come after the map.
class RequestShowWarMapScreenCommandFromDeepLink final : public RequestShowWarMapScreenCommand {
private:
    bool IsFromDeepLink() const override { return true; }
};

}  // namespace gridlane
