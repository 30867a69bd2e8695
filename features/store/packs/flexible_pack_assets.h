// The layers from which the pictures of flexible packs are made. They are in data/pictures/packs/layers.
#pragma once

#include "engine/assets/assets.h"
#include "engine/view/material.h"
#include "engine/view/texture.h"

namespace gridlane {

struct FlexiblePackAssets {
    /// The names that the server uses, such as "PackCar001".
    static std::vector<std::string> Names();
    static std::string NameOf(const Texture& layer);
    /// Null when there is no layer with that name. The server may know layers that this version of the game lacks.
    static std::shared_ptr<AssetLoad> Load(const std::string& name);
    /// Loads the layer and returns it at once.
    static std::shared_ptr<Texture> TextureLookup(const std::string& name);

    /// Positions the logo and the car. When the pack belongs to a collection, they leave room for its sign.
    static void PlaceLogoAndCar(Material& material, bool hasCollection);
};

}  // namespace gridlane
