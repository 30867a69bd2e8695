// Adds cameras to a rig, and saves everything that the tool has made into the track's template.
#include "engine/assets/assets.h"
#include "foundation/log/debug_utils.h"
#include "tools/authoring/camera_rig/dolly_rig_camera_setup.h"
#include "tools/authoring/camera_rig/edit_prefab_asset_scope.h"

namespace gridlane {

namespace {

/// The tag of added cameras. Other cameras come from the base template of the track's template, and can't be removed.
constexpr char kAdded[] = "AddedCamera";
constexpr char kTarget[] = "Player";

// The texts with "../" lead from the camera to its siblings, so the path's object is expected
// beside the camera. The dolly and its path are dereferenced unchecked; JoinRig is what sets the
// path.
Json EntryOfCamera(const VirtualCamera& camera) {
    const TrackedDolly& dolly = *camera.Owner().Find<TrackedDolly>();
    return {{"tag", kAdded},
            {"TrackedDolly",
             {{"path", "../" + dolly.path->Owner().Name()},
              {"offset", Json::array({Authored(dolly.offset.x), Authored(dolly.offset.y)})}}},
            {"VirtualCamera",
             {{"priority", Authored(camera.priority)},
              {"fieldOfView", Authored(camera.fieldOfView)},
              {"target", std::string("../") + kTarget},
              {"aimOffset", Authored(camera.aimOffset)},
              {"fill", Authored(camera.fill)}}}};
}

Json EntryOfPath(const SmoothPath& path) {
    Json waypoints = Json::array();
    for (const SmoothPath::Waypoint& waypoint : path.Waypoints()) {
        waypoints.push_back({{"position", Authored(waypoint.position)}});
    }
    return {{"waypoints", waypoints}};
}

}  // namespace

// Inactive cameras count too: SavePrefabChanges drops each tagged entry that has no camera in this
// list, so one left out here would vanish from the file.
std::vector<Ref<VirtualCamera>> DollyRigCameraSetup::AddedCameras() const {
    std::vector<Ref<VirtualCamera>> cameras = m_trackData->Owner().FindAllBelow<VirtualCamera>(Inactive::Include);
    std::erase_if(cameras, [](const Ref<VirtualCamera>& camera) { return camera->Owner().Tag() != kAdded; });
    return cameras;
}

// The object must already have a TrackedDolly and a VirtualCamera. The tag is what makes
// AddedCameras find the camera later, and FindCameras comes last so that the rig sees the camera
// in its final state.
void DollyRigCameraSetup::JoinRig(SceneObject& camera, SmoothPath& path) const {
    camera.SetParent(&Rig().Owner(), Keep::Local);
    camera.SetTag(kAdded);
    camera.Find<TrackedDolly>()->path = path;
    camera.Find<VirtualCamera>()->target = Rig().Owner().FindChild(kTarget).Get();
    camera.Find<VirtualCamera>()->SetEnabled(false);  // it is switched on when a race begins
    Rig().FindCameras();
}

bool DollyRigCameraSetup::CreateCmCameras(SmoothPath& path) {
    if (!m_cmCameraPreset) {
        return false;
    }
    SceneObject& cameras = m_cmCameraPreset->m_camerasPrefab->Instantiate();
    // JoinRig takes each camera away from this parent, so the loop runs over a copy of the list of
    // children. Only the emptied parent is left to destroy afterwards.
    for (SceneObject* camera : std::vector(cameras.Children())) {
        JoinRig(*camera, path);
    }
    cameras.Destroy();
    m_cmSetupData->CmPlayableDirector()->SetAnimation(m_cmCameraPreset->m_timeline);
    return true;
}

void DollyRigCameraSetup::RemoveCmCameras() {
    for (const Ref<VirtualCamera>& camera : AddedCameras()) {
        // Detached first, so that the camera has left the rig before FindCameras runs, whenever
        // the destruction itself takes effect.
        camera->Owner().SetParent(nullptr, Keep::Local);
        camera->Owner().Destroy();
    }
    Rig().FindCameras();
    Animator& director = *m_cmSetupData->CmPlayableDirector();
    if (m_cmCameraPreset && director.GetAnimation() == m_cmCameraPreset->m_timeline) {
        director.SetAnimation(Assets::Get<Animation>("RaceShots"));
    }
}

// Failed is set at the start, so it also remains if a step throws or if there is no path. Without
// a path the present cameras are kept.
void DollyRigCameraSetup::ReplaceCmCameras() {
    m_currentStatus = SetUpStatus::Failed;
    if (Path()) {
        RemoveCmCameras();
        m_currentStatus = CreateCmCameras(*Path()) ? SetUpStatus::Success : SetUpStatus::Failed;
    }
}

void DollyRigCameraSetup::CreateNewCameraFromPreview(const std::string& name) {
    // The name becomes the key of the camera's entry in SavePrefabChanges, so two children of one
    // name would share an entry. '/' and '.' have a meaning of their own in paths such as
    // "../Player".
    if (name.empty() || name.find_first_of("/.") != std::string::npos || Rig().Owner().FindChild(name)) {
        DebugUtils::LogError(this, "A camera needs a name that nothing else in the rig has, without '/' or '.'.");
        return;
    }
    SceneObject& object = SceneObject::Create(name);
    object.AddComponent<TrackedDolly>();
    auto& camera = object.AddComponent<VirtualCamera>();
    // With two added cameras the new one gets 12. It doesn't count itself, since JoinRig tags it
    // only later.
    camera.priority = 10 + static_cast<float>(AddedCameras().size());
    MoveCameraFromPreview(camera);
    JoinRig(object, *Path());
}

void DollyRigCameraSetup::MoveCameraFromPreview(VirtualCamera& camera) const {
    camera.Owner().Find<TrackedDolly>()->offset = EditorTrackedDolly()->offset;
    camera.fieldOfView = m_editorVirtualCamera->fieldOfView;
    camera.aimOffset = m_editorVirtualCamera->aimOffset;
}

std::filesystem::path DollyRigCameraSetup::TemplateFile() const {
    return Assets::Root() / "templates/tracks" / (m_trackData->Owner().Name() + ".json");
}

void DollyRigCameraSetup::SavePrefabChanges() const {
    const SceneObject& track = m_trackData->Owner();
    EditPrefabAssetScope scope(TemplateFile());
    scope.PrefabRoot()["DollyRigSetupData"] = {{"m_cameraDirection", Authored(m_cmSetupData->CameraDirection())},
                                               {"m_cameraDistance", Authored(m_cmSetupData->CameraDistance())},
                                               {"m_trackDataMode", ToText(m_cmSetupData->TrackDataMode())}};
    scope.EntryOf(Path()->Owner(), track)["SmoothPath"] = EntryOfPath(*Path());

    Json& rig = scope.EntryOf(Rig().Owner(), track);
    // Without an animation the file keeps its entry. A name with folders is cut to its last part,
    // so "shots/Night" is saved as "Night".
    if (const auto& shots = m_cmSetupData->CmPlayableDirector()->GetAnimation()) {
        rig["Animator"]["animation"] = std::filesystem::path(shots->name).filename().string();
    }
    // The list is built anew: entries without the tag are carried over, tagged ones come solely
    // from the cameras in the rig. A camera that was removed thus disappears from the file.
    Json children = Json::object();
    for (const auto& [name, child] : rig["children"].items()) {
        if (child.value("tag", "") != kAdded) {
            children[name] = child;
        }
    }
    for (const Ref<VirtualCamera>& camera : AddedCameras()) {
        children[camera->Owner().Name()] = EntryOfCamera(*camera);
    }
    rig["children"] = std::move(children);
    scope.Save();
}

}  // namespace gridlane
