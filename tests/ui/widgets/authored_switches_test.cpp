// What layouts switch by themselves: by the calendar, by events, by features.
#include "contracts/game/game_event_code.h"
#include "engine/assets/object_template.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "tests/support/template_folder.h"
#include "tests/ui/framework/screen_manager_fixture.h"
#include "ui/widgets/timed_theme_manager.h"

namespace gridlane {
namespace {

class ServerClock : public Object, public IServerDateTimeService {
public:
    DateTime now;
    DateTime GetServerDateTime() const override { return now; }
};

class AuthoredSwitchesTest : public testing::Test, protected TestFrame {
protected:
    SceneObject& Make(std::string_view json) {
        folder.Write("Layout", json);
        return Assets::Get<ObjectTemplate>("Layout")->Instantiate();
    }
    TemplateFolder folder;
};

TEST_F(AuthoredSwitchesTest, AScreenWearsAThemeFromItsFirstDateAndKeepsIt) {
    auto clock = std::make_shared<ServerClock>();
    LightDependencyInjector injector;
    injector.Bind<IServerDateTimeService>(clock);
    folder.Write("Snow", "{}");
    SceneObject& screen = Make(R"({"TimedThemeManager": {}, "children": {
        "Sky": {"Image": {}},
        "Winter": {"TimedPrefabTheme": {"m_showDate": "01/12/2026 00:00:00", "m_hideDate": "01/01/2027 00:00:00",
            "m_isValid": true, "m_prefabName": "Snow", "m_parentTransform": "../Sky"}},
        "Colour": {"TimedImageColourTheme": {"m_showDate": "01/12/2026 00:00:00", "m_hideDate": "01/01/2027 00:00:00",
            "m_isValid": false, "m_desiredColor": "#FF0000", "m_targetImage": "../Sky"}}}})");
    auto& manager = *screen.Find<TimedThemeManager>();
    injector.Inject(manager);
    SceneObject& sky = *screen.FindChild("Sky");
    const std::pair<DateTime, size_t> cases[] = {
        {DateTime::Of(2026, 11, 30, 23, 59, 59), 0},
        {DateTime::Of(2026, 12, 1), 1},
        {DateTime::Of(2026, 12, 24), 1},
        {DateTime::Of(2027, 1, 1), 1},
    };
    for (const auto& [now, decorations] : cases) {
        clock->now = now;
        manager.OnWillTransitionIn();
        EXPECT_EQ(sky.Children().size(), decorations);
    }
    EXPECT_EQ(sky.Find<Image>()->GetColor(), Color(1, 1, 1));
}

TEST_F(AuthoredSwitchesTest, EventsShowSomeGroupsAndHideOthers) {
    SceneObject& screen = Make(R"({"children": {
        "Offline": {"CanvasGroup": {"alpha": 0}, "GameEventCodeSetCanvasGroupActive":
            {"m_gameEventCode": "Network_Unavailable", "m_isActive": true, "m_canvasGroup": "."}},
        "Online": {"CanvasGroup": {}, "GameEventCodeSetCanvasGroupActive":
            {"m_gameEventCode": "Network_Unavailable", "m_canvasGroup": "."}}}})");
    Route(GameEventCode::Network_Unavailable);
    EXPECT_EQ(screen.FindChild("Offline")->Find<CanvasGroup>()->Alpha(), 1);
    EXPECT_EQ(screen.FindChild("Online")->Find<CanvasGroup>()->Alpha(), 0);
}

TEST_F(AuthoredSwitchesTest, AnObjectFollowsItsFeatureOnceTheGameHasSynced) {
    auto features = std::make_shared<FeatureSetCollection>();
    features->SetEntries(std::vector{FeatureData("Milestones")});
    FeatureSetManager::SetCollection(features, nullptr);
    SceneObject& object = Make(R"({"UIFeatureSetSingleGameObjectToggle":
        {"m_featureId": "MILESTONES", "m_waitForBootSync": true}})");
    EXPECT_TRUE(object.IsActiveSelf());
    Route(GameEventCode::Network_BootSyncComplete);
    EXPECT_FALSE(object.IsActiveSelf());
    FeatureSetManager::SetFeatureEnabled(FeatureIdentifier::MILESTONES, true);
    object.Find<UIElement>()->BroadcastOnRefreshContent({});
    EXPECT_TRUE(object.IsActiveSelf());
    FeatureSetManager::SetCollection(nullptr, nullptr);
}

}  // namespace
}  // namespace gridlane
