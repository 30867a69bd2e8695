/*
 * Looks up the layer textures of flexible packs by short name and sets where the logo and the car
 * sit in a pack's material. Load and TextureLookup first check the name against the list from
 * Names, so an unknown name gives null and never reaches Assets.
 */
#include "features/store/packs/flexible_pack_assets.h"

namespace gridlane {

namespace {

constexpr std::string_view kFolder = "packs/layers/";

constexpr glm::vec2 kLogoTiling{3.6f, 3.6f};
constexpr glm::vec2 kLogoOffsetNoCollection{-0.45f, -1.62f};
constexpr glm::vec2 kLogoOffsetWithCollection{-0.46f, -1.77f};
constexpr glm::vec2 kCarTiling{2, 2};
constexpr glm::vec2 kCarOffsetNoCollection{-0.84f, -0.63f};
constexpr glm::vec2 kCarOffsetWithCollection{-0.84f, -0.47f};

}  // namespace

std::vector<std::string> FlexiblePackAssets::Names() {
    std::vector<std::string> names = Assets::Names<Texture>(kFolder);
    for (std::string& name : names) {
        // Drops the folder, so "packs/layers/PackCar001" becomes "PackCar001", the form that Load
        // and TextureLookup compare with.
        name.erase(0, kFolder.size());
    }
    return names;
}

std::string FlexiblePackAssets::NameOf(const Texture& layer) {
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name is returned.
    return layer.name.substr(layer.name.rfind('/') + 1);
}

std::shared_ptr<AssetLoad> FlexiblePackAssets::Load(const std::string& name) {
    return std::ranges::count(Names(), name) > 0 ? Assets::Load<Texture>(std::string(kFolder) + name) : nullptr;
}

std::shared_ptr<Texture> FlexiblePackAssets::TextureLookup(const std::string& name) {
    return std::ranges::count(Names(), name) > 0 ? Assets::Get<Texture>(std::string(kFolder) + name) : nullptr;
}

void FlexiblePackAssets::PlaceLogoAndCar(Material& material, bool hasCollection) {
    // Each vector holds the tiling in x and y and the offset in z and w.
    material.Set("_LogoPlace",
                 glm::vec4(kLogoTiling, hasCollection ? kLogoOffsetWithCollection : kLogoOffsetNoCollection));
    material.Set("_CarPlace", glm::vec4(kCarTiling, hasCollection ? kCarOffsetWithCollection : kCarOffsetNoCollection));
}

}  // namespace gridlane
