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
    m_hasTakenBackButton = true;
    m_backButtonService->SetActive(MayGoBack());
}

void GuidedLesson::Update() {
    FtueLesson::Update();
    if (HasAskedToComplete()) {
        return;
    }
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
    if (std::exchange(m_guidedFront, front) != front && m_guide) {
        CloseGuide();
        Route(UIEventCode::TopBar_SetLayerForBlur, front);  // a popup closed beneath the guide leaves it blurred
        return;
    }
    Step step = StepFor(*front);
    step ? ShowGuide(*step) : CloseGuide();
    if (IsRunning()) {
        m_backButtonService->SetActive(!step && (MayGoBack() || front.As<PopupBase>()));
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
    popup.Guide().Show(m_step.value_or(GuideStep{}));
}

void GuidedLesson::CloseGuide() {
    m_step.reset();
    if (Ref<FtueGuidePopup> guide = std::exchange(m_guide, nullptr)) {
        m_screenManager->ClosePopup(guide, true);
    }
}

// ---- Steps that many take

GuideStep GuidedLesson::Tell(int part, GuideTarget about, int& told) {
    return {.part = part, .target = std::move(about), .touch = GuideTouch::Anywhere, .onTap = [&told, now = told] {
                told = now + 1;
            }};
}

GuidedLesson::Step GuidedLesson::LeadToGarage(int part, const ScreenBase& front) {
    if (!dynamic_cast<const PopupBase*>(&front) && GuideTarget(LessonTarget::kMyCarsButton).Find()) {
        return GuideStep{.part = part, .target = LessonTarget::kMyCarsButton};
    }
    return WaitOrPutOff(front);
}

GuidedLesson::Step GuidedLesson::WaitOrPutOff(const ScreenBase& front) {
    if (!dynamic_cast<const PopupBase*>(&front)) {
        PutOff();
    }
    return std::nullopt;
}

Ref<SceneObject> GuidedLesson::BringIntoView(UICardDeckGrid& grid, const CardRecord& card) {
    if (!grid.HasBeenPopulated() || grid.IsScrollingToObject()) {
        return nullptr;
    }
    const RectTransform& window = *grid.ParentScrollRect()->Owner().GetRect();
    for (const Ref<UIGridEntry>& column : grid.GridEntriesUsed()) {
        for (const Ref<UICardGridEntry>& cell : column.As<UICardDeckGridEntry>()->CardSlots()) {
            Rect area = AreaSeenFrom(window, cell->Owner());
            if (cell->CardRecord().get() == &card && window.GetRect().Contains(area.min) &&
                window.GetRect().Contains(area.Max())) {
                return cell->Owner();
            }
        }
    }
    GridItems columns = grid.GridDataSource();
    for (int index = 0; index < columns.Count(); ++index) {
        if (std::ranges::count(columns[index].As<GridRow>()->cells, &card, &Param::As<CardRecord>) > 0) {
            grid.ScrollToObject(columns[std::max(index - 1, 0)]);
        }
    }
    return nullptr;
}

}  // namespace gridlane
