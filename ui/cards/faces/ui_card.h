// The face of a card, wherever one is shown: in grids, hands, popups, packs and prizes.
#pragma once

#include <optional>

#include "cards/i_card_view.h"
#include "contracts/cards/car_types.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "platform/assets/asset_handle.h"
#include "ui/framework/ui_controllers.h"
#include "ui/framework/ui_element.h"

namespace engine {
class Animator;
}  // namespace engine

namespace gridlane {

class ICardFilteringManager;
class ICarWishlistService;
class IMatchEngine;
class IPlayerDeckService;
class IScreenManager;
class IServerDateTimeService;
class UIImageMaterialSetter;
class UILoadedImage;
class UILoadRawImageAsyncHelper;

/// The templates "CardFull" (500 x 700), "CardGrid" (240 x 336) and "CardHand" (170 x 238) are one design in three
/// sizes; any part may be missing from a template. A face is given one card after the other and keeps nothing of the
/// one before. It has no rules of its own, and tells of a tap by Card_Selected. When its screen is hidden it forgets
/// its card: owners set it up again in OnRefreshContent.
class UICard : public UIElement, public ICardView {
    DESCRIBE(UICard, UIElement, m_carTierRoot, m_tierColourableImages, m_carInfoRoot, m_dropShadow,
             m_loadCarImageAsyncHelper, m_makeImage, m_countryFlag, m_makeLabel, m_modelLabel, m_nameLabel,
             m_countryLabel, m_yearLabel, m_holdingRoot, m_holdingLabel, m_holdingLabelFormat, m_serviceRoot,
             m_serviceLabel, m_serviceIcon, m_fusingRoot, m_fusingLabel, m_handRatingLabel, m_carTierBorder,
             m_driveLabel, m_topSpeedLabel, m_zeroTo60Label, m_gripLabel, m_weightLabel, m_tierLetterLabel,
             m_rarityLabel, m_rarityAbbreviationLabel, m_collectionLabel, m_tyreTypeLabel, m_shortTyreTypeLabel,
             m_upgradeIndicator1, m_upgradeIndicator2, m_upgradeIndicator3, m_licenceIndicator,
             m_upgradeIndicatorController, m_serviceIndicatorController, m_bonusPointLabel, m_bonusPointMultiplierLabel,
             m_eventPrizeIndicator, m_retuneIconImage, m_useRetuneIconImage, m_carImageUVs, m_carImageSizeDelta,
             m_useThumbnails, m_allCarsUnownedCanvasAlpha, m_heldCardCanvasAlpha, m_wishlistedDisplay, m_screenManager,
             m_cardFilteringManager, m_carWishlistService, m_serverDateTimeService, m_playerDeck, m_match, OnClicked)
public:
    /// The colours of a figure that an upgrade would make better, and worse.
    static constexpr Color kUpgradeStatPlus = 0x19DED6_rgb;
    static constexpr Color kUpgradeStatMinus = 0xEC1C24_rgb;

    // ---- What it shows
    void Setup(std::shared_ptr<gridlane::CardRecord> cardRecord);
    /// A new card of that car, which nobody owns.
    void Setup(const gridlane::CardData& cardData);
    /// The bare car, which never needs a service and is never held.
    void SetupAsStockCar(const gridlane::CardData& cardData);
    /// Everything but the car's picture, which stays as it is.
    void SetupDetailsOnly(std::shared_ptr<gridlane::CardRecord> cardRecord);
    void Setup(IUIElementController<UICard>* controller);
    /// No card, and no hold on any picture.
    void Clear();

    /// Null while it shows nothing.
    const std::shared_ptr<gridlane::CardRecord>& CardRecord() const { return m_cardRecord; }
    const gridlane::CardData* CardData() const;
    const gridlane::CardData* ShownCar() const override { return CardData(); }
    std::shared_ptr<gridlane::CardRecord> ShownCard() const override { return m_cardRecord; }
    bool HasCardDataOrRecord() const { return m_cardRecord != nullptr; }
    /// All false without a card.
    bool IsStockCard() const;
    bool IsOpponentPreviewCard() const;
    bool IsHoldingCard() const { return m_cardRecord && m_isHoldingCard; }
    bool IsServiceCard() const;
    bool IsFusingCard() const;

    // ---- Banners over the picture. Each starts its countdown, if the card is in that state.
    void ShowServicingState();
    void ShowHoldingState();
    void ShowFusingState();

    // ---- Figures
    /// As they would be after one more step of that part, coloured by whether they get better.
    void ShowPotentialUpgrade(CardUpgradeType upgradeType);
    void SetTopSpeedLabelColour(const Color& colour);
    void SetZeroTo60LabelColour(const Color& colour);
    void SetGripLabelColour(const Color& colour);
    void SetWeightLabelColour(const Color& colour);

    // ---- Parts
    /// Without the two layers only the picture is left, as when a pack reveals a card step by step.
    void EnableInfoLayer(bool enableInfo);
    void EnableTierLayer(bool enableRarity);
    void ShowHandRatingLabel(bool show);
    void ShowRarityLabel(bool show);
    void ShowServiceIcon(bool show);
    void ShowDropShadow(bool show);
    void SetActiveRetuneIconImage(bool isActive);

    // ---- Pictures
    void SetupCarImage(const std::shared_ptr<Texture>& texture);
    /// The face holds it as well.
    void SetCarImage(const AssetHandle<Texture>& texture);
    void SetCarImageAsync(const std::string& fullImageName, const std::string& thumbnailImageName);
    void SetupCarManufacturerImage(const std::string& carManufacturerImagePath);
    Ref<UILoadedImage> ManufacturerImage() const { return m_makeImage; }
    Ref<UILoadRawImageAsyncHelper> CarImageAsyncHelper() const { return m_loadCarImageAsyncHelper; }

    /// The opacity that grids give a car which the player doesn't own, and a card that was picked.
    float AllCarsUnownedCanvasAlpha() const { return m_allCarsUnownedCanvasAlpha; }
    float HeldCarsCanvasAlpha() const { return m_heldCardCanvasAlpha; }

    void OnClicked();
    void OnInit(const Param& parameter) override;
    void OnRefreshContent(const Param& parameter) override;

protected:
    void AwakeCallback() override;
    void UpdateCallback() override;
    void OnDisableCallback() override;

private:
    void Subscribe();
    void OnRetuned(const Param& controller);
    void OnWishlistChanged(GUID car);
    void OnCardUpgraded(const Param& card);

    void ShowTier();
    void ShowNames();
    void ShowFigures();
    void FrameCarImage(bool hasInfo);

    // Pips, markers and banners (ui_card_markers.cpp).
    void ShowUpgradeIndicator();
    void ShowLicenceIndicator();
    void ShowServiceIndicator();
    void ShowMarkers();
    void ShowEventBonus();
    void ShowWishlisted();
    void ShowRetuneIcon();
    void WatchRetuneExpiry();
    void ResetBanners();
    void FollowCardWithBanners();
    void ShowStateBanner();
    void UpdateTimeLabels();

    OptionalRef<SceneObject> m_carTierRoot;
    std::vector<Ref<Image>> m_tierColourableImages;
    OptionalRef<SceneObject> m_carInfoRoot;
    OptionalRef<Image> m_dropShadow;
    OptionalRef<UILoadRawImageAsyncHelper> m_loadCarImageAsyncHelper;
    OptionalRef<UILoadedImage> m_makeImage;
    OptionalRef<UILoadedImage> m_countryFlag;
    OptionalRef<Label> m_makeLabel, m_modelLabel, m_nameLabel, m_countryLabel, m_yearLabel;

    OptionalRef<SceneObject> m_holdingRoot, m_serviceRoot, m_fusingRoot;
    OptionalRef<Label> m_holdingLabel, m_serviceLabel, m_fusingLabel;
    std::string m_holdingLabelFormat = "CARD_HOLDING_TIME";  // empty: the bare time
    OptionalRef<Image> m_serviceIcon;

    OptionalRef<UIImageMaterialSetter> m_carTierBorder;
    OptionalRef<Label> m_handRatingLabel, m_tierLetterLabel, m_rarityLabel, m_rarityAbbreviationLabel;
    OptionalRef<Label> m_topSpeedLabel, m_zeroTo60Label, m_gripLabel, m_weightLabel, m_driveLabel;
    OptionalRef<Label> m_collectionLabel, m_tyreTypeLabel, m_shortTyreTypeLabel;

    OptionalRef<Image> m_upgradeIndicator1, m_upgradeIndicator2, m_upgradeIndicator3, m_licenceIndicator;
    OptionalRef<Animator> m_upgradeIndicatorController, m_serviceIndicatorController;
    OptionalRef<SceneObject> m_bonusPointLabel, m_eventPrizeIndicator, m_wishlistedDisplay;
    OptionalRef<Label> m_bonusPointMultiplierLabel;
    OptionalRef<Image> m_retuneIconImage;
    bool m_useRetuneIconImage = false;

    Rect m_carImageUVs{.min = {0, 0}, .size = {1, 1}};  // the part of the picture that is shown with the info layer
    glm::vec2 m_carImageSizeDelta{0};                   // how much it grows without; 0 switches both off
    bool m_useThumbnails = false;
    float m_allCarsUnownedCanvasAlpha = 0.25f;
    float m_heldCardCanvasAlpha = 0.2f;

    Use<IScreenManager> m_screenManager;
    Use<ICardFilteringManager> m_cardFilteringManager;
    Use<ICarWishlistService> m_carWishlistService;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IPlayerDeckService> m_playerDeck;
    Use<IMatchEngine> m_match;

    std::shared_ptr<gridlane::CardRecord> m_cardRecord;
    bool m_isHoldingCard = false;
    bool m_isRetuningUIOn = false;
    std::optional<double> m_nextTimeLabelUpdate;  // unscaled time

    struct Frame {
        Ref<RectTransform> rect;
        glm::vec2 offsetMin, offsetMax;
    };
    std::optional<Frame> m_carImageFrame;  // the mask around the picture, as it was authored
};

}  // namespace gridlane
