/*
 * Fills a column of tier panels from an event's prize table and marks the tier the player has
 * reached. Panels are created on demand and kept in m_fullPanels, so a later setup reuses them
 * after Clear has emptied and hidden them. SetupEventPrizeTiers has to run before the ticket
 * status is set, because Panel throws for an index that has no panel yet.
 */
#include "features/events/page/ui_event_prize_tiers.h"

namespace gridlane {

DESCRIBED(UIEventPrizeTiers)

void UIEventPrizeTiers::SetupEventPrizeTiers(const TieredEventPrizeData& prizes, int bucketSize,
                                             const std::shared_ptr<PrizeDisplayPoolManager>& prizeDisplays) {
    Clear();
    for (int index = 0; index < prizes.TotalPrizeTierCount(); ++index) {
        if (index == std::ssize(m_fullPanels)) {
            m_fullPanels.push_back(m_fullPanelTemplate->Instantiate(&Owner()).Find<UIEventMatchTierFullEntry>());
            m_fullPanels.back()->LocaliseTextComponents();
        }
        m_fullPanels[index]->Owner().SetActive(true);
        m_fullPanels[index]->Setup(index, prizes.GetRankingRangeForTier(index + 1), prizes.GetPrizes(index + 1),
                                   prizeDisplays);
    }
    if (!prizes.m_defaultPrizes.empty()) {
        // The default tier follows the listed ones: with 5 listed tiers it is panel 5, the sixth.
        m_defaultPrizeTierEntry = m_fullPanels[prizes.NumListedTiers()];
        SetTierEndRequirementLabel(bucketSize);
    }
    Highlight(-1);
}

void UIEventPrizeTiers::SetTierEndRequirementLabel(int defaultTierEndPosition) {
    if (m_defaultPrizeTierEntry) {
        m_defaultPrizeTierEntry->SetTierRequirementLabel(
            {m_defaultPrizeTierEntry->Places().first, defaultTierEndPosition});
    }
}

void UIEventPrizeTiers::SetTierPanelTicketLockStatus(const TieredEventPrizeData& prizes, int ticketsPlayed) {
    for (int index = 0; index < prizes.NumListedTiers(); ++index) {
        Panel(index).SetMinTicketsStatus(prizes.m_prizeTiers[index].m_minTicketsToUnlock - ticketsPlayed);
    }
}

void UIEventPrizeTiers::HighlightPlayerTier(const TieredEventPrizeData& prizes, int playerPosition, int ticketsPlayed) {
    // Tiers count from 1 and panels from 0, so tier 3 marks panel 2, and no earned tier gives -1.
    Highlight(prizes.GetTierEarned(playerPosition, ticketsPlayed).value_or(0) - 1);
}

void UIEventPrizeTiers::Highlight(int index) {
    // Index 3 makes panels 2 and 3 large. Index 0 has no better neighbour, so the clamp makes
    // panels 0 and 1 large, as for -1.
    const int next = std::max(index - 1, 0);
    for (int place = 0; const Ref<UIEventMatchTierFullEntry>& panel : m_fullPanels) {
        panel->SetPlayersRank(place == index);
        panel->SetLarge(place == next || place == next + 1);
        ++place;
    }
}

void UIEventPrizeTiers::OnHasTransitionedOut() {
    UIElement::OnHasTransitionedOut();
    Clear();
}

void UIEventPrizeTiers::Clear() {
    for (const Ref<UIEventMatchTierFullEntry>& panel : m_fullPanels) {
        panel->Clear();
        panel->Owner().SetActive(false);
    }
    m_defaultPrizeTierEntry = nullptr;
}

}  // namespace gridlane
