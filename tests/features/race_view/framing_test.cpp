// What the cameras promise, on every track and in every frame.
#include "contracts/game/game.h"
#include "features/race_view/scenery/scenery.h"
#include "match/races/challenge_list.h"
#include "tests/features/race_view/studio_test.h"

namespace gridlane {

namespace {

// Below this gap the opponent must be in the picture too; at a greater one Look judges the
// player's car alone.
constexpr float kClose = 7;  // metres between the cars

/// The worst values of a race.
struct Framing {
    float offCentre = 0;  // how far the player's car is from the centre; 1 is the picture's edge
    float opponentOffCentre = 0;
    float cut = 0;    // how much of the opponent's car is below the picture's lower edge, as a share of its height
    float width = 1;  // the width of the player's car, as a share of the picture's
    int hiddenFrames = 0;
    float jerk = 0;              // the change of the camera's turning from one frame to the next, in degrees
    float shake = 0;             // the same for the car's place in the picture, as a share of it
    // Larger than a real shot, so the first one measured replaces it through std::min.
    int shortestShot = 1 << 20;  // in frames
};

class FramingTest : public StudioTest {
protected:
    /// Lets the opponent fall back and overtake again and again.
    void MakeOpponentSwingAroundThePlayer() const {
        // Both cars get the player's run, then each of the opponent's samples moves by up to 9 m.
        // Near 110 m it leads by 9, near 330 m it trails by 9, so the gap crosses kClose again and
        // again. The shift changes by at most 9 / 70 = 0.13 m per metre, so the opponent never
        // rolls backwards, and std::min keeps it from passing the last distance. It has to run
        // after Load, which provides the result.
        ChallengeResult& result = Watcher().Result();
        result.m_car2Stats = result.m_car1Stats;
        for (float& metres : result.m_car2Stats.m_distanceGraph) {
            metres = std::min(metres + 9 * std::sin(metres / 70), result.m_car1Stats.m_distanceGraph.back());
        }
    }

    Framing WatchToTheEnd() {
        Framing worst;
        Start();
        RunTo(0);
        // The stretch before the first cut was not watched from its beginning, so it starts with a
        // huge count and can't pass for a short shot. The reset is needed for each run because one
        // test watches several with the same fixture.
        m_shotFrames = 1 << 20;
        RunUntil([&] {
            Look(worst);
            return IsOver();
        });
        return worst;
    }

    // Expects a place already scaled to -1 to 1, and returns the larger distance of the two axes:
    // (0.8, -0.4) gives 0.8. A place behind the camera has no meaningful x and y, so it returns 9,
    // far beyond the edge, and fails the limits of 1.
    static float OffCentre(glm::vec3 place) { return place.z > 0 ? std::max(std::abs(place.x), std::abs(place.y)) : 9; }

private:
    /// The area of a car's box in the picture, from (-1, -1) to (1, 1).
    static Bounds InPicture(const Camera& camera, const RacingCar& car) {
        const Bounds& box =
            car.Marker()->Owner().FindDescendant("Shell", Inactive::Skip)->Find<MeshRenderer>()->mesh->GetBounds();
        // Starts inside out, so the first corner included sets both ends.
        Bounds seen{glm::vec3(1e9f), glm::vec3(-1e9f)};
        for (int corner = 0; corner < 8; ++corner) {
            // The three bits of the number choose the smaller or larger value for x, y and z.
            // Corner 5, binary 101, takes the largest x, the smallest y and the largest z, so 0 to
            // 7 visit all corners of the box.
            glm::vec3 place = glm::mix(box.min, box.max, glm::bvec3(corner & 1, corner & 2, corner & 4));
            seen.Include(camera.WorldToViewport(car.Marker()->PointToWorld(place)) * 2.f - 1.f);
        }
        return seen;
    }

    void Look(Framing& worst) {
        const Camera& camera = Watcher().ShownCamera();
        Bounds player = InPicture(camera, Player());
        // The two extreme corners are enough, since no other corner lies farther out on either
        // axis.
        worst.offCentre = std::max({worst.offCentre, OffCentre(player.min), OffCentre(player.max)});
        // The picture is 2 wide in these coordinates, hence the half.
        worst.width = std::min(worst.width, player.Size().x / 2);
        Ref<Scenery> scenery = RaceView().Track().Data()->Owner().FindBelow<Scenery>(Inactive::Skip);
        // Adds up for both cars, so a frame in which scenery hides the two of them counts for
        // each.
        worst.hiddenFrames += scenery->Hides(camera.GetTransform().Position(), RaceView().PlayerMarkerPosition());
        if (RaceView().CarSeparation() < kClose) {
            glm::vec3 opponent = camera.WorldToViewport(RaceView().OpponentMarkerPosition()) * 2.f - 1.f;
            worst.opponentOffCentre = std::max(worst.opponentOffCentre, OffCentre(opponent));
            Bounds box = InPicture(camera, Opponent());
            // With the lower end at -1.1 and a height of 0.5, 0.1 / 0.5 = 0.2 of the car is cut
            // off. A car wholly above the edge gives a negative value, which leaves the worst one
            // as it was.
            worst.cut = std::max(worst.cut, (-1 - box.min.y) / box.Size().y);
            worst.hiddenFrames += scenery->Hides(camera.GetTransform().Position(), RaceView().OpponentMarkerPosition());
        }

        // A cut is a wanted jump, so the history is dropped before this frame is added; otherwise
        // it would count as jerk and shake. The finished shot is measured before its counter goes
        // back to 0.
        if (Watcher().HasCut()) {
            m_ways.clear();
            m_places.clear();
            worst.shortestShot = std::min(worst.shortestShot, m_shotFrames);
            m_shotFrames = 0;
        }
        ++m_shotFrames;
        m_ways.push_back(camera.GetTransform().Forward());
        // Depth is set to 0, so that driving away from the camera doesn't count as shaking.
        m_places.push_back(camera.WorldToViewport(RaceView().PlayerMarkerPosition()) * glm::vec3(1, 1, 0));
        if (!IsOver()) {
            worst.jerk = std::max(worst.jerk, glm::degrees(LastChange(m_ways)));
            worst.shake = std::max(worst.shake, LastChange(m_places));
        }
    }

    // Takes the change of the change, which is 0 for a steady movement: 0.50, 0.51, 0.53 give 0.53
    // - 1.02 + 0.50 = 0.01. It needs three values and returns 0 until they are there after a cut.
    // For directions of length 1 the small result is close to an angle in radians, so Look may
    // turn it into degrees.
    static float LastChange(const std::vector<glm::vec3>& values) {
        auto last = values.rbegin();
        return values.size() < 3 ? 0 : glm::length(last[0] - 2.f * last[1] + last[2]);
    }

    int m_shotFrames = 0;
    std::vector<glm::vec3> m_ways;
    std::vector<glm::vec3> m_places;
};

TEST_F(FramingTest, TheCarsStayInACalmPictureOnEveryTrack) {
    std::shared_ptr<Scene> withRigs = Scene::FindLoaded("CameraSetup");
    std::shared_ptr<Scene> withoutRigs = Scene::Create("Plain");
    std::set<std::string> tracks;
    for (const auto& race : Game::ChallengeList()->Challenges()) {
        // The name is inserted only when the race has no sections, so a track is represented by
        // its first such race and not used up by one that is skipped.
        if (!race->m_challengeSections.empty() || !tracks.insert(race->m_trackTemplateFilename).second) {
            continue;
        }
        Load({race->Name(), TrackModelVariant::Alpine, race->IsAsphaltChallenge() ? "Matsukaze 2019" : kHighCar,
              kLowCar});
        // The opponent is about to get a copy of this run, so it has to be one that reaches the
        // finish.
        ASSERT_FALSE(Watcher().Result().m_car1Stats.m_DNF) << race->Name();
        MakeOpponentSwingAroundThePlayer();
        // Each race is watched twice with the same result, once with the camera rigs and once in
        // an empty scene, where the track camera must keep the same promises.
        for (const auto& scene : {withRigs, withoutRigs}) {
            Scene::SetActive(*scene);
            SCOPED_TRACE(race->Name() + " in " + scene->Name());
            Framing worst = WatchToTheEnd();
            EXPECT_EQ(RaceView().UsingDollyRigTrackCam(), scene == withRigs);
            EXPECT_EQ(Watcher().SlowMotionMultiplier() < 1, race->m_isDragRace);
            EXPECT_LT(worst.offCentre, 1);
            EXPECT_LT(worst.opponentOffCentre, 1);
            EXPECT_LT(worst.cut, 0.15f);
            EXPECT_GT(worst.width, 1.f / 20);
            EXPECT_EQ(worst.hiddenFrames, 0);
            EXPECT_LT(worst.jerk, 0.3f);
            EXPECT_LT(worst.shake, 0.01f);
            EXPECT_GE(worst.shortestShot, 30);
        }
    }
    EXPECT_EQ(tracks.size(), 16u);
}

TEST_F(FramingTest, AnOpponentWhoStartsFasterMissesTheCameraAndIsSeenAgainFarAhead) {
    Watch("Frozen Lake", "Qiulu 2010", "Iwana 1987");
    float nearest = 100;
    bool isSeen = false;
    RunUntil([&] {
        const Camera& camera = Watcher().ShownCamera();
        glm::vec3 opponent = RaceView().OpponentMarkerPosition();
        nearest = std::min(nearest, glm::distance(camera.GetTransform().Position(), opponent));
        // All three conditions must hold in the same frame: over 40 m ahead of the player, in the
        // middle half of the picture and within 15 m of the camera. Once true, it stays true.
        isSeen = isSeen ||
                 (RaceView().CarSeparation() > 40 && OffCentre(camera.WorldToViewport(opponent) * 2.f - 1.f) < 0.5f &&
                  glm::distance(camera.GetTransform().Position(), opponent) < 15);
        return IsOver();
    });
    EXPECT_GT(nearest, 4);
    EXPECT_TRUE(isSeen);
}

TEST_F(FramingTest, ACarThatGotStuckIsSeenFromADistanceUntilTheOtherOneIsIn) {
    Watch("Quarry", kLowCar, kHighCar);
    ChallengeResult& result = Watcher().Result();
    ASSERT_TRUE(result.m_car1Stats.m_DNF);
    // Makes sure that the playback goes on for more than 20 seconds after the player is stuck,
    // long enough for a camera that creeps closer to be noticed.
    EXPECT_GT(result.m_car2Stats.m_timeTaken, result.m_car1Stats.m_timeTaken + 20);
    float nearest = 100;
    RunUntil([&] {
        glm::vec3 eye = Watcher().ShownCamera().GetTransform().Position();
        nearest = std::min(nearest, glm::distance(eye, RaceView().PlayerMarkerPosition()));
        return IsOver();
    });
    EXPECT_GT(nearest, 4);
}

TEST_F(FramingTest, AWinnerWhoStandsSoonBehindTheLineDoesNotHideTheLoser) {
    Watch("Hill Climb Wet", "Qiulu 2010", "Iwana 1987");
    RunUntil([&] { return IsOver(); });
    RunSeconds(0.8);  // until the race screen leaves
    const Camera& camera = Watcher().ShownCamera();
    float winner = camera.WorldToViewport(RaceView().PlayerMarkerPosition()).x;
    float loser = camera.WorldToViewport(RaceView().OpponentMarkerPosition()).x;
    // These are shares of the picture from 0 to 1, so the loser stands between 0.4 and 0.6, and
    // the winner more than 0.3 to one side.
    EXPECT_NEAR(loser, 0.5f, 0.1f);
    EXPECT_GT(std::abs(winner - loser), 0.3f) << "as a share of the picture";
}

}  // namespace

}  // namespace gridlane
