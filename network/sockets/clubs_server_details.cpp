/*
 * Builds the addresses of the two club event connections. Both get the host, the path and a query
 * with token and versions from UrlOf; the leaderboard then adds its event.
 */
#include "network/sockets/clubs_server_details.h"

#include "foundation/text/uri_text.h"
#include "network/corvex_backend.h"
#include "network/server_addresses.h"
#include "platform/device_facts.h"

namespace gridlane {

namespace {

std::string UrlOf(HostType host, std::string_view path) {
    // The token and the app version are escaped, since a character such as the space after
    // "Bearer" can't stand in a query.
    return fmt::format("{}{}?Authorization={}&Corvex-App-Version={}&Corvex-Data-Version={}",
                       ServerAddresses::SocketOf(host), path,
                       EscapeUriText("Bearer " + CorvexBackend::Get()->UserToken()),
                       EscapeUriText(DeviceFacts::GetBundleVersion()), kGameDataVersion);
}

}  // namespace

std::string BaseWarMapWebSocketServerDetails::Url() const {
    return UrlOf(m_host, "api/clubevents/map");
}

std::string BaseEventLeaderboardWebSocketServerDetails::Url() const {
    // UrlOf has already begun the query, so this goes on with '&'.
    return UrlOf(m_host, "api/clubevents/leaderboard/") + "&eventId=" + m_eventId.ToString();
}

bool BaseEventLeaderboardWebSocketServerDetails::SetEventId(const GUID& eventId) {
    if (!eventId.IsValid()) {
        return false;
    }
    m_eventId = eventId;
    return true;
}

}  // namespace gridlane
