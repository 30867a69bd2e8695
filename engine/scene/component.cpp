#include "engine/scene/component.h"

#include "engine/scene/frame_hooks.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBED(Component)

Component::~Component() {
    StopAllRoutines();
}

Transform& Component::GetTransform() const {
    return m_owner->GetTransform();
}

void Component::SetEnabled(bool enabled) {
    m_enabled = enabled;
    if (m_owner) {  // a constructor may switch its component off
        GetTransform().NoteChange();
        UpdateRunning();
    }
}

bool Component::IsActiveAndEnabled() const {
    return m_enabled && m_owner->IsActiveInHierarchy();
}

void Component::Destroy() {
    if (this == &GetTransform()) {
        throw std::logic_error(m_owner->Path() + " can't do without its transform");
    }
    FrameHooks::QueueDestroy(*this);
}

void Component::UpdateRunning() {
    bool running = m_created && IsActiveAndEnabled();
    if (running == m_running) {
        return;
    }
    m_running = running;
    if (running) {
        FrameHooks::Queue(*this);
        FrameHooks::Call(*this, &Component::OnEnabled, "OnEnabled");
    } else {
        FrameHooks::Outdated();
        FrameHooks::Call(*this, &Component::OnDisabled, "OnDisabled");
    }
}

}  // namespace engine
