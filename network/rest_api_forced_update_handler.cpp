/*
 * Listens for the backend's signal that the server refuses this version of the game, and answers
 * it with a dialog that leads to the store and then quits. Several requests may be refused in one
 * run, so a flag lets the first signal alone start the routine of the dialog.
 */
#include "network/rest_api_forced_update_handler.h"

#include "engine/program/desktop.h"
#include "engine/program/program.h"
#include "foundation/log/debug_utils.h"
#include "platform/languages/localisation.h"
#include "platform/system_dialog.h"

namespace gridlane {

DESCRIBED(RestApiForcedUpdateHandler)

void RestApiForcedUpdateHandler::OnCreated() {
    m_corvexBackend = Owner().Find<CorvexBackend>();
    m_corvexBackend->UpgradeRequired.Add(this, &RestApiForcedUpdateHandler::OnUpgradeRequiredResponseReceived);
}

void RestApiForcedUpdateHandler::OnUpgradeRequiredResponseReceived() {
    DebugUtils::LogError(
        this, "CorvexBackend API call responded with error code signifying that a client upgrade is required.");
    // exchange sets the flag and returns its old value: the first signal gets false and starts the
    // routine, later ones get true and are only logged.
    if (!std::exchange(m_shownUpdateRequireDialog, true)) {
        StartRoutine(ShowUpgradeRequiredDialog());
    }
}

Routine RestApiForcedUpdateHandler::ShowUpgradeRequiredDialog() {
    AWAIT(Until([] { return !SystemDialog::IsOpen(); }));  // otherwise this one would be dropped
    SystemDialog::ShowSystemDialog(Localisation::Localise("SYSTEM_APP_UPGRADE_REQUIRED_TITLE"),
                                   Localisation::Localise("SYSTEM_APP_UPGRADE_REQUIRED_MESSAGE"),
                                   Localisation::Localise("BUTTON_GO_TO_PLAY_STORE"), "", [address = storePage](bool) {
                                       // The argument isn't looked at, so however the dialog is
                                       // answered, the store opens and the game ends.
                                       Desktop::Open(address);
                                       Program::Quit();  // the server doesn't accept this version any more
                                   });
}

}  // namespace gridlane
