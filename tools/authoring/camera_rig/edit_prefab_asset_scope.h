// Changes a template's file.
#pragma once

#include <filesystem>
#include <glm/vec3.hpp>

#include "engine/core/json.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

/// Everything that isn't changed stays as it is in the file. Nothing is written before Save, which writes either all
/// changes or none.
class EditPrefabAssetScope {
public:
    explicit EditPrefabAssetScope(std::filesystem::path assetPath);

    Json& PrefabRoot() { return m_root; }
    /// The file's entry for an object below `root`, which is an instance of the template. Adds the entry if there is
    /// none.
    Json& EntryOf(const SceneObject& object, const SceneObject& root);
    /// Instances that are created afterwards have the changes.
    void Save() const;

private:
    std::filesystem::path m_assetPath;
    Json m_root;
};

/// Rounds the number to three decimals.
Json Authored(float number);
Json Authored(glm::vec3 vector);
/// Formats the JSON as a person would: whatever fits on one line stands on one line.
std::string AuthoredText(const Json& json);

}  // namespace gridlane
