// The face of a card. It is used wherever cards are shown: in grids, hands, popups, packs and prizes.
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
class UICardBanners;
class UIImageMaterialSetter;
class UILoadedImage;
class UILoadRawImageAsyncHelper;
struct CardUpgradeDelta;

/// The templates "CardFull" (500 x 700), "CardGrid" (240 x 336) and "CardHand" (170 x 238) show one design in three
/// sizes, and "CardWide" lays it across. A template may leave out any part. A face can show one card after the other,
/// and keeps nothing of the one before. It contains no rules, and a tap on it routes Card_Selected. When its screen is
/// hidden, it forgets its card, so the owner must set it up again in OnRefreshContent.
class UICard : public UIElement, public ICardView {
    DESCRIBE(UICard, UIElement, m_carTierRoot, m_tierColourableImages, m_carInfoRoot, m_dropShadow,
             m_loadCarImageAsyncHelper, m_makeImage, m_countryFlag, m_makeLabel, m_modelLabel, m_nameLabel,
             m_countryLabel, m_yearLabel, m_banners, m_serviceIcon, m_handRatingLabel, m_carTierBorder, m_driveLabel,
             m_topSpeedLabel, m_zeroTo60Label, m_gripLabel, m_weightLabel, m_clearanceLabel, m_tierLetterLabel,
             m_rarityLabel, m_rarityAbbreviationLabel, m_collectionLabel, m_tyreTypeLabel, m_shortTyreTypeLabel,
             m_upgradeIndicator1, m_upgradeIndicator2, m_upgradeIndicator3, m_licenceIndicator,
             m_upgradeIndicatorController, m_serviceIndicatorController, m_bonusPointLabel, m_bonusPointMultiplierLabel,
             m_eventPrizeIndicator, m_retuneIconImage, m_useRetuneIconImage, m_carImageUVs, m_carImageSizeDelta,
             m_useThumbnails, m_allCarsUnownedCanvasAlpha, m_heldCardCanvasAlpha, m_wishlistedDisplay, m_screenManager,
             m_cardFilteringManager, m_carWishlistService, m_serverDateTimeService, m_playerDeck, m_match, OnClicked)
public:
    /// The colours of a figure that an upgrade would improve, or make worse.
    static constexpr Color kUpgradeStatPlus = 0x19DED6_rgb;
    static constexpr Color kUpgradeStatMinus = 0xEC1C24_rgb;

    // ---- The card that it shows
    void Setup(std::shared_ptr<gridlane::CardRecord> cardRecord);
    /// Shows a new card of that car, which nobody owns.
    void Setup(const gridlane::CardData& cardData);
    /// Shows the car without an owner, so it never needs a service and is never held.
    void SetupAsStockCar(const gridlane::CardData& cardData);
    /// Changes everything except the car's picture.
    void SetupDetailsOnly(std::shared_ptr<gridlane::CardRecord> cardRecord);
    void Setup(IUIElementController<UICard>* controller);
    /// Shows no card and releases all pictures.
    void Clear();

    /// Null while the face shows nothing.
    const std::shared_ptr<gridlane::CardRecord>& CardRecord() const { return m_cardRecord; }
    const gridlane::CardData* CardData() const;
    const gridlane::CardData* ShownCar() const override { return CardData(); }
    std::shared_ptr<gridlane::CardRecord> ShownCard() const override { return m_cardRecord; }
    bool HasCardDataOrRecord() const { return m_cardRecord != nullptr; }
    /// These are false when the face shows no card.
    bool IsStockCard() const;
    bool IsOpponentPreviewCard() const;
    bool IsHoldingCard() const { return m_cardRecord && m_isHoldingCard; }
    bool IsServiceCard() const;
    bool IsFusingCard() const;

    // ---- Banners over the picture. If the card is in that state, each of these starts the banner's countdown.
    void ShowServicingState() { StartCountdownIf(IsServiceCard()); }
    void ShowHoldingState() { StartCountdownIf(IsHoldingCard()); }
    void ShowFusingState() { StartCountdownIf(IsFusingCard()); }

    // ---- Figures
    /// Shows the figures as they would be after one more upgrade of that part. The colours tell whether they get
    /// better.
    void ShowPotentialUpgrade(CardUpgradeType upgradeType);
    /// Counts the figures up after an upgrade: shows them with that share of what it has brought still missing.
    void ShowFiguresWithout(const CardUpgradeDelta& gain, float share);
    void SetTopSpeedLabelColour(const Color& colour);
    void SetZeroTo60LabelColour(const Color& colour);
    void SetGripLabelColour(const Color& colour);
    void SetWeightLabelColour(const Color& colour);

    // ---- Showing and hiding parts
    /// Without the two layers only the picture remains. Packs use this to reveal a card step by step.
    void EnableInfoLayer(bool enableInfo);
    void EnableTierLayer(bool enableRarity);
    void ShowHandRatingLabel(bool show);
    void ShowRarityLabel(bool show);
    void ShowServiceIcon(bool show);
    void ShowDropShadow(bool show);
    void SetActiveRetuneIconImage(bool isActive);

    // ---- Pictures
    void SetupCarImage(const std::shared_ptr<Texture>& texture);
    /// The face also holds the texture, so that it stays loaded.
    void SetCarImage(const AssetHandle<Texture>& texture);
    void SetCarImageAsync(const std::string& fullImageName, const std::string& thumbnailImageName);
    void SetupCarManufacturerImage(const std::string& carManufacturerImagePath);
    Ref<UILoadedImage> ManufacturerImage() const { return m_makeImage; }
    Ref<UILoadRawImageAsyncHelper> CarImageAsyncHelper() const { return m_loadCarImageAsyncHelper; }

    /// The opacity that grids use for cars that the player doesn't own, and for cards that were picked.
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
    void OnRetuned(IUIElementController<UICard>& controller);
    void OnWishlistChanged(GUID car);
    void OnCardUpgraded(gridlane::CardRecord& card);

    void ShowTier();
    void ShowNames();
    void ShowFigures();
    void FrameCarImage(bool hasInfo);

    // Pips and markers (ui_card_markers.cpp).
    void ShowUpgradeIndicator();
    void ShowLicenceIndicator();
    void ShowServiceIndicator();
    void ShowMarkers();
    void ShowEventBonus();
    void ShowWishlisted();
    void ShowRetuneIcon();
    void WatchRetuneExpiry();
    void StartCountdownIf(bool hasState);

    OptionalRef<SceneObject> m_carTierRoot;
    std::vector<Ref<Image>> m_tierColourableImages;
    OptionalRef<SceneObject> m_carInfoRoot;
    OptionalRef<Image> m_dropShadow;
    OptionalRef<UILoadRawImageAsyncHelper> m_loadCarImageAsyncHelper;
    OptionalRef<UILoadedImage> m_makeImage;
    OptionalRef<UILoadedImage> m_countryFlag;
    OptionalRef<Label> m_makeLabel, m_modelLabel, m_nameLabel, m_countryLabel, m_yearLabel;

    OptionalRef<UICardBanners> m_banners;
    OptionalRef<Image> m_serviceIcon;

    OptionalRef<UIImageMaterialSetter> m_carTierBorder;
    OptionalRef<Label> m_handRatingLabel, m_tierLetterLabel, m_rarityLabel, m_rarityAbbreviationLabel;
    OptionalRef<Label> m_topSpeedLabel, m_zeroTo60Label, m_gripLabel, m_weightLabel, m_driveLabel, m_clearanceLabel;
    OptionalRef<Label> m_collectionLabel, m_tyreTypeLabel, m_shortTyreTypeLabel;

    OptionalRef<Image> m_upgradeIndicator1, m_upgradeIndicator2, m_upgradeIndicator3, m_licenceIndicator;
    OptionalRef<Animator> m_upgradeIndicatorController, m_serviceIndicatorController;
    OptionalRef<SceneObject> m_bonusPointLabel, m_eventPrizeIndicator, m_wishlistedDisplay;
    OptionalRef<Label> m_bonusPointMultiplierLabel;
    OptionalRef<Image> m_retuneIconImage;
    bool m_useRetuneIconImage = false;

    Rect m_carImageUVs{.min = {0, 0}, .size = {1, 1}};  // the part of the picture that is visible with the info layer
    glm::vec2 m_carImageSizeDelta{0};  // how much the picture grows without that layer; 0 switches both off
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

    struct Frame {
        Ref<RectTransform> rect;
        glm::vec2 offsetMin, offsetMax;
    };
    std::optional<Frame> m_carImageFrame;  // the mask around the picture, as the template has it
};

}  // namespace gridlane
