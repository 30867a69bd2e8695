#include "platform/downloads/bundle_list.h"

#include "contracts/game/game.h"
#include "engine/core/format.h"
#include "foundation/text/compare.h"
#include "foundation/text/parse.h"
#include "foundation/text/split.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {

namespace {

constexpr char kNamesKey[] = "BundleNames";
constexpr char kVersionsKey[] = "BundleVersions";
constexpr float kSmallestSize = 10'000'000;

bool IsHD(const std::string& name) {
    return ContainsIgnoreCase(name, "_hd");
}

float WeightOf(float size) {
    if (size < kSmallestSize) {
        CorvexCore::LogWarning(
            Format("The bundle size seems to small! Assuming it is 10 MB instead of: {0} bytes", size));
    }
    return std::max(size, kSmallestSize);
}

}  // namespace

std::string BundleList::Entry::VariantName() const {
    return Game::IsLowPowerDevice() || IsHD(name) ? name : name + "_hd";
}

std::string BundleList::Entry::CrcKey() const {
    return fmt::format("CRC_{}_{}", VariantName(), version);
}

BundleList BundleList::Stored() {
    std::vector<std::string> versions = Split(CorvexPlayerPrefs::GetString(kVersionsKey, ""), ',');
    BundleList list;
    for (std::string& name : Split(CorvexPlayerPrefs::GetString(kNamesKey, ""), ',')) {
        size_t i = list.m_entries.size();
        list.m_entries.push_back({std::move(name), i < versions.size() ? Parse<int32_t>(versions[i]).value_or(0) : 0});
    }
    return list;
}

void BundleList::DeleteStored() {
    for (const Entry& entry : Stored().m_entries) {
        CorvexPlayerPrefs::DeleteKey(entry.CrcKey());
    }
    CorvexPlayerPrefs::DeleteKey(kNamesKey);
}

void BundleList::Store() const {
    std::string names;
    std::string versions;
    for (const Entry& entry : m_entries) {
        const char* comma = &entry == &m_entries.front() ? "" : ",";
        names += comma + entry.name;
        versions += comma + std::to_string(entry.version);
    }
    CorvexPlayerPrefs::SetString(kNamesKey, names);
    CorvexPlayerPrefs::SetString(kVersionsKey, versions);
}

void BundleList::Merge(const BundleUpdate& update) {
    bool hasVariants = std::ranges::any_of(update.bundles, &IsHD);
    for (size_t i = 0; i < update.bundles.size(); ++i) {
        const std::string& name = update.bundles[i];
        if ((hasVariants && IsHD(name) == Game::IsLowPowerDevice()) || name.find(".manifest") != std::string::npos) {
            continue;
        }
        int version = i < update.versions.size() ? update.versions[i] : 0;
        if (auto known = std::ranges::find(m_entries, name, &Entry::name); known == m_entries.end()) {
            m_entries.push_back({name, version, WeightOf(i < update.bundleSizes.size() ? update.bundleSizes[i] : 0)});
        } else if (version > 0 && version != known->version) {
            CorvexPlayerPrefs::DeleteKey(known->CrcKey());
            known->version = version;
        }
    }
}

void BundleList::DropUnlisted(const BundleUpdate& update, const std::function<bool(const Entry&)>& isCached) {
    std::erase_if(m_entries, [&](const Entry& entry) {
        bool isGone = std::ranges::count(update.bundles, entry.name) == 0 && !isCached(entry);
        if (isGone) {
            CorvexPlayerPrefs::DeleteKey(entry.CrcKey());
        }
        return isGone;
    });
}

}  // namespace gridlane
