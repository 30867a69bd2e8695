/*
 * Fills the war map screen and keeps it in step with the clubs' manager. RefreshUI creates the
 * tiles on its first run, refreshes them and rebuilds the headquarters icons;
 * UpdateAllTilesAndVSIcons is the lighter path for events that change only the sectors. Both end
 * by recounting each faction's sectors. Until the first RefreshUI the tile list is empty, so the
 * lighter path does nothing.
 */
#include "features/clubs/map_screen/ui_clubs_map_screen.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/input.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/clubs_manager.h"
#include "features/events/list/ui_pick_event_match_screen.h"

namespace gridlane {

DESCRIBED(UIClubsMapScreen)

void UIClubsMapScreen::AwakeCallback() {
    ScreenBase::AwakeCallback();
    // It listens to these also beneath other screens. So a tile still knows who fought there when the player comes back
    // to see the result.
    Listen({GameEventCode::ClubEvent_Started, GameEventCode::ClubEvent_Ended},
           &UIClubsMapScreen::UpdateAllTilesAndVSIcons)
        .SetKeep(true);
    Listen({UIEventCode::ClubEvent_CurrentlyViewing}, &UIClubsMapScreen::OnCurrentlyViewing).SetKeep(true);
}

void UIClubsMapScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
    m_prevScreen = m_screenManager->Get<UIPickEventMatchScreen>();
    RefreshUI();
}

void UIClubsMapScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({GameEventCode::ClubEvent_Spawned, UIEventCode::ClubEvent_RefreshUIClubsMapScreen},
           &UIClubsMapScreen::UpdateAllTilesAndVSIcons);
    // A new season needs the full rebuild, since the lighter update leaves the headquarters icons
    // on their old tiles.
    Listen({GameEventCode::ClubEvent_NewSeasonStarted}, &UIClubsMapScreen::RefreshUI);
}

void UIClubsMapScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    if (!m_clubsManager->IsEntered()) {  // the player comes from the achievements, whose "go" button leaves every mode
        Route(GameEventCode::GameMode_RequestEnterGameMode, m_clubsManager->GameModeEnum());
    }
    Input::SetMultiTouch(true);
    UpdateAllTilesAndVSIcons();
    if (!m_tutorialManager->IsStoryCompleted(TutorialStory::ClubsOnboarding)) {
        Route(AnalyticsEventCode::Onboarding_Clubs);
    }
}

void UIClubsMapScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    // Undoes the switch made in OnHasTransitionedIn, because the setting isn't tied to this
    // screen.
    Input::SetMultiTouch(false);
}

/// The map is blocked only while a tutorial explains it. If the tutorial never starts, the player isn't locked out.
void UIClubsMapScreen::UpdateCallback() {
    ScreenBase::UpdateCallback();
    m_onboardingInputBlocker->SetActive(m_clubsManager->IsClubTutorialShown());
}

void UIClubsMapScreen::RefreshUI() {
    if (m_tiles.empty()) {  // created late, because most runs of the game never show the map
        m_tiles = m_generator->MakeTiles();
    }
    // The exchange empties the list before the icons are destroyed, so the recount inside the
    // update below can't reach a destroyed one.
    for (const Ref<UIClubsWarMapHQIcon>& icon : std::exchange(m_hqIcons, {})) {
        icon->Owner().Destroy();
    }
    // Must run before the loop, because IsHQ and OwnerId read the sector that Refresh assigns.
    UpdateAllTilesAndVSIcons();
    for (const Ref<UIClubsMapTile>& tile : m_tiles) {
        if (tile->IsHQ()) {
            m_hqIcons.push_back(m_hqIconTemplate->Instantiate(&tile->Owner()).Find<UIClubsWarMapHQIcon>());
            m_hqIcons.back()->SetOwner(tile->OwnerId());
        }
    }
    // The recount inside the update above ran without icons, so the new ones still need their
    // numbers.
    CalculateSectorCountForAllHqIcons();
}

void UIClubsMapScreen::UpdateAllTilesAndVSIcons() {
    for (const Ref<UIClubsMapTile>& tile : m_tiles) {
        tile->Refresh(*m_clubsManager->War().WarMap());
    }
    CalculateSectorCountForAllHqIcons();
}

void UIClubsMapScreen::CalculateSectorCountForAllHqIcons() {
    for (const Ref<UIClubsWarMapHQIcon>& icon : m_hqIcons) {
        // Counts each tile with the icon's owner, the headquarters itself included.
        auto isOwn = [&](const Ref<UIClubsMapTile>& tile) { return tile->OwnerId() == icon->OwnerID(); };
        icon->SetSectorCount(static_cast<int>(std::ranges::count_if(m_tiles, isOwn)));
    }
}

Ref<UIClubsMapTile> UIClubsMapScreen::GetTile(const GUID& eventId) const {
    auto found = std::ranges::find_if(m_tiles, [&](const auto& tile) { return tile->EventId() == eventId; });
    // A tile without a sector reports the invalid GUID, so an invalid id would otherwise match it.
    return eventId.IsValid() && found != m_tiles.end() ? *found : nullptr;
}

void UIClubsMapScreen::OnCurrentlyViewing(GUID eventId) {
    Ref<UIClubsMapTile> viewed = GetTile(eventId);
    for (const Ref<UIClubsMapTile>& tile : m_tiles) {
        // If no tile has the event, viewed is null and each highlight goes out.
        tile->SetSectorHighlightActive(tile == viewed);
    }
}

}  // namespace gridlane
