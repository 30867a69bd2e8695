// Knows which assets are held, and shares them among their holders.
#pragma once

#include <map>

#include "platform/assets/i_asset_management_service.h"

namespace gridlane {

class AssetManager : public Object, public IAssetManagementService {
public:
    bool IsInitialised() const override { return true; }
    std::shared_ptr<HeldAsset> Hold(std::type_index type, const std::string& assetName) override;

    /// The number of assets that have at least one handle.
    int AssetHandlesCount() const;

private:
    /// The type belongs to the key, because a picture and a material may have the same name.
    std::map<std::pair<std::type_index, std::string>, std::weak_ptr<HeldAsset>> m_assetHandles;
};

}  // namespace gridlane
