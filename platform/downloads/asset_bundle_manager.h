// Pictures that don't come with the game: it asks the server which bundles there are, downloads and opens them one
// after the other, and finds assets in them by name.
#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/view/texture.h"
#include "platform/downloads/bundle_download.h"
#include "platform/downloads/bundle_list.h"

namespace gridlane {

/// The first one that is created does the work. Without one nothing is ever ready.
class AssetBundleManager : public Component {
    DESCRIBE(AssetBundleManager, Component, m_downloadIsOptional)
public:
    using Succeeded = std::function<void()>;
    /// Hears what the connection said, or the address of a bundle. The run ends there; without anybody to hear it, a
    /// bundle that fails is left out.
    using Failed = std::function<void(const std::string& errorOrAddress)>;

    /// Only the list. Once that is known nobody is called.
    static void DownloadBundleInfo(const std::string& hostPath, int dataVersion, Succeeded succeeded, Failed failed);
    /// Closes what is open, and opens all, from the cache where it can.
    static void DownloadAndOpenBundles(const std::string& hostPath, int dataVersion, Succeeded succeeded,
                                       Failed failed);
    static void NotifyWhenReady(Succeeded ready);

    static bool IsReady() { return m_instance && m_instance->m_isReady; }
    /// From 0 to 1.
    static float Progress();
    static bool WaitingForServer() { return !m_instance || m_instance->m_waitingForServer; }
    static bool IsReadyToDownload() { return m_instance && m_instance->m_readyToDownload; }
    static bool IsDownloadRequiredToPlay() { return !m_instance || !m_instance->m_downloadIsOptional; }
    /// In game time; -1 before the first.
    static float LastDownloadFailure() { return m_instance->m_lastDownloadFailed; }
    /// True also while nobody knows which there are.
    static bool AllAssetBundlesCached() { return m_instance && (WaitingForServer() || !InitialDownloadRequired()); }
    static bool InitialDownloadRequired();

    /// Of the same name in several bundles, that in the last one counts. None for what isn't there, or isn't a picture.
    static bool HasAsset(const std::string& assetName) { return BundleWith(assetName) != nullptr; }
    static std::shared_ptr<Texture> Load(const std::string& assetName);
    static void LoadASync(const std::string& assetName, std::function<void(std::shared_ptr<Texture>)> loaded);
    static std::string FixAssetName(const std::string& assetName);
    static bool HasAssetBundlesLoaded() { return m_instance && !m_instance->m_assetBundles.empty(); }

    static void UnmountAllBundles();
    /// From the cache too.
    static void DeleteAllBundles();

protected:
    void OnCreated() override;

private:
    static std::shared_ptr<const AssetBundle> BundleWith(const std::string& assetName);

    void Begin(const std::string& hostPath, int dataVersion, Failed failed);
    Routine FetchBundleList();
    std::string TakeBundleList(const HttpResponse& response);
    Routine LoadAllBundles();
    Routine LoadBundle(BundleList::Entry entry);
    static Routine FetchCrc(std::string address, std::string key);
    std::string AddressOf(const BundleList::Entry& entry) const;
    /// False when nobody hears it.
    bool Fail(const std::string& errorOrAddress);

    static inline Ref<AssetBundleManager> m_instance;

    bool m_downloadIsOptional = true;

    std::string m_hostPath;
    int m_dataVersion = -1;
    Failed m_failedCallback;
    std::vector<Succeeded> m_loadCallbacks;

    bool m_waitingForServer = true;
    bool m_readyToDownload = false;
    std::string m_bundleFolder;  // its address
    BundleList m_bundles;

    Started m_downloadCoroutine;
    size_t m_bundleIndex = 0;
    std::shared_ptr<BundleDownload> m_download;  // of the bundle at that index
    std::vector<std::shared_ptr<const AssetBundle>> m_assetBundles;
    bool m_isReady = false;
    float m_lastDownloadFailed = -1;
};

}  // namespace gridlane
