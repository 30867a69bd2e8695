// The server that comes with the game. It knows the players, checks who sends a request, and lets the features answer.
#pragma once

#include "contracts/onboarding/opening.h"
#include "engine/core/date_time.h"
#include "server/disturbance.h"
#include "server/features.h"
#include "server/last_answers.h"

namespace gridlane {

class AnalyticsFiles;

class GameServer : public Site {
public:
    /// The date of the terms of service. If it changes, every player is asked to agree again.
    static constexpr const char* kTermsDate = "2024-01-15T00:00:00.000Z";

    struct Settings {
        std::string playersFile{};  // if empty, the players are forgotten when the server ends
        TimeSpan tokenLife = TimeSpan::FromDays(1);
        std::function<DateTime()> now{};  // the machine's clock if none is given
        bool givesOldCards = false;       // new players also get cards that date from before a car changed its tier
        Opening opening = Opening::None;  // how new players begin
        std::string webHitsFolder{};      // if empty, the hits of the web analytics are dropped
        bool isDebugging = false;         // if false, all paths that begin with "debug/" are refused
    };
    explicit GameServer(Settings settings);

    WebAnswer Answer(const WebRequest& request) override;
    std::unique_ptr<Conversation> Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket) override;

    /// While a request is answered the time stands still, so that no driver, day or season comes in between.
    DateTime Now() const { return m_timeOfRequest ? *m_timeOfRequest : m_settings.now(); }
    bool GivesOldCards() const { return m_settings.givesOldCards; }
    bool IsDebugging() const { return m_settings.isDebugging; }
    /// While the lessons are switched off, the stories take their place.
    Opening OpeningOfNewPlayers() const;
    Players& GetPlayers() { return m_players; }
    SharedState& Shared() { return m_players.Shared(); }
    /// Where the hits of the web analytics are written; null if they are dropped.
    AnalyticsFiles* WebHits() { return m_webHits.get(); }
    DisturbanceScript& GetScript() { return m_script; }
    /// From now on players are asked to agree to the terms of service of that date. With an empty date there are no
    /// terms.
    void SetTermsDate(std::string date) { m_termsDate = std::move(date); }
    const std::string& TermsDate() const { return m_termsDate; }

    /// A token for the player, or for an installation that has no player yet (null).
    std::string NewToken(TokenKind kind, const ServerPlayer* player);
    /// Call it in a catch block. Returns the answer to a request whose endpoint has thrown the current exception.
    WebAnswer AnswerToError(const std::string& path) const;

private:
    WebAnswer Carry(const WebRequest& request, bool expired);
    WebAnswer AnswerOnce(Call& call, const Endpoint& endpoint);
    /// Throws a Refusal if the bearer of this token may not send the request.
    void CheckBearer(Call& call, std::string_view authorization, Endpoint::For whom, bool expired);

    Settings m_settings;
    Players m_players;
    TokenSigner m_signer;
    DisturbanceScript m_script;
    std::optional<DateTime> m_timeOfRequest;
    std::string m_termsDate;
    LastAnswers m_lastAnswers;
    std::shared_ptr<AnalyticsFiles> m_webHits;
    int64_t m_numTokensGiven = 0;
};

}  // namespace gridlane
