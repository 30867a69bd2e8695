/*
 * Carries a lesson through its life on behalf of the manager. EnableLesson arms it, Begin and
 * Complete ask the manager to start and finish it, and End disarms it. Two flags guard this path:
 * screens are passed on and Begin has an effect only while the lesson is enabled and hasn't yet
 * asked to complete.
 */
#include "features/onboarding/lessons/ftue_lesson.h"

#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_back_button_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "features/onboarding/ftue/ftue_popups.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "foundation/dependency_injector.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(FtueLesson)

std::string FtueLesson::DisplayName() const {
    return Localisation::Localise(m_lessonData->m_displayName);
}

// ---- Its life

void FtueLesson::EnableLesson() {
    // Drops what an earlier enabling subscribed to, or its handlers would run twice. Overrides
    // must therefore subscribe after calling this method.
    Dispose();
    m_isEnabled = true;
    // Set up here already, because the lesson may end without having been started.
    m_analyticHandler.Setup(m_lessonData->m_name, false, m_lessonData->m_lessonOrderId);
}

void FtueLesson::Begin() {
    if (m_isEnabled && !m_hasAskedToComplete) {
        m_ftueManager->OnLessonStartConditionFullfilled(Self());
    }
}

void FtueLesson::Start(int lessonOrder, bool isRepeat) {
    m_analyticHandler.Setup(m_lessonData->m_name, isRepeat, lessonOrder);
}

void FtueLesson::Update() {
    m_analyticHandler.UpdateTimer();
}

void FtueLesson::Complete() {
    // The flag is set before the manager is called, so a nested call does nothing. Enabling the
    // lesson again doesn't clear it.
    if (!std::exchange(m_hasAskedToComplete, true)) {
        m_ftueManager->OnLessonCompleted(Self());
    }
}

void FtueLesson::EndAgain() {
    // Set directly, so the manager isn't told of the completion a second time, and later screens
    // can't begin the lesson again.
    m_hasAskedToComplete = true;
    AwaitPrizes();
}

void FtueLesson::NoteEndSeen() {
    m_ftueManager->OnLessonEndSeen(*this);
}

void FtueLesson::PutOff() {
    m_ftueManager->OnLessonPutOff(*this);
}

void FtueLesson::End() {
    m_isEnabled = false;
    Dispose();
}

bool FtueLesson::IsRunning() const {
    return m_ftueManager->CurrentLesson().get() == this;
}

bool FtueLesson::IsComplete() const {
    return m_ftueManager->IsLessonComplete(FtueLessonId());
}

void FtueLesson::SendAnalytics(const std::string& eventType) {
    if (IsTimed()) {
        m_analyticHandler.SetEventType(eventType);
        m_analyticsService->SendAnalytic(m_analyticHandler);
    }
}

// ---- The screens

Ref<ScreenBase> FtueLesson::Front() const {
    // Searched from the top down. Guides are skipped, or a lesson would take its own guide for the
    // screen that the player is on.
    for (const Ref<PopupBase>& popup : m_screenManager->PopupsOpen() | std::views::reverse) {
        if (!popup.As<FtueGuidePopup>()) {
            return popup;
        }
    }
    return m_screenManager->TopScreen();
}

void FtueLesson::LookAt(ScreenBase& front) {
    if (m_isEnabled && !m_hasAskedToComplete) {
        OnInFront(front);
    }
}

void FtueLesson::OpenRewardsPanel(const std::shared_ptr<CardPackData>& pack, const CardRecordList& cards,
                                  std::function<void()> closed) const {
    std::string popupName;
    if (auto controller =
            CardPackPopupPurchaseControllerFactory::Construct(pack, nullptr, "FTUE", {}, popupName, cards)) {
        // The factory has made the controller and filled in the popup's name. Its dependencies
        // must be in place before the popup opens with it.
        m_dependencyInjector->Inject(*controller);
        Route(UIEventCode::CardPack_Get, CardPackGetData{pack, CurrencyType::Free, "FTUE"});
        m_screenManager->OpenPopup(popupName, controller, nullptr, std::move(closed));
    }
}

}  // namespace gridlane
