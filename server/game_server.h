// The game server that the game brings along: it knows the players, checks who asks, and lets the features answer.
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
    /// Of the terms of service. With a new date every player is asked to agree again.
    static constexpr const char* kTermsDate = "2024-01-15T00:00:00.000Z";

    struct Settings {
        std::string playersFile{};  // empty: they are forgotten when the server ends
        TimeSpan tokenLife = TimeSpan::FromDays(1);
        std::function<DateTime()> now{};  // the calendar of the machine if none is given
        bool givesOldCards = false;       // new players also get cards that must be corrected
        Opening opening = Opening::None;  // of new players
        std::string webHitsFolder{};      // empty: the hits of the web analytics are dropped
        bool isDebugging = false;         // otherwise all paths that begin with "debug/" are refused
    };
    explicit GameServer(Settings settings);

    WebAnswer Answer(const WebRequest& request) override;
    std::unique_ptr<Conversation> Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket) override;

    DateTime Now() const { return m_settings.now(); }
    bool GivesOldCards() const { return m_settings.givesOldCards; }
    bool IsDebugging() const { return m_settings.isDebugging; }
    Opening OpeningOfNewPlayers() const { return m_settings.opening; }
    Players& GetPlayers() { return m_players; }
    SharedState& Shared() { return m_players.Shared(); }
    /// Null when they are dropped.
    AnalyticsFiles* WebHits() { return m_webHits.get(); }
    DisturbanceScript& GetScript() { return m_script; }
    /// From now on players are asked to agree to the terms of service of that date; without one there are none.
    void SetTermsDate(std::string date) { m_termsDate = std::move(date); }
    const std::string& TermsDate() const { return m_termsDate; }

    /// A token for the player, or for an installation that isn't one yet.
    std::string NewToken(TokenKind kind, const ServerPlayer* player);
    /// Inside a catch block: what becomes of the error that an endpoint has raised.
    static WebAnswer AnswerToError(const std::string& path);

private:
    WebAnswer Carry(const WebRequest& request, bool expired);
    WebAnswer AnswerOnce(Call& call, const Endpoint& endpoint);
    /// Raises a Refusal when the bearer may not ask that.
    void CheckBearer(Call& call, std::string_view authorization, Endpoint::For whom, bool expired);

    Settings m_settings;
    Players m_players;
    TokenSigner m_signer;
    DisturbanceScript m_script;
    std::string m_termsDate;
    LastAnswers m_lastAnswers;
    std::shared_ptr<AnalyticsFiles> m_webHits;
    int64_t m_numTokensGiven = 0;
};

}  // namespace gridlane
