// Hints in two early matches of the campaign, for players who don't want to watch a whole race or match.
#pragma once

#include "features/onboarding/lessons/guided_lesson.h"

namespace gridlane {

class CampaignList;

/// Such a lesson runs from the first race of its match, blocks nothing, and ends with the match at the latest.
class RaceLesson : public GuidedLesson {
    DESCRIBE(RaceLesson, FtueLesson, m_campaignList)

protected:
    /// `matchIndex` is the number of the match in the first location, from 0.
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

/// Shows in one race how to speed it up, and in the next how to skip it.
class FtueLessonSkipAccelerateRace : public RaceLesson {
public:
    FtueLessonSkipAccelerateRace() : RaceLesson("FtuePopupSkipAccelerateRace", 2) {}

    void Start(int lessonOrder, bool isRepeat) override;

protected:
    Step HintFor(ScreenBase& front) override;

private:
    bool IsFirstRace() const;
    void OnTriedSkip() { m_hasTriedSkip = !IsFirstRace(); }

    int m_firstRace = 0;  // since the lesson began
    bool m_hasTriedSkip = false;
};

/// Shows the button that skips the rest of a match.
class FtueLessonSkipMatch : public RaceLesson {
public:
    FtueLessonSkipMatch() : RaceLesson("FtuePopupSkipMatch", 5) {}

protected:
    Step HintFor(ScreenBase& front) override;
};

}  // namespace gridlane
