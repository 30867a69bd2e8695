/*
 * Plays the achievements server inside the game. DescribeTrack builds one track from the table
 * kGoals when the handler is made, while progress sits in m_serverData, which is loaded from a
 * file. SetupMockResponse lets Act change that data according to the end point, saves it, and then
 * adds the player's state, so an answer already shows its own change. Goals keep no progress of
 * their own: they read a counter shared by their kind.
 */
#include "features/progression/achievements/achievements_local_server_network_handler.h"

#include "contracts/game/game_event_code.h"
#include "contracts/match/prize_type.h"
#include "contracts/progression/objective_type.h"
#include "engine/program/clock.h"
#include "engine/program/random.h"
#include "features/progression/achievements/tracks/achievements_track_type.h"
#include "foundation/text/object_file_serialiser.h"
#include "network/records/card_records.h"
#include "network/records/prize_records.h"
#include "network/requests/achievements_requests.h"
#include "platform/data_folder.h"
#include "platform/time/time_utils.h"

namespace gridlane {

namespace {

using Handler = AchievementsLocalServerNetworkHandler;
using Data = Handler::AchievementsLocalServerData;

// Ids from the sheets Cars and CarPacks.
constexpr const char* kCar = "c111465e-f6fe-5d2c-b161-829afefbda3a";
constexpr const char* kFirstPack = "4d733363-e10f-5526-b590-57724b371a59";
constexpr const char* kSecondPack = "f075bc2e-58de-5a76-80e4-f2d87af68042";

// Also the step in points from one reward level to the next.
constexpr int kPointsOfAGoal = 5;
constexpr int kDayWithoutPoints = 6;
// An index into the levels of DescribeLevels, the first of which has the car among its prizes.
constexpr int kLevelWithTheCar = 0;

// What goals of one sort have in common. The counter points to a member of the saved data, so
// goals of a kind advance together: 12 event matches won complete the goals for 10 and 12, but not
// those for 15 and 18.
struct Kind {
    ObjectiveType type;
    const char *analyticsName, *text;
    int Data::* counter;
};
constexpr Kind kWins{ObjectiveType::WinMatchEvents, "Win Event Matches", "Win {0} Event Matches",
                     &Data::EventMatchesWon};
constexpr Kind kLevel{ObjectiveType::ReachRaceQuota, "ReachRQ", "Reach RQ {0}", &Data::LevelReached};
constexpr Kind kMatches{ObjectiveType::CompleteMatchAny, "Complete Any Match", "Complete {0} Matches",
                        &Data::CompleteAnyMatch};
constexpr Kind kFuses{ObjectiveType::FuseCarAny, "Fusy Any Card", "Fuse {0} Cars", &Data::FuseAnyCar};

// The id tells tabs apart, not the name: two tabs are called "Matches".
struct Tab {
    const char *name, *id;
};
constexpr Tab kFirstMatchesTab{"Matches", "59d397e5-6340-424b-a318-0d3cc9aa19ea"};
constexpr Tab kPlayerTab{"Player", "3434eda2-3191-404f-8d27-039e7d4ede23"};
constexpr Tab kCarsTab{"Cars", "3b2f9fa1-a5dd-4a9e-8a04-01d5ca45884a"};
constexpr Tab kMatchesTab{"Matches", "f41c5d59-601d-4799-83a9-37f16fddc51b"};

// One id per day, at index day - 1. The length also sets how many days DescribeTrack builds, so a
// goal for day 8 would need an eighth id.
constexpr const char* kDayIds[] = {"8a2bc41e-1811-4572-b217-391752428042", "5c59b7e8-78ac-44af-83c0-dcc9f2022be0",
                                   "2235e043-d73a-4121-b0c4-a988a7f43816", "d8003106-e397-4452-8676-97fe91e38bd2",
                                   "d569f6bc-f7ce-4ec3-ba3b-f67ff9370ee6", "75cb3d70-7452-4b1e-afe7-22cfc0c7cbaa",
                                   "46d23061-7f6a-41d7-8ee3-fe6a270c727b"};

struct TestGoal {
    int day;
    Tab tab;
    const char* id;
    Kind kind;
    int target;
};
// The order matters in three ways. The first goal pays the car, goals of one tab within a day
// stand together so that DescribeDay makes a single tab of them, and the targets of a kind rise,
// as completing all leaves each counter at the last target written: 18 wins, level 500, 50 matches
// and 2 fuses.
constexpr TestGoal kGoals[] = {
    {1, kFirstMatchesTab, "e6236d49-cfde-405a-8392-929341cb9abd", kWins, 10},
    {1, kFirstMatchesTab, "b8073c26-f5c9-484a-bb64-e52a3b216930", kWins, 12},
    {1, kFirstMatchesTab, "ca1cc5a4-fc25-4fd8-84f6-36c2d2753505", kWins, 15},
    {1, kFirstMatchesTab, "6c797227-a399-40ac-a00b-bfd906f6c3ec", kWins, 18},
    {1, kPlayerTab, "c56dc11c-8eee-4831-8d4d-4a49a2ec77a5", kLevel, 250},
    {1, kPlayerTab, "6dbe8550-f306-4d85-aa33-24e5dc35a60f", kLevel, 500},
    {2, kMatchesTab, "c19ea2a9-8ad6-40b0-ae59-3c7d89203d4c", kMatches, 8},
    {2, kCarsTab, "aef53966-f6b3-4614-98c8-e783a5f12ad5", kFuses, 2},
    {3, kMatchesTab, "a4023a01-6494-4df4-81ee-703e0a468933", kMatches, 16},
    {4, kMatchesTab, "bffe4a8c-f9f9-408d-aeb7-d7ef075da9bd", kMatches, 24},
    {5, kMatchesTab, "bdf7f594-2524-4104-b274-7f33668ed80a", kMatches, 32},
    {6, kMatchesTab, "83e06957-f058-4ef0-95f0-d511ede4ff13", kMatches, 40},
    {7, kMatchesTab, "ac6f4cec-c26e-4fa9-98cc-447049717457", kMatches, 50},
};

bool PaysTheCar(const TestGoal& goal) {
    // Compares addresses, so the goal must be a reference into kGoals; a copy of the first goal
    // wouldn't count.
    return &goal == kGoals;
}

const TestGoal& GoalNamedIn(const Json& payload) {
    for (const TestGoal& goal : kGoals) {
        // Both ids must match. A missing goalId reads as an empty string, which equals none of the
        // ids and so ends in the exception.
        if (payload.value("trackId", "") == Handler::kTrackId && payload.value("goalId", "") == goal.id) {
            return goal;
        }
    }
    throw std::invalid_argument("Couldn't find goal dto");
}

/// Without a value, the prize is a random amount of two digits.
std::shared_ptr<PrizeDto> Prize(PrizeType type, const char* value = nullptr) {
    auto prize = std::make_shared<PrizeDto>();
    prize->prizeType = static_cast<int>(type);
    // Drawn while the track is described, so a handler repeats the same amounts in its answers and
    // a new handler draws others.
    prize->prizeValue = value ? value : std::to_string(Random::Range(10, 100));
    return prize;
}

std::shared_ptr<AchievementsGoalDto> Describe(const TestGoal& goal) {
    auto record = std::make_shared<AchievementsGoalDto>();
    record->id = goal.id;
    record->analyticsName = goal.kind.analyticsName;
    record->objectiveType = static_cast<int>(goal.kind.type);
    record->targetAmount = goal.target;
    record->duration = -1;
    record->goalString = goal.kind.text;
    if (goal.day != kDayWithoutPoints) {
        record->pointsAwarded = kPointsOfAGoal;
    }
    RecordList<PrizeDto>& prizes = record->rewards.emplace();
    prizes = {Prize(PrizeType::Cash), Prize(PrizeType::Gold)};
    if (PaysTheCar(goal)) {
        prizes.insert(prizes.begin(), Prize(PrizeType::Card, kCar));
    }
    return record;
}

std::shared_ptr<AchievementsGoalGroupDto> DescribeDay(int day) {
    auto group = std::make_shared<AchievementsGoalGroupDto>();
    group->id = kDayIds[day - 1];
    group->name = group->analyticsName = "Day " + std::to_string(day);
    // Day 1 opens without delay, day 3 after two unlock periods.
    group->unlockDelay = Handler::kGroupUnlockTimeSecs * (day - 1);
    RecordList<AchievementsGoalSubGroupDto>& tabs = group->subgroups.emplace();
    // Points into a record held by a shared_ptr, so it stays valid when tabs grows.
    RecordList<AchievementsGoalDto>* goalsOfTab = nullptr;
    for (const TestGoal& goal : kGoals) {
        if (goal.day != day) {
            continue;
        }
        // A new tab starts when the id differs from the last tab's. Day 1 gives two: four goals
        // under kFirstMatchesTab, then two under kPlayerTab. The first goal of a day always starts
        // one, so goalsOfTab is set before it is used.
        if (tabs.empty() || *tabs.back()->id != goal.tab.id) {
            AchievementsGoalSubGroupDto& tab = *tabs.emplace_back(std::make_shared<AchievementsGoalSubGroupDto>());
            tab.id = goal.tab.id;
            tab.name = tab.analyticsName = goal.tab.name;
            goalsOfTab = &tab.goals.emplace();
        }
        goalsOfTab->push_back(Describe(goal));
    }
    return group;
}

RecordList<AchievementsLevelRewardDto> DescribeLevels() {
    using enum PrizeType;
    const RecordList<PrizeDto> prizesByLevel[] = {
        {Prize(Cash), Prize(Gold), Prize(Card, kCar), Prize(CardPack, kFirstPack)},
        {Prize(Cash)},
        {Prize(Cash), Prize(Gold), Prize(CardPack, kSecondPack)},
        {Prize(Cash), Prize(Gold), Prize(GarageSlots, "3")},
        {Prize(Cash), Prize(Gold)}};
    RecordList<AchievementsLevelRewardDto> levels;
    for (const RecordList<PrizeDto>& prizes : prizesByLevel) {
        AchievementsLevelRewardDto& level = *levels.emplace_back(std::make_shared<AchievementsLevelRewardDto>());
        // The size already counts the level just added, so the first needs 5 points and the fifth
        // 25.
        level.points = kPointsOfAGoal * static_cast<int>(levels.size());
        level.prizes = prizes;
    }
    return levels;
}

std::shared_ptr<AchievementsTrackDto> DescribeTrack() {
    auto track = std::make_shared<AchievementsTrackDto>();
    track->id = Handler::kTrackId;
    track->name = track->analyticsName = "Onboarding";
    track->type = static_cast<int>(AchievementsTrackType::Onboarding);
    // The track runs for half an hour from the making of the handler; no request renews these
    // dates, not even a reset.
    track->startDate = TimeUtils::BuildJavaScriptTimeString(Clock::UtcNow());
    track->endDate = TimeUtils::BuildJavaScriptTimeString(Clock::UtcNow() + TimeSpan::FromMinutes(30));
    track->rewards = DescribeLevels();
    RecordList<AchievementsGoalGroupDto>& days = track->goalGroups.emplace();
    for (int day = 1; day <= std::ssize(kDayIds); ++day) {
        days.push_back(DescribeDay(day));
    }
    return track;
}

// The same cardRecordId comes back at each call, so several claims describe one and the same
// record; only dateTimeAdded differs.
std::shared_ptr<CardRecordDto> PrizeCard() {
    auto card = std::make_shared<CardRecordDto>();
    card->cardRecordId = "f62ee8dd-5ce8-4ffe-90b8-4a859c8d8f64";
    card->cardId = kCar;
    card->dateTimeAdded = TimeUtils::BuildJavaScriptTimeString(Clock::UtcNow());
    card->engineMajor = card->engineMinor = card->weightMajor = card->weightMinor = 0;
    card->chassisMajor = card->chassisMinor = card->gearingMajor = card->gearingMinor = 0;
    card->locked = card->retuned = card->isRetuningDone = false;
    card->racesTilService = 10;
    card->cardWins = card->cardLosses = card->cardDraws = 0;
    card->state = 0;
    return card;
}

}  // namespace

Handler::AchievementsLocalServerNetworkHandler()
    : m_track(DescribeTrack()),
      m_serverData(ObjectFileSerialiser<Data>::LoadOrDefault(GetServerDataPath())),
      m_subscription(
          EventRouter::Global().Subscribe(this, {GameEventCode::PlayerLevel_SetLevel}, &Handler::OnSetLevel)) {
    for (const TestGoal& goal : kGoals) {
        // Called for its side effect: a goal missing from the loaded data gets an entry, so the
        // file saved below has one for every goal.
        IsCollected(goal.id);
    }
    Save();
}

std::filesystem::path Handler::GetServerDataPath() {
    return DataFolder::Path() / "AchievementsLocalServerData.dat";
}

void Handler::Save() const {
    ObjectFileSerialiser<Data>::SaveData(GetServerDataPath(), m_serverData);
}

void Handler::OnSetLevel(int raceQuota) {
    // Changes memory only; it reaches the file with the next Save, which a plain sync doesn't
    // make.
    m_serverData.LevelReached = raceQuota;
}

/// Whether the goal's prize was collected. Adds an entry for the goal if there is none yet.
bool& Handler::IsCollected(const std::string& goalId) {
    auto& states = m_serverData.GoalPrizeStateData;
    auto state = std::ranges::find(states, goalId, &AchievementsLocalServerPrizeStateData::id);
    // The result refers into the stored list, so callers use it at once, before another entry is
    // added.
    return (state == states.end() ? states.emplace_back(AchievementsLocalServerPrizeStateData{goalId}) : *state)
        .isCollected;
}

void Handler::SetupMockResponse(const std::string& endPoint, const Json& payload, std::shared_ptr<Record>& response) {
    // Throws for an unknown end point or goal; then nothing is saved and response stays untouched.
    std::shared_ptr<RootGridlaneNetworkResponseDto> answer = Act(endPoint, payload);
    if (endPoint != AchievementsSyncRequest::kPath) {
        Save();
    }
    answer->achievementsPlayerData.emplace().push_back(CreatePlayerDataDto());
    response = answer;
}

std::shared_ptr<RootGridlaneNetworkResponseDto> Handler::Act(const std::string& endPoint, const Json& payload) {
    if (endPoint == ClaimGoalRewardsRequest::kPath) {
        return ClaimGoal(payload);
    }
    if (endPoint == ClaimTrackRewardRequest::kPath) {
        return ClaimLevel(payload.value("rewardIndex", 0));
    }
    auto answer = std::make_shared<AchievementsSyncResponseDto>();
    if (endPoint == kSetGoalProgressPath) {
        // Sets the counter of the whole kind: a progression of 300 sent for the level goal of 250
        // also counts towards the one of 500. A missing value sets 0.
        m_serverData.*GoalNamedIn(payload).kind.counter = payload.value("progression", 0);
        return answer;
    }
    if (endPoint == kResetTrackPath) {
        Reset();
    } else if (endPoint == kCompleteAllPath) {
        for (const TestGoal& goal : kGoals) {
            m_serverData.*goal.kind.counter = goal.target;  // the last goal of a kind has the highest target
        }
    } else if (endPoint != AchievementsSyncRequest::kPath) {
        throw std::invalid_argument("The local achievements don't answer " + endPoint);
    }
    // Sync, reset and completing all send the track along; setting progress has already returned
    // without it.
    answer->achievementTracks.emplace().push_back(m_track);
    return answer;
}

std::shared_ptr<AchievementsClaimRewardResponseDto> Handler::ClaimGoal(const Json& payload) {
    const TestGoal& goal = GoalNamedIn(payload);
    IsCollected(goal.id) = true;
    m_serverData.PointsAwarded += kPointsOfAGoal;
    // A claim brings one card: in individualCards for the goal that pays the car, else in
    // cardPackCards.
    auto answer = std::make_shared<AchievementsClaimRewardResponseDto>();
    (PaysTheCar(goal) ? answer->individualCards : answer->cardPackCards).emplace().push_back(PrizeCard());
    return answer;
}

std::shared_ptr<AchievementsClaimRewardResponseDto> Handler::ClaimLevel(int level) {
    m_serverData.PrizeLevelsClaimed.push_back(level);
    auto answer = std::make_shared<AchievementsClaimRewardResponseDto>();
    if (level == kLevelWithTheCar) {
        answer->individualCards.emplace().push_back(PrizeCard());
    }
    return answer;
}

void Handler::Reset() {
    // The members not named go back to their defaults, which is why the loop below enters the
    // goals anew. A level of 100 lies below 250, so both level goals are open again.
    m_serverData = {.LevelReached = 100};
    for (const TestGoal& goal : kGoals) {
        IsCollected(goal.id) = false;
    }
}

std::shared_ptr<AchievementsPlayerDatumDto> Handler::CreatePlayerDataDto() {
    auto datum = std::make_shared<AchievementsPlayerDatumDto>();
    datum->achievementTrackId = kTrackId;
    datum->currentPoints = m_serverData.PointsAwarded;
    datum->prizeLevelsClaimed.emplace().assign(m_serverData.PrizeLevelsClaimed.begin(),
                                               m_serverData.PrizeLevelsClaimed.end());
    RecordList<AchievementsGoalProgressDto>& goals = datum->goalProgress.emplace();
    for (const TestGoal& goal : kGoals) {
        AchievementsGoalProgressDto& progress = *goals.emplace_back(std::make_shared<AchievementsGoalProgressDto>());
        progress.id = goal.id;
        progress.progression = m_serverData.*goal.kind.counter;
        // Worked out afresh for each answer and not stored, so lowering a counter makes a goal
        // incomplete again while isCollected stays.
        progress.isComplete = *progress.progression >= goal.target;
        progress.isCollected = IsCollected(goal.id);
    }
    return datum;
}

}  // namespace gridlane
