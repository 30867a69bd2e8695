// Photographs the track of every race in the sceneries in which it is raced: gridlane-postcards FOLDER
// tools/pictures/race_postcards.py makes the pictures of the match tiles from these.
#include <cstdio>
#include <map>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "engine/program/test_frame.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "features/race_view/rendering/camera_settings.h"
#include "features/race_view/rendering/shader_lods.h"
#include "features/race_view/scenery/scenery.h"
#include "features/race_view/tracks/track_data.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "match/races/challenge_list.h"
#include "match/races/challenge_set_list.h"
#include "tools/usage.h"

namespace gridlane {
namespace {

constexpr glm::ivec2 kSize{1152, 816};
constexpr int kBestQuality = 2;

struct Postcard {
    std::shared_ptr<ChallengeData> race;
    TrackModelVariant scenery;
};

/// Where a track looks best, as a share of the way to its finish. All others are seen from before the start.
const std::map<std::string, float> kViewpoints = {
    {"TrackHarbour", 0.1f},     {"TrackOldTown", 0.06f}, {"TrackPassRoad", 0.3f},  {"TrackDescent", 0.25f},
    {"TrackForestStage", 0.3f}, {"TrackQuarry", 0.3f},   {"TrackRiverFord", 0.3f}, {"TrackDunes", 0.3f},
    {"TrackMeadow", 0.3f},      {"TrackSnowPass", 0.3f}, {"TrackKartTrack", 0.9f}, {"TrackKilometre", 0.4f}};

/// The pictures, by their names. Races on the same track share a picture, which shows the first of them in the sheet.
std::map<std::string, Postcard> WantedPostcards() {
    // The map sorts by name, so pictures are taken in that order and not in the order of the
    // sheet.
    std::map<std::string, Postcard> wanted;
    // Races are the outer loop so that try_emplace meets them in the order of the sheet and keeps
    // the first for each picture. With the sets outside, their order would decide instead.
    for (const std::shared_ptr<ChallengeData>& race : DesignTable<ChallengeList>()->Challenges()) {
        for (const ChallengeSetData& set : DesignTable<ChallengeSetList>()->ChallengeSets()) {
            for (size_t place = 0; place < set.ChallengeGuids().size(); ++place) {
                // A race that no set names gets no picture. Guids and variants belong together by
                // index, and at() throws if a set has fewer variants.
                if (set.ChallengeGuids()[place] == race->Guid()) {
                    auto scenery =
                        ChallengeUtils::GetVariantTypeForImageLookup(set.ChallengeVariants().at(place), *race);
                    wanted.try_emplace(race->m_imageFilename + ToText(scenery), race, scenery);
                }
            }
        }
    }
    return wanted;
}

// Returns a track that is ready to be photographed, with drawing switched on again. The caller has
// to destroy it.
SceneObject& Build(const Postcard& postcard) {
    const ChallengeData& race = *postcard.race;
    SceneObject& track = Assets::Get<ObjectTemplate>(race.m_trackTemplateFilename)->Instantiate();
    SceneObject& scenery = Assets::Get<ObjectTemplate>("Scenery" + ToText(postcard.scenery))->Instantiate(&track);
    Graphics::SetDrawing(false);
    // Building goes on only as frames run, so this loop has to run them. Drawing is off meanwhile,
    // since nobody needs pictures of a half-built scenery.
    while (scenery.Find<Scenery>()->Building().IsRunning()) {
        TestFrame::RunFrames(1);
    }
    Graphics::SetDrawing(true);
    for (const auto& piece : track.Find<Road>()->Pieces()) {
        if (const std::string& tag = piece->Owner().Tag(); tag.starts_with("TrackSurface")) {
            // The last character of the tag is the number of the surface, capped at the last one
            // that the race has: on a race with two surfaces, a tag ending in 2 gets surface 1.
            int surface = std::min(tag.back() - '0', race.NumSurfaces() - 1);
            piece->material = Assets::Get<Material>(ToText(race.GetSurface(surface)) + "Mat");
        }
    }
    if (!race.IsAsphaltChallenge()) {
        track.Find<TrackData>()->HideRoadMarkings();
    }
    return track;
}

Picture Photograph(const Postcard& postcard, Transform& camera) {
    SceneObject& track = Build(postcard);
    const Course& course = track.Find<Road>()->GetCourse();
    auto viewpoint = kViewpoints.find(postcard.race->m_trackTemplateFilename);
    // On a course of 1000, a share of 0.3 gives 300: the camera stands at 286 and looks towards
    // 312. Without a viewpoint it stands at -28 and looks towards -2, both before the start.
    float along = viewpoint == kViewpoints.end() ? -14 : viewpoint->second * course.Finish();
    camera.SetPosition(course.At(along - 14, -2.5f) + glm::vec3(0, 4.5f, 0));
    camera.LookAt(course.At(along + 12) + glm::vec3(0, 3, 0));
    TestFrame::RunFrames(2);
    // The picture is read from the window, so drawing must be finished first, and the track must
    // still be there.
    Graphics::Finish();
    Picture picture = Window::Get().Read();
    track.Destroy();
    // One frame passes between the removal of this track and the building of the next. It isn't
    // drawn, as the picture has already been taken.
    Graphics::SetDrawing(false);
    TestFrame::RunFrames(1);
    Graphics::SetDrawing(true);
    return picture;
}

void Run(const std::filesystem::path& folder) {
    Window::Open({.size = kSize, .offScreen = true});
    TestFrame frame;
    // WantedPostcards reads the design tables, so the sheets must be loaded before the loop below.
    LoadDesignSheets(Assets::Root() / "sheets");
    Graphics::SetQualityLevel(kBestQuality);
    ShaderLods::Create();
    // One camera serves all pictures: Photograph only moves it, and its settings from here stay.
    SceneObject& camera = Assets::Get<ObjectTemplate>("RaceCamera")->Instantiate();
    camera.Find<CameraSettings>()->m_enablePostEffects = true;
    camera.Find<Camera>()->fieldOfView = 48;
    for (const auto& [name, postcard] : WantedPostcards()) {
        File::Write(folder / (name + ".png"), Photograph(postcard, camera.GetTransform()).ToPng());
    }
}

}  // namespace
}  // namespace gridlane

int main(int count, char** arguments) {
    gridlane::MindUsage(count, arguments, 1, 1,
                        "Usage: gridlane-postcards FOLDER\n"
                        "Photographs the track of every race in the sceneries in which it is raced.\n");
    // The path is made absolute before anything else runs, so it no longer depends on the working
    // directory.
    gridlane::Run(std::filesystem::absolute(arguments[1]));
}
