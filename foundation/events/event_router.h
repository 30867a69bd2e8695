// The hub through which the parts of the game hear of each other without knowing each other.
#pragma once

#include <memory>
#include <queue>
#include <string>
#include <unordered_map>
#include <vector>

#include "foundation/events/event_codes.h"
#include "foundation/events/event_handler.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// Publishers route an event code, or a name, with what it carries. Its handlers are called at once, in the order in
/// which they subscribed: first those of the code, then those of its whole enumeration, then those of everything. An
/// error in one of them is logged and doesn't stop the others. Main thread only.
///
///     m_subscription = EventRouter::Global().Subscribe(this, {GameEventCode::Login}, &Garage::OnLogin);
///     Route(GameEventCode::Login, player);
class EventRouter : public Object {
public:
    EventRouter() = default;
    EventRouter(const EventRouter&) = delete;
    EventRouter& operator=(const EventRouter&) = delete;

    /// The router of the whole game.
    static EventRouter& Global();

    void RouteEvent(EnumValue code, const Param& parameter = {});
    void RouteEvent(const std::string& name, const Param& parameter = {});

    /// Subscribe a member function (see EventHandler) of `owner` to everything, to all codes of an enumeration, to some
    /// codes, or to some names.
    template <class Owner, class Function>
    [[nodiscard]] RouterSubscription Subscribe(Owner* owner, Function handler) {
        return {*this, EventHandler(owner, handler)};
    }
    template <class Owner, class Function>
    [[nodiscard]] RouterSubscription Subscribe(Owner* owner, const EnumType& type, Function handler) {
        return {*this, EventHandler(owner, handler), type};
    }
    template <class Owner, class C, class... A>
    [[nodiscard]] RouterSubscription Subscribe(Owner* owner, CodesFor<A...> codes, void (C::*handler)(A...)) {
        return {*this, EventHandler(owner, handler), std::move(codes)};
    }
    template <class Owner, class Function>
    [[nodiscard]] RouterSubscription Subscribe(Owner* owner, std::vector<std::string> names, Function handler) {
        return {*this, EventHandler(owner, handler), std::move(names)};
    }

    /// Subscriptions use these. A handler that is added twice is called twice. The handlers of a code, of its type and
    /// of everything are called list by list. When the list that is being called changes, a new handler isn't called
    /// yet, and a removed one still is.
    void AddHandlerForValues(const EventHandler& handler, const std::vector<EnumValue>& codes);
    void AddHandlerForType(const EventHandler& handler, const EnumType& type);
    void AddHandlerForStrings(const EventHandler& handler, const std::vector<std::string>& names);
    void AddHandlerForAll(const EventHandler& handler);
    void RemoveHandlerForValues(const EventHandler& handler, const std::vector<EnumValue>& codes);
    void RemoveHandlerForType(const EventHandler& handler, const EnumType& type);
    void RemoveHandlerForStrings(const EventHandler& handler, const std::vector<std::string>& names);
    void RemoveHandlerForAll(const EventHandler& handler);

private:
    /// A list that is being called isn't changed, but replaced by a changed copy.
    using HandlerList = std::shared_ptr<std::vector<EventHandler>>;
    struct RemovalData {
        EventHandler handlerToRemove;
        HandlerList* delegateList;
    };

    void CallHandlers(const HandlerList& list, const EventHandler::Event& event);
    void EmptyRemovalList();
    void RemoveDelegate(HandlerList& list, const EventHandler& handler);

    std::unordered_map<const EnumType*, HandlerList> m_typeHandlers;
    std::unordered_map<EnumValue, HandlerList> m_valueHandlers;
    std::unordered_map<std::string, HandlerList> m_stringHandlers;
    HandlerList m_everythingHandler;
    int m_handlingDepth = 0;  // how many events are being handled now, nested ones included
    std::queue<RemovalData> m_removalList;
};

/// What an object listens to, until it goes or clears the list:
///
///     m_subscriptions.Listen(this, {GameEventCode::Login}, &Garage::OnLogin);
class Subscriptions : public std::vector<RouterSubscription> {
public:
    template <class Owner, class C, class... A>
    RouterSubscription& Listen(Owner* owner, CodesFor<A...> codes, void (C::*handler)(A...)) {
        return emplace_back(EventRouter::Global().Subscribe(owner, std::move(codes), handler));
    }
};

/// Routes an event to the whole game.
inline void Route(CodeFor<Nothing> code) {
    EventRouter::Global().RouteEvent(code);
}
template <class T>
void Route(std::type_identity_t<CodeFor<T>> code, const T& carried) {
    if constexpr (std::convertible_to<const T&, Param>) {
        EventRouter::Global().RouteEvent(code, carried);
    } else {
        EventRouter::Global().RouteEvent(code, Param::Of(carried));
    }
}

}  // namespace gridlane
