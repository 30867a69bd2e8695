// The mentor, and the few words that go with a step.
#pragma once

#include <span>
#include <string>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "engine/ui/label.h"

namespace gridlane {

/// The template "MentorBubble". Places are in the space of its parent.
class UIMentorBubble : public Component {
    DESCRIBE(UIMentorBubble, Component, m_text, m_tapToContinue)
public:
    enum class Prompt { None, TapToContinue };

    void Say(const std::string& words, Prompt prompt);
    /// Goes as near to the first area as it can without covering any, in whatever shape the window has. Without areas
    /// it rests in the lower middle.
    void KeepClearOf(std::span<const Rect> areas);

private:
    Ref<Label> m_text;
    Ref<SceneObject> m_tapToContinue;
};

}  // namespace gridlane
