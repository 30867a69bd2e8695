/*
 * Turns the state of a war into the records that the game reads, in the reader's language where
 * names occur. Everything assembles the full picture: first what the reader can claim from the
 * seasons they fought in, then their place in the current season and in a running battle, and last
 * the map with its events and balances. The smaller functions describe one sector, battle or
 * fighter, and Everything shares several of them. The war itself is only read here and isn't
 * advanced, so a caller who wants the present state must have brought it up to date first.
 */
#include "server/clubs/war_reports.h"

#include "features/clubs/records/club_season.h"
#include "platform/time/date_time_json.h"
#include "server/clubs/battle_kinds.h"
#include "server/clubs/club_member.h"
#include "server/clubs/wars.h"
#include "server/computer_players.h"
#include "server/game_server.h"
#include "server/player_language.h"

namespace gridlane {

using namespace war_rules;

namespace {

const std::string& NameOf(int kind, ServerPlayer& reader) {
    return InLanguageOf(reader, BattleKinds::At(kind).name, BattleKinds::At(kind).germanName);
}

// Builds a fresh cell for the map. An owner of kNoFaction becomes the invalid id, and a sector
// that has seen no battle yet, with lastKind at -1, gets an empty name instead of a lookup in the
// table of kinds.
ClubsWarMapSector Describe(const War& war, const War::Sector& sector, ServerPlayer& reader) {
    ClubsWarMapSector told(sector.x, sector.y);
    told.m_factionSeasonId = war.Season().id;
    told.m_eventId = sector.eventId;
    told.m_ownerId = FactionId(sector.owner);
    told.m_isHQ = sector.isHQ;
    told.m_lastEventName = sector.lastKind < 0 ? "" : NameOf(sector.lastKind, reader);
    told.m_isInCooldown = war.Rests(sector);
    // The dates are set only during a rest, because lastBattleEnd isn't known before the rest
    // begins and starts out as -1.
    if (told.m_isInCooldown) {
        // The rest is dated from the battle's end, because the game shows it only once its own clock says that it has
        // begun.
        told.m_coolDownStartTime = war.TimeAt(sector.lastBattleEnd);
        // This is 307 seconds after the battle's end: 3 until the sector is taken, 4 more until it
        // rests, and 300 of rest. A battle that ended at 1000 gives 1307.
        told.m_coolDownEndTime = war.TimeAt(sector.lastBattleEnd + kUntilRestIsOver);
    }
    return told;
}

// A sector's event is reported even when nobody fights there. Without a battle it is REGISTERING,
// has no attacker and carries the dormant dates. With one it is RUNNING, then FINISHED from the
// moment the battle is decided until the sector begins to rest, when FindBattle no longer finds
// it.
Json EventOf(const War& war, const War::Sector& sector, ServerPlayer& reader) {
    using enum ClubEvent::EventState;
    const BattleKind& kind = BattleKinds::At(sector.kind);
    const Battle* battle = war.FindBattle(sector.eventId);
    return {{"id", sector.eventId},
            {"version", 1},
            {"name", NameOf(sector.kind, reader)},
            {"seasonId", war.Season().id},
            {"defenderId", FactionId(sector.owner)},
            {"attackerId", FactionId(battle ? battle->ArmyOf(kAttackers).faction : kNoFaction)},
            {"state", !battle               ? REGISTERING
                      : battle->IsDecided() ? FINISHED
                                            : RUNNING},
            {"startDateTime", battle ? war.TimeAt(battle->Start()) : ClubEvent::DORMANT_EVENT_DATETIME},
            {"endDateTime", battle ? war.TimeAt(battle->End()) : ClubEvent::DORMANT_EVENT_DATETIME},
            {"prizesAwarded", false},
            {"bucketSize", 2 * kPlacesOfASide},
            {"eligibilityCardGroupIds", kind.groups},
            {"eligibilityCardGroupCardsRequired", kind.cardsRequired},
            {"maxHQ", kind.limit},
            {"eventBonusPointMultiplier", 100},
            {"eventCardPackId", kind.pack},
            {"challengeSetIds", kind.trackSets}};
}

void AddMap(FullSyncMessage& sync, const War& war, ServerPlayer& reader) {
    ClubsWarMap map;
    // Describe sets the season only in cells that the war lists, and the empty centre isn't among
    // them. Stamping each cell first covers whatever the next loop doesn't replace.
    for (const std::shared_ptr<ClubsWarMapSector>& cell : map.Sectors()) {
        cell->m_factionSeasonId = war.Season().id;
    }
    for (const War::Sector& sector : war.Sectors()) {
        *map.GetSector(sector.x, sector.y) = Describe(war, sector, reader);
        // A headquarters can't be attacked and has no event id, so it appears on the map but not
        // among the events.
        if (!sector.isHQ) {
            sync.currentSeasonClubEvents.push_back(EventOf(war, sector, reader));
        }
        if (const Battle* battle = war.FindBattle(sector.eventId)) {
            sync.balanceOfPower.push_back(war_reports::BalanceOf(*battle));
        }
    }
    sync.map = map.ToJson();
}

// Adds a row for each unclaimed result of one season, and one for the season itself if its reward
// is still open. Claimed rewards are forgotten by the war, so they drop out without a check here.
void AddWhatIsOwed(FullSyncMessage& sync, const War& war, const ClubMember& member, ServerPlayer& reader) {
    // A result keeps the winning faction but not the person's own, so that comes from the member.
    GUID faction = FactionId(member.Faction());
    for (const War::Result& result : war.ResultsOf(member.Id())) {
        // Each battle is a single bucket, hence the same id twice. The prize flag turns true when
        // the war's clock reaches readyAt: with readyAt at 5000 it is false at 4999 and true at
        // 5000.
        sync.joinedClubEventData.push_back(ClubEventPlayerData{.m_corvexId = member.Id(),
                                                               .m_eventId = result.eventId,
                                                               .m_bucketId = result.eventId,
                                                               .m_entryDateTime = war.TimeAt(result.enteredAt),
                                                               .m_position = result.position,
                                                               .m_challengeSets = result.matches,
                                                               .m_eventName = NameOf(result.kind, reader),
                                                               .m_currentScore = result.score,
                                                               .m_hasPrizesBeenAwarded = war.Clock() >= result.readyAt,
                                                               .m_factionId = faction});
    }
    // A veteran's sum grows during the season, so its reward is offered only when the war is over.
    if (war.IsOver() && war.FindVeteran(member.Id())) {
        sync.joinedSeasonsData.push_back(ClubFactionPlayerSeason{member.Id(), war.Season().id, faction, "", true});
    }
}

// Fills in who a fighter is, for both leaderboard lines and opponents; the template parameter lets
// two unrelated record types share it. Computer drivers have no account data in the Fighter and
// are described by ComputerPlayers instead.
void Introduce(const Fighter& fighter, auto& record) {
    if (!fighter.IsPerson()) {
        ComputerPlayers::At(fighter.driver).Introduce(record);
        return;
    }
    record.corvexId = fighter.person.ToString();
    record.socialId = fighter.socialId;
    record.socialName = fighter.name;
    record.eloScore = fighter.trophies;
}

}  // namespace

FullSyncMessage war_reports::Everything(GameServer& server, const War& war, ServerPlayer& reader) {
    ClubMember member(reader, server.Now());
    FullSyncMessage sync{.serverDateTime = TimeUtils::BuildJavaScriptTimeString(server.Now()),
                         .config = Config(),
                         .currentSeason = SeasonOf(war.Season()),
                         .nextSeason = SeasonOf(Seasons().After(war.Season())),
                         .joinedSeasonsData = Json::array(),
                         .joinedClubEventData = Json::array()};
    // The current season's war is already at hand; for an earlier season WarOf supplies its own
    // war, since results and veterans are kept per season.
    for (const CalendarRun& season : member.SeasonsFoughtIn()) {
        AddWhatIsOwed(sync, season.id == war.Season().id ? war : WarOf(server, season), member, reader);
    }
    if (member.HasJoined(war.Season())) {
        sync.joinedSeasonsData.push_back(
            ClubFactionPlayerSeason{member.Id(), war.Season().id, FactionId(member.Faction())});
    }
    // EntryOf uses the reader's fighter without a null check, so it may be called only for a
    // battle in which they have a place.
    if (const Battle* battle = war.RunningBattleOf(member.Id())) {
        sync.joinedClubEventData.push_back(EntryOf(war, *battle, reader));
    }
    AddMap(sync, war, reader);
    return sync;
}

ClubEventStartedMessage war_reports::NewsOf(const War& war, const War::Sector& sector, ServerPlayer& reader) {
    return {EventOf(war, sector, reader), Describe(war, sector, reader)};
}

// Index 0 belongs to the defenders and index 1 to the attackers in all three pairs, so the lost
// times have to be crossed over.
ClubEventBalanceOfPowerUpdateMessage war_reports::BalanceOf(const Battle& battle) {
    const Battle::Army& defenders = battle.ArmyOf(kDefenders);
    const Battle::Army& attackers = battle.ArmyOf(kAttackers);
    return {.Id = battle.EventId(),
            .Scores = {defenders.score, attackers.score},
            .Durations = {attackers.lostMs, defenders.lostMs},  // the time that each side has taken from the other
            .NumPlayers = {battle.CountOf(kDefenders), battle.CountOf(kAttackers)}};
}

// Registration ends with the season itself, so people can join until the last moment.
Json war_reports::SeasonOf(const CalendarRun& season) {
    return ClubSeason{.m_factionSeasonId = season.id,
                      .m_startDateTime = season.start,
                      .m_registrationEndDateTime = season.end,
                      .m_endDateTime = season.end};
}

ClubEventPlayerData war_reports::EntryOf(const War& war, const Battle& battle, ServerPlayer& reader) {
    const Fighter* fighter = battle.Find(GUID(reader.Id()));
    std::vector<const Fighter*> ranking = battle.Ranking();
    // The position is found by comparing pointers, so Find and Ranking must refer to the same
    // Fighter objects. The third in the ranking has index 2 and gets position 3.
    return {.m_corvexId = fighter->person,
            .m_eventId = battle.EventId(),
            .m_bucketId = battle.EventId(),
            .m_entryDateTime = war.TimeAt(fighter->enteredAt),
            .m_position = static_cast<int>(std::ranges::find(ranking, fighter) - ranking.begin()) + 1,
            .m_challengeSets = fighter->matches,
            .m_eventName = NameOf(battle.Kind(), reader),
            .m_currentScore = fighter->score,
            .m_factionId = FactionId(battle.ArmyOf(fighter->side).faction)};
}

std::shared_ptr<ClubEventPlayerLeaderboardEntryDto> war_reports::LineOf(const Battle& battle, const Fighter& fighter) {
    auto line = std::make_shared<ClubEventPlayerLeaderboardEntryDto>();
    Introduce(fighter, *line);
    line->bucketId = battle.EventId().ToString();
    line->factionId = FactionId(battle.ArmyOf(fighter.side).faction).ToString();
    // A computer driver's faction points are taken from its trophies, as it earns none of its own
    // here.
    line->factionPoints = fighter.IsPerson() ? fighter.factionPoints : ComputerPlayers::At(fighter.driver).trophies;
    line->eventScore = fighter.score;
    line->numWins = fighter.wins;
    line->numLosses = fighter.losses;
    line->numMatches = fighter.matches;
    return line;
}

// The hand depends on the track set, so the same fighter can show different cards from one set to
// another.
std::shared_ptr<OpponentDto> war_reports::OpponentOf(const Battle& battle, const Fighter& fighter, int trackSet) {
    auto opponent = std::make_shared<OpponentDto>();
    Introduce(fighter, *opponent);
    opponent->cards = rivals::Stripped(battle.HandOf(fighter, trackSet));
    return opponent;
}

}  // namespace gridlane
