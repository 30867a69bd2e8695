// Matches in a battle of the clubs. The player chooses one of three opponents from the other side, and all races are on
// one set of tracks.
#include "cards/card_record.h"
#include "network/formatters/member_formats.h"
#include "network/requests/club_requests.h"
#include "platform/time/time_utils.h"
#include "server/clubs/battle_kinds.h"
#include "server/clubs/club_member.h"
#include "server/clubs/war_reports.h"
#include "server/clubs/wars.h"
#include "server/game_server.h"
#include "server/player_cards.h"
#include "server/progression/goal_counter.h"

namespace gridlane {

/// The opponents and tracks of the player's open match, which may last longer than its battle. The opponents keep the
/// hands with which they were offered.
struct PlayerClubOffer : Record {
    int32_t kind = 0;
    int32_t trackSet = 0;
    OptionalRecords<OpponentDto> opponents;
    OptionalList<int32_t> fighters;  // the opponents' numbers in the battle

    RECORD(PlayerClubOffer, Record, kind, trackSet, opponents, fighters)
};
FORMATTERS(PlayerClubOffer)

namespace {

constexpr size_t kOpponentsOffered = 3;

/// Makes the change only if the battle is still running and the player has a place in it.
void ChangeRunningBattle(Call& call, const GUID& eventId, const std::function<void(Battle&)>& change) {
    const War& war = CurrentWar(call.server);
    if (const Battle* battle = war.RunningBattleOf(GUID(call.player->Id())); battle && battle->EventId() == eventId) {
        ChangeWar(call.server, war.Season(), [&](War& changed) { change(changed.ChangeBattle(eventId)); });
    }
}

/// The player and their hand as other players get to see them.
Fighter Presented(Call& call, const Battle& battle, const std::vector<GUID>& cards) {
    ClubMember member(*call.player, call.server.Now());
    CardRecordList hand;
    for (const GUID& card : cards) {
        hand.push_back(std::make_shared<CardRecord>(*KeptCard(*call.player, card), call.server.Now()));
    }
    const auto& profile = call.player->Get<UserDto>();
    return {.side = battle.ArmyOf(kDefenders).faction == member.Faction() ? kDefenders : kAttackers,
            .person = member.Id(),
            .name = *profile.socialName,
            .socialId = rivals::PictureIdOf(call),
            .trophies = profile.eloScore.value_or(0),
            .factionPoints = member.FactionPoints(),
            .hand = WriteRecords(rivals::Stripped(hand))};
}

/// Chooses the easiest computer driver, so that the player always has a chance, and then people; other computer drivers
/// only if there are too few people. They take turns from match to match. The easiest come first, and people last.
std::vector<const Fighter*> ChooseOpponents(const Battle& battle, const Fighter& challenger) {
    std::vector<const Fighter*> others;
    for (const Fighter& fighter : battle.Fighters()) {
        if (fighter.side != challenger.side) {
            others.push_back(&fighter);
        }
    }
    std::ranges::rotate(others, others.begin() + challenger.matches * kOpponentsOffered % others.size());
    auto difficulty = [](const Fighter* one) { return one->IsPerson() ? BattleKind::kStrengths : one->strength; };
    std::iter_swap(others.begin(), std::ranges::min_element(others, {}, difficulty));
    std::stable_partition(others.begin() + 1, others.end(), std::mem_fn(&Fighter::IsPerson));
    others.resize(std::min(others.size(), kOpponentsOffered));
    std::ranges::stable_sort(others, {}, difficulty);
    return others;
}

/// Opens a match, and gives the player a place in the battle if they have none. The sets of tracks take turns.
void OpenMatch(Call& call, Battle& battle, const std::vector<GUID>& cards, auto& answer) {
    GUID person(call.player->Id());
    const BattleKind& kind = BattleKinds::At(battle.Kind());
    const Fighter* seated = battle.Find(person);
    auto trackSet = static_cast<int>((seated ? seated->matches : 0) % kind.trackSets.size());
    std::optional<GUID> givenUp = StartMatch(call, kind.TermsOn(trackSet, battle.EventId()), cards);
    battle.Seat(Presented(call, battle, cards));
    if (givenUp == battle.EventId()) {
        battle.GiveUp(battle.Find(person)->number);
    }

    auto& offer = call.player->Change<PlayerClubOffer>();
    offer.kind = battle.Kind();
    offer.trackSet = trackSet;
    RecordList<OpponentDto>& opponents = offer.opponents.emplace();
    std::vector<int32_t>& fighters = offer.fighters.emplace();
    for (const Fighter* opponent : ChooseOpponents(battle, *battle.Find(person))) {
        opponents.push_back(war_reports::OpponentOf(battle, *opponent, trackSet));
        fighters.push_back(opponent->number);
    }
    answer.opponents = offer.opponents;
    answer.challengeSetId = kind.trackSets[trackSet].ToString();
}

std::shared_ptr<ClubEventPlayerDataDto> ToRecord(const ClubEventPlayerData& entry) {
    auto record = std::make_shared<ClubEventPlayerDataDto>();
    record->corvexId = entry.m_corvexId.ToString();
    record->eventId = entry.m_eventId.ToString();
    record->bucketId = entry.m_bucketId.ToString();
    record->entryDateTime = TimeUtils::BuildJavaScriptTimeString(entry.m_entryDateTime);
    record->position = entry.m_position;
    record->challengeSetsRegistered = entry.m_challengeSets;
    record->eventName = entry.m_eventName;
    record->currentScore = entry.m_currentScore;
    record->prizesAwarded = entry.m_hasPrizesBeenAwarded;
    record->factionId = entry.m_factionId.ToString();
    return record;
}

void Register(Call& call, const ClubEventRegistrationRequest& request, ClubEventsRegistrationResponseDto& answer) {
    ClubMember member(*call.player, call.server.Now());
    int faction = member.RequireFaction();
    const War& current = CurrentWar(call.server);
    StartMatchResult access = current.AccessTo(request.eventId, member.Id(), faction);
    answer.result = static_cast<int>(access);
    if (access != StartMatchResult::SUCCESS) {
        return;
    }
    if (!member.HasJoined(current.Season())) {
        throw Refusal(400, "Join the season first");
    }
    if (!current.RunningBattleOf(member.Id())) {
        CountDeed(*call.player, {ObjectiveType::EnterClubEvent});
    }
    member.NoteFightIn(current.Season());
    ChangeWar(call.server, current.Season(), [&](War& war) {
        Battle& battle = war.Join(request.eventId, faction);
        OpenMatch(call, battle, request.cardRecordIds, answer);
        answer.eventPlayerData = ToRecord(war_reports::EntryOf(war, battle, *call.player));
    });
}

/// Once the battle is over, the answer offers no opponents: the game may not have heard of its end yet.
void Matchmake(Call& call, const ClubEventMatchmakeRequest& request, ClubEventsMatchmakeResponseDto& answer) {
    ChangeRunningBattle(call, request.eventId,
                        [&](Battle& battle) { OpenMatch(call, battle, request.cardRecordIds, answer); });
}

void Score(const Fighter& person, Battle& battle, int opponent, int lead, ResolveClubEventMatchResponseDto& answer) {
    battle.Seat(person);
    const Fighter& challenger = *battle.Find(person.person);
    MatchPoints points = battle.Score(challenger.number, opponent, lead);
    ClubEventLeaderboardEntriesDto& lines =
        *(answer.leaderboardEntries = std::make_shared<ClubEventLeaderboardEntriesDto>());
    lines.playerLeaderboardEntry = war_reports::LineOf(battle, challenger);
    answer.eventScoreDelta = lines.playerLeaderboardEntry->eventScoreDelta = points.challenger;
    if (const Fighter* other = battle.Find(opponent)) {
        lines.opponentLeaderboardEntry = war_reports::LineOf(battle, *other);
        answer.opponentScoreDelta = lines.opponentLeaderboardEntry->eventScoreDelta = points.opponent;
    }
}

/// A match that was still open when the battle ended is raced, but doesn't score.
void Resolve(Call& call, const ResolveClubEventMatchRequest& request, ResolveClubEventMatchResponseDto& answer) {
    const auto& offer = call.player->Get<PlayerClubOffer>();
    const BattleKind& kind = BattleKinds::At(offer.kind);
    auto index = static_cast<size_t>(request.opponentIndex);
    if (index >= offer.opponents->size() || request.challengeSetId != kind.trackSets.at(offer.trackSet)) {
        throw Refusal(400, "That match wasn't offered");
    }
    MatchTerms terms = kind.TermsOn(offer.trackSet, request.eventId);
    terms.opponentCards = rivals::HandOf(*offer.opponents->at(index)->cards);
    PlayedMatch played = ResolveMatch(call, terms, request.cardRecordIds);
    answer.resultData = played.resultData;
    answer.playerCards = played.playerCards;
    ChangeRunningBattle(call, request.eventId, [&](Battle& battle) {
        Score(Presented(call, battle, request.cardRecordIds), battle, offer.fighters->at(index), played.lead, answer);
    });
}

/// Quits the player's open match, which then counts as lost.
void Quit(Call& call, const QuitClubEventMatchRequest&, RootNetworkResponseDto&) {
    if (std::optional<GUID> eventId = QuitMatch(call, MatchMode::ClubEvent)) {
        ChangeRunningBattle(call, *eventId,
                            [&](Battle& battle) { battle.GiveUp(battle.Find(GUID(call.player->Id()))->number); });
    }
}

const Endpoint s_register(&Register);
const Endpoint s_matchmake(&Matchmake);
const Endpoint s_resolve(&Resolve);
const Endpoint s_quit(&Quit);

}  // namespace

}  // namespace gridlane
