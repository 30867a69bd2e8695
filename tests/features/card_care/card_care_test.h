// A player who goes to the garage and looks after one card.
#pragma once

#include "cards/card_record.h"
#include "cards/card_stats_helper.h"
#include "contracts/game/game.h"
#include "contracts/player/currency_type.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/scene/scene.h"
#include "platform/languages/localisation.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/deck.h"
#include "ui/cards/grids/ui_card_grid_entry.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

class CardRecord;

class CardCareTest : public JourneyTest {
protected:
    static constexpr const char* kCar = "Whimbrel (1998)";  // a car of tier 5
    static constexpr const char* kModel = "Whimbrel";

    void SetUp() override {
        JourneyTest::SetUp();
        Give(gifts::Level(200), gifts::Cash(50000), gifts::Gold(500), gifts::GarageSlots(60));
    }

    /// The text of that key with these values, in the language that is played.
    template <class... Values>
    void SeeText(const char* key, const Values&... values) {
        See(PlainText(Localisation::LocaliseFormat(key, values...)));
    }

    void OpenGarage() {
        ReachHome();
        Tap("My cars");
    }
    void TapCard(const std::string& model = kModel) {
        ScrollTo("CardGrid/" + model);
        Tap(Find("CardGrid/" + model).FindAbove<UICardGridEntry>(Inactive::Skip)->Owner());
    }
    void OpenCard(const std::string& model = kModel) {
        OpenGarage();
        TapCard(model);
        See("CardInfoPopup");
    }
    void OpenUpgrades() {
        OpenCard();
        Tap("UpgradeCardButton");
        See("CardUpgradePopup");
    }

    static IPlayerDeckService& Deck() { return *Game::Find<IPlayerDeckService>(); }
    /// The kept card of that model; null if there is none.
    static std::shared_ptr<CardRecord> Kept(const std::string& model = kModel) {
        auto card =
            std::ranges::find(Deck().KeptCards(), model, [](const auto& any) { return any->CardData().Model(); });
        return card == Deck().KeptCards().end() ? nullptr : *card;
    }
    static std::string TuneOfCard() { return Kept()->AllStatsAnalyticDisplayString(); }
    static int Cash() { return Game::Find<ICurrencyService>()->GetBalance(CurrencyType::Cash); }
    static int Gold() { return Game::Find<ICurrencyService>()->GetBalance(CurrencyType::Gold); }

    /// Checks that lessons find this target, and that there is only one of that name.
    static void ExpectLessonTarget(std::string_view target) {
        Ref<SceneObject> found = Scene::FindObject(target, Inactive::Skip);
        ASSERT_TRUE(found) << target;
        std::string name = found->Name();
        found->SetName("Found");
        EXPECT_FALSE(Scene::FindObject(target, Inactive::Skip)) << "there is another " << target;
        found->SetName(name);
    }
};

}  // namespace gridlane
