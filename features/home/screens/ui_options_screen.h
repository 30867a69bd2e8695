// The options: sound and graphics, linked accounts, privacy, and links to the game's pages.
#pragma once

#include "contracts/accounts/social_provider.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/toggle.h"
#include "features/ads/mediation/ui_targeted_ads_toggle_behaviour.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class IAnalyticsService;
class IAudioService;
class ILocalisationService;
class ILoginService;
class ISaveGameDeletionService;
class ISocialLoginService;
class ITargetedAdsHelper;
class PopupBase;
class UIYesNoPopup;

/// Each switch takes effect at once.
class UIOptionsScreen : public ScreenBase, public IUIGenericPopupController<UIYesNoPopup> {
    // m_socialButtonLabel and m_socialButtonIcon aren't in this list, because AwakeCallback finds
    // them below the social button. The two flags at the end and the remembered popup are left out
    // too; they describe only the running screen.
    DESCRIBE(UIOptionsScreen, ScreenBase, m_versionLabel, m_facebookLink, m_corvexTVLink, m_gameForumLink,
             m_termsOfServiceLink, m_privacyPolicyLink, m_creditsLink, m_toggleMusic, m_toggleSFX, m_socialButton,
             m_googlePlayControllerSprite, m_googlePlayAchievementsSprite, m_campaignInboxButton,
             m_helpshiftCampaignsEnabled, m_inboxNotificationImg, m_panelScrollRect, m_facebookLoginButton,
             m_appleSignInButton, m_cmpButton, m_attButton, m_under16PrivacyText, m_privacyText,
             m_targetedAdsToggleBehaviour, m_targetedAdsHelper, m_socialLoginService, m_localisationService,
             m_analyticsService, m_loginService, m_audioService, m_saveGameDeletionService, OnToggleMusic, OnToggleSFX,
             OnToggleTargetedAds, OnToggle60FPS, OnSocialClicked, OnFacebookLoginButtonClicked,
             OnAppleSignInButtonClicked, OnCMPButtonClicked, OnAttButtonClicked, OnDeleteSaveClicked, OnCorvexTVClicked,
             OnGameForumClicked, OnTermsOfServiceClicked, OnPrivacyPolicyClicked, OnCreditsClicked,
             OnHelpAndSupportClicked, OnCampaignInboxClicked)
public:
    const std::string& FacebookLink() const { return m_facebookLink; }
    const std::string& CorvexTVLink() const { return m_corvexTVLink; }
    const std::string& GameForumLink() const { return m_gameForumLink; }
    const std::string& TermsOfServiceLink() const { return m_termsOfServiceLink; }
    const std::string& PrivacyPolicyLink() const { return m_privacyPolicyLink; }
    const std::string& CreditsLink() const { return m_creditsLink; }

    // Reads the state afresh from the services, so changes made elsewhere since the last visit
    // show up.
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;
    /// Fills the popup that warns what a higher frame rate costs.
    void RefreshUI(UIYesNoPopup& popup) override;

protected:
    void AwakeCallback() override;
    void UpdateCallback() override;

private:
    // Switches.
    void OnToggleMusic(bool state);
    // Changes the volume before it plays the click, the other way round from OnToggleMusic.
    void OnToggleSFX(bool state);
    void OnToggleTargetedAds(bool state);
    // Compares with the frame rate the program aims at now, not with a stored setting.
    void OnToggle60FPS(bool isActive);

    // Accounts.
    void OnSocialClicked();
    void OnFacebookLoginButtonClicked();
    void OnAppleSignInButtonClicked();
    bool IsLinked(ESocialProvider provider) const;
    // Depends only on the login at Google Play Games, so a logout can call it directly without
    // setting up the other buttons.
    void SetupDynamicSocialButton();
    // The only place that writes m_bEnableSocialButton. It must do so on each call, or
    // UpdateCallback would call it again in every frame.
    void SetupAccountButtons();

    // Privacy.
    void OnCMPButtonClicked();
    void OnCMPDialogCompleted(bool hasChanged);
    void OnAttButtonClicked();
    void SetupPrivacy();

    void OnDeleteSaveClicked();
    void OnPopupYes(PopupBase& popup);
    // Lets go of the remembered popup only if that is the one that closes.
    void OnPopupClosed(PopupBase& popup);

    // Pages.
    void OnCorvexTVClicked() { OpenPage(m_corvexTVLink); }
    void OnGameForumClicked() { OpenPage(m_gameForumLink); }
    void OnTermsOfServiceClicked() { OpenPage(m_termsOfServiceLink); }
    void OnPrivacyPolicyClicked() { OpenPage(m_privacyPolicyLink); }
    void OnCreditsClicked() { OpenPage(m_creditsLink); }
    void OnHelpAndSupportClicked();
    void OnCampaignInboxClicked() {}
    // Only sets a flag; UpdateCallback does the work.
    void OnCampaignInboxCountUpdated() { m_bUpdateCampaignMessageCount = true; }
    void UpdateCampaignNotificationPip();
    static void OpenPage(const std::string& address);

    // An OptionalRef may be missing from the layout. The code tests it before use or hands it to a
    // UIUtils helper, and new code must do the same.
    OptionalRef<Label> m_versionLabel;
    // Nothing in this class assigns the addresses; they come in through the description above.
    std::string m_facebookLink;
    std::string m_corvexTVLink;
    std::string m_gameForumLink;
    std::string m_termsOfServiceLink;
    std::string m_privacyPolicyLink;
    std::string m_creditsLink;
    // Off means volume 0, so the former level isn't kept: from 0.4, switching off and on again
    // ends at 1.
    OptionalRef<Toggle> m_toggleMusic;
    OptionalRef<Toggle> m_toggleSFX;
    OptionalRef<Button> m_socialButton;
    // Null until AwakeCallback has run, and afterwards too if there is no social button.
    Ref<Label> m_socialButtonLabel;
    Ref<Image> m_socialButtonIcon;
    // Shown while nobody is logged in at Google Play Games; the achievements sprite replaces it
    // after the login.
    std::shared_ptr<Sprite> m_googlePlayControllerSprite;
    std::shared_ptr<Sprite> m_googlePlayAchievementsSprite;
    OptionalRef<Button> m_campaignInboxButton;
    // While this is false, each refresh hides the inbox button.
    bool m_helpshiftCampaignsEnabled = false;
    OptionalRef<Image> m_inboxNotificationImg;
    OptionalRef<ScrollView> m_panelScrollRect;
    // This button and the Apple one disappear once their account is linked.
    OptionalRef<Button> m_facebookLoginButton;
    OptionalRef<Button> m_appleSignInButton;
    OptionalRef<Button> m_cmpButton;
    OptionalRef<Button> m_attButton;
    OptionalRef<Label> m_under16PrivacyText;
    OptionalRef<Label> m_privacyText;
    OptionalRef<UITargetedAdsToggleBehaviour> m_targetedAdsToggleBehaviour;
    Use<ITargetedAdsHelper> m_targetedAdsHelper;
    // Starts the logins and tells whether one is under way. Whether a provider is associated is a
    // question for m_loginService.
    Use<ISocialLoginService> m_socialLoginService;
    Use<ILocalisationService> m_localisationService;
    Use<IAnalyticsService> m_analyticsService;
    Use<ILoginService> m_loginService;
    Use<IAudioService> m_audioService;
    Use<ISaveGameDeletionService> m_saveGameDeletionService;

    bool m_bEnableSocialButton = true;           // false while an account is being linked
    bool m_bUpdateCampaignMessageCount = false;  // done in the next frame
    // Set when the popup for deleting the save opens, null again once it closes. It is compared by
    // identity, so another popup of the same class isn't mistaken for it.
    Ref<PopupBase> m_confirmDeleteSavePopup;
};

}  // namespace gridlane
