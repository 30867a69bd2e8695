// The first screen. It shows the game's picture, what the start is waiting for, and the button that begins the game.
#pragma once

#include "contracts/accounts/social_provider.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class IAssetManagementService;
class IAudioService;
class ILoginService;
class INetworkSyncService;
class ISocialLoginService;
class ITargetedAdsHelper;

/// It also covers every later sync of the player's whole state. Then it has a previous screen, and forgets what was
/// loaded for the player before. Its buttons are there only while the game has that state: when the login or the sync
/// begins anew behind it, it waits again.
class UIBootSplashScreen : public ScreenBase {
    DESCRIBE(UIBootSplashScreen, ScreenBase, m_splashImage, m_logoImage, m_versionLabel, m_buttonsRoot,
             m_networkSyncLabel, m_facebookButton, m_facebookMessage, m_appleSignInButton, m_slowSignIn,
             m_networkSyncService, m_loginService, m_socialLoginService, m_targetedAdsHelper, m_assetManagementService,
             m_audioService, OnStartClicked, OnFacebookLogInClicked, OnAppleSignInClicked)
public:
    int SortingOrder() const override { return ScreenLayers::BootSplash; }
    float CameraPlaneDistance() const override { return ScreenBase::CameraPlaneDistance() * 0.5f; }
    BackKeyAction OnBackKey() const override { return BackKeyAction::AskToQuit; }

    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedOut() override;

private:
    static constexpr double kDialogDelay = 0.35;  // in seconds

    void OnStartClicked();
    void OnFacebookLogInClicked();
    void OnAppleSignInClicked();
    void LogIn(ESocialProvider provider, const std::string& status);
    Routine OfferStartWhenSlow(ESocialProvider provider);

    /// What the start waits for.
    enum class Awaited : uint8_t { Pictures, Server, Player };

    void Begin(Awaited first);
    Routine Attend(Awaited first);
    Routine RevealImages();
    bool IsWaitingForServer() const;
    Routine WaitForLoginAndSync();
    Routine GetReady();
    Routine DoHomeScreenPreWarm();
    Routine RestoreFacebookLogin();
    void OnCorvexSocialLoginEnded(ESocialProvider provider);
    void OnBackFromHelp();
    void RetryNetworkSync();
    void TellOfFailure();
    void OfferToBeginAnew(const std::string& message);
    void ShowInternetUnavailableDialog(const std::string& dialogMessage);
    void GotoGridlaneGame();

    void SetImagesAlpha(float alpha);
    void SetNetworkSyncLabel(const std::string& networkSyncLabel);
    void ShowButtonPanel(const std::string& whySignInIsSlow = "");

    OptionalRef<RawImage> m_splashImage;
    OptionalRef<RawImage> m_logoImage;
    Ref<Label> m_logoImageText;  // the first text below the logo
    OptionalRef<Label> m_versionLabel;
    OptionalRef<SceneObject> m_buttonsRoot;
    OptionalRef<Label> m_networkSyncLabel;
    OptionalRef<SceneObject> m_facebookButton;
    OptionalRef<SceneObject> m_facebookMessage;
    OptionalRef<SceneObject> m_appleSignInButton;
    OptionalRef<Label> m_slowSignIn;  // takes the place of those buttons
    Use<INetworkSyncService> m_networkSyncService;
    Use<ILoginService> m_loginService;
    Use<ISocialLoginService> m_socialLoginService;
    Use<ITargetedAdsHelper> m_targetedAdsHelper;
    Use<IAssetManagementService> m_assetManagementService;
    Use<IAudioService> m_audioService;

    Started m_attending;
    Awaited m_awaited = Awaited::Pictures;
    bool m_isWaitingForFacebookLogin = false;
};

}  // namespace gridlane
