/*
 * Waits for the CorvexBackend on the same object to signal use on another device. The signal
 * starts a routine that lets an open system dialog finish, reports an analytics event and then
 * shows a message, whose callback quits the game.
 */
#include "network/multi_device_lock_handler.h"

#include "contracts/analytics/analytics_event_code.h"
#include "engine/program/program.h"
#include "foundation/events/event_router.h"
#include "platform/system_dialog.h"

namespace gridlane {

DESCRIBED(MultiDeviceLockHandler)

void MultiDeviceLockHandler::OnCreated() {
    m_corvexBackend = Owner().Find<CorvexBackend>();
    m_corvexBackend->UsedOnAnotherDevice.Add(this, &MultiDeviceLockHandler::OnUsedOnAnotherDevice);
}

Routine MultiDeviceLockHandler::TellAndQuit() {
    AWAIT(Until([] { return !SystemDialog::IsOpen(); }));  // otherwise this one would be dropped
    Route(AnalyticsEventCode::Generic_Event, "Multi.Device.Popup.Fired");
    // The callback ignores its argument, so the game quits whichever way the dialog is answered.
    SystemDialog::ShowSystemDialog(m_localisationService->Localise("MULTI_DEVICE_ERROR_TITLE"),
                                   m_localisationService->Localise("MULTI_DEVICE_ERROR"),
                                   m_localisationService->Localise("BUTTON_OK"), "", [](bool) { Program::Quit(); });
}

}  // namespace gridlane
