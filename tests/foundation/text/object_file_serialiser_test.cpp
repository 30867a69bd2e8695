/*
 * Checks how objects with MEMBERS are written to a JSON file and read back, and how they become
 * lines of comma-separated values.
 */
#include "foundation/text/object_file_serialiser.h"

#include "foundation/text/string_utils.h"

namespace gridlane {
namespace {

struct Offer {
    std::string name{};
    int price = 5;
    std::vector<float> bonus{};
    MEMBERS(Offer, name, price, bonus)
};

TEST(ObjectFileSerialiser, KeepsOneObjectInAFile) {
    using Serialiser = ObjectFileSerialiser<Offer>;
    std::filesystem::path path = std::filesystem::path(testing::TempDir()) / "offer.json";
    // A file from an earlier run may be left; if there is none, deleting must not fail either.
    Serialiser::DeleteData(path);
    EXPECT_FALSE(Serialiser::LoadData(path));

    Serialiser::SaveData(path, {"Grün", 7, {0.5f}});
    EXPECT_EQ(File::Read(path), R"({"name":"Grün","price":7,"bonus":[0.5]})");
    EXPECT_EQ(Serialiser::LoadData(path)->name, "Grün");

    // A null or missing member keeps its default, here the price of 5, and an unknown one is
    // skipped.
    File::Write(path, R"({"name": null, "unknown": 1})");
    EXPECT_EQ(Serialiser::LoadData(path)->price, 5);
    // An empty file counts as no object, while broken JSON throws.
    File::Write(path, "");
    EXPECT_FALSE(Serialiser::LoadData(path));
    File::Write(path, "{");
    EXPECT_THROW(Serialiser::LoadData(path), std::exception);
    Serialiser::DeleteData(path);
}

struct Row {
    std::string text{};
    int number = 0;
    MEMBERS(Row, text, number)
};

TEST(StringUtils, WritesCommaSeparatedValues) {
    std::string lines;
    // The flag puts the names of the members in front. No line end is added, so the caller writes
    // it.
    StringUtils::ToCSVString(Row(), lines, true);
    lines += '\n';
    StringUtils::ToCSVString(Row{"a \"b\", c", 5}, lines, false);
    EXPECT_EQ(lines, "text,number\n\"a \"\"b\"\", c\",5");
}

}  // namespace
}  // namespace gridlane
