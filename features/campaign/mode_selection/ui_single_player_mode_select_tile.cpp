/*
 * Shows one controller at a time on a reusable tile and passes taps on to it. A refresh first
 * hides the optional parts, then the controller fills the tile through its setters. The background
 * picture is loaded by a routine, which ends when another picture is set or the tile is disabled.
 * The progress bar has its own refresh and turns a fraction into a fill and a percentage.
 */
#include "features/campaign/mode_selection/ui_single_player_mode_select_tile.h"

#include <algorithm>
#include <cmath>

#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UISinglePlayerModeSelectTile)
DESCRIBED(UISinglePlayerModeSelectTileProgress)

void UISinglePlayerModeSelectTile::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUISinglePlayerModeTileController>()) {
        m_controller = controller;
        SetActiveFestivalParts(false);
        SetActiveBossCompleteObject(false);
        SetActiveLockObject(false);
        // The controller has a RefreshUI for the tile and one for the progress bar; the cast picks
        // the tile's.
        static_cast<IUIElementController<UISinglePlayerModeSelectTile>*>(controller)->RefreshUI(*this);
    }
}

void UISinglePlayerModeSelectTile::OnClicked() {
    if (m_controller) {
        m_controller->OnButtonClicked();
    }
}

void UISinglePlayerModeSelectTile::SetBackgroundImage(const std::string& path, const std::string& fallback) {
    // A picture still loading for the previous controller could otherwise arrive late and cover
    // the new one.
    StopAllRoutines();
    StartRoutine(UIUtils::LoadImageAsync(m_backgroundImage, path, fallback));
}

void UISinglePlayerModeSelectTile::SetBackgroundImageDesaturation(bool isDesaturated) {
    m_backgroundImage->SetMaterialFloatPropertyAsInstance(ValueId("_EffectAmount"), isDesaturated ? 1 : 0);
}

void UISinglePlayerModeSelectTile::OnDisableCallback() {
    UIElement::OnDisableCallback();
    StopAllRoutines();
    m_backgroundImage->Clear();
}

void UISinglePlayerModeSelectTileProgress::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIElementController<UISinglePlayerModeSelectTileProgress>>()) {
        // Comes before RefreshUI, so that a controller without progress to show can switch the bar
        // off again.
        EnableProgressDisplay(true);
        controller->RefreshUI(*this);
    }
}

void UISinglePlayerModeSelectTileProgress::SetProgress(float progress) {
    constexpr float kRoundingError = 1e-4f;  // without it, 0.15 would be shown as 16 %
    progress = std::clamp(progress, 0.f, 1.f);
    UIUtils::SetImageFillAmount(m_fillImage, progress);
    // Rounds up: 0.001 becomes 1 and 0.995 already 100, while 0 stays 0.
    UIUtils::SetText(m_percentageText, Localisation::LocaliseFormat(
                                           "PERCENT", static_cast<int>(std::ceil(progress * 100 - kRoundingError))));
}

}  // namespace gridlane
