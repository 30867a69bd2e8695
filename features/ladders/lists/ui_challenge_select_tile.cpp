/*
 * Connects the tile of a ladder to its controller and carries out the controller's orders on the
 * widgets. OnRefreshContent stores the controller and lets it fill the tile; after that,
 * UpdateCallback and OnButtonClick pass frames and taps to the same controller. Until one has been
 * stored, both do nothing.
 */
#include "features/ladders/lists/ui_challenge_select_tile.h"

#include "features/home/popups/ui_dot_notifications_element.h"
#include "ui/widgets/adjusters/image_setters.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UIChallengeSelectTile)
DESCRIBED(UIChallengeSelectGrid)
DESCRIBED(UIChallengeSelectGridEntry)

void UIChallengeSelectTile::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    // A parameter that isn't such a controller leaves the previous one in place.
    if (auto* controller = parameter.As<IChallengeSelectTileController>()) {
        m_tileController = controller;
        controller->RefreshUI(*this);
    }
}

void UIChallengeSelectTile::UpdateCallback() {
    if (m_tileController) {
        m_tileController->UpdateUI(*this);
    }
}

void UIChallengeSelectTile::OnButtonClick() {
    if (m_tileController) {
        m_tileController->OnButtonClick(*this);
    }
}

// Switches the new badge, the stars and the dot along with the running panel. A caller that wants
// fewer of them, as for a locked ladder, must turn them off after this call.
void UIChallengeSelectTile::SetUIElementsToIsRunningMode(bool isRunning) {
    m_runningPanel->SetActive(isRunning);
    SetNewNotificationActive(isRunning);
    SetStarsAndScoreActive(isRunning);
    EnableRedDotUsage(isRunning);
    SetComingSoonPanelStateActive(!isRunning);
}

void UIChallengeSelectTile::SetNameTexts(const std::string& name) {
    m_nameText->SetText(name);
    m_comingSoonTitleText->SetText(name);
}

// Both panels get the text, so the caller needn't know which one is visible.
void UIChallengeSelectTile::SetTimeTexts(const std::string& time) {
    m_timerText->SetText(time);
    m_comingSoonTimerText->SetText(time);
}

void UIChallengeSelectTile::SetRunningBGImage(const std::string& imageName) {
    m_runningBGImage->Setup(imageName, ScreenImageFlags::Panel);
}

void UIChallengeSelectTile::SetComingSoonBGImage(const std::string& imageName) {
    m_comingSoonBGImage->Setup(imageName, ScreenImageFlags::Panel);
}

void UIChallengeSelectTile::EnableRedDotUsage(bool isEnabled) {
    m_notificationElement->SetActiveStatus(isEnabled);
}

void UIChallengeSelectTile::SetRedDotValue(int value) {
    m_notificationElement->SetValue(value);
}

void UIChallengeSelectTile::SetStars(bool isFinished) {
    // The silver star is shown in both cases; the finished star alone depends on the argument.
    m_silverStar->SetActive(true);
    m_finishedStar->SetActive(isFinished);
}

// The slash belongs to the second label: 14 of 30 stars becomes "14" and "/30".
void UIChallengeSelectTile::SetStarsCount(int playerStarsCount, int ladderTotalStarsCount) {
    m_playerStarsCountText->SetText(std::to_string(playerStarsCount));
    m_ladderTotalStarsCountText->SetText("/" + std::to_string(ladderTotalStarsCount));
}

void UIChallengeSelectTile::SetPanelBackgroundColor(const Color& colour) {
    m_uIColouriser->SetMasterColorAndApply(colour);
}

}  // namespace gridlane
