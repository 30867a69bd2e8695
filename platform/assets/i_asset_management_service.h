// Assets that are loaded while the game runs, and kept only as long as somebody shows them.
#pragma once

#include "foundation/injectable.h"
#include "platform/assets/asset_handle.h"

namespace gridlane {

///     m_picture = m_assets->LoadAssetAsync<Texture>(name, [self = Ref(this)](const AssetHandle<Texture>& loaded) {
///         if (self && self->m_picture == loaded) { ... loaded.Asset() ... }   // nothing else was asked for meanwhile
///     });
class IAssetManagementService : public IInjectable {
public:
    /// Loads an asset. The answer comes in a later frame, also for an asset that is loaded already. An empty name gives
    /// an empty handle and no answer.
    template <class T>
    AssetHandle<T> LoadAssetAsync(const std::string& assetName,
                                  std::function<void(const AssetHandle<T>&)> onLoadSuccess = nullptr,
                                  std::function<void()> onLoadFailed = nullptr) {
        AssetHandle<T> handle(assetName.empty() ? nullptr : Hold(typeid(T), assetName));
        if (handle && (onLoadSuccess || onLoadFailed)) {
            handle.WhenDone(std::move(onLoadSuccess), std::move(onLoadFailed));
        }
        return handle;
    }
    virtual bool IsInitialised() const = 0;

    /// Holds an asset for LoadAssetAsync, which makes the handles.
    virtual std::shared_ptr<HeldAsset> Hold(std::type_index type, const std::string& assetName) = 0;
};

}  // namespace gridlane
