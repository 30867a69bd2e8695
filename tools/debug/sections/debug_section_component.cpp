/*
 * Lists a section in the debug panel from its first frame until its destruction, under the owner's
 * name, which mustn't change in between.
 */
#include "tools/debug/sections/debug_section_component.h"

#include "tools/debug/debug_panel.h"

namespace gridlane {

DESCRIBED(DebugSectionComponent)

void DebugSectionComponent::OnFirstFrame() {
    DebugPanel::RegisterSection(Owner().Name(), m_priority, [section = Ref(this)] { section->RenderDebugPanel(); });
}

void DebugSectionComponent::OnDestroyed() {
    DebugPanel::UnregisterSection(Owner().Name());
}

}  // namespace gridlane
