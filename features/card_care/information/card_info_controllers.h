// The controllers of the information popup: one for the player's own cards, one for cars that they may wish for.
#pragma once

#include "features/card_care/information/ui_card_options.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class CardRecord;
class FuseAndUpgradeTokenUseController;
class ICarWishlistService;
class IDependencyInjector;
class UICardInfoPopup;
class UICardSpecialInfoPanel;
class UICardUpgradePopup;

/// Says what is special about a card: that its car has changed its tier, or that it can only be won.
class UICardSpecialInfoPanelController : public Object, public IUIElementController<UICardSpecialInfoPanel> {
public:
    explicit UICardSpecialInfoPanelController(const CardRecord& cardRecord);

    void RefreshUI(UICardSpecialInfoPanel& panel) override;

private:
    bool m_isLegacyCar;
    bool m_isPrizeCar;
    int m_economicTier;
};

/// For a card of the player. Shows also the tokens that the player has for it.
class CardPopupPreviewController : public Object,
                                   public IUIGenericPopupController<UICardInfoPopup>,
                                   public IUIGenericPopupController<UICardUpgradePopup>,
                                   public IUICardOptionsController {
public:
    CardPopupPreviewController(std::shared_ptr<CardRecord> cardRecord, IDependencyInjector& injector);

    void RefreshUI(UICardInfoPopup& popup) override;
    void RefreshUI(UICardUpgradePopup& popup) override;
    void RefreshUI(UICardOptions& options) override;
    void OnUpgradeCardButtonClicked(UICardOptions& options) override;

private:
    std::shared_ptr<CardRecord> m_cardRecord;
    std::shared_ptr<FuseAndUpgradeTokenUseController> m_fuseAndUpgradeTokenUseController;  // null without tokens
};

/// For a car of the catalogue, or a card of an opponent.
class CarWishlistCardOptionsController : public Object,
                                         public IUIGenericPopupController<UICardInfoPopup>,
                                         public IUICardOptionsWishlistController {
public:
    /// `source` names the screen for the analytics, such as "AllCarsScreen".
    CarWishlistCardOptionsController(std::shared_ptr<CardRecord> cardRecord, ICarWishlistService& wishlistService,
                                     std::string source);

    void RefreshUI(UICardInfoPopup& popup) override;
    void RefreshUI(UICardOptions& options) override;
    void OnUpgradeCardButtonClicked(UICardOptions&) override {}
    void OnAddToWishlistClicked(UICardOptions& options) override;
    void OnRemoveFromWishlistClicked(UICardOptions& options) override;

private:
    std::shared_ptr<CardRecord> m_cardRecord;
    Ref<ICarWishlistService> m_wishlistService;
    std::string m_source;
};

}  // namespace gridlane
