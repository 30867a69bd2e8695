// Lets players join a faction, and its seasons.
#include "features/clubs/tables/club_data_list.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/parse.h"
#include "network/requests/club_requests.h"
#include "server/clubs/club_member.h"
#include "server/clubs/wars.h"
#include "server/game_server.h"

namespace gridlane {

namespace {

using namespace war_rules;

RecordList<FactionScoreThresholdDto> ToRecords(const ClubEventConfig::ScoreThresholds& thresholds) {
    RecordList<FactionScoreThresholdDto> records;
    for (const auto& threshold : thresholds) {
        FactionScoreThresholdDto& record = *records.emplace_back(std::make_shared<FactionScoreThresholdDto>());
        record.score = threshold.score;
        record.timeSkipPerMs = threshold.timeSkipPerSecondMS;
    }
    return records;
}

std::shared_ptr<FactionConfigDto> ToRecord(const ClubEventConfig& config) {
    auto record = std::make_shared<FactionConfigDto>();
    record->clubRewardMultiplierDurationMins = static_cast<int32_t>(config.ClubRewardMultiplierDurationMins);
    record->clubRewardMultiplierGoldCost = config.ClubRewardMultiplierHardCurrencyCost;
    record->clubRewardMultiplierForSoftCurrency1 = static_cast<int32_t>(config.ClubRewardMultiplierForSoftCurrency);
    record->clubRewardMultiplierForClubXP = static_cast<int32_t>(config.ClubRewardMultiplierForClubXP);
    record->clubEventDurationMs = config.ClubEventDurationMS;
    record->winConditionHoldDurationAttackerMs = config.WinConditionHoldDurationDefenderMs;
    record->winConditionHoldDurationDefenderMs = config.WinConditionHoldDurationAttackerMs;
    record->clubEventUnlockMinTrophyScore = config.ClubEventUnlockMinTrophyScore;
    record->clubEventUnlockMinRQ = config.ClubEventUnlockMinRQ;
    record->clubEventsDailyFactionPointsCap = config.ClubEventsDailyFactionPointsCap;
    record->attackerScoreThresholds = ToRecords(config.AttackerScoreThresholds);
    record->defenderScoreThresholds = ToRecords(config.DefenderScoreThresholds);
    return record;
}

// Gathers the state of the factions in one answer: every club of the table, the player's standing,
// which is null before they join, and the current settings.
void SyncFactions(Call& call, const FactionSyncRequest&, FactionSyncResponseDto& answer) {
    // The list is created even if the table has no clubs, so the field is then an empty list and
    // not a missing one.
    RecordList<FactionDto>& factions = answer.factions.emplace();
    for (const ClubData& club : DesignTable<ClubDataList>()->Clubs()) {
        FactionDto& faction = *factions.emplace_back(std::make_shared<FactionDto>());
        faction.factionId = club.m_id.ToString();
        faction.factionName = club.m_clubNameLocalisationKey;
        faction.isEnabled = true;
    }
    answer.factionPlayerData = ClubMember(*call.player, call.server.Now()).Standing();
    answer.factionConfig = ToRecord(Config());
}

// Turns the id from a request into a faction number. ClubMember::JoinFaction doesn't check that
// its argument is a real faction, so callers go through here first.
int KnownFaction(const GUID& id) {
    int faction = FactionOf(id);
    if (faction == kNoFaction) {
        throw Refusal(400, "There is no such faction");
    }
    return faction;
}

void JoinFaction(Call& call, const JoinFactionRequest& request, FactionJoinResponseDto& answer) {
    ClubMember member(*call.player, call.server.Now());
    member.JoinFaction(KnownFaction(request.factionId));
    answer.factionPlayerData = member.Standing();
}

void ChangeFaction(Call& call, const DebugChangeFactionRequest& request, DebugFactionChangeResponseDto& answer) {
    ClubMember member(*call.player, call.server.Now());
    // A battle is fought between the armies of two factions, so a fighter has to keep their side
    // until it is decided. Only the current war is asked.
    if (CurrentWar(call.server).RunningBattleOf(member.Id())) {
        throw Refusal(400, "Nobody changes sides during a battle");
    }
    // Without leaving first, JoinFaction would refuse any faction but the present one. The points
    // stay, and the level is checked again as for a newcomer.
    member.LeaveFaction();
    member.JoinFaction(KnownFaction(request.factionId));
    answer.factionPlayerData = member.Standing();
}

void SetFactionPoints(Call& call, const DebugSetFactionPointsRequest& request, DebugFactionChangeResponseDto& answer) {
    // Text that isn't a number becomes -1, so that one check refuses it together with negative
    // numbers; 0 is allowed.
    int points = Parse<int32_t>(request.factionPoints).value_or(-1);
    if (points < 0) {
        throw Refusal(400, "That is no number of points");
    }
    ClubMember member(*call.player, call.server.Now());
    member.RequireFaction();
    // Adds the difference, which may be negative: to get from 800 points to 500 it adds -300.
    // Neither the daily cap nor today's count is touched.
    member.AddFactionPoints(points - member.FactionPoints());
    answer.factionPlayerData = member.Standing();
}

void JoinSeason(Call& call, const JoinFactionSeasonRequest&, FactionSeasonJoinResponseDto& answer) {
    // The season is chosen by the server's clock; nothing in the request has a say in it.
    CalendarRun season = Seasons().At(call.server.Now());
    ClubMember member(*call.player, call.server.Now());
    // Refuses a player without a faction, so the faction id written into the answer below is that
    // of a real one.
    member.Join(season);
    ForgetSettledSeasons(call.server, member);
    FactionSeasonPlayerDataDto& joined =
        *(answer.factionSeasonPlayerData = std::make_shared<FactionSeasonPlayerDataDto>());
    joined.corvexId = call.player->Id();
    joined.factionSeasonId = season.id.ToString();
    joined.factionId = FactionId(member.Faction()).ToString();
    // The season still runs at this point, and ClaimSeason pays only when its war is over.
    joined.rewardsReady = false;
}

const Endpoint s_sync(&SyncFactions);
const Endpoint s_joinFaction(&JoinFaction);
const Endpoint s_changeFaction(&ChangeFaction);
const Endpoint s_setFactionPoints(&SetFactionPoints);
const Endpoint s_joinSeason(&JoinSeason);

}  // namespace

}  // namespace gridlane
