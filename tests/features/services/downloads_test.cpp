/*
 * Tests how downloaded content reaches the device and stays whole there. The journey tests drive
 * the download popup against the game's server, with mishaps set up beforehand through Disturb,
 * and then judge the result by the requests sent, the files in the cache folder and the assets
 * that can be loaded. The tests at the end work without a journey: they merge bundle lists
 * directly, and copy and unpack an expansion file from a store folder that they make themselves.
 */
#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "engine/program/workers.h"
#include "platform/assets/download_cache.h"
#include "platform/corvex_player_prefs.h"
#include "platform/data_folder.h"
#include "platform/downloads/asset_bundle_manager.h"
#include "platform/phone.h"
#include "server/game_server.h"
#include "spare/platform/corvex_obb_downloader.h"
#include "tests/support/journey_test.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;

constexpr char kCar[] = "Almadora_Azahar_2013";

class DownloadTest : public JourneyTest {
protected:
    void Download() {
        Game::ScreenManager()->OpenPopup("DownloadIntroPopup");
        QuickTap("Download");
    }
    static AssetBundleManager& Bundles() { return *Game::Find<AssetBundleManager>(); }
    /// How many bundles were downloaded since the last call.
    int64_t BundlesFetched() {
        // The connection keeps the requests it has sent, so bundles are counted by their path,
        // with manifests left out. The exchange stores the new total and yields the old one: with
        // 2 counted before and 3 now, the result is 1.
        int64_t all = std::ranges::count_if(GetDevice().Connection().sent, [](const DirectHttp::Sent& request) {
            return request.path.starts_with("content/") && !request.path.ends_with(".manifest");
        });
        return all - std::exchange(m_fetched, all);
    }
    static std::vector<fs::path> Cached() { return {fs::directory_iterator(DownloadCache::Folder()), {}}; }

    int64_t m_fetched = 0;
};

TEST_F(DownloadTest, BundlesAreFetchedOnceAndAgainWhenTheCacheIsDamaged) {
    ReachHome();
    Game::ScreenManager()->OpenPopup("DownloadIntroPopup");
    See("Later");
    TakePicture("download_intro");
    // Set before the download starts, so that three seconds into it there is a half-finished state
    // to measure and picture.
    Disturb(R"({"path": "content/*", "skip": 3, "late": 20})");
    QuickTap("Download");
    Wait(3s);
    EXPECT_NEAR(Bundles().Progress(), 0.56, 0.05);
    TakePicture("download_half");
    See("Continue");
    TakePictureInAllShapes("download_complete");
    Tap("Continue");
    See("HomeScreen");
    EXPECT_EQ(BundlesFetched(), 2);
    EXPECT_TRUE(Bundles().AllAssetBundlesCached());
    EXPECT_GT(Bundles().Load(kCar)->Width(), 0);

    // Neither an older version nor a bundle that the server no longer lists stays behind.
    File::Write(DownloadCache::Folder() / "older", "version");
    // Names and versions are two lists that belong together by position. Something is put at the
    // front of both, so the pairs behind it stay matched.
    CorvexPlayerPrefs::SetString("BundleNames", "gone," + CorvexPlayerPrefs::GetString("BundleNames", ""));
    CorvexPlayerPrefs::SetString("BundleVersions", "0," + CorvexPlayerPrefs::GetString("BundleVersions", ""));
    Restart();
    Download();
    Tap("Continue");
    EXPECT_EQ(BundlesFetched(), 0);
    // Nothing was fetched and two files are left, so the stray file has gone and the two bundles
    // were recognised as current.
    EXPECT_EQ(Cached().size(), 2u);

    std::string bytes = *File::Read(Cached().front());
    // Flipping one bit leaves the file's size and name as they were, so the damage can be noticed
    // only from the content. The other bundle is still good, hence a single fetch below.
    bytes[bytes.size() / 2] ^= 1;
    File::Write(Cached().front(), bytes);
    Download();
    Tap("Continue");
    EXPECT_EQ(BundlesFetched(), 1);

    Bundles().DeleteAllBundles();
    EXPECT_FALSE(Bundles().HasAsset(kCar));
    EXPECT_TRUE(Bundles().InitialDownloadRequired());
}

TEST_F(DownloadTest, WhatComesCutOrDamagedLeadsBackAndLeavesNothingBehind) {
    ReachHome();
    // The mishaps follow one another in the same running game, so one that left a file or a stuck
    // state behind would spoil the next round. The plain download after the loop shows that the
    // game still recovers after all five.
    for (const char* mishap :
         {R"({"path": "api/game/update", "status": 503})", R"({"path": "api/game/update", "broken": true})",
          R"({"path": "content/*", "skip": 1, "broken": true})",
          R"({"path": "content/*", "status": 200, "message": "CRC: 12345"})",
          R"({"path": "content/*", "times": 2, "broken": true})"}) {
        SCOPED_TRACE(mishap);
        Disturb(mishap);
        Download();
        See("POPUP_DOWNLOAD_ERROR");
        Wait(1s);
        Tap("OK");
        See("HomeScreen");
        EXPECT_THAT(Cached(), ElementsAre());
    }
    Download();
    Tap("Continue");
    EXPECT_TRUE(Bundles().HasAsset(kCar));
}

TEST_F(DownloadTest, ADownloadThatTheGameNeedsIsTriedAgain) {
    ReachHome();
    // The field is set by reflection, after the start. With an optional download OK leads home, as
    // in the test above; here the same tap must lead on to a download that can be continued.
    AssetBundleManager::StaticClass().FindField("m_downloadIsOptional")->In<bool>(Bundles()) = false;
    Disturb(R"({"path": "content/*", "times": 2, "status": 503})");
    Download();
    See("POPUP_DOWNLOAD_ERROR");
    Wait(1s);
    Tap("OK");
    Tap("Continue");
    See("HomeScreen");
}

TEST_F(DownloadTest, TheServerHandsOutOnlyWhatItsCatalogueNames) {
    // The catalogue itself, paths that climb out of the folder and a manifest without a bundle
    // name must all be refused.
    for (const char* path :
         {"content/bundles.json", "content/..", "content/../remote_config.json", "content/.manifest"}) {
        EXPECT_EQ(Server().Answer({.path = path}).status, 404) << path;
    }
}

TEST(BundleList, TakesThisDevicesVariantsAndNoVersionsOfDeletedNames) {
    TestFrame frame;
    CorvexPlayerPrefs::Create();
    // Gives the keys of the first and last entry after a merge. The stored list is deleted at the
    // end, and the second call must find no versions left from the first.
    auto merged = [](bool isWeak, std::vector<int> versions) {
        Game::SetIsLowPowerDevice(isWeak);
        BundleList list = BundleList::Stored();
        list.Merge({.bundles = {"a", "b", "a_hd", "b_hd"}, .versions = std::move(versions)});
        list.Store();
        BundleList::DeleteStored();
        return list.Entries().at(0).CrcKey() + " " + list.Entries().back().CrcKey();
    };
    // A weak device takes the plain names with versions 1 and 2. The other takes the _hd names,
    // whose versions stand third and fourth: 7 and 8.
    EXPECT_EQ(merged(true, {1, 2, 3, 4}), "CRC_a_1 CRC_b_2");
    EXPECT_EQ(merged(false, {5, 6, 7, 8}), "CRC_a_hd_7 CRC_b_hd_8");
}

TEST(ExpansionFile, IsFetchedAndUnpackedOnceAndInsideItsFolder) {
    TestFrame frame;
    fs::path store = DataFolder::Path() / "store";
    fs::path unpacked = DataFolder::Path() / "StreamingAssets";
    fs::create_directories(store);
    Phone::Current().expansionFileFolder = store;
    // The list starts with a date and its own name, followed by the files to unpack. Two entries
    // are there to be passed over: "../evil" is in the archive but points outside the folder, and
    // "lost" is listed without being in the archive. The game has to start all the same.
    File::Write(
        store / "main.obb",
        AssetBundle::Pack({{"AndroidExtractList.txt", "2024-05-01\nAndroidExtractList.txt\nfilms/intro\n../evil\nlost"},
                           {"films/intro", std::string(700'000, 'x')},
                           {"../evil", "!"}}));
    auto start = [&] {
        bool hasStarted = false;
        auto& downloader = SceneObject::Create("Loader").AddComponent<CorvexOBBDownloader>();
        CorvexOBBDownloader::StartGameEvent.Add(&downloader, [&] { hasStarted = true; });
        // Finishing the workers and running a frame take turns, because unpacking may hand work
        // back and forth between them. Twenty rounds are the limit for the start event to arrive.
        for (int i = 0; i < 20; ++i) {
            Workers::Finish();
            frame.RunFrames(1);
        }
        EXPECT_TRUE(hasStarted);
        Scene::Clear();
    };
    start();
    EXPECT_EQ(fs::file_size(unpacked / "films/intro"), 700'000);
    EXPECT_FALSE(fs::exists(DataFolder::Path() / "evil"));

    // A missing file alone isn't noticed while the unpacked list bears the same date. Removing the
    // list is what makes the next start unpack again.
    fs::remove(unpacked / "films/intro");
    start();
    EXPECT_FALSE(fs::exists(unpacked / "films/intro")) << "the list is of the same date";
    fs::remove(unpacked / "AndroidExtractList.txt");
    start();
    EXPECT_TRUE(fs::exists(unpacked / "films/intro"));
}

TEST(ExpansionFile, IsNeverMixedFromTwo) {
    TestFrame frame;
    fs::path store = DataFolder::Path() / "store";
    fs::create_directories(store);
    Phone::Current().expansionFileFolder = store;
    ExpansionFiles::Directory();
    for (char content : {'a', 'b'}) {
        File::Write(store / "main.obb", std::string(700'000, content));
        // The letter doubles as a number of hours: 'a' is 97 and 'b' is 98, so the second file is
        // about an hour newer. As both have the same size, the time is what tells them apart.
        fs::last_write_time(store / "main.obb", fs::file_time_type::clock::now() + std::chrono::hours(content));
        for (int piece : {1, 2}) {  // it is interrupted after each
            // A new object for each piece stands for a restart after an interruption. The first
            // piece brings 37 percent and the second carries on to 74; for 'b' the count must
            // begin at 37 again instead of building on the pieces of 'a'.
            ExpansionFiles files;
            files.Fetch();
            files.Tick();
            EXPECT_EQ(files.ProgressPercent(), piece * 37);
        }
    }
    ExpansionFiles files;
    files.Fetch();
    files.Tick();
    // The last piece completes the copy, and a single 'a' in it would mean that two files were
    // mixed.
    EXPECT_EQ(File::Read(*ExpansionFiles::MainFile()), std::string(700'000, 'b'));
}

TEST_F(DownloadTest, TheAssetTrialsFindNoFault) {
    ReachHome();
    SceneObject& trials = Assets::Get<ObjectTemplate>("AssetTrials")->Instantiate();
    Wait(5s);
    EXPECT_EQ(trials.FindChild("Blended")->Find<RawImage>()->GetTexture()->name, "TestImage2");
    EXPECT_TRUE(trials.FindChild("Replaced")->Find<Image>()->GetSprite());
    Wait(15s);
    trials.Destroy();
}

}  // namespace
}  // namespace gridlane
