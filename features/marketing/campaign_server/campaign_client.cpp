/*
 * Reads the campaign server's answers, collects campaign ids from the remote configuration, and
 * hands out the advertising id only with consent.
 */
#include "features/marketing/campaign_server/campaign_client.h"

#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/game.h"
#include "platform/corvex_core.h"
#include "platform/device_identity.h"
#include "platform/remote_config/firebase_check_and_fix_dependencies.h"

namespace gridlane {

namespace {

/// Drops message texts that are null: they count as absent.
CampaignDetails ReadCampaign(Json campaign) {
    if (auto texts = campaign.find("messageLocales"); texts != campaign.end() && texts->is_object()) {
        for (auto text = texts->begin(); text != texts->end();) {
            // A null can't be read as a string and would make the conversion below throw. Erasing
            // returns the next entry, so the loop advances either way.
            text = text->is_null() ? texts->erase(text) : std::next(text);
        }
    }
    return campaign.get<CampaignDetails>();
}

}  // namespace

std::optional<std::vector<CampaignDetails>> ReadCampaigns(const Json& answer) {
    if (!answer.is_array()) {
        return std::nullopt;
    }
    // One unreadable campaign rejects the whole answer. An empty array is a valid answer and gives
    // an empty list, not none.
    try {
        std::vector<CampaignDetails> campaigns;
        for (const Json& campaign : answer) {
            campaigns.push_back(ReadCampaign(campaign));
        }
        return campaigns;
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

bool AreTargetedAdsAllowed() {
    // Without a game or a helper the answer is no.
    Ref<ITargetedAdsHelper> ads = Game::Exists() ? Game::Find<ITargetedAdsHelper>() : nullptr;
    return ads && ads->Consent() == TargetedAdsConsent::DontLimitDataUse;
}

void RequestAdvertisingId(std::function<void(std::string)> answered) {
    // The result of the check is ignored, so the callback is answered even if it failed. The
    // callback is moved onward, so this lambda can serve only once.
    FirebaseCheckAndFixDependencies::StartDependencyCheck([answered = std::move(answered)](bool) mutable {
        CorvexCore::ExecuteOnMainThread([answered = std::move(answered)] {
            // Consent is read here, at the last moment, so a change during the check still counts.
            answered(AreTargetedAdsAllowed() ? DeviceIdentity::AdvertisingIdentifier() : "");
        });
    });
}

}  // namespace gridlane
