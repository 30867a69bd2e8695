/*
 * Checks that GUIDs survive as JSON and as authored text, where null and empty JSON texts mean
 * GUID::Invalid and a SerializableGuid reads its text only on demand.
 */
#include "foundation/guid_json.h"
#include "spare/foundation/serializable_guid.h"

namespace gridlane {
namespace {

constexpr char kText[] = "00112233-4455-6677-8899-aabbccddeeff";

TEST(GUIDJsonConverter, ReadsTextsAndNull) {
    EXPECT_EQ(Json(kText).get<GUID>(), GUID(kText));
    EXPECT_EQ(Json().get<GUID>(), GUID::Invalid);
    EXPECT_EQ(Json("").get<GUID>(), GUID::Invalid);
    // Text of the wrong form is a FormatError, while a value that isn't text at all fails in the
    // JSON library.
    EXPECT_THROW(Json("eleven char").get<GUID>(), FormatError);
    EXPECT_THROW(Json(7).get<GUID>(), Json::exception);
    EXPECT_EQ(JsonText(Json(GUID(kText))), '"' + std::string(kText) + '"');
}

TEST(SerializableGuid, ReadsItsTextWhenAsked) {
    SerializableGuid authored{std::string("{00112233-4455-6677-8899-AABBCCDDEEFF}")};
    // The order matters: the call to Guid() below is what reads the text.
    EXPECT_FALSE(authored.IsInitialized());
    EXPECT_EQ(authored.Guid(), GUID(kText));
    EXPECT_TRUE(authored.IsInitialized());
    EXPECT_EQ(authored.ToString(), kText);
    EXPECT_EQ(SerializableGuid().Guid(), GUID::Invalid);
    EXPECT_EQ(SerializableGuid(GUID(kText)), authored);
}

}  // namespace
}  // namespace gridlane
