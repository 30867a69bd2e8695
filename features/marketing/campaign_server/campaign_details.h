// A message from the game's maker to its players, as the campaign server sends it.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/enum_type.h"
#include "engine/core/member_json.h"
#include "foundation/text/parse.h"

namespace gridlane {

/// Where the message appears: in the inbox, or as a popup over the home screen.
NAMED_ENUM(CampaignIntent, int, InboxMessage, Interstitial, Unknown)
/// What the message's button opens: a shop's page, a place in the game, a web page, an answer of the help desk.
NAMED_ENUM(CampaignCta, int, None, Platform, Deeplink, External, Helpshift)
NAMED_ENUM(CampaignSchedule, int, Broadcast, Continuous, Schedule)

struct CampaignRequest {
    static constexpr const char* kPath = "campaigns/v1/getCampaignsById";

    std::vector<std::string> campaignIds{};  // the player's own id comes last
    std::string userAdId{};
    MEMBERS(CampaignRequest, campaignIds, userAdId)
};

struct CampaignDetails {
    std::string id{}, appId{}, name{};
    int campaignVersion = 0;
    std::string assetUrl{}, thumbnailUrl{};
    std::string intent{}, ctaType{}, scheduleType{};  // see Kind
    bool isTestCampaign = false, allowReadMore = false, messageActive = false;
    int maxTitleLength = 0, maxMessageLength = 0, maxInterstitialTitleLength = 0, maxInterstitialMessageLength = 0;
    std::string androidStoreUrl{}, appleStoreUrl{}, androidDeeplinkUrl{}, iOsDeeplinkUrl{}, externalUrl{},
        helpshiftID{};
    int64_t timeActivated = 0, deactivationTime = 0, timeCreated = 0;  // milliseconds since 1970
    int durationHours = 0;
    std::string customData{};                             // JSON
    std::map<std::string, std::string> messageLocales{};  // "titlede", "de", "buttonde", "readmorede", "readmoredelink"

    MEMBERS(CampaignDetails, id, appId, name, campaignVersion, assetUrl, thumbnailUrl, intent, isTestCampaign,
            allowReadMore, maxTitleLength, maxMessageLength, maxInterstitialTitleLength, maxInterstitialMessageLength,
            ctaType, androidStoreUrl, appleStoreUrl, androidDeeplinkUrl, iOsDeeplinkUrl, externalUrl, helpshiftID,
            scheduleType, timeActivated, deactivationTime, durationHours, timeCreated, customData, messageActive,
            messageLocales)

    /// Reads a value of the enumerations above, which is sent as its name or its number.
    template <NamedEnum E>
    static std::optional<E> Kind(const std::string& text) {
        std::optional<int> number = Parse<int>(text);
        return EnumFromText<E>(number ? TypeOf<E>().NameOf(*number) : text);
    }
    /// The text in the player's language. If that is there but empty, the English one; if it is missing, an empty text.
    std::string Text(const std::string& prefix, const std::string& suffix = "") const;
    std::string EnglishTitle() const;
    /// What a button of that kind needs: an address, a link, or the question for the help desk.
    std::string Target(CampaignCta cta) const;
};

}  // namespace gridlane
