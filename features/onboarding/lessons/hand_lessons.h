// The lessons on the screen where a hand is picked for a match.
#pragma once

#include "features/onboarding/lessons/guided_lesson.h"

namespace gridlane {

class UIPickPlayerDeckScreen;

/// While it runs a tap on a card opens nothing.
class HandLesson : public GuidedLesson {
public:
    void Start(int lessonOrder, bool isRepeat) override;
    void End() override;

protected:
    using GuidedLesson::GuidedLesson;

    /// From the garage into that slot of the hand.
    Step Drag(int part, const CardRecord& card, int slot) const;

    Ref<UIPickPlayerDeckScreen> m_pickPlayerDeckScreen;
};

/// The first hand. In the campaign the game picks it; elsewhere the player is shown two drags.
class FtueLessonCarSelection : public HandLesson {
public:
    FtueLessonCarSelection() : HandLesson("FtuePopupCarSelection") {}

    void Start(int lessonOrder, bool isRepeat) override;

protected:
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;
    bool MayGoBack() const override { return !m_isAutoFillVariantLesson; }

private:
    enum Part { kTheRaces, kAutoFill, kGo, kFirstDrag, kSecondDrag };

    Step NextDrag() const;
    void OnHandNextButtonEnable(const Param& state);
    void OnNextClicked();

    bool m_isAutoFillVariantLesson = false;
    bool m_isHandReady = false;
    int m_told = 0;
};

/// Before the fourth match of the campaign: an upgraded car belongs in the hand.
class FtueLessonUK4 : public HandLesson {
public:
    FtueLessonUK4() : HandLesson("FtuePopupUK4") {}

    bool IsKillswitchLegal() const override;

protected:
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;

private:
    /// The lesson's own car if that is upgraded, else any other that is.
    std::shared_ptr<CardRecord> UpgradedCard() const;
};

/// When a hand is first refused by a match that has several requirements: where they are listed, and how to see the
/// cars that meet one. Who gets into such a match without it never needs it.
class FtueLessonMultipleRequirements : public GuidedLesson {
public:
    FtueLessonMultipleRequirements() : GuidedLesson("FtuePopupMultipleRequirements") {}

    void EnableLesson() override;

protected:
    Step StepFor(ScreenBase& front) override;

private:
    enum Part { kOpenTheList, kSwitchOne };

    bool HasMoreThanOneRequirement() const;
    void OnMatchStart();
    void OnPopupClosed(const Param& popup);

    std::optional<bool> m_wasSwitchedOn;  // the first requirement, when it was first seen
};

}  // namespace gridlane
