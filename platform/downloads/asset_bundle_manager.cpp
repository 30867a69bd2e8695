#include "platform/downloads/asset_bundle_manager.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/game/module_table.h"
#include "engine/core/member_json.h"
#include "engine/program/clock.h"
#include "engine/program/workers.h"
#include "foundation/events/event_router.h"
#include "foundation/text/letter_case.h"
#include "foundation/text/parse.h"
#include "foundation/text/split.h"
#include "platform/assets/download_cache.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"
#include "platform/device_facts.h"

namespace gridlane {

DESCRIBED(AssetBundleManager)

namespace {

const bool s_registered = ModuleTable::Register<AssetBundleManager>();

uint32_t ReadCrc(const std::string& text) {
    return static_cast<uint32_t>(Parse<int64_t>(text).value_or(0));
}

std::shared_ptr<Texture> TextureOf(std::optional<Picture> picture) {
    return picture ? std::make_shared<Texture>(std::move(*picture)) : nullptr;
}

}  // namespace

void AssetBundleManager::Begin(const std::string& hostPath, int dataVersion, Failed failed) {
    m_hostPath = hostPath.ends_with('/') ? hostPath : hostPath + "/";
    m_dataVersion = dataVersion;
    m_failedCallback = std::move(failed);
}

bool AssetBundleManager::Fail(const std::string& errorOrAddress) {
    m_lastDownloadFailed = static_cast<float>(Clock::GameTime());
    Failed failed = m_failedCallback;
    if (failed) {
        failed(errorOrAddress);
    }
    return failed != nullptr;
}

// ---- The list

void AssetBundleManager::DownloadBundleInfo(const std::string& hostPath, int dataVersion, Succeeded succeeded,
                                            Failed failed) {
    Begin(hostPath, dataVersion, std::move(failed));
    if (!m_readyToDownload) {
        StartRoutine([this, succeeded = std::move(succeeded)]() -> Routine {
            AWAIT(FetchBundleList());
            if (m_readyToDownload && succeeded) {
                succeeded();
            }
        });
    }
}

Routine AssetBundleManager::FetchBundleList() {
    m_waitingForServer = true;
    std::string address = m_hostPath + BundleUpdate::kPath;
    std::string body = fmt::format(R"({{"platform": "android", "version": {}}})", m_dataVersion);
    CorvexCore::Log(fmt::format("[AssetBundleManager][{}]: Posting {}...", address, body));
    std::shared_ptr<HttpExchange> exchange = HttpClient::Shared()->Send(
        {address,
         {{"Content-Type", "application/json"}, {"Corvex-App-Version", DeviceFacts::GetBundleVersion()}},
         body});
    AWAIT(NextFrame);  // so that callbacks never run inside the caller's call
    AWAIT(Until([exchange] { return exchange->IsDone(); }));
    CorvexCore::Log(
        fmt::format("[AssetBundleManager][{}]: Received raw response {}", address, exchange->Response().body));
    std::string error = TakeBundleList(exchange->Response());
    m_waitingForServer = false;
    if (!error.empty() && !Fail(error)) {
        CorvexCore::LogError(fmt::format("Unable to reach the server! {}\n{}", address, error));
    }
}

/// Takes over the server's list. Returns what is wrong with the answer, or an empty text.
std::string AssetBundleManager::TakeBundleList(const HttpResponse& response) {
    if (response.status != 200) {
        return ErrorOf(response);
    }
    BundleUpdate update;
    try {
        update = ParseJson(response.body).get<BundleUpdate>();
    } catch (const std::exception& error) {
        return error.what();
    }
    m_bundleFolder = (update.url.empty() ? m_hostPath : update.url) + update.path;
    m_bundles = BundleList::Stored();
    m_bundles.Merge(update);
    ForgetOldBundles(update);
    m_bundles.Store();
    m_readyToDownload = true;
    return "";
}

/// A bundle that the server no longer lists is used as long as it is in the cache. After that it would let every
/// download fail.
void AssetBundleManager::ForgetOldBundles(const BundleUpdate& update) {
    m_bundles.DropUnlisted(update, [this](const BundleList::Entry& entry) {
        return BundleDownload::IsCached(AddressOf(entry), entry.version);
    });
    std::set<std::filesystem::path> files;
    for (const BundleList::Entry& entry : m_bundles.Entries()) {
        files.insert(BundleDownload::CacheFile(AddressOf(entry), entry.version));
    }
    DownloadCache::KeepOnly(files);  // older versions are never opened again
}

std::string AssetBundleManager::AddressOf(const BundleList::Entry& entry) const {
    return m_bundleFolder + "/" + ToLower(entry.VariantName());
}

bool AssetBundleManager::InitialDownloadRequired() const {
    return std::ranges::any_of(m_bundles.Entries(), [this](const BundleList::Entry& entry) {
        return !BundleDownload::IsCached(AddressOf(entry), entry.version);
    });
}

// ---- The bundles

void AssetBundleManager::DownloadAndOpenBundles(const std::string& hostPath, int dataVersion, Succeeded succeeded,
                                                Failed failed) {
    Begin(hostPath, dataVersion, std::move(failed));
    NotifyWhenReady(std::move(succeeded));
    UnmountAllBundles();
    m_downloadCoroutine = StartRoutine(LoadAllBundles());
}

void AssetBundleManager::NotifyWhenReady(Succeeded ready) {
    if (ready && m_isReady) {
        ready();
    } else if (ready) {
        m_loadCallbacks.push_back(std::move(ready));
    }
}

Routine AssetBundleManager::LoadAllBundles() {
    double start = Clock::RealTime();
    if (!m_readyToDownload) {
        AWAIT(FetchBundleList());
    }
    if (!m_readyToDownload) {
        co_return;
    }
    for (; m_bundleIndex < m_bundles.Entries().size(); ++m_bundleIndex) {
        BundleList::Entry entry = m_bundles.Entries()[m_bundleIndex];
        AWAIT(LoadBundle(entry));
        if (!std::exchange(m_download, nullptr)->Bundle()) {
            CorvexCore::LogWarning("Failed to load bundle with URL: " + AddressOf(entry));
            if (Fail(AddressOf(entry))) {
                co_return;
            }
        }
    }
    CorvexCore::Log(fmt::format("Asset Bundle Time: {:.0f} ms", (Clock::RealTime() - start) * 1000));
    m_isReady = true;
    for (const Succeeded& ready : std::exchange(m_loadCallbacks, {})) {
        ready();
    }
}

Routine AssetBundleManager::LoadBundle(BundleList::Entry entry) {
    double start = Clock::RealTime();
    AWAIT(NextFrame);
    if (!CorvexPlayerPrefs::HasKey(entry.CrcKey())) {
        AWAIT(FetchCrc(AddressOf(entry), entry.CrcKey()));
    }
    m_download = std::make_shared<BundleDownload>(AddressOf(entry), entry.version);
    AWAIT(m_download->Run(ReadCrc(CorvexPlayerPrefs::GetString(entry.CrcKey(), ""))));
    if (!m_download->Bundle()) {
        CorvexCore::LogWarning("WWW.ERROR: " + m_download->Error() + " Timed-out: False");
        CorvexPlayerPrefs::DeleteKey(entry.CrcKey());  // the manifest with the CRC may itself be damaged
        co_return;
    }
    m_assetBundles.push_back(m_download->Bundle());
    if (m_download->WasDownloaded()) {
        Route(AnalyticsEventCode::ContentDownload_Complete,
              ContentDownloadCompleteData{entry.VariantName(), static_cast<float>(Clock::RealTime() - start)});
    }
}

Routine AssetBundleManager::FetchCrc(std::string address, std::string key) {
    std::shared_ptr<HttpExchange> exchange = HttpClient::Shared()->Send({.url = address + ".manifest"});
    AWAIT(Until([exchange] { return exchange->IsDone(); }));
    if (exchange->Response().status != 200) {
        CorvexCore::LogWarning("Could not find the manifest file for: " + address);
        co_return;
    }
    std::vector<std::string> lines = Split(exchange->Response().body, '\n');
    auto line =
        std::ranges::find_if(lines, [](const std::string& any) { return any.find("CRC") != std::string::npos; });
    if (std::vector<std::string> parts = Split(line == lines.end() ? "" : *line, ':'); parts.size() >= 2) {
        CorvexPlayerPrefs::SetString(key, std::to_string(ReadCrc(parts[1])));
    }
}

float AssetBundleManager::Progress() const {
    if (m_isReady) {
        return 1;
    }
    float current = m_download ? m_download->Progress() : 0;
    float done = 0;
    float total = 0;
    for (size_t i = 0; const BundleList::Entry& entry : m_bundles.Entries()) {
        done += entry.size * (i < m_bundleIndex ? 1 : i == m_bundleIndex ? current : 0);
        total += entry.size;
        ++i;
    }
    return total > 0 ? done / total : 0;
}

void AssetBundleManager::UnmountAllBundles() {
    StopRoutine(m_downloadCoroutine);
    m_download = nullptr;
    m_bundleIndex = 0;
    m_assetBundles.clear();
    m_isReady = false;
}

void AssetBundleManager::DeleteAllBundles() {
    UnmountAllBundles();
    try {
        DownloadCache::Clear();
        CorvexCore::Log("Cache successfully deleted");
    } catch (const std::filesystem::filesystem_error&) {
        CorvexCore::LogError("Cache is being used");
    }
    BundleList::DeleteStored();
}

// ---- What is in them

std::string AssetBundleManager::FixAssetName(const std::string& assetName) {
    return assetName.find('.') == std::string::npos ? assetName : assetName + ".jpg";
}

std::shared_ptr<const AssetBundle> AssetBundleManager::BundleWith(const std::string& assetName) const {
    auto hasIt = [name = FixAssetName(assetName)](const auto& bundle) { return bundle->Find(name).has_value(); };
    auto found = std::find_if(m_assetBundles.rbegin(), m_assetBundles.rend(), hasIt);
    return found == m_assetBundles.rend() ? nullptr : *found;
}

std::shared_ptr<Texture> AssetBundleManager::Load(const std::string& assetName) const {
    std::shared_ptr<const AssetBundle> bundle = BundleWith(assetName);
    return bundle ? TextureOf(Picture::Decode(*bundle->Find(FixAssetName(assetName)))) : nullptr;
}

void AssetBundleManager::LoadASync(const std::string& assetName, std::function<void(std::shared_ptr<Texture>)> loaded) {
    std::shared_ptr<const AssetBundle> bundle = BundleWith(assetName);
    if (!bundle) {
        loaded(nullptr);
        return;
    }
    StartRoutine([bundle, name = FixAssetName(assetName), loaded = std::move(loaded)]() -> Routine {
        auto decoding = Workers::Run([bundle, name] { return Picture::Decode(*bundle->Find(name)); });
        AWAIT(NextFrame);
        AWAIT(Until([&decoding] { return Workers::IsDone(decoding); }));
        loaded(TextureOf(decoding.get()));
    });
}

}  // namespace gridlane
