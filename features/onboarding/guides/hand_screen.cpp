/*
 * Finds cards and cells for a guide to point at, and folds or unfolds the match preview. Whether
 * the preview is open is judged by which named targets can be seen, and the panel's own button
 * handlers do the rest.
 */
#include "features/onboarding/guides/hand_screen.h"

#include "contracts/onboarding/lesson_targets.h"
#include "engine/scene/scene.h"
#include "features/garage/ui_bottom_bar_player_hand.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/previews/ui_track_with_opponents_preview_panel.h"
#include "features/onboarding/guides/guide_step.h"
#include "ui/cards/grids/ui_card_grid_entry.h"
#include "ui/cards/hands/ui_hand.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

UIHandCard& HandCard(int slot) {
    // Finds the bar even while it is inactive. The bar and its current hand must exist by the time
    // this is called.
    const UIHand& hand = *Scene::Find<UIBottomBarPlayerHand>(Inactive::Include)->CurrentHand();
    return *hand.HandCards().at(static_cast<size_t>(slot));
}

Ref<SceneObject> FindInHand(const CardRecord& card) {
    const UIHand& hand = *Scene::Find<UIBottomBarPlayerHand>(Inactive::Include)->CurrentHand();
    // Compares addresses, not contents, so of two cards with equal data only the very one asked
    // for is found.
    auto found = std::ranges::find_if(hand.HandCards(),
                                      [&card](const auto& slot) { return slot->AttachedCard().get() == &card; });
    return found == hand.HandCards().end() ? nullptr : Ref<SceneObject>((*found)->Owner());
}

std::vector<Ref<UICardGridEntry>> CellsOf(const UIPickPlayerDeckScreen& screen) {
    std::vector<Ref<UICardGridEntry>> cells;
    screen.QueryCardDeckGridCardSlots([&cells](UICardGridEntry& cell) { cells.emplace_back(cell); });
    return cells;
}

void FoldPreviewAway(const ScreenBase& screen) {
    if (GuideTarget(LessonTarget::kMatchPreview).Find()) {
        screen.Owner().FindBelow<UITrackWithOpponentsPreviewPanel>(Inactive::Include)->OnPanelCloseButtonClicked();
    }
}

void UnfoldPreview(const ScreenBase& screen) {
    // The races button must be in view and the button for filling the hand must not. Seeing the
    // second means that the preview is open already, and the handler isn't called again.
    if (GuideTarget(LessonTarget::kRacesButton).Find() && !GuideTarget(LessonTarget::kAutoFillButton).Find()) {
        screen.Owner().FindBelow<UITrackWithOpponentsPreviewPanel>(Inactive::Include)->OnPanelOpenButtonClicked();
    }
}

}  // namespace gridlane
