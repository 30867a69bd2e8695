/*
 * Reports the start and end of matches in the campaign, festivals, ladders, events and clubs.
 * OnMatchStart and OnMatchComplete look at the type of what they are given and pass it to a method
 * for that mode, which fills one payload through the shared Add methods and sends it. The two ends
 * are linked by the stats: the start stores match counts, the current ladder or event and the
 * player's hand rating, and the completion reads counts and rating back. Wins and losses of
 * ladders and events are counted at completion, before the payload that reports them is filled.
 */
#include "features/analytics/collector/match_analytics.h"

#include "cards/card_list.h"
#include "cards/filters/card_group.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/game/game.h"
#include "contracts/match/flexible_criteria_data.h"
#include "features/clubs/records/club_event_player_faction.h"
#include "features/festivals/festival_data.h"
#include "match/campaign/match_list.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/engine/hand.h"
#include "match/engine/match_resolver.h"
#include "match/events/event_gl.h"
#include "match/events/event_player_data.h"
#include "match/festivals/festival_match_data_list.h"
#include "match/festivals/festivals_data_list.h"
#include "match/ladders/ladder_gl.h"
#include "match/prizes/match_prize_list.h"
#include "match/prizes/tiered_event_prize_data.h"
#include "match/races/challenge_data.h"
#include "match/races/challenge_set_list.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(MatchAnalytics)

namespace {

// Gives one name for each id, in the same order, with kNone for a group that can't be found. An
// unknown second id of three therefore leaves the third at index 2, and the numbered criteria keys
// still match the ids.
std::vector<std::string> NamesOfCardGroups(const EventData& event) {
    std::vector<std::string> names;
    for (size_t i = 0; i < event.m_eligibilityCardGroupIds.size(); ++i) {
        const CardGroupData* group = event.EligibilityCardGroupData(i);
        names.push_back(group ? group->Name() : AnalyticsHandlers::kNone);
    }
    return names;
}

// Keys are numbered from 0, so two names become EventCriteria0 and EventCriteria1. An empty list
// adds no key.
void AddCriteria(AnalyticsPayload& payload, const std::vector<std::string>& names) {
    for (size_t i = 0; i < names.size(); ++i) {
        payload.Add(fmt::format("EventCriteria{}", i), names[i]);
    }
}

/// `zone` is used only if the criteria are a query. Criteria by groups of cards are always those of the current zone.
void AddLadderZoneCriteria(AnalyticsPayload& payload, const LadderGL& ladder, int zone) {
    if (MatchEligibilityUtils::IsFlexibleCriteria(ladder)) {
        std::string name = ladder.GetMatchFlexibleAnalyticNameString(zone);
        payload.Add("EventCriteria0", name.empty() ? AnalyticsHandlers::kNone : name);
        return;
    }
    // The id has to be found among the card groups, or nothing is added. If the card list knows
    // the same id, the criterion is a single car and its name is sent in place of the group's.
    GUID asked = ladder.GetCurrentZoneEligibilityGroup();
    if (const CardGroupData* group = Game::CardGroupList()->GetEntryByGuid(asked)) {
        const CardData* car = Game::CardList()->GetEntryByGuid(asked);
        payload.Add("EventCriteria", car ? car->Name() : group->Name());
    }
}

// Used for both the start and the result of a festival match. The festival, area and match
// pointers are followed unchecked, so all three must be set. What is sent for the first two is the
// localisation key, not translated text.
void AddFestivalPlace(AnalyticsPayload& payload, const FestivalMatchPlace& place) {
    payload.Add({{"FestivalName", place.festivalData->m_nameLocalisationKey},
                 {"FestivalArea", place.areaData->m_nameLocalisationKey},
                 {"Event", place.matchData->Name()}});
}

// False also when the match has no prize data.
bool OffersGold(const MatchData& match) {
    const MatchPrizeData* prizes = match.GetMatchPrizeData();
    return prizes && std::ranges::count(prizes->m_prizeEntries, PrizeType::Gold,
                                        &MatchPrizeData::PrizeEntryData::m_prizeType) > 0;
}

}  // namespace

void MatchAnalytics::OnCreated() {
    Listen({AnalyticsEventCode::Match_Start}, &MatchAnalytics::OnMatchStart);
    Listen({AnalyticsEventCode::OnBoarding_Match_Start}, &MatchAnalytics::OnBoardingMatchStart);
    Listen({AnalyticsEventCode::Challenge_Complete}, &MatchAnalytics::OnChallengeComplete);
    Listen({AnalyticsEventCode::Match_Result}, &MatchAnalytics::OnMatchResult);
    Listen({GameEventCode::Match_Quit}, &MatchAnalytics::OnMatchQuit);
    Listen({AnalyticsEventCode::CareerEvent_Beaten}, &MatchAnalytics::OnMatchBeaten);
}

// ---- The start

void MatchAnalytics::OnMatchStart(const Param& match) {
    // This branch only counts the match and sends no event. The count is what campaign, festival
    // and ladder completions later report as MatchesPlayed.
    if (match.As<MatchData>()) {
        IncrementIntStat(stats::kMatchCount);
    } else if (const auto* festival = match.As<FestivalMatchStartData>()) {
        AnalyticsPayload payload;
        AddFestivalPlace(payload, *festival);
        Send("FestivalMatch.Start", payload);
    } else if (const auto* ladder = match.As<LadderGL>()) {
        StartLadderMatch(*ladder);
    } else if (const auto* event = match.As<EventGL>()) {
        // Club matches travel as events too, and only this flag tells them apart.
        event->m_isClubEvent ? StartClubMatch(*event) : StartEventMatch(*event);
    }
    // Runs whatever the mode, because each completion reports the rating through
    // AddCurrentHandPayload.
    KeepHandRating();
}

void MatchAnalytics::OnBoardingMatchStart(MatchData& match) {
    AnalyticsPayload payload;
    AddCampaignMatchPayload(payload, match);
    AddCurrentHandPayload(payload);
    Send("OnBoarding.MatchStart", payload);
    // Passing the match on lets it be counted and its hand rating be kept like any other campaign
    // match, on top of its own event.
    OnMatchStart(&match);
}

// Keeps the rating as it stands at the start, so the completion doesn't depend on the state of the
// hand by then. The engine must already have a player hand.
void MatchAnalytics::KeepHandRating() const {
    Stats().SetInt(stats::kLastHandLimit, m_matchEngine->PlayerHand()->TotalHandRating());
}

void MatchAnalytics::StartLadderMatch(const LadderGL& ladder) const {
    // Stored ahead of the early return below, so each start updates it and not just the first.
    Stats().SetString(stats::kCurrentLadderId, ladder.Id().ToString());
    // The count is kept per ladder id. The first match brings it to 1 and sends Ladder.Register;
    // the second brings it to 2 and stops here.
    if (IncrementIntStat(stats::NumMatches(ladder.Id())) > 1) {
        return;
    }
    AnalyticsPayload payload{{"LadderName", ladder.GetCategoryAndLadderAnalyticNameString()},
                             {"LadderId", ladder.Id()}};
    // Zone 0, as this is sent only for the first match in the ladder; completions pass the current
    // zone instead.
    AddLadderZoneCriteria(payload, ladder, 0);
    AddUpsellCardPackData(payload, ladder.m_ladderData.m_ladderPackId);
    payload.Add("Tag", TagText(ladder.m_ladderData.m_tag));
    Send("Ladder.Register", payload);
}

void MatchAnalytics::StartEventMatch(const EventGL& event) const {
    const EventData& data = event.m_eventData;
    Stats().SetString(stats::kCurrentEventId, event.Id().ToString());
    // Only the first match in this event registers it. Unlike the ladder's method, this one
    // doesn't return on later matches, because the stats below are written on each start.
    if (IncrementIntStat(stats::NumMatches(event.Id())) == 1) {
        AnalyticsPayload payload{{"EventName", data.AnalyticsName()}};
        AddMatchCriteria(payload, event);
        payload.Add({{"EventId", event.Id()}, {"Trophies", m_playerLevelService->EloScore()}});
        AddUpsellCardPackData(payload, data.m_eventCardPackId);
        payload.Add("Tag", TagText(data.m_tag));
        Send("Event.Register", payload);
    }
    Stats().SetInt(stats::BucketSize(event.Id()), data.m_bucketSize);
    std::vector<std::string> groups = NamesOfCardGroups(data);
    // One stat for each card group, keyed by event and index, with kNone stored for a group that
    // can't be found.
    for (size_t i = 0; i < groups.size(); ++i) {
        Stats().SetString(stats::EventCriteria(event.Id(), i), groups[i]);
    }
}

void MatchAnalytics::StartClubMatch(const EventGL& event) const {
    // A player with no faction still gets an event: the default-constructed faction then supplies
    // the id and points.
    ClubEventPlayerFaction faction;
    if (std::shared_ptr<ClubEventPlayerFaction> joined = m_clubsManager->GetClubEventPlayerFaction()) {
        faction = *joined;
    }
    AnalyticsPayload payload{{"EventName", event.m_eventData.AnalyticsName()}};
    AddCriteria(payload, NamesOfCardGroups(event.m_eventData));
    payload.Add({{"EventId", event.Id()},
                 {"Trophies", m_playerLevelService->EloScore()},
                 {"ClubFactionGUID", faction.m_factionGuid},
                 {"ClubFactionLifetimePoints", faction.m_factionPoints}});
    Send("ClubEvent.Start", payload);
}

// ---- The end

void MatchAnalytics::OnChallengeComplete(IGenericAnalyticsEventPayloadHandler& handler) {
    AnalyticsPayload payload;
    // The handler fills the payload itself; nothing is added or checked here before it is sent.
    handler.SetPayload(Collector(), AnalyticsEventCode::Challenge_Complete, payload);
    Send("Challenge.Complete", payload);
}

void MatchAnalytics::OnMatchResult(const Param& result) {
    // Comes before the snapshot, so that the win or loss it counts is already in the stats. The
    // snapshot is taken even if OnMatchComplete finds nothing to report.
    OnMatchComplete(result);
    Collector().TakeSnapshot();
}

/// Skips the matches of the clubs, which report their own.
void MatchAnalytics::OnMatchComplete(const Param& result) {
    if (const auto* festival = result.As<FestivalMatchResultData>()) {
        CompleteFestivalMatch(*festival);
    }
    const auto* played = result.As<MatchResultData>();
    // Without a resolver there is no winner or score to report, so nothing is sent. The methods
    // below take it by reference and rely on this check.
    if (!played || !played->matchResolver) {
        return;
    }
    // The first that fits wins: a campaign match, then a ladder, then an event.
    if (const auto* match = played->match.As<const MatchData>()) {
        CompleteCampaignMatch(*match, *played->matchResolver);
    } else if (played->ladder) {
        CompleteLadderMatch(*played->ladder, *played->matchResolver);
    } else if (played->event && !played->event->m_isClubEvent) {
        CompleteEventMatch(*played->event, *played->matchResolver);
    }
}

void MatchAnalytics::CompleteCampaignMatch(const MatchData& match, const MatchResolver& resolver) const {
    AnalyticsPayload payload;
    AddCommonSinglePlayerMatchData(payload, match);
    AddCampaignMatchPayload(payload, match);
    // Passes the shared match count as the key, where CompleteEventMatch passes the count of its
    // own event.
    AddCommonMatchCompletePayload(payload, resolver, stats::kMatchCount);
    AddCurrentHandPayload(payload);
    Send("Match.Complete", payload);
}

void MatchAnalytics::CompleteFestivalMatch(const FestivalMatchResultData& result) const {
    AnalyticsPayload payload;
    AddCommonSinglePlayerMatchData(payload, *result.matchData);
    AddMatchPayloadCommon(payload);
    AddFestivalPlace(payload, result);
    // Attempts and wins come with the result, while AddCampaignMatchPayload has to look them up in
    // the match history.
    payload.Add({{"Retries", result.matchPlayerData.m_attempts}, {"TimesWon", result.matchPlayerData.m_wins}});
    AddCommonMatchCompletePayload(payload, *result.matchResolver, stats::kMatchCount);
    AddCurrentHandPayload(payload);
    Send("FestivalMatch.Complete", payload);
    // Optional callback, called only once the event has been sent.
    if (result.OnMatchCompleteAnalyticSent) {
        result.OnMatchCompleteAnalyticSent(*result.matchResolver);
    }
}

void MatchAnalytics::CompleteLadderMatch(const LadderGL& ladder, const MatchResolver& resolver) const {
    AnalyticsPayload payload{{"Name", ladder.GetCategoryAndLadderAnalyticNameString()}};
    AddLadderZoneCriteria(payload, ladder, ladder.CurrentZoneIndex());
    AddCommonMatchCompletePayload(payload, resolver, stats::kMatchCount);
    AddCurrentHandPayload(payload);
    // Must come before AddMatchPayload, which reads the win count for TimesWon. With two earlier
    // wins, winning this match reports 3; in the other order it would report 2.
    CountResult(ladder.Id(), resolver);
    payload.Add("Tag", TagText(ladder.m_ladderData.m_tag));
    AddMatchPayload(payload, ladder);
    Send("LadderMatch.Complete", payload);
}

void MatchAnalytics::CompleteEventMatch(const EventGL& event, const MatchResolver& resolver) const {
    AnalyticsPayload payload;
    AddCommonMatchCompletePayload(payload, resolver, stats::NumMatches(event.Id()));
    AddCurrentHandPayload(payload);
    AddEventDataPayload(payload, event, resolver);
    // There may be no player data for the event, in which case the shard is sent as GUID::Invalid.
    std::shared_ptr<EventPlayerData> entered = m_eventModeManager->GetEventPlayerData(event.Id());
    payload.Add(
        {{"Shard_ID", entered ? entered->m_bucketId : GUID::Invalid}, {"Tag", TagText(event.m_eventData.m_tag)}});
    Send("EventMatch.Complete", payload);
}

// Only a win by Car1, the player's side, adds to the wins. Everything else, a draw included, adds
// to the losses.
void MatchAnalytics::CountResult(const GUID& eventOrLadder, const MatchResolver& resolver) const {
    IncrementIntStat(resolver.Winner() == ChallengeWinner::Car1 ? stats::NumWins(eventOrLadder)
                                                                : stats::NumLosses(eventOrLadder));
}

void MatchAnalytics::OnMatchQuit(const Param& match) {
    // An empty parameter means no match was being played, so there is nothing to report as quit.
    if (match) {
        Send("Match.Quit");
    }
}

void MatchAnalytics::OnMatchBeaten(std::string text) {
    // Sends nothing; it only remembers the latest text, replacing the one before.
    Stats().SetString(stats::kLastCareerEvent, text);
}

// ---- What is reported of every match

void MatchAnalytics::AddCommonMatchCompletePayload(AnalyticsPayload& payload, const MatchResolver& resolver,
                                                   const std::string& matchCountKey) const {
    ChallengeWinner winner = resolver.Winner();
    // MatchWon has three outcomes: the text "Draw", true if Car1 won and false if Car2 did. Code
    // reading it can't treat it as a plain boolean.
    payload.Add({{"MatchWon", winner == ChallengeWinner::Draw ? FormatValue("Draw") : winner != ChallengeWinner::Car2},
                 {"PointsDiff", resolver.PlayerLead()},
                 {"RacesWon", resolver.ChallengesWon()},
                 {"ChallengeResults", resolver.ChallengeResults()},
                 {"ChallengeFF", resolver.ChallengeFastForward()},
                 {"MatchesPlayed", Stats().GetInt(matchCountKey, 0)},
                 {"CardsHeld", m_playerDeckService->HeldCards().size()},
                 {"CardsOwned", m_playerDeckService->KeptCards().size()}});
}

void MatchAnalytics::AddCurrentHandPayload(AnalyticsPayload& payload) const {
    // This is the rating KeepHandRating stored at the start of a match, or 0 if none was stored.
    // At level 30 with a rating of 24 the difference is 6; a rating above the level makes it
    // negative.
    int hand = Stats().GetInt(stats::kLastHandLimit, 0);
    payload.Add({{"CurrentHandPoints", hand}, {"CurrentHandDifference", m_playerLevelService->Level() - hand}});
}

/// The player's own rating has always been reported as 0, and stays so for the dashboards.
void MatchAnalytics::AddMatchPayloadCommon(AnalyticsPayload& payload) const {
    const Hand& hand = *m_matchEngine->OpponentHand();
    // Each card adds a fifth of its score, so a full five cards give their mean: five cards of 50
    // make 50, but three make only 30. A slot without a record adds 0. As the player's side counts
    // as 0, the difficulty is simply the negated sum.
    float opponent = 0;
    for (int slot = 0; slot < hand.NumCardsSet(); ++slot) {
        opponent += hand.GetCardRecord(slot) ? 0.2f * RankingScore(*hand.GetCardRecord(slot)) : 0;
    }
    payload.Add(
        {{"HandPlayerRating", 0}, {"HandOpponentRating", PPString(opponent)}, {"HandDifficulty", PPString(-opponent)}});
}

void MatchAnalytics::AddUpsellCardPackData(AnalyticsPayload& payload, const GUID& packId) {
    std::shared_ptr<CardPackData> pack = Game::CardPackList()->GetCardPackByGuid(packId);
    // An id that matches no pack adds no keys, so events and ladders without an upsell pack need
    // no check by the caller.
    if (!pack) {
        return;
    }
    payload.Add({{"Upsell_Pack_ID", pack->AnalyticsName()},
                 {"Pack_GUID", pack->Guid()},
                 {"Upsell_PackType", pack->PackType()}});
    // "Free" needs both prices to be 0. The two checks that follow are independent, so a pack
    // priced in gold and cash sends both costs.
    if (pack->GoldCost() == 0 && pack->CashCost() == 0) {
        payload.Add("Cost", "Free");
    }
    if (pack->GoldCost() > 0) {
        payload.Add({{"Gold_Cost", pack->GoldCost()}});
    }
    if (pack->CashCost() > 0) {
        payload.Add({{"Cash_Cost", pack->CashCost()}});
    }
}

// ---- What is reported in each mode

void MatchAnalytics::AddCommonSinglePlayerMatchData(AnalyticsPayload& payload,
                                                    const ISinglePlayerMatchData& match) const {
    // Joins the names with single spaces and passes over null entries: races A, null and B give "A
    // B". The match must have a challenge set, as its pointer isn't checked.
    std::string races;
    for (const std::shared_ptr<ChallengeData>& race : match.GetChallengeSetData()->Challenges()) {
        if (race) {
            races += (races.empty() ? "" : " ") + race->Name();
        }
    }
    payload.Add({{"ChallengesFaced", races}, {"Trophies", m_playerLevelService->EloScore()}});
}

void MatchAnalytics::AddCampaignMatchPayload(AnalyticsPayload& payload, const MatchData& match) const {
    AddMatchPayloadCommon(payload);
    payload.Add("Event", match.Name());
    // Attempts are looked up only for campaign matches. One with no stored state reports 0, which
    // keeps it apart from other matches, where the numbers don't apply and kNone is sent.
    if (match.IsCampaignMatch()) {
        std::shared_ptr<PlayerMatchState> state = m_playerMatchHistory->GetMatchState(match);
        payload.Add({{"Retries", state ? state->m_attempts : 0}, {"TimesWon", state ? state->m_wins : 0}});
    } else {
        payload.Add({{"Retries", kNone}, {"TimesWon", kNone}});
    }
    payload.Add({{"GoldAvailable", OffersGold(match)}});
}

void MatchAnalytics::AddMatchPayload(AnalyticsPayload& payload, const LadderGL& ladder) const {
    AddMatchPayloadCommon(payload);
    int beaten = ladder.m_playerData.m_numOpponentsBeaten;
    payload.Add({{"NumberOfMatches", Stats().GetInt(stats::NumMatches(ladder.Id()), 0)}});
    if (FeatureSetManager::ChallengesV3_Replayability()) {
        // The selected round counts from 0 and is reported from 1, so the first round is sent as
        // 1.
        payload.Add({{"LadderProgress", beaten}, {"RoundNumber", m_ladderModeManager->SelectedRoundNumber() + 1}});
    }
    // Carries the same number as LadderProgress, but is sent whether or not the feature above is
    // on.
    payload.Add({{"ChallengeNumber", beaten},
                 {"RemainingAttempts", ladder.m_playerData.m_numAttempts},
                 {"TimeRemaining", MinutesUntil(ladder.m_ladderData.m_endDateTime)},
                 {"TimesWon", Stats().GetInt(stats::NumWins(ladder.Id()), 0)}});
}

void MatchAnalytics::AddEventDataPayload(AnalyticsPayload& payload, const EventGL& event,
                                         const MatchResolver& resolver) const {
    // First for the same reason as in CompleteLadderMatch: TimesWon, added by the next call, has
    // to include this match.
    CountResult(event.Id(), resolver);
    AddMatchPayload(payload, event);
    payload.Add({{"Trophies", m_playerLevelService->EloScore()}});
}

void MatchAnalytics::AddMatchPayload(AnalyticsPayload& payload, const EventGL& event) const {
    const EventData& data = event.m_eventData;
    AddMatchPayloadCommon(payload);
    payload.Add({{"NumberOfMatches", Stats().GetInt(stats::NumMatches(event.Id()), 0)},
                 {"TrophiesOpponent", event.OpponentData() ? event.OpponentData()->m_eloScore : 0},
                 {"EventName", data.AnalyticsName()},
                 {"TimeRemaining", MinutesUntil(data.m_endDateTime)}});
    AddMatchCriteria(payload, event);
    payload.Add({{"EventShardEntrants", event.m_leaderboardData.Count()},
                 {"EventShardSize", data.m_bucketSize},
                 {"TimesWon", Stats().GetInt(stats::NumWins(event.Id()), 0)}});
    AddEventRank(payload, event);
}

void MatchAnalytics::AddEventRank(AnalyticsPayload& payload, const EventGL& event) const {
    std::shared_ptr<EventLeaderboardEntryData> own = event.m_leaderboardData.EntryOf(GUID(m_loginService->UserId()));
    // A player who isn't on the leaderboard yet has no rank, so none of the rank and tier keys are
    // added.
    if (!own) {
        return;
    }
    const GUID& prizeTable = event.m_eventData.m_tieredPrizeId;
    std::shared_ptr<TieredEventPrizeData> prizes = m_eventModeManager->GetTieredEventPrizeData(prizeTable);
    int tier = m_eventModeManager->GetTierNumber(prizeTable, own->m_position);
    payload.Add(
        {{"EventRank", own->m_position}, {"Tier_TicketsPlayed", own->m_numTicketsUsed}, {"Tier_Current", tier}});
    // Names the missing table if the prize data isn't there, gives the number of tickets the
    // current tier asks for if the prize depends on tickets, and is "N/A" for other prizes. A tier
    // that needs 3 tickets sends "3".
    payload.Add("Tier_MinRaces", !prizes ? "TieredEventPrizeData Not Found!"
                                 : prizes->IsMinTicketTieredPrize()
                                     ? std::to_string(prizes->GetMinTicketsToUnlockTier(tier))
                                     : "N/A");
}

// Flexible criteria bring their own names, and other events use their card groups. An event marked
// flexible but without criteria data adds no key at all.
void MatchAnalytics::AddMatchCriteria(AnalyticsPayload& payload, const EventGL& event) {
    if (!MatchEligibilityUtils::IsFlexibleCriteria(event)) {
        AddCriteria(payload, NamesOfCardGroups(event.m_eventData));
    } else if (const std::shared_ptr<FlexibleCriteriaData>& criteria = event.m_eventData.m_flexibleCriteria) {
        AddCriteria(payload, criteria->AnalyticNameStrings());
    }
}

}  // namespace gridlane
