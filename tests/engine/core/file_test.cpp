/*
 * Checks that File::Write replaces a file completely, with the rights asked for, and that failures
 * leave no temporary file behind.
 */
#include "engine/core/file.h"

#include <fstream>

namespace engine {
namespace {

namespace fs = std::filesystem;

TEST(File, IsReplacedAsAWhole) {
    fs::path folder = fs::path(testing::TempDir()) / "file_test";
    fs::create_directories(folder);
    fs::path path = folder / "a.txt";
    // A leftover under the temporary name must pass on neither its content nor its rights.
    std::ofstream(path.string() + ".new") << "left by a crash, with other rights";

    // The explicit length keeps the text behind the zero byte.
    File::Write(path, std::string("one\0two", 7), File::For::OwnerOnly);
    EXPECT_EQ(File::Read(path), std::string("one\0two", 7));
    EXPECT_EQ(fs::status(path).permissions(), fs::perms::owner_read | fs::perms::owner_write);
    File::Write(path, "");
    EXPECT_EQ(File::Read(path), "");
    fs::create_directory(folder / "in the way");
    EXPECT_THROW(File::Write(folder / "in the way", "x"), std::system_error);
    // The two are a.txt and the folder that blocked the write.
    EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 2) << "nothing is left beside them";

    EXPECT_THROW(File::Write(folder / "missing" / "a.txt", "x"), std::system_error);
    EXPECT_EQ(File::Read(folder), std::nullopt);
    EXPECT_EQ(File::Read(folder / "b.txt"), std::nullopt);
    fs::remove_all(folder);
}

}  // namespace
}  // namespace engine
