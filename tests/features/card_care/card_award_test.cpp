/*
 * Steps through the popup that hands out prizes and checks that the cards won are passed on once
 * each and in order. The prizes and the reward's cards go to a controller, which the popup is
 * opened with. A listener on the global event router gathers the cards that are put on hold, and
 * at the end its list is compared with the cards of the reward. The test moves on by a tap on the
 * screen, by the top bar's button and by the back key.
 */
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/i_card_view.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game.h"
#include "contracts/match/prize_type.h"
#include "contracts/ui/ui_event_code.h"
#include "features/card_care/awards/card_award_popup_controller.h"
#include "features/card_care/awards/ui_card_award_popup.h"
#include "foundation/events/event_router.h"
#include "foundation/events/router_subscription.h"
#include "match/prizes/event_prize_data.h"
#include "match/prizes/event_reward_data.h"
#include "tests/support/ear.h"
#include "tests/support/journey_test.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

namespace {

class HeldCardsListener : public Object {
public:
    CardRecordList held;

private:
    void OnHold(const Param& face) { held.push_back(ICardView::CardOf(face)); }

    // Declared after the list, so it is built when the list already exists and is destroyed before
    // it.
    RouterSubscription m_subscription =
        EventRouter::Global().Subscribe(this, {UIEventCode::Card_Hold}, &HeldCardsListener::OnHold);
};

TEST_F(JourneyTest, TakesPrizesOneByOneAndEachCardOnce) {
    ReachHome();
    const CardDataList& rare = Game::CardList()->GetNormalCardsForTier(3);
    const CardDataList& legendary = Game::CardList()->GetNormalCardsForTier(7);
    CardRecordList cards{std::make_shared<CardRecord>(*rare[0]), std::make_shared<CardRecord>(*legendary[0])};
    auto prize = [](PrizeType type, int amount = -1) { return std::make_shared<EventPrizeData>(type, amount, GUID()); };
    // Six prizes make four steps in the walk below: cash, the rare car, the legendary car and the
    // slots. The two packs get no step of their own.
    std::vector prizes{prize(PrizeType::Cash, 500), prize(PrizeType::CardPack),       prize(PrizeType::Card),
                       prize(PrizeType::GroupCard), prize(PrizeType::GarageSlots, 5), prize(PrizeType::CardPack)};
    EventRewardData reward({}, {}, {});
    reward.m_individualCards = cards;
    HeldCardsListener listener;
    Game::ScreenManager()->Open<UICardAwardPopup>(
        std::make_shared<CardAwardPopupController>(*Game::Find<ICarWishlistService>(), prizes, reward));

    WaitUntil("the cash is heard", [] { return IsHeard("AwardAmount"); });
    EXPECT_EQ(Figure("Prize/Cash/Amount"), 500);
    TakePicture("award_cash");
    QuickTap("@0.5,0.5");
    // This tap follows so fast that it meets the car while it is still arriving. It must not
    // accept the car, or the player would miss it.
    QuickTap("@0.5,0.5");
    EXPECT_TRUE(IsHeard("TierRare"));
    TakeStrip("award_coming", 6, 1s);
    See("A new car!");
    EXPECT_TRUE(listener.held.empty()) << "the second tap came before the car could be seen";
    TakePictureInAllShapes("award_card");
    Tap("TopBarScreen/BackButtonCircle");  // the bar's button accepts the card, too
    EXPECT_TRUE(IsHeard("AwardLegendary"));
    Back();  // and so does the back key
    EXPECT_EQ(Figure("Prize/GarageSlots/Amount"), 5);
    Tap("@0.5,0.5");
    SeeNo("CardAwardPopup");
    // The lists are compared in order, so a card that was held twice, left out or swapped fails
    // here.
    EXPECT_EQ(listener.held, cards);
}

}  // namespace

}  // namespace gridlane
