// The layers that the pictures of flexible packs are made of: data/pictures/packs/layers.
#pragma once

#include "engine/assets/assets.h"
#include "engine/view/material.h"
#include "engine/view/texture.h"

namespace gridlane {

struct FlexiblePackAssets {
    /// As the server names them: "PackCar001".
    static std::vector<std::string> Names();
    static std::string NameOf(const Texture& layer);
    /// Null for a name that isn't among the layers: the server may know more of them than this game has.
    static std::shared_ptr<AssetLoad> Load(const std::string& name);
    /// The same at once.
    static std::shared_ptr<Texture> TextureLookup(const std::string& name);

    /// Logo and car make room for the sign of a collection.
    static void PlaceLogoAndCar(Material& material, bool hasCollection);
};

}  // namespace gridlane
