// Runs commands one after another, a step at each update.
#pragma once

#include <deque>
#include <memory>
#include <mutex>
#include <vector>

#include "foundation/commands/command.h"

namespace gridlane {

/// Commands may be added on every thread. They run and are cancelled on the thread that calls Update and Clear: the
/// main one.
class CommandQueue {
public:
    bool HasCommands() const;
    void Enqeue(std::shared_ptr<Command> command);
    /// Runs one step of the first command. If it throws, the error is logged and the command dropped.
    void Update(Object* commander);
    /// Cancels all commands in their order.
    void Clear(Object* commander);

    /// All waiting commands of exactly this class, in their order.
    template <class T>
    std::vector<std::shared_ptr<T>> GetCommandsFromType() const {
        std::vector<std::shared_ptr<T>> found;
        for (const std::shared_ptr<Command>& command : Snapshot()) {
            const Command& queued = *command;
            if (typeid(queued) == typeid(T)) {
                found.push_back(std::static_pointer_cast<T>(command));
            }
        }
        return found;
    }
    /// The first waiting command of exactly this class, or null.
    template <class T>
    std::shared_ptr<T> GetCommandFromType() const {
        auto found = GetCommandsFromType<T>();
        return found.empty() ? nullptr : found.front();
    }
    template <class T>
    bool HasCommandType() const {
        return GetCommandFromType<T>() != nullptr;
    }

private:
    std::deque<std::shared_ptr<Command>> Snapshot() const;
    std::shared_ptr<Command> Front() const;

    mutable std::mutex m_mutex;
    std::deque<std::shared_ptr<Command>> m_commandQueue;
};

}  // namespace gridlane
