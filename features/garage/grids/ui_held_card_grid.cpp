/*
 * Lists the held cards behind a panel of purchase buttons, by default in order of expiry.
 * BuildMasterCardList reads and sorts the cards, and BuildGridData puts the panel before them.
 * Deck events then remove single cards or, for a newly held card, reload the list.
 */
#include "features/garage/grids/ui_held_card_grid.h"

#include "cards/card_record.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "foundation/text/compare.h"

namespace gridlane {

DESCRIBED(UIHeldCardGrid)

namespace {

bool ExpiresFirst(const std::shared_ptr<CardRecord>& a, const std::shared_ptr<CardRecord>& b) {
    if (a->DateTime() != b->DateTime()) {
        return a->DateTime() < b->DateTime();
    }
    // Cards with equal times go by name and then by Guid, so that their order doesn't vary between
    // refreshes.
    int byName = CompareAlphabetically(a->CardData().Name(), b->CardData().Name());
    return byName != 0 ? byName < 0 : a->Guid() < b->Guid();
}

}  // namespace

std::shared_ptr<CardRecord> UIHeldCardGrid::FirstToExpire() const {
    // Searches for the minimum, since the first card of the list needn't expire first: the
    // tutorial can move another one to the front.
    return m_masterCardList->empty() ? nullptr : std::ranges::min(*m_masterCardList, ExpiresFirst);
}

void UIHeldCardGrid::OnRefreshContent(const Param& parameter) {
    // Set before the base class refreshes, so that a focus chosen during the refresh already uses
    // the new card.
    m_firstInView = parameter.Share<CardRecord>();
    UICardGridBase::OnRefreshContent(parameter);
}

void UIHeldCardGrid::OnWillTransitionIn() {
    UICardGridBase::OnWillTransitionIn();
    Listen({GameEventCode::PlayerDeck_HeldCardSold, GameEventCode::PlayerDeck_HeldCardKept,
            GameEventCode::PlayerDeck_HeldCardExpired},
           &UIHeldCardGrid::OnHeldCardRemoved);
    Listen({GameEventCode::PlayerDeck_CardHeld}, &UIHeldCardGrid::ReloadCards);
}

void UIHeldCardGrid::SortByDefault(CardRecordList& cards) const {
    std::ranges::stable_sort(cards, ExpiresFirst);
}

void UIHeldCardGrid::BuildMasterCardList() {
    CardRecordList& cards = *m_masterCardList;
    cards = m_playerDeck->HeldCards();
    SortCardList(cards);
    if (m_tutorialManager->IsStoryStarted(TutorialStory::HoldingPool) &&
        m_tutorialManager->IsStoryStarted(TutorialStory::SecondMatch)) {
        // Compares the Guid of the CardData, not of the card record, so of several copies the
        // first in order leads.
        auto leader = std::ranges::find(cards, m_tutorialSecondMatchCardGuid,
                                        [](const auto& card) { return card->CardData().Guid(); });
        if (leader != cards.end()) {
            // Moves one card to the front and keeps the order of the rest: A B C D with leader C
            // becomes C A B D.
            std::rotate(cards.begin(), leader, std::next(leader));
        }
    }
}

void UIHeldCardGrid::BuildGridData() {
    m_items = {std::make_shared<PurchaseButtonsPanel>()};
    m_items.insert(m_items.end(), ShownCards().begin(), ShownCards().end());
}

Param UIHeldCardGrid::ChooseFocusObject() const {
    // Item 0 is the panel, so item 1 is the first card.
    return m_tutorialManager->IsStoryStarted(TutorialStory::HoldingPool) ? GridDataSource()[1] : Param(m_firstInView);
}

void UIHeldCardGrid::OnHeldCardRemoved(const std::shared_ptr<CardRecord>& card) {
    RemoveCardRecords({card});
    ShowCards(false);
}

}  // namespace gridlane
