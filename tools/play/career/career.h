// The whole game as one person plays it, evening after evening, from the first start to the last boss.
#pragma once

#include <random>

#include "tools/play/career/diary.h"
#include "tools/play/career/errand_runner.h"
#include "tools/play/career/racing_errands.h"

namespace gridlane {

/// The player gets no gifts, pays no real money and only taps. Each day they take what is free, play a few matches in
/// every open mode, and spend what they have earned on packs and upgrades. Once a day the game is killed at a moment
/// that the seed chooses. At night it is closed, minimised, left open or killed, in turn.
///
/// Besides everything that makes any journey fail, a career fails if there is no match worth playing on a day, if the
/// campaign makes no progress for days, if game and server disagree at the end of a day, or if memory keeps growing.
class Career {
public:
    /// The journey must not have started yet.
    Career(Journey& journey, int seed);

    const Diary::Day& PlayDay();
    bool HasBeatenLastBoss() const { return m_hasBeatenLastBoss; }
    const Diary& GetDiary() const { return m_diary; }

private:
    /// Does the planned errand, and plans again if the game is killed meanwhile. Returns false if there is nothing to
    /// do.
    bool Do(const std::function<std::optional<Errand>()>& plan);
    void DoAtMost(int times, const std::function<std::optional<Errand>()>& plan);

    void PassNight();
    /// Starts the game if necessary, and finishes what is left of the driving school.
    void Arrive();
    void TakeWhatIsFree();
    void PlayCampaign();
    void PlayOtherModes();
    void Spend();
    void SortOutNewCars();
    /// The best hand for the next match of the campaign, or for its last match if all are won.
    CardRecordList HandAhead();
    /// Returns false if the hand couldn't be improved.
    bool ImproveHandAhead();
    void Judge(const Diary::Day& day);

    Journey& m_journey;
    std::mt19937 m_chance;
    Diary m_diary{m_journey};
    Tactician m_tactician;
    ErrandRunner m_runner{m_journey, m_tactician};
    RacingErrands m_racing{m_journey, m_tactician, m_diary};
    int m_stepsUntilKill = 0;
    bool m_hasBeatenLastBoss = false;
};

}  // namespace gridlane
