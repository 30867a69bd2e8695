// A hold on an asset that was asked for by name.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>

#include "engine/assets/assets.h"

namespace gridlane {

/// What all handles of one asset share. The asset leaves the memory with the last of them.
class HeldAsset {
public:
    HeldAsset(std::type_index type, std::string name);
    ~HeldAsset();
    HeldAsset(const HeldAsset&) = delete;
    HeldAsset& operator=(const HeldAsset&) = delete;

    const std::string& Name() const { return m_name; }
    AssetLoad& Load() const { return *m_load; }

private:
    std::type_index m_type;
    std::string m_name;
    std::shared_ptr<AssetLoad> m_load;
};

/// Each copy is a hold of its own, which ends with it or with Dispose. Handles of the same asset are equal.
template <class T>
class AssetHandle {
public:
    /// Holds nothing, like one that was disposed.
    AssetHandle() = default;
    explicit AssetHandle(std::shared_ptr<HeldAsset> asset) : m_asset(std::move(asset)) {}

    void Dispose() { m_asset = nullptr; }
    bool IsValid() const { return m_asset != nullptr; }
    explicit operator bool() const { return IsValid(); }

    std::string AssetName() const { return m_asset ? m_asset->Name() : ""; }
    int ReferenceCount() const { return static_cast<int>(m_asset.use_count()); }
    /// Also when the load has failed.
    bool IsDone() const { return m_asset && m_asset->Load().IsDone(); }
    /// None until it is loaded.
    std::shared_ptr<T> Asset() const { return m_asset ? m_asset->Load().Result<T>() : nullptr; }
    /// Waits for it.
    std::shared_ptr<T> ForceComplete() const {
        if (m_asset) {
            m_asset->Load().Finish();
        }
        return Asset();
    }

    /// Calls one of them, once, in a later frame. Either may be missing.
    void WhenDone(std::function<void(const AssetHandle&)> succeeded, std::function<void()> failed) const {
        m_asset->Load().WhenDone([handle = *this, succeeded = std::move(succeeded), failed = std::move(failed)] {
            if (handle.Asset() && succeeded) {
                succeeded(handle);
            } else if (!handle.Asset() && failed) {
                failed();
            }
        });
    }

    friend bool operator==(const AssetHandle& a, const AssetHandle& b) = default;

private:
    std::shared_ptr<HeldAsset> m_asset;
};

}  // namespace gridlane
