/*
 * Tests the ways to load assets and web files: AsyncLoadDelegate queues requests and works through
 * them frame by frame, ResourceManager adds a cache and the swaps of features, and AssetManager
 * hands out counted handles. Parcel is an asset that needs no file, and its counter tells real
 * loads from answers out of memory. Asynchronous answers arrive while frames run, so the tests
 * collect them and wait with RunFramesUntil. The feature sets and the cache are global, and the
 * fixture resets them after each test.
 */
#include <atomic>

#include "engine/assets/assets.h"
#include "platform/assets/asset_management_context.h"
#include "platform/assets/async_load_delegate.h"
#include "platform/assets/download_cache.h"
#include "platform/assets/resource_manager.h"
#include "platform/corvex_player_prefs.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/http_client.h"
#include "tests/support/frames.h"
#include "tests/support/heard_log.h"

namespace gridlane {
namespace {

/// A kind of asset that only this test has. Assets whose name begins with "No" don't exist.
class Parcel : public Object {
    DESCRIBE(Parcel, Object, name)
public:
    std::string name;
    static inline std::atomic<int> reads = 0;
};
DESCRIBED(Parcel)

const bool s_loadable =
    Assets::Register<Parcel>({.folder = "parcels", .endings = {}, .read = {}, .otherwise = [](const std::string& name) {
                                  // Counts the loads that get this far. A request that was joined
                                  // to another or served from the cache leaves the number as it
                                  // is.
                                  ++Parcel::reads;
                                  return name.starts_with("No") ? nullptr : std::make_shared<Parcel>();
                              }});

class LoadingTest : public testing::Test, protected TestFrame {
protected:
    // The counter is static and would otherwise carry on from the test before.
    LoadingTest() { Parcel::reads = 0; }
    ~LoadingTest() override {
        FeatureSetManager::SetCollection(nullptr, nullptr);
        ResourceManager::ClearCache(true);
    }
    SceneObject& root = SceneObject::Create("Game");
};

TEST_F(LoadingTest, StartsOneLoadAFrameAndNeverAnswersInsideTheCall) {
    auto& loader = root.AddComponent<AsyncLoadDelegate>();
    // True while the requests are being made. The callbacks see it by reference, so an answer from
    // inside LoadResource would fail the check.
    bool isAsking = true;
    int answers = 0;
    for (int i = 0; i < 200; ++i) {
        loader.LoadResource<Parcel>("Parcel" + std::to_string(i), false, [&](const std::shared_ptr<Parcel>& parcel) {
            EXPECT_TRUE(parcel && !isAsking);
            ++answers;
        });
    }
    isAsking = false;
    int frames = 0;
    EXPECT_TRUE(RunFramesUntil([&] {
        // The bound grows by one with each check: no load may have happened at the first, at most
        // one at the second, and so on.
        EXPECT_LE(Parcel::reads, frames++);
        return answers == 200;
    }));
}

TEST_F(LoadingTest, JoinsRequestsOfOnePathAndServesHighPriorityFirst) {
    // The text is the beginning of the message that the first callback throws below.
    ExpectException("The others hear of it");
    auto& loader = root.AddComponent<AsyncLoadDelegate>();
    std::vector<std::string> order;
    auto note = [&](const std::string& what) {
        return [&, what](const std::shared_ptr<Parcel>& parcel) {
            order.push_back(what + (parcel ? "" : " is missing"));
            if (what == "first") {
                throw std::runtime_error("The others hear of it all the same");
            }
        };
    };
    auto handle = loader.LoadResource<Parcel>("Low", true, note("first"));
    loader.LoadResource<Parcel>("High", false, note("high"), true);
    loader.LoadResource<Parcel>("NoSuch", false, note("high"), true);
    // Joins the waiting request for Low and returns its handle. Although this call has high
    // priority, High and NoSuch were asked for earlier and are answered before it.
    EXPECT_EQ(loader.LoadResource<Parcel>("Low", false, note("second"), true), handle);
    // An empty path gives no handle and no answer, so "never" must not turn up among the four
    // notes.
    EXPECT_EQ(loader.LoadResource<Parcel>("", false, note("never")), nullptr);
    EXPECT_FALSE(handle->IsResourceLoaded());
    EXPECT_TRUE(RunFramesUntil([&] { return order.size() == 4; }));
    // The exception from "first" doesn't keep "second" from being called, and callbacks of one
    // path run in the order they were added.
    EXPECT_THAT(order, testing::ElementsAre("high", "high is missing", "first", "second"));
    EXPECT_EQ(handle->ResourceRef(), ResourceManager::LoadResource<Parcel>("Low", false));
    // Low, High and NoSuch are one load each. The joined request and the direct load in the line
    // above add none.
    EXPECT_EQ(Parcel::reads, 3);
}

/// A web that answers in the next frame, and has every file except the missing ones.
class SmallWeb : public IHttpClient {
public:
    int requests = 0;
    std::unique_ptr<HttpExchange> Send(HttpRequest request) override {
        ++requests;
        auto exchange = std::make_unique<Exchange>();
        // The body repeats the address, which shows a test what it was given. A missing file has a
        // body too, so a null answer must come from its status.
        exchange->response = {.status = request.url.ends_with("missing") ? 404 : 200, .body = request.url};
        return exchange;
    }

private:
    struct Exchange : HttpExchange {
        HttpResponse response;
        bool IsDone() const override { return true; }
        const HttpResponse& Response() const override { return response; }
    };
};

TEST_F(LoadingTest, FetchesFromTheWebInTheSameQueue) {
    auto web = std::make_shared<SmallWeb>();
    HttpClient::SetShared(web);
    auto& loader = root.AddComponent<AsyncLoadDelegate>();
    std::vector<std::string> heard;
    auto note = [&](const HttpResponse* answer) { heard.push_back(answer ? answer->body : "nothing"); };
    loader.LoadWWW("http://test/news", note);
    loader.LoadWWW("http://test/missing", note, true);
    loader.LoadWWW("http://test/news", note, true);
    loader.LoadWWW("", note);
    // As with assets, nothing is answered inside the calls.
    EXPECT_TRUE(heard.empty());
    EXPECT_TRUE(RunFramesUntil([&] { return heard.size() == 3; }));
    // The missing file has priority and comes first, as null because of its 404. Both callbacks
    // for the news share one request, and the empty address is neither sent nor answered, which
    // makes two requests.
    EXPECT_THAT(heard, testing::ElementsAre("nothing", "http://test/news", "http://test/news"));
    EXPECT_EQ(web->requests, 2);
    // The shared client is global, so it must not stay in place for later tests.
    HttpClient::SetShared(nullptr);
}

TEST_F(LoadingTest, RemembersWhatItCachedAndThatThereWasNothing) {
    auto parcel = ResourceManager::LoadResource<Parcel>("A", true);
    EXPECT_EQ(ResourceManager::LoadResource<Parcel>("NoB", true), nullptr);
    EXPECT_EQ(ResourceManager::LoadResource<Parcel>("NoB", true), nullptr);
    // One load for A and one for NoB: the second call for NoB already knows that there is nothing.
    EXPECT_EQ(Parcel::reads, 2);
    // Gives up the test's own reference. From here on the cache is what keeps the parcel alive, so
    // ReleaseUnused spares it and ClearCache frees it.
    std::weak_ptr<Parcel> watched = std::exchange(parcel, nullptr);
    Assets::ReleaseUnused();
    EXPECT_FALSE(watched.expired());
    ResourceManager::ClearCache(true);
    EXPECT_TRUE(watched.expired());
}

TEST_F(LoadingTest, AnEnabledFeatureHasItsOwnVersion) {
    // Loaded before the feature is on, and later asked for again through the DLC calls.
    ResourceManager::LoadResource<Parcel>("Downloaded", true);
    auto features = std::make_shared<FeatureSetCollection>();
    features->SetEntries({FeatureData("Milestones", true)});
    // Plain must become Festive and stop there; a swap applied to its own result would end at
    // Wrong. The DLC calls return Downloaded under its own name in spite of its swap.
    std::vector<FeatureAssetSwapData> swaps = {
        {FeatureIdentifier::MILESTONES, {{"Plain", "Festive"}, {"Festive", "Wrong"}, {"Downloaded", "Wrong"}}}};
    FeatureSetManager::SetCollection(features, std::make_shared<FeatureSetAssetSwapCollection>(swaps));
    std::vector<std::string> names = {ResourceManager::LoadResource<Parcel>("Plain", true)->name,
                                      ResourceManager::LoadResourceDLC<Parcel>("Downloaded", true)->name};
    auto note = [&](const std::shared_ptr<Parcel>& parcel) { names.push_back(parcel->name); };
    auto& loader = root.AddComponent<AsyncLoadDelegate>();
    loader.LoadResource<Parcel>("Plain", true, note);
    loader.StartRoutine(ResourceManager::LoadResourceDLCAsync<Parcel>("Downloaded", true, note));
    EXPECT_TRUE(RunFramesUntil([&] { return names.size() == 4; }));
    // The last two names are the asynchronous answers. The DLC routine is started second but
    // answers before the queued load.
    EXPECT_THAT(names, testing::ElementsAre("Festive", "Downloaded", "Downloaded", "Festive"));
}

TEST_F(LoadingTest, TheLastHandleFreesTheAsset) {
    AssetManager manager;
    std::vector<AssetHandle<Parcel>> answers;
    AssetHandle<Parcel> first =
        manager.LoadAssetAsync<Parcel>("A", [&](const auto& loaded) { answers.push_back(loaded); });
    AssetHandle<Parcel> second = manager.LoadAssetAsync<Parcel>("A");
    AssetHandle<Parcel> third = first;
    EXPECT_EQ(first.ReferenceCount(), 3) << "who waits for it is no handle";
    // Finishes the load at once, but the callback still waits for a later frame.
    first.ForceComplete();
    EXPECT_EQ(answers.size(), 0);
    EXPECT_TRUE(RunFramesUntil([&] { return answers.size() == 1; }));
    EXPECT_EQ(answers.front(), third);
    // The handle given to the callback counts as well, so it has to go before the count can be
    // back at 3.
    answers.clear();
    RunFrames(1);
    EXPECT_EQ(second.ReferenceCount(), 3);
    EXPECT_EQ(manager.AssetHandlesCount(), 1);
    std::weak_ptr<Parcel> watched = second.Asset();
    first.Dispose();
    // Disposing of a handle again must not count twice. If it did, the asset would already be gone
    // after second, while third still holds it.
    first.Dispose();
    second.Dispose();
    EXPECT_FALSE(watched.expired());
    EXPECT_NE(second, third);
    // Both are disposed of by now, and two such handles aren't equal to each other either.
    EXPECT_NE(first, second);
    third.Dispose();
    EXPECT_TRUE(watched.expired());
    EXPECT_EQ(manager.AssetHandlesCount(), 0);
}

TEST_F(LoadingTest, AMissingAssetIsAnsweredOnceAndAnEmptyNameNever) {
    AssetManager manager;
    int successes = 0;
    int failures = 0;
    for (const char* name : {"NoSuch", ""}) {
        manager.LoadAssetAsync<Parcel>(name, [&](const auto&) { ++successes; }, [&] { ++failures; });
    }
    EXPECT_TRUE(RunFramesUntil([&] { return failures > 0; }));
    // Further frames, in which a second answer or one for the empty name would still be noticed.
    RunFrames(3);
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(successes, 0);
}

TEST_F(LoadingTest, OldDownloadsAreDroppedOnce) {
    CorvexPlayerPrefs::SetInt("CacheVersionId", 5);
    // The stored 5 is out of date in the first round, so the old folder is deleted and 6 is
    // stored. The second round finds 6 and leaves the folder alone.
    for (bool isFirstStart : {true, false}) {
        std::filesystem::path old = DownloadCache::Folder() / "old";
        std::filesystem::create_directory(old);
        auto& context = root.AddComponent<AssetManagementContext>();
        // Adding the component isn't enough; the work is done in the frames that follow.
        EXPECT_FALSE(context.IsInitialised());
        RunFrames(2);
        EXPECT_TRUE(context.IsInitialised());
        EXPECT_EQ(std::filesystem::exists(old), !isFirstStart);
    }
    EXPECT_EQ(CorvexPlayerPrefs::GetInt("CacheVersionId", 0), 6);
}

}  // namespace
}  // namespace gridlane
