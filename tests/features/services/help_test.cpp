/*
 * Tests the help pages, the conversation with the help desk and the push messages that feed it.
 * Most tests go through the screens as a player would and then read the ticket file that the
 * conversation leaves in the data folder, so what is shown and what is kept are both checked. Push
 * messages are played by files dropped into a folder. Several tests change the player, the region
 * or the language first, since these decide whose letters are found and what is offered.
 */
#include "contracts/game/game.h"
#include "engine/core/file.h"
#include "features/accounts/new_player.h"
#include "network/corvex_backend.h"
#include "platform/data_folder.h"
#include "platform/services/corvex_notifications.h"
#include "platform/services/corvex_support.h"
#include "tests/support/journey_test.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

using testing::ElementsAre;

class HelpTest : public JourneyTest {
protected:
    static Json Ticket() {
        // The folder bears the current user's id, so after a change of player this reads another
        // ticket. A ticket that doesn't exist makes value() throw and fails the test.
        return ParseJson(
            File::Read(DataFolder::Path() / "support" / CorvexBackend::Get()->UserId() / "ticket.json").value());
    }
    static void Push(const std::string& name, const std::string& text) {
        File::Write(DataFolder::Path() / "push" / name, text);
    }
};

TEST_F(HelpTest, APlayerReadsAnAnswerAndWrites) {
    // Stands as the owner of the listener below, which adds a fact and a tag for the ticket to
    // carry.
    Object ledger;
    CorvexSupport::UpdateMetadata.Add(&ledger, [](SupportMetadata& support) {
        support.facts["Laps"] = 4.5;
        support.tags.emplace_back("regular");
    });
    ReachHome();
    Tap("Options");
    Tap("Help and support");
    Tap("Your cars");
    TakePictureInAllShapes("help_list");
    Tap("Where has my new car gone?");
    See("HELP_ANSWER_NEW_CARS");
    TakePicture("help_answer");
    Back();
    See("What is fusing?");

    Tap("Write to us");
    EXPECT_FALSE(CanTap("Send"));
    for (const char* letter : {"Hello!", "It's me again."}) {
        Input::Push({.kind = InputKind::Text, .text = letter});  // without a touch on the field
        PressKey(Key::Enter);
        See("HELP_MESSAGE_STORED");
        See(letter);
    }
    // Long enough to wrap and with a piece of markup in it, which the picture of the conversation
    // has to cope with. It is the third letter, after the two sent from the loop.
    Type("Field",
         "My car was sold while I slept. Can I have it back? It was a red one with <b> on the door, my favourite.");
    See("HELP_MESSAGE_STORED");
    Json ticket = Ticket();
    EXPECT_EQ(ticket["user"]["userId"], CorvexBackend::Get()->UserId());
    EXPECT_EQ(ticket["metadata"]["Laps"], 4.5);
    EXPECT_THAT(ticket["tags"].get<std::vector<std::string>>(), testing::Contains("regular"));
    EXPECT_EQ(ticket["messages"].size(), 3);
    TakePicture("help_conversation");
    Back();
    SeeNo("HelpDeskPage");
    See("OptionsScreen");
}

TEST_F(HelpTest, LettersAreReadOnlyByWhoWroteThem) {
    auto write = [this](const std::string& text) {
        ReachHome();
        CorvexSupport::Get()->ShowConversation();
        Type("Field", text);
        See("HELP_MESSAGE_STORED");
        Back();
    };
    write("I am the first.");
    std::filesystem::path first = DataFolder::Path() / "support" / CorvexBackend::Get()->UserId() / "ticket.json";
    File::Write(first, "{ damaged");
    // The ".good" copy has to go too, or the conversation could be restored from it. With both
    // lost, a new ticket starts at one message and the unreadable text is kept aside as
    // ".damaged".
    std::filesystem::remove(first.string() + ".good");
    ExpectError("ticket.json");
    write("I am still here.");
    EXPECT_EQ(Ticket()["messages"].size(), 1);
    EXPECT_EQ(File::Read(first.string() + ".damaged"), "{ damaged");
    // Lies beside the players' folders rather than in one, so deleting the first player must leave
    // it alone.
    std::filesystem::path own = DataFolder::Path() / "support" / "Invoices.txt";
    File::Write(own, "The player's, not the game's");

    Game::Find<NewPlayer>()->Begin();
    Game::ScreenManager()->ShowScreen("BootSplashScreen");
    // The path was worked out while the first player was current; asking for the user id now could
    // lead to another folder.
    EXPECT_FALSE(std::filesystem::exists(first.parent_path()));
    EXPECT_TRUE(std::filesystem::exists(own));
    write("I am the second.");
    EXPECT_EQ(Ticket()["messages"].size(), 1);
}

TEST_F(HelpTest, ALetterFromAFailedStartJoinsTheConversation) {
    ExpectError("Received status code: 400");
    size_t letters = 0;
    // The letter is written before the login has succeeded, and in the first round before a player
    // exists at all. It must still end up in that player's ticket: the count goes 1, 2, 3, on the
    // failed start's page and then in the file.
    for (const char* step : {"register", "login_v2", "login_v2"}) {  // before there is a player, and after that
        Disturb(fmt::format(R"({{"path": "api/game/{}", "status": 400}})", step));
        Start();
        Tap("Help and support");
        Tap("Write to us");
        Type("Field", "I can't get in.");
        See("HELP_MESSAGE_STORED");
        EXPECT_EQ(ReadAll("I can't get in.").size(), ++letters);
        Tap("Close");
        ReachHome();
        EXPECT_EQ(Ticket()["messages"].size(), letters);
        Quit();
    }
}

TEST_F(HelpTest, EveryAnswerFitsAndWhatIsUnknownShowsTheList) {
    SetLanguage("DE");
    ReachHome();
    // An unknown question must lead to the list, which the first See in the loop confirms.
    CorvexSupport::Get()->ShowFAQQuestion("no_such_question");
    int answers = 0;
    for (int section = 1; section <= 4; ++section) {
        See("Questions");
        Tap(fmt::format("Tabs/HelpTab#{}", section));
        // The questions are counted anew for each tab and opened from the last to the first: with
        // four of them, #4 down to #1. Going back has to return to the same tab for the next tap
        // to hit.
        for (size_t question = ReadAll("HelpQuestion").size(); question > 0; --question, ++answers) {
            Tap(fmt::format("HelpQuestion#{}", question));
            Tap("HELP_BACK");
        }
    }
    EXPECT_EQ(answers, 15);
}

TEST_F(HelpTest, ChildrenAreOfferedNoConversation) {
    SetRegion("en_GB");
    Expect("AgeGate");
    Start();
    Tap("AgeGate/Group0");
    ReachHome();
    // Asks for the conversation directly, past any hidden button, and must still get the list of
    // questions.
    CorvexSupport::Get()->ShowPrefilledConversation("Hello");
    See("How does a match work?");
    SeeNo("Write to us");
}

TEST_F(HelpTest, OnlyPushMessagesOfTheHelpDeskJoinTheConversation) {
    ReachHome();
    CorvexNotifications::Get()->RequestAuthorization();
    Tap("Allow");
    Wait(3s);
    EXPECT_NE(CorvexSupport::Get()->FCMPushNotificationToken(), "");
    // The origin differs from the accepted one only by its capital letter, and the second file
    // isn't valid JSON. Neither may show a notification, nor keep the third from arriving.
    Push("1.json", R"({"data": {"origin": "Helpshift", "alert": "Not ours"}})");
    Push("2.json", "{ no message");
    Push("3.json", R"({"data": {"origin": "helpshift", "alert": "We have found your car."}})");
    Wait(10s);
    EXPECT_THAT(GetDevice().TakeNotifications(), ElementsAre(testing::EndsWith(": We have found your car.")));

    CorvexSupport::Get()->ShowPrefilledConversation("Thank you!", {"found"});
    See("We have found your car.");
    Tap("Send");
    // The help desk's answer counts as a message of the ticket, so the player's thanks make two.
    EXPECT_EQ(Ticket()["messages"].size(), 2);
    EXPECT_EQ(Ticket()["tags"].back(), "found");
}

}  // namespace
}  // namespace gridlane
