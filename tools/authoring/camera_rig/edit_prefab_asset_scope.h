// Changes a template's file.
#pragma once

#include <filesystem>
#include <glm/vec3.hpp>

#include "engine/core/json.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

/// What isn't touched stays as the file says it. Nothing is written before Save, and then all or nothing.
class EditPrefabAssetScope {
public:
    explicit EditPrefabAssetScope(std::filesystem::path assetPath);

    Json& PrefabRoot() { return m_root; }
    /// What the file says of an object below `root`, which is an instance of the template. Added when it says nothing.
    Json& EntryOf(const SceneObject& object, const SceneObject& root);
    /// Later instances have the changes.
    void Save() const;

private:
    std::filesystem::path m_assetPath;
    Json m_root;
};

/// To three decimals.
Json Authored(float number);
Json Authored(glm::vec3 vector);
/// As a person would lay it out: whatever fits a line stands on one.
std::string AuthoredText(const Json& json);

}  // namespace gridlane
