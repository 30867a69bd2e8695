/*
 * Logs a client in to a scripted server and checks which requests went out, what the login events
 * reported and who the player is afterwards. A test may first give rules to Disturb, and rules for
 * the same path are used up one after another. Connect replaces the connection but keeps the
 * stored tokens, so a second call stands for the next start of the program; after DeleteTokens it
 * makes a new player. Recorded logins go on across connections, while the list of sent requests
 * begins anew.
 */
#include "cards/card_list.h"
#include "foundation/sheets/design_table.h"
#include "network/records/boot_sync_records.h"
#include "network/records/card_records.h"
#include "network/sign_in_token.h"
#include "platform/time/time_utils.h"
#include "tests/server/direct_connection.h"

namespace gridlane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::string AnnsToken() {
    return NewSignInToken("facebook", "ann");
}

class SessionTest : public ConnectionTest {};

TEST_F(SessionTest, ANewInstallationRegistersOnceAndIsKnownAtTheNextStart) {
    Connect();
    RunSeconds(5);
    EXPECT_THAT(SentPaths(), ElementsAre("reg/factory", "api/game/register", "api/game/login_v2"));
    EXPECT_FALSE(http->sent[0].headers.contains("Authorization"));
    std::string userId = backend->UserId();
    EXPECT_FALSE(userId.empty());

    Connect();
    // No frame has run since Connect, so this comes from the stored tokens and not from an answer
    // of the server.
    EXPECT_TRUE(backend->IsLoggedIn());
    RunSeconds(5);
    EXPECT_THAT(SentPaths(), ElementsAre("api/game/login_v2"));
    EXPECT_EQ(backend->UserId(), userId);
    // The flag is true for the first login that gets through after a registration, even if that
    // happens at a later start as in the next test.
    EXPECT_THAT(logins, ElementsAre(true, false));
}

TEST_F(SessionTest, WhoIsKilledOnTheWayGoesOnAsTheSamePlayer) {
    // The login gets no answer, so the first run ends between registration and login. The
    // registration is stored by then, and the next start needs the login alone.
    Disturb(R"([{"path": "api/game/login_v2", "never": true}])");
    Connect();
    RunSeconds(5);
    std::string userId = backend->UserId();
    Connect();
    RunSeconds(5);
    EXPECT_THAT(SentPaths(), ElementsAre("api/game/login_v2"));
    EXPECT_EQ(backend->UserId(), userId);
    EXPECT_THAT(logins, ElementsAre(true));
}

TEST_F(SessionTest, ARegistrationThatTheServerHasLostIsMadeAgain) {
    // The first rule is used up by the first start, so the 401 meets the second one. The client
    // then registers again and reports no error.
    Disturb(R"([{"path": "api/game/login_v2", "never": true},
                {"path": "api/game/login_v2", "status": 401, "message": "Invalid token"}])");
    Connect();
    RunSeconds(5);
    Connect();
    RunSeconds(5);
    EXPECT_THAT(SentPaths(), ElementsAre("api/game/login_v2", "reg/factory", "api/game/register", "api/game/login_v2"));
    EXPECT_THAT(logins, ElementsAre(true));
    EXPECT_THAT(loginErrors, IsEmpty());
}

TEST_F(SessionTest, OnlyTheServersOwnWordsMeanThatItDoesNotKnowThePlayer) {
    ConnectAndLogIn();
    // The text goes into a JSON string below, so its quotes keep their backslashes. Once parsed,
    // it is the beginning of a JSON object that breaks off in the middle.
    for (const char* answer : {R"({\"message\":\"Expired to)", "", "Invalid token"}) {
        Disturb(fmt::format(R"([{{"path": "api/game/login_v2", "status": 401, "message": "{}"}}])", answer).c_str());
        backend->LogInWithDeviceId("", "");
        RunSeconds(5);
    }
    // The status is 401 each time, so the message alone decides. A login asked for directly
    // reports the unknown player, where Connect in the test above registers anew.
    EXPECT_THAT(loginErrors, ElementsAre(AuthenticationError::Unknown, AuthenticationError::Unknown,
                                         AuthenticationError::UnknownPlayer));
}

TEST_F(SessionTest, ANewPlayerHasEnoughToBegin) {
    ConnectAndLogIn();
    std::shared_ptr<GameSyncResponseDto> sync;
    backend->Execute<GameSyncResponseDto>(
        "api/game/v3/sync/null", nullptr, [&](auto answer) { sync = answer; }, nullptr);
    RunSeconds(2);
    ASSERT_NE(sync, nullptr);
    EXPECT_EQ(*sync->user->corvexId, backend->UserId());
    ASSERT_EQ(sync->playerDeck->size(), 10u);
    EXPECT_EQ(sync->user->garageSlotsUsed, 10);
    int rating = 0;
    // The first five of the ten cards count as a hand, whose summed rating must not exceed the
    // quota.
    for (int i = 0; i < 5; ++i) {
        const CardData* car = DesignTable<CardList>()->GetEntryByGuid(GUID(*sync->playerDeck->at(i)->cardId));
        ASSERT_NE(car, nullptr);
        rating += car->HandRating();
    }
    EXPECT_LE(rating, sync->user->raceQuota);
}

TEST_F(SessionTest, NoTokenIsEverLogged) {
    std::string log;
    int listener = Log::Listen([&](const LogEntry& entry) { log += entry.message; });
    auto note = [&](const std::string& text) { log += text; };
    backend->ServerLogWritten.Add(backend.Get(), note);
    backend->ServerLogWarningWritten.Add(backend.Get(), note);
    backend->ServerLogErrorWritten.Add(backend.Get(), note);
    Disturb(R"([{"path": "api/game/login_v2", "broken": true, "times": 3}])");
    ConnectAndLogIn();
    backend->AssociateFacebook(AnnsToken(), true, true);
    RunSeconds(5);
    Log::StopListening(listener);
    // Shows that the log was really gathered; with an empty one the two checks below would prove
    // nothing.
    EXPECT_THAT(log, testing::HasSubstr("api/game/associate"));
    EXPECT_THAT(log, testing::Not(testing::HasSubstr(AnnsToken())));
    // The first 20 characters are enough to find a token that was written in shortened form.
    EXPECT_THAT(log, testing::Not(testing::HasSubstr(backend->UserToken().substr(0, 20))));
}

TEST_F(SessionTest, ServerErrorsOnTheWayRepeatNoStepMoreThanNeeded) {
    Disturb(R"([{"path": "api/game/register", "times": 2, "status": 500},
                {"path": "api/game/login_v2", "status": 400},
                {"path": "api/game/login_v2", "broken": true, "times": 3}])");
    Connect();
    RunSeconds(60);
    EXPECT_THAT(SentPaths(), ElementsAre("reg/factory", "api/game/register", "api/game/register", "api/game/register",
                                         "api/game/login_v2", "api/game/login_v2", "api/game/login_v2",
                                         "api/game/login_v2", "api/game/login_v2"));
    // The 400 and the three broken answers make four failed logins but two error events, so some
    // repeats happen without telling the listeners.
    EXPECT_THAT(loginErrors, ElementsAre(AuthenticationError::Unknown, AuthenticationError::Unknown));
    EXPECT_THAT(logins, ElementsAre(true));
}

TEST_F(SessionTest, APlayerWhoseTokenExpiredIsInAgainWithinSeconds) {
    ConnectAndLogIn();
    std::string userId = backend->UserId();
    Clock::StopAt(Clock::UtcNow() + TimeSpan::FromDays(3));
    Connect();
    double start = Clock::GameTime();
    // The first login is that of ConnectAndLogIn. Single frames measure when the second comes, and
    // the limit of 60 seconds ends the loop if it doesn't.
    while (logins.size() < 2 && Clock::GameTime() < start + 60) {
        RunFrames(1);
    }
    EXPECT_LT(Clock::GameTime() - start, 3);
    EXPECT_THAT(SentPaths(), ElementsAre("api/game/login_v2", "api/refresh", "api/game/login_v2"));
    EXPECT_EQ(backend->UserId(), userId);
}

TEST_F(SessionTest, ATokenThatExpiredWhileTheServerWasInTroubleIsRenewedSoonAfter) {
    ConnectAndLogIn();
    Clock::StopAt(Clock::UtcNow() + TimeSpan::FromDays(3));
    Disturb(R"([{"path": "api/game/login_v2", "times": 5, "status": 500}])");
    Connect();
    RunSeconds(30);  // of which the pauses after the failures take 21
    EXPECT_EQ(logins.size(), 2u);
}

TEST_F(SessionTest, ARefusedRefreshKeepsThePlayer) {
    ConnectAndLogIn();
    // Both the token and its renewal are refused as expired. The client must get in again without
    // registering, which would make another player.
    Disturb(R"([{"path": "api/game/login_v2", "expired": true}, {"path": "api/refresh", "expired": true}])");
    backend->LogInWithDeviceId("", "");
    RunSeconds(30);
    EXPECT_THAT(SentPaths(), testing::Not(testing::Contains("api/game/register")));
    EXPECT_EQ(logins.size(), 2u);
    EXPECT_THAT(loginErrors, IsEmpty());
}

TEST_F(SessionTest, ATokenThatCannotBeReadReplacesNone) {
    ConnectAndLogIn();
    std::string player = backend->UserId();
    Disturb(R"([{"path": "api/game/login_v2", "with": {"accessToken": "no.to.ken"}},
                {"path": "api/game/login_v2", "expired": true},
                {"path": "api/refresh", "with": {"accessToken": "no.to.ken"}}])");
    backend->LogInWithDeviceId("", "");
    RunSeconds(5);
    EXPECT_THAT(loginErrors, ElementsAre(AuthenticationError::Unknown));
    backend->LogInWithDeviceId("", "");
    RunSeconds(5);
    EXPECT_EQ(backend->UserId(), player);
    // A new connection starts from the stored tokens, so this shows that the unreadable ones were
    // not stored either.
    Connect();
    RunSeconds(5);
    EXPECT_EQ(backend->UserId(), player);
    EXPECT_EQ(logins.size(), 3u);
}

TEST_F(SessionTest, AnUpgradeThatIsRequiredStopsTheWayUntilTheNextLogin) {
    // Unlike a 500, a 426 is not tried again, though 30 seconds pass. The rule serves once, so the
    // login asked for below can register.
    Disturb(R"([{"path": "api/game/register", "status": 426}])");
    Connect();
    RunSeconds(30);
    EXPECT_THAT(SentPaths(), ElementsAre("reg/factory", "api/game/register"));
    backend->LogInWithDeviceId("", "");
    RunSeconds(5);
    EXPECT_TRUE(backend->IsLoggedIn());
}

TEST_F(SessionTest, AnotherConnectionSilencesTheFirstOneForGood) {
    ConnectAndLogIn();
    std::shared_ptr<DirectHttp> oldHttp = http;
    std::shared_ptr<CorvexBackend_RESTAPI> old = connection;
    // The answer is held back, so this login is still open when the next connection starts. The
    // request queued behind it must not go out, which leaves one sent request on the old side.
    Disturb(R"([{"path": "api/game/login_v2", "late": 2}])");
    backend->LogInWithDeviceId("", "");
    RunFrames(2);
    backend->Execute("api/other", nullptr, nullptr, nullptr);

    CorvexBackend_RESTAPI::DeleteTokens();
    Connect();
    RunSeconds(10);
    EXPECT_EQ(oldHttp->sent.size(), 1u);
    EXPECT_THAT(logins, ElementsAre(true, true));
    EXPECT_NE(old->UserId(), backend->UserId());
}

TEST_F(SessionTest, ReadsTheRegionsEnd) {
    // Three logins have three outcomes: a date, an invalid date for text that is none, and no
    // value where no rule adds the field.
    Disturb(R"([{"path": "api/game/login_v2", "with": {"regionWillSunsetAt": "2024-06-01T00:00:00.000Z"}},
                {"path": "api/game/login_v2", "with": {"regionWillSunsetAt": "in summer"}}])");
    int told = 0;
    backend->RegionSunsetDateReceived.Add(backend.Get(), [&] { ++told; });
    ConnectAndLogIn();
    EXPECT_EQ(backend->RegionWillSunsetAt(), DateTime::Of(2024, 6, 1));
    ConnectAndLogIn();
    EXPECT_EQ(backend->RegionWillSunsetAt(), TimeUtils::INVALID_DATETIME);
    ConnectAndLogIn();
    EXPECT_EQ(backend->RegionWillSunsetAt(), std::nullopt);
    EXPECT_EQ(told, 2);
}

// The listeners are set before the first Connect and stay through later ones, so the lists span a
// whole test unless it clears them.
class AssociationTest : public SessionTest {
protected:
    AssociationTest() {
        backend->AssociateSuccess.Add(backend.Get(), [this](ESocialProvider provider) { linked.push_back(provider); });
        backend->AssociateFail.Add(backend.Get(),
                                   [this](ESocialProvider, AssociationError error) { errors.push_back(error); });
        backend->UserChanged.Add(backend.Get(), [this](const std::string& id) { users.push_back(id); });
    }
    std::vector<ESocialProvider> linked;
    std::vector<AssociationError> errors;
    std::vector<std::string> users;
};

TEST_F(AssociationTest, AnAccountOfAnotherPlayerChangesOverToThatOne) {
    ConnectAndLogIn();
    std::string first = backend->UserId();
    backend->AssociateFacebook(AnnsToken(), true, true);
    RunSeconds(5);
    EXPECT_THAT(backend->UserTokenSocialTypes(), ElementsAre("facebook"));
    EXPECT_THAT(backend->UserTokenSocialIDs(), ElementsAre("ann"));

    CorvexBackend_RESTAPI::DeleteTokens();
    ConnectAndLogIn();
    EXPECT_NE(backend->UserId(), first);
    logins.clear();
    users.clear();
    // With false as the last argument the conflict is reported and the player stays; with true,
    // further down, the client changes over to the other player.
    backend->AssociateFacebook(AnnsToken(), true, false);
    RunSeconds(5);
    EXPECT_THAT(errors, ElementsAre(AssociationError::AlreadyAssociated));
    EXPECT_NE(backend->UserId(), first);
    EXPECT_THAT(logins, IsEmpty());
    http->sent.clear();
    // This request must be dropped: it isn't the other player who buys.
    backend->Execute("api/game/purchasepack", Json::object(), nullptr, nullptr);
    backend->AssociateFacebook(AnnsToken(), true, true);
    RunSeconds(5);
    EXPECT_THAT(SentPaths(), ElementsAre("api/game/associate", "api/game/login_v2"));
    // The second request is the login that makes the change: it carries Ann's token and brings
    // back the player she is linked to.
    EXPECT_EQ(Json::parse(http->sent[1].body)["socialAccessToken"], AnnsToken());
    EXPECT_EQ(backend->UserId(), first);
    EXPECT_THAT(users, ElementsAre(first));
    EXPECT_EQ(logins.size(), 1u);
    EXPECT_EQ(linked.size(), 2u);
}

TEST_F(AssociationTest, AGuessedIdOpensNoAccount) {
    ConnectAndLogIn();
    // A bare id, an id with a made-up ending and a good token of another provider must all be
    // refused.
    for (const std::string& token : {std::string("ann"), std::string("ann.secret"), NewSignInToken("apple", "ann")}) {
        backend->AssociateFacebook(token, true, true);
        RunSeconds(5);
    }
    EXPECT_EQ(errors.size(), 3u);
    EXPECT_THAT(backend->UserTokenSocialTypes(), IsEmpty());
}

TEST_F(AssociationTest, NamesItsFailures) {
    ConnectAndLogIn();
    backend->AssociateFacebook(AnnsToken(), false, false);
    RunSeconds(2);
    // Each call in the loop meets the next rule. With status 400 the message decides the error,
    // while the same "jwt expired" with 403 is Unknown.
    Disturb(
        R"([{"path": "api/game/associate", "status": 400, "message": "{\"message\":\"Social mapping already exists\"}"},
                {"path": "api/game/associate", "status": 400, "message": "jwt expired"},
                {"path": "api/game/associate", "status": 400, "message": "invalid_grant: Bad Request"},
                {"path": "api/game/associate", "status": 403, "message": "jwt expired"},
                {"path": "api/game/associate", "broken": true, "times": 3}])");
    for (int i = 0; i < 5; ++i) {
        backend->AssociateFacebook(AnnsToken(), false, false);
        RunSeconds(1);
    }
    EXPECT_THAT(errors,
                ElementsAre(AssociationError::SameAccount, AssociationError::ExpiredAuthToken,
                            AssociationError::BadRequest, AssociationError::Unknown, AssociationError::Unknown));
    // The first association gave no error, yet it doesn't show in the token: both flags were
    // false, unlike in the test that finds "facebook" there.
    EXPECT_THAT(backend->UserTokenSocialTypes(), IsEmpty());
}

}  // namespace
}  // namespace gridlane
