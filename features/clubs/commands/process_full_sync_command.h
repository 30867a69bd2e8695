// Waits for the whole war from the server, and has the manager take it over.
#pragma once

#include "features/clubs/commands/club_socket_command.h"
#include "features/clubs/sockets/club_socket_news.h"

namespace gridlane {

class ProcessFullSyncCommand final : public ClubSocketCommand {
public:
    NAMED_ENUM_IN_CLASS(FailReason, int, UNKNOWN, TIMED_OUT, MAP_ISSUE, CLUB_EVENTS_ISSUE, DESERIALISATION_ISSUE)
    /// Hears once how it went; may be null.
    using Finished = std::function<void(std::optional<FailReason> failure)>;

    explicit ProcessFullSyncCommand(Finished finished) : m_finished(std::move(finished)) {}

    void SetMessage(std::shared_ptr<FullSync> message) { m_fullSyncMessage = std::move(message); }
    /// For when no message can come any more: it fails with its next step, and doesn't hold its queue for nothing.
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
