// The lessons of the driving school. Each is a short match in which the mentor says which car goes where, and why.
#pragma once

#include "features/onboarding/guides/character_message_popup.h"
#include "features/onboarding/lessons/guided_lesson.h"

namespace gridlane {

class UICard;
class UIQuickChallengeCardPickScreen;
class UISinglePlayerModeSelectTile;

/// The lesson starts when its tile is tapped. It is complete when the player leaves the match, whoever has won. Then
/// its pack opens, followed by its summary.
class FtueLessonSimpleMatch : public GuidedLesson, public IUIGenericPopupController<FtueLessonSummaryPopup> {
public:
    /// `tutorialParts` are the language keys of what the mentor says with the card for each race.
    FtueLessonSimpleMatch(std::string guideName, std::string summaryName, std::vector<std::string> tutorialParts)
        : GuidedLesson(std::move(guideName)),
          m_summaryPopupName(std::move(summaryName)),
          m_tutorialParts(std::move(tutorialParts)) {}

    void EnableLesson() override;
    void Update() override;
    void OpenSummaryPopup() override;
    bool HasSummedUp() const override { return m_summaryTile != nullptr; }
    using GuidedLesson::RefreshUI;
    void RefreshUI(FtueLessonSummaryPopup& popup) override;

protected:
    bool IsTimed() const override { return true; }
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;
    /// Called for a tap on a card while the guide is open. The card's details then open once the guide is closed.
    virtual void OnCardTapped(UICard& face);
    virtual void OnPackClosed() { OpenSummaryPopup(); }
    /// Called when the server has paid nothing. Then there is neither a pack nor a summary.
    virtual void OnNoAwards() { NoteEndSeen(); }
    void AwaitPrizes() override;

    bool IsItsMatchSelected() const;
    std::shared_ptr<FtueMatchData> Match() const;

private:
    Step NextDrag(const UIQuickChallengeCardPickScreen& screen) const;
    void OnMatchSelected();
    void OnCardSelected(UICard& face);
    void OnScreenLeaving(ScreenBase& screen);
    void OnAwardsReceived(const Param& reward);

    std::string m_summaryPopupName;
    std::vector<std::string> m_tutorialParts;
    Ref<UICard> m_selectedCard;  // tapped under the guide, and sent on when that has closed
    std::shared_ptr<IUIElementController<UIFtueMatch>> m_summaryTile;
};

/// The first lesson, which also calls the player from the home screen to the driving school.
class FtueLessonDragAndTwisty : public FtueLessonSimpleMatch, public IUIGenericPopupController<CharacterMessagePopup> {
public:
    FtueLessonDragAndTwisty()
        : FtueLessonSimpleMatch("FtuePopupDragAndTwisty", "FTUELessonSummaryPopup_01",
                                {"GUIDE_FIRST_STRAIGHT", "GUIDE_FIRST_BENDS"}) {}

    void EnableLesson() override;
    using FtueLessonSimpleMatch::RefreshUI;
    void RefreshUI(CharacterMessagePopup& popup) override;

protected:
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;
    void OnNoAwards() override;

private:
    void OnModeTileShown(UISinglePlayerModeSelectTile& tile);
    void OnScreenComing(ScreenBase& screen);

    Ref<SceneObject> m_modeSelectTile;
    bool m_hasGreeted = false;
};

/// The match that the player is meant to lose. Its summary waits until the second half has put that right.
class FtueLessonUpgradePart1 : public FtueLessonSimpleMatch {
public:
    FtueLessonUpgradePart1()
        : FtueLessonSimpleMatch("FtuePopupUpgradeMatch", "FTUELessonSummaryPopup_02", {"GUIDE_UPGRADE_MATCH"}) {}

    void End() override;

protected:
    Step StepFor(ScreenBase& front) override;
    void OnCardTapped(UICard& face) override;
    void OnPackClosed() override { NoteEndSeen(); }

private:
    bool m_isInitialPromptDismissed = false;
};

/// Before the cards are set, this lesson shows the player the back of one.
class FtueLessonGroundClearance : public FtueLessonSimpleMatch {
public:
    FtueLessonGroundClearance()
        : FtueLessonSimpleMatch("FtuePopupGroundClearanceMatch", "FTUELessonSummaryPopup_05",
                                {"GUIDE_CLEARANCE_TOWN", "GUIDE_CLEARANCE_QUARRY"}) {}

protected:
    Step StepFor(ScreenBase& front) override;

private:
    Step TourOf(PopupBase& cardInformation);

    int m_toldOnScreen = 0;
    int m_toldOnCard = 0;
    bool m_hasCompletedCardInfo = false;
};

}  // namespace gridlane
