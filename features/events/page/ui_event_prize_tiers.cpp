#include "features/events/page/ui_event_prize_tiers.h"

#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"

namespace gridlane {

DESCRIBED(UIEventPrizeTiers)

namespace {
constexpr int kTiersInView = 5;  // that many fit on the screen
}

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
        m_defaultPrizeTierEntry = m_fullPanels[prizes.NumListedTiers()];
        SetTierEndRequirementLabel(bucketSize);
    }
    Owner().FindAbove<ScrollView>(Inactive::Include)->SetHorizontalPosition(0);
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
    Highlight(prizes.GetTierEarned(playerPosition, ticketsPlayed).value_or(0) - 1);
}

void UIEventPrizeTiers::Highlight(int index) {
    for (int place = 0; const Ref<UIEventMatchTierFullEntry>& panel : m_fullPanels) {
        panel->SetPlayersRank(place++ == index);
    }
    if (index >= kTiersInView) {
        SceneObject& view = Owner().FindAbove<ScrollView>(Inactive::Include)->Owner();
        Layout::RebuildNow(view);
        view.Find<ScrollView>()->SetHorizontalPosition(1);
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
