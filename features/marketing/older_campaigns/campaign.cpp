/*
 * Turns the server's details of one message into typed answers, opens the target of its button and
 * fetches its two pictures. Type names are parsed anew on each call, so they follow
 * SetCampaignData without further work. Each picture has its own slot in m_creatives, with a
 * texture, a download and the callbacks that wait. GetCreativeTexture queues a callback and then
 * either serves the queue at once or sees to it that a download runs, which serves the queue when
 * it ends.
 */
#include "features/marketing/older_campaigns/campaign.h"

#include "engine/core/log.h"
#include "features/marketing/campaign_server/rest_service.h"
#include "features/marketing/campaigns/corvex_campaign_cta_handler.h"
#include "features/marketing/older_campaigns/corvex_campaigns_logging.h"

namespace gridlane {

DESCRIBED(Campaign)

template <class Kind>
Kind Campaign::Read(const std::string& text, const char* what, Kind otherwise) const {
    std::optional<Kind> kind = CampaignDetails::Kind<Kind>(text);
    if (!kind) {
        // Nothing remembers that a name was unknown, so the warning comes again with each call
        // that reads it.
        CorvexCampaignsLogging::WarningLog(fmt::format("[{}] Unknown {} type {}", Name(), what, text));
    }
    return kind.value_or(otherwise);
}

Campaign::IntentType Campaign::Intent() const {
    return Read(m_campaignDetails.intent, "intent", IntentType::Unknown);
}

Campaign::ScheduleType Campaign::ScheduleTarget() const {
    return Read(m_campaignDetails.scheduleType, "schedule", ScheduleType::Continuous);
}

Campaign::CtaType Campaign::CtaTarget() const {
    return Read(m_campaignDetails.ctaType, "cta", CtaType::None);
}

std::string Campaign::ReadMore(const std::string& suffix) const {
    return m_campaignDetails.allowReadMore ? m_campaignDetails.Text("readmore", suffix) : "";
}

void Campaign::OpenCtaTarget() const {
    if (CtaTarget() == CtaType::Helpshift) {
        CorvexCampaignCTAHandler::OpenCTATarget(CtaType::Helpshift, GetCtaTarget());
    } else if (CtaTarget() != CtaType::None) {
        OpenUrl(GetCtaTarget());
    }
}

void Campaign::OpenUrl(const std::string& url) const {
    url.empty() ? LogError("Error opening Url ") : CorvexCampaignCTAHandler::OpenUrl(url);
}

void Campaign::LogError(const std::string& message) const {
    CorvexCampaignsLogging::ErrorLog("[" + Name() + "] " + message);
}

// ---- Pictures

void Campaign::GetCreativeTexture(const Object* owner, TextureAction callback, Size size) {
    Creative& creative = m_creatives[Index(size)];
    // Queued before the test below, so that a picture at hand and a later one reach the callback
    // by the same way.
    creative.waiting.emplace_back(owner, std::move(callback));
    // A thumbnail without an address is answered with null at once, without a download. A primary
    // picture is always tried.
    if (creative.texture || (size == Size::Thumbnail && m_campaignDetails.thumbnailUrl.empty())) {
        ServeWaiting(creative);
    } else if (!creative.download.IsRunning()) {
        // Callers that come during a download only wait in the queue. After a failed one the
        // texture is still null, so the next request tries again.
        creative.download = StartRoutine(Download(size));
    }
}

Routine Campaign::Download(Size size) {
    bool isPrimary = size == Size::Primary;
    RestService::Download download;
    AWAIT(RestService::GetTexture(isPrimary ? m_campaignDetails.assetUrl : m_campaignDetails.thumbnailUrl, download));
    if (download.texture) {
        download.texture->name = (isPrimary ? "CampaignImage_" : "CampaignThumb_") + Id();
    } else if (isPrimary) {
        LogError("Error getting primary image! Error message: " + download.error);
    } else {
        Log::Error("Error getting thumbnail! Error message: " + download.error);
    }
    // Stored before the callbacks run, so that one of them can already read it through
    // CreativeTexture.
    m_creatives[Index(size)].texture = download.texture;
    ServeWaiting(m_creatives[Index(size)]);
}

void Campaign::ServeWaiting(Creative& creative) {
    while (!creative.waiting.empty()) {
        // The queue is swapped for an empty one first, because a callback may ask for a picture
        // again and would otherwise change the vector during the walk. The outer loop then serves
        // what was added.
        for (const auto& [owner, callback] : std::exchange(creative.waiting, {})) {
            if (owner) {
                callback(creative.texture);
            }
        }
    }
}

void Campaign::RemoveCreativeTextureCallback(const Object* owner, Size size) {
    std::erase_if(m_creatives[Index(size)].waiting, [&](const auto& waiting) { return waiting.first.Get() == owner; });
}

void Campaign::PreLoadCreativeTexture(Size size) {
    auto check = [this, size](const std::shared_ptr<Texture>& texture) {
        if (!texture) {
            LogError(size == Size::Primary ? "Failed to preload creative texture"
                                           : "Failed to preload creative texture thumbnail");
        }
    };
    GetCreativeTexture(this, check, size);
}

void Campaign::UnloadCreativeTexture(Size size) {
    // Stopped before the texture is cleared, or a download still under way could put the picture
    // back.
    StopRoutine(m_creatives[Index(size)].download);
    m_creatives[Index(size)].texture = nullptr;
}

}  // namespace gridlane
