// Popups and tools that are opened only by other parts of the game, or by nothing.
#include "cards/card_data.h"
#include "cards/card_list.h"
#include "cards/dual_licence_card_data.h"
#include "cards/tuner_cards/tuning_tables.h"
#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "engine/core/signal.h"
#include "engine/scene/routine.h"
#include "engine/ui/control.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/slider.h"
#include "engine/view/picture.h"
#include "engine/view/texture.h"
#include "features/card_care/awards/card_award_popup_controller.h"
#include "features/card_care/awards/ui_card_award_popup.h"
#include "features/card_care/information/ui_card_split_screen_info_popup.h"
#include "features/card_care/notices/ui_needed_items_popup.h"
#include "features/card_care/notices/ui_not_eligible_popup.h"
#include "foundation/sheets/design_table.h"
#include "player/inventory/inventory_item.h"
#include "player/inventory/item_list.h"
#include "spare/features/ui_deposit_inventory_items_popup.h"
#include "spare/features/ui_tune_dual_licence_card_popup.h"
#include "tests/features/card_care/card_care_test.h"
#include "tools/card_capture/ui_card_capture_screen.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/items/ui_inventory_requirement_display.h"

namespace gridlane {

namespace {

TEST_F(CardCareTest, TunesAStockCarIntoATunerCar) {
    const TunableDualLicenceCardMapping& mapping =
        DesignTable<TunableDualLicenceCardMappings>()->TunableCardMappings().front();
    // Both cars come from the first mapping in the design data, and the costs depend on the pair
    // of their tiers. The expected figures below are computed from these tables, so the test
    // follows when the data changes.
    const CardData& stock = *DesignTable<CardList>()->GetEntryByGuid(GUID(mapping.StockCardGUID()));
    const CardData& tuner = *DesignTable<CardList>()->GetEntryByGuid(GUID(mapping.CompletedCardGUID()));
    const TunableCardRequirementData& costs =
        *DesignTable<TunableCardRequirementsList>()->Find(stock.Tier(), tuner.Tier());
    Give(gifts::Cash(200000), gifts::Card(stock.FullDisplayNameYearInBrackets()), gifts::Upgraded(9, 9, 6),
         gifts::Item("BlueprintNuthatchAtelier", 1));
    for (std::string component : {"Engine", "Transmission", "Tyre", "Chassis"}) {
        Give(gifts::Item("Component" + component, 40));
    }
    ReachHome();
    // Tuning changes the card's data and with it the model, so the card is followed by its own
    // GUID from here on.
    GUID id = Kept(stock.Model())->Guid();
    Game::ScreenManager()->Open<UITuneDualLicenceCardPopup>(Deck().GetKeptCard(id));
    int cash = Cash();
    for (DualLicenceComponentType component : kDualLicenceComponents) {
        // Checked ahead of each component, so the button is proven to stay disabled until the last
        // one is in.
        EXPECT_FALSE(CanTap("Details/Complete"));
        Tap("Components/" + std::string(ToText(component)));
        cash -= costs.Component(component).cashCost;
    }
    EXPECT_EQ(Cash(), cash);
    EXPECT_EQ(Figure("Stock/Engine/Count"), 40 - costs.Component(DualLicenceComponentType::Engine).componentCount);
    TakePicture("tuner");

    // The installed components need time before the car can be completed.
    Wait(24h);
    Tap("Details/Complete");
    WaitUntil("the popup has closed", [] { return !Game::ScreenManager()->IsPopupOpen(); });
    EXPECT_EQ(Gold(), 500 - costs.TuneCompletionGoldCost());
    // Compares addresses: the kept card must refer to the very entry of the card list, not to a
    // copy that looks the same.
    EXPECT_EQ(&Deck().GetKeptCard(id)->CardData(), &tuner);
    EXPECT_TRUE(Deck().HasKeptCardOfType(tuner));
    // The change of car has to come back from what was saved, not just from memory.
    Restart();
    EXPECT_EQ(&Deck().GetKeptCard(id)->CardData(), &tuner);
}

TEST_F(CardCareTest, TheDepositSliderSnapsToItsSteps) {
    ReachHome();
    // Declared ahead of the popup, whose callback writes to it by reference.
    int deposited = 0;
    Game::ScreenManager()->Open<UIDepositInventoryItemsPopup>(Param::Of(DepositRequest{
        .itemImage = "ItemComponentTyre", .ownedCount = 64, .onDeposit = [&](int count) { deposited = count; }}));
    // 27 lies between two steps. The text on the screen and the count passed to the callback must
    // both be the snapped 25.
    Find("Panel/Slider").Find<Slider>()->SetValue(27);
    See("25");
    TakePicture("deposit");
    Tap("OK");
    EXPECT_EQ(deposited, 25);
}

TEST_F(CardCareTest, NeededItemsAreCountedAgainstThoseHeld) {
    // The popup leaves its content to a controller: it passes itself to RefreshUI, which fills in
    // the needed items.
    struct Needs : Object, IUINeededItemsPopupController {
        void RefreshUI(UINeededItemsPopup& popup) override {
            auto needed = [](const char* name, int count) {
                return InventoryRequirementData{DesignTable<ItemList>()->Named(name).id, count};
            };
            popup.SetupRequirements({needed("ComponentTyre", 4), needed("FuseToken6", 1)},
                                    UIInventoryRequirementDisplay::TextDisplayMethod::Fraction);
        }
    };
    Give(gifts::Item("ComponentTyre", 6));
    ReachHome();
    Game::ScreenManager()->Open<UINeededItemsPopup>(std::make_shared<Needs>());
    // The fraction is held over needed. Six tyres for four read 6/4, so a surplus isn't cut off,
    // and a token that the player doesn't have reads 0/1.
    See("6/4");
    See("0/1");
    TakePicture("needed_items");
    Tap("OK");

    // The award popup can also be opened for one kind of item with a count, without prizes or a
    // reward. A single tap is then enough to finish it.
    Game::ScreenManager()->Open<UICardAwardPopup>(
        std::make_shared<CardAwardPopupController>(DesignTable<ItemList>()->Named("FuseToken6").id, 3));
    See("x3");
    TakePicture("award_item");
    Tap("@0.5,0.5");
    Game::ScreenManager()->Open<UINotEligiblePopup>("You need 3 more cars with four-wheel drive.");
    See("To the store");
    TakePicture("not_eligible");
}

TEST_F(CardCareTest, TwoBacksShareTheScreen) {
    ReachHome();
    // The side's own number picks the card, so the two halves show different ones.
    for (PanelSide side : {PanelSide::Left, PanelSide::Right}) {
        Game::ScreenManager()->Open<UICardSplitScreenInfoPopup>(
            Param::Of(CardSplitScreenInfo{side, Deck().KeptCards()[static_cast<size_t>(side)]}));
        Wait(1s);
    }
    TakePicture("split_screen");
    // A tap near the outer edge closes the popup of that half and leaves the other: first one
    // remains, then none.
    Tap("@0.05,0.5");
    EXPECT_EQ(Game::ScreenManager()->NumPopupsOpen(), 1);
    Tap("@0.95,0.5");
    EXPECT_EQ(Game::ScreenManager()->NumPopupsOpen(), 0);
}

TEST_F(CardCareTest, TheDevelopersPanelSetsLegalLevelsOnly) {
    SetDebugging();
    Give(gifts::Card(kCar));
    ReachHome();
    SceneObject& panel = Assets::Get<ObjectTemplate>("DebugCardUpgradePanel")->Instantiate(&Find("HomeScreen"));
    // The card is set up before the button is looked at, because the starting levels, and so the
    // button's state, come with it.
    panel.FindBelow<UICard>(Inactive::Include)->Setup(Kept());
    Ref<Button> submit = panel.FindChild("Submit")->Find<Button>();
    EXPECT_FALSE(submit->IsInteractable()) << "27 points";
    // The panel starts at 9 + 9 + 9 = 27 points, more than the 24 that are allowed. This choice
    // lowers the first part to 6, and 6 + 9 + 9 = 24 is legal.
    panel.FindBelow<DropDown>(Inactive::Include)->SetValue(1);
    submit->clicked.Raise();
    // The panel goes away right after the click, so the upgrade has to finish without it.
    panel.Destroy();
    WaitUntil("it is upgraded", [] { return TuneOfCard() == "2.3, 3.3, 3.3"; });
}

TEST_F(CardCareTest, CapturesARangeOfCards) {
    ReachHome();
    // A leftover from an earlier run. A capture must clear it away, or the number of files below
    // would be one too high.
    File::Write(UICardCaptureScreen::OutputFolder() / "old.png", "");
    Game::ScreenManager()->ShowScreen("CardCaptureScreen");
    Type("Range/First", "337");
    // Far beyond the last card, so the range has to end with the list.
    Type("Range/Last", "9999");
    Tap("Capture");
    See("Inactive");
    TakePicture("card_capture");

    std::vector<std::filesystem::path> files(std::filesystem::directory_iterator(UICardCaptureScreen::OutputFolder()),
                                             {});
    // The first number is an index from zero: cards 0 to 336 are skipped, which leaves the whole
    // number less 337.
    EXPECT_EQ(files.size(), Game::CardList()->AllCards().size() - 337);
    // The file of the very last card shows that the range reached the end of the list.
    std::string name = UICardCaptureScreen::UniqueFilename(*Game::CardList()->AllCards().back()) + ".png";
    std::optional<Picture> picture = Picture::Load(UICardCaptureScreen::OutputFolder() / name);
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->Size(), glm::ivec2(500, 700));
    if (const char* folder = std::getenv("GRIDLANE_PICTURES"); folder && *folder) {  // without it nothing is drawn
        // The point in the middle of 500 by 700 must be opaque, which an empty capture would not
        // be.
        EXPECT_EQ(picture->At(250, 350).a, 255);
        File::Write(std::filesystem::path(folder) / "captured_card.png", picture->ToPng());
    }
}

}  // namespace

}  // namespace gridlane
