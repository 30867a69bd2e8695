/*
 * Loads a template's JSON, lets callers change its entries in memory and writes it back in a
 * readable layout. EntryOf leads from a scene object to its entry, and Authored prepares numbers
 * for it. Save writes the file before it drops the cached template, so that later loads read the
 * new text.
 */
#include "tools/authoring/camera_rig/edit_prefab_asset_scope.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "platform/assets/resource_manager.h"

namespace gridlane {

namespace {

std::string Joined(const Json& json, const std::string& before, const std::string& between, const std::string& after,
                   const std::function<std::string(const Json&)>& textOf) {
    std::string text;
    for (const auto& [key, value] : json.items()) {
        text += (text.empty() ? "" : between) + (json.is_object() ? JsonText(key) + ": " : "") + textOf(value);
    }
    return json.is_object() ? "{" + before + text + after + "}" : "[" + before + text + after + "]";
}

std::string OnOneLine(const Json& json) {
    return json.is_structured() ? Joined(json, "", ", ", "", &OnOneLine) : JsonText(json);
}

// At an indent of 4, a text of 96 characters stays on one line. With 97, each element gets its own
// line, 4 further in, and is tested again.
std::string LaidOut(const Json& json, size_t indent) {
    constexpr size_t kLongestLine = 100;
    std::string line = OnOneLine(json);
    if (!json.is_structured() || indent + line.size() <= kLongestLine) {
        return line;
    }
    std::string inner = "\n" + std::string(indent + 4, ' ');
    return Joined(json, inner, "," + inner, "\n" + std::string(indent, ' '),
                  [indent](const Json& value) { return LaidOut(value, indent + 4); });
}

}  // namespace

EditPrefabAssetScope::EditPrefabAssetScope(std::filesystem::path assetPath)
    : m_assetPath(std::move(assetPath)), m_root(ParseJson(File::Read(m_assetPath).value_or(""))) {}

// Climbs through the parents to `root`, then descends by name. `root` must be the object itself or
// above it, since the climb ends nowhere else.
Json& EditPrefabAssetScope::EntryOf(const SceneObject& object, const SceneObject& root) {
    return &object == &root ? m_root : EntryOf(*object.Parent(), root)["children"][object.Name()];
}

void EditPrefabAssetScope::Save() const {
    File::Write(m_assetPath, AuthoredText(m_root));
    ResourceManager::ClearCache(false);
    Assets::ReleaseUnused(typeid(ObjectTemplate), m_assetPath.stem());
}

Json Authored(float number) {
    // Rounded as a double, because 0.1f widened to double is 0.10000000149, which would be written
    // with all its digits.
    return std::round(static_cast<double>(number) * 1000) / 1000;
}

Json Authored(glm::vec3 vector) {
    return Json::array({Authored(vector.x), Authored(vector.y), Authored(vector.z)});
}

std::string AuthoredText(const Json& json) {
    return LaidOut(json, 0) + "\n";
}

}  // namespace gridlane
