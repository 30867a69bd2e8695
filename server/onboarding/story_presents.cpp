// The presents of the older opening: two packs, three upgrades and a service.
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "foundation/sheets/design_table.h"
#include "network/formatters/member_formats.h"
#include "network/requests/deck_requests.h"
#include "network/requests/store_requests.h"
#include "server/cards/workshop.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/matches/campaign_progress.h"
#include "server/onboarding/openings.h"
#include "server/onboarding/stories.h"
#include "server/player_cards.h"
#include "server/store/packs.h"

namespace gridlane {

// The free engine upgrades given so far, all to one card. cardRecordId is set only once count is
// above 0. A full count means that nothing more is owed, even if fewer upgrades were really made.
struct PlayerFreeUpgrades : Record {
    OptionalText cardRecordId;
    int32_t count = 0;

    RECORD(PlayerFreeUpgrades, Record, cardRecordId, count)
};

FORMATTERS(PlayerFreeUpgrades)

namespace {

using Car = std::pair<std::string_view, int>;  // model and year

constexpr const char* kStarterPack = "0c4cab7b-3fc4-52fc-8c07-8dc5de454d77";
constexpr const char* kSecondMatchPack = "b4fcbebb-c947-5db0-8775-171689a474be";
// Must match a normal card in the table by model and year, since its users take the first result
// of Cars and would throw on an empty list.
constexpr Car kConvertible{"Siskin", 1954};

// The result follows the order of the card table, not that of `wanted`, and a car that the table
// lacks is left out without an error.
CardDataList Cars(std::initializer_list<Car> wanted) {
    CardDataList cars;
    for (const CardData* car : DesignTable<CardList>()->NormalCards()) {
        if (std::ranges::count(wanted, Car(car->Model(), car->Year())) > 0) {
            cars.push_back(car);
        }
    }
    return cars;
}

bool IsTold(ServerPlayer& player, TutorialStory story) {
    return StateOfStory(player, story) == TutorialStoryState::Completed;
}

// Also refuses players whose opening spares them the story, because it counts as completed for
// them.
void RefuseOnceTold(ServerPlayer& player, TutorialStory story) {
    if (IsTold(player, story)) {
        throw Refusal(400, "That present is for beginners");
    }
}

// A held card stays in the list for a while after it has expired, so the time has to be checked as
// well.
bool Owns(Call& call, const CardData& car) {
    return std::ranges::any_of(*call.player->Get<PlayerCards>().cards, [&](const auto& card) {
        return *card->cardId == car.Guid().ToString() && !HasExpired(*card, call.server.Now());
    });
}

/// If the game was killed before the story went on, the player opens the pack again and finds the same cards in it.
void ClaimStarterPack(Call& call, const ClaimStarterPackRequest&, FtueClaimStarterPackResponseDto& answer) {
    ServerPlayer& player = *call.player;
    if (OpeningOf(player) != Opening::Stories) {
        throw Refusal(400, "That present is for beginners");
    }
    RefuseOnceTold(player, TutorialStory::FirstHand);
    // Through the sequels, this completes FirstMatch too.
    AdvanceStory(player, TutorialStory::FirstHand, TutorialStoryState::Started);  // also if that report was lost
    CardDataList cars = Cars({{"Dallae", 1987}, {"Pappel", 1977}, {"Erle", 2002}, {"Suurveld", 1981}, {"Qiulu", 2010}});
    // This flag, and not the state of FirstHand, tells whether the pack has been given. The story
    // is still only Started after the claim, which is what lets a repeated claim get this far.
    std::shared_ptr<FtueFlagDto>& claimed = player.Change<FtueProgressDto>().ClaimedStarterPack;
    if (!claimed) {
        claimed = std::make_shared<FtueFlagDto>();
        claimed->Started = claimed->Completed = true;
        answer.newCards = GrantPack(call, *PackOnServer(GUID(kStarterPack)), cars, CardServerState::kKept);
    } else {
        RecordList<CardRecordDto>& cards = answer.newCards.emplace();
        // Nothing is granted here. The cards are found by their car, because the records of the
        // first claim weren't noted anywhere.
        std::ranges::copy_if(*player.Get<PlayerCards>().cards, std::back_inserter(cards), [&](const auto& card) {
            return std::ranges::count(cars, GUID(*card->cardId), &CardData::Guid) > 0;
        });
    }
    answer.ftueProgress = StoriesOf(player);
}
const Endpoint s_claimStarterPack(&ClaimStarterPack);

/// The cards of this pack are held and can expire. Since the story needs the convertible, a repeated claim gives it
/// again.
void ClaimSecondMatchPack(Call& call, const ClaimSecondMatchPackRequest&, FtueClaimSecondMatchPackResponseDto& answer) {
    ServerPlayer& player = *call.player;
    const CardData& convertible = *Cars({kConvertible}).at(0);
    // Created first, so that a claim with nothing due is answered with an empty list.
    RecordList<CardRecordDto>& cards = answer.newCards.emplace();
    if (!IsTold(player, TutorialStory::ClaimedSecondMatchPack)) {
        CardDataList cars = Cars({kConvertible, {"Jiskra", 1980}, {"Donguri", 1988}, {"Linde", 1991}});
        cards = GrantPack(call, *PackOnServer(GUID(kSecondMatchPack)), cars, CardServerState::kHeld);
        // Completed along with the grant, so the next claim takes the other branch.
        AdvanceStory(player, TutorialStory::ClaimedSecondMatchPack, TutorialStoryState::Completed);
    } else if (!IsTold(player, TutorialStory::SecondMatch) && !Owns(call, convertible)) {
        // Only the convertible comes back, not the other three cars, and only until the second
        // match has been told.
        cards.push_back(GiveCard(player, convertible, call.server.Now(), CardServerState::kHeld));
    }
    answer.ftueProgress = StoriesOf(player);
    answer.campaignProgress = CampaignOf(player).locations;
}
const Endpoint s_claimSecondMatchPack(&ClaimSecondMatchPack);

void ClaimFreeUpgrade(Call& call, const ClaimFreeUpgradeRequest& request, FtueClaimFreeCardUpgradeResponseDto& answer) {
    RefuseOnceTold(*call.player, TutorialStory::FirstUpgradeCard);
    auto& given = call.player->Change<PlayerFreeUpgrades>();
    std::string card = request.cardRecordId.ToString();
    // The first upgrade settles which card gets the others. After two for one card, a third for it
    // passes, but one for another card is refused; after that, every claim is.
    if (given.count >= UpgradeData::kMaxNumSubStages || (given.count > 0 && *given.cardRecordId != card)) {
        throw Refusal(400, "There are three free upgrades, all for one card");
    }
    // Throws if the card isn't in the garage. Since the count rises only at the end, a refused
    // claim uses up no upgrade.
    answer.upgradedCard = KeptCard(*call.player, request.cardRecordId);
    UpgradePart(*answer.upgradedCard, CardUpgradeType::Engine, call.server.Now());
    given.cardRecordId = card;
    ++given.count;
}
const Endpoint s_claimFreeUpgrade(&ClaimFreeUpgrade);

void ClaimFreeService(Call& call, const ClaimFreeServiceRequest& request, FtueClaimFreeServiceResponseDto& answer) {
    RefuseOnceTold(*call.player, TutorialStory::FirstServiceCard);
    answer.cardRecord = KeptCard(*call.player, request.cardRecordId);
    Service(*answer.cardRecord, call.server.Now());
    // Completing the story here is what makes a second claim fail. The upgrades have their own
    // count for that and leave the story as it is.
    AdvanceStory(*call.player, TutorialStory::FirstServiceCard, TutorialStoryState::Completed);
}
const Endpoint s_claimFreeService(&ClaimFreeService);

}  // namespace

void RefuseIfStoryNeeds(ServerPlayer& player, const CardRecordDto& card) {
    // Compares the car and not the single record, so each copy of the convertible is refused,
    // however the player came by it.
    if (!IsTold(player, TutorialStory::SecondMatch) && *card.cardId == Cars({kConvertible}).at(0)->Guid().ToString()) {
        throw Refusal(400, "You need that car for your next match");
    }
}

void GiveOwedFreeUpgrades(Call& call) {
    ServerPlayer& player = *call.player;
    const auto& given = player.Get<PlayerFreeUpgrades>();
    // With 0 the player hasn't begun, so nothing is owed yet; with the full count all is settled.
    if (given.count == 0 || given.count == UpgradeData::kMaxNumSubStages) {
        return;
    }
    GUID id(*given.cardRecordId);
    std::shared_ptr<CardRecordDto> card = player.Get<PlayerCards>().Find(id);
    // CanUpgradeNow ends the loop, not the stored count. The CardRecord is built anew in each
    // round so that it sees the upgrade just made. A card that is gone or no longer kept gets
    // nothing.
    while (card && IsKept(*card) && CanUpgradeNow(CardRecord(*card, call.server.Now()), CardUpgradeType::Engine)) {
        // Fetched through KeptCard although `card` is at hand, because KeptCard also announces the
        // change to the player's record.
        UpgradePart(*KeptCard(player, id), CardUpgradeType::Engine, call.server.Now());
    }
    // Set even if the card was gone, so this runs once per player and ClaimFreeUpgrade gives
    // nothing more afterwards.
    player.Change<PlayerFreeUpgrades>().count = UpgradeData::kMaxNumSubStages;
}

}  // namespace gridlane
