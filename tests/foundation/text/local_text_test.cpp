/*
 * Checks how numbers are written with the separators of a language, which are shared by all calls
 * until SetSeparators changes them; text passes through untouched.
 */
#include "foundation/text/local_text.h"

namespace gridlane {
namespace {

TEST(LocalText, WritesNumbersAsTheLanguageDoes) {
    auto written = [] {
        return std::vector{LocalText::Number(48250),      LocalText::Number(-1.5f),
                           LocalText::Number(2.0),        LocalText::Number(1990, "D"),
                           LocalText::Number("1,5 a.m."), LocalText::Format("{0:0.00} of {1}", 1234.5, 7)};
    };
    EXPECT_THAT(written(), testing::ElementsAre("48,250", "-1.5", "2", "1990", "1,5 a.m.", "1234.50 of 7"));
    // The first character groups thousands, the second marks decimals. Empty text brings back the
    // English pair.
    LocalText::SetSeparators(".,");
    EXPECT_THAT(written(), testing::ElementsAre("48.250", "-1,5", "2", "1990", "1,5 a.m.", "1234,50 of 7"));
    LocalText::SetSeparators("");
    EXPECT_EQ(LocalText::Number(1000000), "1,000,000") << "a language without the entry";
}

}  // namespace
}  // namespace gridlane
