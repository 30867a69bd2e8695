// The lessons on the screen where the player picks a hand for a match.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "features/onboarding/lessons/guided_lesson.h"

namespace gridlane {

class PopupBase;
class UIPickPlayerDeckScreen;
struct HandNextButtonEnableData;

/// While such a lesson runs, a tap on a card doesn't open the card's details.
class HandLesson : public GuidedLesson {
public:
    void Start(int lessonOrder, bool isRepeat) override;
    void End() override;

protected:
    using GuidedLesson::GuidedLesson;

    /// Asks the player to drag that card from the garage into that slot of the hand.
    Step Drag(std::string text, const CardRecord& card, int slot) const;
    /// Those that the garage lists, as far as they may race and aren't in the hand yet.
    CardRecordList CarsToPick() const;

    Ref<UIPickPlayerDeckScreen> m_pickPlayerDeckScreen;
};

/// Teaches how to pick a hand. In the campaign the game picks the first one; elsewhere the player sees two drags.
class FtueLessonCarSelection : public HandLesson {
public:
    FtueLessonCarSelection() : HandLesson("FtuePopupCarSelection") {}

    void Start(int lessonOrder, bool isRepeat) override;

protected:
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;
    bool MayGoBack() const override { return !m_isAutoFillVariantLesson; }

private:
    Step NextDrag() const;
    void OnHandNextButtonEnable(const HandNextButtonEnableData& state);
    void OnNextClicked();

    bool m_isAutoFillVariantLesson = false;
    bool m_isHandReady = false;
    int m_told = 0;
};

/// Comes before the fourth match of the campaign, and teaches that an upgraded car belongs in the hand.
class FtueLessonUK4 : public HandLesson {
public:
    FtueLessonUK4() : HandLesson("FtuePopupUK4") {}

    bool IsKillswitchLegal() const override;

protected:
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;

private:
    /// The lesson's own car if it is upgraded, otherwise any other upgraded one.
    std::shared_ptr<CardRecord> UpgradedCard() const;
};

/// Comes when a match with several requirements refuses a hand for the first time. It shows where the requirements are
/// listed, and how to see which cars meet one of them. Players whose first hand is accepted don't need it.
class FtueLessonMultipleRequirements : public GuidedLesson {
public:
    FtueLessonMultipleRequirements() : GuidedLesson("FtuePopupMultipleRequirements") {}

    void EnableLesson() override;

protected:
    Step StepFor(ScreenBase& front) override;

private:
    bool HasMoreThanOneRequirement() const;
    void OnMatchStart();
    void OnPopupClosed(PopupBase& popup);
};

}  // namespace gridlane
