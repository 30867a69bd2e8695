// The download of one bundle: from the cache if it is there and undamaged, otherwise from the server into the cache.
#pragma once

#include "engine/scene/routine.h"
#include "platform/downloads/asset_bundle.h"
#include "platform/http_client.h"

namespace gridlane {

/// Reading, checking and writing happen on workers. The cache only ever gets a whole, checked bundle.
class BundleDownload : public Object {
public:
    BundleDownload(std::string address, int version) : m_address(std::move(address)), m_version(version) {}

    /// Its file in the cache. The address's host doesn't count, because the game's own server has another port in each
    /// run.
    static std::filesystem::path CacheFile(std::string_view address, int version);
    static bool IsCached(const std::string& address, int version);

    Routine Run(uint32_t crc);
    float Progress() const { return m_bundle ? 1 : m_exchange ? m_exchange->Progress() : 0; }

    // Ask these once the routine has ended.
    /// The bundle, or null when the download has failed.
    const std::shared_ptr<const AssetBundle>& Bundle() const { return m_bundle; }
    const std::string& Error() const { return m_error; }
    bool WasDownloaded() const { return m_exchange != nullptr; }

private:
    Routine OpenOnWorker(std::function<std::shared_ptr<const AssetBundle>()> open);

    std::string m_address;
    int m_version;
    std::shared_ptr<HttpExchange> m_exchange;
    std::shared_ptr<const AssetBundle> m_bundle;
    std::string m_error;
};

/// What was wrong with an answer; empty for status 200.
std::string ErrorOf(const HttpResponse& response);

}  // namespace gridlane
