/*
 * Checks the accepted spellings of a GUID, its byte layout, and the order and hash built on it.
 */
#include "engine/core/guid.h"

namespace engine {
namespace {

TEST(GUID, ReadsEveryTextForm) {
    const GUID expected("00112233-4455-6677-8899-aabbccddeeff");
    // The first three groups are stored with their lowest byte first, so 00112233 becomes 33 22 11
    // 00; the last eight bytes keep the order of the text.
    EXPECT_EQ(expected.ToByteArray(), (std::array<uint8_t, 16>{0x33, 0x22, 0x11, 0x00, 0x55, 0x44, 0x77, 0x66, 0x88,
                                                               0x99, 0xaa, 0xbb, 0xcc, 0xdd, 0xee, 0xff}));
    for (const char* text : {"00112233-4455-6677-8899-AABBCCDDEEFF", "00112233445566778899aabbccddeeff",
                             " {00112233-4455-6677-8899-aabbccddeeff} ", "(00112233-4455-6677-8899-aabbccddeeff)",
                             "{0x00112233,0x4455,0x6677,{0x88,0x99,0xaa,0xbb,0xcc,0xdd,0xee,0xff}}"}) {
        EXPECT_EQ(GUID(text), expected) << text;
        EXPECT_EQ(GUID(text).ToString(), "00112233-4455-6677-8899-aabbccddeeff");
    }
    // Braces require the dashes, and a single blank is an error, whereas the empty text below
    // means Invalid.
    for (const char* text :
         {"eleven char", " ", "{00112233445566778899aabbccddeeff}", "00112233-4455-6677-8899-aabbccddeefg",
          "{0x00112233,0x4455}", "00112233-4455-6677-8899-aabbccddeeff0"}) {
        EXPECT_THROW(GUID{text}, FormatError) << text;
    }
}

TEST(GUID, InvalidIsAllZero) {
    EXPECT_EQ(GUID(""), GUID::Invalid);
    EXPECT_FALSE(GUID().IsValid());
    EXPECT_EQ(GUID::Invalid.ToString(), "00000000-0000-0000-0000-000000000000");
}

TEST(GUID, OrdersAndHashesByBytes) {
    GUID a("01000000-0000-0000-0000-000000000000");
    GUID b("00000000-0000-0000-0000-000000000001");
    // The first differing byte decides: a has its 1 in byte 3, b in byte 15, so a is greater.
    EXPECT_EQ(a.CompareTo(b), 1);
    EXPECT_GT(a, b);
    // Fixed numbers pin the hash function itself, so a change to it shows here.
    EXPECT_EQ(GUID::Invalid.GetHashCode(), 315931333);
    EXPECT_EQ(GUID("00112233-4455-6677-8899-aabbccddeeff").GetHashCode(), 560434654);
    EXPECT_NE(GUID::Generate(), GUID::Generate());
}

}  // namespace
}  // namespace engine
