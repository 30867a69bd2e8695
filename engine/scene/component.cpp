/*
 * Tracks whether a component works and tells it when that changes. CreateOnce has to come first,
 * since UpdateRunning treats a component that isn't created as not running. UpdateRunning compares
 * the new state with the noted one, so switching to the same state again calls no hook.
 */
#include "engine/scene/component.h"

#include "engine/scene/frame_hooks.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBED(Component)

void detail::CastTable::Note(uint32_t classNumber, int32_t offset) {
    if (classNumber >= m_size) {
        // At least doubles, so that growing stays rare: from size 8, class 9 gives 16 and class 40
        // gives 41.
        uint32_t size = std::max(classNumber + 1, 2 * m_size);
        auto* grown = new int32_t[size];
        std::fill(std::copy_n(m_offsets, m_size, grown), grown + size, kUnknown);
        delete[] m_offsets;
        m_offsets = grown;
        m_size = size;
    }
    m_offsets[classNumber] = offset;
}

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

void Component::OnFieldChanged(const FieldInfo&) {
    GetTransform().NoteChange();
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

void Component::CreateOnce() {
    // The flag is set before the hook runs, so OnCreated isn't called again if it leads back here.
    if (!std::exchange(m_created, true)) {
        FrameHooks::Call(*this, &Component::OnCreated, "OnCreated");
    }
}

void Component::UpdateRunning() {
    bool running = m_created && IsActiveAndEnabled();
    if (running == m_running) {
        return;
    }
    // Noted before the hook, which may switch the component itself; the nested call then compares
    // with the current state.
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
