/*
 * Saves preferences, opens them again and checks that values, their types and deletions survive.
 */
#include "engine/core/preferences.h"

#include "engine/core/file.h"

namespace engine {
namespace {

TEST(Preferences, KeepValuesWithTheirTypes) {
    std::filesystem::path file = std::filesystem::temp_directory_path() / ("preferences" + std::to_string(getpid()));
    Preferences::Open(file);
    Preferences::SetText("language", "de \"x\"\n");
    Preferences::SetInt("runs", 3);
    // A whole number must still come back as a float.
    Preferences::SetFloat("volume", 2.f);
    Preferences::SetInt("gone", 1);
    Preferences::Delete("gone");
    Preferences::Save();
    // Set after Save, so opening the file again brings back 3.
    Preferences::SetInt("runs", 4);

    Preferences::Open(file);
    EXPECT_EQ(Preferences::GetText("language"), "de \"x\"\n");
    EXPECT_EQ(Preferences::GetInt("runs"), 3);
    EXPECT_EQ(Preferences::GetFloat("volume"), 2.f);
    // A value of another type counts as absent and gives the fallback.
    EXPECT_EQ(Preferences::GetText("runs", "none"), "none");
    EXPECT_FALSE(Preferences::Has("gone"));

    // Unreadable content opens as an empty set instead of failing.
    File::Write(file, "{broken");
    Preferences::Open(file);
    EXPECT_FALSE(Preferences::Has("runs"));
    Preferences::Open({});
    std::filesystem::remove(file);
}

}  // namespace
}  // namespace engine
