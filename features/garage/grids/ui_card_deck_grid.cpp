/*
 * Shows the player's kept cards as pairs, or an override list in their place. BuildMasterCardList
 * fills and sorts the list, BuildGridData lays out the shown cards in m_pairs, and GridDataSource
 * hands those pairs to the grid. Events for fused, kept and sold cards change the list card by
 * card and then show it again.
 */
#include "features/garage/grids/ui_card_deck_grid.h"

#include "cards/card_record.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "features/garage/grids/ui_card_deck_grid_entry.h"
#include "ui/cards/grids/ui_card_grid_entry.h"

namespace gridlane {

DESCRIBED(UICardDeckGrid)

void UICardDeckGrid::OnRefreshContent(const Param& parameter) {
    UICardGridBase::OnRefreshContent(parameter);
    // Set at each refresh, so scrolling comes back with the first refresh at which the story no
    // longer counts as started.
    ParentScrollRect()->SetEnabled(!m_tutorialManager->IsStoryStarted(TutorialStory::SecondMatch));
}

void UICardDeckGrid::OnWillTransitionIn() {
    UICardGridBase::OnWillTransitionIn();
    Listen({GameEventCode::PlayerDeck_CardsUsedForFusing}, &UICardDeckGrid::OnCardsUsedForFusing);
    Listen({GameEventCode::PlayerDeck_HeldCardKept}, &UICardDeckGrid::OnHeldCardKept);
    Listen({GameEventCode::PlayerDeck_KeptCardSold}, &UICardDeckGrid::OnKeptCardSold);
    Listen({GameEventCode::PlayerDeck_NumFreeSlotsChanged}, &UICardDeckGrid::OnNumFreeSlotsChanged);
}

// ---- Its items

void UICardDeckGrid::BuildMasterCardList() {
    *m_masterCardList = m_playerDeck->KeptCards();
    if (m_overrideMasterCardList) {
        *m_masterCardList = *m_overrideMasterCardList;
        for (std::shared_ptr<CardRecord>& card : *m_masterCardList) {
            // Matching by Guid brings in the deck's current record. A card that the deck doesn't
            // keep stays as it was given.
            if (std::shared_ptr<CardRecord> kept = m_playerDeck->GetKeptCard(card->Guid())) {
                card = kept;  // a sync has replaced it since the list was set
            }
        }
    }
    SortCardList(*m_masterCardList);
}

void UICardDeckGrid::BuildGridData() {
    // The number of visible pairs decides whether the buttons come again at the end: with 4 in
    // view, 8 pairs of cards don't repeat them and 9 do.
    m_pairs.Build(ShownCards(), {.freeSlots = m_playerDeck->NumKeptCardSlotsAvailable(),
                                 .showButtons = !IsInAllCarsMode(),
                                 .pairsInView = m_maxNumGridEntriesVisible});
}

/// Builds the list again, because only now is it known how many pairs are visible.
void UICardDeckGrid::OnGridPopulated() {
    ShowCards(true);
}

Param UICardDeckGrid::ChooseFocusObject() const {
    const ITutorialManager& tutorial = *m_tutorialManager;
    bool pointsAtFirstCard =
        tutorial.IsStoryStarted(TutorialStory::FirstLocation) ||
        (tutorial.IsStoryStarted(TutorialStory::SecondMatch) && tutorial.IsStoryCompleted(TutorialStory::HoldingPool));
    // With the buttons shown, pair 0 is theirs and pair 1 starts with the first card.
    return pointsAtFirstCard ? GridDataSource()[1] : Param();
}

void UICardDeckGrid::SetCompact(bool isCompact) {
    // CardGridFitter calls this when the free space changes, so the grid is checked again only if
    // the flag flips.
    if (std::exchange(m_isCompact, isCompact) != isCompact) {
        DetectGridChanges(false);
    }
}

void UICardDeckGrid::ActivateGridEntry(UIGridEntry& entry, int index) {
    // The cells get the drag target and the current size before the base class activates the
    // entry. An entry of another type makes the cast throw.
    for (const Ref<UICardGridEntry>& cell : dynamic_cast<UICardDeckGridEntry&>(entry).CardSlots()) {
        cell->SetDragTarget(m_dragTarget);
        cell->SetCompact(m_isCompact);
    }
    UICardGridBase::ActivateGridEntry(entry, index);
}

// ---- Cards that are added and removed

void UICardDeckGrid::OnCardsUsedForFusing(const CardRecordList& cards) {
    RemoveCardRecords(cards);
    ShowCards(false);
}

void UICardDeckGrid::OnHeldCardKept(const std::shared_ptr<CardRecord>& card) {
    KeepCardRecord(card);
    ShowCards(false);
}

void UICardDeckGrid::OnKeptCardSold(const std::shared_ptr<CardRecord>& card) {
    RemoveCardRecords({card});
    ShowCards(false);
}

}  // namespace gridlane
