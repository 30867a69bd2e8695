/*
 * Plays the game day after day by turning each intention into an errand and handing it to the
 * runner. PlayDay() sets the order: the night, the start, free things, matches, spending and a
 * verdict on the day's figures. Nearly all of this goes through Do(), which takes a plan instead
 * of a finished errand, so that it can plan afresh when the game is killed midway. The kill comes
 * from a countdown that PlayDay() arms and the runner's hook lowers before each step, so it can
 * strike inside any errand. The diary gathers the figures that Judge() compares with those of
 * earlier days.
 */
#include "tools/play/career/career.h"

#include <ranges>

#include "cards/card_record.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "tools/play/career/garage_errands.h"
#include "tools/play/career/reward_errands.h"
#include "tools/play/features/lessons.h"
#include "tools/play/script.h"

namespace gridlane {

using namespace std::chrono_literals;

namespace {

// The matches of a day.
constexpr int kCampaignMatches = 9;
constexpr int kMatchesOfAnotherMode = 2;
constexpr int kMatchesOfAModeAfterLastBoss = 5;

constexpr int kGoldForSlots = 100;  // gold that is kept for slots, and not spent on packs
constexpr int kStepsOfADay = 250;   // fewer than any day takes, so that the kill comes within the day
constexpr size_t kMostDaysAtOneMatch = 4;
constexpr size_t kDaysToSeeAllModes = 3;
constexpr double kMostMegabytesOfGrowth = 40;  // enough for some hundred cards and boards, and remembered races

void PlayCareer(Journey& journey, const Arguments& given) {
    Career career(journey, journey.Seed());
    fmt::print("{}", Diary::Heading());
    for (int day = 0; day < given.Count(0); ++day) {
        fmt::print("{}", Diary::Line(career.PlayDay()));
        // Output to a file or pipe is buffered, so without this a finished day might not show
        // until much later.
        std::fflush(stdout);
    }
    fmt::print("{}The last boss is {}.\n", career.GetDiary().Summary(),
               career.HasBeatenLastBoss() ? "beaten" : "still ahead");
}

const ScriptStep s_career("play career", "COUNT",
                          "so many days from the first start on; the last boss takes about twenty", &PlayCareer);

}  // namespace

// The one seed drives both the moments of the kills and the tactician. The members are built
// before the body runs, so the diary already listens to the device when the journey begins.
Career::Career(Journey& journey, int seed)
    : m_journey(journey), m_chance(static_cast<unsigned>(seed)), m_tactician(seed) {
    m_journey.BeginAsAnybody();
    m_runner.beforeEachStep = [this] {
        // Fires when the count reaches exactly 0. Armed with 1, it strikes before the very next
        // step; set to 0, it goes on to -1 and below and doesn't fire, which is how PlayDay()
        // disarms it.
        if (--m_stepsUntilKill == 0) {
            int moment = static_cast<int>(m_chance() % 3);
            moment == 0 ? m_journey.Kill() : moment == 1 ? m_journey.KillBefore("api/*") : m_journey.KillAfter("api/*");
        }
    };
}

// The result refers to an element of the diary's list, which may move when the next day is closed.
// Use it before the next call.
const Diary::Day& Career::PlayDay() {
    if (!m_diary.Days().empty()) {
        PassNight();
    }
    // From 1 to 250, since the remainder runs from 0 to 249.
    m_stepsUntilKill = 1 + static_cast<int>(m_chance() % kStepsOfADay);
    Arrive();
    m_diary.OpenDay();
    TakeWhatIsFree();
    PlayCampaign();
    PlayOtherModes();
    // A second round, because the day's matches can have completed milestones and achievements.
    TakeWhatIsFree();
    Spend();
    // From here on the game must stay alive: the comparison with the server and CloseDay() both
    // need it, and CloseDay() also needs the home screen.
    m_stepsUntilKill = 0;
    Do([this] { return m_runner.WayHome(); });
    m_journey.AgreeWithServer();
    // Set before Judge(), which excuses a player who has won the whole campaign from its campaign
    // checks.
    m_hasBeatenLastBoss = !RacingErrands::NextHurdle();
    const Diary::Day& day = m_diary.CloseDay();
    Judge(day);
    return day;
}

bool Career::Do(const std::function<std::optional<Errand>()>& plan) {
    // Having no errand means "nothing to do" only in the first round. In a later round the errand
    // was begun before a kill, so an empty plan means that it took effect all the same. If the
    // game dies just after the server has sold a pack, the second plan may find nothing to buy,
    // and the result is still true.
    for (bool isFirst = true;; isFirst = false) {
        if (!m_journey.IsRunning()) {
            m_diary.NoteKill();
            Arrive();
        }
        std::optional<Errand> errand = plan();
        if (!errand) {
            return !isFirst;
        }
        m_runner.Run(*errand);
        if (m_journey.IsRunning()) {
            return true;
        }
    }
}

void Career::DoAtMost(int times, const std::function<std::optional<Errand>()>& plan) {
    while (times-- > 0 && Do(plan)) {
    }
}

/// Lets time pass until the same hour of the next day.
void Career::PassNight() {
    // Up to the next whole multiple of 24 hours on the device's clock. At 30 hours the remainder
    // is 6, so the night lasts 18 hours and ends at 48.
    Duration night = 24h - Duration(std::fmod(m_journey.GetDevice().Now(), Duration(24h).count()));
    // The first night follows one closed day and so takes case 1. The server is first restarted
    // after the sixth day.
    switch (m_diary.Days().size() % 6) {
        case 0:
            m_journey.Kill();
            m_journey.KillServer();
            m_journey.Wait(night);
            m_journey.StartServer();
            break;
        case 1:
            m_journey.Quit();
            m_journey.Wait(night);
            break;
        case 2:
        case 4:
            m_journey.Minimise();
            m_journey.Wait(night);
            m_journey.Restore();
            break;
        default:
            m_journey.Wait(night);
    }
}

void Career::Arrive() {
    Errand school{.name = "pass the driving school",
                  .isDone = [] { return !HasLessonsLeft(); },
                  .otherwise = [this] { TakeLessonStep(m_journey); }};
    for (const Errand& errand : {m_runner.WayHome(), school, m_racing.LookAtMap()}) {
        m_runner.Run(errand);
        if (!m_journey.IsRunning()) {
            m_diary.NoteKill();
            return Arrive();
        }
    }
}

void Career::TakeWhatIsFree() {
    for (auto errand :
         {&errands::ClaimDailyGift, &errands::WatchAdverts, &errands::ClaimMilestones, &errands::ClaimAchievements}) {
        Do([&] { return errand(m_journey); });
    }
    // Boxes can hold cars, so the new cars are sorted out after them.
    DoAtMost(3, [this] { return errands::OpenBox(m_journey); });
    SortOutNewCars();
}

void Career::SortOutNewCars() {
    Do([this] { return errands::SortOutNewCars(m_journey); });
}

/// A player who can't win the next match improves the hand, or else goes back for stars and prizes.
void Career::PlayCampaign() {
    // NextHurdle() looks at the running game, so it isn't asked after a kill; the loop is entered
    // instead, and Do() deals with the kill. An improved hand doesn't count as a match: the loop
    // goes round and tries the hurdle again with it.
    for (int match = 0; match < kCampaignMatches && (!m_journey.IsRunning() || RacingErrands::NextHurdle());) {
        if (Do([this] { return m_racing.Hurdle(); })) {
            ++match;
        } else if (!ImproveHandAhead()) {
            if (!Do([this] { return m_racing.Replay(); })) {
                return;
            }
            ++match;
        }
    }
}

void Career::PlayOtherModes() {
    SortOutNewCars();
    for (auto mode :
         {&RacingErrands::Event, &RacingErrands::Festival, &RacingErrands::Rung, &RacingErrands::ClubMatch}) {
        // The flag dates from the evening before, so the larger number applies from the day after
        // the last boss is beaten.
        DoAtMost(m_hasBeatenLastBoss ? kMatchesOfAModeAfterLastBoss : kMatchesOfAnotherMode,
                 [&] { return (m_racing.*mode)(); });
    }
}

CardRecordList Career::HandAhead() {
    const MatchData* match = RacingErrands::NextHurdle();
    match = match ? match : DesignTable<LocationList>()->Locations().back().Matches().back();
    return m_tactician.BestFor(HandChooser::Task::Of(*match)).hand;
}

bool Career::ImproveHandAhead() {
    if (Do([this] { return errands::SortOutNewCars(m_journey); })) {
        return true;
    }
    // The hand is worked out inside the plan, so that after a kill it is chosen again from the
    // cards as they are then.
    return Do([this]() -> std::optional<Errand> {
        CardRecordList hand = HandAhead();
        // The least upgraded card goes first, and equals keep the tactician's order: cards with 4,
        // 0, 4 and 2 slots used are tried as 0, 2, 4, 4. Each call makes one upgrade at most.
        std::ranges::stable_sort(hand, {}, &CardRecord::UpgradeSlotsUsed);
        for (const std::shared_ptr<CardRecord>& card : hand) {
            if (std::optional<Errand> upgrade = errands::Upgrade(m_journey, card)) {
                return upgrade;
            }
        }
        return std::nullopt;
    });
}

/// The fuse comes last, because its card can't race until the morning.
void Career::Spend() {
    Do([this] {
        return errands::BuyPack(m_journey, {CurrencyType::Cash, Tactician::Balance(CurrencyType::Cash) / 2});
    });
    Do([this] {
        return errands::BuyPack(m_journey,
                                {CurrencyType::Gold, Tactician::Balance(CurrencyType::Gold) - kGoldForSlots});
    });
    SortOutNewCars();
    for (int card = 0; card < 3; ++card) {
        ImproveHandAhead();
    }
    Do([this]() -> std::optional<Errand> {
        for (const std::shared_ptr<CardRecord>& card : CardRecordList(Tactician::Garage())) {
            if (std::optional<Errand> fuse = errands::Fuse(m_journey, card)) {
                return fuse;
            }
        }
        return std::nullopt;
    });
}

void Career::Judge(const Diary::Day& day) {
    const std::vector<Diary::Day>& days = m_diary.Days();
    if (!m_hasBeatenLastBoss && !day.matches.contains(MatchMode::Campaign)) {
        m_journey.GetLookout().Fail("For a whole day the campaign had no match that was worth playing.");
    }
    // The last element is the day itself, so index 4 is the day four days earlier and the check
    // starts on day 5. With 12 matches won on both days, the message names match 13.
    if (!m_hasBeatenLastBoss && days.size() > kMostDaysAtOneMatch &&
        days.rbegin()[kMostDaysAtOneMatch].hurdles == day.hurdles) {
        m_journey.GetLookout().Fail(fmt::format("For {} days the player hasn't got past the campaign's match {}.",
                                                kMostDaysAtOneMatch, day.hurdles + 1));
    }
    if (days.size() > kDaysToSeeAllModes) {
        // The highest of the first three days is the measure, since new screens still load in that
        // time. From 300 MB, a day at 340 passes and one at 341 fails.
        double settled =
            std::ranges::max(days | std::views::take(kDaysToSeeAllModes), {}, &Diary::Day::megabytes).megabytes;
        if (day.megabytes > settled + kMostMegabytesOfGrowth) {
            m_journey.GetLookout().Fail(
                fmt::format("Memory has grown from {:.0f} to {:.0f} MB.", settled, day.megabytes));
        }
    }
}

}  // namespace gridlane
