/*
 * Shows one prize at a time through one of four faces: card, pack, currency or inventory item.
 * SetupPrize picks a setter by prize type, and the setters go through ShowOnly, which hides all
 * four faces and activates one, before they fill it. The item and the pack last set are kept in
 * m_item and m_pack, from which the tap handlers open the details.
 */
#include "features/prizes/ui_prize_display.h"

#include "cards/card_list.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/notices/ui_needed_items_popup.h"
#include "foundation/log/debug_utils.h"
#include "match/prizes/event_prize_data.h"
#include "platform/audio/play_sound.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/items/ui_inventory_requirement_element.h"
#include "ui/widgets/prize_icons.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIPrizeDisplay)
DESCRIBED(UIPrizeDisplayFullCard)

void UIPrizeDisplay::SetupPrize(const EventPrizeData& prize) {
    SetupPrize(prize.Type(), prize.IntValue(), prize.Guid());
}

// A currency uses only the value, a car or a pack only the guid, and items use both, with the
// value as their amount.
void UIPrizeDisplay::SetupPrize(PrizeType prizeType, int value, const GUID& guid) {
    // Needed for the types that no branch takes, which would otherwise leave the last prize in
    // view.
    HideAll();
    if (PrizeIcons::IsCurrencyPrize(prizeType)) {
        SetCurrencyPrize(prizeType, value);
    } else if (prizeType == PrizeType::Card) {
        SetCardPrize(guid);
    } else if (prizeType == PrizeType::CardPack || prizeType == PrizeType::FlexibleCardPack) {
        SetCardPackPrize(guid);
    } else if (prizeType == PrizeType::InventoryItems) {
        SetInventoryPrize(guid, value);
    } else {
        DebugUtils::LogError(this, "Unsupported prize type: " + ToText(prizeType));
    }
}

void UIPrizeDisplay::SetCardPrize(const GUID& car) {
    // A guid that isn't in the card list never reaches ShowOnly, so the old face has to be hidden
    // here.
    HideAll();
    if (const CardData* found = Game::CardList()->GetEntryByGuid(car)) {
        SetCardPrize(*found);
    }
}

void UIPrizeDisplay::SetCardPrize(const CardData& car) {
    ShowOnly(*m_card);
    m_card->SetupAsStockCar(car);
}

void UIPrizeDisplay::SetCardPackPrize(const GUID& pack) {
    SetCardPackPrize(Game::CardPackList()->GetCardPackByGuid(pack));
}

void UIPrizeDisplay::SetCardPackPrize(const std::shared_ptr<CardPackData>& pack) {
    m_pack = pack;
    // The face is known by its pack interface, so it is reached as a Component to get at the owner
    // that is switched on.
    ShowOnly(*m_cardPack.As<Component>());
    m_cardPack->Setup(pack);
}

void UIPrizeDisplay::SetCurrencyPrize(PrizeType prizeType, int amount, UICurrencyPrize::Sign sign) {
    ShowOnly(*m_currencyPrize);
    m_currencyPrize->Setup(prizeType, amount, sign);
}

void UIPrizeDisplay::SetInventoryPrize(const GUID& item, int amount) {
    // OnItemClicked reads this later to open the details of the same item and amount.
    m_item = {item, amount};
    ShowOnly(*m_inventoryRequirementElement);
    m_inventoryRequirementElement->Setup(m_inventoryService->GetItemDefinition(item).get(), amount);
}

void UIPrizeDisplay::SetupNumericPrize(const std::string& symbol, int amount, const Color& colour) {
    ShowOnly(*m_currencyPrize);
    m_currencyPrize->SetAmount(symbol, amount);
    m_currencyPrize->SetColour(colour);
}

// Leaves the faces' visibility, m_item and m_pack as they are; hiding is up to HideAll.
void UIPrizeDisplay::Clear() {
    m_cardPack->Clear();
    m_card->Clear();
}

void UIPrizeDisplay::HideAll() {
    m_card->Owner().SetActive(false);
    m_cardPack.As<Component>()->Owner().SetActive(false);
    m_currencyPrize->Owner().SetActive(false);
    m_inventoryRequirementElement->Owner().SetActive(false);
}

void UIPrizeDisplay::ShowOnly(Component& face) {
    HideAll();
    face.Owner().SetActive(true);
}

void UIPrizeDisplay::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    Listen({UIEventCode::Card_Selected}, &UIPrizeDisplay::OnCardSelected);
}

void UIPrizeDisplay::OnCardSelected(UICard& face) {
    // The event names the face that was selected, which may belong to another display, so only a
    // match with this display's card opens the popup.
    if (m_card == &face) {
        PlaySound(SoundClipName::ButtonForward);
        m_screenManager->Open<UICardInfoPopup>(&face);
    }
}

void UIPrizeDisplay::OnItemClicked() {
    if (m_inventoryService->GetItemDefinition(m_item.id)) {
        m_screenManager->Open<UINeededItemsPopup>(Param::Of(ItemRewardDetails{{m_item}}));
    }
}

void UIPrizeDisplay::OnPackClicked() {
    // Null until a pack has been set, and again after a null one was.
    if (m_pack) {
        Route(GameEventCode::Store_RequestOfferOrUpsellPopup, m_pack);
    }
}

}  // namespace gridlane
