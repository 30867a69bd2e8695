/*
 * Keeps a player's season up to date and handles its goals, points and prizes. Constructing a
 * SeasonPass finds the player's season and day, saves unclaimed prizes when the season has
 * changed, and draws goals when the day has. Deeds then raise the progress of goals, completed
 * goals pay points, and points make prizes claimable. Everything lasting is in the PlayerPass
 * record, while terms and levels are rebuilt from the sheets each time. The lists of goals and
 * progress must stay parallel, as one position is used for both.
 */
#include "server/progression/season_pass.h"

#include <algorithm>

#include "contracts/player/currency_type.h"
#include "engine/core/entropy.h"
#include "network/formatters/member_formats.h"
#include "platform/time/time_utils.h"
#include "player/progress/pass_levels.h"
#include "server/features.h"
#include "server/matches/prizes.h"
#include "server/progression/goal_counter.h"
#include "server/progression/prize_growth.h"
#include "server/progression/progression_sheets.h"

namespace gridlane {

FORMATTERS(PlayerPass)

namespace {

constexpr int kDaysOfASeason = 14;
constexpr int kLastFairDay = 1;  // counted from 0; whoever comes later can't reach the season's last prize any more
/// The index of a goal is made of the day and the row, so that the game never takes yesterday's progress for today's.
constexpr int kGoalIndexesOfADay = 1000;

// Gives each different value once, in the order of its first row. TermsOf relies on this order, so
// moving rows in the sheet can change which season is running.
template <class Row>
std::vector<std::string> NamesIn(std::string Row::* column) {
    std::vector<std::string> names;
    for (const Row& row : RowsOf<Row>()) {
        if (std::ranges::count(names, row.*column) == 0) {
            names.push_back(row.*column);
        }
    }
    return names;
}

std::shared_ptr<PassLevel> LevelOf(const MilestoneTierRow& tier, const PrizeGrowth& growth) {
    auto reward = std::make_shared<Reward>();
    reward->rewardType = static_cast<int>(tier.prizeType);
    reward->rewardId = growth.Of(tier.prizeType, tier.prizeValue);
    // The real amount, if there is one, is already in rewardId.
    reward->rewardAmount = 1;
    auto level = std::make_shared<PassLevel>();
    level->amateurRewards = RecordList<Reward>{reward};
    // The list is empty but present, because PrizesOf dereferences it.
    level->proRewards.emplace();
    level->points = tier.points;
    level->costToSkip = tier.goldToSkip;
    return level;
}

RecordList<PassLevel> LevelsOf(const std::string& season, const PrizeGrowth& growth) {
    RecordList<PassLevel> levels;
    for (const MilestoneTierRow& tier : RowsOf<MilestoneTierRow>()) {
        if (tier.season == season) {
            levels.push_back(LevelOf(tier, growth));
        }
    }
    return levels;
}

/// Newcomers whom a season would leave too little time begin with the next one, which starts early for them.
CalendarRun SeasonOf(ServerPlayer& player, DateTime now) {
    static const Calendar kSeasons = Calendar::Every("Milestones", TimeSpan::FromDays(kDaysOfASeason));
    CalendarRun current = kSeasons.At(now);
    DateTime joined = TimeUtils::ParseJavaScriptISODateTimeString(player.Get<UserDto>().registrationDate.value_or(""));
    CalendarRun first = kSeasons.At(joined);
    CalendarRun next = kSeasons.After(first);
    // Someone who joins on day 5, counted from 0, skips the 9 days left of that season. Their next
    // one starts on the day they joined and lasts 9 + 14 = 23 days.
    int day = (joined - first.start).Days();
    const auto& state = player.Get<PlayerPass>().state;
    // Whoever already has a state for the first season stays in it and isn't moved on halfway.
    bool hasBegunFirst = state && *state->passId == first.id.ToString();
    if (day <= kLastFairDay || now >= next.end || hasBegunFirst) {
        return current;
    }
    // The early start is used until this season ends, even once the calendar has reached it.
    // Otherwise the player's day would jump back to 0 in the middle of the season.
    next.start = first.start + TimeSpan::FromDays(day);
    return next;
}

BattlePassDTO TermsOf(const CalendarRun& season, const PrizeGrowth& growth) {
    std::vector<std::string> names = NamesIn(&MilestoneTierRow::season);
    BattlePassDTO terms;
    terms.id = StrictGUID(season.id.ToString());
    terms.startDate = season.start;
    terms.endDate = season.end;
    // With 3 names in the sheet, season number 4 gets names[1].
    terms.name = names[static_cast<size_t>(season.number) % names.size()];
    terms.weeklyGoals.emplace();
    terms.swapGoalCostCurrencyType = GetCurrencyServerName(CurrencyType::Gold);
    terms.swapGoalCostAmount = SeasonPass::kGoldToSwapAGoal;
    terms.levels = LevelsOf(*terms.name, growth);
    return terms;
}

// Prize indexes count the amateur prizes of all levels first, then the pro ones. With 20 levels, 3
// is the amateur prize of levels[3] and 23 its pro prize. There must be at least one level, or the
// remainder would divide by zero.
const RecordList<Reward>& PrizesOf(const BattlePassDTO& terms, int prizeIndex) {
    const RecordList<PassLevel>& levels = *terms.levels;
    const PassLevel& level = *levels[static_cast<size_t>(prizeIndex) % levels.size()];
    return prizeIndex < std::ssize(levels) ? *level.amateurRewards : *level.proRewards;
}

SeasonPass::Cards Grant(Call& call, const RecordList<Reward>& rewards) {
    SeasonPass::Cards cards;
    for (const std::shared_ptr<Reward>& reward : rewards) {
        EventPrizeData prize(*reward);
        // What the prize brings is sorted by its type, because the answer lists cards from packs
        // apart from single ones.
        std::ranges::copy(GrantPrize(call, prize),
                          std::back_inserter(prize.IsCardPackType() ? cards.ofPacks : cards.single));
    }
    return cards;
}

std::shared_ptr<GoalProgress> NoProgressOn(const Goal& goal) {
    auto progress = std::make_shared<GoalProgress>();
    progress->goalIndex = goal.goalIndex;
    progress->type = goal.type;
    return progress;
}

}  // namespace

SeasonPass::SeasonPass(ServerPlayer& player, DateTime now)
    : m_player(player),
      m_pass(player.Change<PlayerPass>()),
      m_season(SeasonOf(player, now)),
      m_day((now - m_season.start).Days()),
      m_terms(TermsOf(m_season, PrizeGrowth(player, now))) {
    // The id is compared rather than the dates, so this also notices a player who has been away
    // for several seasons.
    if (!State() || *State()->passId != m_season.id.ToString()) {
        // This must come before BeginSeason, which replaces the season's name and the state that
        // the unclaimed prizes are worked out from.
        KeepLeftOverPrizes();
        BeginSeason();
        DrawGoals();
    } else if (State()->day != m_day) {
        DrawGoals();
    }
}

// Replaces the whole state, and with it the points and claimed prizes, but touches neither the
// goals nor the left-over prizes. The new state must exist before ClearProgress, which writes to
// it.
void SeasonPass::BeginSeason() {
    m_pass.season = m_terms.name;
    m_pass.state = std::make_shared<BattlePassPlayerData>();
    State()->corvexId = m_player.Id();
    State()->passId = m_season.id.ToString();
    State()->prizeLevelsClaimed.emplace();
    State()->weeklyGoalProgress.emplace();
    ClearProgress();
}

std::shared_ptr<BattlePassDTO> SeasonPass::Describe() const {
    // The goals of the day are added to a copy, so that m_terms keeps only what holds for the
    // whole season.
    auto pass = std::make_shared<BattlePassDTO>(m_terms);
    pass->dailyGoals = m_pass.goals;
    pass->numberOfDailyGoals = static_cast<int>(Goals().size());
    return pass;
}

std::shared_ptr<BattlePassData> SeasonPass::Progress() const {
    auto progress = std::make_shared<BattlePassData>();
    progress->battlePassDailyGoalProgress = State()->dailyGoalProgress;  // complete: the game may have missed an answer
    return progress;
}

void SeasonPass::CheckSeason(const GUID& id) const {
    if (id != m_season.id) {
        throw Refusal(400, "That season is over");
    }
}

// ---- Goals

std::shared_ptr<Goal> SeasonPass::GoalOfRow(size_t row) const {
    const MilestoneGoalRow& design = RowsOf<MilestoneGoalRow>()[row];
    auto goal = std::make_shared<Goal>();
    // Row 12 on day 3 becomes 3012, and SwapGoal gets the row back as 3012 % 1000. This works as
    // long as the sheet has no more than 1000 rows.
    goal->goalIndex = m_day * kGoalIndexesOfADay + static_cast<int>(row);
    goal->type = static_cast<int>(design.type);
    goal->targetAmount = design.target;
    goal->pointsWorth = design.points;
    goal->startDate = m_season.start + TimeSpan::FromDays(m_day);
    goal->duration = static_cast<int>(TimeSpan::FromDays(1).TotalSeconds());
    return goal;
}

size_t SeasonPass::DrawRow(const std::string& group, const MilestoneGoalRow* except) const {
    const UserDto& profile = m_player.Get<UserDto>();
    const std::vector<MilestoneGoalRow>& rows = RowsOf<MilestoneGoalRow>();
    std::vector<size_t> withinReach;
    for (size_t row = 0; row < rows.size(); ++row) {
        const MilestoneGoalRow& goal = rows[row];
        // The excluded goal is recognised by its address, so it must point into the sheet's own
        // rows, not to a copy. Profile values that aren't set count as 0.
        if (goal.group == group && &goal != except && goal.needsLevel <= profile.raceQuota.value_or(0) &&
            goal.needsCards <= profile.garageSlotsUsed.value_or(0) &&
            goal.needsCash <= profile.softCurrency1.value_or(0)) {
            withinReach.push_back(row);
        }
    }
    // This also guards the remainder below against zero. DrawGoals passes the refusal on, so every
    // group needs a goal that a beginner can reach, or no pass can be built for them.
    if (withinReach.empty()) {
        throw Refusal(400, "There is no other goal of that kind for you");
    }
    return withinReach[Entropy()() % withinReach.size()];
}

void SeasonPass::DrawGoals() {
    RecordList<Goal>& goals = m_pass.goals.emplace();
    for (const std::string& group : NamesIn(&MilestoneGoalRow::group)) {
        goals.push_back(GoalOfRow(DrawRow(group, nullptr)));
    }
    // This has to wait until all goals are drawn, as it makes one entry for each of them.
    ClearProgress();
    m_hasBegunNewDay = true;
}

void SeasonPass::ClearProgress() {
    // Noting the day keeps the constructor from drawing goals again until the next one.
    State()->day = m_day;
    RecordList<GoalProgress>& progress = State()->dailyGoalProgress.emplace();
    for (const std::shared_ptr<Goal>& goal : Goals()) {
        progress.push_back(NoProgressOn(*goal));
    }
}

// An index from yesterday is never found, as its day part differs, so a late request can't hit one
// of today's goals.
size_t SeasonPass::PlaceOfGoal(int goalIndex) const {
    auto goal = std::ranges::find(Goals(), goalIndex, &Goal::goalIndex);
    if (goal == Goals().end()) {
        throw Refusal(400, "That is none of today's goals");
    }
    return static_cast<size_t>(goal - Goals().begin());
}

void SeasonPass::SetProgress(size_t place, int progress) {
    const Goal& goal = *Goals()[place];
    GoalProgress& entry = *(*State()->dailyGoalProgress)[place];
    // A complete goal is left alone, which keeps its points from being paid twice.
    if (entry.isComplete) {
        return;
    }
    // With a target of 10, a progress of 12 is stored as 10 and completes the goal.
    entry.progression = static_cast<float>(std::clamp(progress, 0, goal.targetAmount));
    entry.isComplete = progress >= goal.targetAmount;
    AddPoints(entry.isComplete ? goal.pointsWorth : 0);
}

// The deeds aren't removed here, so a second call with the same ones would count them again.
bool SeasonPass::CountDeeds() {
    bool hasCounted = false;
    for (const Deed& deed : m_player.Deeds()) {
        for (size_t place = 0; place < Goals().size(); ++place) {
            const Goal& goal = *Goals()[place];
            const GoalProgress& entry = *(*State()->dailyGoalProgress)[place];
            // Limiting the step to the target keeps the sum below at no more than twice the
            // target, however large the deed is.
            int step = std::min(ProgressBy(deed, static_cast<ObjectiveType>(goal.type)), goal.targetAmount);
            if (step > 0 && !entry.isComplete) {
                // Since entry refers to the stored progress, the next deed already builds on this
                // result.
                SetProgress(place, static_cast<int>(entry.progression) + step);
                hasCounted = true;
            }
        }
    }
    return hasCounted;
}

void SeasonPass::SwapGoal(size_t place, std::optional<size_t> row) {
    const std::vector<MilestoneGoalRow>& rows = RowsOf<MilestoneGoalRow>();
    // The swap is done on copies, which are stored only at the end, so a refusal on the way leaves
    // goals and progress as they were.
    RecordList<Goal> goals = Goals();
    RecordList<GoalProgress> progress = *State()->dailyGoalProgress;
    if (progress[place]->isComplete) {
        throw Refusal(400, "That goal is complete");
    }
    if (!row) {
        const MilestoneGoalRow& old = rows.at(static_cast<size_t>(goals[place]->goalIndex % kGoalIndexesOfADay));
        row = DrawRow(old.group, &old);
    } else if (*row >= rows.size()) {
        throw Refusal(400, "There is no such goal");
    }
    goals[place] = GoalOfRow(*row);
    // The new goal is in the list already and counts once itself, so only a second match is a
    // duplicate. Replacing a goal by itself is therefore allowed and just clears its progress.
    if (std::ranges::count(goals, goals[place]->goalIndex, &Goal::goalIndex) > 1) {
        throw Refusal(400, "You have that goal already");
    }
    progress[place] = NoProgressOn(*goals[place]);
    m_pass.goals = std::move(goals);
    State()->dailyGoalProgress = std::move(progress);
}

// ---- Points and prizes

void SeasonPass::AddPoints(int points) {
    // The sum is made in 64 bits, since it could overflow an int before it is clamped.
    State()->currentPoints =
        static_cast<int>(std::clamp<int64_t>(int64_t{State()->currentPoints} + points, 0, INT32_MAX));
}

int SeasonPass::PriceOfLevels(int count) const {
    std::optional<int> price = PassLevels(&m_terms, State().get()).CostOfNext(count);
    // The price is empty if the pass can't offer that many further levels.
    if (count < 1 || !price) {
        throw Refusal(400, "There aren't so many levels to buy");
    }
    return *price;
}

void SeasonPass::SkipLevels(int count) {
    PassLevels levels(&m_terms, State().get());
    // The points are set to those of the level reached instead of being raised by a difference.
    // The count must have passed PriceOfLevels first.
    State()->currentPoints = levels.PointsOf(levels.Current() + count);
}

std::vector<int> SeasonPass::Claimable() const {
    return PassLevels(&m_terms, State().get()).PrizeIndexesLeftToClaim();
}

void SeasonPass::KeepLeftOverPrizes() {
    BattlePassDTO ended;
    // The ended season is rebuilt from its stored name, as m_terms already describes the new one.
    // Building m_terms has also noted today's level, so these prizes have today's size.
    ended.levels = LevelsOf(*m_pass.season, PrizeGrowth(m_player));
    // Starting with the prizes kept earlier lets those of several ended seasons add up.
    RecordList<Reward> prizes = LeftOverPrizes();
    for (int index : PassLevels(&ended, State().get()).PrizeIndexesLeftToClaim()) {
        std::ranges::copy(PrizesOf(ended, index), std::back_inserter(prizes));
    }
    m_pass.leftOverPrizes = std::move(prizes);
}

RecordList<Reward> SeasonPass::MarkAsClaimed(const std::vector<int>& prizeIndexes) {
    RecordList<Reward> prizes;
    for (int index : prizeIndexes) {
        // Claimable is asked anew for each index, because the line below changes it. In a list of
        // 3 and 3, the second one is therefore refused.
        if (std::ranges::count(Claimable(), index) == 0) {
            throw Refusal(400, "That prize isn't earned, or has been claimed already");
        }
        State()->prizeLevelsClaimed.Edit().push_back(index);
        std::ranges::copy(PrizesOf(m_terms, index), std::back_inserter(prizes));
    }
    return prizes;
}

void SeasonPass::Claim(Call& call, const std::vector<int>& prizeIndexes) {
    if (prizeIndexes.empty()) {
        throw Refusal(400, "There is nothing to claim");
    }
    // All indexes are checked and marked before Grant runs, so a list with one bad index grants
    // nothing.
    Grant(call, MarkAsClaimed(prizeIndexes));
}

SeasonPass::Cards SeasonPass::ClaimAll(Call& call) {
    // This is a copy, so the prizes are still at hand after the stored list is emptied below.
    RecordList<Reward> prizes = LeftOverPrizes();
    if (prizes.empty() && Claimable().empty()) {
        throw Refusal(400, "There is nothing to claim");
    }
    m_pass.leftOverPrizes.emplace();
    // Claimable returns its own list, so marking prizes doesn't disturb the loop over it. If only
    // left-over prizes exist, it is empty and adds nothing.
    std::ranges::copy(MarkAsClaimed(Claimable()), std::back_inserter(prizes));
    return Grant(call, prizes);
}

}  // namespace gridlane
