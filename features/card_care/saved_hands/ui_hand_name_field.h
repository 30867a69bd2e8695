// Where the player names a hand.
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/control.h"
#include "engine/ui/text_field.h"

namespace gridlane {

class SavedPlayerHandCollection;

/// Its OK button works only for a name that no saved hand has yet.
class UIHandNameField : public Component {
    DESCRIBE(UIHandNameField, Component, m_inputField, m_okButton, m_errorLabel, OnInputFieldValueChanged)
public:
    /// Takes the keyboard. The name that it begins with isn't complained about.
    void Begin(const std::string& name);
    const std::string& Name() const { return m_inputField->Text(); }

private:
    void OnInputFieldValueChanged();

    Ref<TextField> m_inputField;
    Ref<Button> m_okButton;
    Ref<SceneObject> m_errorLabel;

    std::string m_firstName;
    std::shared_ptr<SavedPlayerHandCollection> m_savedHands;  // null while there are none
};

}  // namespace gridlane
