/*
 * Sets itself up in an answer on the main thread, where it also empties the download cache if that
 * is too old. Requests for assets are passed to the asset manager under the path that the feature
 * sets give.
 */
#include "platform/assets/asset_management_context.h"

#include "contracts/game/module_table.h"
#include "engine/program/main_thread.h"
#include "platform/assets/download_cache.h"
#include "platform/corvex_player_prefs.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(AssetManagementContext)

namespace {
const bool s_registered = ModuleTable::Register<AssetManagementContext>();
}  // namespace

void AssetManagementContext::OnCreated() {
    // The reference is empty if the component is destroyed before the answer comes.
    MainThread::Answer([context = Ref(this)] {
        if (context) {
            context->OnInitialised();
        }
    });
}

void AssetManagementContext::OnInitialised() {
    m_isInitialised = true;
    if (CorvexPlayerPrefs::GetInt("CacheVersionId", 0) < kCurrentCacheVersionId) {
        DownloadCache::Clear();
        // Stored only after clearing, so a Clear that throws is repeated at the next start.
        CorvexPlayerPrefs::SetInt("CacheVersionId", kCurrentCacheVersionId);
    }
}

std::shared_ptr<HeldAsset> AssetManagementContext::Hold(std::type_index type, const std::string& assetName) {
    return m_assetManager.Hold(type, FeatureSetManager::GetAssetPath(assetName));
}

}  // namespace gridlane
