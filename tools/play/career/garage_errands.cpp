/*
 * Turns the state of the player's cards and balances into errands for the garage and the store.
 * Each plan first checks whether there is anything to do that can be paid for, and then returns a
 * condition for the end together with steps that are keyed by the screen they belong to. A popup
 * may already be open for something else, so several plans share a flag between their steps: until
 * the errand's own tap has raised it, the popup is only closed. Flags and lists that steps change
 * are held by shared pointers, because the functions that use them outlive the call that made
 * them.
 */
#include "tools/play/career/garage_errands.h"

#include <set>

#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/game/game.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/scene/scene.h"
#include "features/card_care/fuse/ui_card_fuse_grid.h"
#include "features/card_care/fuse/ui_card_fuse_slot.h"
#include "features/garage/grids/ui_held_card_grid.h"
#include "features/garage/grids/ui_held_card_grid_entry.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "foundation/sheets/design_table.h"
#include "tools/balancing/campaign/simulated_player.h"
#include "tools/play/career/tactician.h"
#include "tools/play/features/match.h"
#include "ui/cards/grids/ui_card_grid_entry.h"

namespace gridlane::errands {

namespace {

constexpr CardUpgradeType kParts[] = {CardUpgradeType::Engine, CardUpgradeType::Weight, CardUpgradeType::Chassis};
// Counts from zero, while the buttons of the popup count from one: index 1 is tapped as "Pack2".
constexpr size_t kSlotPack = 1;  // the pack of slots that is bought: ten for gold

const IPlayerDeckService& Deck() {
    return *Game::Find<IPlayerDeckService>();
}

bool IsWorthKeeping(const CardRecord& card) {
    // Copies are counted by the car's design data, so upgrades make no difference. The new card
    // itself isn't among the kept ones.
    auto copies =
        std::ranges::count(Deck().KeptCards(), &card.CardData(), [](const auto& any) { return &any->CardData(); });
    // With a free slot, a car that is there once is kept as the spare, and one that is there twice
    // is sold.
    if (Deck().NumKeptCardSlotsAvailable() > 0) {
        return copies <= 1;
    }
    // In a full garage a spare isn't worth the gold. Only a car that the player doesn't have yet
    // is kept, and only if the slots for it can be paid for.
    CurrencyAmount price = DesignTable<CardSlotPackList>()->CardSlotPacks().at(kSlotPack).Price();
    return copies == 0 && Game::Find<ICurrencyService>()->CanAfford(price);
}

/// Scrolls to the entry of a list that shows the card, and returns it.
template <class Grid>
SceneObject& EntryOf(Journey& journey, const std::shared_ptr<CardRecord>& card) {
    // Null means that the entry isn't among those in use yet, so the scrolling goes on. The record
    // itself is compared and not the car, because several copies of a car can be in the list.
    return journey.ScrollUntil(card->CardData().Name(), [&card]() -> Ref<SceneObject> {
        const auto& shown = Scene::Find<Grid>(Inactive::Skip)->GridEntriesUsed();
        auto entry = std::ranges::find(shown, card.get(),
                                       [](const auto& any) { return any->DataObject().template As<CardRecord>(); });
        return entry == shown.end() ? nullptr : Ref((*entry)->Owner());
    });
}

void KeepOrSellTheFirst(Journey& journey) {
    // Handles a single card. The step is repeated for the next one as long as the errand isn't
    // done. The list must not be empty here, or `at` throws.
    std::shared_ptr<CardRecord> card = Scene::Find<UIHeldCardGrid>(Inactive::Skip)->ShownCards().at(0);
    Ref<SceneObject> entry = EntryOf<UIHeldCardGrid>(journey, card);
    if (IsWorthKeeping(*card)) {
        journey.Tap(*entry->FindChild("HeldCardRoot/InfoPanel/KeepButton"));
    } else {
        // A sale takes two taps on the same button.
        journey.Tap(*entry->FindChild("HeldCardRoot/InfoPanel/SellButton"));
        journey.Tap(*entry->FindChild("HeldCardRoot/InfoPanel/SellButton"));
    }
}

/// From home to the garage, where `there` is done. It must not be the garage of a match.
Errand::Steps WayToGarage(Journey& journey, std::function<void()> there) {
    return {{"HomeScreen", [&journey] { journey.Tap("MyCarsButton"); }},
            {"PickPlayerDeckScreen", [&journey, there] {
                 // The garage and the choice of a hand share this screen. If a hand is being
                 // picked, the player goes home and comes back through the cars button.
                 bool isPicking = Scene::Find<UIPickPlayerDeckScreen>(Inactive::Skip)->IsPickingHand();
                 isPicking ? journey.Tap("TopBarScreen/Home") : there();
             }}};
}

/// From home to the upgrades of that card, where `there` is done.
Errand::Steps WayToUpgrades(Journey& journey, const std::shared_ptr<CardRecord>& card, std::function<void()> there) {
    // Tells whether the popups belong to this card. One that was open before the card was tapped
    // may show another, so it is closed.
    auto isOpened = std::make_shared<bool>(false);
    Errand::Steps way = WayToGarage(journey, [&journey, card, isOpened] {
        // The face is only a part of the entry, and the tap has to go to the entry around it.
        journey.Tap(FaceInGarage(journey, card).FindAbove<UICardGridEntry>(Inactive::Skip)->Owner());
        *isOpened = true;
    });
    way["CardInfoPopup"] = [&journey, isOpened] { *isOpened ? journey.Tap("UpgradeCardButton") : journey.Back(); };
    way["CardUpgradePopup"] = [&journey, isOpened, there] { *isOpened ? there() : journey.Back(); };
    return way;
}

/// Taps the button for the part's next step. Returns true if a token has paid for it.
bool Advance(Journey& journey, CardUpgradeType part) {
    std::string row = ToText(part);
    if (journey.CanTap(row + "/Select")) {
        journey.Tap(row + "/Select");
    }
    // Asked before the tap, because the answer decides both which button is tapped and what the
    // caller is told.
    bool hasToken = journey.CanTap(row + "/Token");
    journey.Tap(row + (hasToken ? "/Token" : "/Cash"));
    return hasToken;
}

bool CanPayForNextStep(const CardRecord& card, CardUpgradeType part) {
    // Cash has to cover the step even if a token pays in the end, as tokens are only looked for
    // once the popup is open.
    return card.GetNextUpgradeCost(part) <= Tactician::Balance(CurrencyType::Cash);
}

/// Spare copies of the card that have no upgrades.
CardRecordList SparesFor(const CardRecord& card) {
    CardRecordList byUpgrades = Deck().KeptCards();
    // The copy with the most upgrades comes first, and the first of each car is the one that
    // stays.
    std::ranges::stable_sort(byUpgrades, std::greater(), &CardRecord::UpgradeSlotsUsed);
    std::set<const CardData*> cars;
    CardRecordList spares;
    for (const std::shared_ptr<CardRecord>& other : byUpgrades) {
        // The insertion has to be the first test, so that an upgraded copy is noted as the one
        // that stays. Copies with 5, 0 and 0 upgrades give two spares; with 5, 3 and 0 there is
        // one. A car that is there once is never a spare.
        if (!cars.insert(&other->CardData()).second && !other->IsUpgraded() && CanFeedFuse(*other, card)) {
            spares.push_back(other);
        }
    }
    return spares;
}

}  // namespace

std::optional<Errand> SortOutNewCars(Journey& journey) {
    if (Deck().HeldCards().empty()) {
        return std::nullopt;
    }
    Errand::Steps way = WayToGarage(journey, [&journey] {
        journey.ScrollTo("HeldCarsButton");
        journey.Tap("HeldCarsButton");
    });
    way["HeldCardsPopup"] = [&journey] { KeepOrSellTheFirst(journey); };
    // Keeping a car in a full garage relies on this step for the slots.
    way["SlotOptionsPopup"] = [&journey] { journey.Tap(fmt::format("Pack{}", kSlotPack + 1)); };
    return Errand{"sort out the new cars", [] { return Deck().HeldCards().empty(); }, std::move(way)};
}

std::optional<Errand> Upgrade(Journey& journey, const std::shared_ptr<CardRecord>& card) {
    // The parts that are still to be done, shared by the condition and the step. A part leaves the
    // list when it is tapped or can't be had any more, so each is advanced once at most.
    auto parts = std::make_shared<std::vector<CardUpgradeType>>(std::begin(kParts), std::end(kParts));
    // This does more than answer: it also drops the parts that have become impossible. If the
    // first upgrade uses up the cash, the others go and the errand ends.
    auto isDone = [card, parts] {
        std::erase_if(*parts,
                      [&](auto part) { return !CanUpgradeNow(*card, part) || !CanPayForNextStep(*card, part); });
        return parts->empty();
    };
    if (isDone() || card->RequiresService()) {
        return std::nullopt;
    }
    auto upgrade = [&journey, parts] {
        // There is a part left here as long as the condition is asked before each step. It is
        // taken off before the tap, so it can't be tapped twice.
        CardUpgradeType part = parts->front();
        parts->erase(parts->begin());
        Advance(journey, part);
    };
    return Errand{"upgrade the " + card->CardData().Name(), isDone, WayToUpgrades(journey, card, upgrade)};
}

std::optional<Errand> Fuse(Journey& journey, const std::shared_ptr<CardRecord>& card) {
    const auto* part = std::ranges::find_if(
        kParts, [&](CardUpgradeType any) { return CanFuseNow(*card, any) && CanPayForNextStep(*card, any); });
    // The number of spares is checked against all slots, although some fuses need fewer. That
    // keeps the index in the loop below within the list.
    CardRecordList spares = SparesFor(*card);
    if (part == std::end(kParts) || std::ssize(spares) < UICardFuseSlot::kNumSlots || card->RequiresService()) {
        return std::nullopt;
    }
    auto fuse = [&journey, part = *part, spares] {
        // A token pays for the whole fuse, so no cards are dragged.
        if (Advance(journey, part)) {
            return;
        }
        std::string buy = ToText(part) + "/Buy";  // a legendary car needs only one duplicate
        // Stops as soon as the button can be tapped, so no more spares are used than the fuse asks
        // for. The first spare goes to "Slot1".
        for (size_t slot = 0; slot < UICardFuseSlot::kNumSlots && !journey.CanTap(buy); ++slot) {
            journey.Drag(EntryOf<UICardFuseGrid>(journey, spares[slot]), fmt::format("Slot{}", slot + 1));
        }
        journey.Tap(buy);
    };
    return Errand{"fuse the " + card->CardData().Name(), [card] { return card->FuseRequested(); },
                  WayToUpgrades(journey, card, fuse)};
}

std::optional<Errand> BuyPack(Journey& journey, CurrencyAmount budget) {
    const CardPackData* dearest = SimulatedPlayer::DearestPack(budget).pack;
    if (!dearest) {
        return std::nullopt;
    }
    constexpr const char* kDetails = "StoreScreenPackPurchaseConfirmationPopup";
    auto isChosen = std::make_shared<bool>(false);
    Errand::Steps way{
        {"HomeScreen", [&journey] { journey.Tap("StoreButton"); }},
        {"StoreScreen",
         [&journey, isChosen, tile = "Shelf/" + dearest->Name()] {
             if (journey.CanTap("PacksTab")) {
                 journey.Tap("PacksTab");
             }
             journey.ScrollTo(tile);
             journey.Tap(tile);
             *isChosen = true;
         }},
        {kDetails,
         [&journey, isChosen, button = fmt::format("{}/{}Button", kDetails, ToText(budget.type))] {
             *isChosen ? journey.Tap(button) : journey.Back();
         }},
    };
    // The number of held cards is taken when the errand is planned. With 2 held cards before, the
    // errand is done at 3 or more.
    return Errand{"buy the pack " + dearest->Name(),
                  [held = Deck().HeldCards().size()] { return Deck().HeldCards().size() > held; }, std::move(way)};
}

}  // namespace gridlane::errands
