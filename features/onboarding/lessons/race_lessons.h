// Hints during two early matches of the campaign, for whoever has seen enough of a race.
#pragma once

#include "features/onboarding/lessons/guided_lesson.h"

namespace gridlane {

class CampaignList;

/// It runs from the first race of its match, blocks nothing, and is complete when that match is over at the latest.
class RaceLesson : public GuidedLesson {
    DESCRIBE(RaceLesson, FtueLesson, m_campaignList)

protected:
    /// `matchIndex` counts the matches of the first location from 0.
    RaceLesson(std::string guideName, size_t matchIndex)
        : GuidedLesson(std::move(guideName)), m_matchIndex(matchIndex) {}

    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) final;
    bool MayGoBack() const override { return true; }
    virtual Step HintFor(ScreenBase& front) = 0;

private:
    bool IsItsMatchSelected() const;

    Use<CampaignList> m_campaignList;
    size_t m_matchIndex;
};

/// In one race how to speed it up, in the next how to skip it.
class FtueLessonSkipAccelerateRace : public RaceLesson {
public:
    FtueLessonSkipAccelerateRace() : RaceLesson("FtuePopupSkipAccelerateRace", 2) {}

    void EnableLesson() override;

protected:
    Step HintFor(ScreenBase& front) override;

private:
    enum Part { kAccelerate, kSkip };

    void OnTriedSkip() { m_hasTriedSkip = m_didShowAccelerateTip; }

    bool m_didShowAccelerateTip = false;
    bool m_isShowingSkipTip = false;
    bool m_hasTriedSkip = false;
};

/// The button that skips the rest of a match.
class FtueLessonSkipMatch : public RaceLesson {
public:
    FtueLessonSkipMatch() : RaceLesson("FtuePopupSkipMatch", 5) {}

protected:
    Step HintFor(ScreenBase& front) override;
};

}  // namespace gridlane
