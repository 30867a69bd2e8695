/*
 * Shows the clubs tile and opens the clubs from it. Setup compares the player's level and trophies
 * with the war's config once and keeps the answer in m_isAvailable, which decides the look and,
 * later, what a click does. A player who has since reached the limits needs another Setup to
 * unlock the tile.
 */
#include "features/clubs/factions/ui_club_event.h"

#include "contracts/game/game_event_code.h"
#include "contracts/player/i_player_level_service.h"
#include "engine/view/look.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/tables/club_data_list.h"
#include "foundation/sheets/design_table.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UIClubEvent)

void UIClubEvent::Setup() {
    const ClubEventConfig& config = m_clubsManager->War().Config().value();
    m_isAvailable = config.Admits(m_playerLevelService->Level(), m_playerLevelService->EloScore());
    m_clubEventImage->Setup("clubs/Battle", ScreenImageFlags::Panel);
    // Zero leaves the picture in colour and 1 greys it.
    m_clubEventImage->SetMaterialFloatPropertyAsInstance("_EffectAmount", m_isAvailable ? 0 : 1);
    m_lock->SetActive(!m_isAvailable);
    // Null for a player without a faction, who gets the general text and the required level
    // instead.
    const ClubData* faction = DesignTable<ClubDataList>()->FindClubData(m_clubsManager->PlayerFactionId());
    m_about->SetText(faction ? Localisation::LocaliseFormat("CLUB_TILE_MEMBER", faction->ClubName())
                             : Localisation::Localise("CLUB_TILE_ABOUT"));
    m_minRQ->Owner().SetActive(!faction);  // a member has long reached it
    m_minRQ->SetText(Localisation::LocaliseFormat("EVENT_MIN_LEVEL", config.ClubEventUnlockMinRQ));
    m_minRQ->SetColor(m_isAvailable ? Look::kQuiet : Look::kCareful);
    // A limit of 0 asks for nothing, so its line is hidden.
    m_minTrophies->Owner().SetActive(config.ClubEventUnlockMinTrophyScore > 0);
    m_minTrophies->SetText(Localisation::LocaliseFormat("EVENT_MIN_TROPHIES", config.ClubEventUnlockMinTrophyScore));
}

void UIClubEvent::Clear() {
    m_clubEventImage->UnRegister();
}

void UIClubEvent::OnClicked() {
    if (m_isAvailable) {
        Route(GameEventCode::GameMode_RequestEnterGameMode, m_clubsManager->GameModeEnum());
    } else {
        PlaySound(SoundClipName::ButtonGoLocked);
    }
}

}  // namespace gridlane
