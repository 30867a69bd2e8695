// A line, or several, that the player writes.
#pragma once

#include <string>

#include "engine/ui/control.h"
#include "engine/ui/label.h"

namespace engine {

class TextField : public Control, public IPointerClick, public IDrag, public ISelected {
    DESCRIBE(TextField, Control, text, content, placeholder, characterLimit, accepts, multiline, changed, ended)
public:
    /// What can be written; Password shows dots.
    NAMED_ENUM_IN_CLASS(Accepts, int, Anything, WholeNumber, DecimalNumber, Letters, Password)

    Listeners<std::string> changed;
    Listeners<std::string> ended;  // Enter, or a touch elsewhere

    const std::string& Text() const { return text; }
    /// Tells the listeners when this changes the text.
    void SetText(std::string newText) { Change(std::move(newText), true); }
    void SetTextSilently(std::string newText) { Change(std::move(newText), false); }
    int CharacterLimit() const { return characterLimit; }
    void SetCharacterLimit(int limit) { characterLimit = limit; }
    void SetAccepts(Accepts what) { accepts = what; }

    /// Takes or gives up the keyboard.
    void Activate();
    void Deactivate();
    bool IsActive() const { return m_isActive; }
    int Caret() const { return m_caret; }  // in characters

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    void Change(std::string newText, bool tell);
    void ShowText();

    std::string text;
    Ref<Label> content;
    OptionalRef<Label> placeholder;  // shown while there is no text
    int characterLimit = 0;          // 0: none
    Accepts accepts = Accepts::Anything;
    bool multiline = false;
    bool m_isActive = false;
    int m_caret = 0;
    int m_selectionStart = 0;
};

}  // namespace engine
