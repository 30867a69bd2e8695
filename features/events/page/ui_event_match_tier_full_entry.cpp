#include "features/events/page/ui_event_match_tier_full_entry.h"

#include "engine/core/format.h"
#include "features/events/rewards/ui_event_match_prize.h"
#include "features/prizes/ui_prize_display.h"
#include "foundation/text/local_text.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIEventMatchTierFullEntry)

namespace {
constexpr size_t kMostCards = 4;
}

void UIEventMatchTierFullEntry::Setup(int tierIndex, PositionRange places, EventPrizes prizes,
                                      const std::shared_ptr<PrizeDisplayPoolManager>& prizeDisplays) {
    Clear();
    m_tierIndex = tierIndex;
    m_prizeDisplayPoolManager = prizeDisplays;
    Color colour = UIUtils::GetEventTierColour(tierIndex);
    for (const Ref<Graphic>& image : m_tierColourImages) {
        image->SetColor(colour);
    }
    m_tierFxImage->SetColor(colour.WithAlpha(UIUtils::GetEventTierFxAlpha(tierIndex) / 255.f));
    m_tierNameLabel->SetText(Localisation::Localise(Format("EVENTS_PRIZES_TIER{0}", tierIndex + 1)));
    SetTierRequirementLabel(places);
    SetMinTicketsStatus(0);
    PopulatePrizes(std::move(prizes));
}

void UIEventMatchTierFullEntry::Clear() {
    for (const Ref<UIPooledPrizeDisplayEntry>& display : std::exchange(m_panels, {})) {
        m_prizeDisplayPoolManager->Free(display);
    }
    for (const Ref<UIPrizeDisplay>& display : m_foldedCards) {
        display->Clear();
    }
}

void UIEventMatchTierFullEntry::PopulatePrizes(EventPrizes prizes) {
    SortedPrizes sorted(std::move(prizes));
    for (size_t i = 0; i < std::min(sorted.cards.size(), kMostCards); ++i) {
        UIPooledPrizeDisplayEntry& display = *m_panels.emplace_back(
            m_prizeDisplayPoolManager->GetPooledPrizeDisplay(PrizeDisplayPoolManager::Size::Small));
        display.SetParent(*m_largePrizePanel);
        display.Setup(*sorted.cards[i]);
    }
    for (size_t i = 0; i < m_foldedCards.size(); ++i) {
        m_foldedCards[i]->SetActive(i < sorted.cards.size());
        if (i < sorted.cards.size()) {
            m_foldedCards[i]->SetupPrize(*sorted.cards[i]);
        }
    }
    UIEventMatchPrize::SetupAll(m_smallPrizes, sorted.lines);
}

void UIEventMatchTierFullEntry::SetTierRequirementLabel(PositionRange places) {
    m_places = places;
    m_tierRequirementLabel->SetText(
        places.last < std::max(places.first, 1) ? Localisation::Localise("EVENT_TIER_EVERYBODY_ELSE")
        : places.first == places.last
            ? Localisation::LocaliseFormat("EVENT_TIER_PLACE", places.first)
            : Localisation::LocaliseFormat("EVENT_TIER_RANGE",
                                           LocalText::Format("{0} - {1}", places.first, places.last)));
}

void UIEventMatchTierFullEntry::SetTierRequirementPercentage(float percentage) {
    m_tierNameLabel->SetText(Localisation::LocaliseFormat(
        m_tierIndex == 0 ? "EVENT_TIER_TOP_PERCENTILE_RANGE" : "EVENT_TIER_NEXT_PERCENTILE_RANGE",
        Localisation::LocaliseFormat("PERCENT", percentage)));
}

void UIEventMatchTierFullEntry::SetMinTicketsStatus(int ticketsMissing) {
    SetLocked(ticketsMissing >= 1);
    m_ticketsToUnlockText->Owner().SetActive(ticketsMissing >= 1);
    m_ticketsToUnlockText->SetText(Localisation::LocaliseFormat("BUTTON_PLAY_WITH_AMOUNT", ticketsMissing));
}

void UIEventMatchTierFullEntry::SetLocked(bool isLocked) {
    m_headerLockedPanel->SetActive(isLocked);
}

void UIEventMatchTierFullEntry::SetPlayersRank(bool isPlayers) {
    for (const Ref<SceneObject>& mark : m_yourRankObjects) {
        mark->SetActive(isPlayers);
    }
}

}  // namespace gridlane
