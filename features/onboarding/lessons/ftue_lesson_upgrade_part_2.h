// The second half of the lesson about upgrades: the player fuses three spare cars into the one that has just lost.
#pragma once

#include "features/onboarding/lessons/guided_lesson.h"

namespace gridlane {

class ICurrencyService;
class UICardFusing;
class UICardInfoPopup;
class UICardUpgradePopup;
class UIPickPlayerDeckScreen;

/// The first card of the lesson's data names the car to improve, the others those to use up. The lesson reads from the
/// car itself how far the player has come, and so goes on from there after the game was restarted.
class FtueLessonUpgradePart2 : public GuidedLesson {
    DESCRIBE(FtueLessonUpgradePart2, FtueLesson, m_currencyService)

public:
    FtueLessonUpgradePart2() : GuidedLesson("FtuePopupUpgradeMatch") {}

    void Start(int lessonOrder, bool isRepeat) override;

protected:
    bool IsTimed() const override { return true; }
    void OnInFront(ScreenBase& front) override;
    Step StepFor(ScreenBase& front) override;

private:
    enum Part {
        kToTheGarage = 1,
        kOpenTheCard,
        kCash,
        kStartTheFuse,
        kSpareCars,
        kDragThem,
        kItTakesTime,
        kItCanBeSkipped,
        kToTheUpgrades,
        kConfirm,
        kOpenItAgain,
        kToTheSpeedUp,
        kPay,
        kBack
    };

    Step InGarage(UIPickPlayerDeckScreen& garage, const CardRecord& card);
    Step InInformation(UICardInfoPopup& popup, const CardRecord& card);
    Step InUpgrades(UICardUpgradePopup& popup);
    Step NextDrag(UICardFusing& fusing) const;
    void OfferOnlySpareCars(UICardFusing& fusing) const;
    std::shared_ptr<CardRecord> TargetCard() const;
    /// Only if the player can still pay for the speed-up. Otherwise they may go, while the fuse takes its time.
    bool TeachesSpeedUp(const CardRecord& card) const;
    void OnFuseConfirmed() { m_isFuseConfirmed = true; }
    Step Finish();

    Use<ICurrencyService> m_currencyService;
    int m_toldOfCash = 0;
    int m_toldOfSpareCars = 0;
    int m_toldOfWaiting = 0;
    bool m_isFuseConfirmed = false;
};

}  // namespace gridlane
