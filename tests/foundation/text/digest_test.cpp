/*
 * Pins the number that ToInt gives for each type.
 */
#include "foundation/text/digest.h"

namespace gridlane {
namespace {

NAMED_ENUM(Letter, int, A = 7)

TEST(Digest, StandsForTheValue) {
    // 65 + 66.
    EXPECT_EQ(ToInt(std::string_view("AB")), 131);
    // Counts UTF-16 units, so the emoji adds both its surrogates.
    EXPECT_EQ(ToInt(std::string_view("ü😀")), 0xFC + 0xD83D + 0xDE00);
    // The name counts, not the value 7.
    EXPECT_EQ(ToInt(Letter::A), 65);
    // The float's bits.
    EXPECT_EQ(ToInt(1.0f), 1065353216);
    EXPECT_EQ(ToInt(true), 1);
    // Four channels of 255.
    EXPECT_EQ(ToInt(Color(1, 1, 1)), 1020);
}

}  // namespace
}  // namespace gridlane
