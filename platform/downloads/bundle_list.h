// The list of the bundles that can be downloaded.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/members.h"

namespace gridlane {

/// The server's answer to a request for updates. A bundle lies at url + path + "/" + its name, its CRC in a file beside
/// it that ends with ".manifest".
struct BundleUpdate {
    static constexpr const char* kPath = "api/game/update";

    std::string url{};  // empty: the server that was asked
    std::string path{};
    std::vector<std::string> bundles{};
    std::vector<float> bundleSizes{};  // in bytes
    std::vector<int> versions{};
    MEMBERS(BundleUpdate, url, path, bundles, bundleSizes, versions)
};

/// All bundles that this device has ever been told of, in the order of their download. It is kept with the settings.
class BundleList {
public:
    struct Entry {
        std::string name;
        int version = 0;
        float size = 0.01f;  // its share of the progress: one that was known before hardly counts

        /// The bundle's name in the variant for this device: all but weak devices take the sharper pictures, "_hd".
        std::string VariantName() const;
        std::string CrcKey() const;
    };

    static BundleList Stored();
    /// Deletes the stored list, with the CRCs of its bundles.
    static void DeleteStored();
    void Store() const;

    /// Adds new bundles and newer versions. Where there are variants, only this device's are taken.
    void Merge(const BundleUpdate& update);
    /// Forgets bundles that the server no longer lists and that can't be opened from the cache either.
    void DropUnlisted(const BundleUpdate& update, const std::function<bool(const Entry&)>& isCached);
    const std::vector<Entry>& Entries() const { return m_entries; }

private:
    std::vector<Entry> m_entries;
};

}  // namespace gridlane
