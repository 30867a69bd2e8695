// Gets the player a place in the current season, unless they have one.
#pragma once

#include "features/clubs/commands/club_socket_command.h"

namespace gridlane {

/// It is in no queue: its owner calls Execute, and asks for the result afterwards.
class JoinSeasonCommand final : public ClubSocketCommand {
public:
    NAMED_ENUM_IN_CLASS(FailReason, int, UNKNOWN, NO_PLAYER_DATA_IN_SERVER_RESPONSE, MAP_EVENTS_MISMATCH,
                        NO_CLUB_EVENTS_RECEIVED, NO_SEASON_ACTIVE, WAITING_FOR_NEXT_SEASON, REGISTRATION_CLOSED)

    ExecuteResult Execute(ClubsManager& manager) override;
    std::optional<FailReason> Failure() const { return m_failReason; }

private:
    static std::optional<FailReason> WhyNot(const ClubsManager& manager);
    void SendRequest(ClubsManager& manager);

    bool m_hasAsked = false;
    std::optional<FailReason> m_failReason;
};

}  // namespace gridlane
