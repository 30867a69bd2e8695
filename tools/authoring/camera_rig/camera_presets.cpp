/*
 * Keeps camera directions and distances as JSON files, one per preset, below the asset root. Load,
 * Save and Names all get their paths from FileOf, so the folder and the extension are set in one
 * place.
 */
#include "tools/authoring/camera_rig/camera_presets.h"

#include "engine/assets/assets.h"
#include "engine/assets/authored.h"
#include "engine/core/file.h"
#include "tools/authoring/camera_rig/edit_prefab_asset_scope.h"

namespace gridlane {

DESCRIBED(CmCameraDirectionPreset)
DESCRIBED(CmSetupCameraPreset)

std::filesystem::path CmCameraDirectionPreset::FileOf(const std::string& name) {
    return Assets::Root() / "assets/camera_presets/directions" / (name + ".json");
}

std::vector<std::string> CmCameraDirectionPreset::Names() {
    std::vector<std::string> names;
    // An empty name still yields a path inside the folder, so its parent is the folder itself. The
    // iterator throws if that folder doesn't exist.
    for (const auto& file : std::filesystem::directory_iterator(FileOf("").parent_path())) {
        names.push_back(file.path().stem());
    }
    // A directory is listed in no particular order.
    std::ranges::sort(names);
    return names;
}

std::shared_ptr<CmCameraDirectionPreset> CmCameraDirectionPreset::Load(const std::string& name) {
    std::filesystem::path file = FileOf(name);
    auto preset = std::make_shared<CmCameraDirectionPreset>();
    AuthoredReader(file.string()).ReadFields(*preset, ParseJson(File::Read(file).value_or("")));
    return preset;
}

void CmCameraDirectionPreset::Save(const std::string& name) const {
    // The name becomes part of a path, so separators and dots must not get in. The unsigned char
    // matters: std::isalnum is undefined for negative values.
    if (name.empty() || !std::ranges::all_of(name, [](unsigned char c) { return std::isalnum(c) != 0; })) {
        throw std::invalid_argument("The name of a preset consists of letters and digits.");
    }
    Json preset{{"type", "CmCameraDirectionPreset"},
                {"m_cameraDistance", Authored(m_cameraDistance)},
                {"m_cameraDirection", Authored(m_cameraDirection)}};
    File::Write(FileOf(name), AuthoredText(preset));
}

}  // namespace gridlane
