/*
 * Turns counts of stars and areas into what the badges on a festival's tiles show. The lock and
 * the progress bar can be refreshed by a controller that arrives as the parameter, or set directly
 * through their methods. The boss's progression keeps the star bar and adds area badges and a
 * lock, which it hides once all areas are completed.
 */
#include "features/festivals/tiles/ui_festival_tile_badges.h"

#include <cmath>

#include "engine/core/format.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIFestivalTileLock)
DESCRIBED(UIFestivalAreaBossTileLock)
DESCRIBED(UIFestivalTileProgression)
DESCRIBED(UIFestivalAreaBossTileProgressionBadge)
DESCRIBED(UIFestivalAreaBossTileProgression)

void UIFestivalTileLock::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    // A parameter of another kind is passed over, and the lock keeps what it shows.
    if (auto* controller = parameter.As<IUIElementController<UIFestivalTileLock>>()) {
        controller->RefreshUI(*this);
    }
}

void UIFestivalTileLock::SetText(int numerator, int denominator) {
    // The second label is optional. For 3 of 5, the labels read "3" and "/5" if it exists, and
    // otherwise the first reads "3/5".
    UIUtils::SetText(m_lockTextNumerator, Format(m_lockTextDenominator ? "{0}" : "{0}/{1}", numerator, denominator));
    UIUtils::SetText(m_lockTextDenominator, Format("/{0}", denominator));
    // The overload with a single count hides this label, so it has to be shown again here.
    UIUtils::SetGameObjectActive(m_lockTextDenominator, true);
}

void UIFestivalTileLock::SetText(int count) {
    UIUtils::SetText(m_lockTextNumerator, count);
    UIUtils::SetGameObjectActive(m_lockTextDenominator, false);
}

int UIFestivalTileProgression::Percentage(int playerStars, int maxStars) {
    // Tested before the division, so 0 of 0 stars gives 100 and does not divide by zero.
    if (playerStars >= maxStars) {
        return 100;
    }
    float percent = static_cast<float>(playerStars) / static_cast<float>(maxStars) * 100;
    // Rounding alone would reach the ends too early: 1 of 300 rounds to 0 but gives 1, and 299 of
    // 300 rounds to 100 but gives 99.
    return playerStars == 0 ? 0 : std::clamp(static_cast<int>(std::lrint(percent)), 1, 99);
}

void UIFestivalTileProgression::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIElementController<UIFestivalTileProgression>>()) {
        controller->RefreshUI(*this);
    }
}

void UIFestivalTileProgression::SetProgress(int playerStars, int maxStars) {
    int percent = Percentage(playerStars, maxStars);
    UIUtils::SetGameObjectActive(m_isCompletedObject, percent == 100);
    UIUtils::SetGameObjectActive(m_progressionBG, percent < 100);
    UIUtils::SetText(m_progressionText, Localisation::LocaliseFormat("PERCENT", percent));
    UIUtils::SetImageFillAmount(m_progressionBarImage, static_cast<float>(percent) / 100);
}

void UIFestivalAreaBossTileProgressionBadge::SetIsCompleted(bool isCompleted) {
    UIUtils::SetGameObjectActive(m_areaCompletedImage, isCompleted);
    UIUtils::SetGameObjectActive(m_areaNotCompletedImage, !isCompleted);
}

void UIFestivalAreaBossTileProgression::SetAreasCompleted(int completed, int total) {
    m_lock->SetActive(completed < total);
    m_lock->SetAreasCompletedText(completed, total);
    // With 2 of 3 areas completed and five badges, the first two show as completed, the third as
    // not completed, and the last two are hidden.
    for (int area = 0; const auto& badge : m_progressionBadges) {
        badge->Owner().SetActive(area < total);
        badge->SetIsCompleted(area++ < completed);
    }
}

}  // namespace gridlane
