/*
 * Counts the handles of a shared asset without those that waiting callbacks hold, and gives up its
 * load when the last hold ends.
 */
#include "platform/assets/asset_handle.h"

namespace gridlane {

HeldAsset::HeldAsset(std::type_index type, std::string name)
    : m_type(type), m_name(std::move(name)), m_load(Assets::LoadAny(type, m_name)) {}

int HeldAsset::CountHandles(const std::weak_ptr<HeldAsset>& asset) {
    // The count is read before lock() adds a temporary hold. Three holds with one waiting call
    // make two handles.
    auto holds = static_cast<int>(asset.use_count());
    return holds > 0 ? holds - asset.lock()->m_waitingCalls : 0;
}

void HeldAsset::WhenDone(std::function<void()> call) {
    ++m_waitingCalls;
    m_load->WhenDone([this, call = std::move(call)]() mutable {
        std::function<void()> holding = std::exchange(call, nullptr);
        // Destroyed before `holding`, also after an exception, so the counter goes down while the
        // callback's hold still keeps this object alive.
        std::shared_ptr<void> atTheEnd(nullptr, [this](void*) { --m_waitingCalls; });
        holding();
    });
}

HeldAsset::~HeldAsset() {
    m_load = nullptr;
    Assets::ReleaseUnused(m_type, m_name);
}

}  // namespace gridlane
