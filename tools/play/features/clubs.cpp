/*
 * Puts a player into a faction, brings the war map into the game without opening its screen, and
 * checks the game's map against the server's war. The two maps are matched by the coordinates of
 * their sectors, while the names on the tiles come from a sheet. The waits look up the state again
 * at each poll, so they follow a war that changes meanwhile. The map must have been fetched before
 * its sectors can be compared, and the drawing in letters uses the server's war alone.
 */
#include "tools/play/features/clubs.h"

#include <fmt/ranges.h>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/tables/clubs_sector_reference_list.h"
#include "foundation/events/event_router.h"
#include "server/clubs/club_member.h"
#include "server/clubs/wars.h"
#include "server/game_server.h"
#include "tools/play/comparison.h"
#include "tools/play/script.h"

namespace gridlane {

namespace {

ClubsManager& Clubs() {
    return *Game::ClubsManager();
}

// Compares one sector on both sides. The first test also makes sure that both sides agree on
// whether there is a battle, so the event's details are read only if the server has one, and a
// quiet sector needs no further test.
bool Agree(const ClubsWarMapSector& inGame, const War& war, const War::Sector& sector) {
    const Battle* battle = war.FindBattle(sector.eventId);
    if (inGame.m_ownerId != war_rules::FactionId(sector.owner) || inGame.m_eventId != sector.eventId ||
        inGame.m_isHQ != sector.isHQ || inGame.IsInCooldown() != war.Rests(sector) ||
        inGame.IsUnderAttack() != (battle != nullptr)) {
        return false;
    }
    const ClubEvent* event = inGame.m_clubEvent.get();
    return !battle || (event->m_attackerId == war_rules::FactionId(battle->ArmyOf(kAttackers).faction) &&
                       event->HasFinished() == battle->IsDecided() &&
                       event->GetDefenderPoints() == battle->ArmyOf(kDefenders).score &&
                       event->GetAttackerPoints() == battle->ArmyOf(kAttackers).score &&
                       inGame.TotalPlayerCount() == std::ssize(battle->Fighters()));
}

void SeeBattle(Journey& journey, const Arguments& given) {
    journey.WaitUntil("that battle is seen", [&] {
        const ClubsWarMapSector& sector = SectorNamed(given.Text(0));
        // The state is tested first, so the points are read only from the event of a contested
        // sector.
        return sector.m_currentState == ClubsWarMapSector::State::CONTESTED &&
               sector.m_clubEvent->GetAttackerPoints() >= given.Count(1);
    });
}

const ScriptStep s_steps[] = {
    {"give faction", "COUNT", "0 is red, 1 yellow, 2 blue",
     [](const Arguments& given) { return gifts::Faction(given.Count(0)); }},
    {"fetch war map", "", "without its screen", [](Journey& journey, const Arguments&) { FetchWarMap(journey); }},
    {"see battle", "SECTOR COUNT", "on the war map, where the attackers have at least so many points", &SeeBattle},
};

/// The game doesn't know the points before its first sync of the clubs.
const Comparison s_points(
    "faction points",
    [] {
        return Clubs().War().HasJoinedFaction() ? std::to_string(Clubs().GetClubEventPlayerFaction()->m_factionPoints)
                                                : "";
    },
    [](ServerPlayer& player) {
        // The server's side asks the game too. Until the game knows the faction, both texts are
        // empty and count as equal, even if the server has points already.
        return Clubs().War().HasJoinedFaction() ? std::to_string(ClubMember(player, Clock::UtcNow()).FactionPoints())
                                                : "";
    });

}  // namespace

Gift gifts::Faction(int faction) {
    return
        [faction](ServerPlayer& player, GameServer& server) { ClubMember(player, server.Now()).JoinFaction(faction); };
}

void FetchWarMap(Journey& journey) {
    // The map is requested only once the faction is known. The sync is left out if an earlier one
    // has brought it.
    if (!Clubs().War().HasJoinedFaction()) {
        Route(GameEventCode::Network_RequestFactionSync);
        journey.WaitUntil("the player's faction is known", [] { return Clubs().War().HasJoinedFaction(); });
    }
    Route(UIEventCode::ClubEvent_RequestShowWarMapScreen);
    journey.WaitUntil("the war map has come", [] {
        // Both conditions are needed: a request that has left the queue doesn't prove that the
        // socket for the map is connected.
        return !Clubs().IsRequestShowWarMapScreenInQueue() && Clubs().HasWarMapSocketBeenCreatedAndConnected();
    });
}

const ClubsWarMapSector& SectorNamed(const std::string& name) {
    for (const ClubsSectorReferenceData& row : DesignTable<ClubsSectorReferenceList>()->SectorReferenceDataList()) {
        if (row.m_displayText == name) {
            // The sheet only translates the name into coordinates; the sector itself belongs to
            // the game's war, and the caller gets a reference to it, not a copy.
            return *Clubs().War().GetWarMapSector(row.m_sectorX, row.m_sectorY);
        }
    }
    throw std::invalid_argument("There is no sector " + name);
}

void AgreeOnWarMap(Journey& journey) {
    journey.WaitUntil("the game's war map is the server's", [&] {
        // The war is fetched inside the condition, so each poll compares with the server's present
        // state.
        const War& war = CurrentWar(journey.Server());
        return std::ranges::all_of(war.Sectors(), [&](const War::Sector& sector) {
            return Agree(*Clubs().War().GetWarMapSector(sector.x, sector.y), war, sector);
        });
    });
}

std::string PictureOf(const War& war) {
    ClubsWarMapGeneratorData size;
    // A sector takes two columns, and odd rows are shifted by one to show the offset of the tiles.
    // The sector at x 3 stands in column 6 of row 2, but in column 7 of row 1. The highest column
    // used is 2 * width - 1, which fits into the row.
    std::vector<std::string> rows(size.height, std::string(2 * size.width + 1, ' '));
    for (const War::Sector& sector : war.Sectors()) {
        // The owner is the index into the letters, so it must be 0, 1 or 2: a headquarters of
        // owner 1 becomes "Y". A battle hides the owner's letter.
        rows[sector.y][2 * sector.x + sector.y % 2] =
            war.FindBattle(sector.eventId) ? '*' : (sector.isHQ ? "RYB" : "ryb")[sector.owner];
    }
    return fmt::format("{}\n", fmt::join(rows, "\n"));
}

}  // namespace gridlane
