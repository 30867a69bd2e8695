// The play button below the rungs. Its colour is bright only if it starts a match; otherwise its text says why it
// can't.
#pragma once

#include "engine/ui/label.h"
#include "engine/view/look.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIDungeonUniversalPlayButton : public UIElement {
    DESCRIBE(UIDungeonUniversalPlayButton, UIElement, m_singleLineObject, m_singleLineText, m_doubleLineObject,
             m_doubleLineMainText, m_doubleLineMinorText)
public:
    void SetSingleText(const std::string& text);
    void SetSingleLineErrorText(const std::string& text) { SetQuiet(text, "", Look::kCareful); }
    void SetDoubleLineErrorText(const std::string& main, const std::string& minor) {
        SetQuiet(main, minor, Look::kCareful);
    }
    void SetDoubleLineCompleteText(const std::string& main, const std::string& minor) {
        SetQuiet(main, minor, Look::kGood);
    }

private:
    void SetQuiet(const std::string& main, const std::string& minor, const Color& colour);

    Ref<SceneObject> m_singleLineObject, m_doubleLineObject;
    Ref<Label> m_singleLineText, m_doubleLineMainText, m_doubleLineMinorText;
};

}  // namespace gridlane
