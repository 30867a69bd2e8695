// What players have paid real money for, and the two packs of the tutorial: each is given once.
#include <algorithm>
#include <memory>
#include <vector>

#include "cards/card_data.h"
#include "cards/card_list.h"
#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/match/prize_type.h"
#include "contracts/player/product_type.h"
#include "engine/core/guid.h"
#include "foundation/sheets/design_table.h"
#include "match/prizes/event_prize_data.h"
#include "network/formatters/member_formats.h"
#include "network/records/ftue_records.h"
#include "network/records/record.h"
#include "network/records/store_records.h"
#include "network/requests/store_requests.h"
#include "player/products/product_list.h"
#include "server/features.h"
#include "server/matches/prizes.h"
#include "server/store/offers.h"
#include "server/store/packs.h"

namespace gridlane {

struct PlayerPurchases : Record {
    OptionalList<OptionalText> granted;  // transactions

    RECORD(PlayerPurchases, Record, granted)
};

FORMATTERS(PlayerPurchases)

namespace {

/// A repeat is answered all the same: the game goes on telling of a sale until it has heard an answer.
void CompletePurchase(Call& call, const CompletePurchaseRequest& request, ClaimOfferResponseDto& answer) {
    const ProductRow* product = DesignTable<ProductList>()->Find(request.productId);
    if (!product || request.transactionId.empty()) {
        throw Refusal(400, "There is no such sale");
    }
    auto granted = *call.player->Get<PlayerPurchases>().granted;
    if (std::ranges::any_of(granted, [&](const OptionalText& id) { return *id == request.transactionId; })) {
        return;
    }
    granted.emplace_back(request.transactionId);
    call.player->Change<PlayerPurchases>().granted = std::move(granted);
    if (product->type == ProductType::Other) {
        GrantOfferOfProduct(call, product->id, answer);
        return;
    }
    GrantPrize(call, EventPrizeData(product->type == ProductType::Gold ? PrizeType::Gold : PrizeType::Cash,
                                    product->quantity, GUID()));
}

const Endpoint s_completePurchase(&CompletePurchase);

struct TutorialPack {
    const char* pack;
    std::shared_ptr<FtueFlagDto> FtueProgressDto::* claimed;
    CardServerState state;
    std::vector<std::pair<std::string_view, int>> cars;  // model and year
};

const TutorialPack kStarterPack{
    "0c4cab7b-3fc4-52fc-8c07-8dc5de454d77",
    &FtueProgressDto::ClaimedStarterPack,
    CardServerState::kKept,
    {{"Dallae", 1987}, {"Pappel", 1977}, {"Erle", 2002}, {"Suurveld", 1981}, {"Qiulu", 2010}}};
const TutorialPack kSecondMatchPack{"b4fcbebb-c947-5db0-8775-171689a474be",
                                    &FtueProgressDto::ClaimedSecondMatchPack,
                                    CardServerState::kHeld,
                                    {{"Siskin", 1954}, {"Jiskra", 1980}, {"Donguri", 1988}, {"Linde", 1991}}};

CardDataList CarsOf(const TutorialPack& pack) {
    CardDataList cars;
    for (const CardData* car : DesignTable<CardList>()->NormalCards()) {
        if (std::ranges::count(pack.cars, std::pair<std::string_view, int>(car->Model(), car->Year())) > 0) {
            cars.push_back(car);
        }
    }
    return cars;
}

template <Request R, const TutorialPack& kPack>
void ClaimTutorialPack(Call& call, const R& /*request*/, typename R::Answer& answer) {
    auto& progress = call.player->Change<FtueProgressDto>();
    if (progress.*kPack.claimed) {
        throw Refusal(400, "The pack has been claimed already");
    }
    auto flag = std::make_shared<FtueFlagDto>();
    flag->Started = flag->Completed = true;
    progress.*kPack.claimed = flag;
    answer.newCards = GrantPack(call, *PackOnServer(GUID(kPack.pack)), CarsOf(kPack), kPack.state);
    answer.ftueProgress = std::make_shared<FtueProgressDto>(progress);
}

const Endpoint s_claimStarterPack(&ClaimTutorialPack<ClaimStarterPackRequest, kStarterPack>);
const Endpoint s_claimSecondMatchPack(&ClaimTutorialPack<ClaimSecondMatchPackRequest, kSecondMatchPack>);

}  // namespace

}  // namespace gridlane
