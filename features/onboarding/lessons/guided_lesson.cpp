/*
 * Runs the loop that keeps a guide popup in step with the screen in front. Update waits until the
 * screens are at rest, closes a guide that belongs to another screen, then asks StepFor and lets
 * Do carry out the answer. ShowGuide keeps the step in m_step and either updates the open popup or
 * opens one, which RefreshUI fills when it arrives. Start takes over the back button and End gives
 * it back.
 */
#include "features/onboarding/lessons/guided_lesson.h"

#include "cards/card_record.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/ui/i_back_button_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "features/garage/grids/ui_card_deck_grid_entry.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "features/onboarding/guides/ftue_highlight_panel.h"
#include "ui/cards/grids/ui_card_grid_entry.h"

namespace gridlane {

void GuidedLesson::Start(int lessonOrder, bool isRepeat) {
    FtueLesson::Start(lessonOrder, isRepeat);
    // Lets End return the back button only if this lesson took it.
    m_hasTakenBackButton = true;
    m_backButtonService->SetActive(MayGoBack());
}

void GuidedLesson::Update() {
    FtueLesson::Update();
    if (HasAskedToComplete()) {
        return;
    }
    // Something has opened above the guide or the guide has gone, so it is dropped and may be
    // shown again for the new front.
    if (m_guide && m_screenManager->TopPopup() != m_guide) {
        CloseGuide();
    }
    if (!m_ftueManager->AreScreensAtRest()) {
        if (Front() != m_guidedFront) {  // a story may have led the player elsewhere, and would wait behind the guide
            CloseGuide();
        }
        return;
    }
    Ref<ScreenBase> front = Front();
    // The exchange stands first so that the new front is remembered even when no guide is open.
    // StepFor is then asked in a later frame, after the guide has closed.
    if (std::exchange(m_guidedFront, front) != front && m_guide) {
        CloseGuide();
        Route(UIEventCode::TopBar_SetLayerForBlur, front);  // a popup closed beneath the guide leaves it blurred
        return;
    }
    Step step = StepFor(*front);
    bool isGuiding = std::holds_alternative<GuideStep>(step);
    Do(step);
    // The step may have ended the lesson, and End has then released the back button. Setting it
    // here would take it away again.
    if (IsRunning()) {
        m_backButtonService->SetActive(!isGuiding && (MayGoBack() || front.As<PopupBase>()));
    }
}

void GuidedLesson::Do(const Step& step) {
    if (const auto* shown = std::get_if<GuideStep>(&step)) {
        ShowGuide(*shown);
        return;
    }
    // Any step without a guide removes the one on show, and Wait does nothing more than that.
    CloseGuide();
    if (const auto* own = std::get_if<std::function<void()>>(&step)) {
        (*own)();
    } else if (std::get<Act>(step) == Act::PutOff) {
        PutOff();
    } else if (std::get<Act>(step) == Act::Complete) {
        Complete();
    }
}

void GuidedLesson::End() {
    FtueLesson::End();
    if (m_hasTakenBackButton) {
        m_backButtonService->SetActive(true);
    }
    m_hasTakenBackButton = false;
    if (!m_step || !m_step->onTap || !HasAskedToComplete()) {  // the last message stays until the player taps it away
        CloseGuide();
    }
}

// ---- The guide

void GuidedLesson::ShowGuide(GuideStep step) {
    m_step = std::move(step);
    if (m_guide) {
        m_guide->Guide().Show(*m_step);
        return;
    }
    auto opened = [this](PopupBase&) {
        if (!m_step) {  // it was closed again while it was loading
            CloseGuide();
        }
    };
    m_screenManager->OpenPopup(m_guideName, this, WhileAlive(this, opened));
}

void GuidedLesson::RefreshUI(FtueGuidePopup& popup) {
    m_guide = popup;
    // The step may have been cleared while the popup was loading. An empty one is shown then, and
    // the callback in ShowGuide closes the popup.
    popup.Guide().Show(m_step.value_or(GuideStep{}));
}

void GuidedLesson::CloseGuide() {
    m_step.reset();
    // m_guide is emptied before the popup closes, so a second call finds nothing left to close.
    if (Ref<FtueGuidePopup> guide = std::exchange(m_guide, nullptr)) {
        m_screenManager->ClosePopup(guide, true);
    }
}

// ---- Steps that many take

GuideStep GuidedLesson::Tell(std::string text, GuideTarget about, int& told) {
    // The count is captured when the message is made, so two taps on one message still raise
    // `told` from 0 to 1 and not to 2. `told` is held by reference and has to be a field of the
    // lesson, whose life WhileAlive checks.
    return {.text = std::move(text),
            .target = std::move(about),
            .touch = GuideTouch::Anywhere,
            .onTap = WhileAlive(this, [&told, now = told] { told = now + 1; })};
}

GuidedLesson::Step GuidedLesson::LeadToGarage(std::string text, const ScreenBase& front) {
    if (!dynamic_cast<const PopupBase*>(&front) && GuideTarget(LessonTarget::kMyCarsButton).Find()) {
        return GuideStep{.text = std::move(text), .target = LessonTarget::kMyCarsButton};
    }
    return WaitOrPutOff(front);
}

GuidedLesson::Step GuidedLesson::WaitOrPutOff(const ScreenBase& front) {
    return dynamic_cast<const PopupBase*>(&front) ? Act::Wait : Act::PutOff;
}

// Looks for the card in the cells on show first. If it isn't fully inside the window, the grid is
// sent there and null is returned, so the caller has to ask again in later frames.
Ref<SceneObject> GuidedLesson::BringIntoView(UICardDeckGrid& grid, const CardRecord& card) {
    if (!grid.HasBeenPopulated() || grid.IsScrollingToObject()) {
        return nullptr;
    }
    const RectTransform& window = *grid.ParentScrollRect()->Owner().GetRect();
    for (const Ref<UIGridEntry>& column : grid.GridEntriesUsed()) {
        for (const Ref<UICardGridEntry>& cell : column.As<UICardDeckGridEntry>()->CardSlots()) {
            Rect area = AreaSeenFrom(window, cell->Owner());
            // Both corners must lie inside, since a cell cut off at the edge would be a poor
            // target for a drag.
            if (cell->CardRecord().get() == &card && window.GetRect().Contains(area.min) &&
                window.GetRect().Contains(area.Max())) {
                return cell->Owner();
            }
        }
    }
    GridItems columns = grid.GridDataSource();
    for (int index = 0; index < columns.Count(); ++index) {
        if (std::ranges::count(columns[index].As<GridRow>()->cells, &card, &Param::As<CardRecord>) > 0) {
            // Scrolls to the column before the card's own, which leaves some room beside it:
            // column 5 scrolls to 4, and column 0 stays at 0.
            grid.ScrollToObject(columns[std::max(index - 1, 0)]);
        }
    }
    return nullptr;
}

}  // namespace gridlane
