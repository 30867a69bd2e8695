/*
 * Collects the toggles below the popup, restores the last choice on them and keeps at most one of
 * them on as the player taps. OK turns the toggle that is on into a sorter and a direction; both
 * ways of closing end in the same event.
 */
#include "features/garage/filters/ui_card_sort_options_popup.h"

#include "cards/filters/card_group.h"
#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "ui/cards/filter_options/card_sort_selected_data.h"

namespace gridlane {

DESCRIBED(UICardSortOptionsPopup)

void UICardSortOptionsPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_cardSortToggles = Owner().FindAllBelow<UICardSortToggle>(Inactive::Include);
    const auto* previous = parameter.As<CardSortSelectedData>();
    // The toggle is found by the sorter's id. Without a previous sorter, no toggle is touched.
    for (const Ref<UICardSortToggle>& toggle : m_cardSortToggles) {
        if (previous && previous->sorter && toggle->CardGroupGuid() == previous->sorter->Guid()) {
            toggle->SetCardSortType(previous->sortType);
        }
    }
}

void UICardSortOptionsPopup::OnSortToggleValueChanged(const Param& tapped) {
    // SetCardSortType raises no signal, so switching the others off doesn't lead back into this
    // method.
    for (const Ref<UICardSortToggle>& toggle : m_cardSortToggles) {
        if (toggle != tapped.As<UICardSortToggle>()) {
            toggle->SetCardSortType(CardSortType::None);
        }
    }
}

void UICardSortOptionsPopup::OnOKClicked() {
    std::optional<CardSortSelectedData> chosen;
    for (const Ref<UICardSortToggle>& toggle : m_cardSortToggles) {
        if (toggle->CardSortType() != CardSortType::None) {
            chosen = {toggle->CardSortType(), Game::CardGroupList()->GetEntryByGuid(toggle->CardGroupGuid())};
        }
    }
    // With all toggles off, the event goes out without a parameter, just as after a reset, and
    // that means no sorting.
    chosen ? Route(UIEventCode::CardSort_Selected, *chosen) : Route(UIEventCode::CardSort_Selected);
    ClosePopup();
}

void UICardSortOptionsPopup::OnResetClicked() {
    Route(UIEventCode::CardSort_Selected);
    ClosePopup();
}

}  // namespace gridlane
