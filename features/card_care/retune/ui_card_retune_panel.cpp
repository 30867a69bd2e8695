/*
 * Shows how many points are placed and which tunes can be confirmed, while the controller makes
 * the decisions. Content and retuning events lead to Refresh, and the controller replies through
 * ShowPoints and SetMaxUpgradeButtonCallbacks.
 */
#include "features/card_care/retune/ui_card_retune_panel.h"

#include "cards/tune.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/view/look.h"
#include "features/card_care/upgrade/ui_max_upgrades_button.h"

namespace gridlane {

DESCRIBED(UICardRetunePanel)

void UICardRetunePanel::OnRefreshContent(const Param& parameter) {
    m_controller = parameter.Share<IUICardRetunePanelController>();
    Owner().SetActive(m_controller != nullptr);
    Refresh();
}

void UICardRetunePanel::OnWillTransitionIn() {
    using enum UIEventCode;
    Listen({Retuning_SpendUpgradePoint, Retuning_RefundUpgradePoint, Retuning_Reset}, &UICardRetunePanel::Refresh);
}

void UICardRetunePanel::OnWillTransitionOut() {
    UIElement::OnWillTransitionOut();
    // Emptied before the call, so the controller is told once and later refreshes or frames no
    // longer reach it.
    if (auto controller = std::exchange(m_controller, nullptr)) {
        controller->OnWillTransitionOut(*this);
    }
}

void UICardRetunePanel::UpdateCallback() {
    // The local copy keeps the controller alive through the call: OnUpdate may close the popup on
    // expiry, which can empty m_controller meanwhile.
    if (std::shared_ptr<IUICardRetunePanelController> controller = m_controller) {
        controller->OnUpdate(*this);
    }
}

void UICardRetunePanel::Refresh() {
    if (m_controller) {
        m_controller->RefreshUI(*this);
    }
}

void UICardRetunePanel::ShowPoints(const Tune& placed, const Tune& original) {
    auto show = [](Label& label, int points, int all) {
        label.SetText(Format("{0}/{1}", points, all));
        // With 8 of 9 points placed the label reads "8/9" in the warning colour, and returns to
        // the text colour at "9/9".
        label.SetColor(points == all ? Look::kText : Look::kCareful);
    };
    show(*m_respecPointsLabel, placed.UpgradePoints(), original.UpgradePoints());
    show(*m_fusePointsLabel, placed.FusePoints(), original.FusePoints());
    m_confirmRetuneButton->SetInteractable(original.CanBeRetunedTo(placed));
    for (const Ref<UIMaxUpgradesButton>& button : m_maxUpgradesButtons) {
        std::optional<Tune> preset = Tune::Preset(button->ReturnCode(), original.FusePoints());
        // A code without a preset, or a preset that this card cannot be retuned to, disables the
        // button. The points placed so far play no part.
        button->ToggleInteractableState(preset && original.CanBeRetunedTo(*preset));
    }
}

void UICardRetunePanel::SetMaxUpgradeButtonCallbacks(const std::function<void(int)>& callback) {
    m_maxUpgradesPanelRoot->SetActive(callback != nullptr);
    for (const Ref<UIMaxUpgradesButton>& button : m_maxUpgradesButtons) {
        button->SetButtonCallback(callback);
    }
}

}  // namespace gridlane
