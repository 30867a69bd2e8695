/*
 * Keeps the banners over a card face in step with the card's state and, once asked, with the time
 * that is left. Follow ties the banners to a face and stops the countdown of the card before it;
 * StartCountdown writes the first time and so starts the clock. From then on the frame update
 * checks the states each frame but rewrites the time only about once a second. Follow must come
 * first, and the face must hold a card when StartCountdown is called, because the time is read
 * from that card unchecked.
 */
#include "ui/cards/faces/ui_card_banners.h"

#include "cards/card_record.h"
#include "cards/new_car_time.h"
#include "contracts/game/game.h"
#include "engine/program/clock.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UICardBanners)

namespace {

/// Days and hours are enough, and so are hours and minutes. On a narrow banner the line breaks before the time, and not
/// within it.
std::string TimeUntil(DateTime end) {
    // An end that has already passed is shown as one second left, never as zero or a negative
    // time.
    std::string time;
    TimeUtils::BuildDynamicLocalisedTimeText(time, std::max(end - Game::ServerTime(), TimeSpan::FromSeconds(1)));
    // The search ends because the bytes of the no-break space never match a plain space.
    for (size_t space = time.find(' '); space != time.npos; space = time.find(' ')) {
        time.replace(space, 1, "\u00A0");
    }
    return time;
}

}  // namespace

void UICardBanners::Follow(const UICard& face) {
    m_face = &face;
    m_nextTimeLabelUpdate.reset();
    m_serviceLabel->SetText(Localisation::Localise("CARD_FACE_SERVICE"));
    m_fusingLabel->SetText(Localisation::Localise("CARD_FACE_FUSING"));
    ShowStates();
}

void UICardBanners::StartCountdown() {
    UpdateTimeLabels();
    ShowStates();
}

void UICardBanners::UpdateCallback() {
    UIElement::UpdateCallback();
    if (!m_face) {
        return;
    }
    ShowStates();
    if (m_face->CardRecord() && m_nextTimeLabelUpdate && Clock::UnscaledTime() > *m_nextTimeLabelUpdate) {
        UpdateTimeLabels();
    }
}

void UICardBanners::ShowStates() {
    // This banner waits for the countdown because, unlike the other two, Follow gives it no text
    // to show before that.
    m_holdingRoot->SetActive(m_face->IsHoldingCard() && m_nextTimeLabelUpdate &&
                             m_face->CardRecord()->DateTime() < kUntilThePlayerDecides);
    m_serviceRoot->SetActive(m_face->IsServiceCard() && !m_face->IsStockCard());
    m_fusingRoot->SetActive(m_face->IsFusingCard() && !m_face->IsStockCard());
}

void UICardBanners::UpdateTimeLabels() {
    const CardRecord& card = *m_face->CardRecord();
    // Only one label is written in each pass: holding goes before fusing, and fusing before
    // service.
    if (m_face->IsHoldingCard()) {
        std::string time = TimeUntil(card.DateTime());
        m_holdingLabel->SetText(
            m_holdingLabelFormat.empty() ? time : Localisation::LocaliseFormat(m_holdingLabelFormat, time));
    } else if (card.FuseRequested()) {
        m_fusingLabel->SetText(
            Localisation::LocaliseFormat("CARD_FUSING_TIME", TimeUntil(card.FuseCompletesAtDateTime())));
    } else if (card.RequiresService()) {
        m_serviceLabel->SetText(TimeUntil(card.ServiceCompletesAtDateTime()));
    }
    m_nextTimeLabelUpdate = Clock::UnscaledTime() + 1;
}

}  // namespace gridlane
