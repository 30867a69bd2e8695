/*
 * Turns notices about event tickets, event prizes, clubs and festivals into analytics events.
 * OnCreated ties each notice to a handler, which builds a payload from its argument and the
 * managers and hands it to Send. The event handlers share counters in Stats() that are keyed by
 * the event's id: a ticket purchase only reads them, giving up a match adds a loss, and claiming
 * the prize reads them and deletes them. The criteria of an event come from MatchAnalytics, so
 * they are described here as they are for matches.
 */
#include "features/analytics/collector/mode_analytics.h"

#include "cards/card_data.h"
#include "cards/packs/card_pack_data.h"
#include "features/accounts/game_utils.h"
#include "features/analytics/collector/match_analytics.h"
#include "features/clubs/rewards/club_event_reward.h"
#include "features/festivals/festival_data.h"
#include "match/events/event_gl.h"
#include "match/events/event_tickets.h"
#include "match/festivals/festival_match_data_list.h"
#include "match/festivals/festivals_data_list.h"
#include "match/prizes/event_reward_data.h"
#include "match/prizes/tiered_event_prize_data.h"

namespace gridlane {

DESCRIBED(ModeAnalytics)

namespace {

/// Adds the cash of each group of prizes, and the amount of the other kind that such a reward pays.
void AddClubReward(AnalyticsPayload& payload, const ClubEventReward& reward, PrizeType other, const char* otherName) {
    // Two names differ from the fields they come from: performance is reported as "Position", and
    // faction rank as "ClubRank". The groups of prizes below follow the same naming.
    payload.Add({{"ParticipationTier", reward.m_participation},
                 {"PositionTier", reward.m_performance},
                 {"ClubRankTier", reward.m_factionRank}});
    // Only the first entry spells out std::pair, because the list takes its element type from it
    // and the braced entries convert to that type. The entries hold pointers, so no list of prizes
    // is copied.
    for (auto [group, prizes] : {std::pair("ResultPrizes", &reward.m_prize.m_resultPrizes),
                                 {"ParticipationPrizes", &reward.m_prize.m_participationPrizes},
                                 {"PositionPrizes", &reward.m_prize.m_performancePrizes},
                                 {"ClubRankPrizes", &reward.m_prize.m_factionRankPrizes}}) {
        // With "ClubPoints" as the other name, the first group gives "ResultPrizes.Cash" and
        // "ResultPrizes.ClubPoints". Both values are added for each group even if a sum is zero,
        // so a reward always adds eight of them.
        payload.Add({{fmt::format("{}.Cash", group), SumOf(*prizes, PrizeType::Cash)},
                     {fmt::format("{}.{}", group, otherName), SumOf(*prizes, other)}});
    }
}

}  // namespace

void ModeAnalytics::OnCreated() {
    Listen({AnalyticsEventCode::EventMatch_TicketPromptViewed}, &ModeAnalytics::OnEventTicketPromptViewed);
    Listen({UIEventCode::Events_BuyTickets}, &ModeAnalytics::OnEventTicketPurchaseStart);
    Listen({AnalyticsEventCode::EventMatch_ClearCurrentEvent}, &ModeAnalytics::OnEventMatchClear);
    Listen({GameEventCode::Events_ClaimPrizesFinished}, &ModeAnalytics::OnEventPrizeClaimed);
    Listen({AnalyticsEventCode::Onboarding_ChooseComplete}, &ModeAnalytics::OnClubsOnboardingFactionChosen);
    Listen({AnalyticsEventCode::ClubEvent_Register}, &ModeAnalytics::OnPlayerRegisteredForClubEvent);
    Listen({GameEventCode::Network_ReceivedClubEventEndOfEventReward}, &ModeAnalytics::OnClubsEventRewardPrize);
    Listen({GameEventCode::Network_ReceivedClubEventSeasonReward}, &ModeAnalytics::OnClubsSeasonRewardPrize);
    Listen({AnalyticsEventCode::Festival_ModeUnlocked}, &ModeAnalytics::OnFestivalModeUnlocked);
    Listen({AnalyticsEventCode::Festival_ClaimPrize}, &ModeAnalytics::OnFestivalClaimPrize);
}

// ---- Events

std::shared_ptr<EventGL> ModeAnalytics::FindEvent(const GUID& eventId) const {
    // The list is kept in a local variable, because the iterator found below must stay valid until
    // the shared pointer has been copied out of it.
    std::vector<std::shared_ptr<EventGL>> events = m_eventModeManager->Events();
    auto event = std::ranges::find(events, eventId, &EventGL::Id);
    return event == events.end() ? nullptr : *event;
}

void ModeAnalytics::OnEventTicketPromptViewed(const EventMatchTicketPromptViewedData& prompt) {
    // A prompt without an event is not reported, since the name and the ticket values all come
    // from the event.
    if (prompt.event) {
        AnalyticsPayload payload{{"EventName", prompt.event->m_eventData.AnalyticsName()},
                                 {"Action", prompt.purchaseStarted ? "Purchase" : "Wait"}};
        AddTicketPayload(payload, *prompt.event);
        Send("TicketPrompt.Viewed", payload);
    }
}

// Reports that the player asked to buy tickets, not that the purchase went through. An id that
// FindEvent doesn't know is dropped without a report.
void ModeAnalytics::OnEventTicketPurchaseStart(GUID eventId) {
    std::shared_ptr<EventGL> event = FindEvent(eventId);
    if (!event) {
        return;
    }
    AnalyticsPayload payload{{"EventName", event->m_eventData.AnalyticsName()}};
    MatchAnalytics::AddMatchCriteria(payload, *event);
    payload.Add({{"EventShardEntrants", event->m_leaderboardData.Count()},
                 {"EventShardSize", event->m_eventData.m_bucketSize}});
    AddTicketPayload(payload, *event);
    // Without a counter the value is left out instead of being sent as 0. The counter is only read
    // here, because OnEventPrizeClaimed still needs it when the event is over.
    if (std::string matches = stats::NumMatches(event->Id()); Stats().HasKey(matches)) {
        payload.Add({{"NumberOfMatches", Stats().GetInt(matches, 0)}});
    }
    Send("MatchTicket.Purchase", payload);
}

void ModeAnalytics::AddTicketPayload(AnalyticsPayload& payload, const EventGL& event) const {
    // The wait is cut to whole minutes: 90 seconds are reported as 1, and 59 seconds as 0.
    TimeSpan untilNextTicket = m_eventModeManager->GetTimeUntilNextTicket(event.Id());
    payload.Add({{"CurrencyCost", EventTickets::kTicketsCost},
                 {"CurrencyType", EventTickets::kTicketCostCurrencyType},
                 {"TimeRemaining", MinutesUntil(event.m_eventData.m_endDateTime)},
                 {"TicketRegenTime", static_cast<int64_t>(std::floor(untilNextTicket.TotalMinutes()))}});
}

/// A match that the player gives up counts as lost.
void ModeAnalytics::OnEventMatchClear() {
    // The key holds the id of the event whose match is open. It is deleted once the loss is
    // counted, so a second notice for the same match finds no key and adds no second loss.
    if (Stats().HasKey(stats::kCurrentEventId)) {
        IncrementIntStat(stats::NumLosses(GUID(Stats().GetString(stats::kCurrentEventId, ""))));
        Stats().DeleteKey(stats::kCurrentEventId);
    }
}

std::optional<int> ModeAnalytics::TakeStat(const std::string& key) const {
    // The check keeps a missing counter apart from one that holds 0, so each caller can pick its
    // own fallback: 0 for matches and wins, 1 for losses, and no value at all for the shard size.
    if (!Stats().HasKey(key)) {
        return std::nullopt;
    }
    // The value has to be read before the key is deleted, as nothing else keeps it.
    int value = Stats().GetInt(key, 0);
    Stats().DeleteKey(key);
    return value;
}

/// Reports the event's counters for the last time, and deletes them.
void ModeAnalytics::OnEventPrizeClaimed(const Param& claimed) {
    const auto* claim = claimed.As<EventsClaimPrizesFinishedData>();
    // This comes before any counter is taken, so a notice without a reward leaves the event's
    // counters in place.
    if (!claim || !claim->rewardData) {
        return;
    }
    const GUID& id = claim->eventId;
    const EventRewardData& reward = *claim->rewardData;
    // A tier stored in the reward takes precedence over the one worked out from the position. The
    // manager is asked in both cases, because the argument of value_or is evaluated before the
    // call.
    int tier = reward.m_prizeTierAwarded.value_or(
        m_eventModeManager->GetTierNumber(reward.m_prizeId, reward.m_leaderboardPosition));
    // The change is signed: going from 1200 trophies to 1170 is reported as -30. The name is taken
    // from the reward, so it is known even if the event is no longer listed.
    AnalyticsPayload payload{{"Shard_ID", claim->shardId},
                             {"PrizeTier_Underqual", reward.m_wasRejectedFromTier},
                             {"Trophies", reward.m_trophyScoreStart},
                             {"TrophyChange", reward.m_trophyScoreFinish - reward.m_trophyScoreStart},
                             {"EventName", reward.m_eventAnalyticName}};
    // An event may have left the list by the time its prize is claimed. The report is then sent
    // without the criteria and the tag.
    if (std::shared_ptr<EventGL> event = FindEvent(id)) {
        MatchAnalytics::AddMatchCriteria(payload, *event);
        payload.Add("Tag", TagText(event->m_eventData.m_tag));
    }
    // Taken before the choice below, so that the counter is deleted even when the reward brings
    // its own number of tickets. The counter is reported only if that number is 0.
    int matches = TakeStat(stats::NumMatches(id)).value_or(0);
    payload.Add({{"Position", reward.m_leaderboardPosition},
                 {"PrizeTier", tier},
                 {"NumberOfMatches", reward.m_numberTicketsUsed != 0 ? reward.m_numberTicketsUsed : matches}});
    if (std::optional<int> shardSize = TakeStat(stats::BucketSize(id))) {
        payload.Add({{"EventShardSize", *shardSize}});
    }
    if (std::shared_ptr<TieredEventPrizeData> prizes = m_eventModeManager->GetTieredEventPrizeData(reward.m_prizeId)) {
        AddEventTieredPrizes(payload, *prizes, tier);
    }
    int wins = TakeStat(stats::NumWins(id)).value_or(0);
    int losses = TakeStat(stats::NumLosses(id)).value_or(1);  // no losses have always counted as one: 3 to 0 is 75
    // The percentage is cut to a whole number: 2 wins and 1 loss give 200 / 3, so 66. Without a
    // win it is 0, and so it is if the stored number of losses is 0.
    payload.Add({{"Winrate", wins < 1 || losses < 1 ? 0 : wins * 100 / (wins + losses)}});
    // The criteria are stored under indexes that count up from 0. The loop ends at the first index
    // without a key, so they have to be stored without gaps to be deleted completely.
    for (size_t i = 0; Stats().HasKey(stats::EventCriteria(id, i)); ++i) {
        Stats().DeleteKey(stats::EventCriteria(id, i));
    }
    Send("Event.ClaimPrize", payload);
    ReportEventAchievements(reward.m_leaderboardPosition);
}

void ModeAnalytics::AddEventTieredPrizes(AnalyticsPayload& payload, const TieredEventPrizeData& prizes, int tier) {
    payload.Add({{"PrizeTier_MinRaces", prizes.GetMinTicketsToUnlockTier(tier)}});
    std::map<PrizeType, int> counts;
    for (const auto& prize : prizes.GetPrizes(tier)) {
        // A kind that isn't in the map yet starts at 0, so its first prize gets number 1 and no
        // suffix. Prizes of cash, a card and cash again become "PrizeCash", "PrizeCard" and
        // "PrizeCash_2", which keeps the names within a tier apart.
        int number = ++counts[prize->Type()];
        payload.Add("Prize" + ToText(prize->Type()) + (number > 1 ? fmt::format("_{}", number) : ""),
                    prize->GetPrizeValueAsString());
    }
}

void ModeAnalytics::ReportEventAchievements(int position) const {
    // First place passes this test and the next one, so it raises both counters. A position of 0
    // or less raises neither.
    if (position >= 1 && position <= 10) {
        ReportProgress("EVENT_TOP10", IncrementIntStat(stats::kEventTop10Finishes), 1);
    }
    if (position == 1) {
        int wins = IncrementIntStat(stats::kEventWins);
        // The first win is reported only as "EVENT_WIN". Later wins go only to "EVENT_WIN10" with
        // the full count, so the second win is reported there as 2 of 10.
        wins == 1 ? ReportProgress("EVENT_WIN", 1, 1) : ReportProgress("EVENT_WIN10", wins, 10);
    }
}

// ---- Clubs

void ModeAnalytics::OnClubsOnboardingFactionChosen(std::string name) {
    Send("ClubOnboarding.ChooseComplete", {{"ClubName", name}});
}

void ModeAnalytics::OnPlayerRegisteredForClubEvent(GUID id) {
    std::shared_ptr<IClubsHelper> clubs = m_clubsManager->ClubsAnalyticsHelper();
    AnalyticsPayload payload = clubs->AddEventRegisterParameters({}, id);
    // An event whose pack isn't known is still reported, just without the values of the pack.
    MatchAnalytics::AddUpsellCardPackData(payload, clubs->GetUpsellCardPackID(id));
    Send("ClubEvent.Register", payload);
}

void ModeAnalytics::OnClubsEventRewardPrize(EndOfEventReward& battle) {
    AnalyticsPayload payload{{"Outcome", battle.m_isWinner ? "Win" : "Loss"}};
    AddClubReward(payload, battle, PrizeType::FactionPoints, "ClubPoints");
    Send("ClubEvent.ClaimPrize", payload);
}

void ModeAnalytics::OnClubsSeasonRewardPrize(EndOfSeasonReward& season) {
    // The club is the one the player belongs to when this runs; it isn't read from the season's
    // reward.
    AnalyticsPayload payload =
        m_clubsManager->ClubsAnalyticsHelper()->AddClubNameParameter({}, m_clubsManager->PlayerFactionId());
    // "Outcome" holds the club's position here, while "ClubEvent.ClaimPrize" uses the same name
    // for "Win" or "Loss".
    payload.Add({{"Outcome", season.FactionPosition()}});
    AddClubReward(payload, season, PrizeType::Gold, "Gold");
    Send("ClubSeason.ClaimPrize", payload);
}

// ---- Festivals

void ModeAnalytics::OnFestivalModeUnlocked() {
    Send("Festivals.Unlocked", {{"playerId", GameUtils::GetUserIdString(*m_loginService)}});
}

void ModeAnalytics::OnFestivalClaimPrize(const FestivalClaimPrizeData& prize) {
    // The festival and the area are reported by their localisation keys, so the values don't
    // depend on the player's language. Tier 1 stands for the prize of the first completion, and
    // tier 2 for any other.
    AnalyticsPayload payload{{"FestivalName", prize.festivalData->m_nameLocalisationKey},
                             {"FestivalAreaName", prize.areaData->m_nameLocalisationKey},
                             {"Event", prize.matchData->Name()},
                             {"PrizeTier", prize.isFirstTimeCompletionPrize ? 1 : 2}};
    // At most one prize is named. A card comes before a pack, and if neither was awarded the event
    // is sent without a prize.
    if (prize.awardedCard) {
        payload.Add("PrizeCard", prize.awardedCard->Name());
    } else if (prize.awardedCardPack) {
        payload.Add("PrizeCardPack", prize.awardedCardPack->AnalyticsName());
    }
    Send("FestivalClaimPrize", payload);
}

}  // namespace gridlane
