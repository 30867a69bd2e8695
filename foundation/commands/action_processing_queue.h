// Runs actions one after another, each until it says that it is done.
#pragma once

#include <functional>
#include <memory>
#include <queue>

#include "engine/core/log.h"

namespace gridlane {

class ActionProcessingQueue {
public:
    using Action = std::function<bool()>;  // returns whether it is done

    void Enqueue(Action action) {
        if (action) {
            m_queue.push(std::make_shared<Action>(std::move(action)));
        }
    }
    void Clear() { m_queue = {}; }
    /// Calls the first action. Until it is done, the others wait. One that throws counts as done, and its error is
    /// logged.
    void Update() {
        if (m_queue.empty()) {
            return;
        }
        std::shared_ptr<Action> action = m_queue.front();
        bool isDone = true;
        try {
            isDone = (*action)();
        } catch (...) {
            Log::Exception("A queued action");
        }
        if (isDone && !m_queue.empty() && m_queue.front() == action) {  // the action may have cleared the queue
            m_queue.pop();
        }
    }

private:
    std::queue<std::shared_ptr<Action>> m_queue;
};

}  // namespace gridlane
