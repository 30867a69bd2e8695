// Named texts that the game's makers can change without a new version: data/server/remote_config.json of the server.
#pragma once

#include <map>
#include <string>

#include "engine/core/date_time.h"
#include "engine/core/members.h"
#include "engine/scene/routine.h"
#include "foundation/shared_while_held.h"

namespace gridlane {

/// Fetched values count only once they are activated, so that values don't change while they are being used. The last
/// good ones are kept in the data folder, for the next start.
class RemoteConfig : public Object {
public:
    using Values = std::map<std::string, std::string>;
    enum class FetchStatus { NoneYet, Success, Failure };

    static constexpr const char* kPath = "remoteconfig/fetch";
    static constexpr double kPatience = 30;  // seconds that a fetch waits for the server

    /// Sets the address of the server, with a slash at its end. Without one every fetch fails.
    static void SetHost(std::string host) { s_host = std::move(host); }

    /// The configuration that all parts of the game share, for as long as any of them holds it.
    static std::shared_ptr<RemoteConfig> Default() { return SharedWhileHeld<RemoteConfig>(); }
    RemoteConfig();

    /// Fetches the values, unless the last good ones are younger than `cacheExpiry`.
    Routine Fetch(TimeSpan cacheExpiry);
    FetchStatus LastFetchStatus() const { return m_lastFetchStatus; }
    DateTime FetchTime() const { return DateTime::FromUnixSeconds(m_fetched.fetchedAt); }
    void Activate() { m_active = m_fetched.entries; }

    const Values& AllValues() const { return m_active; }
    /// The value of a key, or an empty text.
    std::string GetValue(const std::string& key) const;

private:
    /// The values as they are kept in the file.
    struct Fetched {
        Values entries{};
        int64_t fetchedAt = 0;
        MEMBERS(Fetched, entries, fetchedAt)
    };

    /// Takes over the server's answer; returns false when it is no configuration.
    bool Take(const std::string& answer);

    static inline std::string s_host;
    std::weak_ptr<void> m_fetchUnderWay;  // other fetches wait for it, and may then find its values young enough
    Fetched m_fetched;
    Values m_active;
    FetchStatus m_lastFetchStatus = FetchStatus::NoneYet;
};

}  // namespace gridlane
