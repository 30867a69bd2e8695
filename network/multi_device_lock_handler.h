// Ends the game when the player goes on playing on another device.
#pragma once

#include "network/corvex_backend.h"
#include "platform/core/i_localisation_service.h"

namespace gridlane {

/// Lies on the object of the CorvexBackend.
class MultiDeviceLockHandler : public Component, public IInjectable {
    DESCRIBE(MultiDeviceLockHandler, Component, m_localisationService)
protected:
    void OnCreated() override;

private:
    void OnUsedOnAnotherDevice();

    Use<ILocalisationService> m_localisationService;
    Ref<CorvexBackend> m_corvexBackend;
};

}  // namespace gridlane
