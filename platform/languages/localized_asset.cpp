/*
 * Replaces the main texture of a material by the current language's picture of the same name. It
 * runs when the component is created and again from Language's Load after each switch.
 */
#include "platform/languages/localized_asset.h"

#include "engine/scene/scene_object.h"
#include "engine/view/renderer.h"
#include "platform/languages/language.h"

namespace gridlane {

DESCRIBED(LocalizedAsset)

void LocalizedAsset::LocalizeAsset() {
    LocalizeAsset(localizeTarget ? localizeTarget.get() : static_cast<Object*>(Owner().Find<MeshRenderer>().Get()));
}

void LocalizedAsset::LocalizeAsset(Object* target) {
    if (!target) {
        Log::Error("LocalizedAsset target is null");
        return;
    }
    auto* renderer = dynamic_cast<MeshRenderer*>(target);
    // For a renderer its material is taken; any other target must be a material itself. A renderer
    // without a material ends in the error below.
    auto* material = dynamic_cast<Material*>(renderer ? renderer->material.get() : target);
    if (!material) {
        if (!dynamic_cast<Texture*>(target)) {
            Log::Error("Could not localize this object type: " + TypeName(typeid(*target)));
        }
        return;
    }
    auto picture = material->Get<std::shared_ptr<Texture>>("_MainTex");
    std::optional<std::filesystem::path> file = picture ? Language::GetAsset(picture->name) : std::nullopt;
    std::optional<Picture> localised = file ? Picture::Load(*file) : std::nullopt;
    if (localised) {
        auto texture = std::make_shared<Texture>(std::move(*localised));
        // The new texture keeps the old name, because the next language switch looks up its file
        // by that name.
        texture->name = picture->name;
        material->Set("_MainTex", std::move(texture));
    }
}

}  // namespace gridlane
