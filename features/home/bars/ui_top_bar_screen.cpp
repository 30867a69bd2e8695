#include "features/home/bars/ui_top_bar_screen.h"

#include "contracts/player/product_type.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/scene/scene_object.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/home/screens/ui_options_screen.h"
#include "features/match_flow/modes/game_mode_controller.h"
#include "features/store/currency/ui_store_popup.h"
#include "foundation/events/event_router.h"
#include "platform/audio/play_sound.h"
#include "platform/services/corvex_support.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_cameras.h"

namespace gridlane {

DESCRIBED(UITopBarScreen)

void UITopBarScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::TopBar_BackButtonClicked}, &UITopBarScreen::OnTopBarBackButtonClicked);
    Listen({UIEventCode::TopBar_OptionsButtonClicked}, &UITopBarScreen::OnTopBarOptionsButtonClicked);
    Listen({UIEventCode::TopBar_CurrencyButtonClicked}, &UITopBarScreen::OnTopBarCurrencyButtonClicked);
    Listen({UIEventCode::TopBar_HelpShiftButtonClicked}, &UITopBarScreen::OnTopBarHelpShiftButtonClicked);
    Listen({UIEventCode::TopBar_SetLayerForBlur}, &UITopBarScreen::OnTopBarSetLayerForBlur);
}

void UITopBarScreen::OnTopBarBackButtonClicked(const Param& left) {
    if (left.As<ScreenBase>()) {  // otherwise only something that lay on the screen closes
        IsWayBackLost() ? m_screenManager->Show<UIHomeScreen>() : m_screenManager->SwitchBack();
    }
}

/// There are two cases. If the player has come through the same screen twice, it has forgotten from where they first
/// came. And if they have gone from picking a hand to an achievement and on to the store, they have left the game mode,
/// and the hand can't be used any more.
bool UITopBarScreen::IsWayBackLost() const {
    Ref<ScreenBase> top = m_screenManager->TopScreen();
    if (!top || top.As<UIHomeScreen>()) {
        return false;
    }
    const Ref<ScreenBase>& previous = top->PrevScreen();
    const auto* mode = previous ? previous->LastParameter().As<GameModeController>() : nullptr;
    return !previous || (mode && mode->IsDisposed());
}

void UITopBarScreen::OnTopBarOptionsButtonClicked() {
    PlaySound(SoundClipName::ButtonForward);
    m_screenManager->Show<UIOptionsScreen>();
}

void UITopBarScreen::OnTopBarCurrencyButtonClicked() {
    if (!m_screenManager->TopPopup().As<UIStorePopup>()) {
        PlaySound(SoundClipName::ButtonForward);
        m_screenManager->Open<UIStorePopup>(ProductType::Gold);
    }
}

void UITopBarScreen::OnTopBarHelpShiftButtonClicked() {
    PlaySound(SoundClipName::ButtonForward);
    CorvexSupport::Get()->ShowFAQ();
}

void UITopBarScreen::OnTopBarSetLayerForBlur(const Param& parameter) {
    Ref<PopupBase> popup = parameter.As<PopupBase>();
    if (popup && popup->GetBlurType() == BlurType::DontBlurTopBar) {
        int popupLayer = ScreenLayers::Popup + m_screenManager->PopupSortingOrderModifier();
        SetScreenSpaceCamera(popup->HasUICamera() ? popup->UICamera() : popup->ScreenSpaceCamera(),
                             popup->CameraPlaneDistance(), popupLayer - SortingOrder());
    } else {
        SetScreenSpaceCamera(m_screenCameras->FrontLayers(), CameraPlaneDistance(), 0);
    }
}

}  // namespace gridlane
