// The text field in which the player names a hand.
#pragma once

#include "engine/core/trimmed.h"
#include "engine/scene/component.h"
#include "engine/ui/control.h"
#include "engine/ui/text_field.h"

namespace gridlane {

class SavedPlayerHandCollection;

/// Its OK button, which Enter presses too, works only if no saved hand has that name yet.
class UIHandNameField : public Component {
    DESCRIBE(UIHandNameField, Component, m_inputField, m_okButton, m_errorLabel, OnInputFieldValueChanged, OnEntered)
public:
    /// Focuses the field. The name that it starts with shows no error, even if it is taken.
    void Begin(const std::string& name);
    /// Without blanks around it, which nobody sees.
    std::string Name() const { return std::string(Trimmed(m_inputField->Text())); }

private:
    void OnInputFieldValueChanged();
    void OnEntered();

    Ref<TextField> m_inputField;
    Ref<Button> m_okButton;
    Ref<SceneObject> m_errorLabel;

    std::string m_firstName;
    std::shared_ptr<SavedPlayerHandCollection> m_savedHands;  // null while there are no saved hands
};

}  // namespace gridlane
