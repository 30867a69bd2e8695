// Turns a stock car into a tuner car: the player builds five components in any order, and then does the tune itself.
// Each of these makes the car unavailable for a while, and these times add up.
#include "cards/card_data.h"
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/dual_licence_card_data.h"
#include "cards/tuner_cards/tuning_tables.h"
#include "contracts/player/currency_type.h"
#include "foundation/sheets/design_table.h"
#include "network/records/card_records.h"
#include "network/requests/card_care_requests.h"
#include "platform/time/time_utils.h"
#include "player/inventory/item_list.h"
#include "player/inventory/item_types.h"
#include "server/balances.h"
#include "server/cards/workshop.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/inventory.h"

namespace gridlane {

namespace {

/// The tuner car that a card can become, and what that costs.
struct Plan {
    // Both members refer to rows of the design tables and own nothing. That is why a cost can
    // still be used after the Plan it was read from is gone.
    const CardData& tunerCar;
    const TunableCardRequirementData& costs;
};

// Goes from the blueprint to the car it is made for, checks that the mappings lead from this
// card's car to that one, and then looks up the costs by the tiers of both cars. If any of these
// steps finds nothing, the answer is the same refusal.
Plan PlanOf(const CardRecord& card, const GUID& blueprintId) {
    const ItemRow* blueprint = DesignTable<ItemList>()->GetEntryByGuid(blueprintId);
    const CardData* tunerCar = blueprint && blueprint->type == kBlueprintTypeName
                                   ? DesignTable<CardList>()->GetEntryByGuid(GUID(blueprint->madeFor))
                                   : nullptr;
    // Reads tunerCar without a test, so it may only run after the null check at the start of the
    // condition below.
    auto leadsThere = [&](const TunableDualLicenceCardMapping& mapping) {
        return GUID(mapping.StockCardGUID()) == card.CardData().Guid() &&
               GUID(mapping.CompletedCardGUID()) == tunerCar->Guid();
    };
    if (tunerCar &&
        std::ranges::any_of(DesignTable<TunableDualLicenceCardMappings>()->TunableCardMappings(), leadsThere)) {
        if (const auto* costs =
                DesignTable<TunableCardRequirementsList>()->Find(card.CardData().Tier(), tunerCar->Tier())) {
            return {*tunerCar, *costs};
        }
    }
    throw Refusal(400, "That blueprint isn't for this car");
}

DualLicenceComponentType ComponentNamed(const std::string& name) {
    for (DualLicenceComponentType component : kDualLicenceComponents) {
        if (ToText(component) == name) {
            return component;
        }
    }
    throw Refusal(400, "A tune has no such component");
}

// A new wait begins when the present one ends, or now if there is none left. A car that is free
// again in 10 minutes and gets a component of 30 minutes is available in 40.
void TakeOffTheRoad(CardRecordDto& stored, int seconds, DateTime now) {
    DateTime start = std::max(now, TimeUtils::ParseJavaScriptISODateTimeString(*stored.availableAt));
    stored.availableAt = TimeUtils::BuildJavaScriptTimeString(start + TimeSpan::FromSeconds(seconds));
}

// Copies the card's fields into the larger record. As it is a copy, it has to be made after the
// last change to the stored card.
std::shared_ptr<TunedCardDto> AsTunedCard(const CardRecordDto& stored) {
    auto tuned = std::make_shared<TunedCardDto>();
    static_cast<CardRecordDto&>(*tuned) = stored;
    tuned->blueprintId = stored.blueprint;
    return tuned;
}

void CompleteTunerComponent(Call& call, const CompleteTunerComponentRequest& request, TunedCardResponseDto& answer) {
    DateTime now = call.server.Now();
    CardRecordDto& stored = *IdleCard(*call.player, request.cardRecordId, now);
    CardRecord card(stored, now);
    DualLicenceComponentType component = ComponentNamed(request.componentType);
    const TuningComponentCost& cost = PlanOf(card, request.blueprintId).costs.Component(component);
    // A card without tune data may start with any blueprint that fits its car. Once begun, it
    // stays with that blueprint, and each component can be built once.
    if (const DualLicenceCardData* begun = card.DualLicenceCardTuneData()) {
        if (begun->BlueprintComponentId() != request.blueprintId) {
            throw Refusal(400, "That card is being tuned by another blueprint");
        }
        if (begun->IsComponentComplete(component)) {
            throw Refusal(400, "That card has this component already");
        }
    }
    bool isBlueprint = component == DualLicenceComponentType::Blueprint;
    // The blueprint component uses up the blueprint itself, and the others use an item named after
    // the component. ComponentNamed has already turned away unknown names, so no made-up item name
    // gets this far.
    GUID item =
        isBlueprint ? request.blueprintId : DesignTable<ItemList>()->Named("Component" + request.componentType).id;
    ChangeItemCount(*call.player, item, -cost.componentCount);
    Charge(*call.player, {CurrencyType::Cash, cost.cashCost});

    // The game never reports that a wait is over, so a component counts as complete as soon as it is paid for.
    constexpr int kBlueprintFlags = static_cast<int>(CompletedCardState::BlueprintFulfilled) |
                                    static_cast<int>(CompletedCardState::BlueprintTimerComplete);
    // The shift is done before the |. It moves the blueprint's pair of flags by the component's
    // number of bits, and the | keeps the flags of components that were built earlier. A card
    // without a state starts from 0.
    stored.tuneState = stored.tuneState.value_or(0) | kBlueprintFlags << static_cast<int>(component);
    stored.blueprint = request.blueprintId.ToString();
    TakeOffTheRoad(stored, cost.waitTime, now);
    answer.tunedCard = AsTunedCard(stored);
}
const Endpoint s_completeTunerComponent(&CompleteTunerComponent);

void CompleteTune(Call& call, const CompleteTuneRequest& request, TunedCardResponseDto& answer) {
    DateTime now = call.server.Now();
    CardRecordDto& stored = *IdleCard(*call.player, request.cardRecordId, now);
    CardRecord card(stored, now);
    const DualLicenceCardData* begun = card.DualLicenceCardTuneData();
    // The test for null must come first. A card whose waiting time ends exactly now is accepted.
    if (!begun || !begun->AreAllComponentsComplete() || begun->AvailableAtTime() > now) {
        throw Refusal(400, "The components of that card aren't all fitted yet");
    }
    // The blueprint comes from the card and not from the request, so the tune is finished with the
    // one it was begun with.
    Plan plan = PlanOf(card, begun->BlueprintComponentId());
    if (plan.costs.NeedsFullUpgrade() && !card.IsFullyUpgraded()) {
        throw Refusal(400, "That card must be fully upgraded first");
    }
    Charge(*call.player, {CurrencyType::Gold, plan.costs.TuneCompletionGoldCost()});
    // The player keeps the same card record, which from now on names another car. The upgrades in
    // it aren't touched.
    stored.cardId = plan.tunerCar.Guid().ToString();
    // Notes the tier of the new car, as Correct does after a correction. Otherwise the card would
    // still carry a tier that belonged to the stock car.
    stored.legacyTier = plan.tunerCar.Tier();
    stored.tunedAt = TimeUtils::BuildJavaScriptTimeString(now);
    TakeOffTheRoad(stored, plan.costs.TuneCompletionWaitTime(), now);
    answer.tunedCard = AsTunedCard(stored);
}
const Endpoint s_completeTune(&CompleteTune);

}  // namespace

}  // namespace gridlane
