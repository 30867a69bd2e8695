/*
 * Shows a card record in a grid cell and turns touches into a tap, a scroll of the grid or a drag
 * of the card. Pressing starts the time for a tap; a drag cancels it and goes to the parents as
 * scrolling until enough steps towards the target have lifted the card. From then on the dragger
 * controller is in charge, OnCardDrop hands the record to a slot, and EndPotentialDrag closes the
 * gesture. ShowLook sets the dimmed state, which also decides whether a new drag may lift the
 * card.
 */
#include "ui/cards/grids/ui_card_grid_entry.h"

#include "cards/card_drop_data.h"
#include "cards/card_record.h"
#include "cards/fuse_paths.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/program/clock.h"
#include "engine/ui/canvas.h"
#include "engine/view/window.h"
#include "foundation/maths/intersect_utils.h"
#include "match/engine/hand.h"
#include "platform/audio/play_sound.h"
#include "ui/cards/dragging/simple_ui_card_dragger_controller.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/hands/ui_hand_card.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardGridEntry)

namespace {

constexpr double kLongestTap = 0.35;    // seconds
constexpr float kShortestStep = 0.01f;  // as a fraction of the screen
constexpr int kStepsThatLift = 2;

}  // namespace

UICardGridEntry::UICardGridEntry() : m_cardDraggerController(std::make_shared<SimpleUICardDraggerController>()) {}

std::shared_ptr<CardRecord> UICardGridEntry::CardRecord() const {
    // Inside the class, this method's name hides the type of the same name, so the type needs its
    // namespace.
    return m_dataObject.Share<gridlane::CardRecord>();
}

// ---- Showing a card

void UICardGridEntry::IsOnscreenCallback() {
    UIGridEntry::IsOnscreenCallback();
    ClearEventSubscriptions();  // this function is called again for each refresh of the grid
    Listen({UIEventCode::CardGridEntry_SetPicked}, &UICardGridEntry::OnSetPicked);
    Listen({UIEventCode::Card_Returned}, &UICardGridEntry::OnCardReturned);
    Listen({GameEventCode::PlayerCardUpgrades_CardUpgraded, GameEventCode::PlayerCardServicing_CardServiced,
            GameEventCode::PlayerCardUpgrades_CardFused},
           &UICardGridEntry::OnCardChanged);
    SetupCard();
}

void UICardGridEntry::IsOffscreenCallback() {
    UIGridEntry::IsOffscreenCallback();
    ClearEventSubscriptions();
    GridCard()->Clear();
}

void UICardGridEntry::OnDisableCallback() {
    UIGridEntry::OnDisableCallback();
    // Set directly, because SetPicked does nothing for a face that is inactive in the hierarchy.
    ShowLook(false, 1);
}

void UICardGridEntry::OnDisabled() {
    EndPotentialDrag();
    ShowLook(false, 1);
}

void UICardGridEntry::SetCompact(bool isCompact) {
    if (m_compactCard && isCompact != m_isCompact) {
        // GridCard chooses the face by m_isCompact. These two calls therefore reach the old face,
        // and the one after the assignment reaches the new face, which SetupCard has yet to fill.
        GridCard()->Clear();
        GridCard()->Owner().SetActive(false);
        m_isCompact = isCompact;
        GridCard()->Owner().SetActive(true);
    }
}

void UICardGridEntry::SetupCard() {
    std::shared_ptr<gridlane::CardRecord> card = CardRecord();
    if (!card) {
        return;
    }
    UICard& face = *GridCard();
    if (face.CardRecord() != card) {
        EndPotentialDrag();  // the grid has changed, and the cell under the finger now has another card
        face.Setup(card);
    }
    face.ShowFusingState();
    face.ShowServicingState();
    if (m_showPlayerHandPickedState) {
        // A card in mid-drag counts as picked although the hand may not hold it, so a refresh of
        // the grid doesn't undo its dimming.
        SetPicked(m_cardBeingDragged || m_matchEngine->PlayerHand()->HoldsCard(card));
    }
}

void UICardGridEntry::SetPicked(bool isPicked) {
    const UICard& face = *GridCard();
    if (!face.CardRecord() || !face.Owner().IsActiveInHierarchy()) {
        return;
    }
    // A stock card ignores isPicked. Its alpha only tells whether the player keeps a card of that
    // type.
    if (face.IsStockCard()) {
        ShowLook(false,
                 m_playerDeckService->HasKeptCardOfType(*face.CardData()) ? 1 : face.AllCarsUnownedCanvasAlpha());
        return;
    }
    bool isAway = face.IsHoldingCard() || face.IsServiceCard() || face.IsFusingCard();
    // In a grid that shows the hand's state, a card that is held, in service or fusing isn't
    // dimmed as well: a fusing card with isPicked true gets alpha 1. Where
    // m_showPlayerHandPickedState is off, the same card is dimmed.
    bool isDimmed = isPicked && !(isAway && m_showPlayerHandPickedState);
    ShowLook(isDimmed, isDimmed ? face.HeldCarsCanvasAlpha() : 1);
}

void UICardGridEntry::ShowLook(bool isPicked, float alpha) {
    m_isPicked = isPicked;
    UIUtils::SetGameObjectActive(m_blocker, isPicked);
    if (Ref<UICard> face = GridCard()) {
        face->ShowDropShadow(!isPicked);
    }
    if (m_canvasGroup) {
        m_canvasGroup->SetAlpha(alpha);
    }
}

void UICardGridEntry::MarkAsDropped(const Ref<Object>& dropHandler) {
    SetPicked(static_cast<bool>(dropHandler));
    // Kept for EndPotentialDrag, which dims or restores the card according to it.
    m_dropHandler = dropHandler;
}

void UICardGridEntry::OnSetPicked(const CardGridEntrySetPickedData& data) {
    if (data.cardRecord == CardRecord()) {
        SetPicked(data.isPicked);
    }
}

void UICardGridEntry::OnCardReturned(CardDropData& drop) {
    // A card that comes back from a fuse's slot may still be in the hand.
    bool isInHand = m_showPlayerHandPickedState && m_matchEngine->PlayerHand()->HoldsCard(CardRecord());
    if (drop.CardRecord() == CardRecord() && !isInHand) {
        MarkAsDropped(nullptr);
    }
}

void UICardGridEntry::OnCardChanged(const std::shared_ptr<gridlane::CardRecord>& card) {
    if (card == CardRecord()) {
        // SetupCard skips the face's setup when the record is the same object, as it is here, so
        // the changed details have to be refreshed first.
        GridCard()->SetupDetailsOnly(card);
        SetupCard();
    }
}

// ---- Taps

bool UICardGridEntry::IsScrollViewStationary() const {
    Ref<ScrollView> view = ParentScrollRect();
    // At the far end the view counts as resting whatever its velocity, unless a drag that may lift
    // the card is under way.
    bool restsAtEnd = view && view->NormalizedPosition().x >= 1 && !m_potentialDrag;
    return !view || glm::length(view->Velocity()) < 0.01f || restsAtEnd;
}

void UICardGridEntry::OnPointerDown(PointerEvent&) {
    // A touch on a moving grid only stops it. No time is noted, so letting go selects nothing.
    if (IsScrollViewStationary()) {
        m_pointerDownTime = Clock::UnscaledTime();
    } else {
        ParentScrollRect()->StopMovement();
    }
}

void UICardGridEntry::OnPointerUp(PointerEvent&) {
    // The time is taken out, so one press gives at most one tap. Letting go after 0.2 seconds can
    // select the card, after 0.5 seconds it can't.
    std::optional<double> down = std::exchange(m_pointerDownTime, std::nullopt);
    if (down && Clock::UnscaledTime() - *down < kLongestTap && IsScrollViewStationary() &&
        m_broadcastCardSelectedEvent) {
        Route(UIEventCode::Card_Selected, GridCard());
    }
}

// ---- Drags

void UICardGridEntry::OnBeginDrag(PointerEvent& event) {
    if (m_dragTarget && m_dragTarget->Owner().IsActiveInHierarchy() && !m_isPicked) {
        m_potentialDrag = PotentialDrag{.pointerId = event.pointerId, .position = event.position};
    }
    // The parents get the beginning and the end of each drag, even if the card is lifted in
    // between, so that a scroll they have begun is also ended.
    PointerInput::SendUp(Owner().Parent(), &IBeginDrag::OnBeginDrag, event);
}

void UICardGridEntry::OnDrag(PointerEvent& event) {
    // A car without races can't be picked for the hand, but it can feed a fuse.
    bool canBeLifted = CardRecord() && (CardRecord()->EligableForPicking() || !m_showPlayerHandPickedState);
    if (m_potentialDrag && !m_cardBeingDragged && canBeLifted) {
        FollowPotentialDrag(event.position);
    }
    m_pointerDownTime.reset();
    // Tested after the step above, so the very movement that lifts the card no longer scrolls the
    // grid.
    if (!m_cardBeingDragged) {
        PointerInput::SendUp(Owner().Parent(), &IDrag::OnDrag, event);
    }
}

void UICardGridEntry::OnEndDrag(PointerEvent& event) {
    EndPotentialDrag();
    PointerInput::SendUp(Owner().Parent(), &IEndDrag::OnEndDrag, event);
}

void UICardGridEntry::FollowPotentialDrag(glm::vec2 position) {
    // Small movements are added up to a step, so that a slow hand can lift a card, too.
    glm::vec2 from = m_potentialDrag->position;
    // Each axis is measured against its own screen length: on a screen 2000 wide, a sideways
    // movement of 10 is 0.005 and waits, while one of 30 is 0.015 and counts as a step.
    if (glm::length((position - from) / glm::vec2(Window::ScreenSize())) <= kShortestStep) {
        return;
    }
    int& steps = m_potentialDrag->stepsTowardsTarget;
    // The steps must follow each other. Towards, away, towards, towards counts 1, 0, 1, 2 and
    // lifts the card at the fourth.
    steps = IsValidCardDragDirection(from, position) ? steps + 1 : 0;
    m_potentialDrag->position = position;
    if (steps >= kStepsThatLift) {
        BeginCardDrag();
    }
}

bool UICardGridEntry::IsValidCardDragDirection(glm::vec2 from, glm::vec2 to) const {
    Ref<Canvas> canvas = Canvas::Of(m_dragTarget->Owner());
    // Lengthens the movement by the screen's diagonal, which is 2000 for 1600 by 1200, so that it
    // can reach a target anywhere on the screen. The two points must differ, or there is no
    // direction to normalise; the shortest step ensures that.
    glm::vec2 beyondScreen = to + glm::normalize(to - from) * glm::length(glm::vec2(Window::ScreenSize()));
    std::array<glm::vec3, 4> corners = m_dragTarget->WorldCorners();
    for (size_t i = 0; i < corners.size(); ++i) {
        // The movement is tested against each edge of the target, and the remainder joins the last
        // corner to the first. Crossing one edge is enough.
        if (IntersectUtils::DoLineSegmentsIntersect(from, beyondScreen, canvas->WorldToScreen(corners[i]),
                                                    canvas->WorldToScreen(corners[(i + 1) % corners.size()]))) {
            return true;
        }
    }
    return false;
}

void UICardGridEntry::BeginCardDrag() {
    SetPicked(true);
    // A handler left from an earlier drag would keep the card dimmed even if this drag ended
    // without a drop.
    m_dropHandler = nullptr;
    m_cardBeingDragged = true;
    PlaySound(SoundClipName::PickCard);
    m_cardDraggerController->SetupDrag(CardRecord(), m_potentialDrag->pointerId, m_dragTarget, this);
    Route(UIEventCode::Card_BeginDrag, m_cardDraggerController);
}

void UICardGridEntry::EndPotentialDrag() {
    m_potentialDrag.reset();
    // The flag is cleared before anything else happens, so Card_EndDrag is sent once for each
    // lifted card, however many of the callers end the same drag. Without a lifted card, only the
    // potential drag is forgotten.
    if (std::exchange(m_cardBeingDragged, false)) {
        SetPicked(static_cast<bool>(m_dropHandler));
        Route(UIEventCode::Card_EndDrag, m_cardDraggerController);
    }
}

void UICardGridEntry::OnCardDrop(UIHandCard& handCard) {
    // Once the drag has ended, a drop that arrives late attaches nothing.
    if (m_cardBeingDragged) {
        handCard.AttachCard(CardRecord(), {.useDraggerCardImageAsPlaceholder = true});
        PlaySound(SoundClipName::PlaceCard);
    }
}

void UICardGridEntry::OnCardDrop(ICardFuseSlot& fuseSlot) {
    if (m_cardBeingDragged) {
        fuseSlot.AttachCard(CardRecord());
    }
}

}  // namespace gridlane
