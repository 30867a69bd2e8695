/*
 * Checks how DualLicenceCardsContext learns from the item catalogue which cars can be tuned into
 * which, what tuning costs, and how its requests and their answers travel. The fixture injects a
 * catalogue, a server and a deck that the tests control, next to the real design tables. A test
 * puts items into the catalogue and then routes the event that announces it. Tuning calls go to
 * the server, whose answer comes back at once and is handed on to the deck.
 */
#include "cards/tuner_cards/tuning_tables.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_inventory_service.h"
#include "engine/program/test_frame.h"
#include "engine/scene/scene_object.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "network/records/inventory_records.h"
#include "player/inventory/inventory_item.h"
#include "player/tuner_cards/dual_licence_cards_context.h"
#include "tests/cards/design_cards.h"
#include "tests/cards/test_deck.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;

/// A catalogue that only holds what a test puts into it.
class Catalogue : public Object, public IInventoryService {
public:
    bool DoesOwnItem(const GUID&) const override { return false; }
    std::shared_ptr<VirtualItem> GetItem(const GUID&) const override { return nullptr; }
    bool HasEnoughItems(const GUID&, int) const override { return false; }
    void AddItem(const GUID&, int) override {}
    // Unknown ids give null.
    std::shared_ptr<InventoryItem> GetItemDefinition(const GUID& item) const override {
        auto found = std::ranges::find(items, item, &InventoryItem::Guid);
        return found == items.end() ? nullptr : *found;
    }
    std::string GetCatalogueChecksum() const override { return ""; }
    std::vector<GUID> GetAllInventoryItemGuidsOfType(const std::string& type) const override {
        std::vector<GUID> guids;
        for (const auto& item : items) {
            if (item->Type() == type) {
                guids.push_back(item->Guid());
            }
        }
        return guids;
    }
    bool IsPopulated() const override { return true; }

    template <class Item>
    GUID Put(const char* type, const std::string& details) {
        InventoryItemDto record;
        record.id = GUID::Generate().ToString();
        record.itemType = type;
        record.metaData = details;
        items.push_back(std::make_shared<Item>(record));
        return items.back()->Guid();
    }
    GUID PutBlueprint(const GUID& stock, const GUID& completed) {
        // The doubled braces are how fmt writes single ones.
        return Put<BlueprintInventoryItem>("blueprint", fmt::format(R"({{"stockCarId":"{}","completedCarId":"{}"}})",
                                                                    stock.ToString(), completed.ToString()));
    }
    std::vector<std::shared_ptr<InventoryItem>> items;
};

/// A server that gives the test's answer at once.
class Server : public Object, public IKeyedNetworkRequestHandler {
public:
    // Notes the request and then answers before returning, so tests need no frames in between. The
    // failure action and both flags are ignored, and a test has to set the answer before it makes
    // the call.
    void NetworkRequest(const std::string& endPoint, const Json& payload, std::function<void(const Json&)> onSuccess,
                        FailureAction, bool, bool) override {
        requests.push_back(endPoint + " " + JsonText(payload));
        onSuccess(answer);
    }
    std::vector<std::string> requests;
    Json answer;
};

class DualLicenceCardsTest : public DesignCardsTest, protected TestFrame {
protected:
    // The members declared below are built before this body runs, so the component exists by the
    // time its services are injected.
    DualLicenceCardsTest() {
        LightDependencyInjector injector;
        injector.Bind<TunableCardRequirementsList>(DesignTable<TunableCardRequirementsList>());
        injector.Bind<CardList>(DesignTable<CardList>());
        injector.Bind<IInventoryService>(catalogue);
        injector.Bind<IKeyedNetworkRequestHandler>(server);
        injector.Bind<IPlayerDeckService>(deck);
        injector.Inject(*tuning);
    }
    void ReceiveCatalogue() { Route(GameEventCode::Inventory_ItemCatalogueReceived); }

    std::shared_ptr<Catalogue> catalogue = std::make_shared<Catalogue>();
    std::shared_ptr<Server> server = std::make_shared<Server>();
    std::shared_ptr<TestDeck> deck = std::make_shared<TestDeck>();
    Ref<DualLicenceCardsContext> tuning = SceneObject::Create("Tuning").AddComponent<DualLicenceCardsContext>();
};

TEST_F(DualLicenceCardsTest, TheCatalogueSaysWhatCanBeTuned) {
    using enum DualLicenceComponentType;
    // Nothing has been put into the catalogue yet, and the answer is the invalid id.
    EXPECT_EQ(tuning->GetComponentItemGUID(Engine, {}), GUID::Invalid);
    const CardData& stock = Car(5);
    GUID blueprint = catalogue->PutBlueprint(stock.Guid(), Car(7).Guid());
    GUID engine = catalogue->Put<ComponentInventoryItem>("component", R"({"componentType":"Engine"})");
    // Leads to a car that isn't in the card list, so it must not appear among the completed cards.
    catalogue->PutBlueprint(stock.Guid(), GUID::Generate());
    ReceiveCatalogue();
    // The second round adds to a catalogue that was received once already. It shows that reading
    // it again neither repeats earlier cars nor forgets them.
    catalogue->PutBlueprint(stock.Guid(), Car(6).Guid());
    catalogue->Put<ComponentInventoryItem>("component", R"({"componentType":"Engine"})");
    ReceiveCatalogue();
    ASSERT_NE(tuning->GetPossibleCompletedCards(stock.Guid()), nullptr);
    // Car 7 appears once although its blueprint was there both times, and car 6 follows in the
    // order in which the blueprints were put in.
    EXPECT_THAT(*tuning->GetPossibleCompletedCards(stock.Guid()), ElementsAre(&Car(7), &Car(6)));
    // A car without blueprints gives null and not an empty list.
    EXPECT_EQ(tuning->GetPossibleCompletedCards(Car(1).Guid()), nullptr);
    EXPECT_EQ(tuning->GetComponentItemGUID(Blueprint, Car(7).Guid()), blueprint);
    // Two engine items are in the catalogue by now, and the first one keeps its place. Their
    // details name no car, unlike those of a blueprint, which is looked up by the car it
    // completes.
    EXPECT_EQ(tuning->GetComponentItemGUID(Engine, Car(7).Guid()), engine);
    EXPECT_EQ(tuning->GetComponentItemGUID(Tyre, Car(7).Guid()), GUID::Invalid);
}

TEST_F(DualLicenceCardsTest, EveryTunableCarOfTheGameHasItsPrice) {
    // Runs over the real sheets, so a new pair of cars in them is checked without a change here.
    for (const TunableDualLicenceCardMapping& mapping :
         DesignTable<TunableDualLicenceCardMappings>()->TunableCardMappings()) {
        const CardData& stock = *DesignTable<CardList>()->GetEntryByGuid(GUID(mapping.StockCardGUID()));
        const CardData& completed = *DesignTable<CardList>()->GetEntryByGuid(GUID(mapping.CompletedCardGUID()));
        EXPECT_EQ(stock.Licence(), LicenceType::StockDual);
        EXPECT_EQ(completed.Licence(), LicenceType::CompletedDual);
        // The price depends on the tiers of both cars, so every pair of tiers in the mappings
        // needs a row of its own in the requirements.
        const TunableCardRequirementData* price = tuning->GetTuningRequirementsForTier(stock.Tier(), completed.Tier());
        ASSERT_NE(price, nullptr) << completed.FullDisplayName();
        // Relies on the component types having the values 0 to 4.
        for (int component = 0; component < 5; ++component) {
            const TuningComponentCost& cost = price->Component(static_cast<DualLicenceComponentType>(component));
            EXPECT_TRUE(cost.componentCount > 0 && cost.cashCost > 0 && cost.waitTime > 0 && cost.waitSkipCost > 0);
        }
    }
    // A pair of tiers without a row gives null, so callers have to check for it.
    EXPECT_EQ(tuning->GetTuningRequirementsForTier(7, 1), nullptr);
}

TEST_F(DualLicenceCardsTest, TheServersAnswerReachesTheDeck) {
    GUID card = GUID::Generate();
    GUID blueprint = GUID::Generate();
    // The context looks for the key tunedCard and passes on what it holds, here {"state":1}.
    server->answer = {{"tunedCard", {{"state", 1}}}};
    tuning->FulfilComponentForCard(card, blueprint, DualLicenceComponentType::Tyre);
    // An empty list of cards is still sent, as "cards":[].
    tuning->TuneStockIntoTunerCard(card, {});
    EXPECT_THAT(
        server->requests,
        ElementsAre(fmt::format(R"(/api/game/completetunercomponent {{"cardRecordId":"{}","blueprintId":"{}",)"
                                R"("componentType":"Tyre"}})",
                                card.ToString(), blueprint.ToString()),
                    fmt::format(R"(/api/game/completetune {{"cardRecordId":"{}","cards":[]}})", card.ToString())));
    // The deck gets the same content twice, and the event named beside it tells which of the two
    // steps has happened.
    EXPECT_THAT(deck->updates, ElementsAre(R"({"state":1} PlayerCardTuning_ComponentFulfilled)",
                                           R"({"state":1} PlayerCardTuning_StockCardTuned)"));
    // Starts to listen after the good calls, so the one line must come from the answer without the
    // key.
    HeardLog log;
    server->answer = Json::object();
    tuning->TuneStockIntoTunerCard(card, {});
    EXPECT_THAT(log.Lines(), ElementsAre(::testing::HasSubstr("Did not receive the response key: tunedCard")));
}

}  // namespace
}  // namespace gridlane
