/*
 * Lets one reusable card object follow a touch. The template is requested on awake, and the events
 * are heard from the transition in until the dragger is disabled. A begin event leads to
 * BeginCardDrag, directly or through a controller; UpdateCallback then moves the card, and
 * EndCardDrag hides it. A non-null m_cardRecord is what marks a drag as running. CutShort ends a
 * drag that gets no drop and tells its source.
 */
#include "ui/cards/dragging/ui_card_dragger.h"

#include "cards/card_record.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/assets/object_template.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "engine/program/input.h"
#include "engine/ui/canvas.h"
#include "foundation/log/debug_utils.h"
#include "foundation/maths/curve_utils.h"
#include "platform/assets/i_async_resource_loader.h"
#include "platform/audio/play_sound.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

DESCRIBED(UICardDragger)

void UICardDragger::AwakeCallback() {
    UIElement::AwakeCallback();
    constexpr bool kCache = false;
    m_loader->LoadResource(m_draggableCardName, kCache, WhileAlive(this, &UICardDragger::OnTemplateLoaded));
}

void UICardDragger::OnTemplateLoaded(const std::shared_ptr<ObjectTemplate>& card) {
    m_draggableCardTemplate = card;
    MakeDraggableCard();
}

void UICardDragger::MakeDraggableCard() {
    // Returns early while the card exists or before the template is loaded, so BeginCardDrag can
    // call this for each drag.
    if (m_draggableCard || !m_draggableCardTemplate) {
        return;
    }
    m_draggableCard = &m_draggableCardTemplate->InstantiateInactive(&Owner());
    // The new card is still inactive, so the search has to include inactive objects.
    m_draggableCardUICard = m_draggableCard->FindBelow<UICard>(Inactive::Include);
    m_draggableCardUICard->LocaliseTextComponents();
    // Kept as the base for all scaling, because ScaleTowardsDragTarget overwrites the card's own
    // scale.
    m_draggableCardStartLocalScale = m_draggableCard->GetTransform().LocalScale();
}

void UICardDragger::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    // Clearing first prevents a repeated transition from subscribing twice and handling each event
    // twice.
    ClearEventSubscriptions();
    Listen({UIEventCode::Card_BeginDrag}, &UICardDragger::OnCardBeginDrag);
    Listen({UIEventCode::Card_EndDrag}, &UICardDragger::OnCardEndDrag);
}

void UICardDragger::OnDisableCallback() {
    UIElement::OnDisableCallback();
    ClearEventSubscriptions();
    // The end event is no longer heard from here on, so a running drag has to be ended now.
    CutShort();
}

void UICardDragger::OnDestroyCallback() {
    UIElement::OnDestroyCallback();
    // During a drag the card hangs below another canvas, where it wouldn't be destroyed along with
    // this object.
    if (m_draggableCard) {
        m_draggableCard->Destroy();
    }
}

void UICardDragger::OnPause(bool paused) {
    if (paused) {
        CutShort();
    }
}

// ---- Starting a drag

void UICardDragger::OnCardBeginDrag(const Param& parameter) {
    if (!IsActiveAndEnabled()) {
        return;
    }
    if (const auto* drag = parameter.As<CardBeginDragData>()) {
        BeginCardDrag(drag->cardRecord, drag->pointerId, drag->dragTarget);
    } else if (auto* controller = parameter.As<IUICardDraggerController>()) {
        // The controller calls back into the dragger. SimpleUICardDraggerController first sets who
        // is told of a cut, then calls BeginCardDrag.
        controller->OnBeginDrag(*this);
    }
}

void UICardDragger::BeginCardDrag(std::shared_ptr<gridlane::CardRecord> cardRecord, int pointerId,
                                  const Ref<Transform>& dragTarget) {
    MakeDraggableCard();  // the old one may have been destroyed with a popup that closed during a drag
    // Checked before anything of the drag is stored, so a refused drag leaves the record, the
    // pointer and the canvas as they were.
    if (!m_draggableCard || !cardRecord || !HasTouch(*cardRecord, pointerId)) {
        return;
    }
    m_cardRecord = std::move(cardRecord);
    m_pointerId = pointerId;
    // Chosen anew for each drag, since a popup may have opened or closed since the last one.
    m_draggableCardParentCanvas = TopCanvas();
    if (m_draggableCardParentCanvas) {
        m_draggableCard->SetParent(&m_draggableCardParentCanvas->Owner(), Keep::Local);
    }
    // Needs the canvas set above to convert the point. Placing the card before it is activated
    // keeps it from appearing where the last drag ended, and the start distance below is measured
    // from here.
    ProcessTouchPosition(Input::Touches()[pointerId].position);
    m_draggableCard->GetTransform().SetLocalScale(m_draggableCardStartLocalScale);
    m_draggableCard->SetActive(true);
    m_draggableCardUICard->Setup(m_cardRecord);
    m_draggableCardUICard->ShowServicingState();

    // With 0 here, no distance is smaller than the start, so the card keeps its base scale.
    // Without the reset, a drag without a target would still scale towards the previous one.
    m_draggableCardStartDistanceToDragTargetSqr = 0;
    if (m_scaleCardTowardsDragTarget && dragTarget) {
        m_dragTargetWorldPosition = dragTarget->Position();
        m_draggableCardStartDistanceToDragTargetSqr = DistanceToDragTargetSqr();
    }
}

// The id is an index into the current touches: with two touches, 0 and 1 pass, while -1 and 2 are
// logged and refused.
bool UICardDragger::HasTouch(const gridlane::CardRecord& card, int pointerId) const {
    int touches = static_cast<int>(Input::Touches().size());
    if (pointerId >= 0 && pointerId < touches) {
        return true;
    }
    std::string fault = pointerId < 0 ? "== -1" : Format(">= {0}", touches);
    DebugUtils::LogError(this, Format("Attempting to drag {0} but pointerId {1}", card.CardData().Name(), fault),
                         "BeginCardDrag");
    return false;
}

// Picks the canvas that the card is drawn on: the highest one of an open popup, otherwise the
// first shown canvas of the named screens, tried in this order, otherwise the one that the dragger
// is on.
Ref<Canvas> UICardDragger::TopCanvas() const {
    if (m_screenManager->IsPopupOpen()) {
        return m_screenManager->TopPopup()->GetCanvasWithHighestSortingOrder();
    }
    for (const char* name : {"TopBarScreen", "BottomBarScreen", "ChallengeCardScreen"}) {
        if (!m_screenManager->HasScreen(name)) {
            continue;
        }
        const std::vector<Ref<Canvas>>& canvases = m_screenManager->GetScreen(name)->Canvases();
        auto shown = std::ranges::find_if(canvases, [](const Ref<Canvas>& canvas) {
            return canvas && canvas->IsActiveAndEnabled() && canvas->Root().IsEnabled();
        });
        if (shown != canvases.end()) {
            return *shown;
        }
    }
    return Canvas::Of(Owner());
}

// ---- Following the finger

void UICardDragger::UpdateCallback() {
    UIElement::UpdateCallback();
    if (!m_cardRecord) {
        return;
    }
    const std::vector<Touch>& touches = Input::Touches();
    // The card can vanish with a popup that closes, and the last touch can end without an end
    // event. Both would leave the drag running, so it is cut short.
    if (!m_draggableCard || touches.empty()) {
        CutShort();
    } else if (static_cast<size_t>(m_pointerId) < touches.size()) {
        ProcessTouchPosition(touches[m_pointerId].position);
        ScaleTowardsDragTarget();
    }
}

void UICardDragger::ProcessTouchPosition(glm::vec2 screenPoint) {
    // Without a canvas the screen point itself serves as the world position, at depth 0.
    m_draggableCard->GetTransform().SetPosition(m_draggableCardParentCanvas
                                                    ? m_draggableCardParentCanvas->ScreenToWorld(screenPoint)
                                                    : glm::vec3(screenPoint, 0));
}

float UICardDragger::DistanceToDragTargetSqr() const {
    // The conversion to vec2 drops the depth, so a target on another plane isn't counted as
    // farther away.
    glm::vec2 away(m_draggableCard->GetTransform().Position() - m_dragTargetWorldPosition);
    return glm::dot(away, away);
}

void UICardDragger::ScaleTowardsDragTarget() {
    float distance = DistanceToDragTargetSqr();
    float start = m_draggableCardStartDistanceToDragTargetSqr;
    // The ratio is one of squared distances: at half the start distance it is 0.25, not 0.5. At
    // the start distance or beyond, nearness is 0 and the card has its base scale; on the target
    // it is largest. The comparison also prevents a division by a start of 0.
    float nearness = distance < start ? 1 - CurveUtils::CubicOut(distance / start) : 0;
    m_draggableCard->GetTransform().SetLocalScale(m_draggableCardStartLocalScale *
                                                  std::lerp(1.f, m_cardScaleMultiplierAtDragTarget, nearness));
}

// ---- Ending a drag

void UICardDragger::OnCardEndDrag(const Param& parameter) {
    if (parameter.As<CardEndDragData>()) {
        PlaySound(SoundClipName::PlaceCard);
        EndCardDrag();
    } else if (auto* controller = parameter.As<IUICardDraggerController>()) {
        controller->OnEndDrag(*this);
    } else {
        DebugUtils::LogError(
            this,
            "UICardDragger:OnCardEndDrag expected to receive a two object[] containing a CardRecord, and an int!");
    }
}

// Can also be called while no drag is running. The state is cleared even if the card object is
// gone.
void UICardDragger::EndCardDrag() {
    m_cardRecord = nullptr;
    m_pointerId = -1;
    m_draggableCardParentCanvas = nullptr;
    // Otherwise a later drag that begins with plain data, which sets no handler, would notify the
    // source of this one.
    m_parentEndDragHandler = nullptr;
    if (m_draggableCard) {
        m_draggableCard->SetActive(false);
        m_draggableCardUICard->Clear();
        // Takes the card off the borrowed canvas, so that it isn't destroyed with a popup that
        // closes later.
        m_draggableCard->SetParent(&Owner(), Keep::Local);
    }
}

void UICardDragger::CutShort() {
    if (!m_cardRecord) {
        return;
    }
    // Copied because EndCardDrag clears the member. The source is told last, when the drag is
    // fully over, so it may begin a new one.
    Ref<ICardDragSource> source = m_parentEndDragHandler;
    EndCardDrag();
    if (source) {
        source->OnDragCutShort();
    }
}

}  // namespace gridlane
