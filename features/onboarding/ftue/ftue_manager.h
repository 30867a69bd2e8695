// The lessons of a new player: which there are, whose turn it is, and what stays locked until they are done.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "features/match_flow/modes/game_mode_manager.h"
#include "features/onboarding/ftue/ftue_data.h"
#include "features/onboarding/ftue/ftue_match_data.h"

namespace gridlane {

class CampaignList;
class FtueCampaignController;
class FtueUnlockNotificationController;
class IBackButtonService;
class IDependencyInjector;
class IFlexibleCardPacksManager;
class IGenericNetworkRequestHandler;
class IScreenManager;
class ISinglePlayerMatchHistoryService;
class TutorialManager;

/// With each boot sync the server sends a path, from which the manager makes its lessons anew. It enables the first
/// campaign lesson that isn't complete, and all on-demand lessons that aren't. Each enabled lesson then watches for its
/// moment. Only one runs at a time, until the server has stored that it is done.
///
/// The manager is also a game mode, the driving school, in which the matches of the campaign lessons are played.
class FtueManager : public GameModeManager, public IFtueManager, public IGamePart {
    DESCRIBE(FtueManager, GameModeManager, m_screenManager, m_dependencyInjector, m_requests, m_matchHistoryService,
             m_campaignList, m_flexibleCardPacksManager, m_backButtonService, m_tutorialManager)
public:
    FtueManager() : GameModeManager("FtueMode") {}

    void SetFtueData(const std::shared_ptr<FtueData>& ftueData) override;

    // ---- What lessons tell it

    void OnLessonStartConditionFullfilled(const std::shared_ptr<FtueLesson>& lesson) override;
    void OnLessonCompleted(const std::shared_ptr<FtueLesson>& lesson) override;
    /// The running lesson has nothing to show for now: it makes way for the others and waits for its next moment.
    void OnLessonPutOff(const FtueLesson& lesson);
    /// The player has taken what the lesson has brought, and read its summary.
    void OnLessonEndSeen(const FtueLesson& lesson);

    /// True when no screen or popup is coming or going, and no story is being told.
    bool AreScreensAtRest() const;

    // ---- What the game asks

    bool IsUsingNewFtue() const override { return m_ftuePath && m_ftuePath->m_doUseNewTutorial; }
    bool HasFtuePath() const override { return m_ftuePath && !m_ftuePath->m_campaignLessons.empty(); }
    bool IsLessonInProgress() const override { return m_currentLesson != nullptr; }
    bool IsLessonComplete(const std::string& lessonId) const override;
    bool IsTutorialFlagLessonComplete(const std::string& tutorialFlag) const override;
    bool IsMultiplayerUnlocked() const override;
    bool IsCampaignMatchLocked(int matchIndex, std::string& reason) const override;
    bool IsCampaignLocationLocked(const LocationData& location) const override;
    bool IsLessonLocked(const std::string& lessonId, std::string& reason) const override;
    float GetCampaignProgress() const override;
    /// The number of completed tiles in the driving school: its matches and the final prize.
    int GetCompletedFTUELessonsCount() const;

    // ---- The lessons and their matches. Functions that return a single one return null when there is none.

    using Lessons = std::vector<std::shared_ptr<FtueLesson>>;
    const Lessons& OrderedLessons() const { return m_orderedFtueLessons; }
    const std::shared_ptr<FtueLesson>& CurrentLesson() const { return m_currentLesson; }
    std::shared_ptr<FtueLesson> GetOrderedLesson(const std::string& lessonId) const;
    /// The campaign lesson that comes before the given one.
    std::shared_ptr<FtueLesson> GetPreviousLesson(const std::string& lessonId) const;
    std::shared_ptr<FtueLesson> GetNavigationData(const std::string& flagId) const override;
    std::shared_ptr<FtueMatchData> GetMatchData(const FtueLessonData& lessonData) const override;
    std::shared_ptr<FtueMatchData> GetCurrentCampaignMatchData() const override;
    /// Null unless the player is in the driving school.
    const std::shared_ptr<FtueCampaignController>& CampaignController() const { return m_campaignController; }

    void ForgetPlayer() override { ClearLessons(); }

protected:
    void OnAwake() override;
    void OnFrame() override;
    void OnEnter() override;
    void OnExit() override;
    bool CanExitFromTopBarBackButton(const ScreenBase* topScreen) const override;

private:
    void OnNewFtueDataReceived(const FtueProgressV2Dto& record);
    void ClearLessons();
    Lessons MakeLessons(const FtuePath::Lessons& records) const;
    void BuildCampaignData();
    void EnableSelectedLessons();
    void OnScreenComing(ScreenBase& screen);
    void ShowWhatWasMissed();
    std::shared_ptr<FtueLesson> LessonWithUnseenEnd() const;
    void OfferPrizeCar();
    void Report(const std::shared_ptr<FtueLesson>& lesson, TutorialStoryState state);
    void FinishLesson(const std::shared_ptr<FtueLesson>& lesson);
    TutorialStoryState StateOf(const std::string& lessonId) const;

    Use<IScreenManager> m_screenManager;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IGenericNetworkRequestHandler> m_requests;
    Use<ISinglePlayerMatchHistoryService> m_matchHistoryService;
    Use<CampaignList> m_campaignList;
    Use<IFlexibleCardPacksManager> m_flexibleCardPacksManager;
    Use<IBackButtonService> m_backButtonService;
    Use<TutorialManager> m_tutorialManager;

    std::shared_ptr<const FtuePath> m_ftuePath;  // this and the progress are null until the server has sent them
    std::shared_ptr<const FtueProgress> m_progress;
    Lessons m_orderedFtueLessons;
    Lessons m_onDemandLessons;
    std::shared_ptr<FtueLesson> m_currentLesson;
    bool m_hasOfferedPrizeCar = false;
    Ref<ScreenBase> m_lastFront;  // the screen or popup that the lessons last looked at
    FtueCampaignData m_campaignData;
    std::shared_ptr<FtueCampaignController> m_campaignController;
    std::shared_ptr<FtueUnlockNotificationController> m_notificationController;  // null once the school is done
};

}  // namespace gridlane
