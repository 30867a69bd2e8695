// Who holds which asset.
#pragma once

#include <map>

#include "platform/assets/i_asset_management_service.h"

namespace gridlane {

class AssetManager : public Object, public IAssetManagementService {
public:
    bool IsInitialised() const override { return true; }
    std::shared_ptr<HeldAsset> Hold(std::type_index type, const std::string& assetName) override;

    /// Assets with at least one handle.
    int AssetHandlesCount() const;

private:
    /// A picture and a material may have the same name.
    std::map<std::pair<std::type_index, std::string>, std::weak_ptr<HeldAsset>> m_assetHandles;
};

}  // namespace gridlane
