#include "foundation/events/event_handler.h"

namespace gridlane {

namespace {

/// Whether the pointer was never set, unlike one whose object is gone.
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
            m_call(*this, event);  // safe: the scene destroys its objects only later
            return;
        }
        m_share = std::move(share);
    }
    // A plain owner may be released by its own handler, so it is held during the call. When it can't be held, it is
    // being destroyed already.
    if (std::shared_ptr<Object> share = m_share.lock()) {
        m_call(*this, event);
    }
}

}  // namespace gridlane
