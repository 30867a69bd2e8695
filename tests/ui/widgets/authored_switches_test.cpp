// Parts of layouts that are switched on and off by the calendar, by events or by features.
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "engine/assets/object_template.h"
#include "engine/ui/image.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/variables/game_mode_enum.h"
#include "spare/ui/feature_set_togglers.h"
#include "spare/ui/swaps.h"
#include "spare/ui/ui_event_code_broadcast.h"
#include "tests/support/template_folder.h"
#include "tests/ui/framework/screen_manager_fixture.h"
#include "ui/widgets/timed_theme_manager.h"

namespace gridlane {
namespace {

// A clock the test sets by hand, bound as the server's time so that a season can be walked through
// without waiting.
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
    // The theme needs a template of that name to put under the sky; an empty one will do, as only
    // the number of children is counted.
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
    // The cases run in order on one screen, so each starts with what the last left behind. Nothing
    // appears a second before the show date, the date itself counts, a second entry in December
    // adds no second decoration, and reaching the hide date doesn't take the first away from a
    // screen that already has it.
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
    // The colour theme has the same dates but isn't valid, so the sky keeps its white.
    EXPECT_EQ(sky.Find<Image>()->GetColor(), Color(1, 1, 1));
}

TEST_F(AuthoredSwitchesTest, EventsShowSomeGroupsAndHideOthers) {
    SceneObject& screen = Make(R"({"children": {
        "Offline": {"CanvasGroup": {"alpha": 0}, "GameEventCodeSetCanvasGroupActive":
            {"m_gameEventCode": "Network_Unavailable", "m_isActive": true, "m_canvasGroup": "."}},
        "Online": {"CanvasGroup": {}, "GameEventCodeSetCanvasGroupActive":
            {"m_gameEventCode": "Network_Unavailable", "m_canvasGroup": "."}}}})");
    // One event drives both groups. The second leaves m_isActive out, which means hide, so it goes
    // from 1 to 0, while the first, authored at 0, goes to 1.
    Route(GameEventCode::Network_Unavailable);
    EXPECT_EQ(screen.FindChild("Offline")->Find<CanvasGroup>()->Alpha(), 1);
    EXPECT_EQ(screen.FindChild("Online")->Find<CanvasGroup>()->Alpha(), 0);
}

TEST_F(AuthoredSwitchesTest, AnObjectFollowsItsFeatureOnceTheGameHasSynced) {
    auto features = std::make_shared<FeatureSetCollection>();
    // The entry is spelt in other case than the identifier in the layout and still has to match;
    // it starts out disabled.
    features->SetEntries(std::vector{FeatureData("Milestones")});
    FeatureSetManager::SetCollection(features, nullptr);
    SceneObject& object = Make(R"({"UIFeatureSetSingleGameObjectToggle":
        {"m_featureId": "MILESTONES", "m_waitForBootSync": true}})");
    // Until the sync is reported the object stays as authored, though its feature is off.
    EXPECT_TRUE(object.IsActiveSelf());
    Route(EnumValue(GameEventCode::Network_BootSyncComplete));
    EXPECT_FALSE(object.IsActiveSelf());
    FeatureSetManager::SetFeatureEnabled(FeatureIdentifier::MILESTONES, true);
    // The refresh makes the object look at its feature again after the change.
    object.Find<UIElement>()->BroadcastOnRefreshContent({});
    EXPECT_TRUE(object.IsActiveSelf());
    // The collection is static state and would reach into later tests.
    FeatureSetManager::SetCollection(nullptr, nullptr);
}

TEST_F(AuthoredSwitchesTest, AGroupWaitsForItsOwnModeOrReport) {
    SceneObject& screen = Make(R"({"children": {
        "Mode": {"CanvasGroup": {}, "GameModeEnterSetCanvasGroupActive":
            {"m_gameModeEnum": "CampaignMode", "m_canvasGroup": "."}},
        "Report": {"CanvasGroup": {}, "AnalyticsCodeSetCanvasGroupActive":
            {"m_analyticsEventCode": "Onboarding_ChooseStart", "m_canvasGroup": "."}}}})");
    auto alpha = [&](const char* name) { return screen.FindChild(name)->Find<CanvasGroup>()->Alpha(); };
    // A request without a mode and one for another mode must both leave the group visible;
    // CampaignMode, routed at the end, hides it. The analytics code carries no such condition and
    // hides the report at once.
    Route(EnumValue(GameEventCode::GameMode_RequestEnterGameMode));
    Route(GameEventCode::GameMode_RequestEnterGameMode, Assets::Get<GameModeEnum>("ClubsMode"));
    Route(AnalyticsEventCode::Onboarding_ChooseStart);
    EXPECT_EQ(alpha("Mode"), 1);
    EXPECT_EQ(alpha("Report"), 0);
    Route(GameEventCode::GameMode_RequestEnterGameMode, Assets::Get<GameModeEnum>("CampaignMode"));
    EXPECT_EQ(alpha("Mode"), 0);
}

TEST_F(AuthoredSwitchesTest, OnlyWhatIsMeantForThisBuildAndItsFeaturesStays) {
    SceneObject& screen = Make(R"({
        "FeatureSetGameObjectToggler": {"m_featureEnabledGameObject": "On", "m_featureDisabledGameObject": "Off"},
        "children": {
            "On": {}, "Off": {},
            "Here": {"PlatformGameObjectToggler": {}, "KtPlayDefineGameObjectRemove": {}},
            "Elsewhere": {"PlatformGameObjectToggler": {"m_enableForAndroid": false}},
            "Community": {"KtPlayDefineGameObjectRemove": {"m_doRemoveOnUnsetDefine": true}},
            "Developers": {"UIProdObjectRemover": {}}}})");
    // INVALID counts as a feature that isn't enabled, so Off is shown and On hidden.
    screen.Find<FeatureSetGameObjectToggler>()->Evaluate(FeatureIdentifier::INVALID);
    RunFrames(1);
    std::vector<std::string> shown;
    // An object may have been removed or merely switched off, depending on its component. Removed
    // ones are no longer children after the frame above, and the check for being active leaves out
    // the others.
    for (const SceneObject* child : screen.Children()) {
        if (child->IsActiveSelf()) {
            shown.push_back(child->Name());
        }
    }
    EXPECT_THAT(shown, testing::ElementsAre("Off", "Here"));
}

TEST_F(AuthoredSwitchesTest, ALayoutRoutesEventsOfTheInterfaceAndNoOthers) {
    // Listens to all three codes, including the two that must not be routed, since an unwanted
    // event can only be counted if something hears it.
    struct Ear : Object {
        void Hear() { ++heard; }
        int heard = 0;
        RouterSubscription subscription = EventRouter::Global().Subscribe(
            this, {UIEventCode::TopBar_Show, UIEventCode::None, GameEventCode::Network_Unavailable}, &Ear::Hear);
    } ear;
    // TopBar_Show raises the count to 1; None and the code of another enum must leave it there.
    for (const char* code : {"UIEventCode.TopBar_Show", "UIEventCode.None", "GameEventCode.Network_Unavailable"}) {
        Make(fmt::format(R"({{"UIEventCodeBroadcast": {{"m_eventCode": "{}"}}}})", code))
            .Find<UIEventCodeBroadcast>()
            ->Broadcast();
        EXPECT_EQ(ear.heard, 1) << code;
    }
}

TEST_F(AuthoredSwitchesTest, ATouchedSampleLendsItsLookToThePuck) {
    folder.WritePicture("Lit");
    folder.WritePicture("Dark");
    SceneObject& sample = Make(R"({"Image": {"color": "#FF0000"},
        "UIGenericSpriteSwapToggle": {"m_toggleOnSprite": "Lit", "m_toggleOffSprite": "Dark", "m_backgroundImage": "."},
        "SwapColour": {"m_puckColour": "Puck", "m_thisColour": "."},
        "SwapSprite": {"m_puckSprite": "Puck", "m_thisSprite": "."},
        "children": {"Puck": {"Image": {}}}})");
    // The toggle puts Lit on the sample after its creation, so the puck must take over what the
    // sample shows when it is touched and not what it was authored with.
    sample.Find<UIGenericSpriteSwapToggle>()->OnToggleState(true);
    PointerEvent touch;
    sample.Find<SwapColour>()->OnPointerClick(touch);
    sample.Find<SwapSprite>()->OnPointerClick(touch);
    const Image& puck = *sample.FindChild("Puck")->Find<Image>();
    EXPECT_EQ(puck.GetColor(), Color(1, 0, 0));
    EXPECT_EQ(puck.GetSprite(), Assets::Get<Sprite>("Lit"));
}

}  // namespace
}  // namespace gridlane
