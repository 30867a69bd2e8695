// Routines: functions that go on over many frames. They run on a component and end with it.
//
//   Routine ShopScreen::Show() {
//       AWAIT(Seconds(0.5));
//       AWAIT(FadeIn());                          // a part of this routine
//       Started sound = StartRoutine(Play());     // independent: stopping Show leaves it running
//       AWAIT(sound);
//   }
//
// Parameters are taken by value: a reference, a view or an initializer_list would dangle after the first wait.
#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <limits>
#include <source_location>
#include <string_view>
#include <utility>

#include "engine/core/object.h"

namespace engine {

class Component;

namespace detail {
class RoutineRun;
struct RoutinePromise;
}  // namespace detail

/// The handle of a routine that was started; the routine may have ended long ago. Copies stand for the same routine.
class Started {
public:
    Started() = default;
    explicit Started(detail::RoutineRun* run);
    Started(const Started& other) : Started(other.m_run) {}
    Started(Started&& other) noexcept : m_run(std::exchange(other.m_run, nullptr)) {}
    Started& operator=(Started other) noexcept {
        std::swap(m_run, other.m_run);
        return *this;
    }
    ~Started();

    bool IsRunning() const;

private:
    friend class Component;
    friend struct detail::RoutinePromise;
    detail::RoutineRun* m_run = nullptr;
};

/// What a function with AWAIT in it returns. The function runs only once its routine is started or awaited.
class [[nodiscard]] Routine {
public:
    using promise_type = detail::RoutinePromise;
    using Handle = std::coroutine_handle<promise_type>;

    explicit Routine(Handle coroutine) : m_coroutine(coroutine) {}
    Routine(Routine&& other) noexcept : m_coroutine(std::exchange(other.m_coroutine, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(m_coroutine, other.m_coroutine);
        return *this;
    }
    ~Routine() {
        if (m_coroutine) {
            m_coroutine.destroy();
        }
    }

private:
    friend class detail::RoutineRun;
    friend struct detail::RoutinePromise;
    Handle m_coroutine;
};

/// What a routine waits for, other than another routine.
struct Wait {
    enum class For : uint8_t { NextFrame, GameTime, RealTime, EndOfFrame, Routine };

    Wait(For waitedFor, double forSeconds = 0, std::function<bool()> until = {})
        : what(waitedFor), seconds(forSeconds), condition(std::move(until)) {}

    For what;
    double seconds;
    std::function<bool()> condition;
};

inline constexpr Wait::For NextFrame = Wait::For::NextFrame;
/// AWAIT(EndOfFrame) goes on after the frame was drawn. Routines that wait for it go on in the order in which they were
/// started.
inline constexpr Wait::For EndOfFrame = Wait::For::EndOfFrame;
/// Waits for so many seconds of game time, which runs slower or stands still as the time scale says.
inline Wait Seconds(double seconds) {
    return {Wait::For::GameTime, seconds};
}
inline Wait RealSeconds(double seconds) {
    return {Wait::For::RealTime, seconds};
}
/// Waits until the condition holds. It is checked at once and then in every frame.
inline Wait Until(std::function<bool()> condition) {
    return {Wait::For::NextFrame, 0, std::move(condition)};
}

/// The only way to wait in a routine. It first gives what is awaited a name of its own; without one, some compilers
/// destroy it twice.
#define AWAIT(...)                   \
    do {                             \
        auto awaited_ = __VA_ARGS__; \
        co_await awaited_;           \
    } while (false)

namespace detail {

struct RoutinePromise {
    /// For routines that are member functions of an object: they end when the object does.
    template <class Self, class... Arguments>
        requires std::derived_from<Self, Object>
    explicit RoutinePromise(const Self& object, const Arguments&...) : self(&object), ofAnObject(true) {}
    template <class... Arguments>
    explicit RoutinePromise(const Arguments&...) {}

    Routine get_return_object(std::source_location place = std::source_location::current()) {
        function = place.function_name();
        return Routine(Routine::Handle::from_promise(*this));
    }
    std::suspend_always initial_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    struct Finished {
        bool await_ready() noexcept { return false; }
        void await_suspend(Routine::Handle coroutine) noexcept;
        void await_resume() noexcept {}
    };
    Finished final_suspend() noexcept { return {}; }

    struct Waiting {
        RoutinePromise& promise;
        Wait::For what;
        double seconds = 0;
        const std::function<bool()>* condition = nullptr;
        bool await_ready();
        void await_suspend(Routine::Handle coroutine);
        void await_resume();
    };
    Waiting await_transform(Wait::For what) { return {*this, what}; }
    Waiting await_transform(const Wait& wait) {
        return {*this, wait.what, wait.seconds, wait.condition ? &wait.condition : nullptr};
    }

    struct Part {
        RoutinePromise& part;
        bool await_ready() { return false; }
        void await_suspend(Routine::Handle coroutine);
        void await_resume();
    };
    Part await_transform(Routine& part) { return {part.m_coroutine.promise()}; }
    Part await_transform(Routine&& part) = delete;  // write AWAIT(...)

    struct Joining {
        RoutineRun* other;
        bool await_ready();
        void await_suspend(Routine::Handle coroutine);
        void await_resume() {}
    };
    Joining await_transform(const Started& other) { return {other.m_run}; }

    RoutineRun* run = nullptr;
    RoutinePromise* parent = nullptr;  // the routine that awaits this one as its part
    std::exception_ptr error;
    const char* function = "";
    Watch self;
    bool ofAnObject = false;
};

/// A coroutine that holds a function object, so that what it captured lives as long as the routine.
template <class F>
Routine Hold(F function) {
    AWAIT(function());
}

}  // namespace detail
}  // namespace engine
