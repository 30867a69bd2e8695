// The questions that the law of the player's region demands before the game begins.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/scene/routine.h"
#include "platform/http_client.h"

namespace gridlane {

class IRegionRestrictions : public Object {
public:
    virtual bool MustHaveAgeGate() const = 0;
    /// Finds out whether the player must decide in a consent dialog what the outside services may do.
    virtual Routine FetchMustHaveCmp(std::function<void(bool)> done) = 0;
    virtual void Reset() = 0;
};

/// Asks all questions in all regions.
class DefaultRestrictionsStrategy : public IRegionRestrictions {
public:
    bool MustHaveAgeGate() const override { return true; }
    Routine FetchMustHaveCmp(std::function<void(bool)> done) override;
    void Reset() override {}
};

/// Asks for age and consent in the United Kingdom, only for consent in the European Economic Area, and for nothing
/// elsewhere. The ad services know whether the player is in that area; they are asked at most once a day.
class RegionRestrictedStrategy : public IRegionRestrictions {
public:
    static constexpr int k_requestTimeoutSeconds = 5;
    static constexpr int k_cmpCacheExpiryTimeSeconds = 86400;

    /// The address of the ad services must end with a slash.
    explicit RegionRestrictedStrategy(const std::string& adServices,
                                      std::shared_ptr<IHttpClient> http = HttpClient::Shared());

    bool MustHaveAgeGate() const override { return IsPlayerInUk(); }
    Routine FetchMustHaveCmp(std::function<void(bool)> done) override;
    void Reset() override;

private:
    static constexpr std::string_view k_hasSeenCMPPrefsKey = "InCMPTerritory";
    static constexpr std::string_view k_lastCMPCheckTimePrefsKey = "LastCMPTerritoryCheckTime";

    static bool IsPlayerInUk();
    /// The answer if it is known already; empty if the ad services have to be asked.
    static std::optional<bool> KnownAnswer();
    static bool HasCMPTerritory();
    static void WriteInCMPTerritory(bool isInTerritory);
    /// If there was no answer, the player is asked, to be on the safe side.
    bool Decide(const HttpExchange& exchange) const;

    std::string m_address;
    std::shared_ptr<IHttpClient> m_http;
};

}  // namespace gridlane
