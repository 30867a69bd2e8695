/*
 * Chooses which bottom bar is on display and answers its buttons' events by opening screens and
 * popups. BottomBar_Show arrives with either a controller or a bar's name; a name leads to
 * ShowBottomBar, which hides the old bar before it shows the new one. A controller stays in
 * m_controller until the next valid BottomBar_Show, and while it is there it decides where "My
 * cars" leads. Otherwise the garage is reached through OpenGarage.
 */
#include "features/home/bars/ui_bottom_bar_screen.h"

#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/scene/scene_object.h"
#include "features/garage/gallery/gallery_screens.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/progression/daily_gift/ui_daily_reward_info_popup.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "platform/audio/play_sound.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

DESCRIBED(UIBottomBarScreen)

void UIBottomBarScreen::AwakeCallback() {
    ScreenBase::AwakeCallback();
    // Bars whose objects are inactive must be found too, or showing them by name would fail.
    m_bottomBars = Owner().FindAllBelow<UIBottomBar>(Inactive::Include);
}

void UIBottomBarScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::BottomBar_Show}, &UIBottomBarScreen::OnBottomBarShow);
    Listen({UIEventCode::BottomBar_Hide}, &UIBottomBarScreen::OnBottomBarHide);
    Listen({UIEventCode::BottomBar_CarGalleryClicked}, &UIBottomBarScreen::OnCarGalleryClicked);
    Listen({UIEventCode::BottomBar_MyCarsClicked}, &UIBottomBarScreen::OnMyCarsClicked);
    Listen({UIEventCode::BottomBar_AllCarsClicked}, &UIBottomBarScreen::OnAllCarsClicked);
    Listen({UIEventCode::BottomBar_CardPackStoreClicked}, &UIBottomBarScreen::OnCardPackStoreClicked);
    Listen({UIEventCode::BottomBar_DailyRewardsClicked}, &UIBottomBarScreen::OnDailyRewardsClicked);
}

void UIBottomBarScreen::OnBottomBarShow(const Param& parameter) {
    if (auto* controller = parameter.As<IUIBottomBarScreenController>()) {
        // Stored before RefreshUI, so the controller is already in place for whatever that call
        // does with this screen.
        m_controller = controller;
        controller->RefreshUI(*this);
    } else if (const auto* name = parameter.As<std::string>()) {
        // A bar shown by name has no controller, so a later "My cars" click opens the garage
        // directly.
        m_controller = nullptr;
        ShowBottomBar(*name);
    } else {
        DebugUtils::LogError(this,
                             "UIBottomBarScreen:OnBottomBarShow expected to receive the bottom bar name to show!");
    }
}

void UIBottomBarScreen::ShowBottomBar(const std::string& name) {
    auto bar =
        std::ranges::find_if(m_bottomBars, [&](const Ref<UIBottomBar>& each) { return each->Owner().Name() == name; });
    // An unknown name returns before anything is hidden, so the present bar stays.
    if (bar == m_bottomBars.end()) {
        DebugUtils::LogError(this, "UIBottomBarScreen:OnBottomBarShow received invalid bottom bar name: " + name);
        return;
    }
    // The bar already showing is neither hidden nor shown again.
    if (*bar == m_bottomBarShowing) {
        return;
    }
    OnBottomBarHide();
    (*bar)->Show();
    // Set after the hiding, because OnBottomBarHide clears it.
    m_bottomBarShowing = *bar;
}

void UIBottomBarScreen::OnBottomBarHide() {
    if (m_bottomBarShowing) {
        m_bottomBarShowing->Hide();
        m_bottomBarShowing = nullptr;
    }
}

void UIBottomBarScreen::OnCarGalleryClicked() {
    PlaySound(SoundClipName::ButtonForward);
    m_screenManager->Show<UIPickManufacturerScreen>();
}

void UIBottomBarScreen::OnMyCarsClicked() {
    PlaySound(SoundClipName::ButtonForward);
    if (m_controller) {
        m_controller->OnBottomBarMyCarsClicked(*this);
    } else {
        OpenGarage(PickPlayerDeckMode::CardManagement);
    }
}

void UIBottomBarScreen::OnAllCarsClicked() {
    PlaySound(SoundClipName::ButtonForward);
    OpenGarage(PickPlayerDeckMode::CardManagementAllCards);
}

void UIBottomBarScreen::OpenGarage(PickPlayerDeckMode mode) {
    // Going from "My cars" to "All cars" inside the garage changes its mode in place; from another
    // screen the garage is shown with that mode.
    if (auto* garage = m_screenManager->TopScreen().As<UIPickPlayerDeckScreen>()) {
        garage->SetMode(mode);
    } else {
        m_screenManager->Show<UIPickPlayerDeckScreen>(mode);
    }
}

void UIBottomBarScreen::OnCardPackStoreClicked() {
    PlaySound(SoundClipName::ButtonForward);
    Route(GameEventCode::Store_RequestStoreScreen);
}

void UIBottomBarScreen::OnDailyRewardsClicked() {
    PlaySound(SoundClipName::ButtonForward);
    m_screenManager->Open<UIDailyRewardInfoPopup>();
}

}  // namespace gridlane
