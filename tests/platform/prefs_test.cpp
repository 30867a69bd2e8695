/*
 * Checks the settings store by writing with one Prefs and reading the same file with another, and
 * by giving it damaged or unusual text. With true as the second argument changes reach the file
 * while the store is still alive; with false they wait for Save. The file starts with the number
 * of its entries and is accepted only as a whole and only on the device whose id it was saved
 * under. That id lies in a file beside it which the tests share, so those that change it put it
 * back.
 */
#include "platform/prefs.h"

#include <future>

#include "engine/core/file.h"
#include "platform/device_identity.h"
#include "platform/kept_file.h"

namespace gridlane {
namespace {

class PrefsTest : public testing::Test {
protected:
    std::filesystem::path m_path = Prefs::BuildPath("test");

    // Clears away what an earlier test left, since all of them use the same name.
    void SetUp() override { std::filesystem::remove(m_path); }

    /// The entries that a store reads from a file with this text.
    static Prefs::Entries Load(std::string_view text) {
        // Goes through the file that the fixture's own tests use, so whatever it held before is
        // overwritten.
        File::Write(Prefs::BuildPath("test"), text);
        return Prefs("test", false).GetEntries();
    }
};

TEST_F(PrefsTest, KeepsEveryTypeOfValue) {
    Prefs prefs("test", true);
    prefs.SetInt("int", -5);
    // 0.1f has no exact decimal form, so the text needs enough digits to give back the very same
    // float.
    prefs.SetFloat("float", 0.1f);
    prefs.SetFloat("endless", INFINITY);
    prefs.SetBool("bool", true);
    // The spaces at both ends and the equals sign must survive: a value can't be trimmed, nor
    // split at a later equals sign.
    prefs.SetString("text", " Grüße, a=b ");
    prefs.SetString("empty", "");

    Prefs again("test", false);
    // The entries are variants, so this compares the type of each value as well.
    EXPECT_EQ(again.GetEntries(), prefs.GetEntries());
    EXPECT_EQ(again.GetFloat("float", 0), 0.1f);
    EXPECT_EQ(again.GetString("empty", "x"), "");
    EXPECT_EQ(again.GetInt("missing", 3), 3);
    // A missing key gives the default, but a key with another type throws.
    EXPECT_THROW(again.GetInt("text", 3), std::bad_variant_access);
    EXPECT_EQ(std::filesystem::status(m_path).permissions(), std::filesystem::perms(0600));
}

TEST_F(PrefsTest, RefusesWhatWouldSpoilTheFile) {
    Prefs prefs("test", true);
    prefs.SetInt("good", 1);
    // An empty key, or one with an equals sign or a line break, couldn't be read back from a line,
    // and neither could a value with line breaks. Each is dropped, and the entry saved before
    // stays.
    prefs.SetInt("", 1);
    prefs.SetInt("a=b", 1);
    prefs.SetInt("a\nb", 1);
    prefs.SetString("text", "two\r\nlines");
    EXPECT_EQ(Prefs("test", false).GetEntries(), (Prefs::Entries{{"good", 1}}));
}

TEST_F(PrefsTest, RefusesADamagedFileAsAWhole) {
    Prefs prefs("test", false);
    prefs.SetInt("a", 12);
    prefs.SetString("b", "text");
    std::string whole = prefs.ToString();
    EXPECT_EQ(Load(whole), prefs.GetEntries());

    // The place right after the first equals sign, where several of the damages below are made.
    std::string::size_type check = whole.find('=') + 1;
    auto replaced = [&](size_t at, size_t count, std::string_view by) {
        // Works on a copy, so each case has one damage and they don't add up.
        return std::string(whole).replace(at, count, by);
    };
    // 12 turned into 32 and text into test still look well formed, so only a check of the content
    // can find them. The changes at 0 spoil the number of entries: 3 promises one more than the
    // two that follow. One damaged entry costs both.
    for (const std::string& damaged :
         {replaced(whole.find("12"), 1, "3"), replaced(whole.find("text"), 4, "test"), replaced(check, 1, ""),
          replaced(check, 0, "0"), replaced(0, 1, "3"), replaced(0, 1, "-1"), replaced(0, 1, "x"),
          replaced(check + 9, 1, "q"), whole.substr(0, whole.size() / 2), std::string()}) {
        EXPECT_TRUE(Load(damaged).empty()) << damaged;
    }
}

TEST_F(PrefsTest, KeepsWhatIsDamagedInCaseItCanBeRescued) {
    std::string copy = m_path.string() + ".good";
    File::Write(m_path, "1\nhalf a fi");
    File::Write(copy, "half a copy");
    // Neither the file nor its copy can be read, and this change is saved at once. Both must be
    // set aside as .damaged before anything is written over them.
    Prefs("test", true, Prefs::Copies::LastGood).SetInt("a", 1);
    EXPECT_EQ(File::Read(m_path.string() + ".damaged"), "1\nhalf a fi");
    EXPECT_EQ(File::Read(copy + ".damaged"), "half a copy");
    // SetUp removes only the main file, so the copy has to go here.
    std::filesystem::remove(copy);
}

TEST_F(PrefsTest, ReadsOtherWaysToWriteTheSame) {
    Prefs prefs("test", false);
    prefs.SetInt("a", 12);
    // Leaves out the count and its line break, 1 and \n, to put other beginnings in front of the
    // same line.
    std::string line = prefs.ToString().substr(2);
    std::string lower = line;
    std::ranges::transform(lower, lower.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    std::string windows = "1\r\n" + line.substr(0, line.size() - 1) + "\r\n";
    // In turn: lower case, Windows line ends, text beyond the counted lines, the same entry twice
    // under a count of 2, and a bare carriage return with no line end at the last line. Each gives
    // the one entry a = 12.
    for (const std::string& text : {"1\n" + lower, windows, "1\n" + line + "what follows doesn't count\n",
                                    "2\n" + line + line, "1\r" + line.substr(0, line.size() - 1)}) {
        EXPECT_EQ(Load(text), prefs.GetEntries()) << text;
    }
}

TEST_F(PrefsTest, BelongsToItsDevice) {
    Prefs prefs("test", true);
    prefs.SetInt("a", 1);
    std::filesystem::path idFile = m_path.parent_path() / "deviceid.dat";
    std::string id = File::Read(idFile).value();
    EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]{32}"));

    // KeptFile also renews the copy, on which the later steps depend. The id in use changes only
    // when LoadDeviceId reads the file again.
    KeptFile(idFile).Write("00112233445566778899aabbccddeeff");
    DeviceIdentity::LoadDeviceId();
    EXPECT_EQ(DeviceIdentity::DeviceIdentifier(), "00112233445566778899aabbccddeeff");
    // The settings were saved under the first id, so they count as none here. They aren't deleted:
    // with the old id back, the entry is there again.
    EXPECT_EQ(Prefs("test", false).Count(), 0);

    KeptFile(idFile).Write(id);
    DeviceIdentity::LoadDeviceId();
    EXPECT_EQ(Prefs("test", false).Count(), 1);

    // Written past KeptFile, so that only the main file is emptied and the copy still has the id.
    File::Write(idFile, "");
    DeviceIdentity::LoadDeviceId();
    EXPECT_EQ(File::Read(idFile), id) << "from its copy";

    std::filesystem::remove(idFile);
    // A folder with something in it can't be replaced by a file, so the id can be read from the
    // copy but not restored.
    std::filesystem::create_directories(idFile / "in the way");
    DeviceIdentity::LoadDeviceId();
    EXPECT_EQ(DeviceIdentity::DeviceIdentifier(), id) << "also when the copy can't replace it";
    std::filesystem::remove_all(idFile);
}

/// If threads made different ids at the first start, the settings that one of them saves would be refused at the
/// second.
TEST_F(PrefsTest, AllThreadsSeeOneDevice) {
    std::filesystem::path idFile = m_path.parent_path() / "deviceid.dat";
    std::string id = File::Read(idFile).value_or("");
    // The copy has to go too, or the threads would find the old id in it and none would have to
    // make one.
    std::filesystem::remove(idFile);
    std::filesystem::remove(idFile.string() + ".good");
    std::vector<std::future<std::string>> seen;
    for (int i = 0; i < 8; ++i) {
        // The launch policy gives each call its own thread, so that the eight really compete.
        seen.push_back(std::async(std::launch::async, [] {
            DeviceIdentity::LoadDeviceId();
            return DeviceIdentity::DeviceIdentifier();
        }));
    }
    for (std::future<std::string>& thread : seen) {
        EXPECT_EQ(thread.get(), File::Read(idFile));
    }
    KeptFile(idFile).Write(id);
    DeviceIdentity::LoadDeviceId();
}

TEST_F(PrefsTest, StaysDirtyUntilItIsSaved) {
    Prefs prefs("test", false);
    EXPECT_FALSE(prefs.Dirty());
    EXPECT_EQ(prefs.LastWriteAccessUTC(), DateTime::Min());
    // Deleting a key marks the store as changed even if the key wasn't there.
    prefs.DeleteKey("missing");
    EXPECT_TRUE(prefs.Dirty());

    // The folder blocks the path, so the save fails and the store must stay dirty to be saved
    // later.
    std::filesystem::create_directories(m_path / "in the way");
    prefs.Save(Prefs::Force::Yes);
    EXPECT_TRUE(prefs.Dirty());
    std::filesystem::remove_all(m_path);

    // Holds back an ordinary Save but not a forced one. It is static and so holds for other stores
    // as well, which is why ResumeSaving has to follow.
    Prefs::StopSaving();
    prefs.Save();
    EXPECT_TRUE(prefs.Dirty());
    prefs.Save(Prefs::Force::Yes);
    Prefs::ResumeSaving();
    EXPECT_FALSE(prefs.Dirty());
    EXPECT_EQ(File::Read(m_path), "0\n");
}

TEST_F(PrefsTest, ForgetsObjectsThatAreGone) {
    std::string kept = "00112233-4455-6677-8899-aabbccddeeff";
    std::string gone = "10112233-4455-6677-8899-aabbccddeeff";
    Prefs prefs("test", false);
    // Only the two keys that start with the missing GUID and a dot go. The one with a hyphen after
    // it and the one whose beginning is no GUID stay, with the kept object's key: three of five.
    for (const std::string& key : {kept + ".a", gone + ".a", gone + ".b", gone + "-c", "x" + gone.substr(1) + ".a"}) {
        prefs.SetInt(key, 1);
    }
    prefs.PurgeGUIDPrefixedKeys({GUID(kept)});
    EXPECT_EQ(prefs.Count(), 3);
    EXPECT_FALSE(prefs.HasKey(gone + ".a"));

    Prefs backup("test-backup", true);
    backup.Copy(prefs);
    EXPECT_EQ(Prefs("test-backup", false).GetEntries(), prefs.GetEntries());
}

}  // namespace
}  // namespace gridlane
