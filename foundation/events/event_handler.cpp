#include "foundation/events/event_handler.h"

namespace gridlane {

namespace {

/// Unlike one whose object is gone.
bool WasNeverSet(const std::weak_ptr<Object>& pointer) {
    const std::weak_ptr<Object> none;
    return !pointer.owner_before(none) && !none.owner_before(pointer);
}

}  // namespace

void EventHandler::Call(const Event& event) const {
    Object* owner = m_owner.Get();
    if (!owner) {
        return;
    }
    if (WasNeverSet(m_share)) {
        std::weak_ptr<Object> share = owner->weak_from_this();
        if (WasNeverSet(share)) {
            m_call(*this, event);  // the scene destroys its objects after the route
            return;
        }
        m_share = std::move(share);
    }
    // A plain owner may lose its last share in its own handler; without one it is being destroyed.
    if (std::shared_ptr<Object> share = m_share.lock()) {
        m_call(*this, event);
    }
}

}  // namespace gridlane
