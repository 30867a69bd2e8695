// Shows cards side by side, for those who work on their look. A sheet covers the game; sizes are in pixels of the
// window:
//   AllCards                        the face of every car, for a window of 5120x5880
//   CardFull, CardGrid, CardHand    a card of each tier and in each state
//   CardBack                        the backs of the same cards
//   CardPrizes                      what is shown like a card but is none
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/filters/card_group.h"
#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/ui/layout.h"
#include "match/prizes/event_prize_data.h"
#include "network/records/card_records.h"
#include "platform/time/time_utils.h"
#include "tools/play/script.h"
#include "ui/cards/decorations/ui_card_award.h"
#include "ui/cards/decorations/ui_group_card.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/faces/ui_card_back.h"
#include "ui/cards/faces/ui_card_stat_highlighter.h"

namespace gridlane {

namespace {

// The sheet that Add() puts cards on. ShowCardSheet() sets it before anything is added, and
// TakePictureOfCards() destroys it once the picture is taken.
Ref<SceneObject> s_sheet;

// Every call sets the grid's cells to the size of the card it adds, so on a sheet with several
// templates the last one decides. The card is active before the caller gets it, and therefore
// before any Setup().
SceneObject& Add(std::string_view templateName) {
    SceneObject& card = Assets::Get<ObjectTemplate>(std::string(templateName))->InstantiateInactive(s_sheet.Get());
    s_sheet->Find<GridLayout>()->SetCellSize(card.GetRect()->Size());
    card.SetActive(true);
    card.Find<UIElement>()->LocaliseTextComponents();
    return card;
}

// The predicate gets a pointer to the car, so a member function such as &CardData::IsPrizeCar
// works as well as a lambda. At least one car must match, because the result is dereferenced at
// once: first the iterator, then the pointer in the list.
const CardData& FirstCar(auto suits) {
    return **std::ranges::find_if(Game::CardList()->AllCards(), suits);
}

// Builds a record out of the same data object that the network layer uses. Each call makes a new
// id, so two records of one car are still different cards. The change runs last and can override
// every default set here.
std::shared_ptr<CardRecord> Kept(const CardData& car, const std::function<void(CardRecordDto&)>& change = nullptr) {
    CardRecordDto record;
    record.cardRecordId = GUID::Generate().ToString();
    record.cardId = car.Guid().ToString();
    record.state = static_cast<int>(CardServerState::kKept);
    record.racesTilService = car.ServiceInterval();
    if (change) {
        change(record);
    }
    return std::make_shared<CardRecord>(record);
}

CardRecordList CardsOfEachTierAndState() {
    // A moment so many seconds from now by the server's clock, in the text form that the record's
    // time fields hold.
    auto in = [](int seconds) {
        return TimeUtils::BuildJavaScriptTimeString(Game::ServerTime() + TimeSpan::FromSeconds(seconds));
    };
    CardRecordList cards;
    // Tier 1 lands at index 0 and tier 7 at index 6, which ShowFaces() relies on, so these seven
    // have to stay in front. Each tier needs at least one normal car.
    for (int tier = 1; tier <= 7; ++tier) {
        cards.push_back(Kept(*Game::CardList()->GetNormalCardsForTier(tier).front()));
    }
    const CardData* longestName =
        std::ranges::max(Game::CardList()->AllCards(), {}, [](const CardData* car) { return car->Model().size(); });
    cards.push_back(Kept(*longestName, [](CardRecordDto& card) { card.racesTilService = 1; }));
    cards.push_back(Kept(FirstCar(&CardData::IsPrizeCar), [&](CardRecordDto& card) {
        card.racesTilService = 0;
        card.serviceCompletesAt = in(0);
    }));
    // 12345 seconds are 3 hours, 25 minutes and 45 seconds, so the time left has a part in each
    // unit.
    cards.push_back(Kept(FirstCar([](const CardData* car) { return car->TopSpeed() < 60; }), [&](CardRecordDto& card) {
        card.fuseCompletesAt = in(12345);
        card.fusing = "engine";
    }));
    cards.push_back(Kept(
        FirstCar([](const CardData* car) { return car->Licence() == LicenceType::CompletedDual; }),
        [](CardRecordDto& card) { card.engineMajor = card.engineMinor = card.weightMajor = card.weightMinor = 3; }));
    return cards;
}

// The size is also the template's name. Setup() comes first, because the two states are read from
// the card it hands over.
void ShowFaces(std::string_view size) {
    CardRecordList cards = CardsOfEachTierAndState();
    for (const std::shared_ptr<CardRecord>& card : cards) {
        Ref<UICard> face = Add(size).Find<UICard>();
        face->Setup(card);
        face->ShowServicingState();
        face->ShowFusingState();
    }
    // One more face after the eleven above: the tier 7 card again, now with a possible upgrade and
    // two marked stats.
    SceneObject& marked = Add(size);
    marked.Find<UICard>()->Setup(cards[6]);
    marked.Find<UICard>()->ShowPotentialUpgrade(CardUpgradeType::Weight);
    marked.Find<UICardStatHighlighter>()->Mark(HintType::TopSpeed, StatMark::Best);
    marked.Find<UICardStatHighlighter>()->Mark(HintType::Tyres, StatMark::Important);
}

void ShowPrizes() {
    using enum PrizeType;
    for (PrizeType prize : {XP, Cash, Gold, RaceQuota, GarageSlots, FestivalPasses, CardPack}) {
        // Cash gets five digits and the other prizes two, so both widths of number are on the
        // sheet.
        Add("CardAward").Find<UICardAward>()->Setup({prize, prize == Cash ? 25000 : 25});
    }
    Add("GroupCard").Find<UIGroupCard>()->Setup({GroupCard, 1, Game::CardGroupList()->Data().front().Guid()});
    // These two have no Setup(), so they appear as their templates define them.
    Add("CarPurchaseButton");
    Add("EmptyCardSlot");
}

void ShowCardSheet(const std::string& name) {
    s_sheet = &Assets::Get<ObjectTemplate>("CardSheet")->Instantiate();
    if (name == "AllCards") {
        for (const CardData* car : Game::CardList()->AllCards()) {
            // A stock car needs no CardRecord, so this sheet works from the card list alone.
            Add("CardGrid").Find<UICard>()->SetupAsStockCar(*car);
        }
    } else if (name == "CardBack") {
        for (const std::shared_ptr<CardRecord>& card : CardsOfEachTierAndState()) {
            Add(name).Find<UICardBack>()->Setup(card);
        }
    } else if (name == "CardPrizes") {
        ShowPrizes();
    } else if (name == "CardFull" || name == "CardGrid" || name == "CardHand") {
        ShowFaces(name);
    } else {
        throw std::invalid_argument("There is no sheet of cards called " + name);
    }
}

void TakePictureOfCards(Journey& journey, const Arguments& given) {
    ShowCardSheet(given.Text(0));
    // Whatever still loads or moves after the cards are set up has two seconds to settle before
    // the picture.
    journey.Wait(std::chrono::seconds(2));
    journey.TakePicture(given.Text(0));
    s_sheet->Destroy();
}

const ScriptStep s_cardSheet("picture cards", "NAME", "AllCards, CardFull, CardGrid, CardHand, CardBack or CardPrizes",
                             TakePictureOfCards);

}  // namespace

}  // namespace gridlane
