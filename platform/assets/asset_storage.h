// All assets of one kind, held so that they are there at once.
#pragma once

#include <map>
#include <string>

#include "engine/view/material.h"
#include "platform/assets/i_asset_management_service.h"

namespace gridlane {

template <class T>
class AssetStorage : public Object {
public:
    /// Loads and keeps them all. They are found by their own names, without their folders.
    void Setup(IAssetManagementService& assets, std::string storageName) {
        m_assetStorageName = std::move(storageName);
        for (const std::string& name : Assets::Names<T>()) {
            m_assets[name.substr(name.rfind('/') + 1)] = assets.LoadAssetAsync<T>(name);
        }
    }
    /// None for an unknown name, and until it is loaded.
    std::shared_ptr<T> GetAsset(const std::string& assetName) const {
        auto asset = m_assets.find(assetName);
        return asset == m_assets.end() ? nullptr : asset->second.Asset();
    }
    const std::string& AssetStorageName() const { return m_assetStorageName; }
    bool IsValid() const { return !m_assets.empty(); }

private:
    std::map<std::string, AssetHandle<T>> m_assets;
    std::string m_assetStorageName;
};

class MaterialAssetStorage : public AssetStorage<Material>, public IInjectable {
public:
    static constexpr const char* kAssetStoreName = "MaterialAssetStore";

    void Setup(IAssetManagementService& assets) { AssetStorage::Setup(assets, kAssetStoreName); }
};

}  // namespace gridlane
