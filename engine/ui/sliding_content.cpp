/*
 * Shifts the owner's children by slide * away whenever a field changes, and remembers the shift in
 * m_shown so that each change adds only the difference.
 */
#include "engine/ui/sliding_content.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/layout.h"

namespace engine {

DESCRIBED(SlidingContent)

void SlidingContent::OnFieldChanged(const FieldInfo&) {
    // Parts are looked up only while unshifted, so that those moved out are the same ones that are
    // moved back.
    if (m_shown == glm::vec2(0)) {
        FindParts();
    }
    glm::vec2 offset = slide * away;
    for (const Ref<RectTransform>& part : m_parts) {
        if (part) {
            // With a slide of 40, going from away 1 to 0.5 adds 20 - 40 = -20.
            part->SetAnchoredPosition(part->AnchoredPosition() + offset - m_shown);
        }
    }
    m_shown = offset;
}

void SlidingContent::FindParts() {
    m_parts.clear();
    if (Owner().Find<LayoutGroup>()) {
        return;  // the layout would put the parts back
    }
    for (const SceneObject* child : Owner().Children()) {
        Ref<RectTransform> rect = child->GetRect();
        bool fills = rect && rect->AnchorMin() == glm::vec2(0) && rect->AnchorMax() == glm::vec2(1) &&
                     rect->SizeDelta() == glm::vec2(0);
        if (rect && !fills) {
            m_parts.push_back(rect);
        }
    }
}

}  // namespace engine
