/*
 * Checks the three layers that read and compare text. Parse gives a value only if the whole text
 * is one, apart from spaces around it, and otherwise nothing. TypeConverterUtils gives a default
 * or zeros instead, and the comparisons ignore case beyond ASCII too.
 */
#include "foundation/text/parse.h"

#include "foundation/text/compare.h"
#include "foundation/text/type_converter_utils.h"

namespace gridlane {
namespace {

TEST(Parse, TakesWholeValuesOnly) {
    EXPECT_EQ(Parse<int>(" -12 "), -12);
    EXPECT_EQ(Parse<int>("+7"), 7);
    EXPECT_EQ(Parse<int64_t>("9000000000"), 9'000'000'000);
    EXPECT_EQ(Parse<float>("1,234.5"), 1234.5f);
    EXPECT_EQ(Parse<double>("-1e3"), -1000);
    EXPECT_EQ(Parse<bool>(" TRUE"), true);
    EXPECT_EQ(Parse<bool>("False"), false);
    GUID guid = GUID::Generate();
    EXPECT_EQ(Parse<GUID>(guid.ToString() + " "), guid);
    // Each of these has to fail for all four types, so texts that only some refuse, such as 1.5,
    // are checked on their own below.
    for (std::string_view text : {"", " ", "x", "5x", "5 5", "+-5", "--5", "1e999", "yes"}) {
        EXPECT_EQ(Parse<int>(text), std::nullopt) << text;
        EXPECT_EQ(Parse<float>(text), std::nullopt) << text;
        EXPECT_EQ(Parse<bool>(text), std::nullopt) << text;
        EXPECT_EQ(Parse<GUID>(text), std::nullopt) << text;
    }
    // Too large for 32 bits; it must be refused and not wrapped around.
    EXPECT_EQ(Parse<int>("9000000000"), std::nullopt);
    EXPECT_EQ(Parse<int>("1.5"), std::nullopt);
}

TEST(TypeConverterUtils, FallBackToDefaults) {
    using Convert = TypeConverterUtils;
    EXPECT_EQ(Convert::StringToInt("12", 3), 12);
    EXPECT_EQ(Convert::StringToInt("1.2", 3), 3);
    // The default is a percentage as well: 50 comes back as 0.5.
    EXPECT_EQ(Convert::StringPercentToFloatFraction("25", 50), 0.25f);
    EXPECT_EQ(Convert::StringPercentToFloatFraction("much", 50), 0.5f);
    EXPECT_TRUE(Convert::StringToBool("maybe", true));
    // One unreadable part becomes 0, but a wrong number of parts makes the whole vector 0.
    EXPECT_EQ(Convert::StringToVector3("1,x,3"), glm::vec3(1, 0, 3));
    EXPECT_EQ(Convert::StringToVector3("1,2"), glm::vec3(0));
    EXPECT_EQ(Convert::StringToVector2("1.5, -2"), glm::vec2(1.5, -2));
    // Only the first occurrence goes.
    EXPECT_EQ(Convert::RemoveSubstring("abcabc", "bc"), "aabc");
    EXPECT_EQ(Convert::RemoveSubstring("abc", "x"), "abc");
}

TEST(Compare, IgnoresCaseInEveryScript) {
    EXPECT_TRUE(EqualsIgnoreCase("Grün-Ж", "GRÜN-ж"));
    EXPECT_FALSE(EqualsIgnoreCase("a", "b"));
    EXPECT_TRUE(ContainsIgnoreCase("Die GRÜNE Karte", "grün"));
    EXPECT_TRUE(ContainsIgnoreCase("", ""));
    EXPECT_FALSE(ContainsIgnoreCase("abc", "cb"));
}

}  // namespace
}  // namespace gridlane
