/*
 * Checks how a track component settles its curves, camera and materials. In the first tests the
 * component is added to an inactive object, filled in by the test and then activated, so its
 * waking sees the authored fields. The last test takes a finished track from a template and puts
 * rain and snow on it in turn.
 */
#include "features/race_view/tracks/track_data.h"

#include <set>

#include "engine/view/light.h"
#include "tests/features/race_view/drawn_scene.h"

namespace gridlane {

namespace {

class TrackDataTest : public DrawnScene {
protected:
    static TrackData& Create(const std::function<void(TrackData&)>& author) {
        TrackData& track = SceneObject::CreateInactive("Track").AddComponent<TrackData>();
        author(track);
        track.Owner().SetActive(true);
        return track;
    }
    // The points are left at their defaults, so a curve can be told from another by its length
    // alone.
    static std::shared_ptr<ChallengeDataSpline> CurveOf(int metres) {
        return std::make_shared<ChallengeDataSpline>(std::vector<SplinePoint>(metres));
    }
};

TEST_F(TrackDataTest, ACurveIsLoadedByNameOnlyWhenItHasNoneOfItsOwn) {
    // A curve of 5 points is kept as it is. One of 0 points counts as none, so QuarterMile is
    // loaded by its name and gives 403.
    for (auto [own, expected] : {std::pair(5, 5), std::pair(0, 403)}) {
        TrackData& track = Create([own](TrackData& data) {
            data.m_trackSpline = CurveOf(own);
            data.m_trackSplineAssetName = "QuarterMile";
        });
        EXPECT_EQ(track.m_trackSpline->Length(), expected);
    }
}

TEST_F(TrackDataTest, FlatteningLeavesTheSimulationsCurveAlone) {
    auto shared = Assets::Get<ChallengeDataSpline>("PassRoad");
    TrackData& track = Create([](TrackData& data) {
        data.m_trackSplineAssetName = "PassRoad";
        data.m_forceFlat = true;
    });
    // Point 300 slopes in the shared asset, which is why its cosine is below 1 there. Checking
    // both sides shows that flattening wrote to a copy.
    EXPECT_EQ(track.m_trackSpline->SplinePoints()[300].m_slopeCosTheta, 1);
    EXPECT_LT(shared->SplinePoints()[300].m_slopeCosTheta, 1);
}

TEST_F(TrackDataTest, ChanceChoosesAmongTheAuthoredCameraAndItsVariants) {
    auto author = [](TrackData& data) {
        data.m_cameraSpline = CurveOf(10);
        data.m_cameraVariants = {{CurveOf(11), Curve::Constant(0.25f)}, {CurveOf(12)}};
    };
    std::set<int> chosen;
    // If the three choices were equally likely, 100 draws would miss a given one with a chance of
    // (2/3)^100, so the full set can be expected.
    for (int i = 0; i < 100; ++i) {
        chosen.insert(Create(author).m_cameraSpline->Length());
    }
    EXPECT_EQ(chosen, std::set({10, 11, 12}));

    TrackData& track = Create(author);
    track.SetCameraVariant(0);
    // There are two variants, so index 5 has to leave variant 0 and its mapping of 0.25 in place.
    // Index -1 brings back the authored camera with a mapping of 1.
    track.SetCameraVariant(5);
    EXPECT_EQ(track.m_splineMappingCurve.At(1), 0.25f);
    track.SetCameraVariant(-1);
    EXPECT_EQ(track.m_cameraSpline->Length(), 10);
    EXPECT_EQ(track.m_splineMappingCurve.At(1), 1);
}

TEST_F(TrackDataTest, RainWetsEveryPieceOnceAndSnowCoversTheRoad) {
    Ref<TrackData> track = Instantiate("TrackHarbour").Find<TrackData>();
    track->ApplyWetMaterials();
    EXPECT_EQ(track->m_swapMaterialInSnow.back()->material->name, "AsphaltWetMat");
    EXPECT_EQ(track->m_trackMarkings.back()->material->name, "RoadMarksWet");
    EXPECT_EQ(track->m_startLineMesh->material->name, "StartLineWet");
    EXPECT_EQ(Surroundings::Ambient(), track->m_wetCarTint);

    track->ApplySnowMaterials();
    track->HideRoadMarkings();
    // Rain that comes after snow must not turn the road back to wet asphalt or bring the hidden
    // markings back.
    track->ApplyWetMaterials();
    EXPECT_EQ(track->m_swapMaterialInSnow.back()->material->name, "SnowMat");
    EXPECT_FALSE(track->m_trackMarkings.back()->IsEnabled());
}

}  // namespace

}  // namespace gridlane
