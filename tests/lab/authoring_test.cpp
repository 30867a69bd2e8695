/*
 * Drives the camera rig tool and the track editor, partly through the buttons on their pages and
 * partly by direct calls, and then checks the objects and files that result. The fixture points
 * the assets at a private copy before a scene is opened, so saving and replacing work on real
 * files without touching the game's own. Where a saved file matters, it is read back from the disk
 * or through the assets. The race test goes furthest: it quits after saving and opens the race
 * scene, which must pick up the new cameras.
 */
#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/program/input.h"
#include "features/race_view/challenge_renderer.h"
#include "foundation/sheets/read_rows.h"
#include "platform/data_folder.h"
#include "tests/lab/lab_test.h"
#include "tools/authoring/camera_rig/dolly_rig_camera_setup.h"
#include "tools/authoring/editor_view.h"
#include "tools/authoring/track_data/track_data_editor_behaviour.h"
#include "tools/play/features/debug_pages.h"
#include "tools/race_view/race_watcher.h"

namespace gridlane {
namespace {

namespace fs = std::filesystem;
using Status = DollyRigCameraSetup::SetUpStatus;

/// The editors save into the game's data, so these tests give them a copy of the files that they change.
class AuthoringTest : public LabTest {
protected:
    // Only the three folders that the tools write to are copied; the rest are links, which saves
    // copying them. A tool that starts to save into another folder needs that folder's name added
    // below, because a write through a link lands in the real data.
    AuthoringTest() {
        fs::create_directories(m_data);
        for (const fs::directory_entry& entry : fs::directory_iterator(Assets::Root())) {
            const fs::path name = entry.path().filename();
            if (name == "templates" || name == "tracks" || name == "assets") {
                fs::copy(entry, m_data / name, fs::copy_options::recursive);
            } else {
                // The target is made absolute because a relative one would be looked up from the
                // folder that holds the link, not from the working directory.
                fs::create_symlink(fs::absolute(entry), m_data / name);
            }
        }
        // This comes after the loop, which still has to walk the real root.
        Assets::SetRoot(m_data);
    }
    // The root goes back before the copy is deleted, so it never names a folder that is gone. This
    // body runs before the base class is torn down.
    ~AuthoringTest() override {
        Assets::SetRoot("data");
        // remove_all deletes the links themselves and does not follow them, so the real data
        // stays.
        fs::remove_all(m_data);
    }

    // Waits for the page to show its main button before it fetches the tool, because The() needs
    // the tool to be in the scene already.
    DollyRigCameraSetup& OpenRigTool() {
        OpenScene("CameraSetup");
        SeeOnPage(*this, "Build the path");
        return The<DollyRigCameraSetup>();
    }

    // Builds a spline along z with a point at each metre, both ends included: Straight(300) has
    // 301 points from z = 0 to z = 300, and Straight(0) has a single point.
    static std::shared_ptr<ChallengeDataSpline> Straight(int metres) {
        std::vector<SplinePoint> points(metres + 1);
        for (float metre = 0; SplinePoint & point : points) {
            point.m_pos.z = metre++;
        }
        return std::make_shared<ChallengeDataSpline>(points);
    }

    // The suffix is joined to the text of the path, so the copy lies beside the data folder and
    // not inside it.
    const fs::path m_data = DataFolder::Path().string() + "-data";
};

TEST_F(AuthoringTest, APathLiesBesideItsSpline) {
    DollyRigCameraSetup& tool = OpenRigTool();
    tool.Track()->m_trackSpline = tool.Track()->m_cameraSpline = Straight(300);
    // The direction {0, 2, 0} has length 2, yet the path must lie 100 above the track spline and
    // not 200, so only its direction may count. In the camera spline mode the path lies on the
    // spline itself and the distance is stored as 0.
    for (auto [mode, height] : {std::pair(TrackDataMode::TrackSpline, 100.f), {TrackDataMode::CameraSpline, 0.f}}) {
        tool.SetSettings({.m_trackDataMode = mode, .m_cameraDirectionVector = {0, 2, 0}, .m_cameraDistance = 100});
        tool.SetUp(false);
        EXPECT_EQ(tool.CurrentStatus(), Status::Success);
        EXPECT_EQ(tool.CmSetupData()->CameraDistance(), height);
        // The spline is 300 m long and the waypoints are 30 m apart, which makes 300 / 30 + 1 = 11
        // with both ends.
        ASSERT_EQ(tool.Path()->Waypoints().size(), 11u);
        // The expected z starts at -1/6 and grows by 30 for each waypoint, up to about 299.83.
        for (float along = -1.f / 6; const SmoothPath::Waypoint& waypoint : tool.Path()->Waypoints()) {
            EXPECT_LT(glm::distance(waypoint.position, {0, height, along}), 0.01) << along;
            along += 30;
        }
    }
    // Position 1 must put the car on the last point of the spline, at z = 300.
    tool.EditorTrackedDolly()->position = 1;
    tool.UpdateDummyCarPositionAndRotation();
    EXPECT_EQ(tool.DummyPlayerCar().Position(), glm::vec3(0, 0, 300));
}

TEST_F(AuthoringTest, WhatCantBeBuiltChangesNothing) {
    DollyRigCameraSetup& tool = OpenRigTool();
    // One good build comes first, so there is a path whose length and distance the failed builds
    // below must leave alone.
    tool.SetUp(false);
    const float length = tool.PathLength();
    DollyRigCameraSetup::Settings settings = tool.GetSettings();
    // The exchange keeps the old distance for the comparison and puts 77 into the settings. If a
    // failed build stored its settings all the same, the setup data would show 77.
    const float distance = std::exchange(settings.m_cameraDistance, 77);
    tool.m_previewGizmo = DollyRigCameraSetup::PreviewGizmo::EveryPoint;
    ExpectError("No camera spline found");
    ExpectError("A path needs a spline");
    // The cases are no spline at all, a spline of one point, which has no length, and a good
    // spline with a spacing of zero.
    const std::pair<std::shared_ptr<ChallengeDataSpline>, float> cases[] = {
        {nullptr, 30}, {Straight(0), 30}, {Straight(300), 0}};
    for (const auto& [spline, spacing] : cases) {
        tool.Track()->m_trackSpline = spline;
        settings.m_splinePointSpacing = spacing;
        tool.SetSettings(settings);
        tool.SetUp(false);
        // Lets the tool run for a moment with its preview on every point while the last build has
        // failed.
        Wait(0.1s);
        EXPECT_EQ(tool.CurrentStatus(), Status::Failed);
        EXPECT_EQ(tool.PathLength(), length);
        EXPECT_EQ(tool.CmSetupData()->CameraDistance(), distance);
    }
}

TEST_F(AuthoringTest, ARebuiltPathIsSavedAndFollowedInARace) {
    DollyRigCameraSetup& tool = OpenRigTool();
    const fs::path file = tool.TemplateFile();
    // The whole text is kept, so that the check after Cancel compares the file byte for byte.
    const std::string before = *File::Read(file);
    PressOnPage(*this, "Above");
    PressOnPage(*this, "EveryPoint");
    PressOnPage(*this, "Build the path");
    TakePicture("rig_built");
    PressOnPage(*this, "Edit");
    TakePicture("rig_edit");
    PressOnPage(*this, "Preview");
    PressOnPage(*this, "Ride the dolly");
    TakePicture("rig_preview");
    PressOnPage(*this, "Watch a race");
    Wait(6s);
    TakePicture("rig_watched");
    PressOnPage(*this, "Back to the editor");
    PressOnPage(*this, "Use the preset's cameras");
    PressOnPage(*this, "Save");
    // The first save is called off and must leave the file as it was; only the second, confirmed
    // with Replace, writes.
    PressOnPage(*this, "Cancel");
    EXPECT_EQ(File::Read(file), before);
    PressOnPage(*this, "Save");
    PressOnPage(*this, "Replace");
    // The journey ends here so that the race starts afresh and can't use cameras still held by the
    // tool.
    Quit();

    // The game reads the saved cameras from the file.
    OpenScene("RaceView");
    Tap("Night");
    See("Racing");
    const RaceWatcher& watcher = The<RaceWatcher>();
    for (int look = 0; look < 3; ++look) {
        Wait(4s);
        const glm::vec3 car = watcher.RaceView().Track().CarOf(Racer::Player)->GetTransform().Position();
        // The vector (0, 1, -0.6) is about 1.166 long, so at 30 m this point lies about 25.7 above
        // the car and 15.4 behind it along z. The camera may be up to 22 away from it but has to
        // be higher than 25.
        const glm::vec3 above = car + glm::normalize(glm::vec3(0, 1, -0.6f)) * 30.f;
        EXPECT_LT(glm::distance(watcher.ShownCamera().GetTransform().Position(), above), 22);
        EXPECT_GT(watcher.ShownCamera().GetTransform().Position().y, 25);
    }
    EXPECT_THAT(The<DollyRigCameraController>().Brain()->Active()->Owner().Name(), testing::AnyOf("High", "Low"));
    EXPECT_FALSE(Scene::FindObject("Blocker", Inactive::Skip)) << "the race is covered";
    TakePicture("rig_race");
}

TEST_F(AuthoringTest, APresetIsNotReplacedUnasked) {
    OpenRigTool();
    const fs::path file = CmCameraDirectionPreset::FileOf("Above");
    const std::string before = *File::Read(file);
    // Another direction is chosen before the name of an existing preset is typed. Otherwise
    // Replace could write the same content again and the last check would fail.
    PressOnPage(*this, "Aside");
    PressOnPage(*this, "Name");
    Input::Push({.kind = InputKind::Text, .text = "Above"});
    PressOnPage(*this, "Save as preset");
    TakePicture("rig_preset_asks");
    PressOnPage(*this, "Cancel");
    EXPECT_EQ(File::Read(file), before);
    PressOnPage(*this, "Save as preset");
    PressOnPage(*this, "Replace");
    EXPECT_NE(File::Read(file), before);
}

TEST_F(AuthoringTest, AnotherTrackTakesThePlaceOfTheFirst) {
    DollyRigCameraSetup& tool = OpenRigTool();
    // The second track is picked while the first is loaded, and the rest of the test works on the
    // second, TrackHarbour.
    for (const char* track : {"TrackQuarterMile", "TrackHarbour"}) {
        PressOnPage(*this, "Track");
        PressOnPage(*this, track);
        SeeOnPage(*this, "Waiting*");
        EXPECT_EQ(tool.Track()->Owner().Name(), track);
    }
    PressOnPage(*this, "CameraSpline");  // this track has no camera path yet
    PressOnPage(*this, "Curve");
    PressOnPage(*this, "Airfield");
    PressOnPage(*this, "Build the path");
    SeeOnPage(*this, "Success*");
    tool.CreateNewCameraFromPreview("Crane");
    tool.SavePrefabChanges();
    // The template is fetched through the assets and built anew, so the camera must come from what
    // was saved and not from the open scene.
    EXPECT_TRUE(Assets::Get<ObjectTemplate>("TrackHarbour")->InstantiateInactive().FindChild("Rig/Crane"));
}

TEST_F(AuthoringTest, PointsAreMovedSmoothedAndSaved) {
    OpenScene("TrackEditor");
    auto& editor = The<TrackDataEditorBehaviour>();
    // This is a reference, so it shows the editor's points as they are at each use, even at the
    // end of the test. The copy named before, further down, keeps the state ahead of the edits.
    const std::vector<SplinePoint>& points = editor.Points();
    // Refers to an element of the editor's points, so it is used only until another track is
    // opened, which may refill them.
    const SplinePoint& tightest = *std::ranges::min_element(points, {}, &SplinePoint::m_turnCircleRadius);
    DragBy("@0.7,0.4", {0.05, -0.05});
    // Taps five points further along than the tightest one, and the page must still give the
    // tightest radius. The pointer step needs at least five points after it.
    Tap(Target::At(The<EditorView>().Owner().Find<Camera>()->WorldToScreen((&tightest + 5)->m_pos)));
    SeeOnPage(*this, fmt::format("Radius {:.1f} m*", tightest.m_turnCircleRadius));

    editor.Open("Kilometre");
    const std::vector<SplinePoint> before = editor.Points();
    editor.Move(100, 10, {3, 1, 0});
    // The point that is moved takes the whole offset. The checks below show the signs: a climb has
    // a negative slope and a bend to the right a positive turn angle.
    EXPECT_EQ(editor.Points()[100].m_pos, before[100].m_pos + glm::vec3(3, 1, 0));
    EXPECT_LT(editor.Points()[95].m_slopeTheta, 0) << "uphill";
    EXPECT_GT(editor.Points()[84].m_turnAngle, 0) << "to the right";
    // The value is treated as a radius in metres, so a larger one means a gentler bend. The move
    // has made a bend tighter than 30, and smoothing points 70 to 131 around it must more than
    // double that.
    const float radius = editor.Config().m_maxCurvatureSeverity;
    EXPECT_LT(radius, 30);
    editor.Config().m_curvatureSmoothingSamplePointCount = 10;
    editor.SmoothCurvatureForSelection({&editor.AllHandles()[70], &editor.AllHandles()[131]});
    EXPECT_GT(editor.Config().m_maxCurvatureSeverity, 2 * radius);

    editor.Move(300, 20, {12, 0, 0});  // a detour of some metres, with a ramp in it
    SplinePoint ramp = editor.Points()[290];
    ramp.m_rampAngle = 0.3f;
    editor.AllHandles()[290]->Change(ramp);
    TakePicture("track_edited");
    PressOnPage(*this, "Save");
    PressOnPage(*this, "Replace");
    const std::vector<SplinePoint> saved = ReadRows<SplinePoint>(Sheet::FromFile(editor.TrackFile()));
    ASSERT_EQ(saved.size(), editor.Points().size());
    // Starts at 1 because each point is also measured against the one before it.
    for (size_t i = 1; i < saved.size(); ++i) {
        // Points before 50 lie ahead of all the edits and must equal the track as it was opened;
        // the others must equal what the editor holds now.
        EXPECT_EQ(saved[i].GetGPUData(), (i < 50 ? before : editor.Points())[i].GetGPUData()) << i;
        // The detour makes the track longer, yet neighbouring points must still be 1 m apart,
        // within 2 cm.
        EXPECT_NEAR(glm::distance(saved[i - 1].m_pos, saved[i].m_pos), 1, 0.02) << i;
    }
    // The end of the track must not shift, although the detour lies before it.
    EXPECT_EQ(saved.back().GetGPUData(), before.back().GetGPUData());
    // The ramp must be on exactly one saved point, neither lost nor doubled when the points are
    // spaced out again.
    EXPECT_EQ(std::ranges::count(saved, 0.3f, &SplinePoint::m_rampAngle), 1);

    editor.Move(0, 20, {2, 0, 0});  // the first point has neighbours on one side only
    EXPECT_FLOAT_EQ(points[0].m_pos.x, before[0].m_pos.x + 2);
    EXPECT_LT(points[1].m_pos.x, points[0].m_pos.x);
}

}  // namespace
}  // namespace gridlane
