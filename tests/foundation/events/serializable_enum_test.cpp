/*
 * Checks that enumeration values, GUIDs and class references can be stored as text and turned back
 * into the real thing. A SerializableEnum holds the name of its type and the text of its value,
 * and looks both up when Enum() is called, so bad text raises there. SerializableType does the
 * same for described classes, but answers an unknown name with null.
 */
#include "spare/foundation/serializable_enum.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/assets/authored.h"
#include "engine/core/json.h"
#include "spare/foundation/serializable_guid.h"

namespace gridlane {
namespace {

// Has one field of each kind, so that the reader meets both authored forms in one object.
class Doorbell : public Object {
    DESCRIBE(Doorbell, Object, m_eventCode, m_car)
public:
    SerializableEnum m_eventCode;
    SerializableGuid m_car;
};
DESCRIBED(Doorbell)

TEST(SerializableEnum, IsAuthoredInTemplates) {
    Doorbell button;
    // The authored form is positional: the type's name sits in an array of its own, followed by
    // the value as text, and the GUID is the single element of its array.
    AuthoredReader("Doorbell.json").ReadFields(button, Json::parse(R"({
        "m_eventCode": [["UIEventCode"], "7"], "m_car": ["00112233-4455-6677-8899-aabbccddeeff"]})"));
    EXPECT_EQ(button.m_eventCode.Enum(), EnumValue(static_cast<UIEventCode>(7)));
    EXPECT_EQ(button.m_car.ToString(), "00112233-4455-6677-8899-aabbccddeeff");
}

TEST(SerializableEnum, IsReadFromTheNamesThatWereSaved) {
    // Takes whatever entry comes last, so the test doesn't depend on a particular member's name.
    std::string member = TypeOf<UIEventCode>().Entries().back().name;
    SerializableEnum saved("UIEventCode", member);
    EXPECT_TRUE(saved.HasValue());
    EXPECT_EQ(saved.Enum().type, &TypeOf<UIEventCode>());
    EXPECT_EQ(saved.Enum().value, TypeOf<UIEventCode>().Entries().back().value);
    // Digits are accepted in place of a name and read as the underlying number.
    EXPECT_EQ(SerializableEnum("UIEventCode", "7").Enum(), EnumValue(static_cast<UIEventCode>(7)));
    saved.SetEnum(static_cast<UIEventCode>(7));
    EXPECT_EQ(saved.Enum(), EnumValue(static_cast<UIEventCode>(7)));
}

TEST(SerializableEnum, FindsAnEnumerationThatIsDeclaredInAClass) {
    // A nested enumeration is found under its class and its own name, joined by a dot.
    EXPECT_EQ(SerializableEnum("Camera.Clear", "Depth").Enum(), EnumValue(Camera::Clear::Depth));
    EXPECT_EQ(TypeOf<Camera::Clear>().Name(), "Camera.Clear");
}

TEST(SerializableEnum, RaisesWhenItCannotBeRead) {
    EXPECT_FALSE(SerializableEnum().HasValue());
    // A type that was never set has its own exception; a type or value that is named but can't be
    // found is a FormatError.
    EXPECT_THROW(SerializableEnum().Enum(), TypeUnsetException);
    EXPECT_THROW(SerializableEnum("UIEventCode", "NoSuchCode").Enum(), FormatError);
    EXPECT_THROW(SerializableEnum("UIEventCode", "").Enum(), FormatError);
    // The value alone would be readable; the unknown type is enough to fail.
    EXPECT_THROW(SerializableEnum("NoSuchEnumeration", "7").Enum(), FormatError);
}

TEST(SerializableType, FindsDescribedClasses) {
    EXPECT_EQ(SerializableType<ClassInfo>("NoSuchClass").Type(), nullptr);
    EXPECT_EQ(SerializableType<ClassInfo>("Transform").Type(), ClassInfo::Find("Transform"));
    EXPECT_THROW(SerializableType<ClassInfo>().Type(), TypeUnsetException);
}

}  // namespace
}  // namespace gridlane
