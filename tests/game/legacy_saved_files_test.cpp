/*
 * Checks the move of saved files from an old folder to a new one. Each test lays out both folders,
 * runs the check and looks at what lies where. A sentinel file in the new folder marks the matter
 * as settled, and once it is there the old folder is left alone.
 */
#include "game/legacy_saved_files.h"

#include <unistd.h>

#include "engine/core/file.h"

namespace gridlane {
namespace {

namespace fs = std::filesystem;

class LegacySavedFilesTest : public testing::Test {
protected:
    LegacySavedFilesTest() {
        fs::create_directories(m_old / "Decks/Old");
        fs::create_directories(m_new);
    }
    ~LegacySavedFilesTest() override { fs::remove_all(m_root); }

    // A dash stands for a missing file, so several files can be compared in one string.
    static std::string Read(const fs::path& file) { return File::Read(file).value_or("-"); }
    void Check() const { CheckForLegacySavedFiles(m_old, m_new); }
    bool IsSettled() const { return Read(m_new / "sentinal552.dat") == "1"; }

    // The process id keeps test runs side by side out of each other's folder. The two paths below
    // are built from this one, so it has to be declared first.
    fs::path m_root = fs::path(testing::TempDir()) / fmt::format("legacy{}", getpid());
    fs::path m_old = m_root / "old";
    fs::path m_new = m_root / "new";
};

TEST_F(LegacySavedFilesTest, MovesEverythingOnce) {
    File::Write(m_old / "user.dat", "settings");
    File::Write(m_old / "deviceid.dat", "id");
    File::Write(m_old / "Decks/Old/deck.dat", "deck");
    Check();
    EXPECT_TRUE(IsSettled());
    EXPECT_EQ(Read(m_new / "user.dat") + Read(m_new / "deviceid.dat") + Read(m_new / "Decks/Old/deck.dat"),
              "settingsiddeck");
    // The files are gone from the old folder, though its subfolders stay.
    EXPECT_EQ(Read(m_old / "user.dat") + Read(m_old / "Decks/Old/deck.dat"), "--");
    EXPECT_TRUE(fs::exists(m_old / "Decks/Old"));

    // A file that turns up later must not overwrite the settings already moved.
    File::Write(m_old / "user.dat", "others");
    Check();
    EXPECT_EQ(Read(m_new / "user.dat"), "settings");
}

TEST_F(LegacySavedFilesTest, AnInterruptedCopyIsRepeated) {
    File::Write(m_old / "user.dat", "settings");
    File::Write(m_old / "deviceid.dat", "id");
    File::Write(m_old / "scores.dat", "9");
    // The device's id was copied completely, but the copy of the settings was interrupted.
    File::Write(m_new / "deviceid.dat", "id");
    // A copy in progress bears this ending, so half a file is never taken for the real one.
    File::Write(m_new / "user.dat.legacy", "sett");
    Check();
    EXPECT_EQ(Read(m_new / "user.dat") + Read(m_new / "scores.dat"), "settings9");
    EXPECT_FALSE(fs::exists(m_new / "user.dat.legacy"));
}

TEST_F(LegacySavedFilesTest, WhatIsThereAlreadyWins) {
    File::Write(m_old / "user.dat", "settings");
    // The id differs from anything in the old folder, so the new one has a game of its own:
    // nothing is moved, but the matter is settled.
    File::Write(m_new / "deviceid.dat", "new");
    Check();
    EXPECT_TRUE(IsSettled());
    EXPECT_EQ(Read(m_new / "user.dat"), "-");
    EXPECT_EQ(Read(m_old / "user.dat"), "settings");
}

TEST_F(LegacySavedFilesTest, WithoutAnOldFolderNothingIsSettled) {
    CheckForLegacySavedFiles("", m_new);
    EXPECT_FALSE(IsSettled());
}

}  // namespace
}  // namespace gridlane
