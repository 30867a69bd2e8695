// The second half of the lesson about upgrades: the player makes the car that has just lost faster, and wins with it.
#pragma once

#include "features/onboarding/lessons/match_lessons.h"

namespace gridlane {

class ICurrencyService;
class UICardFusing;
class UICardInfoPopup;
class UICardUpgradePopup;
class UIPickPlayerDeckScreen;

/// Three spare cars are fused into the player's own car, upgrades follow, and then comes the rematch in a car like it.
/// The first card of the lesson's data names that car, the others those to use up. The lesson reads from the car itself
/// how far the player has come, and so goes on from there after the game was restarted. If something for a step is
/// missing, such as the cash, the rematch comes at once.
class FtueLessonUpgradePart2 : public FtueLessonSimpleMatch {
    DESCRIBE(FtueLessonUpgradePart2, FtueLesson, m_currencyService)

public:
    FtueLessonUpgradePart2()
        : FtueLessonSimpleMatch("FtuePopupUpgradeMatch", "FTUELessonSummaryPopup_02", {"GUIDE_UPGRADE_REMATCH"}) {}

    void Start(int lessonOrder, bool isRepeat) override;

protected:
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;
    void OnCardTapped(UICard& face) override;
    void OnNoAwards() override;

private:
    Step InGarage(UIPickPlayerDeckScreen& garage, const CardRecord& card);
    Step InInformation(UICardInfoPopup& popup, const CardRecord& card);
    Step InUpgrades(UICardUpgradePopup& popup, const CardRecord& card);
    Step InFuse(UICardUpgradePopup& popup);
    Step NextDrag(UICardFusing& fusing) const;
    void OfferOnlySpareCars(UICardFusing& fusing) const;
    /// Whether the game would refuse the fuse of the cars that are offered first.
    static bool LeavesNoHand(UICardUpgradePopup& popup);
    /// From whatever screen, once nothing is left to be done in the garage.
    Step CallToRematch(GuideTarget about = {});
    void BeginRematch();

    std::shared_ptr<CardRecord> TargetCard() const;
    bool CanAffordNextStep(const CardRecord& card) const;
    /// Only if the player can still pay for the speed-up. Otherwise they may go, while the fuse takes its time.
    bool TeachesSpeedUp(const CardRecord& card) const;
    /// Whether the lesson has nothing more to do with the card.
    bool IsReady(const CardRecord& card) const;
    void OnFuseConfirmed() { m_isFuseConfirmed = true; }

    Use<ICurrencyService> m_currencyService;
    int m_toldOfCash = 0;
    int m_toldOfSpareCars = 0;
    int m_toldOfWaiting = 0;
    bool m_isFuseConfirmed = false;
    bool m_lacksSpareCars = false;
};

}  // namespace gridlane
