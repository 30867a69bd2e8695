/*
 * Each controller keeps what it needs from a card and, when a view passes itself to RefreshUI,
 * pushes that into the view. The overloads let one controller serve the information popup, the
 * upgrade popup and the options. The controller for the player's own card passes the views on to a
 * token controller if there is one, while the wishlist controller sets the two wishlist buttons
 * from what the service answers.
 */
#include "features/card_care/information/card_info_controllers.h"

#include "cards/card_record.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/tokens/fuse_and_upgrade_token_use_controller.h"
#include "features/card_care/upgrade/ui_card_upgrade_popup.h"
#include "foundation/dependency_injector.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/cards/decorations/ui_card_special_info_panel.h"

namespace gridlane {

// ---- Any card

UICardSpecialInfoPanelController::UICardSpecialInfoPanelController(const CardRecord& cardRecord)
    : m_isLegacyCar(cardRecord.IsCorrected()),
      m_isPrizeCar(cardRecord.CardData().IsPrizeCar()),
      m_economicTier(cardRecord.EconomicTier()) {}

void UICardSpecialInfoPanelController::RefreshUI(UICardSpecialInfoPanel& panel) {
    panel.Setup(m_isLegacyCar, m_isPrizeCar);
    // The tier colour is set just for a legacy car; for other cards the stored tier goes unused.
    if (m_isLegacyCar) {
        panel.SetTierColor(m_economicTier);
    }
}

// ---- The player's own card

CardPopupPreviewController::CardPopupPreviewController(std::shared_ptr<CardRecord> cardRecord,
                                                       IDependencyInjector& injector)
    : m_cardRecord(std::move(cardRecord)) {
    // Either feature is enough to need the token controller. With both off the pointer stays null,
    // which the RefreshUI methods below check for.
    if (FeatureSetManager::CLIENT_FuseAndUpgradeTokens() || FeatureSetManager::Retuning()) {
        m_fuseAndUpgradeTokenUseController = std::make_shared<FuseAndUpgradeTokenUseController>(m_cardRecord);
        injector.Inject(*m_fuseAndUpgradeTokenUseController);
    }
}

void CardPopupPreviewController::RefreshUI(UICardInfoPopup& popup) {
    popup.SetCardRecord(m_cardRecord);
}

void CardPopupPreviewController::RefreshUI(UICardUpgradePopup& popup) {
    popup.SetupUICard(m_cardRecord);
    if (m_fuseAndUpgradeTokenUseController) {
        m_fuseAndUpgradeTokenUseController->RefreshUI(popup);
    }
}

void CardPopupPreviewController::RefreshUI(UICardOptions& options) {
    // The options get their card first, so that the token controller adds its part to options that
    // already show it.
    options.Setup(m_cardRecord);
    if (m_fuseAndUpgradeTokenUseController) {
        m_fuseAndUpgradeTokenUseController->RefreshUI(options);
    }
}

void CardPopupPreviewController::OnUpgradeCardButtonClicked(UICardOptions& options) {
    options.UpgradeCardClicked();
}

// ---- A car that the player may wish for

CarWishlistCardOptionsController::CarWishlistCardOptionsController(std::shared_ptr<CardRecord> cardRecord,
                                                                   ICarWishlistService& wishlistService,
                                                                   std::string source)
    : m_cardRecord(std::move(cardRecord)), m_wishlistService(&wishlistService), m_source(std::move(source)) {}

void CarWishlistCardOptionsController::RefreshUI(UICardInfoPopup& popup) {
    popup.SetCardRecord(m_cardRecord);
}

void CarWishlistCardOptionsController::RefreshUI(UICardOptions& options) {
    options.Setup(m_cardRecord);
    // Setup leaves the wishlist buttons alone and a refresh of the options hides both, so this
    // call is what brings one of them into view.
    options.ToggleWishlistButtons(m_wishlistService->IsCarInAWishlist(m_cardRecord->CardData().Guid()));
}

void CarWishlistCardOptionsController::OnAddToWishlistClicked(UICardOptions& options) {
    // The result of AddCar decides the buttons: if it is false, the add button stays and the
    // player can try again.
    options.ToggleWishlistButtons(
        m_wishlistService->AddCar(m_cardRecord->CardData().Guid(), GUID::Invalid, m_source, /*showError=*/true));
}

void CarWishlistCardOptionsController::OnRemoveFromWishlistClicked(UICardOptions& options) {
    m_wishlistService->RemoveCar(m_cardRecord->CardData().Guid(), GUID::Invalid, m_source);
    // Unlike adding, removing shows its outcome at once without looking at a result.
    options.ToggleWishlistButtons(false);
}

}  // namespace gridlane
