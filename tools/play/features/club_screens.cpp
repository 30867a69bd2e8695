/*
 * Takes the scripted player through a club battle: from home to the war map, to a sector's page
 * and on to the choice of an opponent, after which the steps for events run the race and leave the
 * leaderboard. Each function expects the screen on which the one before it ended, so their order
 * is fixed. A sector is passed around as the name on its tile, which NameOf derives from its
 * coordinates, so the search for a sector, the gift of cars and the taps all mean the same one.
 */
#include "tools/play/features/club_screens.h"

#include "cards/card_record.h"
#include "features/clubs/tables/clubs_sector_reference_list.h"
#include "foundation/sheets/design_table.h"
#include "server/clubs/battle_kinds.h"
#include "server/clubs/wars.h"
#include "server/game_server.h"
#include "server/player_cards.h"
#include "tools/play/features/clubs.h"
#include "tools/play/features/events.h"
#include "tools/play/features/match.h"
#include "tools/play/script.h"

namespace gridlane {

namespace {

void PlayClubMatch(Journey& journey, const Arguments& given) {
    EnterClubs(journey);
    OpenBattle(journey, given.Text(0));
    JoinBattle(journey);
    RaceOpponent(journey);
    LeaveLeaderboard(journey);
}

/// Fights in any battle that can be joined, which depends on the state of the war.
void FightClubBattle(Journey& journey, const Arguments&) {
    constexpr int kFaction = 0;
    journey.Give(gifts::Faction(kFaction));
    journey.ReachHome();  // the war is only brought up to date when somebody looks
    // The sector is chosen before the cars are given, because its kind of battle decides which
    // cars are allowed.
    std::string sector = CalmBorderSector(journey.Server(), kFaction);
    journey.Give(gifts::CarsForSector(sector));
    journey.Restart();
    PlayClubMatch(journey, Arguments({sector}));
}

const ScriptStep s_steps[] = {
    {"give cars for", "SECTOR", "a garage of five for the battle there",
     [](const Arguments& given) { return gifts::CarsForSector(given.Text(0)); }},
    {"play club match", "SECTOR", "from home, as a member of a faction", &PlayClubMatch},
    {"fight club battle", "", "joins a faction, and plays the first match of a battle with the cars for it",
     &FightClubBattle},
};

}  // namespace

std::string NameOf(const War::Sector& sector) {
    return DesignTable<ClubsSectorReferenceList>()->GetSectorName(sector.x, sector.y);
}

Gift gifts::CarsForSector(std::string sector) {
    return [sector](ServerPlayer& player, GameServer& server) {
        EmptyGarage()(player, server);
        // The name must belong to a sector of the current war, because the result of the search is
        // used without a test.
        int kind = std::ranges::find(CurrentWar(server).Sectors(), sector, NameOf)->kind;
        MatchTerms terms = BattleKinds::At(kind).TermsOn(0, {});
        for (const auto& card :
             ComputerHands(terms.races, terms.maxHandRating, terms.requirements.get()).Choose(1, 1)) {
            // GiveCard gets only the car's data, so the upgrades of the chosen card are stored in
            // a second step.
            StoreUpgrades(*GiveCard(player, card->CardData(), server.Now()), *card);
        }
    };
}

std::string CalmBorderSector(GameServer& server, int faction) {
    const War& war = CurrentWar(server);
    return NameOf(*std::ranges::find_if(war.Sectors(), [&](const War::Sector& sector) {
        // The new GUID stands for a member who hasn't fought yet, so the answer depends on the
        // faction and the sector alone. At least one sector must meet both conditions, because the
        // result is dereferenced at once.
        return !war.FindBattle(sector.eventId) &&
               war.AccessTo(sector.eventId, GUID::Generate(), faction) == StartMatchResult::SUCCESS;
    }));
}

void EnterClubs(Journey& journey) {
    if (journey.Shows("HomeScreen")) {
        journey.Tap("Modes/Events");
    }
    journey.Tap("ClubTile");
}

void OpenBattle(Journey& journey, const std::string& sector) {
    journey.Tap("ClubsMapScreen/Tiles/" + sector);
    if (!journey.CanTap("EventInformationPanel/Go")) {  // a new map closes the panel of a sector where nobody fights
        journey.Tap("ClubsMapScreen/Tiles/" + sector);
    }
    journey.Tap("EventInformationPanel/Go");
    journey.See("QuickEventMatchScreen");
}

void JoinBattle(Journey& journey) {
    journey.Tap("QuickEventMatchScreen/PlayButton");
    FillHand(journey);
    journey.Tap("GoButton");
    journey.See("EventOpponentSkipScreen");
}

}  // namespace gridlane
