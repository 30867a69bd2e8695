// A hold on an asset that was asked for by name.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>

#include "engine/assets/assets.h"

namespace gridlane {

/// What all handles of one asset share. The asset leaves memory with the last handle.
class HeldAsset {
public:
    HeldAsset(std::type_index type, std::string name);
    ~HeldAsset();
    HeldAsset(const HeldAsset&) = delete;
    HeldAsset& operator=(const HeldAsset&) = delete;

    const std::string& Name() const { return m_name; }
    AssetLoad& Load() const { return *m_load; }
    static int CountHandles(const std::weak_ptr<HeldAsset>& asset);
    /// Calls back when the asset is loaded. `call` may hold the asset itself; while it waits or runs, that hold doesn't
    /// count as a handle.
    void WhenDone(std::function<void()> call);

private:
    std::type_index m_type;
    std::string m_name;
    std::shared_ptr<AssetLoad> m_load;
    int m_waitingCalls = 0;
};

/// Each copy holds the asset by itself, until it is destroyed or Dispose is called. Handles of the same asset are
/// equal; a handle that was disposed equals no other, not even an empty one.
template <class T>
class AssetHandle {
public:
    /// A handle that holds nothing.
    AssetHandle() = default;
    explicit AssetHandle(std::shared_ptr<HeldAsset> asset) : m_asset(std::move(asset)) {}

    void Dispose() { m_isDisposed |= std::exchange(m_asset, nullptr) != nullptr; }
    bool IsValid() const { return m_asset != nullptr; }
    explicit operator bool() const { return IsValid(); }

    std::string AssetName() const { return m_asset ? m_asset->Name() : ""; }
    int ReferenceCount() const { return HeldAsset::CountHandles(m_asset); }
    /// Whether the load has ended; also true when it has failed.
    bool IsDone() const { return m_asset && m_asset->Load().IsDone(); }
    /// The asset; null until it is loaded.
    std::shared_ptr<T> Asset() const { return m_asset ? m_asset->Load().Result<T>() : nullptr; }
    /// Waits until the asset is loaded, and returns it.
    std::shared_ptr<T> ForceComplete() const {
        if (m_asset) {
            m_asset->Load().Finish();
        }
        return Asset();
    }

    /// Calls one of the two functions, once, in a later frame. Either may be missing.
    void WhenDone(std::function<void(const AssetHandle&)> succeeded, std::function<void()> failed) const {
        m_asset->WhenDone([handle = *this, succeeded = std::move(succeeded), failed = std::move(failed)] {
            if (handle.Asset() && succeeded) {
                succeeded(handle);
            } else if (!handle.Asset() && failed) {
                failed();
            }
        });
    }

    friend bool operator==(const AssetHandle& a, const AssetHandle& b) {
        return !a.m_isDisposed && !b.m_isDisposed && a.m_asset == b.m_asset;
    }

private:
    std::shared_ptr<HeldAsset> m_asset;
    bool m_isDisposed = false;
};

}  // namespace gridlane
