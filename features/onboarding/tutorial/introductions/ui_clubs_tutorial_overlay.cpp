/*
 * Shows pages one at a time, with dots, buttons to step through them and a button to close.
 * OnWillTransitionIn prepares the picture and the first page; from then on the buttons drive the
 * overlay, and page changes go through SetPageIndex. Whether the story was completed before
 * decides when closing is possible, whether the top bar is shaded and which event closing sends.
 */
#include "features/onboarding/tutorial/introductions/ui_clubs_tutorial_overlay.h"

#include "contracts/game/game.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "engine/view/look.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/tables/club_data_list.h"
#include "features/onboarding/guides/character_message_popup.h"
#include "foundation/sheets/design_table.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UIClubsTutorialOverlay)

bool UIClubsTutorialOverlay::IsShownAgain() const {
    return m_tutorialManager->IsStoryCompleted(TutorialStory::ClubsOnboarding);
}

void UIClubsTutorialOverlay::OnWillTransitionIn() {
    TutorialOverlayBase::OnWillTransitionIn();
    if (IsShownAgain()) {
        Listen({UIEventCode::TopBar_BackButtonClicked}, &UIClubsTutorialOverlay::OnCloseClicked);
    }
    const ClubData* faction = DesignTable<ClubDataList>()->FindClubData(Game::ClubsManager()->PlayerFactionId());
    // A player whose faction has no entry in the table gets the mentor's picture.
    m_factionLeaderImage->Setup(faction ? faction->m_factionLeaderSpriteFilename : CharacterMessagePopup::kMentorImage,
                                ScreenImageFlags::Tutorial);
    m_topBarShade->SetActive(!IsShownAgain());
    SetPageIndex(0);
}

Routine UIClubsTutorialOverlay::Script() {
    StandBack();  // the overlay has buttons of its own
    co_return;
}

// Clamping lets the buttons pass index - 1 or + 1 unchecked: with three pages, -1 becomes 0 and 3
// becomes 2. There must be at least one page, and a dot for each, since both lists share the
// index.
void UIClubsTutorialOverlay::SetPageIndex(int index) {
    int last = static_cast<int>(m_pages.size()) - 1;
    m_panelIndex = std::clamp(index, 0, last);
    for (int page = 0; page <= last; ++page) {
        m_pages[page]->SetActive(page == m_panelIndex);
        m_pageDotIndicators[page]->SetColor(page == m_panelIndex ? Look::kAccent : Look::kDisabled);
    }
    m_previousButtonObject->SetActive(m_panelIndex > 0);
    m_nextButtonObject->SetActive(m_panelIndex < last);
    m_closeButtonObject->SetActive(IsShownAgain() || m_panelIndex == last);
}

void UIClubsTutorialOverlay::OnCloseClicked() {
    // Closing only announces the wish; the story is completed by whoever handles the event. A
    // repeat showing sends a different code, so it can be told from a first completion.
    Route(EnumValue(IsShownAgain() ? UIEventCode::Tutorial_CompleteReshownStory : UIEventCode::Tutorial_CompleteStory),
          TutorialStory::ClubsOnboarding);
}

}  // namespace gridlane
