/*
 * Opens popups through a screen manager, presses their buttons and checks the answers and the
 * closing. Open returns only after the popup has transitioned in, Click raises the button's event
 * without a touch, and Settle lets the closing run before IsPopupOpen is asked.
 */
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/home/popups/yes_no_popup.h"
#include "tests/ui/framework/screen_manager_fixture.h"

namespace gridlane {
namespace {

class PopupsTest : public ScreenManagerFixture {
protected:
    // Popups come from the data folder of the source tree, so the root has to be set before the
    // first Open.
    PopupsTest() { Assets::SetRoot(GRIDLANE_SOURCE_DIR "/data"); }

    SceneObject& Open(const char* popup, const Param& parameter = {}) {
        manager->OpenPopup(popup, parameter);
        // In the first frames there may be no top popup yet, so its presence is tested before its
        // transition.
        EXPECT_TRUE(RunFramesUntil([this] { return manager->TopPopup() && manager->TopPopup()->HasTransitionedIn(); }));
        return manager->TopPopup()->Owner();
    }
    static void Click(const SceneObject& popup, const char* button) {
        // Inactive objects are skipped, so only a button that is really on offer can be pressed.
        popup.FindDescendant(button, Inactive::Skip)->Find<Button>()->clicked.Raise();
    }
};

TEST_F(PopupsTest, AQuestionGivesOneAnswerAndCloses) {
    class Listener : public Object {
    public:
        std::string told;

    private:
        // Codes are appended in the order they arrive, each with a space after it, so comparing
        // the string checks the order too.
        void OnEvent(EnumValue code) { told += ToText(code) + " "; }
        RouterSubscription m_subscription = EventRouter::Global().Subscribe(
            this, {UIEventCode::Popup_Yes, UIEventCode::Popup_No, UIEventCode::Popup_Closed}, &Listener::OnEvent);
    };
    for (bool answer : {true, false}) {
        // A new listener for each answer starts with an empty record.
        Listener listener;
        SceneObject& popup = Open("YesNoPopup", "Sell this car?");
        EXPECT_EQ(popup.FindDescendant("Message", Inactive::Skip)->Find<Label>()->Text(), "Sell this car?");
        // The callback writes into the same string as the events. This proves that it comes first:
        // "answered", then Popup_Yes or Popup_No, then Popup_Closed.
        popup.Find<UIYesNoPopup>()->ClickedResult = [&](bool clicked) {
            listener.told += clicked == answer ? "answered " : "wrong ";
        };
        Click(popup, answer ? "Yes" : "No");
        Settle();
        EXPECT_EQ(listener.told, answer ? "answered UIEventCode.Popup_Yes UIEventCode.Popup_Closed "
                                        : "answered UIEventCode.Popup_No UIEventCode.Popup_Closed ");
        EXPECT_FALSE(manager->IsPopupOpen());
    }
}

TEST_F(PopupsTest, TermsAreLeftOnlyByAgreeing) {
    SceneObject& popup = Open("ToSPopup");
    // With the back key ignored, the popup is still open for the press on Agree.
    EXPECT_EQ(popup.Find<PopupBase>()->OnBackKey(), BackKeyAction::Ignore);
    Click(popup, "Agree");
    Settle();
    EXPECT_FALSE(manager->IsPopupOpen());
}

TEST_F(PopupsTest, TheWordOnPastMatchesIsClosedByItsButton) {
    Click(Open("EventMatchHistoryPopup"), "OK");
    Settle();
    EXPECT_FALSE(manager->IsPopupOpen());
}

}  // namespace
}  // namespace gridlane
