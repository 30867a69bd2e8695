/*
 * Decides who asks the player about personalised adverts and when the terms of service have to be
 * shown. The question about adverts goes to the system or to a popup, and the system's answer is
 * passed to the targeted ads helper. The terms are driven by an event: the subscription made when
 * the game is created delivers the server's date, which is compared with the stored one.
 */
#include "features/consent/legal_popups_creation_helper.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "engine/core/while_alive.h"
#include "features/home/popups/targeted_ads_popup.h"
#include "features/home/popups/terms_of_service_popup.h"
#include "foundation/events/event_router.h"
#include "platform/corvex_player_prefs.h"
#include "platform/time/time_utils.h"
#include "ui/framework/screen_collection.h"

namespace gridlane {

DESCRIBED(LegalPopupsCreationHelper)

static const bool s_registered = ModuleTable::Register<LegalPopupsCreationHelper>();

void LegalPopupsCreationHelper::OnGameCreated() {
    m_termsSubscription = EventRouter::Global().Subscribe(this, {GameEventCode::Network_ReceivedTermsOfServiceDate},
                                                          &LegalPopupsCreationHelper::OnReceivedTermsOfServiceDate);
}

void LegalPopupsCreationHelper::ShowTargetAdsPopup() {
    if (AppTrackingAuthorization::IsAppTrackingPermissionRequired()) {
        AskSystemForTrackingPermission();
        return;
    }
    m_screenManager->Open<UITargetedAdsPopup>({}, [](PopupBase&) {
        if (Ref<ScreenCollection> screens = Game::ScreenCollection()) {
            screens->Owner().SetActive(true);
        }
    });
}

void LegalPopupsCreationHelper::AskSystemForTrackingPermission() {
    using Status = AppTrackingAuthorization::Status;
    // The search includes inactive objects, so the component is found even while its object is
    // switched off.
    Ref<AppTrackingAuthorization> system = Scene::Find<AppTrackingAuthorization>(Inactive::Include);
    system->RequestAppTrackingAuthorization(WhileAlive(this, [this](Status status) {
        switch (status) {
            case Status::ATTrackingManagerAuthorizationStatusAuthorized:
                m_targetedAdsHelper->DontLimitDateUse();
                break;
            case Status::ATTrackingManagerAuthorizationStatusRestricted:
            case Status::ATTrackingManagerAuthorizationStatusDenied:
                m_targetedAdsHelper->LimitDataUse();
                break;
            // Without a decision nothing is passed to the helper; the question goes through
            // ShowTargetAdsPopup again, which chooses anew who asks.
            case Status::ATTrackingManagerAuthorizationStatusNotDetermined:
                ShowTargetAdsPopup();
                break;
        }
    }));
}

void LegalPopupsCreationHelper::OnReceivedTermsOfServiceDate(std::string date) {
    std::string never = TimeUtils::BuildJavaScriptTimeString(DateTime::Min());
    // With nothing stored, the text of the earliest possible date stands in, so a real date from
    // the server differs from it. The test is for a difference, not for a later date, so an
    // earlier date opens the popup too.
    if (CorvexPlayerPrefs::GetString("ToSDate", never) != date) {
        // The date is stored by the callback and not on opening, so until that has run the same
        // date opens the popup again. It is captured by value because the callback can outlive
        // this call.
        m_screenManager->Open<UITermsOfServicePopup>({}, nullptr,
                                                     [date] { CorvexPlayerPrefs::SetString("ToSDate", date); });
    }
}

}  // namespace gridlane
