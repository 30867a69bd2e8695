/*
 * Checks how the launch arguments are read, above all that the word behind -language is taken as
 * its code and not as an argument. Arguments, language and settings live in shared objects, so
 * each row builds on the one before.
 */
#include "game/launch_arguments.h"

#include "platform/corvex_player_prefs.h"
#include "platform/languages/language.h"
#include "platform/phone.h"

namespace gridlane {
namespace {

struct DeletedSaveGames : ISaveGameDeletionService {
    void DeleteSaveGame(bool shouldQuitGame) override {
        ++count;
        EXPECT_FALSE(shouldQuitGame);
    }
    int count = 0;
};

TEST(LaunchArgumentsTest, TheLanguagesCodeIsNoArgumentOfItsOwn) {
    DeletedSaveGames saveGame;
    // The counts add up. In the second row -reset stands in the place of the code: DE stays and
    // nothing is deleted. In the third the last -language has no code, and EN stays.
    for (auto [arguments, language, deleted] : {std::tuple("gridlane -language DE -reset", LanguageCode::DE, 1),
                                                {"gridlane -language -reset", LanguageCode::DE, 1},
                                                {"gridlane -language EN -language", LanguageCode::EN, 1},
                                                {"gridlane -reset", LanguageCode::EN, 2}}) {
        Phone::Current().launchArguments = arguments;
        LaunchArguments::Process(saveGame);
        EXPECT_EQ(Language::CurrentLanguage(), language) << arguments;
        EXPECT_EQ(saveGame.count, deleted) << arguments;
    }
    EXPECT_EQ(CorvexPlayerPrefs::GetInt("SocialEnabled", 0), -1);
    // Other tests read the same phone.
    Phone::Current().launchArguments = "";
}

}  // namespace
}  // namespace gridlane
