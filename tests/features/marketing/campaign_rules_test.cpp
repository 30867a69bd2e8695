/*
 * Checks marketing code that can be tried without starting the game: reading deep links, choosing
 * a splash screen by date, reading campaign answers, and the campaign server itself. Each test
 * builds its own objects and shares nothing with the others. The server is asked by calling
 * Answer() directly, and its reply goes through the same ReadCampaigns() that the hand-written
 * answers are tested with.
 */
#include <gmock/gmock.h>

#include <array>

#include "features/marketing/campaign_server/campaign_client.h"
#include "features/marketing/links/deep_link_data.h"
#include "features/marketing/timed_splash_screen.h"
#include "server/game_server.h"
#include "spare/features/substitute_campaign_services.h"

namespace gridlane {

namespace {

TEST(DeepLinkData, TakesOperatorAndValueFromAnAddress) {
    // Without "=" the rest of the address becomes the value of TargetScreen, its last slash
    // included. With "=" the value ends at the next "=", so "12=34" gives "12". If either side is
    // empty, or the scheme is another one, both parts stay empty.
    const std::array<std::string, 3> cases[] = {{"gridlane://HomeScreen/", "TargetScreen", "HomeScreen/"},
                                                {"gridlane://PACK=12=34", "PACK", "12"},
                                                {"gridlane://pack=", "", ""},
                                                {"gridlane://=12", "", ""},
                                                {"gridlane://", "", ""},
                                                {"https://pack=12", "", ""}};
    for (const auto& [url, operation, value] : cases) {
        DeepLinkData link;
        link.SetupFromCrossPromo(url);
        EXPECT_EQ(link.OpCode() + ' ' + link.Value(), operation + ' ' + value) << url;
    }
}

TEST(TimedSplashScreenList, ShowsTheLatestThatHasBegun) {
    TimedSplashScreenList list;
    // The dates are out of order on purpose of the check, and "2025-01-01" lacks the expected
    // form: it is passed over, so in 2026 the entry of 2024 is shown. At midnight UTC of its own
    // date an entry is not shown yet, and before the first one the result is null.
    for (const char* date : {"2999/01/01 00:00", "2024/01/01 00:00", "2025-01-01", "2020/01/01 00:00"}) {
        list.m_splashScreenDatas.push_back({.m_showDate = date});
    }
    auto at = [&](const char* time) { return list.ShownAt(DateTime::Parse(time).value()); };
    EXPECT_EQ(at("2026-01-01T00:00:00Z")->m_showDate, "2024/01/01 00:00");
    EXPECT_EQ(at("2024-01-01T00:00:00Z")->m_showDate, "2020/01/01 00:00");
    EXPECT_EQ(at("2019-01-01T00:00:00Z"), nullptr);
}

TEST(CampaignDetails, ANullTextIsAbsentAndAWrongKindSpoilsTheAnswer) {
    auto campaigns =
        ReadCampaigns(ParseJson(R"([{"id": "a", "messageLocales": {"titlefi": null, "titleen": "A"}}, {}])"));
    // The lines below read the list, so the test has to stop here if there is none.
    ASSERT_TRUE(campaigns);
    EXPECT_EQ(campaigns->at(0).EnglishTitle(), "A");
    EXPECT_EQ(campaigns->at(1).EnglishTitle(), "");
    EXPECT_FALSE(ReadCampaigns(ParseJson(R"([{"campaignVersion": "new"}])")));
    EXPECT_FALSE(ReadCampaigns(ParseJson(R"({"error": "busy"})")));
}

TEST(CampaignDetails, AKindIsNamedOrNumbered) {
    EXPECT_EQ(CampaignDetails::Kind<CampaignCta>("Deeplink"), CampaignCta::Deeplink);
    EXPECT_EQ(CampaignDetails::Kind<CampaignCta>("2"), CampaignCta::Deeplink);
    // Names must match in their case, numbers must belong to a known kind, and a number with
    // anything after it is refused.
    for (const char* unknown : {"DeepLink", "5", "-1", "", "2nd"}) {
        EXPECT_FALSE(CampaignDetails::Kind<CampaignCta>(unknown)) << unknown;
    }
}

TEST(CampaignServer, WantsItsCredentialAndHandsOutOnlyItsOwnFiles) {
    GameServer server({});
    auto ask = [&](const std::string& credential) {
        WebRequest request{.method = "POST", .path = CampaignRequest::kPath};
        // The space before "Basic" is deliberate input: the right credential is accepted in spite
        // of it.
        request.headers = {{"Authorization", " Basic " + ToBase64(credential)}};
        request.body = Json(CampaignRequest{{"gift", "a player", "gift", "clubs"}, ""}).dump();
        return server.Answer(request);
    };
    EXPECT_EQ(ask("user:guess").status, 401);
    EXPECT_EQ(ReadCampaigns(ParseJson(ask(MakersServices::Credential()).body)).value().size(), 2u);

    auto statusOf = [&](const std::string& name) {
        return server.Answer({.method = "GET", .path = "campaigns/files/" + name}).status;
    };
    EXPECT_EQ(statusOf("Gift.jpg"), 200);
    // A name that leads out of the folder gets the same 404 as a file that doesn't exist.
    EXPECT_EQ(statusOf("../campaigns.json"), 404);
    EXPECT_EQ(statusOf(".."), 404);
}

TEST(TestCorvexCampaignsService, HasItsFixedMessages) {
    TestCorvexCampaignsService service;
    service.Setup();
    CampaignMessages inbox;
    service.RequestAllInboxCampaigns([&](const CampaignMessages& messages, bool) { inbox = messages; });
    // The list is read right after the request, so the service has to call back before it returns.
    // The size is asserted because the lines below index into it.
    ASSERT_EQ(inbox.size(), 15u);
    EXPECT_EQ(inbox[2]->TimeActivated.Date(), DateTime::Of(2022, 1, 28));
    EXPECT_TRUE(inbox[2]->IsMessageNew && !inbox[3]->IsMessageNew);
}

}  // namespace

}  // namespace gridlane
