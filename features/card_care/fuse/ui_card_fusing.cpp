/*
 * Works out which of the player's kept cards could be used up to fuse one card, and turns that
 * into one answer: allowed, deck too small, or not enough cards. OnRefreshContent stores the card
 * and starts with the standard path alone, after which AddFusePath can add others. Status does the
 * search on first need and caches both the list and the answer; a refresh, a new path or Close
 * sets the answer back to None, which forces a new search. Open uses the answer to choose between
 * the fusing panels and the text that says why not.
 */
#include "features/card_care/fuse/ui_card_fusing.h"

#include "cards/card_data.h"
#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "cards/fuse_paths.h"
#include "cards/i_card_view.h"
#include "cards/random_hand.h"
#include "cards/sort_by_car.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/player/i_player_deck_service.h"
#include "features/card_care/fuse/ui_card_fuse_grid.h"
#include "features/card_care/fuse/ui_card_fuse_slot.h"
#include "foundation/text/compare.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UICardFusing)

namespace {

// The pair compares tier first, so a tier 2 car rated 90 comes before a tier 3 car rated 10. Name
// and then Guid settle equal worth, which keeps the order the same from one search to the next.
bool IsCheaper(const CardData* a, const CardData* b) {
    auto worth = [](const CardData* car) { return std::pair(car->Tier(), car->HandRating()); };
    if (worth(a) != worth(b)) {
        return worth(a) < worth(b);
    }
    int byName = CompareAlphabetically(a->Name(), b->Name());
    return byName != 0 ? byName < 0 : a->Guid() < b->Guid();
}

/// Puts the cards first that the player will miss least.
CardRecordList CandidatesFor(const CardRecord& cardToFuse, const CardRecordList& keptCards) {
    CardRecordList candidates;
    std::ranges::copy_if(keptCards, std::back_inserter(candidates),
                         [&cardToFuse](const auto& card) { return CanFeedFuse(*card, cardToFuse); });
    SortByCar(candidates, IsCheaper);
    return candidates;
}

}  // namespace

UICardFuseSlot& UICardFusing::CardFuseSlot() const {
    return *m_cardFuseSlot;
}

UICardFuseGrid& UICardFusing::CardFuseGrid() const {
    return *m_cardFuseGrid;
}

void UICardFusing::OnInit(const Param&) {
    m_cardFuseSlot->CardAttached.Add(this, &UICardFusing::OnCardAttached);
}

void UICardFusing::OnRefreshContent(const Param& parameter) {
    m_cardRecord = ICardView::CardOf(parameter);
    // Paths added for the previous card are dropped here, so AddFusePath has to be called after
    // the refresh, not before it.
    m_fusePaths = {std::make_shared<StandardFusePath>()};
    Close();
}

void UICardFusing::AddFusePath(std::shared_ptr<IFusePath> path) {
    m_fusePaths.push_back(std::move(path));
    m_fuseStatus = FuseStatus::None;
}

void UICardFusing::OnCardAttached() {
    for (const std::shared_ptr<IFusePath>& path : m_fusePaths) {
        path->OnCardAttachedToFuseSlot(*m_cardFuseSlot);
    }
}

bool UICardFusing::IsReadyToFuse(const CardRecordList& droppedCards) const {
    return std::ranges::any_of(m_fusePaths, [&](const auto& path) { return path->CanDoFuse(droppedCards); });
}

// ---- Whether there can be a fuse

UICardFusing::FuseStatus UICardFusing::Status() {
    // Without a card the status stays None, so FuseCardCount gives 0 and IsFuseAllowed gives
    // false.
    if (m_fuseStatus == FuseStatus::None && m_cardRecord) {
        SelectFuseableCards();
        m_fuseStatus = DetermineFuseStatus();
    }
    return m_fuseStatus;
}

int UICardFusing::FuseCardCount() {
    // Calling Status first matters: it fills the list whose size is then read.
    return Status() == FuseStatus::None ? 0 : static_cast<int>(m_fuseableCards.size());
}

void UICardFusing::SelectFuseableCards() {
    m_fuseableCards = CandidatesFor(*m_cardRecord, m_playerDeck->KeptCards());
    for (const std::shared_ptr<IFusePath>& path : m_fusePaths) {
        path->SelectFuseableCards(*m_cardRecord, m_playerDeck->KeptCards(), m_fuseableCards);
    }
}

UICardFusing::FuseStatus UICardFusing::DetermineFuseStatus() const {
    constexpr size_t kFeeders = UICardFuseSlot::kNumSlots;
    // Offers the first card alone to the paths. With three slots and only two candidates, a fuse
    // is still possible if some path accepts that single card.
    bool doesOneDo = !m_fuseableCards.empty() && IsReadyToFuse({m_fuseableCards.front()});  // a duplicate comes first
    if (m_fuseableCards.size() < kFeeders && !doesOneDo) {
        return FuseStatus::NotEnoughCardsAvailable;
    }
    // A full hand must be left after the slots are filled. With three slots and a hand of five,
    // for example, 8 kept cards pass and 7 don't. The same limit holds when one card would do.
    return m_playerDeck->KeptCards().size() >= kFeeders + kHandSize ? FuseStatus::FuseAllowed
                                                                    : FuseStatus::DeckTooSmallToFuse;
}

// Reads the cached status, so Status must have run before. Tier 1 has its own text because there
// is no tier below it to name.
std::string UICardFusing::WhyNot() const {
    if (m_fuseStatus == FuseStatus::DeckTooSmallToFuse) {
        return Localisation::Localise("CARD_UPGRADE_INVALID_DECK_SIZE_WARNING");
    }
    int tier = m_cardRecord->CardData().Tier();
    std::string rarity = CardTierData::TierToRarityString(tier);
    return tier == 1 ? Localisation::LocaliseFormat("CARD_UPGRADE_ELIGIBILITY_CARDS_SINGLE_TIER", rarity)
                     : Localisation::LocaliseFormat("CARD_UPGRADE_ELIGIBILITY_CARDS_MULTIPLE_TIERS",
                                                    CardTierData::TierToRarityString(tier - 1), rarity);
}

// ---- Opening and closing

void UICardFusing::Open() {
    if (!m_cardRecord) {
        return;
    }
    m_fuseOpen = true;
    Owner().SetActive(true);
    // This call also fills the list and the status that the branches below use.
    bool isAllowed = IsFuseAllowed();
    m_cardFuseSlotPanel->SetActive(isAllowed);
    m_cardFuseGridPanel->SetActive(isAllowed);
    m_cardEligibilityPanel->SetActive(!isAllowed);
    if (isAllowed) {
        m_cardFuseGrid->SetFuseableCards(m_fuseableCards);
    } else {
        m_cardEligibilityLabel->SetText(WhyNot());
    }
    m_animator->Play("UpgradeToFuse");
}

void UICardFusing::Close() {
    m_fuseOpen = false;
    m_fuseStatus = FuseStatus::None;
    Owner().SetActive(false);
}

}  // namespace gridlane
