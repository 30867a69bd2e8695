/*
 * Checks that hex codes and colours lead to each other, with lower-case digits, full opacity for
 * six digits and white for unreadable text.
 */
#include "foundation/text/color_hex.h"

namespace gridlane {
namespace {

TEST(ColorHex, LeadsToColoursAndBack) {
    EXPECT_EQ(ColorHex("#FF8000").HexCode(), "ff8000");
    EXPECT_EQ(Color(ColorHex("#FF8000")).ToBytes(), (Color32{255, 128, 0, 255}));
    // 0.5 * 255 is 127.5, rounded up to 128, which is 80.
    EXPECT_EQ(ColorHex(Color(1, 0, 0.5, 1)).HexCode(), "ff0080ff");
    EXPECT_EQ(ColorHex(Color(ColorHex("0a1B2c3D"))).HexCode(), "0a1b2c3d");
    EXPECT_EQ(ColorHex("").HexCode(), "ffffffff");
    for (std::string_view text : {"zz", "f", ""}) {
        EXPECT_EQ(ColorHex::HexToColor(text), Color(1, 1, 1)) << text;
    }
}

}  // namespace
}  // namespace gridlane
