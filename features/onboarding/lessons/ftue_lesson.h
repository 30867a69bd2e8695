// One thing that a new player is taught.
#pragma once

#include <memory>
#include <vector>

#include "contracts/onboarding/i_ftue_manager.h"
#include "engine/core/describe.h"
#include "features/onboarding/ftue/ftue_lesson_data.h"
#include "features/onboarding/lessons/ftue_lesson_analytic_handler.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class FtueManager;
class IBackButtonService;
class IDependencyInjector;
class IMatchEngine;
class IPlayerDeckService;
class IScreenManager;
class ScreenBase;

/// The manager enables the lesson, which then watches for its moment. When that has come it calls Begin, and the
/// manager starts it unless another lesson is running. When it calls Complete, the manager tells the server, and ends
/// the lesson once the server has answered.
class FtueLesson : public Object {
    DESCRIBE(FtueLesson, Object, m_ftueManager, m_screenManager, m_backButtonService, m_matchEngine,
             m_playerDeckService, m_analyticsService, m_dependencyInjector)

public:
    void SetLessonData(std::shared_ptr<const FtueLessonData> data) { m_lessonData = std::move(data); }
    const std::shared_ptr<const FtueLessonData>& LessonData() const { return m_lessonData; }
    const std::string& FtueLessonId() const { return m_lessonData->m_id; }
    const std::string& FtueTutorialFlagId() const { return m_lessonData->m_tutorialFlag; }
    /// The name in the player's language.
    std::string DisplayName() const;

    // ---- For the manager
    /// Whether the features that the lesson teaches are switched on.
    virtual bool IsKillswitchLegal() const { return true; }
    bool IsEnabled() const { return m_isEnabled; }
    virtual void EnableLesson();
    /// Called when that screen or popup has come to rest in front of all others, or when another lesson has made way.
    void LookAt(ScreenBase& front);
    virtual void Start(int lessonOrder, bool isRepeat);
    /// Called in every frame while the lesson runs.
    virtual void Update();
    virtual void End();
    /// Called in place of Start if the game was closed before the player had seen the end. The prizes come again.
    void EndAgain();
    void Dispose() { m_subscriptions.clear(); }
    void SendAnalytics(const std::string& eventType);
    /// The index of the prize that the player has chosen.
    virtual int RewardId() const { return 0; }
    virtual void OpenSummaryPopup() {}
    /// Whether the summary was opened in this run.
    virtual bool HasSummedUp() const { return false; }

protected:
    /// Called by LookAt, but only while the lesson is enabled.
    virtual void OnInFront(ScreenBase& /*front*/) {}
    /// Only timed lessons report their start and end to analytics.
    virtual bool IsTimed() const { return false; }

    void Begin();
    /// Only the first call counts. The lesson needn't be running.
    void Complete();
    /// Gets ready to show the prizes that the server answers with when the lesson is complete.
    virtual void AwaitPrizes() {}
    /// Call it when the player has seen all that follows the lesson.
    void NoteEndSeen();
    /// Call it when the lesson can't go on from where the player is. It then waits for its next moment.
    void PutOff();
    std::shared_ptr<FtueLesson> Self() { return std::static_pointer_cast<FtueLesson>(shared_from_this()); }
    bool IsRunning() const;
    bool HasAskedToComplete() const { return m_hasAskedToComplete; }
    bool IsComplete() const;

    /// The subscription lasts until the lesson ends.
    template <class Lesson, class... Parameters>
    void Listen(CodesFor<Parameters...> codes, void (Lesson::*handler)(Parameters...)) {
        m_subscriptions.Listen(static_cast<Lesson*>(this), std::move(codes), handler);
    }
    /// The top popup, not counting guides; when there is none, the top screen.
    Ref<ScreenBase> Front() const;
    /// Shows the opening of a pack that the server has already filled. `closed` isn't called when there is no pack.
    void OpenRewardsPanel(const std::shared_ptr<CardPackData>& pack, const CardRecordList& cards,
                          std::function<void()> closed) const;

    Use<FtueManager> m_ftueManager;
    Use<IScreenManager> m_screenManager;
    Use<IBackButtonService> m_backButtonService;
    Use<IMatchEngine> m_matchEngine;
    Use<IPlayerDeckService> m_playerDeckService;

private:
    Use<IAnalyticsService> m_analyticsService;
    Use<IDependencyInjector> m_dependencyInjector;

    std::shared_ptr<const FtueLessonData> m_lessonData;
    Subscriptions m_subscriptions;
    bool m_isEnabled = false;
    bool m_hasAskedToComplete = false;
    FtueLessonAnalyticHandler m_analyticHandler;
};

}  // namespace gridlane
