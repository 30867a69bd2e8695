// Widgets that no layout of the game has: they get the layout that is built from their description.
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "platform/languages/localisation.h"
#include "spare/features/ui_card_filter_toggle.h"
#include "spare/features/ui_manufacturer_prize_card.h"
#include "spare/ui/ui_card_stat_preview.h"
#include "tests/support/journey_test.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/hands/ui_hand.h"
#include "ui/cards/hands/ui_hand_grid.h"

namespace gridlane {

namespace {

// Each test begins at the home screen, so the widgets are made inside a running game with its
// services and a player's deck.
class SpareCardWidgetsTest : public JourneyTest {
protected:
    void SetUp() override {
        JourneyTest::SetUp();
        ReachHome();
    }

    // The name is that of the template and Widget the component to fetch from the new object,
    // which must carry it. The two can differ, as with SavedHand and UIHandGridEntry.
    template <class Widget>
    static Widget& Make(const std::string& name) {
        return *Assets::Get<ObjectTemplate>(name)->Instantiate().Find<Widget>();
    }
    // Reaches a member by its name through the class description. Field is the member's full type
    // with its wrapper, such as OptionalRef<Label> or Ref<Toggle>.
    template <class Field>
    static Field& FieldOf(Object& object, const char* name) {
        return object.Class().FindField(name)->In<Field>(object);
    }
    static const CardData& Car() { return gifts::CarNamed("Dabchick (1961)"); }
};

TEST_F(SpareCardWidgetsTest, APreviewWritesTheFiguresAsAFaceDoes) {
    auto& preview = Make<UICardStatPreview>("UICardStatPreview");
    // One label stands in for three members in turn, so the test needs no layout with three
    // labels.
    Label& label = preview.Owner().AddComponent<Label>();
    for (auto [field, text] :
         {std::pair("m_topSpeedLabel", "103"), {"m_zeroTo60Label", "8.8"}, {"m_shortTyreTypeLabel", "PERF"}}) {
        // Only one member points at the label during Setup, so its text can come from that figure
        // alone. The reset after the check keeps the next round from having two figures written to
        // one label.
        FieldOf<OptionalRef<Label>>(preview, field) = &label;
        preview.Setup(Car());
        EXPECT_EQ(label.Text(), text);
        FieldOf<OptionalRef<Label>>(preview, field) = nullptr;
    }
}

TEST_F(SpareCardWidgetsTest, AMakersPrizeCountsItsCarsUntilItIsClaimed) {
    auto& prize = Make<UIManufacturerPrizeCard>("UIManufacturerPrizeCard");
    const Label& progress = *FieldOf<Ref<Label>>(prize, "m_progressLabel");
    // The total comes before the number owned: 12 and 5 are shown as "5/12". The figures are set
    // before Setup, which is followed by the check.
    prize.SetManufacturerInfo(false, 12, 5);
    prize.Setup(Car(), false);
    EXPECT_EQ(progress.Text(), "5/12");
    prize.SetManufacturerInfo(true, 12, 12);
    prize.Setup(Car(), true);
    // Once claimed, the words replace the count, which would otherwise read "12/12".
    EXPECT_EQ(progress.Text(), Localisation::Localise("PRIZE_CLAIMED"));
}

TEST_F(SpareCardWidgetsTest, AGroupsSwitchFollowsItsState) {
    auto& group = Make<UICardFilterToggle>("UICardFilterToggle");
    group.SetIsOn(true);
    EXPECT_TRUE(FieldOf<Ref<Toggle>>(group, "m_toggle")->IsOn());
}

TEST_F(SpareCardWidgetsTest, ARowShowsAHandOfAnOlderVersion) {
    std::shared_ptr<CardRecord> card = Game::Find<IPlayerDeckService>()->KeptCards().front();
    auto& row = Make<UIHandGridEntry>("SavedHand");
    // The first id is empty and the second belongs to a real card. The card must turn up at index
    // 1, so an empty id keeps its place and does not shift the rest.
    row.SetDataObject(Param::Of(PlayerHands::HandRecord{.m_name = "Old", .m_cardGuids = {GUID(), card->Guid()}}));
    // No grid drives this row, so the test makes the call itself once the data is set.
    row.SetupCallback();
    const UIHand& hand = *FieldOf<Ref<UIHand>>(row, "m_gridHand");
    EXPECT_EQ(hand.HandName(), "Old");
    EXPECT_EQ(hand.HandCards()[1]->Card()->CardRecord(), card);
}

}  // namespace

}  // namespace gridlane
