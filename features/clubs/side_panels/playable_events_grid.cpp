/*
 * Lists the sectors with events that the player can look at, the most pressing first. Show sorts
 * the sectors and wraps them as the grid's data; each entry then draws its sector when it comes on
 * screen, and its button passes the event's id on if the player may take part.
 */
#include "features/clubs/side_panels/playable_events_grid.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/tables/clubs_event_fullness_list.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/letter_case.h"

namespace gridlane {

DESCRIBED(UIPlayerInformationSidePanelPlayableEventsGrid)
DESCRIBED(UIPlayerInformationSidePanelPlayableEventsGridEntry)

void UIPlayerInformationSidePanelPlayableEventsGrid::Show(std::vector<std::shared_ptr<ClubsWarMapSector>> sectors) {
    // Pairs compare by their first part, so a sector under attack with 2 players comes before a
    // quiet one with 9. The player count decides within each group, and equal sectors keep the
    // order in which they came.
    std::ranges::stable_sort(sectors, std::greater(), [](const auto& sector) {
        return std::pair(sector->IsUnderAttack(), sector->TotalPlayerCount());
    });
    m_sectors.clear();
    for (const std::shared_ptr<ClubsWarMapSector>& sector : sectors) {
        m_sectors.push_back(Param::Of(*sector));
    }
    if (HasBeenPopulated()) {
        DetectGridChanges(false);
    }
}

void UIPlayerInformationSidePanelPlayableEventsGridEntry::IsOnscreenCallback() {
    const ClubsWarMapSector& sector = *m_dataObject.As<ClubsWarMapSector>();
    auto nameOf = [](const GUID& faction) { return ToUpper(club_looks::Of(faction).ClubName()); };
    club_looks::Tint(*m_sidebarImage, sector.m_ownerId);
    m_eventNameLabel->SetText(club_looks::SectorTitle(sector.m_ownerId, sector.m_x, sector.m_y));
    m_factionsParticipatingLabel->SetText(sector.IsUnderAttack()
                                              ? nameOf(sector.m_ownerId) + " vs " + nameOf(sector.AttackerId())
                                              : sector.m_clubEvent->Name());
    // There is a bucket for each of the two sides: a size of 10 gives 20 places, and 5 players
    // fill 0.25 of them. The minimum of 1 below prevents a division by zero.
    int places = 2 * sector.BucketSize();
    float fullness = static_cast<float>(sector.TotalPlayerCount()) / std::max(places, 1);
    m_quantityOfPlayersImage->Owner().SetActive(sector.IsUnderAttack());
    m_quantityOfPlayersImage->SetColor(DesignTable<ClubsEventFullnessList>()->GetColorFromPercentage(fullness));
    m_numberOfPlayersLabel->SetText(Format("{0}/{1}", sector.TotalPlayerCount(), places));
}

void UIPlayerInformationSidePanelPlayableEventsGridEntry::OnGoToEventScreenButtonClicked() {
    GUID eventId = m_dataObject.As<ClubsWarMapSector>()->m_eventId;
    // Asked at the moment of the press, since the entry may have been drawn a while ago. If the
    // answer is no, nothing happens.
    if (m_clubsManager->War().CalculateCanPlayClubEvent(eventId)) {
        Route(UIEventCode::ClubEvent_OnTileClicked, eventId);
    }
}

}  // namespace gridlane
