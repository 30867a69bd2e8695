#include "foundation/events/event_router.h"

namespace gridlane {

namespace {

using Handlers = std::vector<EventHandler>;

/// The list that may be changed: a copy if the present one is being walked.
Handlers& Changeable(std::shared_ptr<Handlers>& list) {
    if (!list) {
        list = std::make_shared<Handlers>();
    } else if (list.use_count() > 1) {
        list = std::make_shared<Handlers>(*list);
    }
    return *list;
}

void RemoveFirst(std::shared_ptr<Handlers>& list, const EventHandler& handler) {
    if (!list) {
        return;
    }
    auto at = std::ranges::find(*list, handler);
    if (at != list->end()) {
        ptrdiff_t index = at - list->begin();
        Handlers& handlers = Changeable(list);
        handlers.erase(handlers.begin() + index);
    }
}

}  // namespace

EventRouter& EventRouter::Global() {
    static auto* router = new EventRouter;  // never destroyed: objects with static storage may still unsubscribe
    return *router;
}

void EventRouter::RouteEvent(EnumValue code, const Param& parameter) {
    EventHandler::Event event{code, nullptr, parameter};
    if (auto at = m_valueHandlers.find(code); at != m_valueHandlers.end()) {
        CallHandlers(at->second, event);
    }
    if (auto at = m_typeHandlers.find(code.type); at != m_typeHandlers.end()) {
        CallHandlers(at->second, event);
    }
    CallHandlers(m_everythingHandler, event);
}

void EventRouter::RouteEvent(const std::string& name, const Param& parameter) {
    EventHandler::Event event{{}, &name, parameter};
    if (auto at = m_stringHandlers.find(name); at != m_stringHandlers.end()) {
        CallHandlers(at->second, event);
    }
    CallHandlers(m_everythingHandler, event);
}

void EventRouter::CallHandlers(const HandlerList& list, const EventHandler::Event& event) {
    if (list) {
        ++m_handlingDepth;
        HandlerList snapshot = list;
        for (const EventHandler& handler : *snapshot) {
            try {
                handler.Call(event);
            } catch (...) {
                Log::Exception(event.name ? *event.name : ToText(event.code));
            }
        }
        --m_handlingDepth;
    }
    EmptyRemovalList();
}

void EventRouter::EmptyRemovalList() {
    for (; !m_removalList.empty(); m_removalList.pop()) {
        RemoveFirst(*m_removalList.front().delegateList, m_removalList.front().handlerToRemove);
    }
}

void EventRouter::RemoveDelegate(HandlerList& list, const EventHandler& handler) {
    if (m_handlingDepth == 0) {
        RemoveFirst(list, handler);
    } else {
        m_removalList.push({handler, &list});
    }
}

void EventRouter::AddHandlerForValues(const EventHandler& handler, const std::vector<EnumValue>& codes) {
    for (EnumValue code : codes) {
        Changeable(m_valueHandlers[code]).push_back(handler);
    }
}

void EventRouter::AddHandlerForType(const EventHandler& handler, const EnumType& type) {
    Changeable(m_typeHandlers[&type]).push_back(handler);
}

void EventRouter::AddHandlerForStrings(const EventHandler& handler, const std::vector<std::string>& names) {
    for (const std::string& name : names) {
        Changeable(m_stringHandlers[name]).push_back(handler);
    }
}

void EventRouter::AddHandlerForAll(const EventHandler& handler) {
    Changeable(m_everythingHandler).push_back(handler);
}

void EventRouter::RemoveHandlerForValues(const EventHandler& handler, const std::vector<EnumValue>& codes) {
    for (EnumValue code : codes) {
        auto at = m_valueHandlers.find(code);
        if (at == m_valueHandlers.end()) {
            continue;
        }
        RemoveDelegate(at->second, handler);
        // While an event is being handled, removals that still wait point to the list.
        if (m_handlingDepth == 0 && at->second->empty()) {
            m_valueHandlers.erase(at);
        }
    }
}

void EventRouter::RemoveHandlerForType(const EventHandler& handler, const EnumType& type) {
    if (auto at = m_typeHandlers.find(&type); at != m_typeHandlers.end()) {
        RemoveDelegate(at->second, handler);
    }
}

void EventRouter::RemoveHandlerForStrings(const EventHandler& handler, const std::vector<std::string>& names) {
    for (const std::string& name : names) {
        if (auto at = m_stringHandlers.find(name); at != m_stringHandlers.end()) {
            RemoveDelegate(at->second, handler);
        }
    }
}

void EventRouter::RemoveHandlerForAll(const EventHandler& handler) {
    RemoveDelegate(m_everythingHandler, handler);
}

}  // namespace gridlane
