/*
 * Turns the network's records into products with a gift, holds the latest list and answers which
 * are still on offer. A received list replaces the old one and is then announced. Each product
 * dresses its tile with the gift, but takes its price from the products service by product id.
 * Expired ones are filtered out when the list is asked for, not when it is stored.
 */
#include "features/store/currency/periodic_iap_manager.h"

#include <algorithm>
#include <cctype>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/player/i_products_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "features/store/currency/ui_product.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/parse.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(PeriodicIapManager)

namespace {

constexpr Color kStoreProductTextOfferColor{1, 1, 1};

const bool s_registered = ModuleTable::Register<PeriodicIapManager>();

// A record without a date gets the current local time.
DateTime DateOrNow(const OptionalText& date) {
    return date ? TimeUtils::ParseJavaScriptISODateTimeString(*date) : Clock::LocalNow();
}

}  // namespace

// The record must carry a product id, and a prize id too if the prize is a card, a group or a
// pack.
PeriodicIapData::PeriodicIapData(const PeriodicIapDto& record)
    : Type(static_cast<PrizeType>(record.prizeType)),
      Name(record.name ? *record.name : "PERIODIC_IAP_NAME_KEY"),
      StartDate(DateOrNow(record.startDate)),
      ExpiryDate(DateOrNow(record.expiryDate)),
      m_productId(*record.productId) {
    switch (Type) {
        case PrizeType::Card:
        case PrizeType::CardPack:
        case PrizeType::GroupCard:
        case PrizeType::FlexibleCardPack:
            PrizeGuid = GUID(*record.prizeGuid);
            // These prizes need a number as well as an id, so they go on to the shared line below.
            [[fallthrough]];
        case PrizeType::XP:
        case PrizeType::Cash:
        case PrizeType::Gold:
        case PrizeType::RaceQuota:
        case PrizeType::GarageSlots:
            IntValue = record.intValue;
            break;
        default:
            // The product is still built, with IntValue left at 0, and stays in the list.
            DebugUtils::LogError(this, "PeriodicIapData: Unrecognised prize type: " + ToText(Type));
    }
}

void PeriodicIapData::SetupUI(UIProduct& tile) {
    tile.SetupGiftTag(true, kStoreProductTextOfferColor, IntValue, Localisation::Localise(Name));
}

void PeriodicIapData::HandleOnOfferSelected() const {
    // Sends the same event as ProductData does when its tile is selected, with the id as the only
    // link between them.
    Route(UIEventCode::Product_Selected, m_productId);
}

std::string PeriodicIapData::FormattedPrice() const {
    std::shared_ptr<ProductData> product = Game::Find<IProductsService>()->GetProductForID(m_productId);
    return product && product->DisplayInStore() ? product->FormattedPrice() : "";
}

int PeriodicIapData::IAPPrice() const {
    std::string digits = FormattedPrice();
    // Removes the currency sign and all separators, so the result has no fixed scale: "$12.50"
    // gives 1250, but "$12" gives 12. The parameter is an unsigned char because isdigit is
    // undefined for negative values.
    std::erase_if(digits, [](unsigned char letter) { return !std::isdigit(letter); });
    std::optional<int> price = Parse<int>(digits);
    if (!price) {
        DebugUtils::LogError(this, "PeriodicIapData::IAPPrice - Couldn't parse productData.FormattedPrice");
    }
    return price.value_or(0);
}

void PeriodicIapManager::OnCreated() {
    m_subscription = EventRouter::Global().Subscribe(this, {GameEventCode::Network_ReceivedPeriodicIaps},
                                                     &PeriodicIapManager::OnPeriodicIapDataReceived);
}

PeriodicIaps PeriodicIapManager::CurrentPeriodicIAPs() const {
    // Filters a copy, so expired products stay in m_periodicIapData until the next list arrives.
    // The products themselves are shared, not copied.
    PeriodicIaps current = m_periodicIapData;
    // A product that expires exactly now is already gone.
    std::erase_if(current, [now = Game::ServerTime()](const auto& product) { return product->ExpiryDate <= now; });
    return current;
}

bool PeriodicIapManager::IsPeriodicIapAvailable() const {
    // A product with an empty id doesn't count here, though CurrentPeriodicIAPs returns it.
    return std::ranges::any_of(CurrentPeriodicIAPs(),
                               [](const auto& product) { return !product->ProductId().empty(); });
}

void PeriodicIapManager::OnNetworkRefreshPeriodicIAPData(const RecordList<PeriodicIapDto>& records) {
    PeriodicIaps products;
    for (const std::shared_ptr<PeriodicIapDto>& record : records) {
        if (record) {
            products.push_back(std::make_shared<PeriodicIapData>(*record));
        }
    }
    // The list is swapped as a whole: a product that isn't in the new records disappears, and an
    // empty list clears them all.
    m_periodicIapData = std::move(products);
}

void PeriodicIapManager::OnPeriodicIapDataReceived(const RecordList<PeriodicIapDto>& list) {
    // Stored before the event goes out, so a listener that calls CurrentPeriodicIAPs sees the new
    // list. The event itself carries the unfiltered one.
    OnNetworkRefreshPeriodicIAPData(list);
    Route(GameEventCode::PeriodicIAP_ReceivedProduct, m_periodicIapData);
}

}  // namespace gridlane
