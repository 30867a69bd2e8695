// The mentor with a speech bubble, for the few words of a step.
#pragma once

#include <span>
#include <string>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "engine/ui/label.h"

namespace gridlane {

/// Made from the template "MentorBubble". All positions are in the coordinates of its parent.
class UIMentorBubble : public Component {
    DESCRIBE(UIMentorBubble, Component, m_text, m_tapToContinue)
public:
    enum class Prompt { None, TapToContinue };

    void Say(const std::string& words, Prompt prompt);
    /// Moves as close to the first area as possible without covering any of them, whatever shape the window has.
    /// Without areas the bubble rests in the lower middle.
    void KeepClearOf(std::span<const Rect> areas);

private:
    Ref<Label> m_text;
    Ref<SceneObject> m_tapToContinue;
};

}  // namespace gridlane
