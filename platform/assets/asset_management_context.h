// The game's own asset service. A feature that is on may replace an asset by its own version.
#pragma once

#include "engine/scene/component.h"
#include "platform/assets/asset_manager.h"

namespace gridlane {

class AssetManagementContext : public Component, public IAssetManagementService {
    DESCRIBE(AssetManagementContext, Component)
public:
    /// This number is raised when downloaded content of earlier versions can't be used any more.
    static constexpr int kCurrentCacheVersionId = 6;

    bool IsInitialised() const override { return m_isInitialised; }
    std::shared_ptr<HeldAsset> Hold(std::type_index type, const std::string& assetName) override;

protected:
    void OnCreated() override;

private:
    void OnInitialised();

    AssetManager m_assetManager;
    bool m_isInitialised = false;
};

}  // namespace gridlane
