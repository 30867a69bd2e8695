/*
 * Runs one location tile on the map. Setup stores a controller and lets it fill the tile through
 * the setters, and taps then go to that controller; a tile without one routes Location_Selected
 * with itself. The padlock animations share the layout values read in AwakeCallback, which
 * RestorePadlock puts back before each Play.
 */
#include "features/campaign/locations/ui_location.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "platform/haptics.h"

namespace gridlane {

DESCRIBED(UILocation)

void UILocation::AwakeCallback() {
    UIElement::AwakeCallback();
    UIUtils::SetGameObjectActive(m_prizePreviewPanel, false);
    m_padlockDefaultSizeDelta = m_padlockImage->Owner().GetRect()->SizeDelta();
    m_padlockOverlayOffsetMax = m_padlockImageOverlayRectTransform->OffsetMax();
    m_padlockOverlayOffsetMin = m_padlockImageOverlayRectTransform->OffsetMin();
}

void UILocation::Setup(IUILocationController& controller) {
    m_controller = controller;
    controller.RefreshUI(*this);
}

void UILocation::Clear() {
    m_controller = nullptr;
    m_locationImage->Clear();
    m_locationLockedImage->Clear();
    StopAllRoutines();
}

void UILocation::OnHasTransitionedIn() {
    UIElement::OnHasTransitionedIn();
    if (m_controller) {
        // Comes before the controller's turn, so that an animation it starts here begins from the
        // layout's padlock.
        RestorePadlock();
        m_controller->OnHasTransitionedIn(*this);
    }
}

void UILocation::OnClicked() {
    if (m_controller) {
        m_controller->OnClicked(*this);
    } else {
        Haptics::Play(HapticFeedback::LightImpact);
        Route(UIEventCode::Location_Selected, this);
    }
}

void UILocation::SetPrizeCarPreviews(const std::vector<CampaignPrizeCarData>& cars) {
    UIUtils::SetGameObjectActive(m_prizePreviewPanel, !cars.empty());
    // Walks the cards, not the cars: with three cards and two cars the third card is hidden, and
    // cars beyond the last card are left out.
    for (size_t place = 0; place < m_prizePreviewCards.size(); ++place) {
        UIUtils::SetGameObjectActive(m_prizePreviewCards[place], place < cars.size());
        if (place < cars.size()) {
            m_prizePreviewCards[place]->Setup(cars[place]);
        }
    }
}

// ---- Pictures

void UILocation::SetImage(UILoadedImage& image, const std::string& path) {
    if (path.empty()) {
        image.Clear();
    } else {
        // The fit starts from the image's callback, and WhileAlive drops that callback once the
        // tile is gone.
        image.Setup(path, ScreenImageFlags::Panel, false,
                    WhileAlive(this, [this](UILoadedImage&) { StartRoutine(FitImages()); }));
    }
}

/// Waits until the list has given the tile its size.
Routine UILocation::FitImages() {
    AWAIT(EndOfFrame);
    AWAIT(EndOfFrame);
    m_lockedImageAspectRatioFitter->Fit(true);
    m_locationImageAspectRatioFitter->Fit(true);
}

// ---- The padlock

void UILocation::Play(const char* state) {
    // A KillAnim left from the previous animation would otherwise switch the animator off in the
    // middle of this one.
    StopRoutine(m_killAnim);
    RestorePadlock();
    m_animator->Play(state);
    m_killAnim = StartRoutine(KillAnim());
}

Routine UILocation::KillAnim() {
    AWAIT(NextFrame);
    // A normalised time of 1 means that the state has played through once.
    AWAIT(Until([this] { return m_animator->NormalisedTime() >= 1; }));
    m_animator->SetEnabled(false);
}

void UILocation::SetEnabledAnimator(bool isEnabled) {
    // A pending KillAnim could later undo what the caller asks for here.
    StopRoutine(m_killAnim);
    m_animator->SetEnabled(isEnabled);
}

void UILocation::RestorePadlock() {
    m_padlockImageOverlayRectTransform->SetOffsets(m_padlockOverlayOffsetMin, m_padlockOverlayOffsetMax);
    m_padlockImage->Owner().GetRect()->SetSizeDelta(m_padlockDefaultSizeDelta);
}

}  // namespace gridlane
