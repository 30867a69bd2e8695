// The milestones on the server. One season of 14 days follows another; a newcomer's first is longer, unless it has just
// begun. Each day brings four goals, whose points earn the season's tiers. Points are lost when their season ends;
// prizes that were earned wait until they are claimed.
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
    OptionalRecords<Goal> goals;  // in the same order as their progress in `state`
    OptionalText season;          // the season to which `state` belongs, by its name in the sheet
    OptionalRecords<Reward> leftOverPrizes;

    RECORD(PlayerPass, Record, state, goals, season, leftOverPrizes)
};

/// One player's pass at one moment. The constructor begins the new season or day if one has come. All changes are kept
/// with the player's request. What the player may not do is refused.
class SeasonPass {
public:
    static constexpr int kGoldToSwapAGoal = 10;

    SeasonPass(ServerPlayer& player, DateTime now);

    /// Whether this request has begun a new day, so that the game can't know today's goals yet.
    bool HasBegunNewDay() const { return m_hasBegunNewDay; }
    std::shared_ptr<BattlePassDTO> Describe() const;
    /// The player's state; later changes show in it.
    const std::shared_ptr<BattlePassPlayerData>& State() const { return m_pass.state; }
    const RecordList<Goal>& Goals() const { return *m_pass.goals; }
    /// The progress in the form that is added to other answers.
    std::shared_ptr<BattlePassData> Progress() const;
    /// Refuses the id of a season that isn't running.
    void CheckSeason(const GUID& id) const;

    // ---- Goals; `place` is the index among today's goals

    size_t PlaceOfGoal(int goalIndex) const;
    /// Does nothing for a goal that is complete. A goal that becomes complete gives its points.
    void SetProgress(size_t place, int progress);
    /// Adds what the player's deeds bring. Returns false if none counted.
    bool CountDeeds();
    /// Replaces the goal by the one in that row of the sheet; without a row, by another goal of its group.
    void SwapGoal(size_t place, std::optional<size_t> row = std::nullopt);
    void DrawGoals();
    void ClearProgress();

    // ---- Points and prizes

    void AddPoints(int points);
    /// What it costs to skip that many levels, in gold. Refuses more levels than are left.
    int PriceOfLevels(int count) const;
    void SkipLevels(int count);
    void BeginSeason();

    struct Cards {
        RecordList<CardRecordDto> single{};
        RecordList<CardRecordDto> ofPacks{};
    };
    /// The indexes of the prizes that are earned and not yet claimed.
    std::vector<int> Claimable() const;
    /// Prizes of earlier seasons that are earned and not yet claimed.
    const RecordList<Reward>& LeftOverPrizes() const { return *m_pass.leftOverPrizes; }
    void Claim(Call& call, const std::vector<int>& prizeIndexes);
    /// Claims the prizes left over from earlier seasons, and then all that are earned in this one.
    Cards ClaimAll(Call& call);

private:
    void KeepLeftOverPrizes();
    RecordList<Reward> MarkAsClaimed(const std::vector<int>& prizeIndexes);
    std::shared_ptr<Goal> GoalOfRow(size_t row) const;
    size_t DrawRow(const std::string& group, const MilestoneGoalRow* except) const;

    ServerPlayer& m_player;
    PlayerPass& m_pass;
    CalendarRun m_season;
    int m_day;              // the day of the season, counted from 0
    BattlePassDTO m_terms;  // without goals
    bool m_hasBegunNewDay = false;
};

}  // namespace gridlane
