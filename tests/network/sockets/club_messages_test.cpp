/*
 * Checks the JSON form of the club messages: the envelope that carries a message with its number
 * and type, and what reading does about members that are absent, null or spelled in another case.
 */
#include "network/sockets/club_messages.h"

namespace gridlane {
namespace {

TEST(ClubMessages, TravelInTheirEnvelope) {
    GUID event("00112233-4455-6677-8899-aabbccddeeff");
    CorvexWebSocketMessage<ClientWebSocketMessageTypes, ClubEventJoinedMessage> message{
        1, ClientWebSocketMessageTypes::ClubEventJoined, {event}};
    EXPECT_EQ(
        Json(message).dump(),
        R"({"MessageId":1,"MessageType":10002,"Message":{"clubEventId":"00112233-4455-6677-8899-aabbccddeeff"}})");

    auto update =
        Json::parse(R"({"scores": [1, 2], "Durations": [5000000000]})").get<ClubEventBalanceOfPowerUpdateMessage>();
    // The key scores fills Scores although its case differs. The duration below is too large for
    // 32 bits.
    EXPECT_EQ(update.Scores, (std::vector{1, 2}));
    EXPECT_EQ(update.Durations, (std::vector<int64_t>{5000000000}));
    EXPECT_FALSE(update.Id.IsValid());
    // messageId isn't taken for lbMessageId, which keeps its 0.
    EXPECT_EQ(Json::parse(R"({"messageId": 4})").get<FullLeaderboardMessage>().lbMessageId, 0);
}

TEST(ClubMessages, AFullSyncNeedsItsSeasonMapAndEvents) {
    Json body = Json::parse(R"({"season": {}, "map": {}, "clubEvents": [], "balanceOfPower": [{"Scores": [3]}]})");
    FullSyncMessage message = FullSyncMessage::Read(body);
    // An empty list of events is accepted and means that there are none; a null list is refused
    // below.
    EXPECT_FALSE(message.HasEvents());
    EXPECT_EQ(message.balanceOfPower.at(0).Scores, std::vector{3});
    for (const char* key : {"season", "map", "clubEvents"}) {
        // A fresh copy each time, so that just one of the three keys is null.
        Json incomplete = body;
        incomplete[key] = nullptr;
        EXPECT_THROW(FullSyncMessage::Read(incomplete), FormatError) << key;
    }
}

}  // namespace
}  // namespace gridlane
