// Ends the game when the player continues on another device.
#pragma once

#include "contracts/platform/i_localisation_service.h"
#include "network/corvex_backend.h"

namespace gridlane {

/// It is on the object of the CorvexBackend.
class MultiDeviceLockHandler : public Component, public IInjectable {
    DESCRIBE(MultiDeviceLockHandler, Component, m_localisationService)
protected:
    void OnCreated() override;

private:
    void OnUsedOnAnotherDevice() { StartRoutine(TellAndQuit()); }
    Routine TellAndQuit();

    Use<ILocalisationService> m_localisationService;
    Ref<CorvexBackend> m_corvexBackend;
};

}  // namespace gridlane
