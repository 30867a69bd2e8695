// Presents prizes one at a time, in the middle of a dark stage. Once it has come in, the player takes each with a
// tap anywhere.
#pragma once

#include "contracts/match/prize_type.h"
#include "contracts/ui/i_back_button_service.h"
#include "engine/animation/animator.h"
#include "engine/ui/careful_button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/label.h"
#include "ui/cards/decorations/ui_card_award.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class CardRecord;
class IInventoryService;
class IVFXProvider;
class UICard;
class UICardDropVFXController;
class UIInventoryRequirementElement;

class UICardAwardPopup;

class ICardAwardPopupController : public IUIGenericPopupController<UICardAwardPopup> {
public:
    virtual void FullScreenClick(UICardAwardPopup& popup) = 0;
};

/// Opened with a controller, usually a CardAwardPopupController. Taking a card adds it to the player's held cards, so
/// the popup can't simply be closed: going back takes the prize, as a tap does.
class UICardAwardPopup : public PopupBase, public IClosesFirst {
    DESCRIBE(UICardAwardPopup, PopupBase, m_cardAwards, m_cardDropVFXController, m_inventoryItemObject, m_lights,
             m_stageAnimator, m_takeButton, m_inventoryService, m_vfxProvider, OnFullscreenClicked)
public:
    /// How one kind of prize is presented.
    struct CardAwardData {
        PrizeType m_prizeType = PrizeType::NULL_;
        Ref<SceneObject> m_root{};
        OptionalRef<UICard> m_card{};
        OptionalRef<Label> m_label{};
        std::string m_VFXName{};  // the effect that flies to the top bar when the prize is taken
        MEMBERS(CardAwardData, m_prizeType, m_root, m_card, m_label, m_VFXName)
    };

    /// If `source` is valid, it is stored in the card for the analytics.
    void SetupCardAward(const std::shared_ptr<CardRecord>& cardRecord, const GUID& source, bool wasWishlisted);
    void SetupValueAward(PrizeType prizeType, int amount);
    void ShowRewardCardInventoryItem(const GUID& item, int quantity);
    /// Takes the prize that is shown.
    void ProcessCardAwards();

    void OnFullscreenClicked();

    bool MayBeLeft() const override { return false; }
    BackKeyAction OnBackKey() const override { return BackKeyAction::GoBack; }
    bool CloseBeforeGoingBack() override;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnHasTransitionedOut() override;

private:
    /// Clears the stage for a prize of that kind, which comes with that sound. Returns null if the layout has no place
    /// for it.
    const CardAwardData* Present(PrizeType prizeType, const Color& light, const std::string& sound = "AwardAmount");
    const CardAwardData* SlotOf(PrizeType prizeType) const;

    std::vector<CardAwardData> m_cardAwards;
    Ref<UICardDropVFXController> m_cardDropVFXController;
    Ref<UIInventoryRequirementElement> m_inventoryItemObject;
    std::vector<Ref<Graphic>> m_lights;  // in the colour of the prize
    Ref<Animator> m_stageAnimator;
    Ref<CarefulButton> m_takeButton;  // fills the screen
    Use<IInventoryService> m_inventoryService;
    Use<IVFXProvider> m_vfxProvider;

    PrizeType m_currentPrizeType = PrizeType::NULL_;
    std::shared_ptr<ICardAwardPopupController> m_controller;
};

}  // namespace gridlane
