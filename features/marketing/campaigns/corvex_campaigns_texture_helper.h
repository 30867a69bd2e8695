// The pictures of messages. Each is downloaded once, however many ask for it, and let go when nobody shows it.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "contracts/marketing/i_corvex_campaigns_service.h"
#include "features/marketing/campaigns/corvex_campaign_details.h"
#include "ui/framework/dynamic_image_handle.h"

namespace gridlane {

class CorvexCampaignsTextureHelper : public Object, public IDynamicImageGenerator {
public:
    using Action = std::function<void()>;

    explicit CorvexCampaignsTextureHelper(ICorvexCampaignsService* service) : m_service(service) {}

    /// `loaded` runs when the download has ended, even if it has failed; at once when the picture is already there.
    void LoadCampaignTexture(const CampaignMessage& message, Action loaded);
    void LoadCampaignTextures(const CampaignMessages& messages, Action allLoaded);

    /// `targetObject` is a CorvexCampaignDetails whose picture has been loaded.
    std::shared_ptr<DynamicImageHandle> GetTextureForObject(const Param& targetObject) override;
    void ReleaseTexture(DynamicImageHandle& handle) override;
    /// Lets go of all pictures, and drops the callbacks that wait for one. The helper can be used again afterwards.
    void Dispose() override;

private:
    void OnTexture(int32_t key, const std::shared_ptr<Texture>& texture);

    Ref<ICorvexCampaignsService> m_service;
    std::map<int32_t, std::shared_ptr<DynamicImageHandle>> m_loaded;  // the key is the hash of the picture's address
    std::map<int32_t, std::vector<Action>> m_pending;
};

}  // namespace gridlane
