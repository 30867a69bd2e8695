/*
 * Works out from the calendar and the sheet which events are on, what they ask of a hand and how
 * one hand fares against another on their tracks. An event is first described as the record that
 * the game gets, and the constructor reads that record back into event data, from which the
 * requirements, the bonus and the terms of a match are made. The hands of computer drivers follow
 * from the run, the seat and the set of tracks. They are remembered for the whole process in
 * stripped form, and in each object as full cards.
 */
#include "server/events/scheduled_event.h"

#include <numeric>

#include "cards/card_record.h"
#include "cards/filters/card_group.h"
#include "foundation/sheets/design_table.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/races/challenge_set_list.h"
#include "match/results/challenge_result.h"
#include "network/requests/match_requests.h"
#include "platform/time/time_utils.h"
#include "server/features.h"
#include "server/matches/rivals.h"
#include "server/player_language.h"

namespace gridlane {

namespace {

constexpr int kAnyLevel = 9999;
constexpr int kAnyTrophies = 1'000'000;
// One event needs up to 50 seats times 4 sets of tracks, which is 200 hands.
constexpr size_t kMostHandsRemembered = 4000;  // enough for twenty events

const Calendar& Schedule() {
    return DesignTable<EventDesigns>()->Schedule();
}

// Ids of events come in with requests, so an unknown one is answered with a refusal.
CalendarRun RunOf(const GUID& id) {
    std::optional<CalendarRun> run = Schedule().Find(id);
    if (!run) {
        throw Refusal(404, "There is no such event");
    }
    return *run;
}

/// The game expects a query as a text that holds a JSON list.
std::string AsList(const std::string& query) {
    return Json::array({query}).dump();
}

// The three lists run in parallel: the same index in each belongs to one rule. An empty rule is
// skipped in all of them, so if only rule 2 is set, it stands at index 0.
void DescribeRules(const EventDesign& design, EventDto& event) {
    event.maxHQ = design.limit;
    event.noDuplicates = design.noDuplicates;
    auto& queries = event.filteringQueryStrings.emplace();
    auto& counts = event.flexibleCriteriaRequired.emplace();
    auto& names = event.flexibleCriteriaAnalyticsNames.emplace();
    for (const auto& [query, cars] : {std::pair{design.rule1, design.rule1Cars}, {design.rule2, design.rule2Cars}}) {
        if (!query.empty()) {
            queries.emplace_back(AsList(query));
            counts.emplace_back(cars);
            names.emplace_back(query);
        }
    }
    event.eventBonusPointMultiplier = design.bonusPercent;
    if (!design.bonusRule.empty()) {
        event.bonusPointFilteringQueryString = AsList(design.bonusRule);
    }
}

// These drivers keep to a low limit, so that a new player finds somebody to beat in every event.
constexpr size_t kBeginners = 12;
constexpr int kLimitOfBeginners = 130;

/// Most computer drivers are weak.
float StrengthOf(size_t seat) {
    // Divided by one less than the size, so that the last seat gets exactly 1. Squaring pushes the
    // middle down: seat 0 gets 0, seat 25 about 0.26 and seat 49 gets 1.
    float share = static_cast<float>(seat) / (EventDesign::kBucketSize - 1);
    return share * share;
}

}  // namespace

ScheduledEvent::ScheduledEvent(const GUID& id) : ScheduledEvent(RunOf(id)) {}

ScheduledEvent::ScheduledEvent(const CalendarRun& run) : m_run(run) {
    // The event data must be filled first, because the requirements and the bonus are both made
    // from it.
    m_event.m_eventData.OnNetworkRefresh(*Describe(run));
    m_requirements =
        MatchEligibilityUtils::CreateMatchEligilityGroup(m_event, m_filtering, *DesignTable<CardGroupList>());
    m_bonus = MatchBonus::Of(m_event, &m_filtering);
}

std::vector<CalendarRun> ScheduledEvent::Announced(DateTime now) {
    std::vector<CalendarRun> runs;
    // An empty span of time picks the runs that are on at this very moment. Each is followed
    // directly by its successor, so two events that are on give four runs.
    for (const CalendarRun& run : Schedule().Between(now, now)) {
        runs.insert(runs.end(), {run, Schedule().After(run)});
    }
    return runs;
}

const EventDesign& ScheduledEvent::DesignOf(const CalendarRun& run) {
    return DesignTable<EventDesigns>()->Rows().at(run.entry);
}

std::shared_ptr<EventDto> ScheduledEvent::Describe(const CalendarRun& run) {
    const EventDesign& design = DesignOf(run);
    auto event = std::make_shared<EventDto>();
    event->id = run.id.ToString();
    event->name = event->analyticsName = design.name;
    event->tag = design.lane;
    event->image = design.image;
    event->startDateTime = TimeUtils::BuildJavaScriptTimeString(run.start);
    event->endDateTime = TimeUtils::BuildJavaScriptTimeString(run.end);
    event->minRQ = design.minLevel;
    event->maxRQ = kAnyLevel;
    event->minEloScore = design.minTrophies;
    event->maxEloScore = kAnyTrophies;
    DescribeRules(design, *event);
    // The order matters: a trackSet anywhere in the server is an index into this list.
    std::ranges::transform(std::array{design.tracks1, design.tracks2, design.tracks3, design.tracks4},
                           std::back_inserter(event->challengeSetIds.emplace()), &GUID::ToString);
    event->bucketSize = EventDesign::kBucketSize;
    event->ticketRegenerationTime = design.ticketMinutes * TimeUtils::Min2Ms;
    // Named throws if the sheet "Events" names a prize table that doesn't exist, and then the
    // event can't be described at all.
    event->tieredPrizeId = DesignTable<EventPrizeTables>()->Named(design.prizeTable).id;
    event->eventCardPackId = design.pack.ToString();
    return event;
}

std::string ScheduledEvent::PrizeBoardId() const {
    return kEventMatchPrizePrefix + m_run.id.ToString();
}

const std::string& ScheduledEvent::NameFor(ServerPlayer& player) const {
    return InLanguageOf(player, Design().name, Design().germanName);
}

const std::vector<std::shared_ptr<ChallengeData>>& ScheduledEvent::Races(size_t trackSet) const {
    // A trackSet beyond the event's sets makes at() throw, while an id that no challenge set has
    // ends in the refusal below. The races returned belong to the design table and aren't copied.
    const ChallengeSetData* set =
        DesignTable<ChallengeSetList>()->GetEntryByGuid(Data().m_challengeSetIDs.at(trackSet));
    if (!set) {
        throw Refusal(500, "The event's tracks don't exist");
    }
    return set->Challenges();
}

// The run's id serves as the id of the match, by which Quit finds the event again. The opponent's
// cards are left for the caller to fill in.
MatchTerms ScheduledEvent::TermsOn(size_t trackSet) const {
    return {.mode = MatchMode::Event,
            .matchId = m_run.id,
            .races = Races(trackSet),
            .maxHandRating = Data().m_maxHandRQ,
            .requirements = m_requirements,
            .noDuplicates = Data().m_noDuplicates,
            .bonus = m_bonus,
            .prizeBoard = PrizeBoardId()};
}

/// Choosing a hand takes many simulated races, so the result is remembered beyond the request. It depends on nothing
/// but the run.
const RecordList<StrippedCardRecordDto>& ScheduledEvent::ChosenHand(size_t seat, size_t trackSet) {
    static std::unordered_map<GUID, RecordList<StrippedCardRecordDto>> chosen;
    // The limit needn't be part of the key, since it follows from the run and the seat.
    GUID id = m_run.IdOf(fmt::format("hand {} {}", seat, trackSet));
    if (auto known = chosen.find(id); known != chosen.end()) {
        return known->second;
    }
    // Drops everything at once instead of the oldest hands. A hand that is needed again comes out
    // the same, since its id, limit and strength don't change. References returned earlier become
    // invalid, so use one before the next call, as ComputerHand does.
    if (chosen.size() >= kMostHandsRemembered) {
        chosen.clear();
    }
    // In an event with a limit of 200, seats 0 to 11 get 130 and the others 200. If the event
    // allows only 100, all get 100.
    int limit = seat < kBeginners ? std::min(Data().m_maxHandRQ, kLimitOfBeginners) : Data().m_maxHandRQ;
    // A chooser is made once for each set of tracks and limit and serves all seats that share
    // them.
    const ComputerHands& chooser =
        m_choosers.try_emplace({trackSet, limit}, Races(trackSet), limit, m_requirements.get()).first->second;
    return chosen[id] = rivals::Stripped(chooser.Choose(StrengthOf(seat), std::hash<GUID>()(id)));
}

const CardRecordList& ScheduledEvent::ComputerHand(size_t seat, size_t trackSet) {
    // The lookup adds an empty hand if there is none, and an empty hand means that it has yet to
    // be filled.
    CardRecordList& hand = m_hands[{seat, trackSet}];
    if (hand.empty()) {
        hand = rivals::HandOf(ChosenHand(seat, trackSet));
    }
    return hand;
}

int ScheduledEvent::Lead(const std::shared_ptr<ChallengeData>& race, const std::shared_ptr<CardRecord>& card,
                         const std::shared_ptr<CardRecord>& opponent) const {
    // The bonus must be applied before the scores are read, or the lead would lack it. A positive
    // result means that the first card is ahead.
    std::shared_ptr<ChallengeResult> result = ComputerHands::Runs().Race(race, card, opponent);
    m_bonus.ApplyTo(*result);
    return result->Car1Score() - result->Car2Score();
}

// The hands are taken in order: the card at index 2 meets the opponent's card at index 2 in the
// third race. A hand with fewer cards than there are races makes at() throw.
int ScheduledEvent::Lead(const CardRecordList& hand, const CardRecordList& opponent, size_t trackSet) const {
    int lead = 0;
    for (size_t race = 0; const std::shared_ptr<ChallengeData>& challenge : Races(trackSet)) {
        lead += Lead(challenge, hand.at(race), opponent.at(race));
        ++race;
    }
    return lead;
}

// Finds the lead with the best order of the hand, while the opponent's order stays fixed. Each
// card is simulated once in each race, and the orders then only add up those leads. For 5 cards
// and 5 races that takes 25 simulations, where racing all 120 orders would take 600.
int ScheduledEvent::BestLead(const CardRecordList& hand, const CardRecordList& opponent, size_t trackSet) const {
    const auto& races = Races(trackSet);
    std::vector<std::vector<int>> leads(races.size());  // of each card in each race
    for (size_t race = 0; race < races.size(); ++race) {
        for (const std::shared_ptr<CardRecord>& card : hand) {
            leads[race].push_back(Lead(races[race], card, opponent.at(race)));
        }
    }
    std::vector<size_t> order(hand.size());
    // The order must begin ascending, because next_permutation reports the end when it comes back
    // to the ascending one. From any other start some orders would be left out.
    std::iota(order.begin(), order.end(), 0);
    // Starts at the lowest int because every order may lose, and a start at 0 would hide that.
    int best = std::numeric_limits<int>::min();
    do {
        int lead = 0;
        for (size_t race = 0; race < races.size(); ++race) {
            lead += leads[race][order.at(race)];
        }
        best = std::max(best, lead);
    } while (std::ranges::next_permutation(order).found);
    return best;
}

}  // namespace gridlane
