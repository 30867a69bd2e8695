/*
 * Asks the campaign server for the player's messages at intervals and keeps each one as a Campaign
 * on a scene object of its own. StartGettingCampaigns fetches at once if nothing has been fetched
 * yet, and starts the loop that repeats it. Fetch gets the ids, asks for their details and hands
 * them to OnAnswer, which replaces the whole list and raises CampaignsUpdated. The loop and Fetch
 * share m_lastFetchTime, from which the next pause is reckoned.
 */
#include "features/marketing/older_campaigns/corvex_campaigns.h"

#include <algorithm>

#include "contracts/game/game_event_code.h"
#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "foundation/events/event_router.h"
#include "platform/services/user_details.h"

namespace gridlane {

DESCRIBED(CorvexCampaigns)

void CorvexCampaigns::OnCreated() {
    m_userId = UserDetails::UserId();
    Owner().AddComponent<UserDetails>().OnUserIdUpdated.Add(this, &CorvexCampaigns::SetUserId);
}

// ---- Asking the server

void CorvexCampaigns::StartGettingCampaigns() {
    if (m_isDestroyed) {
        return;
    }
    // Stopping the old loop first keeps a second call from leaving two loops that both fetch.
    StopRoutine(m_campaignRefreshRoutine);
    // A restart after an earlier fetch doesn't ask at once: the loop waits for what is left of the
    // pause.
    if (!m_lastFetchTime) {
        StartRoutine(Fetch());
    }
    m_campaignRefreshRoutine = StartRoutine(RefreshNowAndThen());
}

void CorvexCampaigns::StopGettingCampaigns(bool unloadImages) {
    StopRoutine(m_campaignRefreshRoutine);
    UnloadImages(unloadImages, unloadImages);
}

void CorvexCampaigns::ForceRefresh() {
    // Without a last time, StartGettingCampaigns fetches at once.
    m_lastFetchTime.reset();
    StartGettingCampaigns();
}

double CorvexCampaigns::NextRefreshTime() const {
    // At least one second, since a pause of 0 would let the loop fetch without rest. With 3600 and
    // a fetch 600 seconds ago, 3000 are left; after 4000 seconds the result is 0.
    double pause = std::max(m_refreshTime, 1);
    return m_lastFetchTime ? std::max(0.0, *m_lastFetchTime + pause - Clock::RealTime()) : pause;
}

Routine CorvexCampaigns::RefreshNowAndThen() {
    while (true) {
        AWAIT(RealSeconds(NextRefreshTime()));
        StartRoutine(Fetch());
    }
}

Routine CorvexCampaigns::Fetch() {
    // Noted before the request, so a failed one also waits for the full pause before the next.
    m_lastFetchTime = Clock::RealTime();
    std::optional<std::vector<std::string>> ids;
    AWAIT(FetchCampaignIds(ids));
    // Without ids OnAnswer isn't called, and the present campaigns stay.
    if (ids) {
        AskForCampaigns({*ids, userAdvertisingId}, m_userId,
                        [this, player = m_userId](const Answer& answer, const Json&) {
                            if (player == m_userId) {  // otherwise somebody else has logged in meanwhile
                                OnAnswer(answer);
                            }
                        });
    }
}

void CorvexCampaigns::OnAnswer(const Answer& answer) {
    if (m_isDestroyed) {
        return;
    }
    DropCampaigns();
    for (const CampaignDetails& details : answer.value_or(std::vector<CampaignDetails>())) {
        AddCampaign(details);
    }
    // Forgets seen messages that the server no longer sends. A failed answer must not get here, as
    // it would look like an empty one and wipe the list.
    if (answer && CampaignsUpdated.IsHeard()) {
        m_seenCampaigns->RemoveIf([&](const SeenCampaign& seen) {
            return std::ranges::none_of(
                *answer, [&](const auto& campaign) { return campaign.id.find(seen.id) != std::string::npos; });
        });
    }
    CampaignsUpdated.Raise();
}

void CorvexCampaigns::AddCampaign(const CampaignDetails& details) {
    auto& campaign = SceneObject::Create(details.name, &Owner()).AddComponent<Campaign>();
    // Must come before the preloading, which takes the addresses from these details.
    campaign.SetCampaignData(details);
    m_campaigns.push_back(&campaign);
    if (m_loadCreativeImagesOnCreation) {
        campaign.PreLoadCreativeTexture();
        // Without this test a message that has no thumbnail would log a failed preload.
        if (!details.thumbnailUrl.empty()) {
            campaign.PreLoadCreativeTexture(Campaign::Size::Thumbnail);
        }
    }
}

void CorvexCampaigns::DropCampaigns() {
    // The member is emptied first, so it holds no campaign whose object is being destroyed.
    for (const Ref<Campaign>& campaign : std::exchange(m_campaigns, {})) {
        campaign->Owner().Destroy();
    }
}

void CorvexCampaigns::DestroyCampaigns() {
    if (HasAnyCampaigns()) {
        StopRoutine(m_campaignRefreshRoutine);
        DropCampaigns();
        // Also turns away an answer that is still on its way, which would fill the list again.
        m_isDestroyed = true;
    }
}

// ---- What there is

CorvexCampaigns::Campaigns CorvexCampaigns::CampaignsOf(CampaignIntent intent) const {
    Campaigns campaigns = m_campaigns;
    std::erase_if(campaigns, [&](const Ref<Campaign>& campaign) { return campaign->Intent() != intent; });
    return campaigns;
}

CorvexCampaigns::Campaigns CorvexCampaigns::UnseenCampaigns(CampaignIntent intent) const {
    Campaigns campaigns = CampaignsOf(intent);
    // Filtering keeps the order of the answer, so the front is the first unseen message the server
    // sent.
    std::erase_if(campaigns, [this](const Ref<Campaign>& campaign) { return HasSeenCampaign(*campaign); });
    return campaigns;
}

void CorvexCampaigns::AddSeenCampaign(const std::string& id, int version) {
    m_seenCampaigns->Add({id, version});
    m_seenCampaigns->Save();
    Route(GameEventCode::CampaignMessages_SeenMessagesCountChanged);  // the inbox counts by the same list
}

void CorvexCampaigns::LoadImages() {
    for (const Ref<Campaign>& campaign : HasAnyCampaigns() ? m_campaigns : Campaigns()) {
        for (Campaign::Size size : {Campaign::Size::Primary, Campaign::Size::Thumbnail}) {
            // The callback is empty because only the loading matters here.
            campaign->GetCreativeTexture(this, [](const auto&) {}, size);
        }
    }
}

void CorvexCampaigns::UnloadImages(bool primary, bool thumbnails) {
    for (const Ref<Campaign>& campaign : HasAnyCampaigns() ? m_campaigns : Campaigns()) {
        if (primary) {
            campaign->UnloadCreativeTexture();
        }
        if (thumbnails) {
            campaign->UnloadCreativeTexture(Campaign::Size::Thumbnail);
        }
    }
}

}  // namespace gridlane
