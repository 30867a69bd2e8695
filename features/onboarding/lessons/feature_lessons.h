// The lessons that bring the player to a part of the game, when it first becomes of use.
#pragma once

#include "features/onboarding/lessons/guided_lesson.h"

namespace gridlane {

class IFuseAndUpgradeTokensService;
class UIHeldCardsPopup;

/// When a card waits in the holding pool: the way there, and how to keep it.
class FtueLessonHoldingPool : public GuidedLesson {
public:
    FtueLessonHoldingPool() : GuidedLesson("FtuePopupHoldingPool") {}

    void Start(int lessonOrder, bool isRepeat) override;

protected:
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;

private:
    enum Part { kToTheGarage, kToThePool, kTheCard, kItExpires, kKeepOrSell, kKeep };

    Step InPool(const UIHeldCardsPopup& popup);
    void OnKeep();

    int m_told = 0;
};

/// After the first match of the driving school.
class FtueLessonOnboardingAchievements : public GuidedLesson {
public:
    FtueLessonOnboardingAchievements() : GuidedLesson("FtuePopupOnboardingAchievements") {}

    bool IsKillswitchLegal() const override;

protected:
    bool IsTimed() const override { return true; }
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;

private:
    enum Part { kOpenThem, kWhatTheyAre };
};

/// For a player who has tokens: where they are counted.
class FtueLessonOnboardingCRC : public GuidedLesson {
    DESCRIBE(FtueLessonOnboardingCRC, FtueLesson, m_fuseAndUpgradeTokensService)

public:
    FtueLessonOnboardingCRC() : GuidedLesson("FtuePopupOnboardingCRC") {}

    bool IsKillswitchLegal() const override;

protected:
    bool IsTimed() const override { return true; }
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;

private:
    enum Part { kToTheGarage, kToTheTokens };

    Use<IFuseAndUpgradeTokensService> m_fuseAndUpgradeTokensService;
};

/// It shows nothing: with the last match of the driving school it has the server note that events are open, and brings
/// the player home, where their story begins.
class FtueLessonMultiplayerUnlocker : public FtueLesson {
public:
    void EnableLesson() override;
    void Start(int lessonOrder, bool isRepeat) override;
    void End() override;

private:
    void BeginIfDue();
    void OnPopupClosed(const Param& popup);

    RouterSubscription m_summaryClosed;  // which is usually after the lesson's end
};

}  // namespace gridlane
