/*
 * Draws a card's remaining races as a count and a bar, with the wait for the next one and the cost
 * of a service. Setup stores the record and draws at once, then UpdateCallback redraws about once
 * a second. Other code can ask for the same price that the label shows.
 */
#include "features/card_care/information/ui_card_service_button.h"

#include "cards/card_record.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/game/game.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/onboarding/tutorial_story.h"
#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "features/card_care/price_text.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(UICardServiceButton)

void UICardServiceButton::Setup(std::shared_ptr<CardRecord> cardRecord) {
    m_cardRecord = std::move(cardRecord);
    Show();
}

// While the first service story is running, a default CurrencyAmount replaces the record's cost.
CurrencyAmount UICardServiceButton::Price() const {
    return m_tutorialManager->IsStoryStarted(TutorialStory::FirstServiceCard) ? CurrencyAmount()
                                                                              : m_cardRecord->GetServiceCostData();
}

void UICardServiceButton::UpdateCallback() {
    // Updates can arrive before Setup, when there is no record to draw.
    if (m_cardRecord && Clock::UnscaledTime() >= m_nextServiceButtonCheck) {
        Show();
    }
}

void UICardServiceButton::Show() {
    m_nextServiceButtonCheck = Clock::UnscaledTime() + 1;
    // At least 1, because the bar's width is divided by it. The count is capped to match: with an
    // interval of 5, a record of 2 shows "2/5" and fills 0.4 of the bar, and a record of 7 shows
    // "5/5".
    int allRaces = std::max(m_cardRecord->CardData().ServiceInterval(), 1);
    int races = std::min(m_cardRecord->ServiceInterval(), allRaces);
    m_totalRacesLabel->SetText(Format("{0}/{1}", races, allRaces));
    m_racesBar->SetAnchors({0, 0}, {static_cast<float>(races) / static_cast<float>(allRaces), 1});

    TimeSpan untilNextRace = m_cardRecord->ServiceCompletesAtDateTime() - Game::ServerTime();
    m_nextRaceTimeLabel->SetText(races < allRaces ? Localisation::Localise("NEXT_RACE_IN") + " " +
                                                        TimeUtils::BuildTimeText(untilNextRace)
                                                  : Localisation::Localise("CARE_READY_TO_RACE"));

    m_button->Owner().SetActive(races == 0);
    m_replenishCostLabel->SetText(PriceText(Price()));
}

}  // namespace gridlane
