/*
 * Fills the panel for one battle and keeps it current while it is open. OnShow stores the id and
 * subscribes; game events and map refreshes then look the battle up again by that id instead of
 * relying on the record found earlier. If the battle is over or can't be found,
 * OnBackButtonClicked closes the panel and asks for the player's own.
 */
#include "features/clubs/side_panels/ui_event_information_side_panel.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/clubs_manager.h"
#include "foundation/text/letter_case.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIEventInformationSidePanel)

void UIEventInformationSidePanel::OnShow(const Param& eventId) {
    m_currentlyViewingEventId = eventId.ValueOr(GUID::Invalid);
    using enum GameEventCode;
    Listen({ClubEvent_Started, ClubEvent_Spawned, ClubEvent_Ended}, &UIEventInformationSidePanel::OnClubEventChanged);
    Listen({UIEventCode::ClubEvent_RefreshUIClubsMapScreen}, &UIEventInformationSidePanel::OnMapRefreshed);
    Listen({UIEventCode::CountdownTimer_Finished}, &UIEventInformationSidePanel::OnCountdownFinished);
    // This comes after the Listen calls because it may close the panel at once, and Hide then
    // drops the new subscriptions. Listening afterwards would leave a hidden panel subscribed.
    OnClubEventChanged();
}

/// Called for the changes of all sectors, because any of them may put this one out of the player's reach.
void UIEventInformationSidePanel::OnClubEventChanged() {
    m_clubEventDetail = m_clubsManager->War().CreateClubEventDetail(m_currentlyViewingEventId);
    if (m_clubEventDetail && !m_clubEventDetail->clubEvent->HasFinished()) {
        SetupUI();
    } else {
        OnBackButtonClicked();
    }
}

/// Where nobody fights, there may be nothing to fight for any more: the season is nearly over, or a new one has begun.
void UIEventInformationSidePanel::OnMapRefreshed() {
    // This is stricter than OnClubEventChanged, which leaves a sector without an attack open and
    // shows the dormant hint. After a map refresh such a sector closes the panel.
    std::shared_ptr<ClubEvent> event = m_clubsManager->War().GetClubEvent(m_currentlyViewingEventId);
    if (event && event->IsUnderAttack()) {
        OnClubEventChanged();
    } else {
        OnBackButtonClicked();
    }
}

void UIEventInformationSidePanel::OnCountdownFinished(UICountdownTimer& timer) {
    if (&timer == m_eventUICountdownTimer) {
        OnBackButtonClicked();
    }
}

void UIEventInformationSidePanel::SetupUI() {
    const ClubEventDetail& detail = *m_clubEventDetail;
    const ClubEvent& event = *detail.clubEvent;
    m_eventName->SetText(club_looks::SectorTitle(event.m_defenderId, detail.sectorX, detail.sectorY));
    m_eventSubName->SetText(ToUpper(event.Name()));
    club_looks::Tint(*m_teamColourGradient, detail.playersFactionId);
    club_looks::ShowPicture(*m_defenderSymbol, club_looks::Of(event.m_defenderId).m_symbol);
    m_rules->Setup(event.Data());

    bool isFought = event.IsUnderAttack();
    isFought ? m_eventInformationPreview->Show(detail.clubEvent) : m_eventInformationPreview->Hide();
    m_eventUICountdownTimer->Owner().SetActive(isFought);
    m_eventUICountdownTimer->DoUpdate = isFought;
    m_dormantHint->SetActive(!isFought);
    bool defends = event.m_defenderId == detail.playersFactionId;
    // Being able to play is tested before the side. A player whose faction defends but who can't
    // play this battle sees CLUB_WATCH; if they can play it, they see CLUB_DEFEND, and CLUB_ATTACK
    // when another faction defends.
    m_goButtonText->SetText(Localisation::Localise(!detail.canBePlayedByLocalPlayer ? "CLUB_WATCH"
                                                   : defends                        ? "CLUB_DEFEND"
                                                                                    : "CLUB_ATTACK"));
    // Sets the remaining time now, so that the text of the battle shown before doesn't stay until
    // the next update.
    UpdateCallback();
}

void UIEventInformationSidePanel::UpdateCallback() {
    // There is no detail before the first OnShow, or after a lookup that found nothing.
    if (m_clubEventDetail) {
        m_eventUICountdownTimer->UpdateCountdownText(Game::ServerTime(),
                                                     m_clubEventDetail->clubEvent->Data().m_endDateTime);
    }
}

}  // namespace gridlane
