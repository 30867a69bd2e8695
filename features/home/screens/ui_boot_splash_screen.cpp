/*
 * Leads the player from the splash picture to the home screen. One routine, Attend, fades the
 * pictures in, waits for the login, the boot sync and the advert decision, prepares the home
 * screen and then shows the buttons; m_awaited notes which stage it has reached. After a failure,
 * the answers to the dialogs start a new attempt and replace the routine by
 * Begin(Awaited::Server), which leaves out the fade. A sign-in from the buttons runs beside
 * Attend, and the state of the boot sync decides which of the two shows the buttons again.
 */
#include "features/home/screens/ui_boot_splash_screen.h"

#include "contracts/accounts/i_login_service.h"
#include "contracts/accounts/i_social_login_service.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/audio/i_audio_service.h"
#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/game.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "engine/program/desktop.h"
#include "engine/program/program.h"
#include "engine/scene/scene_object.h"
#include "features/accounts/game_utils.h"
#include "features/accounts/login_manager.h"
#include "features/accounts/new_player.h"
#include "features/accounts/social/corvex_social.h"
#include "features/home/screens/ui_home_screen.h"
#include "foundation/maths/curve_utils.h"
#include "platform/assets/i_asset_management_service.h"
#include "platform/audio/play_sound.h"
#include "platform/boot_log.h"
#include "platform/languages/localisation.h"
#include "platform/phone.h"
#include "platform/services/corvex_support.h"
#include "platform/system_dialog.h"
#include "ui/widgets/screen_images.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIBootSplashScreen)

void UIBootSplashScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    UIUtils::SetGameObjectActive(m_buttonsRoot, false);
    UIUtils::SetText(m_versionLabel, GameUtils::GetVersionText());
    m_logoImageText = m_logoImage ? m_logoImage->Owner().FindBelow<Label>(Inactive::Include) : nullptr;
    // A refresh in the middle of the fade or of the wait for the server leaves the running routine
    // alone. It starts over only if the buttons were already offered or no routine runs, as after
    // OnHasTransitionedOut.
    if (m_awaited == Awaited::Player || !m_attending.IsRunning()) {
        Begin(Awaited::Pictures);
    }
    if (m_prevScreen) {
        m_screenManager->GetScreenImages()->ClearCachedImagesForFlags(ScreenImageFlags::None, false, false);
    }
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
    if (m_audioService->MusicVol() > 0) {
        Route(AudioEventCode::Play_Music, ToText(MusicClipName::FrontendMusic));
    }
}

/// A later login is no reason to come back: whoever wants this screen for it shows it.
void UIBootSplashScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    StopRoutine(m_attending);
}

// ---- What the start waits for

void UIBootSplashScreen::Begin(Awaited first) {
    // Two routines at once would both show dialogs and buttons, so the old one has to end first.
    StopRoutine(m_attending);
    m_attending = StartRoutine(Attend(first));
}

/// Runs as long as this screen is shown, because another player may log in behind it, and nobody may go on with the
/// last player's state.
Routine UIBootSplashScreen::Attend(Awaited first) {
    m_awaited = first;
    if (first == Awaited::Pictures) {
        AWAIT(RevealImages());
    }
    const INetworkSyncService& sync = *m_networkSyncService;
    for (;;) {
        // Every round begins here, also when another login starts later. The buttons are hidden at
        // once, so that nobody starts the game during the new login.
        m_awaited = Awaited::Server;
        UIUtils::SetGameObjectActive(m_buttonsRoot, false);
        AWAIT(WaitForLoginAndSync());
        // Without this wait, the start could go on while the question about adverts is still open.
        AWAIT(Until([this] { return GameUtils::HasPlayerMadeTargetedAdsDecision(*m_targetedAdsHelper); }));
        if (sync.HasLoginFailed() || sync.HasBootSyncFailed()) {
            AWAIT(Seconds(kDialogDelay));
            AWAIT(Until([] { return !SystemDialog::IsOpen(); }));  // otherwise our dialog would be dropped
            TellOfFailure();
        } else if (!sync.IsUpgradeRequired()) {  // of that, the login has told the player
            AWAIT(GetReady());
            m_awaited = Awaited::Player;
        }
        // After a failure or a required upgrade, m_awaited is still Server, so only a new attempt
        // ends this wait; the missing sync alone would bring up the same dialog again and again.
        // Once the player is awaited, a sync that no longer counts as succeeded ends it too, which
        // catches an attempt that began and failed between two frames.
        AWAIT(Until([this, &sync] {
            return IsWaitingForServer() || (m_awaited == Awaited::Player && !sync.HasBootSyncSucceeded());
        }));
    }
}

Routine UIBootSplashScreen::RevealImages() {
    SetImagesAlpha(0);
    double start = Clock::RealTime();
    bool mayLoadAhead = !m_prevScreen;
    for (float share = 0; share < 1;) {
        // At least one frame passes before the first step, with the pictures still invisible.
        AWAIT(NextFrame);
        // Meanwhile it loads the pictures of the home screen, so that the button appears sooner.
        if (m_networkSyncService->HasBootSyncSucceeded() && m_screenManager->Has<UIHomeScreen>() &&
            std::exchange(mayLoadAhead, false)) {
            m_screenManager->Get<UIHomeScreen>()->DoPrewarm();
        }
        // The fade takes one second of real time, whatever the frame rate: after 0.25 seconds the
        // share is 0.25, and after 1.3 it is held at 1, which ends the loop. Time spent on loading
        // counts as well, so the fade may jump but doesn't get longer.
        share = std::min(static_cast<float>(Clock::RealTime() - start), 1.0f);
        SetImagesAlpha(CurveUtils::SineInOut(share));
    }
    if (m_prevScreen) {
        Assets::ReleaseUnused();
    }
}

void UIBootSplashScreen::SetImagesAlpha(float alpha) {
    UIUtils::SetRawImageAlpha(m_splashImage, alpha);
    UIUtils::SetRawImageAlpha(m_logoImage, alpha);
    if (m_logoImageText) {
        m_logoImageText->SetAlpha(alpha);
    }
}

bool UIBootSplashScreen::IsWaitingForServer() const {
    const INetworkSyncService& sync = *m_networkSyncService;
    // A sync counts only after a successful login, so one that is still marked as running can't
    // hold up the report of a failed login.
    return sync.IsWaitingToLogin() || (sync.HasLoginSucceeded() && sync.IsRunningBootSync());
}

/// Either may begin anew meanwhile, after a message of the server.
Routine UIBootSplashScreen::WaitForLoginAndSync() {
    const INetworkSyncService& sync = *m_networkSyncService;
    // Taken once for both steps, so the time spent on the login still counts when the sync begins.
    double since = Clock::RealTime();
    while (IsWaitingForServer()) {
        SetNetworkSyncLabel(sync.IsWaitingToLogin() ? "BOOT_SPLASH_WAITING_TO_LOGIN" : "BOOT_SPLASH_NETWORK_SYNC");
        // A reason for the long wait replaces the usual status. The label is checked here because
        // the template may lack it.
        if (std::string why = GameUtils::WhyToWait(since); m_networkSyncLabel && !why.empty()) {
            m_networkSyncLabel->SetText(why);
        }
        AWAIT(NextFrame);
    }
    SetNetworkSyncLabel("");
}

Routine UIBootSplashScreen::GetReady() {
    // The buttons come last, because a tap on start shows the home screen at once, which has to be
    // loaded and warmed by then.
    AWAIT(DoHomeScreenPreWarm());
    AWAIT(RestoreFacebookLogin());
    AWAIT(Until([] { return Game::AllScreensLoaded(); }));
    AWAIT(Until([this] { return m_assetManagementService->IsInitialised(); }));
    // The main screen manager takes over this screen now, and refreshes it once more.
    Route(UIEventCode::BootSplashScreen_Ready);
    // A refresh hides the buttons, so they are shown only after the event. If it comes during the
    // event, m_awaited is still Server, and the running routine isn't replaced.
    SetNetworkSyncLabel("");
    ShowButtonPanel();
    Log::Info(Format("******** FULL LOAD TIME: {0}", static_cast<float>(Clock::RealTime())));
}

Routine UIBootSplashScreen::DoHomeScreenPreWarm() {
    if (m_prevScreen) {
        co_return;
    }
    SetNetworkSyncLabel("BOOT_SPLASH_PREWARMING");
    // The home screen may not exist yet at this point, and Get is only called once Has has
    // confirmed it.
    AWAIT(Until([this] { return m_screenManager->Has<UIHomeScreen>(); }));
    Ref<UIHomeScreen> home = m_screenManager->Get<UIHomeScreen>();
    SetNetworkSyncLabel("BOOT_SPLASH_POSTWARMING");
    home->DoPrewarm();
    AWAIT(Until([home] { return home->HasPrewarmed(); }));
}

/// Signs in players whose account is linked to Facebook, but who aren't signed in on this device. Even if that fails,
/// the game goes on.
Routine UIBootSplashScreen::RestoreFacebookLogin() {
    constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;
    Ref<CorvexSocial> social = CorvexSocial::Get();
    // There is nothing to restore if Facebook isn't available, the player is already signed in, or
    // the account has no link to it.
    if (!social->IsAvailable(kFacebook) || social->IsLoggedIn(kFacebook) || !m_loginService->IsAssociated(kFacebook)) {
        co_return;
    }
    // The flag and both handlers are set before LogIn. If the login ended within that call, a flag
    // set afterwards would never be cleared, and the start would hang.
    m_isWaitingForFacebookLogin = true;
    CorvexSocial::NetworkLogInSuccess.Add(this, &UIBootSplashScreen::OnCorvexSocialLoginEnded);
    CorvexSocial::NetworkLogInFail.Add(this, &UIBootSplashScreen::OnCorvexSocialLoginEnded);
    social->LogIn(kFacebook, false);
    AWAIT(Until([this] { return !m_isWaitingForFacebookLogin; }));
}

void UIBootSplashScreen::OnCorvexSocialLoginEnded(ESocialProvider provider) {
    // Success and failure both end here and both end the wait. The result of another provider is
    // ignored, so the handlers stay until Facebook has answered.
    if (provider == ESocialProvider::k_eFacebook) {
        m_isWaitingForFacebookLogin = false;
        CorvexSocial::NetworkLogInSuccess.Remove(this);
        CorvexSocial::NetworkLogInFail.Remove(this);
    }
}

void UIBootSplashScreen::SetNetworkSyncLabel(const std::string& networkSyncLabel) {
    if (m_networkSyncLabel) {
        // Takes a localisation key, not a finished text. An empty key clears the label and hides
        // it.
        m_networkSyncLabel->SetText(networkSyncLabel.empty() ? "" : Localisation::Localise(networkSyncLabel));
        m_networkSyncLabel->Owner().SetActive(!networkSyncLabel.empty());
    }
}

// ---- When the start fails

void UIBootSplashScreen::TellOfFailure() {
    AuthenticationError error = Game::LoginManager()->LoginError();
    // The login error says something only if the login failed. Otherwise it was the sync, and the
    // player's game isn't in question.
    if (!m_networkSyncService->HasLoginFailed()) {
        ShowInternetUnavailableDialog("SYSTEM_INTERNET_UNAVAILABLE_PLAYER_MESSAGE");
    } else if (error == AuthenticationError::UnknownPlayer) {
        OfferToBeginAnew("SAVED_GAME_UNKNOWN");
    } else if (error == AuthenticationError::LostPlayer) {
        OfferToBeginAnew("SAVED_GAME_LOST");
    } else {
        ShowInternetUnavailableDialog("SYSTEM_INTERNET_UNAVAILABLE_LOGIN_MESSAGE");
    }
}

/// The second answer only tries again, and changes no file. The back key does the same.
void UIBootSplashScreen::OfferToBeginAnew(const std::string& message) {
    if (Phone::Current().IsUnattended()) {  // only a real player may give up their game
        Log::Error(Localisation::Localise(message));
        Program::Quit(1);
        return;
    }
    SystemDialog::ShowSystemDialog(
        Localisation::Localise("SAVED_GAME_NOT_FOUND_TITLE"), Localisation::Localise(message),
        Localisation::Localise("SAVED_GAME_BEGIN_ANEW"), Localisation::Localise("BUTTON_TRY_AGAIN"),
        WhileAlive(this,
                   [this](bool beginsAnew) {
                       // Either answer starts an attempt of its own, and Begin then follows it
                       // from the wait for the server.
                       if (beginsAnew) {
                           Game::Find<NewPlayer>()->Begin();
                       } else {
                           m_loginService->CreateNewSession();  // this reads the token again, whose file may be back
                           m_networkSyncService->StartLogin("null");
                       }
                       Begin(Awaited::Server);
                   }),
        SystemDialog::Look::Warning);
}

void UIBootSplashScreen::ShowInternetUnavailableDialog(const std::string& dialogMessage) {
    SystemDialog::ShowSystemDialog(
        Localisation::Localise("SYSTEM_INTERNET_UNAVAILABLE_TITLE"), Localisation::Localise(dialogMessage),
        Localisation::Localise("BUTTON_TRY_AGAIN"), Localisation::Localise("BUTTON_HELP_AND_SUPPORT"),
        WhileAlive(this, [this](bool triesAgain) {
            // Both answers lead to another attempt: one at once, the other when the help is
            // closed.
            if (triesAgain) {
                RetryNetworkSync();
            } else {
                CorvexSupport::Get()->Closed().Add(this, &UIBootSplashScreen::OnBackFromHelp);
                CorvexSupport::Get()->ShowFAQQuestion("no_server");
            }
        }));
}

void UIBootSplashScreen::OnBackFromHelp() {
    // Without this, every later closing of the help would start another attempt.
    CorvexSupport::Get()->Closed().Remove(this);
    RetryNetworkSync();
}

void UIBootSplashScreen::RetryNetworkSync() {
    // Repeats only the step that is missing. If both have succeeded while the dialog was open,
    // nothing is started, and Begin goes straight on to the preparations.
    if (!m_networkSyncService->HasLoginSucceeded()) {
        m_networkSyncService->StartLogin("null");
    } else if (!m_networkSyncService->HasBootSyncSucceeded()) {
        m_networkSyncService->StartBootSync();
    }
    Begin(Awaited::Server);  // the attempt may fail so soon that the last routine wouldn't notice
}

// ---- The buttons

void UIBootSplashScreen::ShowButtonPanel(const std::string& whySignInIsSlow) {
    if (!m_buttonsRoot) {
        return;
    }
    m_buttonsRoot->SetActive(true);
    LogBoot("start button active, user can play!");
    constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;
    // Both are needed: a Facebook login on this device that isn't linked to the account still
    // leaves the button on offer.
    bool isLinked = CorvexSocial::Get()->IsLoggedIn(kFacebook) && m_loginService->IsAssociated(kFacebook);
    bool isSigningIn = !whySignInIsSlow.empty();
    // A reason for a slow sign-in means that one is still running, so the panel then offers the
    // start but no second sign-in.
    UIUtils::SetGameObjectActive(m_facebookButton, !isLinked && !isSigningIn);
    UIUtils::SetGameObjectActive(m_facebookMessage, !isLinked && !isSigningIn);
    UIUtils::SetText(m_slowSignIn, whySignInIsSlow);
    UIUtils::SetGameObjectActive(m_appleSignInButton, false);
}

void UIBootSplashScreen::OnStartClicked() {
    PlaySound(SoundClipName::StartButton);
    GotoGridlaneGame();
}

void UIBootSplashScreen::GotoGridlaneGame() {
    m_screenManager->Show<UIHomeScreen>();
}

void UIBootSplashScreen::OnFacebookLogInClicked() {
    Log::Info("Chosen: Login with Facebook");
    Route(AnalyticsEventCode::Flow_FacebookLogin, "BootSplashScreen");
    LogIn(ESocialProvider::k_eFacebook, "BOOT_SPLASH_WAITING_TO_FACEBOOK_LOGIN");
}

void UIBootSplashScreen::OnAppleSignInClicked() {
    Log::Info("Chosen: Login with Apple");
    Route(AnalyticsEventCode::Flow_AppleLogin, "BootSplashScreen");
    LogIn(ESocialProvider::k_eApple, "BOOT_SPLASH_WAITING_TO_APPLE_SIGN_IN");
}

void UIBootSplashScreen::LogIn(ESocialProvider provider, const std::string& status) {
    PlaySound(SoundClipName::ButtonForward);
    // Hidden for the time of the sign-in, so that a second tap can't begin another.
    UIUtils::SetGameObjectActive(m_buttonsRoot, false);
    SetNetworkSyncLabel(status);
    auto done = WhileAlive(this, [this] {
        // Without a succeeded sync, the buttons are left to Attend, which shows them when the new
        // login and its sync are through.
        if (m_networkSyncService->HasBootSyncSucceeded()) {  // or somebody else is being logged in
            SetNetworkSyncLabel("");
            ShowButtonPanel();
        }
    });
    // The same function serves success and failure, because the player gets the buttons back
    // either way.
    m_socialLoginService->LoginToSocialProvider(provider, true, done, done);
    StartRoutine(OfferStartWhenSlow(provider));
}

/// Nobody has to wait for a slow server here: the sign-in also goes on while the player plays, as one from the options
/// does.
Routine UIBootSplashScreen::OfferStartWhenSlow(ESocialProvider provider) {
    std::string whyToWait;
    // The loop goes on as long as WhyToWait gives no reason. The first check sees the empty
    // initial text, so at least one frame passes.
    for (double since = Clock::RealTime(); whyToWait.empty(); whyToWait = GameUtils::WhyToWait(since)) {
        AWAIT(NextFrame);
        // Either the sign-in has ended, or a new login or sync has made this the business of
        // Attend. In both cases the panel must not be touched from here.
        if (!m_socialLoginService->IsWaitingForSocialLogin() || !m_networkSyncService->HasBootSyncSucceeded()) {
            co_return;
        }
        // If the player spends 40 seconds on the provider's form, the start of the wait moves
        // along in each frame, and only the time after that counts as slowness.
        if (!CorvexSocial::Get()->IsLoggedIn(provider) || SystemDialog::IsOpen()) {
            since = Clock::RealTime();  // it is the player who takes their time
        }
    }
    SetNetworkSyncLabel("");
    // The reason is passed on, so the panel shows it beside the start button. When the sign-in
    // ends on this screen, its callback shows the panel again without it.
    ShowButtonPanel(whyToWait);
}

}  // namespace gridlane
