// Pictures that are downloaded after the game is installed. It asks the server which bundles there are, downloads and
// opens them one after the other, and finds assets in them by name.
#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/view/texture.h"
#include "platform/downloads/bundle_download.h"
#include "platform/downloads/bundle_list.h"

namespace gridlane {

class AssetBundleManager : public Component {
    DESCRIBE(AssetBundleManager, Component, m_downloadIsOptional)
public:
    using Succeeded = std::function<void()>;
    /// Gets the connection's error, or the address of the bundle that failed. The download ends there. Without such a
    /// callback, a bundle that fails is left out.
    using Failed = std::function<void(const std::string& errorOrAddress)>;

    /// Downloads only the list of bundles. Once the list is known it does nothing, and neither function is called.
    void DownloadBundleInfo(const std::string& hostPath, int dataVersion, Succeeded succeeded, Failed failed);
    /// Closes the bundles that are open, and then opens all, from the cache where possible.
    void DownloadAndOpenBundles(const std::string& hostPath, int dataVersion, Succeeded succeeded, Failed failed);
    void NotifyWhenReady(Succeeded ready);

    bool IsReady() const { return m_isReady; }
    /// The progress of the download, from 0 to 1.
    float Progress() const;
    bool WaitingForServer() const { return m_waitingForServer; }
    bool IsReadyToDownload() const { return m_readyToDownload; }
    bool IsDownloadRequiredToPlay() const { return !m_downloadIsOptional; }
    /// When the last download failed, in game time; -1 if none has.
    float LastDownloadFailure() const { return m_lastDownloadFailed; }
    /// Whether all bundles are in the cache. Also true as long as the list isn't known.
    bool AllAssetBundlesCached() const { return m_waitingForServer || !InitialDownloadRequired(); }
    bool InitialDownloadRequired() const;

    /// Finds a picture in the bundles; if several have the name, the last bundle counts. Null for a name that isn't
    /// there or isn't a picture.
    bool HasAsset(const std::string& assetName) const { return BundleWith(assetName) != nullptr; }
    std::shared_ptr<Texture> Load(const std::string& assetName) const;
    void LoadASync(const std::string& assetName, std::function<void(std::shared_ptr<Texture>)> loaded);
    static std::string FixAssetName(const std::string& assetName);
    bool HasAssetBundlesLoaded() const { return !m_assetBundles.empty(); }

    void UnmountAllBundles();
    /// Closes all bundles, and deletes them from the cache.
    void DeleteAllBundles();

private:
    std::shared_ptr<const AssetBundle> BundleWith(const std::string& assetName) const;

    void Begin(const std::string& hostPath, int dataVersion, Failed failed);
    Routine FetchBundleList();
    std::string TakeBundleList(const HttpResponse& response);
    void ForgetOldBundles(const BundleUpdate& update);
    Routine LoadAllBundles();
    Routine LoadBundle(BundleList::Entry entry);
    static Routine FetchCrc(std::string address, std::string key);
    std::string AddressOf(const BundleList::Entry& entry) const;
    /// Reports a failure; returns false when there is nobody to report it to.
    bool Fail(const std::string& errorOrAddress);

    bool m_downloadIsOptional = true;

    std::string m_hostPath;
    int m_dataVersion = -1;
    Failed m_failedCallback;
    std::vector<Succeeded> m_loadCallbacks;

    bool m_waitingForServer = true;
    bool m_readyToDownload = false;
    std::string m_bundleFolder;  // the folder's web address
    BundleList m_bundles;

    Started m_downloadCoroutine;
    size_t m_bundleIndex = 0;
    std::shared_ptr<BundleDownload> m_download;  // the bundle that is being downloaded
    std::vector<std::shared_ptr<const AssetBundle>> m_assetBundles;
    bool m_isReady = false;
    float m_lastDownloadFailed = -1;
};

}  // namespace gridlane
