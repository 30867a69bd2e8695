/*
 * Fills a campaigns service with invented messages. Setup turns two tables of samples into
 * messages, marks the older ones in the inbox as read and seen, and then routes the event about
 * changed message ids. Whether a message was read is kept twice, in the set of ids and in its
 * IsMessageNew, and the methods that mark it as read or unread change both.
 */
#include "spare/features/substitute_campaign_services.h"

#include "contracts/game/game_event_code.h"
#include "engine/assets/assets.h"
#include "engine/view/texture.h"
#include "foundation/events/event_router.h"

namespace gridlane {

namespace {

// Only the date has no default, so a row with just a date becomes a complete message.
struct Sample {
    const char* date;
    const char* header = "INTRODUCING THE INBOX!";
    std::string body = "Here you find find all the messages posted by us!";
    CampaignCta cta = CampaignCta::None;
    const char* target = "None";
    const char* button = "THIS IS SOME LINK";
};

constexpr const char* kStoreLink = "gridlane://CardPackStoreScreen";
constexpr size_t kNumNew = 3;
// Must stand before the tables, which copy it while they are being initialised.
const std::string kParagraph =
    "Some words stand here in place of a message, so that one can see how a text of several lines wraps, how it fades "
    "at its lower end, and whether the button below it stays where it belongs when there is much to say.";

// The newest comes first; Setup relies on this when it leaves the first rows unread.
const Sample kInbox[] = {
    {"2022-02-17", "MONTHLY Q&A QUESTION SUBMISSION", kParagraph, CampaignCta::Deeplink, kStoreLink},
    {"2022-02-14", "NEW GL TRAILER!!!",
     "Click the link below to watch the latest trailer revealing new content being added in the next update!",
     CampaignCta::External, "https://video.example/trailer", "WATCH HERE!"},
    {"2022-01-28", "PATCH NOTES: v2.0123", "PATCH NOTES: fixed all the bugs"},
    {.date = "2021-12-27", .body = kParagraph + kParagraph + "\n\n" + kParagraph + kParagraph},
    {.date = "2021-12-25", .header = "CHECK OUT THE STORE!", .cta = CampaignCta::External, .target = kStoreLink},
    {"2021-12-18"},
    {"2021-11-02"},
    {"2021-10-15"},
    {"2021-09-15"},
    {"2021-09-01"},
    {"2021-08-28"},
    {"2021-08-14"},
    {"2021-08-01"},
    {"2021-07-07"},
    {"2021-06-27"}};

// The empty headers lead Make to its substitute title for analytics.
const Sample kInterstitials[] = {
    {"2021-06-20", "", "One line in place of a message.", CampaignCta::Deeplink, kStoreLink, "CTA"},
    {"2021-06-23", "", "A word that is too long: " + std::string(90, 'm'), CampaignCta::None, "", "CTA"}};

CampaignMessage Make(const Sample& sample, size_t number) {
    auto message = std::make_shared<CorvexCampaignDetails>();
    message->Version = 1;
    message->ID = std::to_string(number);
    message->Header = sample.header;
    message->Message = sample.body;
    message->LinkButtonText = sample.button;
    // Odd numbers get the first picture and even ones the second, so neighbours in the list
    // differ.
    message->PrimaryImageURL = number % 2 ? "HomeBackdrop" : "BootSplash";
    message->IsMessageNew = true;
    // A new row needs a date in this pattern too, because the parsed value is taken without an
    // alternative.
    message->TimeActivated = DateTime::Parse(sample.date, "yyyy-MM-dd").value();
    message->CallToActionType = sample.cta;
    message->CallToActionString = sample.target;
    message->AnalyticsTitle = message->Header.empty() ? "Test Interstitial" : message->Header;
    return message;
}

}  // namespace

// Call it once, as another call would append the samples again.
void TestCorvexCampaignsService::Setup() {
    for (const Sample& sample : kInbox) {
        // The size before the insertion is the number, so the ids in the inbox run from 0 to 14.
        m_inbox.push_back(Make(sample, m_inbox.size()));
        // The size already includes the new message: the fourth makes it 4, which is more than 3,
        // so that one and all later ones are marked.
        if (m_inbox.size() > kNumNew) {
            MarkCampaignAsRead(m_inbox.back());
            MarkCampaignAsSeen(m_inbox.back());
        }
    }
    for (const Sample& sample : kInterstitials) {
        // Numbering goes on after the inbox, with 15 and 16, so that both kinds can share the sets
        // of seen and read ids.
        m_interstitials.push_back(Make(sample, m_inbox.size() + m_interstitials.size()));
    }
    Route(GameEventCode::CampaignMessages_MessageIdsChanged);
}

void TestCorvexCampaignsService::RequestPrimaryCampaignTexture(const CampaignMessage& campaign,
                                                               TextureAction callback) {
    Assets::Load<Texture>(campaign->PrimaryImageURL, std::move(callback));
}

void TestCorvexCampaignsService::MarkCampaignAsRead(const CampaignMessage& campaign) {
    m_read.insert(campaign->ID);
    campaign->IsMessageNew = false;
}

void TestCorvexCampaignsService::MarkCampaignAsUnread(const CampaignMessage& campaign) {
    m_read.erase(campaign->ID);
    campaign->IsMessageNew = true;
}

}  // namespace gridlane
