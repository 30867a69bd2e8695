// A piece of work that advances a little each time its queue is updated.
#pragma once

#include <string_view>

#include "engine/core/object.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

/// Derive from it and implement Execute. The commander is the owner of the queue, or null.
class Command {
public:
    enum class ExecuteResult {
        REQUEUE,     // go on later, behind the others
        PROCESSING,  // go on at the next update; the others wait
        FINISHED
    };

    Command() = default;
    Command(const Command&) = delete;
    Command& operator=(const Command&) = delete;
    virtual ~Command() = default;

    virtual ExecuteResult Execute(Object* commander) = 0;
    virtual void Cancel(Object* commander) = 0;

protected:
    void LogError(std::string_view methodName, std::string_view message) const {
        DebugUtils::LogError(this, message, methodName);
    }
};

/// A command whose commander must be a T or null; any other one raises std::bad_cast.
template <class T>
class CommandOf : public Command {
public:
    virtual ExecuteResult Execute(T* commander) = 0;
    virtual void Cancel(T* commander) = 0;

    ExecuteResult Execute(Object* commander) final { return Execute(Typed(commander)); }
    void Cancel(Object* commander) final { Cancel(Typed(commander)); }

private:
    static T* Typed(Object* commander) { return commander ? &dynamic_cast<T&>(*commander) : nullptr; }
};

}  // namespace gridlane
