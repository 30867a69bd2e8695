// One task of the clubs' manager, which does one step of it in each frame.
#pragma once

#include "engine/core/param.h"
#include "foundation/commands/command.h"

namespace gridlane {

class ClubsManager;

/// A command that waits holds up all commands behind it in its queue, so messages take effect in the order in which
/// they came.
class ClubSocketCommand : public Object, public Command {
public:
    virtual ExecuteResult Execute(ClubsManager& manager) = 0;
    virtual void Cancel(ClubsManager&) {}

    /// Called by the queues. A command that throws is logged, cancelled and dropped.
    ExecuteResult Execute(Object* commander) final;
    void Cancel(Object* commander) final;

protected:
    using enum ExecuteResult;
};

/// Routes an event when all commands before it are done.
class RouteSocketCommand final : public ClubSocketCommand {
public:
    explicit RouteSocketCommand(EnumValue code, Param parameter = {})
        : m_code(code), m_parameter(std::move(parameter)) {}
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    EnumValue m_code;
    Param m_parameter;
};

/// Makes the map show a spinner for as long as the manager is busy with the map's socket.
class WarMapSpinnerCommand final : public ClubSocketCommand {
public:
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    static constexpr float MAX_WAIT_TIME = 1;  // in seconds, between two reminders to show it

    float m_currentWaitTime = 0;
};

}  // namespace gridlane
