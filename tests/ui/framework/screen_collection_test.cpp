/*
 * Builds collections from templates written to a temporary folder and checks which screens they
 * load, in what order, and what they tell of it. Each test writes the JSON it needs, makes a
 * collection, then runs frames until a condition holds, since loading takes time. Two records are
 * compared with the expected order: a global list filled by an element inside a screen, and a
 * listener's list filled by router events. Files have to be written before the collection that
 * names them is made.
 */
#include "ui/framework/screen_collection.h"

#include <fstream>

#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/ui/label.h"
#include "foundation/events/event_router.h"
#include "platform/languages/language.h"
#include "tests/support/frames.h"

namespace gridlane {
namespace {

// Global because panels are created by a template, so a test has no object to hand a list to. The
// fixture's constructor empties it, otherwise one test would see the calls of the one before.
std::vector<std::string> s_heard;

// An element that notes each call it gets from its screen. Listing title in DESCRIBE lets a
// template fill it by naming a child, as "title": "Title" does below.
class Panel : public UIElement {
    DESCRIBE(Panel, UIElement, title)
public:
    Ref<Label> title;

    // Reads the label instead of noting just "init", so the test fails if the reference or the
    // text isn't in place by now.
    void OnInit(const Param&) override { s_heard.push_back("init " + title->Text()); }
    void OnRefreshContent(const Param& parameter) override { s_heard.push_back("refresh " + parameter.ToString()); }
    void OnWillTransitionIn() override { s_heard.push_back("will come"); }
    void OnHasTransitionedIn() override { s_heard.push_back("has come"); }
    void OnHasTransitionedOut() override { s_heard.push_back("has gone"); }

protected:
    void AwakeCallback() override { s_heard.push_back("awake"); }
    void OnEnableCallback() override { s_heard.push_back("enable"); }
    void OnDisableCallback() override { s_heard.push_back("disable"); }
};
DESCRIBED(Panel)

class ScreenCollectionTest : public testing::Test, protected TestFrame {
protected:
    // The folders have to exist before Write is called: an ofstream creates no directories and
    // would fail without a word.
    ScreenCollectionTest() {
        s_heard.clear();
        std::filesystem::create_directories(m_folder / "templates");
        std::filesystem::create_directories(m_folder / "assets");
        Assets::SetRoot(m_folder);
        for (const char* name : {"A", "B", "C", "D", "Unlisted", "FromTheStart"}) {
            Write(fmt::format("templates/{}.json", name), R"({"ScreenBase": {}})");
        }
    }
    // The root is set back before the folder goes, so that later tests don't look for assets in a
    // deleted place.
    ~ScreenCollectionTest() override {
        Assets::SetRoot("data");
        std::filesystem::remove_all(m_folder);
    }
    void Write(const std::string& file, std::string_view content) const { std::ofstream(m_folder / file) << content; }
    // Doubled braces stand for single ones in the format string, so fields of "m_screenNames":
    // ["A"] give {"ScreenCollection": {"m_screenNames": ["A"]}}. The collection has only begun to
    // load when this returns; callers run frames before they look for screens.
    Ref<ScreenCollection> Make(const std::string& name, std::string_view fields) const {
        Write("templates/" + name + ".json", fmt::format(R"({{"ScreenCollection": {{{}}}}})", fields));
        Assets::SetRoot(m_folder);
        return Assets::Get<ObjectTemplate>(name)->Instantiate().Find<ScreenCollection>();
    }
    // An empty entry becomes "-", which shows that a screen that couldn't be loaded keeps its
    // place in the list.
    static std::string StartScreensOf(const ScreenCollection& collection) {
        std::string names;
        for (const Ref<ScreenBase>& screen : collection.StartScreens()) {
            names += screen ? screen->Owner().Name() : "-";
        }
        return names;
    }

private:
    // The process id keeps test programs that run at the same time out of each other's folders.
    std::filesystem::path m_folder = std::filesystem::temp_directory_path() / fmt::format("screens{}", getpid());
};

/// Records the events of collections.
class Listener : public Object {
public:
    std::vector<std::string> told;

private:
    void OnLoaded(const Param& screen) { told.push_back(screen.As<ScreenBase>()->Owner().Name()); }
    // Asks the collection during the event itself: "too early" in the list means the event came
    // before the start screens counted as loaded.
    void OnStart(const Param& collection) {
        auto* loaded = collection.As<ScreenCollection>();
        told.push_back(loaded->StartScreensLoaded() ? "start" : "too early");
    }
    void OnAll() { told.push_back("all"); }

    EventRouter& m_router = EventRouter::Global();
    // Stands after m_router and told because members are initialised in the order of declaration
    // and these initialisers use the router.
    RouterSubscription m_subscriptions[3] = {
        m_router.Subscribe(this, {UIEventCode::Screen_Loaded}, &Listener::OnLoaded),
        m_router.Subscribe(this, {UIEventCode::Screen_StartScreensLoaded}, &Listener::OnStart),
        m_router.Subscribe(this, {UIEventCode::Screen_AllScreensLoaded}, &Listener::OnAll)};
};

// The first "disable" comes from loading, which leaves the screen inactive after "awake" and
// "init". "enable" follows only when the test activates it, and the last "disable" when the test
// deactivates it.
TEST_F(ScreenCollectionTest, AScreenHearsOfItsLifeInOrderAndFindsItsTextsReady) {
    Language::SwitchLanguage(LanguageCode::EN);
    Write("templates/Shop.json", R"({"ScreenBase": {}, "children": {"Panel": {
        "Panel": {"title": "Title"}, "children": {"Title": {"Label": {"text": "BUTTON_OK"}}}}}})");
    Ref<ScreenCollection> collection = Make("Screens", R"("m_screenNames": ["Shop"])");
    ASSERT_TRUE(RunFramesUntil([&] { return collection->HasScreen("Shop"); }));
    ScreenBase& shop = *collection->FindScreen("Shop");
    EXPECT_EQ(shop.Owner().Parent(), &collection->Owner());
    shop.SetActive(true);
    shop.BroadcastOnRefreshContent("offer");
    shop.BroadcastOnWillTransitionIn();
    EXPECT_TRUE(shop.IsTransitioning());
    shop.BroadcastOnHasTransitionedIn();
    shop.BroadcastOnHasTransitionedOut();
    shop.SetActive(false);
    EXPECT_THAT(s_heard, testing::ElementsAre("awake", "init " + Language::Get("BUTTON_OK"), "disable", "enable",
                                              "refresh offer", "will come", "has come", "has gone", "disable"));
    EXPECT_EQ(*shop.LastParameter().As<std::string>(), "offer");
}

// "Missing" has no template, so it tells of no loading and leaves a gap, "A-B". C stands behind
// the marker and arrives after "start".
TEST_F(ScreenCollectionTest, StartScreensAreThoseBeforeTheFirstMarker) {
    Listener listener;
    Ref<ScreenCollection> collection = Make("Screens", R"("m_screenNames": ["A", "Missing", "B", "LOAD MARKER", "C"])");
    ASSERT_TRUE(RunFramesUntil([&] { return collection->HasScreen("C"); }));
    std::ranges::sort(listener.told.begin(), listener.told.begin() + 2);  // the order of the first two doesn't matter
    EXPECT_THAT(listener.told, testing::ElementsAre("A", "B", "start", "C"));
    EXPECT_EQ(StartScreensOf(*collection), "A-B");

    Ref<ScreenCollection> boot = Make("Boot", R"("m_screenNames": ["D", "LOAD MARKER"])");
    ASSERT_TRUE(RunFramesUntil([&] { return boot->StartScreensLoaded(); }));
    // D moves over to the other collection and joins its start screens at the end. It has to
    // outlive the collection that loaded it, which is destroyed next.
    collection->AddScreens(*boot);
    boot->Owner().Destroy();
    RunFrames(1);
    EXPECT_EQ(StartScreensOf(*collection), "A-BD");
    EXPECT_TRUE(collection->FindScreen("D"));
}

// A and B are in both the startup and the early list but mustn't be start screens twice. The
// startup list decides their order, hence "AB" and not "BA". D is in the kill switch list and
// waits to be asked for.
TEST_F(ScreenCollectionTest, ListsAsAssetsSayWhatIsLoadedAtOnceAndWhatLater) {
    Listener listener;
    Write("assets/EarlyLoadScreenNames.json", R"({"type": "UIScreenNames", "m_screenNames": ["B", "C", "A"]})");
    Write("assets/KillSwitchScreenNames.json", R"({"type": "UIScreenNames", "m_screenNames": ["D"]})");
    Ref<ScreenCollection> collection = Make("Screens", R"("m_useScreenNamesAssets": true,
        "m_startupScreenNames": ["A", "B"], "m_earlyLoadScreenNames": "EarlyLoadScreenNames",
        "m_killSwitchScreenNames": "KillSwitchScreenNames")");
    ASSERT_TRUE(RunFramesUntil([&] { return std::ranges::count(listener.told, "start") == 1; }));
    EXPECT_EQ(StartScreensOf(*collection), "AB");
    // The listener noted "start" and not "too early", so this was true during the event. By now it
    // is false again, and the end of all loading has been told as well.
    EXPECT_FALSE(collection->StartScreensLoaded());
    EXPECT_EQ(std::ranges::count(listener.told, "all"), 1);
    // Gives D some frames in which it could arrive by mistake.
    RunFrames(5);
    EXPECT_FALSE(collection->HasScreen("D"));
    collection->LoadKillSwitchScreens();
    EXPECT_TRUE(RunFramesUntil([&] { return collection->HasScreen("D"); }));
}

TEST_F(ScreenCollectionTest, AScreenThatNoAssetNamesIsCreatedWhenItIsFirstAskedFor) {
    Write("assets/Names.json", R"({"type": "UIScreenNames", "m_screenNames": ["A"]})");
    Write("templates/NoScreen.json", R"({"Image": {}})");
    Ref<ScreenCollection> start = Make("Start", R"("m_screenNames": ["FromTheStart"])");
    Ref<ScreenCollection> collection =
        Make("Screens", R"("m_useScreenNamesAssets": true, "m_earlyLoadScreenNames": "Names")");
    ASSERT_TRUE(RunFramesUntil([&] { return start->HasScreen("FromTheStart"); }));
    // A template of this name exists, yet the collection doesn't create the screen. It gets it
    // only by taking over the screens of the other collection.
    EXPECT_FALSE(collection->FindOrCreateScreen("FromTheStart"));
    collection->AddScreens(*start);
    EXPECT_TRUE(collection->FindOrCreateScreen("FromTheStart"));
    EXPECT_FALSE(collection->FindScreen("Unlisted"));
    Ref<ScreenBase> created = collection->FindOrCreateScreen("Unlisted");
    EXPECT_TRUE(created);
    // Asking again returns the same screen instead of a second copy.
    EXPECT_EQ(collection->FindOrCreateScreen("Unlisted"), created);
    // The template loads but has no screen in it, so the answer is empty.
    EXPECT_FALSE(collection->FindOrCreateScreen("NoScreen"));
}

}  // namespace
}  // namespace gridlane
