// The first and the last lesson, in which the player chooses a prize.
#pragma once

#include "features/onboarding/ftue/ftue_popups.h"
#include "features/onboarding/ftue/ui_ftue_choice_screens.h"
#include "features/onboarding/guides/character_message_popup.h"
#include "features/onboarding/lessons/ftue_lesson.h"

namespace gridlane {

class ICarWishlistService;
class ScreenBase;

/// The mentor welcomes the player, who then chooses the pack with which their collection begins.
class FtueLessonChooseYourPack : public FtueLesson,
                                 public IUIGenericPopupController<CharacterMessagePopup>,
                                 public IUIScreenController<UIFtueChooseStarterPackScreen>,
                                 public IUIGenericPopupController<FtueChoosePrizeConfirmationPopup> {
public:
    void EnableLesson() override;
    void Start(int lessonOrder, bool isRepeat) override;
    void End() override;
    int RewardId() const override { return m_rewardId; }

    void RefreshUI(CharacterMessagePopup& popup) override;
    void RefreshUI(UIFtueChooseStarterPackScreen& screen) override;
    void RefreshUI(FtueChoosePrizeConfirmationPopup& popup) override;

private:
    void OnScreenComing(ScreenBase& screen);
    void AwaitPrizes() override;
    void Choose(int place);
    void OnCardPackClick(const std::shared_ptr<CardPackData>& pack);
    void OnAwardsReceived(const Param& reward);
    void BackToHomeScreen();

    std::shared_ptr<CardPackData> m_selectedCardPack;
    int m_rewardId = 0;
};

/// Whoever has passed the driving school chooses one of three cars.
class FtueLessonFinalPrize : public FtueLesson,
                             public IUIScreenController<UIFtueChooseAwardScreen>,
                             public IUIGenericPopupController<FtueChoosePrizeConfirmationPopup> {
    DESCRIBE(FtueLessonFinalPrize, FtueLesson, m_wishlistService)

public:
    void EnableLesson() override;
    void Start(int lessonOrder, bool isRepeat) override;
    void Update() override;
    int RewardId() const override { return m_rewardId; }

    void RefreshUI(UIFtueChooseAwardScreen& screen) override;
    void RefreshUI(FtueChoosePrizeConfirmationPopup& popup) override;

private:
    void OnClaimPrize() { Begin(); }
    void AwaitPrizes() override;
    void OnCardClicked(const CardData& car);
    void OnAwardsReceived(const Param& reward);
    void OnCardHeld(CardRecord& card);
    void BackToTheList();

    Use<ICarWishlistService> m_wishlistService;
    const CardData* m_selectedCard = nullptr;
    int m_rewardId = 0;
    RouterSubscription m_cardHeld;  // active while the award is shown, which is after the lesson's end
};

}  // namespace gridlane
