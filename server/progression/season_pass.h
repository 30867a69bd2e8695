// The milestones on the server. Seasons of 14 days follow each other; each day brings four goals, whose points earn
// the season's tiers. Points end with their season; prizes that were earned wait for the next claim.
#pragma once

#include "network/records/battle_pass_records.h"
#include "network/records/card_records.h"
#include "server/calendar.h"

namespace gridlane {

class ServerPlayer;
struct Call;
struct MilestoneGoalRow;

struct PlayerPass : Record {
    std::shared_ptr<BattlePassPlayerData> state;
    OptionalRecords<Goal> goals;  // in the order of their progress in `state`
    OptionalText season;          // the name in the sheet of the one that `state` is of
    OptionalRecords<Reward> leftOverPrizes;

    RECORD(PlayerPass, Record, state, goals, season, leftOverPrizes)
};

/// One player's pass at one moment. Making it begins the new season or day, if one has come. All changes are the
/// player's, kept with their request; what the player may not do is refused.
class SeasonPass {
public:
    static constexpr int kGoldToSwapAGoal = 10;

    SeasonPass(ServerPlayer& player, DateTime now);

    /// The game can't know today's goals yet.
    bool HasBegunNewDay() const { return m_hasBegunNewDay; }
    std::shared_ptr<BattlePassDTO> Describe() const;
    /// Follows later changes.
    const std::shared_ptr<BattlePassPlayerData>& State() const { return m_pass.state; }
    const RecordList<Goal>& Goals() const { return *m_pass.goals; }
    /// As an answer tells it on the side.
    std::shared_ptr<BattlePassData> Progress() const;
    /// Refuses the id of a season that isn't running.
    void CheckSeason(const GUID& id) const;

    // ---- Goals, by their place among today's

    size_t PlaceOfGoal(int goalIndex) const;
    /// A goal that is complete stays so, and has given its points.
    void SetProgress(size_t place, int progress);
    /// By the player's deeds. False when none counted.
    bool CountDeeds();
    /// For the goal of that row of the sheet; without one, for another of its group.
    void SwapGoal(size_t place, std::optional<size_t> row = std::nullopt);
    void DrawGoals();
    void ClearProgress();

    // ---- Points and prizes

    void AddPoints(int points);
    /// In gold. Refuses more than there are.
    int PriceOfLevels(int count) const;
    void SkipLevels(int count);
    void BeginSeason();

    struct Cards {
        RecordList<CardRecordDto> single{};
        RecordList<CardRecordDto> ofPacks{};
    };
    /// The prize indexes that are earned and not claimed.
    std::vector<int> Claimable() const;
    /// What earlier seasons ended with, earned and not claimed.
    const RecordList<Reward>& LeftOverPrizes() const { return *m_pass.leftOverPrizes; }
    void Claim(Call& call, const std::vector<int>& prizeIndexes);
    /// What is left over, and then all that is earned.
    Cards ClaimAll(Call& call);

private:
    void KeepLeftOverPrizes();
    RecordList<Reward> MarkAsClaimed(const std::vector<int>& prizeIndexes);
    std::shared_ptr<Goal> GoalOfRow(size_t row) const;
    size_t DrawRow(const std::string& group, const MilestoneGoalRow* except) const;

    ServerPlayer& m_player;
    PlayerPass& m_pass;
    CalendarRun m_season;
    int m_day;              // of the season, from 0
    BattlePassDTO m_terms;  // without goals
    bool m_hasBegunNewDay = false;
};

}  // namespace gridlane
