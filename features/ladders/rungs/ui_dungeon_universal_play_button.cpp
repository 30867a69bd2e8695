/*
 * Switches the button between a single line and a quieter two-line layout, so that exactly one of
 * them is active after each call.
 */
#include "features/ladders/rungs/ui_dungeon_universal_play_button.h"

namespace gridlane {

DESCRIBED(UIDungeonUniversalPlayButton)

void UIDungeonUniversalPlayButton::SetSingleText(const std::string& text) {
    m_singleLineObject->SetActive(true);
    m_doubleLineObject->SetActive(false);
    m_singleLineText->SetText(text);
}

void UIDungeonUniversalPlayButton::SetQuiet(const std::string& main, const std::string& minor, const Color& colour) {
    m_singleLineObject->SetActive(false);
    m_doubleLineObject->SetActive(true);
    m_doubleLineMainText->SetText(main);
    // Without a minor text the main line carries the colour itself; otherwise it stays neutral and
    // the minor line has it.
    m_doubleLineMainText->SetColor(minor.empty() ? colour : Look::kText);
    m_doubleLineMinorText->SetText(minor);
    m_doubleLineMinorText->SetColor(colour);
    m_doubleLineMinorText->Owner().SetActive(!minor.empty());
}

}  // namespace gridlane
