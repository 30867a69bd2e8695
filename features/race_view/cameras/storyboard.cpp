#include "features/race_view/cameras/storyboard.h"

#include <algorithm>
#include <cmath>

namespace gridlane {

namespace {

// In seconds on the playback clock.
constexpr float kStep = 0.1f;
constexpr float kShortest = 2.2f;
constexpr float kUsual = 4.2f;
constexpr float kVisit = 2.4f;
constexpr float kAwaited = 2.2f;     // how long before its finish the winner is seen from beyond the line
constexpr float kPassing = 1;        // how long after it the line stays in the picture, if there is time for more
constexpr float kTriumph = 1.7f;     // how long each picture of a winner who rolls out and stands lasts at least
constexpr float kSalute = 2.6f;      // how long the winner is seen standing at most
constexpr float kHomeward = 2.3f;    // how long before the end the loser comes into sight of the line
constexpr float kLeadChange = 0.7f;  // before and after the moment at which one car passes the other

// In metres between the cars.
constexpr float kBeside = 3;  // a car that is no farther behind is still seen from behind the other one
constexpr float kFarAway = 35;

struct Interval {
    float from;
    float to;
    float Length() const { return to - from; }
};

class Planner {
public:
    Planner(const Playback& race, const Stage& stage) : m_race(race), m_stage(stage) { FindLeadChanges(); }

    std::vector<Shot> Plan() {
        m_shots = {{}};
        float start = EndOfLaunch();
        Racer winner = Winner();
        if (StatsOf(winner).m_DNF || IsShownInSlowMotion()) {
            Fill({start, m_race.animDuration}, Racer::Player);
            return std::move(m_shots);
        }
        float finish = FinishOf(winner);
        float awaited = std::max(BeforeLeadChange(finish - kAwaited), start);
        while (Crosses(winner) && awaited < finish && !IsSeenAtFinish(winner, awaited)) {
            awaited += kStep;
        }
        Fill({start, awaited}, Racer::Player);
        // Where a speed is the goal, the race can end anywhere on the track.
        Add({awaited, Crosses(winner) ? Shot::From::Finish : Shot::From::Bumper, winner});
        if (m_race.animDuration > finish + kCloseFinish) {
            RollOutAndFollowHome(winner);
        }
        return std::move(m_shots);
    }

private:
    /// From the moment at which the winner has crossed the line until the other car is in.
    void RollOutAndFollowHome(Racer winner) {
        const Racer loser = Other(winner);
        const float finish = FinishOf(winner);
        const float passed = finish + kPassing;
        float comes = std::max(m_race.animDuration - kHomeward, finish + kCloseFinish);
        if (passed + kTriumph <= comes) {
            if (Crosses(winner)) {
                Add({passed, Shot::From::RollOut, winner});
            }
            // Where no line is crossed, the loser soon overtakes the winner, who must not stand before their camera.
            float left = Salute(winner, {passed + kTriumph, comes});
            if (left < comes) {
                Fill({left, comes}, loser);
            }
        }
        bool isAwaited = Crosses(loser) && IsSeenAtFinish(loser, comes);
        Add({comes, isAwaited ? Shot::From::Finish : Shot::From::Bumper, loser});
    }

    /// The winner stands, if there is time for that. Returns when the picture leaves them.
    float Salute(Racer winner, Interval part) {
        constexpr float kBraking = 10;  // in m/s², as on most tracks
        float finish = FinishOf(winner);
        float stands = std::max(part.from, finish + m_race.GraphsOf(winner).GetSpeedAtTime(finish) / kBraking);
        float leaves = stands + kSalute + kShortest < part.to ? stands + kSalute : part.to;
        stands = std::min(stands, leaves - kTriumph);
        if (stands >= part.from) {
            Add({stands, Shot::From::Bumper, winner});
        }
        return leaves;
    }

    /// Without a result, or in a draw, the first car at the finish.
    Racer Winner() const {
        ChallengeWinner winner = m_race.result->m_winner;
        if (winner == ChallengeWinner::Car1 || winner == ChallengeWinner::Car2) {
            return winner == ChallengeWinner::Car1 ? Racer::Player : Racer::Opponent;
        }
        bool isPlayer = !StatsOf(Racer::Player).m_DNF &&
                        (StatsOf(Racer::Opponent).m_DNF || FinishOf(Racer::Player) <= FinishOf(Racer::Opponent));
        return isPlayer ? Racer::Player : Racer::Opponent;
    }

    const ChallengeStats& StatsOf(Racer racer) const { return m_race.GraphsOf(racer).stats; }
    float DistanceAt(Racer racer, float time) const { return m_race.GraphsOf(racer).GetDistanceAlongTrack(time); }
    float LeadAt(float time) const { return DistanceAt(Racer::Player, time) - DistanceAt(Racer::Opponent, time); }
    float FirstAt(float time) const {
        return std::max(DistanceAt(Racer::Player, time), DistanceAt(Racer::Opponent, time));
    }
    float FinishOf(Racer racer) const { return m_race.GraphsOf(racer).FinishTime(); }
    bool Crosses(Racer racer) const {
        constexpr float kRounding = 2;  // metres
        RaceGraphs graphs = m_race.GraphsOf(racer);
        return !graphs.stats.m_DNF && graphs.FinalDistance() > m_stage.finish - kRounding;
    }

    float TimeWhen(const std::function<bool(float time)>& holds) const {
        float time = 0;
        while (time < m_race.animDuration && !holds(time)) {
            time += kStep;
        }
        return time;
    }

    float EndOfLaunch() const {
        constexpr float kLaunchMetres = 11;
        return std::clamp(TimeWhen([&](float time) { return FirstAt(time) > kLaunchMetres; }), 0.5f, kUsual);
    }

    bool IsShownInSlowMotion() const {
        float begins = TimeWhen([&](float time) { return FirstAt(time) >= m_stage.slowMotionFrom; });
        return begins < m_race.animDuration && std::abs(LeadAt(begins)) < m_stage.slowMotionWithin;
    }

    // ---- Changes of the lead

    void FindLeadChanges() {
        constexpr float kClear = 0.5f;  // metres; equal cars don't pass each other all the time
        bool isPlayerFirst = true;
        bool isKnown = false;
        float passing = 0;
        for (float time = 0; time < m_race.animDuration; time += kStep) {
            float lead = LeadAt(time);
            if ((lead > 0) == isPlayerFirst) {
                passing = time;
            }
            if (std::abs(lead) > kClear) {
                if (isKnown && (lead > 0) != isPlayerFirst) {
                    m_leadChanges.push_back({passing - kLeadChange, passing + kLeadChange});
                }
                isPlayerFirst = lead > 0;
                isKnown = true;
            }
        }
    }
    float BeforeLeadChange(float time) const {
        for (auto change = m_leadChanges.rbegin(); change != m_leadChanges.rend(); ++change) {
            time = change->from < time && time < change->to ? change->from : time;
        }
        return time;
    }
    float AfterLeadChange(float time) const {
        for (const Interval& change : m_leadChanges) {
            time = change.from < time && time < change.to ? change.to : time;
        }
        return time;
    }

    // ---- What lies between the start and the finish

    void Fill(Interval part, Racer whom) {
        for (size_t i = 0; i < m_stage.places.size(); ++i) {
            Interval seen = WhenSeenFrom(m_stage.places[i], whom);
            bool followsAtOnce = seen.from <= part.from;
            seen.from = AfterLeadChange(followsAtOnce ? part.from : std::max(seen.from, part.from + kShortest));
            seen.to = BeforeLeadChange(std::min(seen.to, part.to - kShortest));
            if (seen.Length() >= kShortest) {
                Ride({part.from, seen.from}, whom);
                Add({seen.from, Shot::From::Roadside, whom, i});
                part.from = seen.to;
            }
        }
        Ride(part, whom);
    }

    /// Whether the car is in sight, and a camera could turn with it. If the other one is near, that holds for it too;
    /// otherwise it isn't in the way.
    bool IsSeen(const Stage::Place& place, Racer whom, float time) const {
        constexpr float kFastestTurn = 3.6f;  // radians a second
        constexpr float kNearest = 5.2f;      // in metres, like those that follow
        constexpr float kFarthest = 140;
        constexpr float kTogether = 12;
        constexpr float kLanes = 4;
        // A car that has crossed the line has made way.
        bool isAlone = Crosses(Other(whom)) && time >= FinishOf(Other(whom));
        float gap = isAlone ? kFarAway : std::abs(LeadAt(time));
        // Seen from nearer, they wouldn't fit into one picture.
        float apart = gap < kTogether ? 1.3f * std::hypot(gap, kLanes) : 0;
        auto wayTo = [&](Racer racer) { return place.wayTo(racer, DistanceAt(racer, time)); };
        auto fits = [&](Racer racer, const std::optional<glm::vec3>& way) {
            float speed = m_race.GraphsOf(racer).GetSpeedAtTime(time) * m_race.LongestTime() / m_race.animDuration;
            float range = way ? glm::length(*way) : 0;
            return range < kFarthest && range > std::max({kNearest, speed / kFastestTurn, apart});
        };
        std::optional<glm::vec3> way = wayTo(whom);
        if (!fits(whom, way)) {
            return false;
        }
        std::optional<glm::vec3> other = isAlone ? std::nullopt : wayTo(Other(whom));
        return gap > kTogether ? !other || !IsInTheWay(*other, *way) : fits(Other(whom), other);
    }

    bool IsSeenAtFinish(Racer whom, float time) const {
        return IsSeen(m_stage.beyondFinish.at(static_cast<size_t>(whom)), whom, time);
    }

    static bool IsInTheWay(glm::vec3 nearer, glm::vec3 farther) {
        constexpr float kCarLength = 4.5f;
        float along = glm::dot(nearer, glm::normalize(farther));
        return along > 0 && along < glm::length(farther) &&
               glm::length(nearer - glm::normalize(farther) * along) < kCarLength / 2;
    }

    /// The time around the moment at which the car passes the place, or before it.
    Interval WhenSeenFrom(const Stage::Place& place, Racer whom) const {
        constexpr float kComes = 3.4f;  // seconds
        constexpr float kGoes = 1.4f;
        float passes = TimeWhen([&](float time) { return DistanceAt(whom, time) >= place.along; });
        float latest = passes;
        while (latest > passes - kComes && !IsSeen(place, whom, latest)) {
            latest -= kStep;
        }
        Interval seen{latest, latest};
        while (seen.from > latest - kComes && IsSeen(place, whom, seen.from - kStep)) {
            seen.from -= kStep;
        }
        while (latest == passes && seen.to < passes + kGoes && IsSeen(place, whom, seen.to + kStep)) {
            seen.to += kStep;
        }
        return seen;
    }

    /// Shots that ride along with the car.
    void Ride(Interval part, Racer whom) {
        float pieces = std::max(std::round(part.Length() / kUsual), 1.f);
        float usual = part.Length() / pieces;
        while (part.Length() > 0) {
            float end = AfterLeadChange(part.from + usual);
            end = part.to - end < kShortest ? part.to : end;
            RideOnce({part.from, end}, whom);
            part.from = end;
        }
    }

    void RideOnce(Interval part, Racer whom) {
        float least = std::numeric_limits<float>::max();
        float most = -least;
        for (float time = part.from; time <= part.to; time += kStep) {
            float lead = whom == Racer::Player ? LeadAt(time) : -LeadAt(time);
            least = std::min(least, lead);
            most = std::max(most, lead);
        }
        const Shot last = m_shots.back();
        bool isVisit = (least > kFarAway || most < -kFarAway) && last.whom == whom && FinishOf(Other(whom)) > part.to;
        Shot::From ride = NextRide(least, most);
        if ((ride != last.from || whom != last.whom) && (!isVisit || part.Length() > 2 * kVisit - 1)) {
            Add({part.from, ride, whom});
        }
        if (isVisit) {
            Add({std::max(part.from, part.to - kVisit), Shot::From::Ahead, Other(whom)});
        }
    }

    /// The next kind of ride that shows the other car too, if the car's lead lies between these two.
    Shot::From NextRide(float least, float most) {
        using enum Shot::From;
        struct Kind {
            Shot::From from;
            float leastLead;  // a car that is farther ahead would run over the camera
            float mostLead;   // one that is farther behind wouldn't be seen
        };
        constexpr float kAny = 1e9f;
        constexpr std::array kRides{Kind{Behind, -kAny, kBeside}, Kind{Bumper, -1, kAny}, Kind{Above, -kAny, 10},
                                    Kind{Wheel, -kAny, kBeside},  Kind{Ahead, -1, kAny},  Kind{Facing, -10, kAny}};
        bool isAlone = least > kFarAway || most < -kFarAway;
        for (size_t tried = 0; tried < kRides.size(); ++tried) {
            const Kind& ride = kRides[m_rides++ % kRides.size()];
            bool isClose = ride.from != Above && ride.from != Facing;
            if (isAlone ? isClose : least > ride.leastLead && most < ride.mostLead) {
                return ride.from;
            }
        }
        return Above;
    }

    void Add(Shot shot) {
        if (m_shots.back().start >= shot.start && m_shots.size() > 1) {
            m_shots.pop_back();
        }
        m_shots.push_back(shot);
    }

    const Playback& m_race;
    const Stage& m_stage;
    std::vector<Interval> m_leadChanges;
    std::vector<Shot> m_shots;
    size_t m_rides = 0;
};

}  // namespace

std::vector<Shot> PlanShots(const Playback& race, const Stage& stage) {
    return Planner(race, stage).Plan();
}

}  // namespace gridlane
