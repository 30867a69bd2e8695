/*
 * Draws sections of the debug panel that delete the saved game or the downloaded bundles, open
 * screens and popups, and show the language. A pressed button acts within the drawing call, except
 * for the reset that logs out first, which runs as a routine over several frames. The shortcuts to
 * screens and popups share Shortcut, which depends on HasGameStarted. Changing the picture quality
 * or the language leads back to the splash screen, from which the content is loaded again.
 */
#include "tools/debug/sections/game_sections.h"

#include "contracts/game/game.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "features/accounts/social/corvex_social.h"
#include "features/campaign/rate_us_popup_helper.h"
#include "features/home/screens/ui_boot_splash_screen.h"
#include "foundation/events/event_router.h"
#include "platform/corvex_player_prefs.h"
#include "platform/downloads/asset_bundle_manager.h"
#include "platform/languages/localisation.h"
#include "tools/debug/debug_controls.h"
#include "tools/debug/debug_panel.h"
#include "ui/widgets/screen_images.h"

namespace gridlane {

DESCRIBED(DebugSaveGame)
DESCRIBED(DebugScreenCollection)
DESCRIBED(DebugSwitchLanguage)
DESCRIBED(DebugContentDelivery)
DESCRIBED(DebugIAPs)

namespace {

// Does nothing while there is no game object.
void DeleteSaveGameAndQuit() {
    if (Game::Exists()) {
        Game::Get()->DeleteSaveGame(true);
    }
}

IScreenManager& Screens() {
    return *Game::Find<IScreenManager>();
}

/// Screens can be opened only once the player is logged in and has agreed to the terms. Then the splash has joined the
/// game's screens.
bool HasGameStarted() {
    // All three tests are needed. Before the splash has joined the screens it isn't the top screen
    // either, so the last test alone would already say yes.
    return Game::AllScreensLoaded() && Screens().Has<UIBootSplashScreen>() &&
           !Screens().TopScreen().As<UIBootSplashScreen>();
}

bool Shortcut(DebugRow& row, const std::string& label) {
    // The button is disabled until the game has started. When it is pressed, the panel closes
    // before the caller opens anything.
    bool isPressed = row.Button(label, HasGameStarted());
    if (isPressed) {
        DebugPanel::Close();
    }
    return isPressed;
}

void DrawPopupShortcuts() {
    DebugRow row;
    for (auto [label, popup] :
         {std::pair("Level Up", "LevelUpPopup"), {"Recap", "TutorialRecapPopup"}, {"Rate Us", "RateUsPopup"}}) {
        if (Shortcut(row, label)) {
            Screens().OpenPopup(popup);
        }
    }
    constexpr const char* kShownKey = RateUsPopupHelper::kRateUsShowTimesPrefs;
    // Toggle changes wasShown itself, so inside the body it holds the new value. A missing key
    // counts as 0, and only a stored 1 counts as shown.
    if (bool wasShown = CorvexPlayerPrefs::GetInt(kShownKey, 0) == 1; row.Toggle("Shown", wasShown)) {
        CorvexPlayerPrefs::SetInt(kShownKey, wasShown ? 1 : 0);
    }
}

void DrawScreenShortcuts() {
    DebugRow row;
    for (auto [label, screen] : {std::pair("Test Match Mode", "TestMatchScreen"),
                                 {"Franken Cars Mode", "TestFrankenCarsScreen"},
                                 {"Race View Mode", "RaceViewTestScreen"},
                                 {"Card Capture Mode", "CardCaptureScreen"}}) {
        if (Shortcut(row, label)) {
            Screens().ShowScreen(screen);
        }
    }
}

void DrawPictureQuality() {
    DebugRow row;
    if (Shortcut(row, "Toggle SD/HD and switch to BootSplashScreen")) {
        // The order matters: the cached images are of the old quality and go first, then the
        // setting flips, and only then do the sync and the splash screen start with the new one.
        Screens().GetScreenImages()->ClearAllCachedImages(true, true);
        Game::SetIsLowPowerDevice(!Game::IsLowPowerDevice());
        Game::Find<INetworkSyncService>()->StartBootSync();
        Screens().Show<UIBootSplashScreen>();
    }
    row.Text(Game::IsLowPowerDevice() ? "Currently using SD images" : "Currently using HD images");
}

}  // namespace

void DebugSaveGame::RenderDebugPanel() {
    DebugRow row;
    if (row.Button("Reset")) {
        DeleteSaveGameAndQuit();
    }
    if (row.Button("Reset and disassociate")) {
        // Runs as a routine because the logouts may take several frames, for which the drawing
        // can't wait.
        StartRoutine(ResetAndDisassociate());
    }
    DebugHint("Both delete the saved game without asking, and quit.");
}

Routine DebugSaveGame::ResetAndDisassociate() {
    // One provider after the other; the saved game is deleted only when both report that nobody is
    // logged in.
    AWAIT(LogoutIfLoggedIn(ESocialProvider::k_eFacebook));
    AWAIT(LogoutIfLoggedIn(ESocialProvider::k_eGooglePlayGameServices));
    DeleteSaveGameAndQuit();
}

Routine DebugSaveGame::LogoutIfLoggedIn(ESocialProvider provider) {
    if (CorvexSocial::Get()->IsLoggedIn(provider)) {
        CorvexSocial::Get()->LogOut(provider);
    }
    // A logout may finish later, so this asks again each frame. If nobody was logged in, it ends
    // without waiting.
    while (CorvexSocial::Get()->IsLoggedIn(provider)) {
        AWAIT(NextFrame);
    }
}

void DebugScreenCollection::RenderDebugPanel() {
    DrawScreenShortcuts();
    DrawPopupShortcuts();
    DrawPictureQuality();
    // Tells why the buttons above are disabled.
    if (!HasGameStarted()) {
        DebugHint("Start the game first.");
    }
}

void DebugSwitchLanguage::RenderDebugPanel() {
    DebugLine("System language: {0}", Localisation::GetSystemLanguageString());
    DebugLine("Current language: {0}", Language::LanguageCodeToString(Language::CurrentLanguage()));
}

void DebugSwitchLanguage::DebugSwitchToLanguage(LanguageCode languageCode) {
    Language::SwitchLanguage(languageCode);
    Route(UIEventCode::Language_Switched);
    // If the splash screen is already on top, it only has to refresh its content. Starting another
    // sync and showing it again is for every other screen.
    if (Screens().TopScreen().As<UIBootSplashScreen>()) {
        return Route(UIEventCode::Screen_RefreshContent);
    }
    // Offline the sync is skipped, but the splash screen is still shown.
    if (INetworkSyncService& sync = *Game::Find<INetworkSyncService>(); !sync.IsWorkOffline()) {
        sync.StartBootSync();
    }
    Screens().Show<UIBootSplashScreen>();
}

void DebugContentDelivery::RenderDebugPanel() {
    if (ImmediateGui::Button("Delete Bundles and Quit")) {
        // The bundles are deleted before quitting, so the next start doesn't find them.
        Game::Find<AssetBundleManager>()->DeleteAllBundles();
        Game::QuitGame();
    }
}

}  // namespace gridlane
