// A member function of an object, as the event router keeps and calls it.
#pragma once

#include <array>
#include <bit>
#include <concepts>
#include <cstdint>
#include <memory>
#include <string>

#include "engine/core/describe.h"

namespace gridlane {

/// A handler takes what it wants to know of an event, in this order: its code (`EnumValue`) or its name
/// (`const std::string&`), and what it carries: as the one thing that it always is (`int`, `UICard&`,
/// `const OfferClaimData&`), as one of several (`UICard*`, null for the others), or as it comes (`const Param&`). A
/// handler that takes a code isn't called for names, and the other way round. It is no longer called once its owner is
/// gone.
class EventHandler {
public:
    struct Event {
        EnumValue code;           // set when a code is routed
        const std::string* name;  // set when a name is routed, else null
        const Param& parameter;
    };

    EventHandler() = default;
    template <class Owner, class C, class... A>
        requires std::derived_from<Owner, C>
    EventHandler(Owner* owner, void (C::*function)(A...))
        : m_owner(owner),
          m_receiver(static_cast<C*>(owner)),
          m_function(std::bit_cast<Function>(function)),
          m_call(&CallOn<C, A...>) {}

    /// Calls the function; does nothing once the owner is gone.
    void Call(const Event& event) const;

    /// Handlers are equal when they are the same function of the same object.
    friend bool operator==(const EventHandler& a, const EventHandler& b) {
        return a.m_receiver == b.m_receiver && a.m_function == b.m_function && a.m_call == b.m_call &&
               a.m_owner == b.m_owner;
    }

private:
    using Function = std::array<uintptr_t, 2>;  // a member function pointer of any class

    template <class A>
    static decltype(auto) Argument(const Event& event) {
        if constexpr (std::same_as<A, EnumValue>) {
            return EnumValue(event.code);
        } else if constexpr (std::same_as<A, const std::string&>) {
            return (*event.name);
        } else if constexpr (std::same_as<A, const Param&>) {
            return (event.parameter);
        } else {
            return engine::detail::Argument<A>(event.parameter);
        }
    }
    template <class C, class... A>
    static void CallOn(const EventHandler& handler, const Event& event) {
        constexpr bool kTakesCode = (std::same_as<A, EnumValue> || ...);
        constexpr bool kTakesName = (std::same_as<A, const std::string&> || ...);
        if (event.name ? kTakesCode : kTakesName) {
            return;
        }
        auto function = std::bit_cast<void (C::*)(A...)>(handler.m_function);
        (static_cast<C*>(handler.m_receiver)->*function)(Argument<A>(event)...);
    }

    Ref<Object> m_owner;
    mutable std::weak_ptr<Object> m_share;  // a plain owner, which is held only during a call
    void* m_receiver = nullptr;
    Function m_function{};
    void (*m_call)(const EventHandler&, const Event&) = nullptr;
};

}  // namespace gridlane
