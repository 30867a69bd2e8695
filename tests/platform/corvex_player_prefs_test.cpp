#include "platform/corvex_player_prefs.h"

#include "engine/program/program.h"
#include "engine/program/test_frame.h"
#include "tests/support/frames.h"

namespace gridlane {
namespace {

using Settings = CorvexPlayerPrefs;

/// A cloud that knows one setting and accepts one more.
class Cloud : public ICloudPrefsProvider {
public:
    std::map<std::string, int, std::less<>> values{{"cloud", 7}};

    bool IsAvailable() const override { return true; }
    bool IsSignedIn() const override { return true; }
    bool IsValidKey(std::string_view key) const override { return key == "both"; }
    bool HasKey(std::string_view key) const override { return values.contains(key); }
    void SetInt(std::string_view key, int32_t value) override { values[std::string(key)] = value; }
    void SetBool(std::string_view, bool) override {}
    void SetFloat(std::string_view, float) override {}
    void SetString(std::string_view, std::string_view) override {}
    int32_t GetInt(std::string_view key, int32_t defaultValue) const override {
        auto at = values.find(key);
        return at == values.end() ? defaultValue : at->second;
    }
    bool GetBool(std::string_view, bool defaultValue) const override { return defaultValue; }
    float GetFloat(std::string_view, float defaultValue) const override { return defaultValue; }
    std::string GetString(std::string_view, std::string_view defaultValue) const override {
        return std::string(defaultValue);
    }
    void Delete(std::string_view key) override { values.erase(std::string(key)); }
    void DeleteAll() override { values.clear(); }
    void Sync() override {}
    void ResolveConflictTakeCloudPrefs() override {}
    void ResolveConflictTakeLocalPrefs() override {}
};

class CorvexPlayerPrefsTest : public testing::Test, protected TestFrame {
protected:
    CorvexPlayerPrefsTest() {
        Settings::DeleteAll();
        Settings::Create();
    }
    ~CorvexPlayerPrefsTest() override { Settings::SetCloudPrefsInstance(nullptr); }

    static int SavedCount() { return Prefs("user", false).Count(); }
    static bool IsSavedSoon(int count) {
        return RunFramesUntil([count] { return SavedCount() == count; });
    }
};

TEST_F(CorvexPlayerPrefsTest, SavesAtTheEndOfAFrameWithChanges) {
    Settings::SetInt("a", 1);
    Settings::SetString("b", "two");
    EXPECT_EQ(SavedCount(), 0);
    EXPECT_TRUE(IsSavedSoon(2));
    EXPECT_EQ(Settings::GetString("b", ""), "two");
    EXPECT_EQ(Settings::GetFloat("missing", 0.5f), 0.5f);

    DateTime before = Settings::LocalPrefs().LastWriteAccessUTC();
    RunFrames(10);
    EXPECT_EQ(Settings::LocalPrefs().LastWriteAccessUTC(), before);
    Settings::DeleteAll();
    EXPECT_EQ(SavedCount(), 0);
}

TEST_F(CorvexPlayerPrefsTest, SavesWhenTheGamePauses) {
    Settings::SetInt("a", 1);
    Program::SetPaused(true);
    Program::SetPaused(false);
    EXPECT_EQ(SavedCount(), 1);
}

TEST_F(CorvexPlayerPrefsTest, RestoresOnlyABackupThatExists) {
    Settings::SetInt("a", 1);
    Settings::BackupTo("backup");
    Settings::SetInt("a", 2);
    Settings::RestoreFrom("no-backup");
    EXPECT_EQ(Settings::GetInt("a", 0), 2);
    Settings::RestoreFrom("backup");
    EXPECT_EQ(Settings::GetInt("a", 0), 1);
}

TEST_F(CorvexPlayerPrefsTest, AsksTheCloudFirst) {
    auto cloud = std::make_shared<Cloud>();
    Settings::SetCloudPrefsInstance(cloud);
    Settings::SetInt("both", 1);
    Settings::SetInt("device", 2);
    EXPECT_EQ(cloud->values, (std::map<std::string, int, std::less<>>{{"both", 1}, {"cloud", 7}}));
    EXPECT_EQ(Settings::GetInt("cloud", 0), 7);
    EXPECT_EQ(Settings::GetInt("cloud", 0, false), 0);
    EXPECT_EQ(Settings::GetInt("device", 0), 2);
    EXPECT_FALSE(Settings::HasKey("device"));
    Settings::UseLocalFallThru = false;
    EXPECT_EQ(Settings::GetInt("device", 0), 0);
    Settings::UseLocalFallThru = true;

    Settings::MarkUnresolved();
    EXPECT_EQ(Settings::GetInt("cloud", 0), 0);
    Settings::ResolveConflictTakeCloudPrefs();
    EXPECT_EQ(Settings::GetInt("cloud", 0), 7);
}

}  // namespace
}  // namespace gridlane
