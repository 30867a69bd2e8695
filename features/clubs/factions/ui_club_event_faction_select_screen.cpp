/*
 * Lets the player pick a faction and passes the choice to the ClubEventsController that came with
 * the screen's parameter. A press on a button stores that button and opens the popup. The popup's
 * events don't say which faction is meant, so the join handler reads it from the stored button,
 * and cancelling clears it.
 */
#include "features/clubs/factions/ui_club_event_faction_select_screen.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/clubs/club_events_controller.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/clubs_manager.h"
#include "features/events/list/ui_pick_event_match_screen.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

DESCRIBED(UIClubEventFactionSelectScreen)

void UIClubEventFactionSelectScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
    // The back button leads to the list of events, as it does from the map. The player may have come here from a goal
    // or a link, whose screen is gone.
    m_prevScreen = m_screenManager->Get<UIPickEventMatchScreen>();
    m_factionSelectionInfoPopup->ClosePopup();
    m_selectedFactionButton = nullptr;
    // Buttons and rows of the sheet are paired by position, and at() throws if there are more
    // buttons than rows. A faction that isn't joinable keeps its button, but greyed.
    for (size_t row = 0; const Ref<UIClubsFactionSelectButton>& button : m_buttons) {
        const ClubData& faction = DesignTable<ClubDataList>()->Clubs().at(row++);
        bool isListed = std::ranges::count(m_clubsManager->AllJoinableClubEventFactions(), faction.m_id,
                                           &ClubEventFaction::m_guid) > 0;
        button->Setup(faction, isListed);
    }
    m_controller = parameter.Share<ClubEventsController>();
}

void UIClubEventFactionSelectScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::ClubEventSelect_JoinFaction}, &UIClubEventFactionSelectScreen::Event_JoinFaction);
    Listen({UIEventCode::ClubEventSelect_CancelJoinFaction}, &UIClubEventFactionSelectScreen::Event_CancelJoinFaction);
}

void UIClubEventFactionSelectScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    Route(AnalyticsEventCode::Onboarding_ChooseStart);
}

void UIClubEventFactionSelectScreen::RearrangeButtonPositions() {
    // Half a button plus the padding. With a width of 300 and a padding of 20 the centres go to
    // -170 and 170, which leaves a gap of 40.
    float offset = m_buttons.front()->Owner().GetRect()->Size().x / 2 + m_buttonPadding;
    for (int placed = 0; const Ref<UIClubsFactionSelectButton>& button : m_buttons) {
        // Setup decides what is interactable, so this needs a refreshed screen. A third such
        // button stays where it is.
        if (button->IsInteractable() && placed < 2) {
            RectTransform& rect = *button->Owner().GetRect();
            // A position places the pivot, not the centre. With a width of 300 and a pivot of 0,
            // toMiddle is -150: the left edge goes to -320 and the centre to -170.
            float toMiddle = (rect.Pivot().x - 0.5f) * rect.Size().x;
            rect.SetLocalPosition({(placed++ == 0 ? -offset : offset) + toMiddle, rect.LocalPosition().y, 0});
        }
    }
}

void UIClubEventFactionSelectScreen::OnShowFactionInfoPopup(int button) {
    m_selectedFactionButton = m_buttons.at(button);
    m_factionSelectionInfoPopup->ShowPopup(m_selectedFactionButton->Faction());
}

void UIClubEventFactionSelectScreen::Event_JoinFaction() {
    if (m_controller && m_selectedFactionButton) {
        m_controller->OnFactionChosen(m_selectedFactionButton->Faction().m_id);
    }
}

}  // namespace gridlane
