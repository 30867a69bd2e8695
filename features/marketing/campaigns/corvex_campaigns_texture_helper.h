// The pictures of messages: each is downloaded once however many ask for it, and let go when nobody shows it.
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

    /// `loaded` runs when the load has ended, also in failure; at once for a picture that is there.
    void LoadCampaignTexture(const CampaignMessage& message, Action loaded);
    void LoadCampaignTextures(const CampaignMessages& messages, Action allLoaded);

    /// Takes a message whose picture was loaded.
    std::shared_ptr<DynamicImageHandle> GetTextureForObject(const Param& targetObject) override;
    void ReleaseTexture(DynamicImageHandle& handle) override;
    /// Lets go of all pictures and of all who wait for one. It can be used again afterwards.
    void Dispose() override;

private:
    void OnTexture(int32_t key, const std::shared_ptr<Texture>& texture);

    Ref<ICorvexCampaignsService> m_service;
    std::map<int32_t, std::shared_ptr<DynamicImageHandle>> m_loaded;  // by the hash of the address
    std::map<int32_t, std::vector<Action>> m_pending;
};

}  // namespace gridlane
