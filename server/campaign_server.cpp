// Stands in for the service that sends the maker's messages. They are in data/server/campaigns.json, which is read for
// each request.
//
// The date of a campaign with "daysAgo" is relative to the server's clock, so it never expires. A new player gets a
// campaign with "fromDay" only from that day on, and it then bears that day's date. "{files}" in an address stands for
// the place from which this server serves the messages' pictures and the game's pages.
#include <algorithm>
#include <filesystem>

#include "engine/core/file.h"
#include "engine/core/trimmed.h"
#include "features/marketing/campaign_server/campaign_details.h"
#include "features/marketing/campaign_server/corvex_server.h"
#include "foundation/text/replace.h"
#include "network/records/root_responses.h"
#include "platform/time/time_utils.h"
#include "server/game_server.h"

namespace gridlane {

namespace {

constexpr const char* kFilesPath = "campaigns/files/";
constexpr const char* kFolders[] = {"data/server/campaign_pictures", "data/pages"};
constexpr int64_t kMillisecondsOfADay = 24 * 60 * 60 * 1000;

const std::map<std::string, std::string> kContentTypes{
    {".jpg", "image/jpeg"}, {".html", "text/html; charset=utf-8"}, {".css", "text/css"}};

void CheckCredential(const WebRequest& request) {
    if (Trimmed(request.Header("Authorization")) != "Basic " + ToBase64(MakersServices::Credential())) {
        throw Refusal(401, "Wrong credential");
    }
}

/// The player's first day is day 1. Somebody whom the server doesn't know isn't treated as new.
int DayOfPlayer(GameServer& server, const std::string& id) {
    std::shared_ptr<ServerPlayer> player = server.GetPlayers().Find(id);
    if (!player) {
        return std::numeric_limits<int>::max();
    }
    DateTime first = TimeUtils::ParseJavaScriptISODateTimeString(player->Get<UserDto>().registrationDate.value_or(""));
    return 1 + static_cast<int>((server.Now().Date() - first.Date()).TotalDays());
}

std::vector<CampaignDetails> ActiveCampaigns(const Call& call, int dayOfPlayer) {
    std::string files = fmt::format("http://{}/{}", call.request.Header("Host"), kFilesPath);
    int64_t now = call.server.Now().UnixSeconds() * 1000;
    std::vector<CampaignDetails> active;
    for (const Json& entry : ParseJson(File::Read("data/server/campaigns.json").value_or("[]"))) {
        auto campaign = entry.get<CampaignDetails>();
        int daysOpen = std::max(dayOfPlayer, 1) - entry.value("fromDay", 1);
        if (daysOpen < 0) {
            continue;
        }
        if (entry.contains("daysAgo")) {
            campaign.timeActivated = now - std::min(entry["daysAgo"].get<int>(), daysOpen) * kMillisecondsOfADay;
        }
        for (std::string* address :
             {&campaign.assetUrl, &campaign.thumbnailUrl, &campaign.externalUrl, &campaign.androidStoreUrl}) {
            *address = ReplaceAll(*address, "{files}", files);
        }
        campaign.messageActive =
            campaign.timeActivated <= now && (campaign.deactivationTime == 0 || now < campaign.deactivationTime);
        if (campaign.messageActive) {
            active.push_back(std::move(campaign));
        }
    }
    return active;
}

void TellCampaigns(Call& call, Json& answer) {
    CheckCredential(call.request);
    auto asked = call.payload.get<CampaignRequest>().campaignIds;
    std::vector<CampaignDetails> campaigns =
        ActiveCampaigns(call, DayOfPlayer(call.server, asked.empty() ? "" : asked.back()));
    std::erase_if(campaigns,
                  [&](const CampaignDetails& campaign) { return std::ranges::count(asked, campaign.id) == 0; });
    answer = campaigns;
}

/// The requested name is only compared with the names of the files, and never becomes part of a path.
void HandOutFile(Call& call, WebAnswer& answer) {
    std::string name = call.request.path.substr(std::string_view(kFilesPath).size());
    for (const char* folder : kFolders) {
        for (const std::filesystem::path& file : std::filesystem::directory_iterator(folder)) {
            if (file.filename() == name && kContentTypes.contains(file.extension())) {
                answer = {.body = File::Read(file).value_or(""), .contentType = kContentTypes.at(file.extension())};
                return;
            }
        }
    }
    throw Refusal(404, "There is no such file");
}

const Endpoint s_campaigns(CampaignRequest::kPath, &TellCampaigns, Endpoint::For::Everybody);
const Endpoint s_files("campaigns/files/{name}", &HandOutFile, Endpoint::For::Everybody);

}  // namespace

}  // namespace gridlane
