/*
 * Fills the labels, pictures and markers of a card face from one card record and keeps them
 * current. The Setup overloads that take a record or car data pass through SetupDetailsOnly, which
 * stores the record in m_cardRecord and then writes tier, names, figures and markers from it; the
 * picture is loaded afterwards. The overload for a controller lets that controller fill the face
 * instead. Wishlist and upgrade events redraw just the parts concerned, while a retuning event
 * hands the face to its controller. Disabling the face drops the record, so a new setup has to
 * come before anything that needs a card.
 */
#include "ui/cards/faces/ui_card.h"

#include "cards/car_type_texts.h"
#include "cards/card_record.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/animation/animator.h"
#include "engine/core/format.h"
#include "engine/ui/mask.h"
#include "engine/view/look.h"
#include "ui/cards/faces/card_figures.h"
#include "ui/cards/faces/screen_utils.h"
#include "ui/cards/faces/ui_card_banners.h"
#include "ui/widgets/adjusters/image_setters.h"
#include "ui/widgets/readable_on.h"
#include "ui/widgets/ui_load_image_async_helper.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICard)

namespace {

enum class Better { Higher, Lower };

// Writes the figure with the delta added, and colours it by whether the change helps. A delta of
// at most 0.01 either way counts as no change and gives the plain figure in white. For a 0-60 time
// of 4.2 with a delta of -0.3 and Better::Lower, both sides of the improves test are false, so
// they are equal: 3.9 appears in the colour for better.
void ShowPreview(const Ref<Label>& label, std::string (*write)(float), float figure, float delta, Better better) {
    bool changes = std::abs(delta) > 0.01f;
    bool improves = (delta > 0) == (better == Better::Higher);
    UIUtils::SetText(label, write(changes ? figure + delta : figure));
    UIUtils::SetTextColour(label, !changes   ? Color(1, 1, 1)
                                  : improves ? UICard::kUpgradeStatPlus
                                             : UICard::kUpgradeStatMinus);
}

/// The label keeps its colour if that marks the figure as important for a race.
void EndPreview(const Ref<Label>& label) {
    // Previews are recognised by their exact colours. A label that other code paints in one of
    // these two also turns white at the next ShowFigures.
    if (label && (label->GetColor() == UICard::kUpgradeStatPlus || label->GetColor() == UICard::kUpgradeStatMinus)) {
        label->SetColor(Color(1, 1, 1));
    }
}

}  // namespace

void UICard::AwakeCallback() {
    UIElement::AwakeCallback();
    // The frame is the parent of the picture's object, and it counts only if it has a Mask. Its
    // offsets are saved here because FrameCarImage overwrites them later and needs the template's
    // values to restore them.
    Ref<SceneObject> frame = m_loadCarImageAsyncHelper ? m_loadCarImageAsyncHelper->Owner().Parent() : nullptr;
    if (frame && frame->GetRect() && frame->Find<Mask>()) {
        m_carImageFrame = {frame->GetRect(), frame->GetRect()->OffsetMin(), frame->GetRect()->OffsetMax()};
    }
}

void UICard::OnInit(const Param& parameter) {
    UIElement::OnInit(parameter);
    Subscribe();
}

void UICard::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    Subscribe();
}

void UICard::UpdateCallback() {
    UIElement::UpdateCallback();
    WatchRetuneExpiry();
}

void UICard::OnDisableCallback() {
    UIElement::OnDisableCallback();
    // From here on CardData() is null and the wishlist and upgrade handlers return early. Unlike
    // Clear, this leaves the pictures loaded.
    m_cardRecord = nullptr;
}

void UICard::OnClicked() {
    // Taps during a transition are dropped, not kept for later.
    if (!m_screenManager->IsScreenOrPopupTransitioning()) {
        Route(UIEventCode::Card_Selected, this);
    }
}

// ---- Events

void UICard::Subscribe() {
    // Both OnInit and OnRefreshContent come here. Without this check, a refresh would register the
    // handlers again and one event would run them several times.
    if (!m_eventSubscriptions.empty()) {
        return;
    }
    Listen({UIEventCode::Retuning_RefundUpgradePoint, UIEventCode::Retuning_SpendUpgradePoint,
            UIEventCode::Retuning_Reset},
           &UICard::OnRetuned);
    Listen({GameEventCode::CarAddedToWishlist, GameEventCode::CarRemovedFromWishlist}, &UICard::OnWishlistChanged);
    Listen({GameEventCode::PlayerCardUpgrades_CardUpgraded}, &UICard::OnCardUpgraded);
}

void UICard::OnRetuned(IUIElementController<UICard>& controller) {
    Setup(&controller);
}

void UICard::OnWishlistChanged(GUID car) {
    // Compares the car and not the single card, so all faces that show a card of this car react.
    if (!m_cardRecord || CardData()->Guid() != car) {
        return;
    }
    ShowWishlisted();
    // ShowWishlisted has to run first, because the animation plays only if the marker is active
    // after it.
    if (m_wishlistedDisplay && m_wishlistedDisplay->IsActiveSelf()) {
        if (Ref<Animator> beat = m_wishlistedDisplay->Find<Animator>()) {
            beat->Play("Wished");
        }
    }
}

void UICard::OnCardUpgraded(gridlane::CardRecord& upgraded) {
    // Compares the card's own Guid, so another card of the same car is left alone. ShowFigures
    // also ends a preview that ShowPotentialUpgrade may have left in the labels.
    if (m_cardRecord && upgraded.Guid() == m_cardRecord->Guid()) {
        ShowUpgradeIndicator();
        ShowFigures();
    }
}

// ---- Showing a card

void UICard::Setup(std::shared_ptr<gridlane::CardRecord> cardRecord) {
    SetupDetailsOnly(std::move(cardRecord));
    // The parameter has been moved away, so the member is tested. It is null if SetupDetailsOnly
    // was given no record and cleared the face.
    if (m_cardRecord) {
        SetCarImageAsync(CardData()->GetCardImagePath(), CardData()->GetCardThumbnailPath());
    }
}

void UICard::Setup(const gridlane::CardData& cardData) {
    Setup(std::make_shared<gridlane::CardRecord>(cardData));
    // Comes after Setup, because that runs ShowMarkers; the icon is off whatever was decided
    // there.
    SetActiveRetuneIconImage(false);
}

void UICard::SetupAsStockCar(const gridlane::CardData& cardData) {
    constexpr bool kIsStockCard = true;
    Setup(std::make_shared<gridlane::CardRecord>(cardData, kIsStockCard));
}

void UICard::SetupDetailsOnly(std::shared_ptr<gridlane::CardRecord> cardRecord) {
    // Passing null is allowed and empties the face.
    if (!cardRecord) {
        Clear();
        return;
    }
    // Must be stored before the Show methods run, since they read m_cardRecord and CardData()
    // without a null check.
    m_cardRecord = std::move(cardRecord);
    // Worked out once per setup, so picking or releasing the card later doesn't change
    // IsHoldingCard until the next one. Stock cards are not looked up, and without a deck service
    // the answer is false.
    m_isHoldingCard = !IsStockCard() && m_playerDeck && m_playerDeck->GetHeldCard(m_cardRecord->Guid());
    ShowTier();
    ShowNames();
    ShowFigures();
    ShowMarkers();
    // The banners follow after both the record and the holding flag are set, so a question to the
    // face is answered for the new card.
    if (m_banners) {
        m_banners->Follow(*this);
    }
    // Each setup switches both layers on again. Code that wants to show only the picture has to
    // disable them afterwards.
    EnableInfoLayer(true);
    EnableTierLayer(true);
}

void UICard::Setup(IUIElementController<UICard>* controller) {
    // A null controller changes nothing, whereas a null record clears the face.
    if (controller) {
        controller->RefreshUI(*this);
    }
}

void UICard::Clear() {
    if (m_loadCarImageAsyncHelper) {
        m_loadCarImageAsyncHelper->ClearTexture();
    }
    // The flag is converted so that both entries of the list have the same type. Label texts are
    // not touched by Clear.
    for (const Ref<UILoadedImage>& sign : {ManufacturerImage(), Ref<UILoadedImage>(m_countryFlag)}) {
        if (sign) {
            sign->UnRegister();
        }
    }
    m_cardRecord = nullptr;
}

const CardData* UICard::CardData() const {
    // Points into the record that m_cardRecord holds, so don't keep the pointer beyond the next
    // setup, Clear or disabling.
    return m_cardRecord ? &m_cardRecord->CardData() : nullptr;
}

bool UICard::IsStockCard() const {
    return m_cardRecord && m_cardRecord->IsStockCard();
}

bool UICard::IsOpponentPreviewCard() const {
    return m_cardRecord && m_cardRecord->IsOpponentPreviewCard();
}

bool UICard::IsServiceCard() const {
    return m_cardRecord && m_cardRecord->RequiresService();
}

bool UICard::IsFusingCard() const {
    return m_cardRecord && m_cardRecord->FuseRequested();
}

void UICard::ShowTier() {
    int tier = CardData()->Tier();
    Color colour = UIUtils::GetTierColour(tier);
    if (m_carTierBorder && m_screenManager) {
        m_carTierBorder->SetSharedMaterial(ScreenUtils::GetUIMaterialForTier(*m_screenManager, tier));
    }
    for (const Ref<Image>& image : m_tierColourableImages) {
        UIUtils::SetColour(image, colour);
    }
    UIUtils::SetText(m_tierLetterLabel, UIUtils::GetTierCharacter(tier));
    // The letter's colour is derived from the tier colour, so that it can be read on it.
    UIUtils::SetTextColour(m_tierLetterLabel, ReadableOn(colour));
    UIUtils::SetText(m_rarityLabel, CardTierData::TierToRarityString(tier));
    UIUtils::SetText(m_rarityAbbreviationLabel, CardTierData::TierToRarityAbbreviationString(tier));
    UIUtils::SetText(m_handRatingLabel, CardData()->HandRating());
}

void UICard::ShowNames() {
    const gridlane::CardData& car = *CardData();
    // Used twice: as the text of the label and as the end of the flag's image name, so "XY" would
    // give "FlagXY".
    std::string country(CountryTypeToAbbreviation(car.Country()));
    UIUtils::SetText(m_makeLabel, car.ManufacturerDisplayName());
    UIUtils::SetText(m_modelLabel, car.Model());
    UIUtils::SetText(m_nameLabel, car.Name());
    UIUtils::SetText(m_countryLabel, country);
    UIUtils::SetText(m_yearLabel, Format("{0:D2}", car.Year()));
    UIUtils::SetText(m_collectionLabel, car.Collection());
    SetupCarManufacturerImage(car.GetCardManufacturerImagePath());
    if (m_countryFlag) {
        m_countryFlag->Setup("Flag" + country, ScreenImageFlags::Card);
    }
}

// ---- Figures

void UICard::ShowFigures() {
    const gridlane::CardRecord& card = *m_cardRecord;
    // These are the four labels that ShowPotentialUpgrade colours. A figure added there belongs
    // here too, or it would keep its preview colour.
    for (const Ref<Label>& figure : {m_topSpeedLabel, m_zeroTo60Label, m_gripLabel, m_weightLabel}) {
        EndPreview(figure);
    }
    UIUtils::SetText(m_topSpeedLabel, CardFigures::Whole(card.TopSpeed()));
    UIUtils::SetText(m_zeroTo60Label, CardFigures::ZeroToSixty(card.ZeroTo60Time(), card.TopSpeed()));
    UIUtils::SetText(m_gripLabel, CardFigures::Whole(card.Handling()));
    UIUtils::SetText(m_weightLabel, CardFigures::Whole(card.Mass()));
    UIUtils::SetText(m_driveLabel, std::string(DriveTypeToString(card.DriveTractionType())));
    UIUtils::SetText(m_clearanceLabel, CardFigures::ShortClearance(card.GroundClearance()));
    UIUtils::SetText(m_tyreTypeLabel, CardFigures::Tyres(CardData()->TyreType()));
    UIUtils::SetText(m_shortTyreTypeLabel, CardFigures::ShortTyres(CardData()->TyreType()));
}

void UICard::ShowPotentialUpgrade(CardUpgradeType upgradeType) {
    if (!m_cardRecord) {
        return;
    }
    const gridlane::CardRecord& card = *m_cardRecord;
    CardUpgradeDelta delta = card.CalculatePotentialUpgradeDelta(upgradeType);
    ShowPreview(m_topSpeedLabel, CardFigures::Whole, card.TopSpeed(), delta.topSpeed, Better::Higher);
    // A car that doesn't reach sixty has no time to improve, so its label keeps what it shows.
    if (CardFigures::ReachesSixty(card.TopSpeed())) {
        ShowPreview(m_zeroTo60Label, CardFigures::Tenths, card.ZeroTo60Time(), delta.zeroTo60, Better::Lower);
    }
    ShowPreview(m_gripLabel, CardFigures::Whole, card.Handling(), delta.handling, Better::Higher);
    ShowPreview(m_weightLabel, CardFigures::Whole, card.Mass(), delta.mass, Better::Lower);
}

void UICard::ShowFiguresWithout(const CardUpgradeDelta& gain, float share) {
    const gridlane::CardRecord& card = *m_cardRecord;
    UIUtils::SetText(m_topSpeedLabel, CardFigures::Whole(card.TopSpeed() - share * gain.topSpeed));
    UIUtils::SetText(m_zeroTo60Label,
                     CardFigures::ZeroToSixty(card.ZeroTo60Time() - share * gain.zeroTo60, card.TopSpeed()));
    UIUtils::SetText(m_gripLabel, CardFigures::Whole(card.Handling() - share * gain.handling));
    UIUtils::SetText(m_weightLabel, CardFigures::Whole(card.Mass() - share * gain.mass));
}

void UICard::SetTopSpeedLabelColour(const Color& colour) {
    // A colour set through this or the three setters below survives ShowFigures, unless it is one
    // of the two preview colours.
    UIUtils::SetTextColour(m_topSpeedLabel, colour);
}

void UICard::SetZeroTo60LabelColour(const Color& colour) {
    UIUtils::SetTextColour(m_zeroTo60Label, colour);
}

void UICard::SetGripLabelColour(const Color& colour) {
    UIUtils::SetTextColour(m_gripLabel, colour);
}

void UICard::SetWeightLabelColour(const Color& colour) {
    UIUtils::SetTextColour(m_weightLabel, colour);
}

// ---- Showing and hiding parts

void UICard::EnableInfoLayer(bool enableInfo) {
    UIUtils::SetGameObjectActive(m_carInfoRoot, enableInfo);
    FrameCarImage(enableInfo);
    // The indicators need a card, but the layer itself can be switched without one.
    if (enableInfo && m_cardRecord) {
        ShowUpgradeIndicator();
        ShowLicenceIndicator();
        ShowServiceIndicator();
    }
}

void UICard::FrameCarImage(bool hasInfo) {
    constexpr glm::vec2 kNone(0);
    if (m_carImageFrame) {
        // Zero offsets stretch the mask to its anchors, so the picture can use the whole face once
        // the info is gone.
        m_carImageFrame->rect->SetOffsets(hasInfo ? m_carImageFrame->offsetMin : kNone,
                                          hasInfo ? m_carImageFrame->offsetMax : kNone);
    }
    Ref<RawImage> picture = m_loadCarImageAsyncHelper ? m_loadCarImageAsyncHelper->GetRawImage() : nullptr;
    // A size delta of zero leaves the picture alone. Otherwise it is cropped to m_carImageUVs with
    // the info layer, and shown whole and enlarged without it.
    if (picture && m_carImageSizeDelta != kNone) {
        picture->SetWindow(hasInfo ? m_carImageUVs : Rect{.min = {0, 0}, .size = {1, 1}});
        picture->GetRectTransform().SetSizeDelta(hasInfo ? kNone : m_carImageSizeDelta);
    }
}

void UICard::EnableTierLayer(bool enableRarity) {
    UIUtils::SetGameObjectActive(m_carTierRoot, enableRarity);
}

void UICard::StartCountdownIf(bool hasState) {
    // A false state doesn't stop a countdown that is already running.
    if (hasState && m_banners) {
        m_banners->StartCountdown();
    }
}

void UICard::ShowHandRatingLabel(bool show) {
    UIUtils::SetBehaviourActive(m_handRatingLabel, show);
}

void UICard::ShowRarityLabel(bool show) {
    UIUtils::SetBehaviourActive(m_rarityLabel, show);
}

void UICard::ShowServiceIcon(bool show) {
    UIUtils::SetBehaviourActive(m_serviceIcon, show);
}

void UICard::ShowDropShadow(bool show) {
    UIUtils::SetBehaviourActive(m_dropShadow, show);
}

// ---- Pictures

void UICard::SetupCarImage(const std::shared_ptr<Texture>& texture) {
    // This picture lasts until the next Setup with a card, which loads the card's own.
    // SetupDetailsOnly leaves it in place.
    if (m_loadCarImageAsyncHelper) {
        m_loadCarImageAsyncHelper->SetImage(texture);
    }
}

void UICard::SetCarImage(const AssetHandle<Texture>& texture) {
    if (m_loadCarImageAsyncHelper) {
        m_loadCarImageAsyncHelper->SetImage(texture);
    }
}

void UICard::SetCarImageAsync(const std::string& fullImageName, const std::string& thumbnailImageName) {
    if (m_loadCarImageAsyncHelper) {
        // Callers pass both names because m_useThumbnails, a setting of the face, decides which
        // one is loaded.
        m_loadCarImageAsyncHelper->ReplaceImage(m_useThumbnails ? thumbnailImageName : fullImageName);
    }
}

void UICard::SetupCarManufacturerImage(const std::string& carManufacturerImagePath) {
    // ShowNames calls this for each card, so an image set from outside lasts until the next setup.
    if (m_makeImage) {
        m_makeImage->Setup(carManufacturerImagePath, ScreenImageFlags::Card);
    }
}

}  // namespace gridlane
