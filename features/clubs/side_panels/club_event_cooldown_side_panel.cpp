/*
 * Counts down the rest of a sector after its battle. OnShow keeps the tile and fills in what stays
 * the same, while UpdateCallback renews the time and the clock and leaves the panel when the rest
 * is over. Both work on m_mapTile.
 */
#include "features/clubs/side_panels/club_event_cooldown_side_panel.h"

#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/clubs/club_looks.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

DESCRIBED(ClubEventCooldownSidePanel)

std::string ClubEventCooldownSidePanel::TimeText(TimeSpan left) {
    // The hours aren't split into days, while minutes and seconds wrap at 60: 93784 seconds give
    // 26h 3m 4s. Fractions of a second are dropped.
    auto seconds = static_cast<int>(left.TotalSeconds());
    return Format("{0}h {1}m {2}s", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

void ClubEventCooldownSidePanel::OnShow(const Param& tile) {
    m_mapTile = tile.As<UIClubsMapTile>();
    if (!m_mapTile->SectorData()) {
        DebugUtils::LogError(this,
                             "ClubEventCooldownSidePanel::OnShow() - Passed a UIClubsMapTile instance which doesn't "
                             "have a reference to it's own Data Object!");
        return;
    }
    GUID owner = m_mapTile->OwnerId();
    m_sectorName->SetText(club_looks::SectorTitle(owner, m_mapTile->X(), m_mapTile->Y()));
    m_eventNameText->SetText(m_mapTile->SectorData()->m_lastEventName);
    club_looks::Tint(*m_teamColourTopGradient, owner);
    club_looks::Tint(*m_mapTileMainImage, owner);
    club_looks::ShowPicture(*m_teamSymbol, club_looks::Of(owner).m_symbol);
    m_teamSymbolAnimator->Play(m_mapTile->MarkCooldownClubAnimationAsSeen() ? "PlayFullAnim" : "PlayIdleAnim");
    // Fills in the time at once, so that the panel doesn't appear with an old one.
    UpdateCallback();
}

void ClubEventCooldownSidePanel::UpdateCallback() {
    // There is no tile before the first OnShow.
    if (!m_mapTile) {
        return;
    }
    if (m_mapTile->IsInCooldown()) {
        m_timeRemainingText->SetText(TimeText(m_mapTile->SectorData()->m_coolDownEndTime - Game::ServerTime()));
        m_clock->SetTimerProgress(m_mapTile->CooldownProgress());
    } else if (m_mapTile->IsPlayable()) {
        // The sector has a battle again, so the panel for that event is requested. A sector that
        // is neither resting nor playable leads back instead.
        Route(UIEventCode::ClubEvent_RequestViewEventInformationSidePanel, m_mapTile->EventId());
    } else {
        OnBackButtonClicked();
    }
}

}  // namespace gridlane
