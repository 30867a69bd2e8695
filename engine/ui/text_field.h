// A line of text that the player can write in.
#pragma once

#include <optional>
#include <string>

#include "engine/program/input.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"

namespace engine {

class TextField : public Control, public IPointerClick, public IDragPrepared, public IDrag, public ISelected {
    DESCRIBE(TextField, Control, text, content, placeholder, caret, characterLimit, accepts, changed, ended, entered)
public:
    NAMED_ENUM_IN_CLASS(Accepts, int, Anything, WholeNumber, DecimalNumber, Digits)

    Signal<std::string> changed;
    Signal<std::string> ended;    // the player has ended writing by Enter, Escape or a touch elsewhere
    Signal<std::string> entered;  // it was by Enter, which also means "do it"

    const std::string& Text() const { return text; }
    /// Sets the text, cut to the character limit. Tells the listeners when this changes it.
    void SetText(std::string newText) { Change(std::move(newText), true); }
    void SetTextSilently(std::string newText) { Change(std::move(newText), false); }
    /// The label that shows the text, on one line. It shows tags as they are written.
    void SetContent(Ref<Label> label);
    void SetCharacterLimit(int limit) { characterLimit = limit; }
    void SetAccepts(Accepts what) { accepts = what; }

    /// Takes or gives up the keyboard.
    void Activate();
    void Deactivate();
    bool IsActive() const { return m_isActive; }

    void OnPointerClick(PointerEvent& event) override;
    void OnDragPrepared(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    void Change(std::string newText, bool tell);
    void HandleKey(Key key, bool selects);
    void HandleShortcut(Key key);
    void MoveCaret(int character, bool selects);
    void ReplaceSelection(std::string_view written);
    /// Whether the character may stand at that place among the others. What the font can't show may stand nowhere.
    bool IsAccepted(char32_t character, std::u32string_view others, int place) const;
    int Length() const { return static_cast<int>(m_characters.size()); }
    int CharacterAt(const PointerEvent& event) const;
    void ShowText();
    void ShowCaret();
    void KeepInView(float place);

    std::string text;
    Ref<Label> content;
    OptionalRef<Label> placeholder;  // shown while there is no text
    OptionalRef<Graphic> caret;      // a child of the content; shows where the next letter goes, or what is selected
    int characterLimit = 0;          // 0: none
    Accepts accepts = Accepts::Anything;

    bool m_isActive = false;
    std::optional<Object> m_escapeClaim;  // while writing, Escape is not the back key
    std::u32string m_characters;
    int m_caret = 0;      // index of the character behind the caret
    int m_selection = 0;  // the other end of the selection; equal to the caret: nothing is selected
    float m_moved = 0;    // how far the content is moved to the left, so that the caret stays in view
};

}  // namespace engine
