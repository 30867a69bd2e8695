/*
 * Keeps the providers by Id, and asks those of a mask until one says yes.
 */
#include "spare/platform/corvex_broadcast.h"

namespace gridlane {

DESCRIBED(CorvexBroadcast)

void CorvexBroadcast::Register(std::shared_ptr<Provider> provider) {
    if (provider && provider->IsActive()) {
        // Stored before OnCreated runs; a second provider with the same Id replaces the first.
        m_broadcastProviders[provider->Id()] = provider;
        provider->OnCreated();
    }
}

bool CorvexBroadcast::Any(Mask mask, bool (Provider::*question)() const) const {
    return std::ranges::any_of(m_broadcastProviders, [&](const auto& entry) {
        return HasAny(mask, entry.first) && (*entry.second.*question)();
    });
}

}  // namespace gridlane
