// Holds all assets of one kind, so that they can be used at once.
#pragma once

#include <map>
#include <string>

#include "engine/view/material.h"
#include "platform/assets/i_asset_management_service.h"

namespace gridlane {

template <class T>
class AssetStorage : public Object {
public:
    /// Loads all assets and keeps them. They are found by their own names, without their folders.
    void Setup(IAssetManagementService& assets, std::string storageName) {
        m_assetStorageName = std::move(storageName);
        for (const std::string& name : Assets::Names<T>()) {
            m_assets[name.substr(name.rfind('/') + 1)] = assets.LoadAssetAsync<T>(name);
        }
    }
    /// The asset of that name; null when there is none, and until it is loaded.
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
