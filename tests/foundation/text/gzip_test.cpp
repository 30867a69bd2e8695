/*
 * Checks that GunZip undoes GZip, refuses cut or foreign data, and that a byte order mark decides
 * how the packed bytes are read.
 */
#include "spare/foundation/gzip.h"

namespace gridlane {
namespace {

TEST(GZip, GivesTheTextBack) {
    std::string text;
    for (int i = 0; i < 50000; ++i) {
        text += std::to_string(i * 7919 % 1000) + "ä\n";
    }
    std::string packed = GZip(text);
    EXPECT_LT(packed.size(), text.size() / 2);
    EXPECT_EQ(GunZip(packed), text);
    EXPECT_EQ(GunZip(GZip("")), "");
    packed.resize(packed.size() / 2);
    EXPECT_THROW(GunZip(packed), std::runtime_error);
    EXPECT_THROW(GunZip("no gzip"), std::runtime_error);
}

TEST(GZip, HonoursByteOrderMarks) {
    EXPECT_EQ(GunZip(GZip("\xEF\xBB\xBFgr\xC3\xBCn")), "grün");
    // The length is given because the text contains zero bytes, at which a plain literal would
    // end.
    EXPECT_EQ(GunZip(GZip(std::string_view("\xFF\xFE\xFC\0n\0", 6))), "ün");
}

}  // namespace
}  // namespace gridlane
