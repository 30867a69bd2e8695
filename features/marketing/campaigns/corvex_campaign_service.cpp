/*
 * Sorts the player's messages into inbox and home screen, and fetches their details and pictures
 * on request. Setup starts GetCampaignIds, whose answer goes to Classify, which fills the two id
 * lists. Requests for messages wait until that is over and then ask the server for a range of one
 * list. The marks for seen and read change in memory, and reach the files through
 * SaveCampaignsState.
 */
#include "features/marketing/campaigns/corvex_campaign_service.h"

#include <algorithm>

#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/game/same_player.h"
#include "engine/core/while_alive.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

DESCRIBED(CorvexCampaignService)

namespace {

const bool s_registered = ModuleTable::Register<CorvexCampaignService>();

}  // namespace

void CorvexCampaignService::OnCreated() {
    m_subscription = EventRouter::Global().Subscribe(this, {GameEventCode::SaveGameDeleted},
                                                     &CorvexCampaignService::OnSaveGameDeleted);
}

// The lists in memory must be emptied too, or the next save would write the marks of the deleted
// game back to the files.
void CorvexCampaignService::OnSaveGameDeleted() {
    m_seenCampaigns->Clear();
    m_readCampaigns.Clear();
}

void CorvexCampaignService::Setup() {
    SelectedServer = ServerEnvironments::Production;
    // Nothing waits for this id. A request that starts before the callback has run goes out with
    // what m_advertisingID holds then, at first an empty string.
    RequestAdvertisingId(WhileAlive(this, [this](std::string id) { m_advertisingID = std::move(id); }));
    StartRoutine(GetCampaignIds());
}

void CorvexCampaignService::ForgetPlayer() {
    m_inboxCampaignIds.clear();
    m_interstitialCampaignIds.clear();
}

Routine CorvexCampaignService::GetCampaignIds() {
    // Stays true until Classify has been called or the fetch has failed. As long as it is true,
    // RequestCampaigns doesn't go on.
    m_isClassifying = true;
    m_freshness.Asked();
    std::optional<Ids> ids;
    AWAIT(FetchCampaignIds(ids));
    if (ids) {
        // The details are fetched here to learn the intent of each message. Classify keeps only
        // the ids, and the texts are asked for again when somebody wants to show them.
        AskForCampaigns({*ids, m_advertisingID}, m_loginService->UserId(),
                        ForThisPlayer(std::bind_front(&CorvexCampaignService::Classify, this)));
    } else {
        m_isClassifying = false;
        DebugUtils::LogError(this, "Failed to fetch campaigns from firebase server", "FirebaseFetchComplete");
    }
}

void CorvexCampaignService::Classify(const Answer& answer, const Json& response) {
    // Reset before the answer is checked, so that waiting requests go on after a failure as well.
    // They then use the id lists as they were, since a failed answer doesn't touch them.
    m_isClassifying = false;
    if (!answer) {
        DebugUtils::LogError(this,
                             response.is_null() ? "Unsuccessful Post - null response"
                                                : "Unsuccessful Post for response: " + JsonText(response),
                             "GetCampaignIds");
        return;
    }
    m_freshness.Answered();
    m_inboxCampaignIds.clear();
    m_interstitialCampaignIds.clear();
    // A message with any other intent enters neither list, and so is never requested or counted.
    for (const CampaignDetails& campaign : *answer) {
        if (campaign.intent == ToText(CampaignIntent::InboxMessage)) {
            m_inboxCampaignIds.push_back(campaign.id);
        } else if (campaign.intent == ToText(CampaignIntent::Interstitial)) {
            m_interstitialCampaignIds.push_back(campaign.id);
        }
    }
    // Both lists are complete before the events go out, so a listener that reads the counts at
    // once gets the new ones.
    Route(GameEventCode::CampaignMessages_MessageIdsChanged);
    Route(GameEventCode::CampaignMessages_SeenMessagesCountChanged);
}

// ---- Messages and their pictures

void CorvexCampaignService::RequestInboxCampaigns(int startIndex, int endIndex, CampaignsAction callback) {
    StartRoutine(RequestCampaigns(&m_inboxCampaignIds, startIndex, endIndex, std::move(callback)));
}

void CorvexCampaignService::RequestInterstitialCampaigns(int startIndex, int endIndex, CampaignsAction callback) {
    StartRoutine(RequestCampaigns(&m_interstitialCampaignIds, startIndex, endIndex, std::move(callback)));
}

// Takes a pointer to the member list because Classify may refill that list during the wait. The
// ids are read only afterwards; a copy made at the call could be out of date.
Routine CorvexCampaignService::RequestCampaigns(const Ids* ids, int startIndex, int endIndex,
                                                CampaignsAction callback) {
    AWAIT(Until([this] { return !m_isClassifying; }));
    auto answered = [this, callback](const Answer& answer, const Json&) {
        CampaignMessages messages;
        // A failed exchange becomes an empty list, so the callback still runs, with false as its
        // second argument.
        for (const CampaignDetails& details : answer.value_or(std::vector<CampaignDetails>())) {
            messages.push_back(std::make_shared<CorvexCampaignDetails>(details, !HasCampaignBeenRead(details.id)));
        }
        callback(messages, answer.has_value());
    };
    AskForCampaigns({PartOf(*ids, startIndex, endIndex), m_advertisingID}, m_loginService->UserId(),
                    ForThisPlayer(answered));
}

void CorvexCampaignService::RequestPrimaryCampaignTexture(const CampaignMessage& campaign, TextureAction callback) {
    StartRoutine(LoadTextureFromWeb(campaign->PrimaryImageURL, std::move(callback)));
}

Routine CorvexCampaignService::LoadTextureFromWeb(std::string url, TextureAction callback) {
    // Lives as long as this routine and therefore outlasts the inner one that writes to it, as
    // GetTexture demands.
    RestService::Download download;
    AWAIT(RestService::GetTexture(url, download));
    if (!download.texture) {
        DebugUtils::LogError(this, "Error getting thumbnail! Error message: " + download.error);
    }
    // Runs after a failure too, with null, so that whoever waits for the picture can go on.
    callback(download.texture);
}

// ---- Seen and read

int CorvexCampaignService::CountMissing(const Ids& ids, const SeenCampaigns& list) {
    // Looks up each id rather than subtracting sizes, because the list can hold marks for messages
    // that are gone. With a, b and c in ids and b and d in the list, the result is 2.
    return static_cast<int>(std::ranges::count_if(ids, [&](const std::string& id) { return !list.Has(id); }));
}

void CorvexCampaignService::MarkCampaignAsSeen(const CampaignMessage& campaign) {
    // The check goes by id alone, so a later version of a seen message is neither added nor
    // announced.
    if (campaign && !HasCampaignBeenSeen(campaign->ID)) {
        m_seenCampaigns->Add({campaign->ID, campaign->Version});
        Route(GameEventCode::CampaignMessages_SeenMessagesCountChanged);
    }
}

void CorvexCampaignService::MarkCampaignAsRead(const CampaignMessage& campaign) {
    if (campaign && !HasCampaignBeenRead(campaign->ID)) {
        m_readCampaigns.Add({campaign->ID, campaign->Version});
        campaign->IsMessageNew = false;
    }
}

// Removes by id, whatever the version, so that HasCampaignBeenSeen gives false afterwards.
void CorvexCampaignService::MarkCampaignAsUnseen(const CampaignMessage& campaign) {
    m_seenCampaigns->RemoveIf([&](const SeenCampaign& seen) { return seen.id == campaign->ID; });
}

void CorvexCampaignService::MarkCampaignAsUnread(const CampaignMessage& campaign) {
    m_readCampaigns.RemoveIf([&](const SeenCampaign& read) { return read.id == campaign->ID; });
}

void CorvexCampaignService::SaveCampaignsState() {
    m_seenCampaigns->Save();
    m_readCampaigns.Save();
}

}  // namespace gridlane
