#include "server/store/webshop.h"

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "cards/new_car_time.h"
#include "engine/core/log.h"
#include "foundation/text/object_file_serialiser.h"
#include "network/formatters/member_formats.h"
#include "network/records/boot_sync_records.h"
#include "network/records/card_records.h"
#include "network/records/inventory_records.h"
#include "network/requests/store_requests.h"
#include "platform/time/time_utils.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/player_cards.h"
#include "server/store/flexible_packs.h"
#include "server/store/packs.h"
#include "server/store/sold_packs.h"

namespace gridlane {

struct PlayerWebshopDeliveries : Record {
    OptionalList<OptionalText> granted;
    OptionalRecords<WebshopPackDto> unacknowledged;

    RECORD(PlayerWebshopDeliveries, Record, granted, unacknowledged)
};

FORMATTERS(PlayerWebshopDeliveries)

namespace {

struct Delivery {
    std::string id{}, packId{}, player{};

    MEMBERS(Delivery, id, packId, player)
};

struct Deliveries {
    std::vector<Delivery> deliveries{};

    MEMBERS(Deliveries, deliveries)
};

/// Finds the pack. If there is none, it only writes to the log and returns null: a mistake in the file must not keep
/// players from starting the game.
std::shared_ptr<CardPackData> PackOf(const Delivery& delivery) {
    try {
        return PackOnServer(GUID(delivery.packId));
    } catch (const std::exception&) {
        Log::Exception("The web shop's delivery " + delivery.id);
        return nullptr;
    }
}

/// The game uses this only to show the pack.
std::shared_ptr<WebshopPackDto> Describe(const CardPackData& pack) {
    auto record = std::make_shared<WebshopPackDto>();
    record->packId = pack.Guid().ToString();
    record->source = "Webshop";
    record->name = pack.NameKey();
    record->analyticsName = pack.AnalyticsName();
    record->imageName = pack.ImageName();
    if (auto flexible = FindFlexiblePack(pack.Guid())) {
        record->uiElements = flexible->uiElements;
    }
    record->currency = std::make_shared<WebshopCurrencyDto>();
    record->currency->xp = pack.XPReward();
    record->currency->softCurrency1 = pack.CashReward();
    record->currency->hardCurrency1 = pack.GoldReward();
    record->currency->garageSlots = pack.FreeSlotsReward();
    RecordList<VirtualItemDto>& items = record->inventoryItems.emplace();
    for (const ItemHandle& item : pack.AwardedInventoryItems()) {
        items.push_back(std::make_shared<VirtualItemDto>());
        items.back()->id = item.item.ToString();
        items.back()->count = item.count;
    }
    return record;
}

void Grant(Call& call, const Delivery& delivery, const CardPackData& pack) {
    std::shared_ptr<WebshopPackDto> record = Describe(pack);
    record->receivedAt = TimeUtils::BuildJavaScriptTimeString(call.server.Now());
    auto& cards = record->cards.emplace();
    for (const std::shared_ptr<CardRecordDto>& card : GrantPack(call, pack)) {
        cards.push_back(card->cardRecordId);
    }
    HoldUntil(*call.player, cards, kUntilThePlayerDecides);
    auto& state = call.player->Change<PlayerWebshopDeliveries>();
    state.granted.Edit().emplace_back(delivery.id);
    state.unacknowledged.Edit().push_back(record);
}

/// Also if there are none: the game then forgets what it has acknowledged and not shown yet.
void ListUnacknowledged(Call& call, GameSyncResponseDto& answer) {
    answer.packsToOpen = *call.player->Get<PlayerWebshopDeliveries>().unacknowledged;
}

/// The game knows the packs now, but the player may not have seen them. So they join the others that wait for that. As
/// in the request, a sale is known by its time.
void Acknowledge(Call& call, const OpenPurchasedPacksRequest& request, RootNetworkResponseDto& /*answer*/) {
    RecordList<WebshopPackDto>& waiting = call.player->Change<PlayerWebshopDeliveries>().unacknowledged.Edit();
    auto acknowledged = std::ranges::stable_partition(
        waiting, [&](const auto& pack) { return std::ranges::count(request.receivedAt, *pack->receivedAt) == 0; });
    for (const std::shared_ptr<WebshopPackDto>& pack : acknowledged) {
        AwaitOpening(*call.player, *PackOnServer(GUID(*pack->packId)), *pack->cards, {}, *pack->receivedAt);
    }
    waiting.erase(acknowledged.begin(), acknowledged.end());
}

const BootSyncPart s_waiting(&ListUnacknowledged);
const Endpoint s_acknowledge(&Acknowledge);

}  // namespace

void Webshop::Deliver(Call& call) {
    for (const Delivery& delivery : ObjectFileSerialiser<Deliveries>::LoadOrDefault(DeliveriesFile).deliveries) {
        bool isGranted = std::ranges::any_of(*call.player->Get<PlayerWebshopDeliveries>().granted,
                                             [&](const OptionalText& id) { return *id == delivery.id; });
        bool isTheirs = delivery.player.empty() || delivery.player == call.player->Id();
        if (auto pack = isTheirs && !isGranted ? PackOf(delivery) : nullptr) {
            Grant(call, delivery, *pack);
        }
    }
}

}  // namespace gridlane
