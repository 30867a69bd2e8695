// Waits until the server has sent the whole state of the war, and hands it to the manager.
#pragma once

#include "features/clubs/commands/club_socket_command.h"
#include "features/clubs/sockets/club_socket_news.h"

namespace gridlane {

class ProcessFullSyncCommand final : public ClubSocketCommand {
public:
    NAMED_ENUM_IN_CLASS(FailReason, int, UNKNOWN, TIMED_OUT, MAP_ISSUE, CLUB_EVENTS_ISSUE, DESERIALISATION_ISSUE)
    /// Called once, with the reason if it has failed. May be null.
    using Finished = std::function<void(std::optional<FailReason> failure)>;

    explicit ProcessFullSyncCommand(Finished finished) : m_finished(std::move(finished)) {}

    void SetMessage(std::shared_ptr<FullSync> message) { m_fullSyncMessage = std::move(message); }
    /// Call it when the message can't come any more. The command then fails in its next step, and no longer holds up
    /// its queue.
    void GiveUp(FailReason reason) { m_failReason = reason; }

    ExecuteResult Execute(ClubsManager& manager) override;
    void Cancel(ClubsManager&) override { Finish(FailReason::UNKNOWN); }

private:
    static constexpr float kMaxWaitTimeSecs = 90;

    std::optional<FailReason> FindFault() const;
    ExecuteResult Finish(std::optional<FailReason> failure);

    Finished m_finished;
    std::shared_ptr<FullSync> m_fullSyncMessage;
    std::optional<FailReason> m_failReason;
    float m_currentWaitTime = 0;
};

}  // namespace gridlane
