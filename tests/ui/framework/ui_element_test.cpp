/*
 * Exercises what a UIElement does for the elements and labels below it: broadcasts of refreshes,
 * logical switching on and off, event subscriptions and the translation of texts. A recording
 * element logs its calls in a static list shared by all its instances, which gives one order
 * across the hierarchy, and counts frames and events per instance. The fixture puts one such
 * element on a root object, and the tests hang further objects below it.
 */
#include "ui/framework/ui_element.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/program/test_frame.h"
#include "foundation/events/event_router.h"
#include "platform/languages/language.h"
#include "ui/framework/ui_localised_text.h"

namespace gridlane {
namespace {

/// An element that records the events that it gets.
class Chatter : public UIElement {
    DESCRIBE(Chatter, UIElement)
public:
    using UIElement::m_eventSubscriptions;
    using UIElement::m_useUILocalisedTexts;
    static inline std::vector<std::string> heard;
    int frames = 0;
    int lateFrames = 0;
    int events = 0;
    int keptEvents = 0;

    void OnRefreshContent(const Param& parameter) override { heard.push_back(Owner().Name() + parameter.ToString()); }
    void OnEvent() { ++events; }
    void OnKeptEvent() { ++keptEvents; }

protected:
    void AwakeCallback() override { heard.push_back(Owner().Name() + " awake"); }
    void UpdateCallback() override { ++frames; }
    void LateUpdateCallback() override { ++lateFrames; }
};
DESCRIBED(Chatter)

class UIElementTest : public testing::Test, protected TestFrame {
protected:
    // The list outlives each test. The members are initialised before this body runs, so it also
    // drops what the fixture's own element has logged while being added.
    UIElementTest() { Chatter::heard.clear(); }
    SceneObject& root = SceneObject::Create("root");
    Chatter& element = root.AddComponent<Chatter>();
};

TEST_F(UIElementTest, BroadcastsReachInactiveElementsInTheOrderOfTheHierarchy) {
    SceneObject& first = SceneObject::Create("first", &root);
    SceneObject::CreateInactive("hidden", &first).AddComponent<Chatter>();
    SceneObject::Create("second", &root).AddComponent<Chatter>();
    // First gets its element last, after hidden and second, so the expected order can only come
    // from the hierarchy and not from the order of creation.
    first.AddComponent<Chatter>();
    Chatter::heard.clear();
    element.BroadcastOnRefreshContent(5);
    EXPECT_THAT(Chatter::heard, testing::ElementsAre("root5", "first5", "hidden5", "second5"));
}

TEST_F(UIElementTest, RestsWhileItIsLogicallyDisabled) {
    Chatter& below = SceneObject::Create("below", &root).AddComponent<Chatter>();
    RunFrames(2);
    element.BroadCastOnDisable();
    RunFrames(3);
    // Two frames gave 2 updates and 2 late updates; the three frames after the disabling add none.
    EXPECT_EQ(below.frames + below.lateFrames, 4);
    // Switching the component itself off and on must not lift the logical disabling: frames stays
    // at 2 until the broadcast below, after which one frame makes it 3 + 3 = 6.
    below.SetEnabled(false);
    below.SetEnabled(true);
    RunFrames(1);
    EXPECT_EQ(below.frames, 2);
    element.BroadcastOnEnable();
    RunFrames(1);
    EXPECT_EQ(below.frames + below.lateFrames, 6);
}

TEST_F(UIElementTest, OnlySubscriptionsToKeepOutliveTheTransitionOut) {
    EventRouter& router = EventRouter::Global();
    element.m_eventSubscriptions.Listen(&element, {UIEventCode::LoadingScreen_Show}, &Chatter::OnEvent);
    element.m_eventSubscriptions.Listen(&element, {UIEventCode::LoadingScreen_Show}, &Chatter::OnKeptEvent);
    // The mark goes on the subscription added last, that of OnKeptEvent. It hears both events, the
    // other one only the event before the transition.
    element.m_eventSubscriptions.back().SetKeep(true);
    router.RouteEvent(UIEventCode::LoadingScreen_Show);
    element.BroadcastOnWillTransitionOut();
    router.RouteEvent(UIEventCode::LoadingScreen_Show);
    EXPECT_EQ(element.events, 1);
    EXPECT_EQ(element.keptEvents, 2);
}

TEST_F(UIElementTest, LocalisesKeysOnce) {
    Language::SwitchLanguage(LanguageCode::EN);
    Label& label = SceneObject::Create("text", &root).AddComponent<Label>();
    // None of these is taken for a key: an empty text, one that starts with a tilde, and numbers,
    // even with a sign and blanks around them.
    for (const char* text : {"", "~BUTTON_OK", "42", " -7 "}) {
        label.SetText(text);
        element.LocaliseTextComponents();
        EXPECT_EQ(label.Text(), text);
    }
    label.SetText("POPUP_QUIT_GAME_CONFIRMATION");
    element.LocaliseTextComponents();
    std::string words = label.Text();
    EXPECT_NE(words, "POPUP_QUIT_GAME_CONFIRMATION");

    // The label shows translated words now. It still knows their key, also in a copy, and so follows the language.
    Language::SwitchLanguage(LanguageCode::DE);
    // The copy is made while the label still shows English words, so it can reach the German ones
    // only if the key is copied too. The loop below finds both labels.
    label.Owner().Clone(&root);
    element.LocaliseTextComponents();
    for (const Ref<Label>& text : root.FindAllBelow<Label>(Inactive::Include)) {
        EXPECT_EQ(text->Text(), Language::Get("POPUP_QUIT_GAME_CONFIRMATION"));
        EXPECT_NE(text->Text(), words);
    }
    // The language is global and would leak into later tests. A failed EXPECT does not leave the
    // test, so this line is still reached.
    Language::SwitchLanguage(LanguageCode::EN);
}

TEST_F(UIElementTest, LeavesUnmarkedTextsAloneWhenItsTextsAreMarked) {
    element.m_useUILocalisedTexts = true;
    Label& plain = SceneObject::Create("plain", &root).AddComponent<Label>();
    // A UILocalisedText is itself a Label, so only its type sets it apart from the plain one with
    // the same key.
    Label& marked = SceneObject::Create("marked", &root).AddComponent<UILocalisedText>();
    plain.SetText("POPUP_QUIT_GAME_CONFIRMATION");
    marked.SetText("POPUP_QUIT_GAME_CONFIRMATION");
    element.LocaliseTextComponents();
    EXPECT_EQ(plain.Text(), "POPUP_QUIT_GAME_CONFIRMATION");
    EXPECT_EQ(marked.Text(), Language::Get("POPUP_QUIT_GAME_CONFIRMATION"));
}

}  // namespace
}  // namespace gridlane
