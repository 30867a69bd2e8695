/*
 * Adds and removes chips in response to events. During Setup a chip hands itself to its choice
 * through a callback, and the choice then writes the text. A tap only calls the choice back: the
 * chip goes when the choice, in switching off, routes the event that destroys it.
 */
#include "features/garage/filters/ui_card_filter_post_it.h"

#include "contracts/ui/ui_event_code.h"

namespace gridlane {

DESCRIBED(UICardFilterPostIt)
DESCRIBED(UICardFilterPostItManager)

void UICardFilterPostIt::Setup(const ComponentActions& actions) {
    m_queryComponentActions = actions;
    actions.onPostItCreatedAction(*this);
}

void UICardFilterPostItManager::AwakeCallback() {
    UIElement::AwakeCallback();
    Listen({UIEventCode::CardFilterQuery_CreatePostIt}, &UICardFilterPostItManager::OnCreatePostIt);
    Listen({UIEventCode::CardFilterQuery_DestroyPostIt}, &UICardFilterPostItManager::OnDestroyPostIt);
    Listen({UIEventCode::CardFilterQuery_ClearAll}, &UICardFilterPostItManager::OnClearAll);
}

void UICardFilterPostItManager::OnCreatePostIt(const ComponentActions& actions) {
    m_postIts.push_back(m_postItTemplate->Instantiate(&m_postItParentTransform->Owner()).Find<UICardFilterPostIt>());
    m_postIts.back()->Setup(actions);
    m_emptyHint->SetActive(false);
    StartRoutine(PositionPostItScrollRectToRight());
}

Routine UICardFilterPostItManager::PositionPostItScrollRectToRight() {
    AWAIT(NextFrame);  // then the row has its new width
    m_postItScrollRect->SetHorizontalPosition(1);
}

void UICardFilterPostItManager::OnDestroyPostIt(UICardFilterPostIt& chip) {
    // Only a chip that is still in the row is destroyed, so an event for one that has already been
    // removed does no harm.
    if (std::erase(m_postIts, &chip)) {
        chip.Owner().Destroy();
    }
    m_emptyHint->SetActive(m_postIts.empty());
}

void UICardFilterPostItManager::OnClearAll() {
    // OnDestroyPostIt shortens the vector, which would invalidate the iterators of an ordinary
    // loop.
    while (!m_postIts.empty()) {
        OnDestroyPostIt(*m_postIts.back());
    }
}

}  // namespace gridlane
