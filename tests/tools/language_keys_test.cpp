/*
 * Checks the tool that compares the language files with each other and with the keys named in the
 * sources. One test runs it on the real source tree, where it must find nothing. The other builds
 * a small project in the temporary folder, expects an exact list of problems, then lets the tool
 * sort the files and removes the project.
 */
#include "tools/language_keys/language_keys.h"

#include "engine/core/file.h"

namespace gridlane {
namespace {

TEST(LanguageKeys, AllTextsAreThere) {
    EXPECT_THAT(LanguageKeys(GRIDLANE_SOURCE_DIR).FindProblems(), testing::IsEmpty());
}

TEST(LanguageKeys, NamesWhatIsMissing) {
    namespace fs = std::filesystem;
    fs::path project = fs::path(testing::TempDir()) / "project";
    fs::create_directories(project / "data/languages/store");
    fs::create_directories(project / "store");
    File::Write(
        project / "data/languages/EN_Game.xml",
        "<entries>\n  <entry name=\"TIER_2\">{0} of {1}</entry>\n  <entry name=\"TIER_1\">One</entry>\n</entries>\n");
    File::Write(project / "data/languages/DE_Game.xml", "<entries>\n<entry name=\"TIER_2\">{0}</entry>\n</entries>\n");
    File::Write(project / "data/languages/store/EN_Game.xml",
                "<entries>\n<entry name=\"SHOP_BUY\">Buy</entry>\n<entry name=\"SHOP_SELL\">Sell</entry>\n<entry "
                "name=\"TIER_1\">Again</entry>\n</entries>\n");
    File::Write(project / "store/shop.cpp", R"(
        title = Localise("TIER_" + number);
        button = Localise("SHOP_BUY"); shader.Enable("ALPHA_BLEND");
        key = "TIER_3";)");

    // TIER_1 and TIER_2 aren't called unused, because "TIER_" + number may build them. SHOP_BUY is
    // missing in DE twice over: once compared with EN, once for the line that asks for it.
    EXPECT_THAT(
        LanguageKeys(project).FindProblems(),
        testing::UnorderedElementsAre(
            "EN has TIER_1 twice (data/languages/store/EN_Game.xml)", "DE lacks SHOP_BUY", "DE lacks SHOP_SELL",
            "Nothing asks for SHOP_SELL", "EN lacks TIER_3 (store/shop.cpp:4)", "DE lacks SHOP_BUY (store/shop.cpp:3)",
            "DE lacks TIER_3 (store/shop.cpp:4)", "DE lacks TIER_1", "DE fills other values into TIER_2 than EN"));
    LanguageKeys(project).Sort();
    // TIER_2 was written first, so this order shows that Sort rewrote the file.
    EXPECT_THAT(File::Read(project / "data/languages/EN_Game.xml").value(),
                testing::MatchesRegex("<entries>\n.*TIER_1.*\n.*TIER_2.*\n</entries>\n"));
    fs::remove_all(project);
}

}  // namespace
}  // namespace gridlane
