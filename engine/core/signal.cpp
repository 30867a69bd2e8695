/*
 * Keeps the listeners that code adds and calls them after the authored bindings. Raise works on
 * copies of both lists, since a call may add or remove entries, and checks each listener against
 * the present list just before its turn. Exceptions are logged one call at a time.
 */
#include "engine/core/signal.h"

#include "engine/core/describe.h"
#include "engine/core/log.h"

namespace engine {

void SignalBase::Add(const Object* owner, const Operation& operation, Call call) {
    // The shared pointer also serves as the listener's identity: Raise compares its address to
    // tell whether the listener is still there.
    m_listeners.push_back({owner, operation, std::make_shared<const Call>(std::move(call))});
}

void SignalBase::Remove(const Object* owner) {
    std::erase_if(m_listeners, [owner](const Listener& listener) { return listener.owner == owner; });
}

void SignalBase::Remove(const Object* owner, const Operation& operation) {
    std::erase_if(m_listeners,
                  [&](const Listener& listener) { return listener.owner == owner && listener.operation == operation; });
}

void SignalBase::RemoveAll() {
    m_listeners.clear();
}

// Listeners whose owner has died stay in the list, but they don't count here.
bool SignalBase::IsHeard() const {
    return !bindings.empty() || std::ranges::any_of(m_listeners, [](const Listener& l) { return l.owner != nullptr; });
}

void SignalBase::Raise(const void* arguments, const Param& param) {
    std::vector<Binding> authored = bindings;
    std::vector<Listener> listeners = m_listeners;
    for (const Binding& binding : authored) {
        try {
            // An empty target throws at the arrow and ends up in the log like a failed operation.
            const OperationInfo* operation = binding.target->Class().FindOperation(binding.operation);
            if (!operation) {
                throw std::invalid_argument(
                    fmt::format("{} has no operation {}", binding.target->Class().name, binding.operation));
            }
            // A binding with the argument 3 passes 3 whatever the signal carries.
            operation->call(*binding.target, binding.argument ? binding.argument : param);
        } catch (...) {
            Log::Exception(binding.operation);
        }
    }
    for (const Listener& listener : listeners) {
        // If the first listener removes the second, the second is still in the copy but no longer
        // found here, so it is skipped.
        bool heard = listener.owner && std::ranges::any_of(m_listeners, [&](const Listener& present) {
                         return present.call == listener.call;
                     });
        if (!heard) {
            continue;
        }
        // Keeps a plain owner alive until its call returns, even if the call drops the last other
        // holder. It is null for an owner that belongs to the scene.
        std::shared_ptr<const Object> keep = listener.owner.Share();
        try {
            (*listener.call)(arguments);
        } catch (...) {
            Log::Exception("A listener");
        }
    }
}

}  // namespace engine
