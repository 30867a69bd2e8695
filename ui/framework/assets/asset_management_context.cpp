/*
 * Passes requests to hold an asset on to the asset manager, under the path that FeatureSetManager
 * gives for its name, and clears the download cache when the stored cache version is older than
 * the current one.
 */
#include "ui/framework/assets/asset_management_context.h"

#include "engine/program/main_thread.h"
#include "game/module_table.h"
#include "platform/core/corvex_player_prefs.h"
#include "platform/core/feature_set_manager.h"
#include "ui/framework/assets/download_cache.h"

namespace gridlane {

DESCRIBED(AssetManagementContext)

namespace {
const bool s_registered = ModuleTable::Register<AssetManagementContext>();
}  // namespace

void AssetManagementContext::OnCreated() {
    MainThread::Answer([context = Ref(this)] {
        // The object may be gone by the time this runs.
        if (context) {
            context->OnInitialised();
        }
    });
}

void AssetManagementContext::OnInitialised() {
    m_isInitialised = true;
    if (CorvexPlayerPrefs::GetInt("CacheVersionId", 0) < kCurrentCacheVersionId) {
        DownloadCache::Clear();
        // Stored after the clearing, so that a start cut short in between clears again.
        CorvexPlayerPrefs::SetInt("CacheVersionId", kCurrentCacheVersionId);
    }
}

std::shared_ptr<HeldAsset> AssetManagementContext::Hold(std::type_index type, const std::string& assetName) {
    return m_assetManager.Hold(type, FeatureSetManager::GetAssetPath(assetName));
}

}  // namespace gridlane
