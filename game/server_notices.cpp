/*
 * Turns signals of the backend into popups and dialogs. OnGameCreated subscribes to four of them:
 * a disabled endpoint, an unsupported region, the date on which a region ends, and a return to a
 * copy of the saved games. Most handlers open their message at once, but TellOfCopy runs as a
 * routine, since it may have to wait for another dialog. Telling of a disabled endpoint ends with
 * a reset of the game.
 */
#include "game/server_notices.h"

#include "contracts/game/module_table.h"
#include "contracts/ui/popup_until_gone.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "features/accounts/game_utils.h"
#include "features/home/popups/unsupported_region_popup.h"
#include "game/server_clock.h"
#include "network/corvex_backend.h"
#include "platform/languages/localisation.h"
#include "platform/system_dialog.h"
#include "platform/time/time_utils.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

DESCRIBED(ServerNotices)

static const bool s_registered = ModuleTable::Register<ServerNotices>();

void ServerNotices::OnGameCreated() {
    Ref<CorvexBackend> backend = CorvexBackend::Get();
    backend->EndpointDisabled.Add(this, &ServerNotices::OnEndpointDisabled);
    backend->RegionUnsupported.Add(this, &ServerNotices::OnRegionUnsupported);
    backend->RegionSunsetDateReceived.Add(this, &ServerNotices::OnRegionSunsetDateReceived);
    // TellOfCopy is static and runs on the backend, so it needs nothing from this object once it
    // has started.
    backend->WentBackToCopy.Add(this, [backend] { backend->StartRoutine(TellOfCopy()); });
}

Routine ServerNotices::TellOfCopy() {
    AWAIT(Until([] { return !SystemDialog::IsOpen(); }));  // otherwise this one would be dropped
    SystemDialog::ShowSystemDialog(Localisation::Localise("SAVED_GAME_RESTORED_TITLE"),
                                   Localisation::Localise("SAVED_GAME_RESTORED"), Localisation::Localise("BUTTON_OK"),
                                   "", nullptr);
}

void ServerNotices::OnEndpointDisabled() {
    // Several requests can meet a disabled endpoint in a row. The flag lets the first one open the
    // popup and holds the others back until OnToldOfEndpoint clears it.
    if (!std::exchange(m_isTellingOfEndpoint, true)) {
        OpenPopupUntilGone("MessagePopup", Localisation::Localise("SERVER_KILLSWITCH_ENDPOINT_DISABLED"),
                           WhileAlive(this, &ServerNotices::OnToldOfEndpoint), IfAlreadyOpen::Insist);
    }
}

/// The game is reset because it may have gone on as if the server had made the change.
void ServerNotices::OnToldOfEndpoint() {
    m_isTellingOfEndpoint = false;
    GameUtils::ResetGame(*m_networkSync, *m_screenManager);
}

void ServerNotices::OnRegionUnsupported() {
    // There is no end date to show here, so the popup gets the present local time.
    m_screenManager->Open<UIUnsupportedRegionPopup>(
        std::make_shared<UnsupportedRegionPopupController>(true, Clock::LocalNow(), m_localisationService));
}

void ServerNotices::OnRegionSunsetDateReceived() {
    constexpr double kDaysOfWarning = 14;
    // Relies on the backend having stored the date before it raises the signal, as value() needs
    // one to be there.
    DateTime sunset = CorvexBackend::Get()->RegionWillSunsetAt().value();
    // The date comes with the login, but the server's time only with later answers.
    DateTime now = m_serverClock->HasServerDateTime() ? m_serverClock->GetServerDateTime() : Clock::UtcNow();
    // An end 14 days ahead is announced, one 14.5 days ahead isn't yet. A date already past gives
    // a negative number and is announced too.
    if (sunset != TimeUtils::INVALID_DATETIME && (sunset - now).TotalDays() <= kDaysOfWarning) {
        m_screenManager->Open<UIUnsupportedRegionPopup>(
            std::make_shared<UnsupportedRegionPopupController>(false, sunset, m_localisationService));
    }
}

}  // namespace gridlane
