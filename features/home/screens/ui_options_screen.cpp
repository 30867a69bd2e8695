/*
 * Runs the options screen. It fills the controls from the services that hold the settings and
 * passes each change on to them at once, so it keeps no copy of a setting itself. OnRefreshContent
 * sets up the whole screen; after that, UpdateCallback looks in each frame for a login that has
 * begun or ended and for new inbox counts. Listeners added in OnWillTransitionIn bring in popup
 * answers and logouts. Popups, dialogs and logins answer later through callbacks, and those
 * callbacks that touch the screen are wrapped in WhileAlive.
 */
#include "features/home/screens/ui_options_screen.h"

#include "contracts/accounts/i_login_service.h"
#include "contracts/accounts/i_social_login_service.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/audio/i_audio_service.h"
#include "contracts/game/game.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/program/desktop.h"
#include "engine/program/program.h"
#include "engine/scene/scene_object.h"
#include "features/accounts/game_utils.h"
#include "features/accounts/social/corvex_social.h"
#include "features/accounts/social/local_accounts.h"
#include "features/consent/consent_manager.h"
#include "features/home/popups/yes_no_popup.h"
#include "platform/audio/play_sound.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"
#include "platform/services/corvex_support.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIOptionsScreen)

void UIOptionsScreen::AwakeCallback() {
    ScreenBase::AwakeCallback();
    // The button is optional; without it, label and icon stay null. Both are searched for among
    // inactive objects too, since SetupAccountButtons may hide the button.
    if (m_socialButton) {
        m_socialButtonLabel = m_socialButton->Owner().FindBelow<Label>(Inactive::Include);
        Ref<SceneObject> icon = m_socialButton->Owner().FindDescendant("Icon", Inactive::Include);
        m_socialButtonIcon = icon ? icon->Find<Image>() : nullptr;
    }
}

void UIOptionsScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    UIUtils::SetText(m_versionLabel, GameUtils::GetVersionText());
    // The switch shows whether the volume is above 0, so 0.3 counts as on. It is set silently,
    // since OnToggleMusic would play a click and start or stop the music.
    if (m_toggleMusic) {
        m_toggleMusic->SetOnSilently(m_audioService->MusicVol() > 0);
    }
    if (m_toggleSFX) {
        m_toggleSFX->SetOnSilently(m_audioService->SfxVol() > 0);
    }
    SetupAccountButtons();
    SetupPrivacy();
    UIUtils::SetGameObjectActive(m_campaignInboxButton, m_helpshiftCampaignsEnabled);
    UpdateCampaignNotificationPip();
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
}

void UIOptionsScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Popup_Yes}, &UIOptionsScreen::OnPopupYes);
    Listen({UIEventCode::Popup_Closed}, &UIOptionsScreen::OnPopupClosed);
    Listen({UIEventCode::CampaignInboxCountUpdated}, &UIOptionsScreen::OnCampaignInboxCountUpdated);
    // Paired with the Remove in OnWillTransitionOut. Without that, each visit would add the
    // handler once more.
    CorvexSocial::NetworkLogOut.Add(this, &UIOptionsScreen::SetupDynamicSocialButton);
    if (m_panelScrollRect) {
        m_panelScrollRect->SetVerticalPosition(1);
    }
}

void UIOptionsScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    CorvexSocial::NetworkLogOut.Remove(this);
}

void UIOptionsScreen::UpdateCallback() {
    ScreenBase::UpdateCallback();
    // The flag is the opposite of waiting, so the two are equal only after a login has begun or
    // ended. When one begins, the flag is still true and waiting is true too: the buttons are set
    // up again, the flag turns false, and the next frame finds the two different.
    if (m_bEnableSocialButton == m_socialLoginService->IsWaitingForSocialLogin()) {
        SetupAccountButtons();
    }
    // Reading the flag also clears it, so several count updates between two frames lead to one
    // refresh.
    if (std::exchange(m_bUpdateCampaignMessageCount, false)) {
        UpdateCampaignNotificationPip();
    }
}

// ---- Switches

void UIOptionsScreen::OnToggleMusic(bool state) {
    PlaySound(SoundClipName::ButtonForward);
    // `>` binds tighter than `!=`, so the switch is compared with "volume above 0". The volume
    // changes only if they differ: switched on at 0.4 it stays 0.4, switched on at 0 it becomes 1.
    if (state != m_audioService->MusicVol() > 0) {
        Route(AudioEventCode::Set_Music_Volume, state ? 1.0f : 0.0f);
    }
    // Sent even if the volume already agreed with the switch.
    Route(EnumValue(state ? AudioEventCode::Play_Music : AudioEventCode::Stop_Music),
          ToText(MusicClipName::FrontendMusic));
}

void UIOptionsScreen::OnToggleSFX(bool state) {
    if (state != m_audioService->SfxVol() > 0) {
        Route(AudioEventCode::Set_SFX_Volume, state ? 1.0f : 0.0f);
    }
    PlaySound(SoundClipName::ButtonForward);  // only heard if the sounds are on now
}

void UIOptionsScreen::OnToggleTargetedAds(bool state) {
    if (state) {
        m_targetedAdsHelper->DontLimitDateUse();
    } else {
        m_targetedAdsHelper->LimitDataUse();
    }
}

void UIOptionsScreen::OnToggle60FPS(bool isActive) {
    // If the frame rate already fits the switch, nothing happens and no popup opens. With a target
    // of 30, for example, only switching on gets past this test.
    if (isActive == (Program::TargetFrameRate() == 60)) {
        return;
    }
    Game::SetHighFPSMode(isActive);
    if (isActive) {
        // The mode is already set at this point, so the popup informs and its answer isn't waited
        // for. Passing `this` makes the screen the popup's controller, whose RefreshUI supplies
        // the texts.
        m_screenManager->OpenPopup("ConfirmationPopup", this);
    }
}

void UIOptionsScreen::RefreshUI(UIYesNoPopup& popup) {
    popup.SetDescriptionText(m_localisationService->Localise("POPUP_HIGH_FPS_CONFIRMATION"));
    popup.SetYesButtonText(m_localisationService->Localise("BUTTON_OK"));
}

// ---- Accounts

bool UIOptionsScreen::IsLinked(ESocialProvider provider) const {
    // Being logged in at the provider isn't enough. The player's login must be associated with it
    // too, or the button is still offered.
    return CorvexSocial::Get()->IsLoggedIn(provider) && m_loginService->IsAssociated(provider);
}

void UIOptionsScreen::SetupDynamicSocialButton() {
    bool isLoggedIn = CorvexSocial::Get()->IsLoggedIn(ESocialProvider::k_eGooglePlayGameServices);
    UIUtils::SetText(m_socialButtonLabel,
                     m_localisationService->Localise(isLoggedIn ? "BUTTON_ACHIEVEMENTS" : "BUTTON_GOOGLEPLAY"));
    UIUtils::SetSprite(m_socialButtonIcon, isLoggedIn ? m_googlePlayAchievementsSprite : m_googlePlayControllerSprite);
}

/// Only one account can be linked at a time. Meanwhile the buttons are all grey, because a tap would do nothing. Nor
/// would it at a provider where nobody on this device has an account, so that one isn't offered.
void UIOptionsScreen::SetupAccountButtons() {
    m_bEnableSocialButton = !m_socialLoginService->IsWaitingForSocialLogin();
    for (const OptionalRef<Button>& button : {m_socialButton, m_facebookLoginButton, m_appleSignInButton}) {
        UIUtils::SetButtonInteractable(button, m_bEnableSocialButton);
    }
    SetupDynamicSocialButton();
    const LocalAccounts& accounts = LocalAccounts::Current();
    // Unlike the other two, this button stays after the login, because a tap then opens the
    // achievements.
    UIUtils::SetGameObjectActive(m_socialButton, !accounts.playGames.people.empty());
    UIUtils::SetGameObjectActive(m_facebookLoginButton,
                                 !accounts.facebook.people.empty() && !IsLinked(ESocialProvider::k_eFacebook));
    // For Apple the local accounts aren't consulted; the platform check takes their place.
    bool offersApple = CorvexCore::IsIOSAndOverMinAppleSigninVersion() && !IsLinked(ESocialProvider::k_eApple);
    UIUtils::SetGameObjectActive(m_appleSignInButton, offersApple);
}

void UIOptionsScreen::OnSocialClicked() {
    PlaySound(SoundClipName::ButtonForward);
    constexpr ESocialProvider kPlayGames = ESocialProvider::k_eGooglePlayGameServices;
    if (CorvexSocial::Get()->IsLoggedIn(kPlayGames)) {
        CorvexSocial::Get()->ShowNativeAchievementsUI(ESocialProvider::k_eAll);
        return;
    }
    // The callbacks capture nothing, so they can store the result even if the screen has gone by
    // then.
    m_socialLoginService->LoginToSocialProvider(
        kPlayGames, true, [] { CorvexPlayerPrefs::SetInt("SocialEnabled", 1); },
        [] { CorvexPlayerPrefs::SetInt("SocialEnabled", 0); });
}

void UIOptionsScreen::OnFacebookLoginButtonClicked() {
    PlaySound(SoundClipName::ButtonForward);
    // Reported before the login starts, so attempts that fail count too. The login gets no
    // callbacks: UpdateCallback notices the end of the wait and sets up the buttons again.
    Route(AnalyticsEventCode::Flow_FacebookLogin, "OptionsScreen");
    m_socialLoginService->LoginToSocialProvider(ESocialProvider::k_eFacebook, true, nullptr, nullptr);
}

void UIOptionsScreen::OnAppleSignInButtonClicked() {
    PlaySound(SoundClipName::ButtonForward);
    Route(AnalyticsEventCode::Flow_AppleLogin, "OptionsScreen");
    m_socialLoginService->LoginToSocialProvider(ESocialProvider::k_eApple, true, nullptr, nullptr);
}

// ---- Privacy

void UIOptionsScreen::SetupPrivacy() {
    Ref<ConsentManager> consent = ConsentManager::Get();
    ConsentRegion region = consent->GetConsentRegion();
    const AgeRestrictions& age = consent->GetAgeRestrictions();
    UIUtils::SetGameObjectActive(
        m_targetedAdsToggleBehaviour,
        !AppTrackingAuthorization::IsAppTrackingPermissionRequired() && region == ConsentRegion::ROW);
    UIUtils::SetGameObjectActive(m_under16PrivacyText, region == ConsentRegion::UK && !age.CanConsentToAnyTracking);
    // This text and the one above don't exclude each other. In the UK, a player who can't consent
    // to any tracking gets both; in ROW neither is shown.
    UIUtils::SetGameObjectActive(m_privacyText, region != ConsentRegion::ROW);
    UIUtils::SetGameObjectActive(m_cmpButton, consent->CanResurfaceCMP() && age.CanConsentToCmp);
    UIUtils::SetGameObjectActive(m_attButton, false);
}

void UIOptionsScreen::OnCMPButtonClicked() {
    // The dialog can outlast the screen, hence WhileAlive.
    ConsentManager::Get()->DisplayCMPDialog(WhileAlive(this, &UIOptionsScreen::OnCMPDialogCompleted), true);
}

void UIOptionsScreen::OnCMPDialogCompleted(bool hasChanged) {
    // The popup appears only after a change, but the analytics below don't depend on it.
    if (hasChanged) {
        m_screenManager->OpenPopup("ConfirmationPopup",
                                   m_localisationService->Localise("CMP_CHANGE_SETTINGS_CONFIRMATION"),
                                   [ok = m_localisationService->Localise("BUTTON_OK")](PopupBase& popup) {
                                       // The cast is to a reference, so it throws if the popup is
                                       // of another class. The text was localised beforehand and
                                       // captured, so nothing is needed from the screen here.
                                       dynamic_cast<UIYesNoPopup&>(popup).SetYesButtonText(ok);
                                   });
    }
    if (const auto& analytic = ConsentManager::Get()->CmpFlowAnalyticHandler()) {
        analytic->SetSource(ConsentPopupTriggerSource::Settings);
        m_analyticsService->SendAnalytic(*analytic);
    }
}

void UIOptionsScreen::OnAttButtonClicked() {
    UIUtils::SetGameObjectActive(m_attButton, false);
    // Captures the analytics service and not `this`, so the report doesn't depend on the screen
    // still being there.
    ConsentManager::Get()->StartDisplayATTRoutine([analytics = m_analyticsService] {
        if (const auto& analytic = ConsentManager::Get()->AttFlowAnalyticsHandler()) {
            analytic->SetSource(ConsentPopupTriggerSource::Settings);
            analytics->SendAnalytic(*analytic);
        }
    });
}

// ---- The saved game

void UIOptionsScreen::OnDeleteSaveClicked() {
    // The popup is remembered as soon as the callback receives it, because OnPopupYes and
    // OnPopupClosed must tell it from other popups.
    m_screenManager->Open<UIYesNoPopup>(
        m_localisationService->Localise("POPUP_DELETE_SAVE_CONFIRMATION"),
        WhileAlive(this, [this](UIYesNoPopup& popup) { m_confirmDeleteSavePopup = popup; }));
}

void UIOptionsScreen::OnPopupYes(PopupBase& popup) {
    // The event isn't tied to one popup; the frame rate popup has a Yes button too. Only the
    // remembered popup may delete the save, and while none is remembered the null reference
    // matches no popup.
    if (m_confirmDeleteSavePopup == &popup) {
        CorvexSocial::Get()->ForgetPlayer();
        m_saveGameDeletionService->DeleteSaveGame(true);
    }
}

void UIOptionsScreen::OnPopupClosed(PopupBase& popup) {
    // If another popup closes, the reference must stay, or a later Yes to the deletion would be
    // ignored.
    if (m_confirmDeleteSavePopup == &popup) {
        m_confirmDeleteSavePopup = nullptr;
    }
}

// ---- Pages

void UIOptionsScreen::OpenPage(const std::string& address) {
    PlaySound(SoundClipName::ButtonForward);
    // With an empty address the button still clicks, but opens nothing.
    if (!address.empty()) {
        Desktop::Open(address);
    }
}

void UIOptionsScreen::OnHelpAndSupportClicked() {
    PlaySound(SoundClipName::ButtonForward);
    CorvexSupport::Get()->ShowFAQ();
}

void UIOptionsScreen::UpdateCampaignNotificationPip() {
    UIUtils::SetGameObjectActive(m_inboxNotificationImg, false);
}

}  // namespace gridlane
