// The lessons that show the player a part of the game when they first need it.
#pragma once

#include "features/onboarding/lessons/guided_lesson.h"

namespace gridlane {

class IFuseAndUpgradeTokensService;
class UIHeldCardsPopup;

/// Comes when a card waits in the holding pool: shows the way there, and how to keep the card.
class FtueLessonHoldingPool : public GuidedLesson {
public:
    FtueLessonHoldingPool() : GuidedLesson("FtuePopupHoldingPool") {}

    void Start(int lessonOrder, bool isRepeat) override;

protected:
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;

private:
    Step InPool(const UIHeldCardsPopup& popup);
    void OnKeep();

    int m_told = 0;
};

/// Comes after the first match of the driving school.
class FtueLessonOnboardingAchievements : public GuidedLesson {
public:
    FtueLessonOnboardingAchievements() : GuidedLesson("FtuePopupOnboardingAchievements") {}

    bool IsKillswitchLegal() const override;

protected:
    bool IsTimed() const override { return true; }
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;
};

/// Comes when the player has tokens, and shows where they are counted.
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
    Use<IFuseAndUpgradeTokensService> m_fuseAndUpgradeTokensService;
};

/// A lesson that shows nothing. When the last match of the driving school is done, it has the server note that events
/// are open, and starts the story about them, which waits for the player at home. It never runs, so that no other
/// lesson has to wait for that answer.
class FtueLessonMultiplayerUnlocker : public FtueLesson {
public:
    void EnableLesson() override;
    void End() override;

private:
    void CompleteIfDue();
};

}  // namespace gridlane
