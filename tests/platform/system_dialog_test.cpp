#include "platform/system_dialog.h"

#include "engine/program/desktop.h"
#include "engine/program/input.h"
#include "engine/program/test_frame.h"
#include "platform/phone.h"

namespace gridlane {
namespace {

class SystemDialogTest : public testing::Test, protected TestFrame {
protected:
    std::string m_answers;

    void Show(const std::string& question, const std::string& no = "No") {
        SystemDialog::ShowSystemDialog("Title", question, "Yes", no,
                                       [this, question](bool yes) { m_answers += question + (yes ? "yes " : "no "); });
        RunFrames(1);
    }
    /// Where a person would touch the button.
    static void Touch(std::string_view button) {
        Ref<SceneObject> object = Scene::FindObject(button, Inactive::Skip);
        ASSERT_TRUE(object) << button;
        std::array<glm::vec3, 4> corners = object->GetRect()->WorldCorners();
        glm::vec2 middle((corners[0] + corners[2]) * 0.5f);
        for (InputKind kind : {InputKind::PointerDown, InputKind::PointerUp}) {
            Input::Push({.kind = kind, .position = middle});
            RunFrames(1);
        }
    }
};

TEST_F(SystemDialogTest, AsksOneQuestionAtATime) {
    Show("a?");
    Show("b?");
    Touch("True");
    Show("c?");
    Touch("False");
    Show("d?");
    Input::Push({.kind = InputKind::KeyDown, .key = Key::Escape});
    RunFrames(1);
    Show("e?", "");
    EXPECT_FALSE(Scene::FindObject("False", Inactive::Skip));
    Touch("True");
    EXPECT_EQ(m_answers, "a?yes c?no d?no e?yes ");
}

TEST_F(SystemDialogTest, AnswersItselfWhereNobodyLooks) {
    Phone::Current().secondsUntilDialogsAnswerThemselves = 2;
    Show("a?");
    RunSeconds(1);
    EXPECT_EQ(m_answers, "");
    RunSeconds(1.5);
    EXPECT_EQ(m_answers, "a?yes ");
    Phone::Current().secondsUntilDialogsAnswerThemselves = 0;
}

TEST_F(SystemDialogTest, ShowsAPackagedPageWithoutANetwork) {
    std::vector<std::string> opened;
    Desktop::SetOpener([&](const std::string& address) {
        opened.push_back(address);
        return true;
    });
    SystemDialog::ShowWebPage("https://example.org", "help.html");
    Phone::Current().isConnected = false;
    SystemDialog::ShowWebPage("https://example.org", "../help.html");
    Phone::Current().isConnected = true;
    Desktop::SetOpener(nullptr);
    EXPECT_THAT(opened, testing::ElementsAre("https://example.org", testing::EndsWith("data/pages/help.html")));
}

}  // namespace
}  // namespace gridlane
