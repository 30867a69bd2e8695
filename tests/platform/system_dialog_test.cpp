/*
 * Checks dialogs and web pages in a running game, by tapping their buttons or letting time pass.
 * Answers are gathered in one string, so it shows their order as well as questions that were never
 * answered.
 */
#include "platform/system_dialog.h"

#include "platform/phone.h"
#include "tests/support/journey_test.h"

namespace gridlane {
namespace {

class SystemDialogTest : public JourneyTest {
protected:
    void SetUp() override { ReachHome(); }

    std::string m_answers;

    void Show(const std::string& question, const std::string& no = "No",
              SystemDialog::Look look = SystemDialog::Look::Plain) {
        // The question is captured by value because the answer comes after Show has returned.
        SystemDialog::ShowSystemDialog(
            "Title", question, "Yes", no,
            [this, question](bool yes) { m_answers += question + (yes ? "yes " : "no "); }, look);
    }
};

TEST_F(SystemDialogTest, AsksOneQuestionAtATime) {
    Show("a?");
    // Asked while the first is still open, so it is dropped: no answer to it appears below.
    Show("b?");
    Tap("SystemDialog/Yes");
    Show("c?");
    Tap("SystemDialog/No");
    Show("d?");
    // Going back counts as a no.
    Back();
    Show("e?", "");
    SeeNo("SystemDialog/False");
    Tap("SystemDialog/Yes");
    EXPECT_EQ(m_answers, "a?yes c?no d?no e?yes ");
}

TEST_F(SystemDialogTest, AnswersItselfWhereNobodyLooks) {
    // After 1 s nothing is answered, after 2.5 s it is. A plain question gets a yes, a warning a
    // no.
    Phone::Current().secondsUntilDialogsAnswerThemselves = 2;
    Show("a?");
    Wait(1s);
    EXPECT_EQ(m_answers, "");
    Wait(1.5s);
    Show("lose all?", "No", SystemDialog::Look::Warning);
    Wait(2.5s);
    EXPECT_EQ(m_answers, "a?yes lose all?no ");
    // The phone's settings outlast the test, so 0 turns this off again.
    Phone::Current().secondsUntilDialogsAnswerThemselves = 0;
}

TEST_F(SystemDialogTest, ShowsAPackagedPageWithoutANetwork) {
    SystemDialog::ShowWebPage("https://example.org", "terms.html");
    Phone::Current().isConnected = false;
    // Only the file name of the packaged page counts: the path opened still ends in data/pages.
    SystemDialog::ShowWebPage("https://example.org", "../terms.html");
    Phone::Current().isConnected = true;
    EXPECT_THAT(GetDevice().OpenedAddresses(),
                testing::ElementsAre("https://example.org", testing::EndsWith("data/pages/terms.html")));
}

}  // namespace
}  // namespace gridlane
