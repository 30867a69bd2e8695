// The lessons of the driving school: a short match each, in which the mentor says which car goes where, and why.
#pragma once

#include "features/onboarding/guides/character_message_popup.h"
#include "features/onboarding/lessons/guided_lesson.h"

namespace gridlane {

class UIQuickChallengeCardPickScreen;
class UISinglePlayerModeSelectTile;

/// It starts when its tile is tapped. Part n of its guide goes with the card for race n. When the player leaves the
/// match it is complete, whoever has won: its pack opens, and then its summary.
class FtueLessonSimpleMatch : public GuidedLesson, public IUIGenericPopupController<FtueLessonSummaryPopup> {
public:
    FtueLessonSimpleMatch(std::string guideName, std::string summaryName)
        : GuidedLesson(std::move(guideName)), m_summaryPopupName(std::move(summaryName)) {}

    void EnableLesson() override;
    void Update() override;
    void OpenSummaryPopup() override;
    using GuidedLesson::RefreshUI;
    void RefreshUI(FtueLessonSummaryPopup& popup) override;

protected:
    bool IsTimed() const override { return true; }
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;
    /// Shows its information.
    virtual void OnCardTapped(const Param& face) { m_selectedCard = face; }
    virtual void OnPackClosed() { OpenSummaryPopup(); }
    /// The server has paid nothing, so neither pack nor summary follows.
    virtual void OnNoAwards() const {}

    bool IsItsMatchSelected() const;
    std::shared_ptr<FtueMatchData> Match() const;

private:
    Step NextDrag(const UIQuickChallengeCardPickScreen& screen) const;
    void OnMatchSelected();
    void OnCardSelected(const Param& face);
    void OnScreenLeaving(const Param& screen);
    void OnAwardsReceived(const Param& reward);

    std::string m_summaryPopupName;
    Param m_selectedCard;  // tapped under the guide, where the screen ignores it: sent again once that is closed
    std::shared_ptr<IUIElementController<UIFtueMatch>> m_summaryTile;
};

/// The first one also fetches the player from the home screen.
class FtueLessonDragAndTwisty : public FtueLessonSimpleMatch, public IUIGenericPopupController<CharacterMessagePopup> {
public:
    FtueLessonDragAndTwisty() : FtueLessonSimpleMatch("FtuePopupDragAndTwisty", "FTUELessonSummaryPopup_01") {}

    void EnableLesson() override;
    using FtueLessonSimpleMatch::RefreshUI;
    void RefreshUI(CharacterMessagePopup& popup) override;

protected:
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;
    void OnNoAwards() const override;

private:
    enum Part { kToTheModes = 2, kToTheSchool, kToTheLesson };

    void OnModeTileShown(const Param& tile);
    void OnScreenComing(const Param& screen);

    Ref<SceneObject> m_modeSelectTile;
    bool m_hasGreeted = false;
};

/// The match that is lost. Its summary waits until the second half has mended that.
class FtueLessonUpgradePart1 : public FtueLessonSimpleMatch {
public:
    FtueLessonUpgradePart1() : FtueLessonSimpleMatch("FtuePopupUpgradeMatch", "FTUELessonSummaryPopup_02") {}

    void End() override;

protected:
    Step StepFor(ScreenBase& front) override;
    void OnCardTapped(const Param& face) override;
    void OnPackClosed() override {}

private:
    bool m_isInitialPromptDismissed = false;
};

/// Before the cards are set, a tour to the back of one.
class FtueLessonGroundClearance : public FtueLessonSimpleMatch {
public:
    FtueLessonGroundClearance() : FtueLessonSimpleMatch("FtuePopupGroundClearanceMatch", "FTUELessonSummaryPopup_05") {}

protected:
    Step StepFor(ScreenBase& front) override;

private:
    enum Part { kIntroduction = 2, kOpenTheCard, kTurnIt, kItsBack, kItsClearance };

    Step TourOf(PopupBase& cardInformation);

    int m_toldOnScreen = 0;
    int m_toldOnCard = 0;
    bool m_hasCompletedCardInfo = false;
};

}  // namespace gridlane
