/*
 * Carries a question to the player and the answer back to the caller. Both buttons go through
 * Answer, which calls the handlers, and only then is the event routed. A question that no longer
 * matters closes without an answer.
 */
#include "features/home/popups/yes_no_popup.h"

#include "contracts/audio/audio_event_code.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"

namespace gridlane {

DESCRIBED(UIYesNoPopup)

void UIYesNoPopup::Ask(IScreenManager& screenManager, const std::string& question, std::function<void()> onYes,
                       std::function<bool()> stillMatters) {
    screenManager.Open<UIYesNoPopup>(question, [onYes, stillMatters](UIYesNoPopup& popup) {
        // The functions are captured by value, because the popup is still open when Ask has
        // returned.
        popup.StillMatters = stillMatters;
        popup.ClickedResult = [onYes](bool yes) {
            if (yes) {
                onYes();
            }
        };
    });
}

void UIYesNoPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIGenericPopupController<UIYesNoPopup>>()) {
        controller->RefreshUI(*this);
    }
    Route(AudioEventCode::Play_OneShotSound, SoundClipName::Message);
}

void UIYesNoPopup::UpdateCallback() {
    PopupBase::UpdateCallback();
    if (StillMatters && !StillMatters()) {
        // Cleared first, so that the check doesn't close the popup again in the frames until it is
        // gone.
        StillMatters = nullptr;
        ClosePopup();
    }
}

void UIYesNoPopup::OnYesClicked() {
    Answer(true);
    Route(UIEventCode::Popup_Yes, this);
}

void UIYesNoPopup::OnNoClicked() {
    Answer(false);
    Route(AudioEventCode::Play_OneShotSound, SoundClipName::ButtonBack);
    Route(UIEventCode::Popup_No, this);
}

void UIYesNoPopup::Answer(bool answer) {
    // After an answer the popup must not also close because its question has lost its point.
    StillMatters = nullptr;
    // The list is emptied before the first call. A second click thus finds no handlers, and a
    // handler may add new ones to ClickedResult without disturbing this loop.
    for (const Handlers::Handler& clicked : std::exchange(ClickedResult.all, {})) {
        // Assigning an empty function leaves an empty entry in the list, and calling that would
        // throw.
        if (clicked) {
            clicked(answer);
        }
    }
}

}  // namespace gridlane
