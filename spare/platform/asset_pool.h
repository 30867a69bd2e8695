// A pool of objects whose template may still be loading when the pool is made.
#pragma once

#include "foundation/log/debug_utils.h"
#include "platform/assets/i_asset_management_service.h"
#include "platform/assets/prefab_pool.h"

namespace gridlane {

/// Until the template is loaded, the pool is empty.
template <class T>
class AssetPool : public Object, public PrefabPool<T> {
public:
    /// Without a parent for its objects, the pool makes one.
    AssetPool(IAssetManagementService& assets, const std::string& assetName, int size, bool grow,
              const Ref<SceneObject>& parent, typename PrefabPool<T>::Functions functions = {})
        : PrefabPool<T>(grow, parent ? parent : SceneObject::Create(assetName + "_Pool"), std::move(functions)) {
        m_assetHandle = assets.LoadAssetAsync<ObjectTemplate>(
            assetName,
            [pool = Ref(this), size](const AssetHandle<ObjectTemplate>& loaded) {
                if (pool && pool->m_assetHandle == loaded) {
                    pool->Fill(loaded.Asset(), size, "");
                }
            },
            [assetName] {
                DebugUtils::LogErrorFromStatic("Couldn't load asset " + assetName +
                                                   " for use in an asset pool. Please check that that the asset "
                                                   "exists in the addressables system.",
                                               "OnLoadFailed");
            });
    }

    void Free(const Ref<T>& object) override {
        if (object && HasLoaded()) {
            PrefabPool<T>::Free(object);
        }
    }
    bool HasLoaded() const { return this->m_prefab != nullptr; }
    /// Destroys the free instances and lets go of the template.
    void Dispose() {
        this->Reset();
        this->m_prefab = nullptr;
        m_assetHandle.Dispose();
    }

private:
    AssetHandle<ObjectTemplate> m_assetHandle;
};

}  // namespace gridlane
