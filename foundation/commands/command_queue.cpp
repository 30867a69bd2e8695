/*
 * Keeps commands in a deque under a mutex and runs the front one a step per update. The lock is
 * held just for access to the deque, not while a command runs or is cancelled, so commands can
 * call the queue themselves.
 */
#include "foundation/commands/command_queue.h"

namespace gridlane {

bool CommandQueue::HasCommands() const {
    return Front() != nullptr;
}

std::shared_ptr<Command> CommandQueue::Front() const {
    std::lock_guard lock(m_mutex);
    return m_commandQueue.empty() ? nullptr : m_commandQueue.front();
}

std::deque<std::shared_ptr<Command>> CommandQueue::Snapshot() const {
    std::lock_guard lock(m_mutex);
    return m_commandQueue;
}

void CommandQueue::Enqeue(std::shared_ptr<Command> command) {
    if (command) {
        std::lock_guard lock(m_mutex);
        m_commandQueue.push_back(std::move(command));
    }
}

void CommandQueue::Update(Object* commander) {
    std::shared_ptr<Command> command = Front();
    if (!command) {
        return;
    }
    auto result = Command::ExecuteResult::FINISHED;  // one that fails would fail at every update
    try {
        result = command->Execute(commander);
    } catch (...) {
        Log::Exception("A queued command");
    }
    std::lock_guard lock(m_mutex);
    // Compares with the front again because Execute may have cleared the queue; popping blindly
    // could then drop a command added since.
    bool clearedItsQueue = m_commandQueue.empty() || m_commandQueue.front() != command;
    if (result == Command::ExecuteResult::PROCESSING || clearedItsQueue) {
        return;
    }
    m_commandQueue.pop_front();
    if (result == Command::ExecuteResult::REQUEUE) {
        // With A and B waiting, a requeued A leaves B, A.
        m_commandQueue.push_back(std::move(command));
    }
}

void CommandQueue::Clear(Object* commander) {
    while (std::shared_ptr<Command> command = Front()) {
        {
            std::lock_guard lock(m_mutex);
            // Removed before its Cancel runs; commands that Cancel adds are cancelled by this loop
            // too.
            m_commandQueue.pop_front();
        }
        command->Cancel(commander);
    }
}

}  // namespace gridlane
