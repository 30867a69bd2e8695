#include "features/marketing/campaign_server/campaign_client.h"

#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/game.h"
#include "platform/corvex_core.h"
#include "platform/device_identity.h"
#include "platform/remote_config/firebase_check_and_fix_dependencies.h"

namespace gridlane {

std::optional<std::vector<CampaignDetails>> ReadCampaigns(const Json& answer) {
    try {
        return answer.is_array() ? std::optional(answer.get<std::vector<CampaignDetails>>()) : std::nullopt;
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

std::vector<std::string> CampaignIdsOf(const RemoteConfig::Values& values) {
    std::vector<std::string> ids;
    for (const auto& [key, value] : values) {
        if (key.find("CPCampaign") != std::string::npos && value != "None") {
            ids.push_back(value);
        }
    }
    return ids;
}

void RequestAdvertisingId(std::function<void(std::string)> answered) {
    FirebaseCheckAndFixDependencies::StartDependencyCheck([answered = std::move(answered)](bool) mutable {
        CorvexCore::ExecuteOnMainThread([answered = std::move(answered)] {
            Ref<ITargetedAdsHelper> ads = Game::Exists() ? Game::Find<ITargetedAdsHelper>() : nullptr;
            bool isAllowed = ads && ads->Consent() == TargetedAdsConsent::DontLimitDataUse;
            answered(isAllowed ? DeviceIdentity::AdvertisingIdentifier() : "");
        });
    });
}

}  // namespace gridlane
