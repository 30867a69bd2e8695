/*
 * Shows the player's standing in their faction, and below it either the battle they have joined or
 * the list of sectors they can play. OnShow stores the battle's id and subscribes, and SetupUI
 * then rebuilds the whole panel for each of those events. The faction part and the battle part are
 * independent: if the standing can't be shown, the error is logged and the battle part is still
 * set up.
 */
#include "features/clubs/side_panels/ui_player_information_side_panel.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/plain_analytic.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/clubs_manager.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/local_text.h"

namespace gridlane {

DESCRIBED(UIPlayerInformationSidePanel)

namespace {

class InfoBoxViewedAnalytic : public PlainAnalytic {
public:
    explicit InfoBoxViewedAnalytic(const std::string& location)
        : PlainAnalytic("InfoBox.Viewed", {{"InfoBoxLocation", location}}) {}
};

}  // namespace

void UIPlayerInformationSidePanel::OnShow(const Param& eventId) {
    m_currentlyViewingEventId = eventId.ValueOr(GUID::Invalid);
    using enum GameEventCode;
    Listen({ClubEvent_Spawned, ClubEvent_Started, ClubEvent_Ended, ClubEvent_RefreshPlayableEventsList,
            UIEventCode::ClubEvent_RefreshUIClubsMapScreen},
           &UIPlayerInformationSidePanel::SetupUI);
    SetupUI();
}

void UIPlayerInformationSidePanel::SetupUI() {
    SetupFaction();
    std::shared_ptr<ClubEventDetail> detail = m_clubsManager->War().CreateClubEventDetail(m_currentlyViewingEventId);
    // The id stays the one given to OnShow. When that battle ends while the panel is open, the
    // next SetupUI finds it finished and changes to the list. An invalid id is meant to lead to
    // the list as well.
    bool isFighting = detail && !detail->clubEvent->HasFinished();
    m_joinedEvent->SetActive(isFighting);
    m_playableEvents->SetActive(!isFighting);
    if (isFighting) {
        m_joinedEventName->SetText(
            club_looks::SectorTitle(detail->clubEvent->m_defenderId, detail->sectorX, detail->sectorY));
        m_joinedEventInformationPreview->Show(detail->clubEvent);
    } else {
        SetupForListOfEvents();
    }
}

void UIPlayerInformationSidePanel::SetupFaction() {
    auto logError = [this](const std::string& text) {
        DebugUtils::LogError(this, "[UIPlayerInformationSidePanel]::OnShow - " + text, "SetupUI");
    };
    // This check comes before the standing is dereferenced. All three checks also come before the
    // first widget is written, so after an error the pictures and texts keep what they had, rather
    // than mixing old and new values.
    if (!m_clubsManager->War().HasJoinedFaction()) {
        return logError(
            "clubEventPlayerFaction is null or not valid. Did we get the data from the server or has the player joined "
            "a faction");
    }
    const ClubEventPlayerFaction& standing = *m_clubsManager->GetClubEventPlayerFaction();
    const ClubData* look = DesignTable<ClubDataList>()->FindClubData(standing.m_factionGuid);
    if (!look) {
        return logError("Club Data is null. Is this in the club data list?");
    }
    // The rank isn't stored with the standing but worked out from the faction points, by testing
    // them against the criteria of the event ranks.
    const ClubRewardCriteria* rank =
        m_clubsManager->CriteriaList(ClubRewardList::EventRank).TestCriteria(standing.m_factionPoints);
    if (!rank) {
        return logError(Format("Couldn't find a rank criteria for number of faction points: {0} HOW!?!?!?!?!",
                               standing.m_factionPoints));
    }

    club_looks::ShowPicture(*m_teamSymbol, look->m_symbol);
    club_looks::Tint(*m_teamColourGradient, look->m_id);
    m_teamName->SetText(look->ClubName());
    m_playerLevel->SetText(rank->RankName());
    m_playerLevel->SetColor(rank->m_primaryColour);
    m_totalXp->SetText(LocalText::Number(standing.m_factionPoints));
    // Shows today's points against the daily cap from the war's config: 40 points with a cap of
    // 500 give "40/500". The total above has no such limit in its text.
    m_todaysXp->SetText(LocalText::Format("{0}/{1}", standing.PointsOfToday(),
                                          m_clubsManager->War().Config()->ClubEventsDailyFactionPointsCap));
}

void UIPlayerInformationSidePanel::SetupForListOfEvents() {
    std::vector<std::shared_ptr<ClubsWarMapSector>> sectors = m_clubsManager->War().GetPlayableWarMapSectorList();
    // The list must be asked whether it is empty before it is moved into the grid on the next
    // line.
    m_noPlayableEventsHint->SetActive(sectors.empty());
    m_playableEventsGrid->Show(std::move(sectors));
}

void UIPlayerInformationSidePanel::OnInformationButton() {
    if (m_tutorialManager->IsStoryCompleted(TutorialStory::ClubsOnboarding)) {
        Route(UIEventCode::Tutorial_ForceReshowCompletedStory, TutorialStory::ClubsOnboarding);
        // Only a repeated viewing is reported here. The branch below, for a story that isn't
        // completed yet, sends no such analytic.
        Route(AnalyticsEventCode::Generic_Event, std::make_shared<InfoBoxViewedAnalytic>("Clubs"));
    } else {
        Route(UIEventCode::Tutorial_StartStoryConditionalImmediate, TutorialStory::ClubsOnboarding);
    }
}

}  // namespace gridlane
