#include "platform/data_folder.h"

#include "engine/core/file.h"

namespace gridlane {
namespace {

TEST(DataFolderTest, SaysWhereNothingCanBeSaved) {
    std::filesystem::path inUse = DataFolder::Path();
    std::filesystem::path file = inUse / "file";
    File::Write(file, "in the way");
    try {
        DataFolder::Set(file);
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_EQ(error.what(), fmt::format("Nothing can be saved in {}: Not a directory", file.string()));
    }
    EXPECT_EQ(DataFolder::Path(), inUse);
}

}  // namespace
}  // namespace gridlane
