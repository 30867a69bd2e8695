#include "platform/downloads/bundle_download.h"

#include "engine/core/file.h"
#include "engine/program/workers.h"
#include "foundation/text/hex_digest.h"
#include "platform/assets/download_cache.h"

namespace gridlane {

namespace {

namespace fs = std::filesystem;

std::shared_ptr<const AssetBundle> OpenCached(const fs::path& file, uint32_t crc) {
    auto bundle = AssetBundle::Open(File::Read(file).value_or(""), crc);
    if (std::error_code ignored; !bundle) {
        fs::remove(file, ignored);
    }
    return bundle;
}

std::shared_ptr<const AssetBundle> OpenAndCache(const std::string& bytes, uint32_t crc, const fs::path& file) {
    auto bundle = AssetBundle::Open(bytes, crc);
    try {
        if (bundle) {
            File::Write(file, bundle->Bytes());
        }
    } catch (const std::system_error& error) {
        Log::Warning(fmt::format("A bundle counts for this run only: {}", error.what()));
    }
    return bundle;
}

}  // namespace

std::string ErrorOf(const HttpResponse& response) {
    return response.status == 200 ? ""
           : response.status == 0 ? response.error
                                  : fmt::format("HTTP {}", response.status);
}

fs::path BundleDownload::CacheFile(std::string_view address, int version) {
    size_t host = address.find("//");
    size_t path = host == std::string_view::npos ? 0 : std::min(address.find('/', host + 2), address.size());
    return DownloadCache::Folder() / Sha256Hex(fmt::format("{} {}", address.substr(path), version));
}

bool BundleDownload::IsCached(const std::string& address, int version) {
    return fs::exists(CacheFile(address, version));
}

Routine BundleDownload::Run(uint32_t crc) {
    fs::path file = CacheFile(m_address, m_version);
    AWAIT(OpenOnWorker([file, crc] { return OpenCached(file, crc); }));
    if (m_bundle) {
        co_return;
    }
    m_exchange = HttpClient::Shared()->Send({.url = m_address});
    AWAIT(Until([this] { return m_exchange->IsDone(); }));
    m_error = ErrorOf(m_exchange->Response());
    if (m_error.empty()) {
        std::shared_ptr<const std::string> bytes(m_exchange, &m_exchange->Response().body);
        AWAIT(OpenOnWorker([bytes, crc, file] { return OpenAndCache(*bytes, crc, file); }));
        m_error = m_bundle ? "" : "The bundle is damaged";
    }
}

Routine BundleDownload::OpenOnWorker(std::function<std::shared_ptr<const AssetBundle>()> open) {
    auto opening = Workers::Run(std::move(open));
    AWAIT(Until([&opening] { return Workers::IsDone(opening); }));
    m_bundle = opening.get();
}

}  // namespace gridlane
