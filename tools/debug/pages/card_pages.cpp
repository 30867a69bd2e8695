// The debug pages of the player's cards: the deck, the saved hands, the wishlist, and each card's upgrades, service and
// races.
#include "cards/card_record.h"
#include "contracts/player/i_player_hands_resource.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "foundation/events/event_router.h"
#include "network/requests/deck_requests.h"
#include "platform/time/time_utils.h"
#include "player/deck/player_deck.h"
#include "player/hands/saved_hands.h"
#include "tools/debug/debug_page.h"
#include "tools/debug/ui_debug_card_upgrade_panel.h"

namespace gridlane {

namespace {

// Draws the debug pages of the deck, the hands, the wishlist and the single cards. Each draw
// function builds its page anew from the object it is given, and a static DebugPage ties it to a
// title and a section. ListCards is the shared frame of the pages that go card by card: it makes
// the row, and a small lambda adds what that page is about. Changes leave as routed events, as a
// routine on the deck, or as a server request whose answer is handed back to PlayerDeck.
constexpr float kCarWidth = 16;

std::string NameOf(const CardRecord& card) {
    return card.CardData().FullDisplayName();
}

// Measures against Game::ServerTime() and stops at zero, so a moment that has passed gives an
// empty span instead of a negative one: 90 seconds ahead gives 90 seconds, 30 seconds ago gives
// zero.
std::string TimeUntil(DateTime time) {
    return TimeUtils::BuildShortTimeString(std::max(time - Game::ServerTime(), TimeSpan()));
}

/// A row for each card, beginning with its car. A garage can have thousands of cards, so only the visible rows are
/// computed.
void ListCards(const CardRecordList& cards, void (*describe)(DebugRow&, const std::shared_ptr<CardRecord>&)) {
    // There is no return after the hint: the rows below are then asked for with a count of 0,
    // which leaves no index to draw.
    if (cards.empty()) {
        DebugHint("There are no cards.");
    }
    DebugRows(cards.size(), [&](size_t index) {
        // The label begins with the card's place, counted from 1, so two cards of the same car
        // still have different labels.
        DebugRow row(Format("{0} {1}", index + 1, NameOf(*cards[index])));
        row.Text(NameOf(*cards[index]), kCarWidth);
        // This is a plain function pointer, so the lambdas passed in can't capture anything. What
        // they show must come from the card itself or from a global lookup.
        describe(row, cards[index]);
    });
}

// ---- The deck

Routine KeepAllHeldCards(CardRecordList held) {
    // The list is the routine's own copy. The iterators thus stay valid through the waits, even
    // though keeping a card may change the deck's held list. Cards that arrive after the start
    // aren't part of the run.
    for (auto card = held.rbegin(); card != held.rend(); ++card) {
        Route(UIEventCode::Card_Keep, *card);
        // The pause follows each card, the last one included, so ten cards take about two seconds.
        AWAIT(Seconds(0.2));
    }
}

// Takes the answer to DebugUpgradeAllCardsRequest. A null or empty deck is logged as a failure and
// changes nothing. Otherwise each card is given to PlayerDeck separately, together with the
// upgrade event.
void ReceiveUpgradedCards(DebugUpgradeAllCarsResponseDto& answer) {
    if (!answer.playerDeck || answer.playerDeck->empty()) {
        return DebugPages::LogFailure("Did not receive any upgraded cards from server");
    }
    for (const std::shared_ptr<CardRecordDto>& card : *answer.playerDeck) {
        Game::Find<PlayerDeck>()->NetworkUpdateKeptCardWithEvent(*card, GameEventCode::PlayerCardUpgrades_CardUpgraded);
    }
}

void DrawCardLists(PlayerDeck& deck) {
    std::vector<std::string> kept, rated;
    for (const std::shared_ptr<CardRecord>& card : deck.KeptCards()) {
        kept.push_back(NameOf(*card));
    }
    for (const std::shared_ptr<CardRecord>& card : deck.KeptCardsSortedByHandRating()) {
        // The number in front is the card's hand rating, not its place in the list, so equal
        // numbers can follow each other.
        rated.push_back(Format("{0}. {1}", card->CardData().HandRating(), NameOf(*card)));
    }
    DebugHeading("Kept Cards");
    DebugFacts(kept, kCarWidth);
    DebugHeading("Held Cards");
    ListCards(deck.HeldCards(), [](DebugRow& row, const std::shared_ptr<CardRecord>& card) {
        // A card whose time is exactly now already counts as expired. Expired cards show the
        // moment itself, because TimeUntil would give zero for all of them.
        bool isDue = card->DateTime() <= Game::ServerTime();
        row.Text(isDue ? Format("Expired {0}", DebugTime(card->DateTime()))
                       : "Expires in " + TimeUntil(card->DateTime()));
    });
    DebugHeading("Kept Cards Sorted By Hand Rating");
    DebugFacts(rated, kCarWidth);
}

void DrawDeck(PlayerDeck& deck) {
    // Static, because the page is built anew at each draw and a plain local would lose the result
    // after the draw of the press. It is empty until the first press, and it isn't recalculated
    // when the deck changes, so it can be older than the lists below.
    static std::string hash;
    DebugLine("{0} kept, {1} held, {2} free slots", deck.KeptCards().size(), deck.HeldCards().size(),
              deck.NumKeptCardSlotsAvailable());
    DebugRow changes;
    if (changes.Button("Add all from holding one by one", !deck.HeldCards().empty())) {
        deck.StartRoutine(KeepAllHeldCards(deck.HeldCards()));
    }
    if (changes.Button("Upgrade All Cars", DebugPages::CanSend())) {
        // Not as a quiet request, so that the server first gets the cards that were kept a moment ago.
        DebugPages::Send(DebugUpgradeAllCardsRequest{}, "PlayerDeck: DebugUpgradeAllCars fail - ",
                         &ReceiveUpgradedCards, {.quiet = false});
    }
    DebugRow hashing;
    if (hashing.Button("Recalculate player deck hash")) {
        hash = deck.CalculateSavedDeckHash();
    }
    hashing.Text("Player deck hash: " + hash);
    DebugRow folds;
    DebugPanel::Foldable(folds, "Deck", [&] { DrawCardLists(deck); });
}
const DebugPage s_deck("Player Deck", DebugPage::Player, &DrawDeck);

// ---- Hands

void DrawHand(const SavedPlayerHandData& hand, const PlayerDeck& deck) {
    // The slot number goes up for empty places too, so it stays the place in the hand: if only the
    // second ID finds no kept card, the lines are 1 with a name, 2 with "Not set." and 3 with a
    // name.
    for (int slot = 1; const GUID& id : hand.m_cardGuids) {
        std::shared_ptr<CardRecord> card = deck.GetKeptCard(id);
        DebugLine("{0}. {1}", slot++, card ? NameOf(*card) : "Not set.");
    }
}

void DrawHands(PlayerDeck& deck) {
    // Each pair is the title to show and the name to look up. A name without a collection isn't an
    // error here; it shows as a heading with a count of 0.
    constexpr std::pair<const char*, const char*> kCollections[] = {
        {"Autosave Hand", PlayerHandsCommon::AUTOSAVE_COLLECTION_NAME},
        {"User Hands", PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME},
        {"Campaign Hand", "CampaignMode"},
        {"Festival Hands", "FestivalMode"},
        {"Club Event Hand", "ClubsMode"},
        {"Event Hands", "EventMode"},
        {"Ladder Hands", "LadderMode"}};
    std::unique_ptr<IPlayerHandsResource> store = PlayerHandsResourceFactory::ConstructNew();
    for (auto [title, name] : kCollections) {
        std::shared_ptr<SavedPlayerHandCollection> collection = store->GetCollection(name);
        // The hands are copied out of the collection, and a null collection gives an empty list,
        // so the code below needs no further check.
        std::vector<SavedPlayerHandData> hands = collection ? collection->SavedPlayerHands() : decltype(hands)();
        // Hands in different collections can share a label, such as "Last played". The group keeps
        // their folds apart.
        ImmediateGui::Group group(title);
        DebugHeading(Format("{0} ({1}):", title, hands.size()));
        DebugRow folds;
        for (const SavedPlayerHandData& hand : hands) {
            // The test is on the hand's own name, not on the collection, so it works alike in each
            // of the collections.
            bool isNameless = hand.m_name == PlayerHandsCommon::AUTOSAVE_HAND_NAME;
            DebugPanel::Foldable(folds, isNameless ? "Last played" : hand.m_name, [&] { DrawHand(hand, deck); });
        }
    }
}
const DebugPage s_hands("Player Hands", DebugPage::Player, &DrawHands);

// ---- The wishlist

void DrawWishlist(IScreenManager& screens) {
    // The pointer doubles as the condition of both buttons. It is null when another screen is on
    // top, and the calls below rely on a disabled button never reporting a press.
    auto* garage = screens.TopScreen().As<UIPickPlayerDeckScreen>();
    DebugRow row;
    if (row.Button("Add the shown cars", garage)) {
        garage->AddCurrentToWishlist();
    }
    if (row.Button("Remove the shown cars", garage)) {
        garage->RemoveCurrentFromWishlist();
    }
    row.Text("<color=quiet>In the garage: all cars that its filters let through.</color>");
}
const DebugPage s_wishlist("Wishlist", DebugPage::Player, &DrawWishlist);

// ---- Card by card

void DrawUpgrades(PlayerDeck& deck) {
    ListCards(deck.KeptCards(), [](DebugRow& row, const std::shared_ptr<CardRecord>& card) {
        for (CardUpgradeType part : {CardUpgradeType::Engine, CardUpgradeType::Weight, CardUpgradeType::Chassis}) {
            row.Text(Format("{0} Stage: {1}", part, card->GetUpgradeData(part).DisplayString()), 8);
        }
        row.Text(Format("{0}/{1} slots used", card->UpgradeSlotsUsed(), CardRecord::kMaxUpgradeSlots), 7.5f);
        // While a fuse is pending, the time left takes the place of the button, so the levels
        // can't be changed from this row.
        if (card->FuseRequested()) {
            row.Text("Fuse requested: " + TimeUntil(card->FuseCompletesAtDateTime()));
        } else if (row.Button("Set levels")) {
            // The panel goes first, so that it doesn't cover the popup.
            DebugPanel::Close();
            Game::Find<IScreenManager>()->Open<UIDebugCardUpgradePopup>(card);
        }
    });
}
const DebugPage s_upgrades("Card Upgrades", DebugPage::Player, &DrawUpgrades);

void DrawServicing(PlayerDeck& deck) {
    ListCards(deck.KeptCards(), [](DebugRow& row, const std::shared_ptr<CardRecord>& card) {
        // The card data holds the full interval and the card holds what is left of it, so the
        // difference is the use so far: with 10 in full and 3 left, the row says "Used 7/10
        // times".
        int races = card->CardData().ServiceInterval();
        row.Text(card->IsServicing() ? "Serviced in: " + TimeUntil(card->ServiceCompletesAtDateTime())
                                     : Format("Used {0}/{1} times", races - card->ServiceInterval(), races));
    });
}
const DebugPage s_servicing("Card Servicing", DebugPage::Player, &DrawServicing);

void DrawStats(PlayerDeck& deck) {
    ListCards(deck.KeptCards(), [](DebugRow& row, const std::shared_ptr<CardRecord>& card) {
        row.Text(Format("W:{0} L:{1} D:{2}", card->ChallengesWon(), card->ChallengesLost(), card->ChallengesDrawn()));
    });
}
const DebugPage s_stats("Card Stats", DebugPage::Player, &DrawStats);

}  // namespace

}  // namespace gridlane
