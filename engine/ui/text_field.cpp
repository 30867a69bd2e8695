/*
 * Edits a single line of text with keyboard, pointer and clipboard. While the field is active,
 * OnFrame hands input events to ReplaceSelection, HandleShortcut or HandleKey; edits go through
 * Change, which stores the text, shows it and tells the listeners. m_characters holds the text
 * decoded, so that m_caret and m_selection can count characters instead of bytes; the selection
 * lies between these two, in either order, and is empty when they are equal. ShowCaret draws both
 * caret and selection from the label's layout.
 */
#include "engine/ui/text_field.h"

#include <algorithm>

#include "engine/scene/transform.h"
#include "engine/text/font.h"
#include "engine/text/font_face.h"
#include "engine/text/text_tags.h"
#include "engine/ui/canvas.h"
#include "engine/view/window.h"

namespace engine {

DESCRIBED(TextField)

void TextField::OnEnabled() {
    Control::OnEnabled();
    // The text may have been set without Change, so the decoded copy is made here before anything
    // counts in it.
    m_characters = ToCharacters(text);
    ShowText();
}

void TextField::OnDisabled() {
    Deactivate();
    Control::OnDisabled();
}

void TextField::Change(std::string newText, bool tell) {
    std::u32string characters = ToCharacters(newText);
    if (characterLimit > 0 && std::ssize(characters) > characterLimit) {
        characters.resize(static_cast<size_t>(characterLimit));
        newText = ToUtf8(characters);
    }
    if (newText == text) {
        return;
    }
    text = std::move(newText);
    m_characters = std::move(characters);
    // A shorter text could leave both places beyond its end, so they are pulled back before
    // ShowText uses them.
    m_caret = std::min(m_caret, Length());
    m_selection = std::min(m_selection, Length());
    ShowText();
    if (tell) {
        changed.Raise(text);
    }
}

void TextField::SetContent(Ref<Label> label) {
    content = label;
    ShowText();
}

void TextField::Activate() {
    if (IsInteractable() && !m_isActive) {
        // Set before Select, so that an OnSelect arising from it finds the field active and does
        // nothing more.
        m_isActive = true;
        Input::ClaimKey(Key::Escape, &m_escapeClaim.emplace());
        PointerInput::Select(Owner());
        MoveCaret(Length(), false);
    }
}

void TextField::Deactivate() {
    // The exchange lets only the first call through: giving up the selection below may lead back
    // here by way of OnDeselect, and ended must be raised once.
    if (std::exchange(m_isActive, false)) {
        m_escapeClaim.reset();
        // If something else is selected by now, that selection is left alone.
        if (PointerInput::Selected() == &Owner()) {
            PointerInput::Select(nullptr);
        }
        ShowCaret();
        ended.Raise(text);
    }
}

void TextField::OnSelect() {
    Activate();
}
void TextField::OnDeselect() {
    Deactivate();
}
void TextField::OnPointerClick(PointerEvent&) {
    Activate();
}

void TextField::OnDragPrepared(PointerEvent& event) {
    // Only an active field places its caret here; the activation itself puts the caret at the end.
    if (m_isActive && content) {
        MoveCaret(CharacterAt(event), false);
    }
}
void TextField::OnDrag(PointerEvent& event) {
    if (m_isActive && content) {
        MoveCaret(CharacterAt(event), true);
    }
}

int TextField::CharacterAt(const PointerEvent& event) const {
    Rect rect = content->GetRectTransform().GetRect();
    glm::vec2 place = Canvas::ScreenToLocal(event.position, content->GetRectTransform());
    // The layout counts from the label's top left corner, so that corner is subtracted.
    return content->LaidOut().CharacterAt(place - glm::vec2(rect.min.x, rect.Max().y));
}

void TextField::OnFrame() {
    if (!m_isActive) {
        return;
    }
    ShowCaret();  // the field may have been laid out since, above all if it was activated as it appeared
    for (const InputEvent& input : Input::Events()) {
        if (input.kind == InputKind::Text) {
            // Events are taken in the order they came, so a key acts on the text typed before it.
            ReplaceSelection(input.text);
        } else if (input.kind == InputKind::KeyDown && input.withControl) {
            HandleShortcut(input.key);
        } else if (input.kind == InputKind::KeyDown) {
            HandleKey(input.key, input.withShift);
        }
    }
}

void TextField::HandleKey(Key key, bool selects) {
    switch (key) {
        case Key::Enter:
            // The field is left first, so listeners hear ended before entered, and one that
            // activates the field again on entered isn't undone.
            Deactivate();
            entered.Raise(text);
            break;
        case Key::Escape:
            Deactivate();
            break;
        case Key::Left:
            MoveCaret(m_caret - 1, selects);
            break;
        case Key::Right:
            MoveCaret(m_caret + 1, selects);
            break;
        case Key::Home:
            MoveCaret(0, selects);
            break;
        case Key::End:
            MoveCaret(Length(), selects);
            break;
        case Key::Backspace:
        case Key::Delete:
            // With nothing selected, one character is selected and then removed like any other
            // selection. At either end of the text MoveCaret clamps, the selection stays empty and
            // nothing changes.
            if (m_selection == m_caret) {
                MoveCaret(m_caret + (key == Key::Delete ? 1 : -1), true);
            }
            ReplaceSelection("");
            break;
        default:
            break;
    }
}

void TextField::HandleShortcut(Key key) {
    // The braces make std::minmax return values instead of references, here and in the methods
    // below.
    auto [first, end] = std::minmax({m_caret, m_selection});
    std::string selected = ToUtf8(std::u32string_view(m_characters).substr(first, end - first));
    switch (key) {
        case Key::A:
            m_selection = 0;
            MoveCaret(Length(), true);
            break;
        case Key::C:
        case Key::X:
            if (!selected.empty()) {  // otherwise the clipboard keeps what it has
                Window::SetClipboard(selected);
            }
            if (key == Key::X) {
                ReplaceSelection("");
            }
            break;
        case Key::V:
            ReplaceSelection(Window::Clipboard());
            break;
        default:
            break;
    }
}

void TextField::MoveCaret(int character, bool selects) {
    m_caret = std::clamp(character, 0, Length());
    // When selecting, m_selection stays as the fixed end and only the caret moves.
    m_selection = selects ? m_selection : m_caret;
    ShowCaret();
}

bool TextField::IsAccepted(char32_t character, std::u32string_view others, int place) const {
    if (accepts == Accepts::Anything) {
        const std::shared_ptr<Font>& font = content && content->GetFont() ? content->GetFont() : Font::Default();
        // Control characters are refused, so line breaks in pasted text are dropped, as are
        // characters that the font can't show.
        return character >= U' ' && character != 0x7F && font->FaceFor(character, false).Has(character);
    }
    // Nothing may go in front of a minus: with "-5", a 3 is refused at place 0 but accepted at
    // place 1.
    bool isBeforeMinus = place == 0 && others.starts_with(U'-');
    bool isMinus = character == U'-' && place == 0 && accepts != Accepts::Digits;
    bool isPoint = character == U'.' && accepts == Accepts::DecimalNumber && others.find(U'.') == others.npos;
    return !isBeforeMinus && ((character >= U'0' && character <= U'9') || isMinus || isPoint);
}

void TextField::ReplaceSelection(std::string_view written) {
    auto [first, end] = std::minmax({m_caret, m_selection});
    std::u32string characters = m_characters;
    characters.erase(static_cast<size_t>(first), static_cast<size_t>(end - first));
    int place = first;
    for (char32_t character : ToCharacters(written)) {
        // Checked for each character, so a long paste fills the free room and the text after the
        // caret survives. With a limit of 5, pasting "xyz" after the "a" of "abcd" gives "axbcd".
        bool hasRoom = characterLimit <= 0 || std::ssize(characters) < characterLimit;
        if (hasRoom && IsAccepted(character, characters, place)) {
            characters.insert(characters.begin() + place++, character);
        }
    }
    // Change shows the caret before the final place is set, so the old selection must be gone by
    // then. The final MoveCaret also clamps, in case a listener shortened the text.
    m_caret = m_selection = first;
    Change(ToUtf8(characters), true);
    MoveCaret(place, false);
}

void TextField::ShowText() {
    if (!content) {
        return;
    }
    // Typed text is shown as it stands, even if it looks like a tag, and stays on one line.
    content->SetReadsTags(false);
    content->SetWraps(false);
    content->SetText(text);
    if (placeholder) {
        placeholder->SetEnabled(text.empty());
    }
    ShowCaret();
}

void TextField::ShowCaret() {
    if (caret) {
        caret->SetEnabled(m_isActive);
    }
    if (!m_isActive || !content) {
        return;
    }
    const TextLayout& layout = content->LaidOut();
    if (layout.lines.empty()) {
        return;  // the label is too low for a single line
    }
    // Comes before the check for a caret, so that the text scrolls along even in a field without
    // one.
    KeepInView(layout.CaretAt(m_caret).x);
    if (!caret) {
        return;
    }
    constexpr float kCaretWidth = 2;
    constexpr float kSelectionAlpha = 0.35f;
    auto [first, end] = std::minmax({m_caret, m_selection});
    glm::vec2 from = layout.CaretAt(first);
    // One object serves as both: a thin opaque bar when nothing is selected, otherwise a
    // translucent box over the selection.
    float width = std::max(layout.CaretAt(end).x - from.x, kCaretWidth);
    RectTransform& rect = caret->GetRectTransform();
    // Anchored to its parent's top left, because the layout counts from the label's. The two agree
    // when the caret's parent has the label's rectangle and moves with it.
    rect.SetAnchors({0, 1}, {0, 1});
    rect.SetPivot({0, 0});
    rect.SetAnchoredPosition(from);
    rect.SetSizeDelta({width, layout.lines.front().top - layout.lines.front().bottom});
    caret->SetAlpha(first == end ? 1 : kSelectionAlpha);
}

void TextField::KeepInView(float place) {
    RectTransform& rect = content->GetRectTransform();
    // Shifts no further than needed. In a label 100 wide, a caret at 130 raises the shift from 0
    // to 30; going back to 20 lowers it to 20.
    float moved = std::clamp(m_moved, place - rect.Size().x, std::max(place, 0.f));
    moved = std::max(moved, 0.f);
    if (moved != m_moved) {
        // Only the difference is applied, which keeps the label's own position intact.
        rect.SetAnchoredPosition(rect.AnchoredPosition() - glm::vec2(moved - m_moved, 0));
        m_moved = moved;
    }
}

}  // namespace engine
