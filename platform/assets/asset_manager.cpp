/*
 * Shares one held asset per type and name through weak pointers, so the map itself keeps nothing
 * loaded.
 */
#include "platform/assets/asset_manager.h"

#include <algorithm>

namespace gridlane {

std::shared_ptr<HeldAsset> AssetManager::Hold(std::type_index type, const std::string& assetName) {
    // A new key gets an empty pointer and a released asset leaves an expired one; lock() returns
    // null for both, and the entry is filled again.
    std::weak_ptr<HeldAsset>& present = m_assetHandles[{type, assetName}];
    std::shared_ptr<HeldAsset> asset = present.lock();
    if (!asset) {
        asset = std::make_shared<HeldAsset>(type, assetName);
        present = asset;
    }
    return asset;
}

int AssetManager::AssetHandlesCount() const {
    return static_cast<int>(std::ranges::count_if(
        m_assetHandles, [](const auto& entry) { return HeldAsset::CountHandles(entry.second) > 0; }));
}

}  // namespace gridlane
