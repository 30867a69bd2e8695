/*
 * Runs the tutorial on four screens in turn, from home through the mode list and the map to the
 * deck. The first three steps put a tap offer over a control and end; the callback given to
 * OfferTap then routes the events that lead onwards. The deck step plays by itself up to its last
 * tap: it fills the hand card by card, completes the story and starts SecondMatch.
 */
#include "features/onboarding/tutorial/opening/first_location_overlays.h"

#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/assets/assets.h"
#include "engine/program/clock.h"
#include "features/campaign/locations/ui_location_grid.h"
#include "features/campaign/locations/ui_pick_location_screen.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/onboarding/guides/ftue_highlight_panel.h"
#include "features/onboarding/guides/hand_screen.h"
#include "features/onboarding/tutorial/opening/way_to_campaign.h"
#include "foundation/maths/curve_utils.h"
#include "match/engine/hand.h"
#include "platform/haptics.h"
#include "platform/variables/game_mode_enum.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/grids/ui_card_grid_entry.h"
#include "ui/cards/hands/ui_hand_card.h"
#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

DESCRIBED(UIHomeScreenFirstLocationTutorialOverlay)
DESCRIBED(UISinglePlayerModeSelectFirstLocationTutorialOverlay)
DESCRIBED(UIPickLocationScreenFirstLocationTutorialOverlay)
DESCRIBED(UIPickPlayerDeckScreenFirstLocationTutorialOverlay)

namespace {

constexpr double kTimeToSettle = 0.5;  // seconds

void PutIntoHand(const std::shared_ptr<CardRecord>& card, int slot) {
    HandSetWithCardData data{};
    data.cardRecord = card;
    data.slot = slot;
    Route(UIEventCode::Hand_SetWithCard, data);
}

}  // namespace

Routine UIHomeScreenFirstLocationTutorialOverlay::Script() {
    OfferTap(0, &WayToCampaign::ShowSinglePlayerModes);
    co_return;
}

Routine UISinglePlayerModeSelectFirstLocationTutorialOverlay::Script() {
    auto enterCampaign = [] {
        Haptics::Play(HapticFeedback::LightImpact);
        Route(GameEventCode::GameMode_RequestEnterGameMode, Assets::Get<GameModeEnum>("CampaignMode"));
    };
    OfferTap(0, enterCampaign, TileOf(*ParentScreen()->Owner().FindBelow<UIRecyclingList>(Inactive::Skip), 0));
    co_return;
}

Routine UIPickLocationScreenFirstLocationTutorialOverlay::Script() {
    Ref<UIRecyclingList> map = Parent<UIPickLocationScreen>().LocationGrid();
    Route(AnalyticsEventCode::OnBoarding_PickLocation);
    // The scroll has to end before the offer is made, because the offer points at the tile of the
    // first location.
    AWAIT(ScrollToStart(map));
    auto select = [] {
        Route(AnalyticsEventCode::Flow_UK);
        Route(UIEventCode::Tutorial_StartStoryMandatory, TutorialStory::LocationBossUK1);
        WayToCampaign::SelectFirstLocation();
    };
    OfferTap(0, select, TileOf(*map, 0));
}

Routine UIPickPlayerDeckScreenFirstLocationTutorialOverlay::Script() {
    enum { kFiveCars, kGo };
    Route(AnalyticsEventCode::OnBoarding_PlayerDeck);
    FoldPreviewAway(*ParentScreen());
    AWAIT(Tell(kFiveCars));
    AWAIT(TakeMessageOut());
    std::vector<Ref<UICardGridEntry>> cells = CellsOf(Parent<UIPickPlayerDeckScreen>());
    // Both limits count: with three cells only slots 0 to 2 are filled, and cells beyond the
    // hand's size are left alone. Each flight is awaited because they all share the one
    // FlyingCard.
    for (int slot = 0; slot < std::min(static_cast<int>(cells.size()), Hand::k_maxHandSize); ++slot) {
        AWAIT(Carry(cells[slot]->CardRecord(), cells[slot]->Owner(), slot));
    }
    AWAIT(Seconds(kTimeToSettle));
    AWAIT(AskForTap(kGo));
    WayToCampaign::TakeQuitButtonAway(*m_screenManager);
    // This story is closed before SecondMatch is requested, and both come before the click on next
    // that moves the player on.
    Complete();
    Route(UIEventCode::Tutorial_StartStoryMandatory, TutorialStory::SecondMatch);
    Route(UIEventCode::BottomBar_NextClicked);
}

Routine UIPickPlayerDeckScreenFirstLocationTutorialOverlay::Carry(std::shared_ptr<CardRecord> card,
                                                                  Ref<SceneObject> from, int slot) {
    SceneObject& flying = *Owner().FindChild("FlyingCard");
    // Both centres are expressed in the overlay's own rectangle, because the flying card is
    // positioned there while cell and slot lie elsewhere.
    glm::vec2 start = AreaSeenFrom(*Owner().GetRect(), *from).Center();
    glm::vec2 end = AreaSeenFrom(*Owner().GetRect(), HandCard(slot).Owner()).Center();
    flying.GetRect()->SetAnchoredPosition(start);
    flying.SetActive(true);
    flying.Find<UICard>()->Setup(card);
    Route(UIEventCode::CardGridEntry_SetPicked, CardGridEntrySetPickedData{card, true});
    AWAIT(Seconds(m_draggableCardMoveDelay));
    double began = Clock::UnscaledTime();
    for (float way = 0; way < 1;) {
        AWAIT(NextFrame);
        // Elapsed time drives the flight, so its length doesn't depend on the frame rate. After
        // 0.07 of 0.35 seconds way is 0.2; a late frame is clamped to 1, which ends the loop at
        // the slot.
        way = std::min(static_cast<float>(Clock::UnscaledTime() - began) / m_draggableCardMoveToHandTime, 1.f);
        flying.GetRect()->SetAnchoredPosition(
            glm::mix(start, end, CurveUtils::ApplyCurve(CurveUtils::CurveType::kSineOut, way)));
    }
    AWAIT(Seconds(m_draggableCardDropDelay));
    flying.SetActive(false);
    PutIntoHand(card, slot);
}

}  // namespace gridlane
