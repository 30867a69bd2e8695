/*
 * Shows one goal as its controller dictates. OnRefreshContent remembers the controller and lets it
 * fill the tile through the setters. The looks are sorted by state on waking, which SetState
 * relies on when it uses the state as an index.
 */
#include "features/progression/achievements/screen/ui_achievements_tile.h"

#include "features/progression/achievements/screen/state_properties.h"
#include "foundation/text/local_text.h"

namespace gridlane {

DESCRIBED(UIAchievementsTile)
DESCRIBED(UIAchievementsGrid)
DESCRIBED(UIAchievementsGridEntry)

void UIAchievementsTile::AwakeCallback() {
    // Inactive is the last state, so its number plus one is the number of states.
    SortStateProperties(m_stateProperties, static_cast<int>(TileState::Inactive) + 1, "UIAchievementsTile");
    UIElement::AwakeCallback();
}

void UIAchievementsTile::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIElementController<UIAchievementsTile>>()) {
        m_controller = controller;
        controller->RefreshUI(*this);
    }
}

void UIAchievementsTile::SetState(TileState state) {
    const TileStateProperties& look = m_stateProperties[static_cast<size_t>(state)];
    ControlColors colours = m_claimButton->Colors();
    // The same colour throughout, so hovering or pressing doesn't tint the button.
    colours.normal = colours.highlighted = colours.pressed = colours.selected = colours.disabled =
        look.ButtonBackgroundColour;
    m_claimButton->SetColors(colours);
    m_claimButton->SetInteractable(look.IsButtonInteractable);
    m_claimButton->UpdateState(/*atOnce=*/true);
    m_buttonText->SetColor(look.ButtonTextColour);
    m_canvasGroup->SetAlpha(look.Alpha);
    m_backgroundImage->SetColor(look.BackgroundColour);
    m_progressBar->SetColor(look.BarColour);
    m_rewardGlintObject->SetActive(look.IsRewardGlintVisible);
}

void UIAchievementsTile::SetProgress(int current, int max) {
    // 3 of 4 fills 0.75 of the bar. A maximum of 0 leaves it empty instead of dividing by zero.
    m_progressBar->SetFillAmount(max > 0 ? static_cast<float>(current) / static_cast<float>(max) : 0);
    m_progressText->SetText(LocalText::Format("{0}/{1}", current, max));
}

std::span<const Ref<UIPrizeDisplay>> UIAchievementsTile::CreatePrizeDisplays(size_t count) {
    // Displays are kept for reuse, and new ones are made only when there are too few. If three
    // exist and two are wanted, the third is hidden.
    while (m_spawnedPrizeDisplays.size() < count) {
        m_spawnedPrizeDisplays.push_back(
            m_achievementsPrizeDisplay->Instantiate(m_prizeContentRoot.Get()).Find<UIPrizeDisplay>());
        m_spawnedPrizeDisplays.back()->LocaliseTextComponents();
    }
    for (size_t i = 0; i < m_spawnedPrizeDisplays.size(); ++i) {
        m_spawnedPrizeDisplays[i]->SetActive(i < count);
    }
    // The span points into the vector, so it must not be kept beyond a later call, which may make
    // the vector grow.
    return std::span(m_spawnedPrizeDisplays).first(count);
}

void UIAchievementsTile::OnButtonClick() {
    if (auto callback = m_onButtonClickCallback) {  // a copy, because the call may fill this tile anew
        callback(*this);
    }
}

}  // namespace gridlane
