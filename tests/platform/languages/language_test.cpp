/*
 * Checks how a language is chosen, how its texts and assets are found, and what happens when its
 * files are damaged or incomplete. Each test gets a fresh folder with two sheets for five
 * languages; the fixture sets ICU's default locale and then points Language at that folder. Tests
 * change files and call Start again, or rely on the sheets being read only at the first lookup.
 * Language and Localisation are reached through static calls, so their state outlasts a test, and
 * the teardown points them back to the ordinary data folder.
 */
#include "platform/languages/language.h"

#include <unicode/locid.h>
#include <unistd.h>

#include "engine/core/file.h"
#include "engine/program/test_frame.h"
#include "engine/view/renderer.h"
#include "platform/languages/corvex_core_localisation_system.h"
#include "platform/languages/localisation.h"
#include "platform/languages/localized_asset.h"
#include "tests/support/heard_log.h"

namespace gridlane {
namespace {

namespace fs = std::filesystem;

/// Records the language when it changes.
class Listener : public Component {
    DESCRIBE(Listener, Component, ChangedLanguage)
public:
    // N until a message arrives, so an expected DE proves that the switch was announced.
    LanguageCode heard = LanguageCode::N;
    void ChangedLanguage(LanguageCode code) { heard = code; }
};
DESCRIBED(Listener)

class LanguageTest : public testing::Test, protected TestFrame {
protected:
    // The process id keeps test processes that run side by side out of each other's folder. Tests
    // within one process share the path, which is why TearDown removes it.
    fs::path m_folder = fs::path(testing::TempDir()) / fmt::format("languages-{}", ::getpid());

    void SetUp() override {
        fs::create_directories(m_folder / "Assets/EN");
        // Main comes first, and a lookup without a sheet finds its texts there. NL is disabled
        // although its files are written below, and of the group ES_MX and ES_419 only ES-419 has
        // files.
        File::Write(m_folder / "LocalizationSettings.json",
                    R"({"sheetTitles": ["Main", "More"], "m_disabledLanguages": ["NL"],
                        "m_languageGroupings": [{"m_sLanguages": ["ES_MX", "ES_419"]}]})");
        // The text of HELLO is the name of its language, so a looked-up text tells which file it
        // came from.
        for (const char* language : {"EN", "DE", "NL", "ES-419", "ZH-TW"}) {
            Write(language, fmt::format("<entry name='HELLO'>{}</entry><entry name='EMPTY'/>", language));
        }
        Start("en_GB");
    }
    void TearDown() override {
        fs::remove_all(m_folder);
        Language::UseFolder("data/languages");
    }
    void Write(std::string_view language, std::string_view entries) {
        for (const char* sheet : {"Main", "More"}) {
            File::Write(m_folder / fmt::format("{}_{}.xml", language, sheet),
                        fmt::format("<entries>{}</entries>", entries));
        }
    }
    void Start(const char* deviceLanguage) {
        UErrorCode error = U_ZERO_ERROR;
        // The default locale plays the device's language. It has to be set before UseFolder, since
        // the choice made for the folder depends on it.
        icu::Locale::setDefault(icu::Locale(deviceLanguage), error);
        Language::UseFolder(m_folder);
    }
};

TEST_F(LanguageTest, StartsWithTheDevicesLanguage) {
    // de_AT finds DE without its region. fr_FR has no files and nl is disabled, so both end with
    // EN. es_ES reaches ES_419 although the group in the settings doesn't name it.
    for (auto [device, chosen] : {std::pair("de_AT", LanguageCode::DE), std::pair("fr_FR", LanguageCode::EN),
                                  std::pair("nl", LanguageCode::EN), std::pair("es_MX", LanguageCode::ES_419),
                                  std::pair("es_ES", LanguageCode::ES_419), std::pair("zh_TW", LanguageCode::ZH_TW)}) {
        Start(device);
        EXPECT_EQ(Language::CurrentLanguage(), chosen) << device;
    }
    // The script alone is enough to find ZH_TW, without a region. With nothing to go by the answer
    // is N rather than English.
    EXPECT_EQ(Localisation::GetBestAvailableLanguageCode("zh", "", "Hant"), LanguageCode::ZH_TW);
    EXPECT_EQ(Localisation::GetBestAvailableLanguageCode("", "", ""), LanguageCode::N);
}

TEST_F(LanguageTest, JoinsTheFilesOfTheFeatures) {
    fs::create_directories(m_folder / "garage");
    // This second EN_Main.xml adds LIFT to the sheet Main. Its HELLO is already taken by the file
    // in the folder above, so the first text stays and the clash is logged.
    File::Write(m_folder / "garage/EN_Main.xml",
                "<entries><entry name='LIFT'>Lift</entry><entry name='HELLO'>Again</entry></entries>");
    HeardLog log;
    Start("en");
    EXPECT_EQ(Localisation::Localise("LIFT"), "Lift");
    EXPECT_EQ(Localisation::Localise("HELLO"), "EN");
    EXPECT_THAT(log.Lines(), testing::Contains(testing::HasSubstr("has the key HELLO already")));
}

TEST_F(LanguageTest, FindsTextsByKeyAndSheet) {
    // Replaces the sheet More by one without EMPTY, which leaves that key in Main only, as the
    // last expectation needs.
    File::Write(m_folder / "EN_More.xml", "<entries><entry name='HELLO'>More</entry></entries>");
    Start("en");
    EXPECT_EQ(Localisation::Localise("HELLO"), "EN");
    EXPECT_EQ(Localisation::Localise("HELLO", "More"), "More");
    // An unknown sheet or key gives the key itself. An entry without text gives an empty text
    // instead, so only LocaliseKeyExists can tell whether a key that comes back is missing.
    EXPECT_EQ(Localisation::Localise("HELLO", "Missing"), "HELLO");
    EXPECT_EQ(Localisation::Localise("MISSING"), "MISSING");
    EXPECT_EQ(Localisation::Localise("EMPTY"), "");
    EXPECT_TRUE(Localisation::LocaliseKeyExists("EMPTY"));
    EXPECT_FALSE(Localisation::LocaliseKeyExists("EMPTY", "More"));
}

TEST_F(LanguageTest, CleansTextsUp) {
    // Written after SetUp has called Start, with no further Start, so the test passes only if the
    // sheets are read after this point. In the raw string \n is a backslash and an n, which the
    // lookup turns into a line break.
    Write("EN", R"(<entry name="A">  one\ntwo </entry><entry name="B">&amp;quot;&amp;amp;lt;</entry>
                   <entry name="C">first</entry><entry name="C">&lt;color=#FF0000&gt;last</entry>)");
    EXPECT_EQ(Localisation::Localise("A"), "one\ntwo");
    // Entities are resolved twice: the XML parser makes &quot;&amp;lt; of the entry, and a second
    // pass makes a quote and &lt; of that. A third pass would wrongly give a bare angle bracket.
    EXPECT_EQ(Localisation::Localise("B"), "\"&lt;");
    // Within one file the last entry of a key wins, unlike between files, where the first does.
    EXPECT_EQ(Localisation::Localise("C"), "<color=#FF0000>last");
}

TEST_F(LanguageTest, SwitchesWholeLanguagesOnly) {
    auto& listener = SceneObject::Create("Listener").AddComponent<Listener>();
    EXPECT_TRUE(Language::SwitchLanguage("de"));
    EXPECT_EQ(listener.heard, LanguageCode::DE);
    EXPECT_EQ(Localisation::Localise("HELLO"), "DE");

    // NL is now cut off in the middle, besides being disabled. ES-419 then loses a sheet, and
    // ZH-TW gets a sheet with the wrong root element.
    File::Write(m_folder / "NL_More.xml", "<entries><entry name='HELLO'>half");
    fs::remove(m_folder / "ES-419_More.xml");
    File::Write(m_folder / "ZH-TW_More.xml", "<texts/>");
    for (const char* damaged : {"nl", "es-419", "zh-tw", "fr", "nonsense"}) {
        EXPECT_FALSE(Language::SwitchLanguage(damaged));
        EXPECT_EQ(Language::CurrentLanguage(), LanguageCode::DE);
        // Looks into More because that is the sheet that was spoilt: a switch that replaced the
        // sheets one by one would show here.
        EXPECT_EQ(Localisation::Localise("HELLO", "More"), "DE");
    }
    EXPECT_EQ(listener.heard, LanguageCode::DE);

    // With this file gone, DE is the only enabled language whose two sheets are both intact.
    fs::remove(m_folder / "EN_Main.xml");
    Start("en");
    EXPECT_EQ(Localisation::Localise("HELLO"), "DE");  // the first language with all its files
}

TEST_F(LanguageTest, FillsPatterns) {
    Write("EN", "<entry name='STAGE'>Stage {0} of {1:D2}</entry>");
    // D2 pads to two digits, so 3 becomes 03. With an argument too few, the pattern comes back as
    // it stands instead of a half-filled text.
    EXPECT_EQ(Localisation::LocaliseFormat("STAGE", 1, 3), "Stage 1 of 03");
    EXPECT_EQ(Localisation::LocaliseFormat("STAGE", 1), "Stage {0} of {1:D2}");
    EXPECT_EQ(CorvexCoreLocalisationSystem().LocaliseFormat("STAGE", {"one", 2}), "Stage one of 02");
}

TEST_F(LanguageTest, TakesEnglishAssetsWhereItHasNone) {
    // An empty file will do, as only its path is compared.
    File::Write(m_folder / "Assets/EN/Sign.png", "");
    Language::SwitchLanguage(LanguageCode::DE);
    // GetAsset looks in the current language alone, while LocaliseAsset goes on to English.
    EXPECT_EQ(Language::GetAsset("Sign"), std::nullopt);
    EXPECT_EQ(Localisation::LocaliseAsset("Sign"), m_folder / "Assets/EN/Sign.png");
    // From Assets/EN this path would lead to the file that exists, so it is the form of the name
    // that is refused.
    EXPECT_EQ(Localisation::LocaliseAsset("../EN/Sign"), std::nullopt);
}

TEST_F(LanguageTest, ShowsPicturesInTheNewLanguage) {
    fs::create_directories(m_folder / "Assets/DE");
    File::Write(m_folder / "Assets/DE/Sign.png", Picture({3, 2}).ToPng());
    auto sign = std::make_shared<Texture>(Picture({1, 1}));
    // The texture and the object both bear the name of the picture file, and the test sets up no
    // other link to it.
    sign->name = "Sign";
    auto material = std::make_shared<Material>();
    material->Set("_MainTex", sign);
    // Stays inactive until the renderer has its material, so that LocalizedAsset finds everything
    // in place when it wakes.
    SceneObject& object = SceneObject::CreateInactive("Sign");
    object.AddComponent<MeshRenderer>().material = material;
    object.AddComponent<LocalizedAsset>();
    object.SetActive(true);
    // English has no Sign.png in this test, so the original texture stays until the switch. The
    // sizes, 1 by 1 and 3 by 2, tell the two apart.
    EXPECT_EQ(material->Get<std::shared_ptr<Texture>>("_MainTex"), sign);

    Language::SwitchLanguage(LanguageCode::DE);
    EXPECT_EQ(material->Get<std::shared_ptr<Texture>>("_MainTex")->Size(), glm::ivec2(3, 2));
}

TEST(LanguageCode, HasItsKnownNumbers) {
    EXPECT_EQ(static_cast<int>(LanguageCode::EN), 25);
    EXPECT_EQ(static_cast<int>(LanguageCode::ZH_TW), 147);
    EXPECT_EQ(LanguageNameToCode(SystemLanguage::Vietnamese), LanguageCode::VI);
    EXPECT_EQ(LanguageNameToCode(SystemLanguage::ChineseSimplified), LanguageCode::N);
    // Underscore and hyphen count as the same, and a shorter name doesn't match as a mere
    // beginning. ES_41x equals ES_419, so a difference in the sixth character isn't seen.
    for (auto [a, b, same] : {std::tuple("ES_MX", "ES-MX", true), std::tuple("ES", "ES_MX", false),
                              std::tuple("ES_419", "ES_41x", true), std::tuple("EN", "EN", true)}) {
        EXPECT_EQ(Localisation::LanguageStringCompare(a, b), same) << a;
    }
}

}  // namespace
}  // namespace gridlane
