// A piece of the clubs' work, of which the manager does one step in each frame.
#pragma once

#include "engine/core/param.h"
#include "foundation/commands/command.h"

namespace gridlane {

class ClubsManager;

/// One that waits holds back all behind it in its queue: so messages take effect in the order in which they came.
class ClubSocketCommand : public Object, public Command {
public:
    virtual ExecuteResult Execute(ClubsManager& manager) = 0;
    virtual void Cancel(ClubsManager&) {}

    /// For the queues. One that throws is logged, cancelled and dropped.
    ExecuteResult Execute(Object* commander) final;
    void Cancel(Object* commander) final;

protected:
    using enum ExecuteResult;
};

/// Routes an event once all that came before it has been done.
class RouteSocketCommand final : public ClubSocketCommand {
public:
    explicit RouteSocketCommand(EnumValue code, Param parameter = {})
        : m_code(code), m_parameter(std::move(parameter)) {}
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    EnumValue m_code;
    Param m_parameter;
};

/// Has the map show that it is loading, for as long as the manager has work with the map's socket.
class WarMapSpinnerCommand final : public ClubSocketCommand {
public:
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    static constexpr float MAX_WAIT_TIME = 1;  // seconds between two reminders

    float m_currentWaitTime = 0;
};

}  // namespace gridlane
