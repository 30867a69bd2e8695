/*
 * Two screens that lead from the makers to one maker's cars and on to the popup for a single car.
 * Each waits with its transition until its grid is populated, and begins to listen for taps when
 * the transition is about to start. The chosen maker travels as the parameter of the second
 * screen.
 */
#include "features/garage/gallery/gallery_screens.h"

#include "cards/tables/card_manufacturer_list.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/garage/gallery/ui_manufacturer_card_grid.h"
#include "features/garage/gallery/ui_manufacturer_grid.h"
#include "features/home/bars/ui_bottom_bar_buttons.h"
#include "foundation/log/debug_utils.h"
#include "platform/audio/play_sound.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UIPickManufacturerScreen)
DESCRIBED(UIManufacturerCardScreen)

// ---- The makers

void UIPickManufacturerScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Show, "BottomBarCardButtons");
    Route(UIEventCode::BottomBar_Cars_ShowButtonPressed, BottomBarCardButton::GalleryButton);

    // The garage is another tab of the same bar, so the back button skips it.
    if (m_prevScreen.As<IPickPlayerDeckScreen>()) {
        m_prevScreen = m_prevScreen->PrevScreen();
        // Coming from the garage counts as a new visit, so the list starts at the beginning. On
        // the way back from a maker's cars this branch isn't taken, and the stored position is
        // used.
        m_lastPosition = 0;
    }
    m_manufacturerGrid->SetTargetPosition(m_lastPosition);
}

bool UIPickManufacturerScreen::ReadyForTransitionIn() const {
    return m_manufacturerGrid->HasBeenPopulated();
}

void UIPickManufacturerScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Manufacturer_Selected}, &UIPickManufacturerScreen::OnManufacturerSelected);
}

void UIPickManufacturerScreen::OnManufacturerSelected(UIManufacturer& maker) {
    // Stored before the other screen is shown, for OnRefreshContent to hand back to the grid on
    // return.
    m_lastPosition = m_manufacturerGrid->Progress();
    m_screenManager->Show<UIManufacturerCardScreen>(maker.CardManufacturerData());
}

// ---- One maker's cars

void UIManufacturerCardScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
    // With any other parameter the error is logged and m_cardManufacturer stays as it was, which
    // is null if no maker was ever set.
    if (const auto* maker = parameter.As<CardManufacturerData>()) {
        m_cardManufacturer = maker;
    } else {
        DebugUtils::LogError(this,
                             "UIManufacturerCardScreen.OnRefreshContent expected to receive a CardManufacturerData!");
    }
}

bool UIManufacturerCardScreen::ReadyForTransitionIn() const {
    return m_manufacturerCardGrid->HasBeenPopulated();
}

void UIManufacturerCardScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Card_Selected}, &UIManufacturerCardScreen::OnCardSelected);
}

void UIManufacturerCardScreen::OnCardSelected(UICard& face) {
    PlaySound(SoundClipName::ButtonForward);
    // The popup receives the tapped card face itself, not the card's data.
    m_screenManager->Open<UICardInfoPopup>(&face);
}

}  // namespace gridlane
