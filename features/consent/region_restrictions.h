// What the law of the player's region wants to be asked before the game begins.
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
    /// Whether a consent dialog has to decide what the outside services may do.
    virtual Routine FetchMustHaveCmp(std::function<void(bool)> done) = 0;
    virtual void Reset() = 0;
};

/// Everything, everywhere.
class DefaultRestrictionsStrategy : public IRegionRestrictions {
public:
    bool MustHaveAgeGate() const override { return true; }
    Routine FetchMustHaveCmp(std::function<void(bool)> done) override;
    void Reset() override {}
};

/// Age and consent in the United Kingdom, only consent in the European Economic Area, nothing elsewhere. Who is in that
/// area is asked of the ad services, at most once a day.
class RegionRestrictedStrategy : public IRegionRestrictions {
public:
    static constexpr int k_requestTimeoutSeconds = 5;
    static constexpr int k_cmpCacheExpiryTimeSeconds = 86400;

    /// The ad services' address ends with a slash.
    explicit RegionRestrictedStrategy(const std::string& adServices,
                                      std::shared_ptr<IHttpClient> http = HttpClient::Shared());

    bool MustHaveAgeGate() const override { return IsPlayerInUk(); }
    Routine FetchMustHaveCmp(std::function<void(bool)> done) override;
    void Reset() override;

private:
    static constexpr std::string_view k_hasSeenCMPPrefsKey = "InCMPTerritory";
    static constexpr std::string_view k_lastCMPCheckTimePrefsKey = "LastCMPTerritoryCheckTime";

    static bool IsPlayerInUk();
    /// What needs no question; none when the ad services have to be asked.
    static std::optional<bool> KnownAnswer();
    static bool HasCMPTerritory();
    static void WriteInCMPTerritory(bool isInTerritory);
    /// Without an answer the player is asked rather once too often.
    bool Decide(const HttpExchange& exchange) const;

    std::string m_address;
    std::shared_ptr<IHttpClient> m_http;
};

}  // namespace gridlane
