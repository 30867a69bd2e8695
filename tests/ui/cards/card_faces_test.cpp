// Faces, backs and the dragged card, in the running game.
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/filters/card_group.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/object_template.h"
#include "engine/program/desktop.h"
#include "engine/ui/canvas.h"
#include "match/engine/hand.h"
#include "match/events/event_gl.h"
#include "network/records/card_records.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/time/time_utils.h"
#include "spare/ui/simple_ui_card_controller.h"
#include "tests/support/journey_test.h"
#include "ui/cards/decorations/ui_card_award.h"
#include "ui/cards/decorations/ui_card_special_info_panel.h"
#include "ui/cards/decorations/ui_card_tier_key.h"
#include "ui/cards/dragging/simple_ui_card_dragger_controller.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/faces/ui_card_back.h"
#include "ui/cards/faces/ui_card_flipper.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_manager.h"
#include "ui/widgets/ui_load_image_async_helper.h"

namespace gridlane {
namespace {

// The tests run against the whole game. SetUp reaches the home screen and builds a canvas of its
// own, m_table; Put hangs a template on it, and At, IsOn, Text and Colour read the children of
// whatever Put showed last. The dragging and top bar tests leave Put aside and use the game's own
// objects.
class CardFacesTest : public JourneyTest {
protected:
    void SetUp() override {
        SetLanguage("EN");  // what the faces say is compared word for word
        ReachHome();
        m_table = &SceneObject::Create("Table");
        m_table->MakeRect();
        m_table->AddComponent<CanvasScaler>();
        m_table->AddComponent<Canvas>().SetSortingOrder(30000);
        m_table->AddComponent<CanvasInput>();
    }

    /// Shows a template in the middle of the screen, above everything else.
    template <class T>
    T& Put(const std::string& name) {
        // One template is on show at a time. A reference from an earlier Put is stale after the
        // next one, so fetch faces and labels again after each call.
        if (m_shown) {
            m_shown->Destroy();
        }
        m_shown = &Assets::Get<ObjectTemplate>(name)->Instantiate(m_table.Get());
        // The template is instantiated directly and not opened as a screen, so the test itself
        // starts its elements and translates its texts. The short wait lets at least a frame pass
        // before anything is read.
        m_shown->Find<UIElement>()->BroadcastOnInit({});
        m_shown->Find<UIElement>()->LocaliseTextComponents();
        Wait(20ms);
        return *m_shown->Find<T>();
    }
    // The path starts below the shown template. The result of FindChild is dereferenced unchecked,
    // so a mistyped path breaks the test run instead of failing an expectation.
    SceneObject& At(std::string_view path) const { return *m_shown->FindChild(path); }
    // This asks for visibility through the hierarchy: a marker that is switched on below a hidden
    // parent counts as off.
    bool IsOn(std::string_view path) const { return At(path).IsActiveInHierarchy(); }
    std::string Text(std::string_view path) const { return At(path).Find<Label>()->Text(); }
    Color Colour(std::string_view path) const { return At(path).Find<Graphic>()->GetColor(); }

    // The year is needed because a model can occur more than once: the Dabchick is used here as a
    // 1961 and as a 2016 car. The car has to be in the list, since the result of the search is
    // dereferenced without a check.
    static const CardData& Car(std::string_view model, int year) {
        return **std::ranges::find_if(Game::CardList()->AllCards(), [&](const CardData* car) {
            return car->Model() == model && car->Year() == year;
        });
    }
    // The record gets a new id per call, so two cards of the same car are still two different
    // cards. By default it is kept and has its full service interval ahead. The change runs last
    // and so can override any of these values, as the prize with one race until service does.
    static std::shared_ptr<CardRecord> Card(
        const CardData& car, const std::function<void(CardRecordDto&)>& change = [](auto&) {}) {
        CardRecordDto record;
        record.cardRecordId = GUID::Generate().ToString();
        record.cardId = car.Guid().ToString();
        record.state = static_cast<int>(CardServerState::kKept);
        record.racesTilService = car.ServiceInterval();
        change(record);
        return std::make_shared<CardRecord>(record);
    }
    // Fills the parts one after the other, up to 9 levels each: 16 becomes 9 and 7, and 24 becomes
    // 9, 9 and 6. Parts for which nothing is left are still set, to level 0. Levels beyond what
    // the parts can hold are dropped.
    static void Upgrade(CardRecord& card, int levels) {
        CardRecord::UpgradeDatas parts;
        for (std::optional<UpgradeData>& part : parts) {
            int level = std::min(levels, 9);
            part = {UpgradeData::GetStageIndex(level), UpgradeData::GetSubStageIndex(level)};
            levels -= level;
        }
        card.ApplyUpgradesForBatchResolve(parts);
    }

    Ref<SceneObject> m_table;
    // Set by Put and read by all the path helpers, so none of them may be used before the first
    // Put.
    Ref<SceneObject> m_shown;
};

// First each car's three pictures are looked up among the texture names, without loading them.
// Then each car's name is laid out in all three card sizes.
TEST_F(CardFacesTest, EveryCarHasItsPicturesAndANameThatFits) {
    std::vector<std::string> pictures = Assets::Names<Texture>();
    auto exists = [&](const std::string& name) {
        // The folder in front doesn't matter. The slash makes the whole file name count, so a name
        // that is merely the tail of a longer one is no match.
        return std::ranges::any_of(pictures, [&](const std::string& picture) { return picture.ends_with("/" + name); });
    };
    for (const CardData* car : Game::CardList()->AllCards()) {
        EXPECT_TRUE(exists(car->GetCardImagePath()) && exists(car->GetCardThumbnailPath()) &&
                    exists(car->GetCardManufacturerImagePath()))
            << car->FullDisplayName();
    }
    for (const char* size : {"CardFull", "CardGrid", "CardHand"}) {
        UICard& face = Put<UICard>(size);
        // The label belongs to the face just shown, so it is looked up anew for each size.
        Label& model = *At("Info/Model").Find<Label>();
        for (const CardData* car : Game::CardList()->AllCards()) {
            face.SetupDetailsOnly(Card(*car));
            // Width and height both have to fit; half a unit is allowed for rounding.
            EXPECT_TRUE(glm::all(glm::lessThanEqual(model.LaidOut().size, model.GetRectTransform().Size() + 0.5f)))
                << size << " " << model.Text();
        }
    }
}

// One face shows a card with all three markers and then a plain one. Anything the second setup
// forgets to reset would be left over from the first.
TEST_F(CardFacesTest, ARecycledFaceKeepsNothingOfTheCardBefore) {
    // Retuning is switched on before the face is set up, because the Retune marker is among those
    // expected.
    FeatureSetManager::SetFeatureEnabled_Retuning(true);
    UICard& face = Put<UICard>("CardGrid");
    RawImage& picture = *face.CarImageAsyncHelper()->GetRawImage();
    auto isLoaded = [&] { return face.CarImageAsyncHelper()->HasImageLoaded(); };
    // One race until service and nine upgrade levels give this card reasons for markers that the
    // plain card further down lacks.
    std::shared_ptr<CardRecord> prize =
        Card(Car("Toupie", 1949), [](CardRecordDto& card) { card.racesTilService = 1; });
    Upgrade(*prize, 9);
    face.Setup(prize);
    WaitUntil("the picture is there", isLoaded);
    // A weak pointer, so that the test doesn't keep the texture alive itself. The check at the
    // end, that the texture has been freed, depends on it.
    std::weak_ptr<Texture> before = picture.GetTexture();
    // This car doesn't reach 60 mph, so there is no time to show.
    EXPECT_EQ(Text("Info/ZeroTo60/Value"), "n/a");
    const char* markers[] = {"Info/Picture/Markers/Prize", "Info/Picture/Markers/Retune",
                             "Info/Picture/Service/Marker"};
    for (const char* marker : markers) {
        EXPECT_TRUE(IsOn(marker)) << marker;
    }
    // Setting up the same card again has to keep the very same texture object and not load it
    // anew.
    face.Setup(prize);
    EXPECT_EQ(picture.GetTexture(), before.lock()) << "the same car doesn't flicker";

    // The second card comes through the controller instead of Setup. The old picture must be
    // transparent straight away, so there is no wait before the checks; otherwise the new car
    // would briefly wear the picture of the old one.
    SimpleUICardController(Card(Car("Dabchick", 1961))).RefreshUI(face);
    EXPECT_EQ(picture.GetColor().a, 0);
    for (const char* marker : markers) {
        EXPECT_FALSE(IsOn(marker)) << marker;
    }
    EXPECT_EQ(Text("Info/TopSpeed/Value") + " " + Text("Info/ZeroTo60/Value") + " " + Text("Info/Tyres/Value"),
              "103 8.8 PERF");
    WaitUntil("the picture is there", isLoaded);
    EXPECT_EQ(picture.GetColor().a, 1);
    EXPECT_TRUE(before.expired()) << "nobody shows it any more";
}

// The first half previews an upgrade that the card doesn't have; the second half gives it real
// ones and counts the lit pips.
TEST_F(CardFacesTest, PipsAndPreviewsFollowTheUpgrades) {
    UICard& face = Put<UICard>("CardFull");
    std::shared_ptr<CardRecord> card = Card(Car("Dabchick", 1961));
    face.Setup(card);
    face.ShowPotentialUpgrade(CardUpgradeType::Weight);
    // 809 is the car's own weight. An upgrade makes it lighter, so the better figure is the
    // smaller one, and it still has to get the colour of a gain.
    EXPECT_LT(std::stoi(Text("Info/Weight/Value")), 809);
    EXPECT_EQ(Colour("Info/Weight/Value"), UICard::kUpgradeStatPlus);
    face.ShowPotentialUpgrade(CardUpgradeType::Chassis);
    // Previewing another part has to take back the first preview, both the figure and its colour.
    EXPECT_EQ(Text("Info/Weight/Value"), "809");
    EXPECT_EQ(Colour("Info/Weight/Value"), Color(1, 1, 1));

    // A pip stands for 8 full levels. The cases lie on both sides of each step: 15 / 8 gives 1 pip
    // and 16 / 8 gives 2.
    for (auto [levels, pips] : {std::pair{7, 0}, {8, 1}, {15, 1}, {16, 2}, {23, 2}, {24, 3}}) {
        Upgrade(*card, levels);
        // The face isn't set up again: the event alone has to make it read the card's new levels.
        Route(GameEventCode::PlayerCardUpgrades_CardUpgraded, card);
        // Unlit pips stay among the children and differ in their opacity, so counting the children
        // would not do.
        auto isLit = [&](SceneObject* pip) { return pip->Find<Image>()->GetColor().a == 1; };
        EXPECT_EQ(std::ranges::count_if(At("Tier/Band/Pips").Children(), isLit), pips) << levels;
    }
}

// The banner first shows a plain text, then a countdown when asked for, and gives way to another
// banner when the card's state changes.
TEST_F(CardFacesTest, ABannerCountsDownOnceAskedAndGoesWithItsState) {
    UICard& face = Put<UICard>("CardGrid");
    std::shared_ptr<CardRecord> card = Card(Car("Dabchick", 1961), [](CardRecordDto& card) {
        card.fusing = "engine";
        // The half second keeps the figures away from a change of second. After 2 s about 28.5 s
        // are left, shown as 28; after 1.2 s more it is about 27.3, shown as 27.
        card.fuseCompletesAt = TimeUtils::BuildJavaScriptTimeString(Game::ServerTime() + TimeSpan::FromSeconds(30.5));
    });
    face.Setup(card);
    Wait(2s);
    EXPECT_EQ(Text("Info/Picture/Fusing/Text"), "Being fused");
    face.ShowFusingState();
    EXPECT_EQ(Text("Info/Picture/Fusing/Text"), "Fusion ready in 28s");
    Wait(1.2s);
    EXPECT_EQ(Text("Info/Picture/Fusing/Text"), "Fusion ready in 27s");
    EXPECT_TRUE(IsOn("Info/Picture/Fusing"));
    // The card changes behind the face's back, with no event and no new setup. The face has to
    // notice by itself within the wait that fusing is over and a service is due.
    card->CompleteFuse();
    card->SetServiceInterval(0);
    Wait(20ms);
    EXPECT_FALSE(IsOn("Info/Picture/Fusing"));
    EXPECT_TRUE(IsOn("Info/Picture/Servicing"));
}

// Setup gets nothing but the car here; the bonus comes from the event selected in the match
// engine, which is therefore selected first.
TEST_F(CardFacesTest, MarksTheCarsThatWinAnEventsBonus) {
    // The test relies on the first group of the list containing the Dabchick of 1961 but not the
    // one of 2016.
    const CardGroupData& classics = Game::CardGroupList()->Data().front();
    auto event = std::make_shared<EventGL>();
    event->m_eventData.m_bonusPointRequirement = classics.Guid();
    // The multiplier is in percent: 125 means 1.25, which the badge shows with one decimal as x1.2
    // and not x1.3.
    event->m_eventData.m_bonusPointMultiplier = 125;
    Game::Find<IMatchEngine>()->SetSelectedEvent(event);
    UICard& face = Put<UICard>("CardHand");
    face.Setup(Car("Dabchick", 1961));
    EXPECT_TRUE(IsOn("Info/Picture/Bonus"));
    EXPECT_EQ(Text("Info/Picture/Bonus/Text"), "x1.2");
    face.Setup(Car("Dabchick", 2016));
    EXPECT_FALSE(IsOn("Info/Picture/Bonus"));
}

// Two turns are checked: one that is over within a single huge frame, and one that is interrupted
// halfway.
TEST_F(CardFacesTest, ATapTurnsTheCardHoweverLongAFrameTakes) {
    UICardFlipper& flipper = Put<UICardFlipper>("CardFlipper");
    auto opacity = [&](std::string_view side) { return At(side).Find<CanvasGroup>()->Alpha(); };
    flipper.CardFront()->Setup(Card(Car("Folgorante Circuit", 2012), [](CardRecordDto& card) {
        card.cardWins = 5;
        card.cardLosses = 3;
    }));
    QuickTap(*m_shown);
    // A frame far longer than the turn must still land exactly on the back, without overshooting
    // or stopping in between.
    Wait(2min);  // passes in a single frame
    EXPECT_EQ(opacity("Pivot/Front"), 0);
    EXPECT_EQ(opacity("Pivot/Back"), 1);
    // 5 wins in 8 races are 62.5%, shown as 62%.
    EXPECT_EQ(Text("Pivot/Back/History/Wins/Value"), "62%");
    // The row is searched for in the whole scene by the name that lessons use, and inactive
    // objects are skipped. It is found only if it is really switched on.
    EXPECT_EQ(
        Scene::FindObject(LessonTarget::kGroundClearanceRow, Inactive::Skip)->FindChild("Value")->Find<Label>()->Text(),
        "Very low");

    std::string opened;
    // The replacement keeps the address and reports success if there is one, so no browser opens
    // during the test. It refers to a local variable and so has to be removed again before the
    // test ends.
    Desktop::SetOpener([&](const std::string& address) { return !(opened = address).empty(); });
    TakePicture("back");
    Tap("About the makers");
    Desktop::SetOpener(nullptr);
    EXPECT_THAT(opened, testing::EndsWith("#Montresa"));

    QuickTap(*m_shown);
    Wait(50ms);
    // The turn back is 50 ms old when the card is disabled. It must end up whole on its front, or
    // a card taken away in mid-turn would come back half turned.
    flipper.BroadCastOnDisable();
    Wait(1s);
    EXPECT_EQ(opacity("Pivot/Front"), 1);
    EXPECT_EQ(opacity("Pivot/Back"), 0);
    // The pivot's right axis has an x of 1 when it isn't turned, 0 when seen edge-on and -1 when
    // turned by half.
    EXPECT_NEAR(At("Pivot").GetTransform().Right().x, 1, 0.001);
    // A turn cut short must leave the card ready for the next tap.
    EXPECT_TRUE(flipper.EventTrigger()->IsEnabled());
}

// Stands in for the place a card is dragged from. The counter runs on through the whole test, so
// the expected values 0, 1, 2 and 3 are totals.
class Slot : public Object, public ICardDragSource {
public:
    void OnDragCutShort() override { ++cutShort; }
    int cutShort = 0;
};

// Four ways for a drag to end are played through on the same dragger: properly, by losing the
// touch, by minimising the game, and by the closing of the popup it was over.
TEST_F(CardFacesTest, ADraggedCardFollowsTheFingerAndNeverStaysBehind) {
    UICardDragger& dragger =
        *Game::ScreenManager()->GetScreen("BottomBarScreen")->Owner().FindBelow<UICardDragger>(Inactive::Skip);
    auto slot = std::make_shared<Slot>();
    auto drag = std::make_shared<SimpleUICardDraggerController>();
    SceneObject& target = Find(std::string(LessonTarget::kCampaignTile));
    // Card and tile can belong to different canvases, so their places are compared on the screen.
    auto placeOf = [](SceneObject& object) {
        return Canvas::Of(object)->WorldToScreen(object.GetTransform().Position());
    };
    // The finger has to be down before the drag begins, as a drag without a touch is cut short.
    // ASSERT_TRUE leaves just this lambda, not the test, if the card doesn't appear.
    auto lift = [&] {
        Press("@0.01,0.5");
        drag->SetupDrag(Card(Car("Dabchick", 1961)), 0, target.GetTransform(), slot.get());
        Route(UIEventCode::Card_BeginDrag, drag);
        ASSERT_TRUE(dragger.DraggableCard()->IsActiveInHierarchy());
    };
    // Both have to hold: the record is let go, and the card itself is switched off, not merely
    // hidden by an inactive parent.
    auto isPutAway = [&] { return !dragger.CardRecord() && !dragger.DraggableCard()->IsActiveSelf(); };

    lift();
    EXPECT_EQ(dragger.DraggableCard()->GetTransform().LocalScale().x, 1);
    MoveTo(Target::At(placeOf(target)));
    EXPECT_LT(glm::distance(placeOf(*dragger.DraggableCard()), placeOf(target)), 2);
    // The card shrinks on its way to the target: full size where it was lifted, about 0.71 of it
    // at the tile.
    EXPECT_NEAR(dragger.DraggableCard()->GetTransform().LocalScale().x, 0.71, 0.01);
    TakePicture("dragged");
    // The end of the drag is announced before the finger goes up. That makes it a proper end,
    // which the source isn't told about as a cut.
    Route(UIEventCode::Card_EndDrag, drag);
    Release();
    EXPECT_TRUE(isPutAway());
    EXPECT_EQ(slot->cutShort, 0);

    lift();
    // No Card_EndDrag comes this time. The dragger has to find out by itself that the finger is
    // gone, which takes it a frame, and then tell the source.
    Release();
    Wait(20ms);
    EXPECT_TRUE(isPutAway()) << "the touch is lost";
    EXPECT_EQ(slot->cutShort, 1);

    lift();
    Minimise();
    Restore();
    // The card is already put away while the test's finger is still down. The Release further down
    // just frees the pointer for the next lift.
    EXPECT_TRUE(isPutAway());
    EXPECT_EQ(slot->cutShort, 2);
    Release();

    Game::ScreenManager()->OpenPopup("MessagePopup", "Hello");
    WaitUntil("the popup is open", [] { return Game::ScreenManager()->IsPopupOpen(); });
    // The popup gets time to finish opening, so that the card is lifted over one that stands
    // still.
    Wait(1s);
    lift();
    // Over a popup the card hangs below the popup's own object, so closing the popup can take the
    // card with it.
    EXPECT_TRUE(dragger.DraggableCard()->IsBelow(Game::ScreenManager()->TopPopup()->Owner()));
    Game::ScreenManager()->TopPopup()->ClosePopup();
    Wait(1s);
    Release();
    Wait(20ms);
    // The closing popup and the lost touch together count as one cut, not two.
    EXPECT_EQ(slot->cutShort, 3);
    lift();  // also after the card has gone with the popup
    Release();
}

// Three small templates are shown in turn, so each Put ends the life of the one before.
TEST_F(CardFacesTest, DecorationsShowTheirPrizeTierAndExplanation) {
    UICardAward& award = Put<UICardAward>("CardAward");
    award.OnRefreshContent(Param::Of(CardAwardData{PrizeType::Cash, 500}));
    award.OnRefreshContent(Param::Of(CardAwardData{PrizeType::RaceQuota, 25}));
    // A Card prize leaves the display as it is, so the race quota of 25 from the call before still
    // stands. The Cash shown first must be gone.
    award.OnRefreshContent(Param::Of(CardAwardData{PrizeType::Card, 1}));
    EXPECT_FALSE(IsOn("Cash"));
    EXPECT_TRUE(IsOn("RaceQuota"));
    EXPECT_EQ(Text("RaceQuota/Amount"), "{25");

    UICardTierKey& key = Put<UICardTierKey>("CardTierKey");
    key.Show();
    Wait(0.1s);
    // Hiding starts just 0.1 s after showing, so it has to win even over a fade that may still be
    // going on.
    key.Hide();
    Wait(300ms);
    EXPECT_EQ(m_shown->Find<CanvasGroup>()->Alpha(), 0);

    UICardSpecialInfoPanel& panel = Put<UICardSpecialInfoPanel>("CardSpecialInfoPanel");
    panel.Setup(false, true);
    EXPECT_EQ(Text("Text"), "This car can only be won, usually in a challenge.");
    Tap(At("Prize"));
    // The table lies at sorting order 30000 and would cover the popup, so it is switched off
    // before the popup is looked for and tapped.
    m_table->SetActive(false);
    See("CardMessagingPopup/Prize car");
    TakePicture("explanation");
    Tap("OK");
    SeeNo("CardMessagingPopup");
}

// Works on the game's own top bar. The deck screen isn't opened; its coming is merely announced,
// and the picking mode is set by an event.
TEST_F(CardFacesTest, TheLevelIsRedWhileThePickedHandIsRatedHigher) {
    Label& level = *Find("TopBarScreen/Figures/Level").Find<Label>();
    Color usual = level.GetColor();
    Hand& hand = *Game::Find<IMatchEngine>()->PlayerHand();
    Route(UIEventCode::Screen_WillTransitionIn, Game::Find<IScreenManager>()->GetScreen("PickPlayerDeckScreen"));
    Route(UIEventCode::Hand_SetMode, HandMode::PickingForMatch);
    hand.SetCard(0, Card(Car("Folgorante Circuit", 2012)));
    Wait(50ms);
    EXPECT_EQ(level.GetColor(), usual);
    // One such card is still within the level, a second one lifts the rating of the hand above it.
    hand.SetCard(1, Card(Car("Folgorante Circuit", 2012)));
    Wait(50ms);
    EXPECT_NE(level.GetColor(), usual);
    // The two cards are still in the hand, so the usual colour comes back because of the mode
    // alone, and at once, without a wait.
    Route(UIEventCode::Hand_SetMode, HandMode::Locked);
    EXPECT_EQ(level.GetColor(), usual);
}

}  // namespace
}  // namespace gridlane
