// The buttons beside a card: upgrade, service, keep, hold, sell, lock, put into the hand, and put on the wish list.
#pragma once

#include "contracts/ui/ui_event_code.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_controllers.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class CardRecord;
class ICardFilteringManager;
class IMatchEngine;
class IPlayerDeckService;
class IScreenManager;
class ISpeedUpPopupType;
class ITutorialManager;
struct TokenCount;
class UICard;
class UICardBack;
class UICardServiceButton;
class UICardUpgradePopup;
class UILoadedImage;
class UISpeedUpConfirmationPopup;
class UITokenCount;

class UICardOptions;

class IUICardOptionsController : public IUIElementController<UICardOptions> {
public:
    /// Also called for the retune button.
    virtual void OnUpgradeCardButtonClicked(UICardOptions& options) = 0;
    /// Called in every frame.
    virtual void OnUpdate(UICardOptions& /*options*/) {}
};

class IUICardOptionsWishlistController : public IUICardOptionsController {
public:
    virtual void OnAddToWishlistClicked(UICardOptions& options) = 0;
    virtual void OnRemoveFromWishlistClicked(UICardOptions& options) = 0;
};

/// A parameter for the information popup: a card, and who has awarded it.
struct CardWithSource {
    Param card{};
    GUID source{};
};

/// It decides which buttons the player sees, but doesn't change the card itself: it routes the player's choice, with
/// the card's face. Its parameter is a controller, or anything that names a card: a face, a card, a car, an entry of a
/// prize board, or a CardWithSource.
class UICardOptions : public UIElement {
    DESCRIBE(UICardOptions, UIElement, m_card, m_cardBack, m_nameLabel, m_descriptionLabel, m_carImage,
             m_retuneCardButton, m_retuneCardButtonUpgradeCountLabel, m_retuneTimerExpiryText, m_upgradeCardButton,
             m_upgradeCardButtonLabel, m_upgradeCardButtonUpgradeCountLabel, m_serviceCardButton, m_keepCardButton,
             m_keepCardButtonLabel, m_holdCardButton, m_sellCardButton, m_sellCardButtonPriceLabel, m_sellHint,
             m_addCardToHandButton, m_removeCardFromHandButton, m_lockCardButton, m_unlockCardButton,
             m_cardUncollectableIndicator, m_carTags, m_addToWishlistButton, m_removeFromWishlistButton, m_fuseTokens,
             m_upgradeTokens, m_tutorialManager, m_screenManager, m_filteringManager, m_playerDeck, m_matchEngine,
             OnUpgradeCardButtonClicked, OnServiceCardButtonClicked, OnKeepCardButtonClicked, OnHoldCardButtonClicked,
             OnSellCardButtonClicked, OnAddCardToHandButtonClicked, OnRemoveCardFromHandButtonClicked,
             OnLockCardButtonClicked, OnUnlockCardButtonClicked, OnAddToWishlistClicked, OnRemoveFromWishlistClicked)
public:
    const Ref<UICard>& Card() const { return m_card; }

    // ---- For controllers. Each refresh starts with the upgrade button, and without retune, wish list and tokens.

    void Setup(std::shared_ptr<CardRecord> cardRecord);
    /// Opens the upgrade popup, or offers to finish a fuse.
    void UpgradeCardClicked();
    /// Shows the retune button in place of the upgrade button.
    void OfferRetune(const std::string& upgradeCount);
    void SetRetuneExpiryTimerText(const std::string& text);
    void ToggleWishlistButtons(bool isWishlisted);
    /// A kind of token that the player doesn't have isn't shown.
    void SetTokenPanels(int tier, const TokenCount& held);

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override;
    void OnWillBecomeTopPopup() override;

protected:
    void UpdateCallback() override;

private:
    std::shared_ptr<CardRecord> CardNamedBy(const Param& source) const;
    bool IsViewOnly() const;
    bool IsPickingForMatch() const;
    bool IsKept() const;

    void SetupCarTags();
    void SetupButtons();
    void SetupUpgradeButton(bool isShown);
    void SetupKeepButton(bool isShown);
    void SetupAddToHandButton(bool isShown);
    void SetupSellButton(bool isShown);
    void OnCardChanged(const std::shared_ptr<CardRecord>& card);

    // The actions of the buttons (ui_card_options_actions.cpp).
    void OnUpgradeCardButtonClicked();
    void OnUpgradePopupOpened(UICardUpgradePopup& popup, bool isUnguided);
    void OnUpgradePopupClosed();
    void OnServiceCardButtonClicked();
    void OfferSpeedUp(std::shared_ptr<ISpeedUpPopupType> type);
    void OnSpeedUpBought(PopupBase& popup);
    void OnSellCardButtonClicked();
    void OnKeepCardButtonClicked() { Tell(UIEventCode::Card_Keep); }
    void OnHoldCardButtonClicked() { Tell(UIEventCode::Card_Hold); }
    void OnAddCardToHandButtonClicked() { Tell(UIEventCode::Card_AddToHand); }
    void OnRemoveCardFromHandButtonClicked() { Tell(UIEventCode::Card_RemoveFromHand); }
    void OnLockCardButtonClicked() { Tell(UIEventCode::Card_Lock); }
    void OnUnlockCardButtonClicked() { Tell(UIEventCode::Card_Unlock); }
    void OnAddToWishlistClicked();
    void OnRemoveFromWishlistClicked();
    void Tell(UIEventCode action);

    Ref<UICard> m_card;
    Ref<UICardBack> m_cardBack;
    Ref<Label> m_nameLabel, m_descriptionLabel;
    Ref<UILoadedImage> m_carImage;
    Ref<Button> m_retuneCardButton;
    Ref<Label> m_retuneCardButtonUpgradeCountLabel, m_retuneTimerExpiryText;
    Ref<Button> m_upgradeCardButton;
    Ref<Label> m_upgradeCardButtonLabel, m_upgradeCardButtonUpgradeCountLabel;
    Ref<UICardServiceButton> m_serviceCardButton;
    Ref<Button> m_keepCardButton, m_holdCardButton, m_sellCardButton;
    Ref<Label> m_keepCardButtonLabel, m_sellCardButtonPriceLabel;
    Ref<Label> m_sellHint;  // says why an unlocked card can't be sold
    Ref<Button> m_addCardToHandButton, m_removeCardFromHandButton, m_lockCardButton, m_unlockCardButton;
    Ref<SceneObject> m_cardUncollectableIndicator;
    std::vector<Ref<SceneObject>> m_carTags;  // each has a label, and an image in the tag's colour
    Ref<Button> m_addToWishlistButton, m_removeFromWishlistButton;
    Ref<UITokenCount> m_fuseTokens, m_upgradeTokens;
    Use<ITutorialManager> m_tutorialManager;
    Use<IScreenManager> m_screenManager;
    Use<ICardFilteringManager> m_filteringManager;
    Use<IPlayerDeckService> m_playerDeck;
    Use<IMatchEngine> m_matchEngine;

    std::shared_ptr<IUICardOptionsController> m_controller;
    std::shared_ptr<CardRecord> m_cardRecord;
    bool m_isViewOnly = false;
    bool m_offersRetune = false;
    double m_nextButtonCheck = 0;  // in unscaled time. Prices of fuses fall, and races come back
    Ref<UISpeedUpConfirmationPopup> m_speedUpConfirmationPopup;
};

}  // namespace gridlane
