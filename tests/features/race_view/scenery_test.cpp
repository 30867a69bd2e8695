/*
 * Builds tracks with their sceneries and checks the landscape against the road: that it meets the
 * edges, leaves cars and cameras room, hides what it should and comes out the same each time.
 * Build puts a scenery below a track and runs frames until the landscape is complete; only then do
 * the geometry checks ask the Course for places along the road and compare them with heights,
 * lines of sight and mesh vertices. Other tests look at the drawn picture, at the design sheets,
 * or at what remains when a track is destroyed.
 */
#include "features/race_view/scenery/scenery.h"

#include "foundation/sheets/design_sheets.h"
#include "match/races/challenge_data.h"
#include "match/races/challenge_list.h"
#include "tests/features/race_view/drawn_scene.h"

namespace gridlane {

namespace {

class SceneryTest : public DrawnScene {
protected:
    // Replaces the track of an earlier call. The scenery is a child of the track and goes with it,
    // so there is never more than one pair made here.
    void Build(const std::string& track, const std::string& scenery) {
        if (m_track) {
            m_track->Destroy();
        }
        m_track = Instantiate(track);
        m_scenery = Instantiate(scenery, m_track.Get()).Find<Scenery>();
        // The landscape grows over several frames. Drawing is off meanwhile, as only the finished
        // state matters, and on again before a test looks at the picture.
        Graphics::SetDrawing(false);
        while (m_scenery->Building().IsRunning()) {
            RunFrames(1);
        }
        Graphics::SetDrawing(true);
    }
    const Course& GetCourse() const { return m_track->Find<Road>()->GetCourse(); }

    // Gathers the corners of everything drawn with the props or crowd material. Positions are
    // taken from the mesh without applying a transform, and callers compare them directly with
    // places on the course.
    std::vector<glm::vec3> PropVertices() const {
        std::vector<glm::vec3> places;
        for (const Ref<MeshRenderer>& renderer : m_scenery->Owner().FindAllBelow<MeshRenderer>(Inactive::Skip)) {
            if (renderer->material->name == "Props" || renderer->material->name == "Crowd") {
                std::ranges::transform(renderer->mesh->Vertices(), std::back_inserter(places), &MeshVertex::position);
            }
        }
        return places;
    }

    Ref<SceneObject> m_track;
    Ref<Scenery> m_scenery;
};

// Runs its tests once for each track named below. The name also becomes the test's suffix, where
// GoogleTest accepts only letters, digits and underscores.
class EveryTrack : public SceneryTest, public testing::WithParamInterface<const char*> {};

INSTANTIATE_TEST_SUITE_P(Scenery, EveryTrack,
                         testing::Values("Airfield", "Descent", "Dunes", "ForestStage", "FrozenLake", "Harbour",
                                         "KartTrack", "Kilometre", "Meadow", "OldTown", "PassRoad", "Quarry",
                                         "QuarterMile", "RiverFord", "SnowPass", "Speedway"),
                         [](const auto& info) { return info.param; });

TEST_P(EveryTrack, TheGroundMeetsTheRoadAndNeverCoversIt) {
    Build(std::string("Track") + GetParam(), "SceneryAlpine");
    const Course& course = GetCourse();
    for (float along = course.Begin(); along < course.End(); along += 1.5f) {
        for (float side : {-1.f, 1.f}) {
            glm::vec3 edge = course.At(along, side * course.HalfWidth());
            // A point 10 cm outside the edge, on either side, where the ground may differ from the
            // road by at most 10 cm; more would show as a step or a gap.
            glm::vec2 justBeyond = OnMap(edge + course.Right(along) * side * 0.1f);
            ASSERT_NEAR(m_scenery->HeightAt(justBeyond), edge.y, 0.1f) << along << " m";
        }
    }
    for (const Ref<MeshRenderer>& renderer : m_scenery->Owner().FindAllBelow<MeshRenderer>(Inactive::Skip)) {
        const std::vector<uint32_t>& corners = renderer->mesh->Triangles();
        // The material's name is tested in the loop condition, so a renderer that isn't ground is
        // passed over at once. Each three indices make a triangle, judged by its centre.
        for (size_t i = 0; i < corners.size() && renderer->material->name.starts_with("Ground"); i += 3) {
            auto at = [&](size_t corner) { return OnMap(renderer->mesh->Vertices()[corners[i + corner]].position); };
            Course::Nearest road = course.NearestTo((at(0) + at(1) + at(2)) / 3.f);
            // The gap is negative on the road itself. Ground may reach 0.2 m under the edge, but
            // within a metre of either end the road stops and the ground may close in.
            bool isAtAnEnd = road.along < course.Begin() + 1 || road.along > course.End() - 1;
            ASSERT_TRUE(road.gap > -0.2f || isAtAnEnd) << road.along << " m";
        }
    }
}

TEST_P(EveryTrack, NothingStandsWhereCarsAndCamerasGo) {
    for (const char* scenery : {"SceneryHot", "SceneryAlpine", "SceneryNighttime"}) {
        Build(std::string("Track") + GetParam(), scenery);
        const Course& course = GetCourse();
        for (glm::vec3 place : PropVertices()) {
            Course::Nearest road = course.NearestTo(OnMap(place));
            float above = place.y - road.height;
            // In the way means more than half a metre inside the edge and between 0.6 and 6 m
            // above the road. Something 0.3 m high may stay, and so may an arch at 7 m; at 2 m the
            // same corner fails.
            bool isInTheWay = road.gap < -0.5f && above > 0.6f && above < 6;
            ASSERT_FALSE(isInTheWay && road.along > course.Begin() + 5 && road.along < course.End() - 5)
                << scenery << ": " << road.along << " m along, " << road.gap << " m beside, " << above << " m above";
        }
        // Checks the view of a following camera: from 4 m above the road, 10 m back, to a point
        // 0.7 m above the road where the car is.
        for (float along = 0; along < course.Finish(); along += 3) {
            ASSERT_FALSE(
                m_scenery->Hides(course.At(along - 10) + glm::vec3(0, 4, 0), course.At(along) + glm::vec3(0, 0.7f, 0)))
                << scenery << ": " << along << " m";
        }
    }
}

TEST_F(SceneryTest, EachRaceHasItsTrackAndAMaterialForEachSurface) {
    LoadDesignSheets("data/sheets");
    for (const auto& race : DesignTable<ChallengeList>()->Challenges()) {
        SceneObject& track = Instantiate(race->m_trackTemplateFilename);
        EXPECT_EQ(track.Find<TrackData>()->m_trackSpline, race->m_spline) << race->Name();
        for (SurfaceType surface : race->m_surfaces) {
            // Material names are put together from the spline's file name, the surface and "Mat",
            // so a new surface in the sheets needs an asset of exactly that name.
            EXPECT_TRUE(Assets::Get<Material>(race->m_splineFilename + ToText(surface) + "Mat")) << race->Name();
        }
    }
}

TEST_F(SceneryTest, HousesAndHillsHideWhatIsBehindThem) {
    Build("TrackOldTown", "SceneryHot");
    glm::vec3 car = GetCourse().At(40) + glm::vec3(0, 1, 0);
    // The first viewpoint is 40 m to the side and only 4 m up, with houses between; the second
    // looks down from 60 m and sees over them. In the dunes the ground itself hides one part of
    // the road from another.
    EXPECT_TRUE(m_scenery->Hides(car + glm::vec3(40, 4, 0), car));
    EXPECT_FALSE(m_scenery->Hides(car + glm::vec3(0, 60, -10), car));
    Build("TrackDunes", "SceneryHot");
    EXPECT_TRUE(m_scenery->Hides(GetCourse().At(90) + glm::vec3(0, 2, 0), GetCourse().At(215)));
}

TEST_F(SceneryTest, TheSameTrackAlwaysLooksTheSame) {
    Build("TrackKartTrack", "SceneryTemperate");
    std::vector<glm::vec3> first = PropVertices();
    Build("TrackKartTrack", "SceneryTemperate");
    // Compares exactly and in order, so neither chance nor the timing of the building may change a
    // single corner.
    EXPECT_TRUE(PropVertices() == first);
}

TEST_F(SceneryTest, EverySceneryShowsRoadAndSkyOnEveryQualityLevel) {
    // Each scenery is paired with one level instead of all three, which keeps the number of builds
    // at nine while each level still occurs.
    const std::pair<const char*, int> cases[] = {{"Temperate", 0},    {"Alpine", 1},    {"Hot", 2},
                                                 {"TemperateWet", 0}, {"AlpineWet", 2}, {"TemperateSnow", 1},
                                                 {"AlpineSnow", 1},   {"Nighttime", 0}, {"NighttimeWet", 1}};
    for (auto [scenery, quality] : cases) {
        SCOPED_TRACE(scenery);
        SetQuality(quality);
        Build("TrackHarbour", std::string("Scenery") + scenery);
        Camera& camera = AddRaceCamera({0, 4, 20}, {0, 4, 40});
        // Magenta serves as a marker: any pixel that still has it was covered by neither ground,
        // props nor sky.
        camera.background = Color(1, 0, 1);
        RunFrames(2);
        Picture picture = Window::Get().Read();
        auto isBackground = [](Color32 pixel) { return pixel.r > 200 && pixel.g < 20 && pixel.b > 200; };
        EXPECT_EQ(std::ranges::count_if(picture.Pixels(), isBackground), 0);
        Color32 road = picture.At(70, 4);
        EXPECT_GT(road.g, 15);
        // Road is greyish, so red and blue lie close together; the check on green before it rules
        // out plain black, also at night.
        EXPECT_NEAR(road.r, road.b, 30);
        camera.Owner().Destroy();
    }
}

TEST_F(SceneryTest, ATrackMayGoWhileAWorkerIsAtItsLandscape) {
    Graphics::SetDrawing(false);
    // The track goes after 0 to 4 frames, so that its end falls on different stages of the
    // building.
    for (int frames = 1; frames < 6; ++frames) {
        SceneObject& track = Instantiate("TrackKartTrack");
        Ref<Scenery> scenery = Instantiate("SceneryTemperate", &track).Find<Scenery>();
        RunFrames(frames - 1);
        track.Destroy();
        Frame::Run();  // this may start a worker, and unlike RunFrames doesn't wait for it
        EXPECT_FALSE(scenery);
    }
    // After all the broken-off builds a normal one must still finish. Build also turns drawing on
    // again.
    Build("TrackKartTrack", "SceneryTemperate");
    EXPECT_FALSE(PropVertices().empty());
}

TEST_F(SceneryTest, ATrackTakesItsLightAwayWithIt) {
    Build("TrackKartTrack", "SceneryNighttime");
    RunFrames(1);
    EXPECT_GT(Ref(BakedLight::Get().probes.get())->At(GetCourse().At(0)).r, 0.1f);
    // Held weakly, so the test itself doesn't keep the texture alive and expiry shows that the
    // last owner has let go.
    std::weak_ptr<Texture> lightmap = BakedLight::Get().lightmaps.back().colors;
    Build("TrackKartTrack", "SceneryTemperate");
    RunFrames(2);
    EXPECT_TRUE(Graphics::IsKeywordEnabled("SHADOWS"));
    // The night's lamps must not shine on into the next track, while the day's shadows must be
    // there until that track goes too.
    EXPECT_FALSE(Graphics::IsKeywordEnabled("LAMPLIGHT"));
    m_track->Destroy();
    RunFrames(1);
    EXPECT_FALSE(Graphics::IsKeywordEnabled("SHADOWS"));
    EXPECT_TRUE(lightmap.expired());
}

}  // namespace

}  // namespace gridlane
