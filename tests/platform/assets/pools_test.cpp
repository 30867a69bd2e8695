/*
 * Tests the pools that keep instances of a template for reuse, and two stores that find assets by
 * name. PrefabPool has its instances at once, AssetPool must first wait for AssetManager to load
 * its template, and PoolUtils just creates a list. Freed objects return to the pool switched off
 * and below its parent, so a user may move and activate what was handed out.
 */
#include "engine/program/test_frame.h"
#include "platform/assets/asset_manager.h"
#include "platform/assets/pool_utils.h"
#include "spare/platform/asset_pool.h"
#include "spare/platform/asset_storage.h"
#include "spare/platform/texture_cache.h"
#include "tests/support/frames.h"
#include "tests/support/heard_log.h"
#include "ui/framework/ui_element.h"

namespace gridlane {
namespace {

class PooledTile : public UIElement {
    DESCRIBE(PooledTile, UIElement)
};
DESCRIBED(PooledTile)

class PoolsTest : public testing::Test, protected TestFrame {
protected:
    SceneObject& parent = SceneObject::Create("pool");
};

TEST_F(PoolsTest, GivesWhatCameBackLastAndGrowsOnlyWhenAllowed) {
    PrefabPool<PooledTile> pool("PooledTile", 2, false, parent);
    Ref<PooledTile> a = pool.Alloc();
    Ref<PooledTile> b = pool.Alloc();
    // Both instances are out and the pool may not grow, so the answer is an empty reference and
    // not a third instance.
    EXPECT_FALSE(pool.Alloc());
    // Moves a away and switches it on, so that Free has both to undo.
    a->Owner().SetParent(nullptr, Keep::Local);
    a->Owner().SetActive(true);
    pool.Free(a);
    EXPECT_FALSE(a->Owner().IsActiveSelf());
    EXPECT_EQ(a->Owner().Parent(), &parent);
    EXPECT_EQ(pool.Alloc(), a);

    pool.Grow = true;
    Ref<PooledTile> c = pool.Alloc();
    EXPECT_EQ(pool.Capacity(), 3);
    EXPECT_EQ(pool.HighWater(), 3);
    pool.Free(b);
    pool.Free(c);
    // c was freed last and would be next. As it has been destroyed from outside, the pool must
    // pass over it, hand out b and lower its capacity from 3 to 2.
    c->Owner().Destroy();
    RunFrames(1);
    EXPECT_EQ(pool.Alloc(), b);
    EXPECT_EQ(pool.Capacity(), 2);
    pool.Free(b);
    // Destroys what lies in the pool, here b. a is still handed out and survives, and the pool can
    // make a new instance afterwards.
    pool.Reset();
    RunFrames(1);
    EXPECT_TRUE(a);
    EXPECT_FALSE(b);
    EXPECT_TRUE(pool.Alloc());
}

TEST_F(PoolsTest, AnAssetPoolHasNothingUntilItsTemplateIsLoaded) {
    HeardLog log;
    AssetManager assets;
    AssetPool<SceneObject> pool(assets, "PooledTile", 1, true, nullptr);
    AssetPool<SceneObject> missing(assets, "NoSuchTile", 1, true, parent);
    EXPECT_FALSE(pool.Alloc());
    auto isComplaint = [](const std::string& line) {
        return line.find("Couldn't load asset NoSuchTile") != std::string::npos;
    };
    EXPECT_TRUE(RunFramesUntil([&] { return std::ranges::any_of(log.Lines(), isComplaint) && pool.HasLoaded(); }));
    // No parent was given, so the pool has made one and named it after the template.
    EXPECT_EQ(pool.Alloc()->Parent()->Name(), "PooledTile_Pool");
    EXPECT_FALSE(missing.Alloc());
}

TEST_F(PoolsTest, CreatesNamedInstances) {
    HeardLog log;
    std::string names;
    for (const Ref<SceneObject>& object : PoolUtils::CreatePool("PooledTile", 3, &parent)) {
        // An exclamation mark would give away an object that was created switched on. The numbers
        // in the names start at 0.
        names += object->Name() + (object->IsActiveSelf() ? "!" : " ");
    }
    EXPECT_EQ(names, "PooledTile0 PooledTile1 PooledTile2 ");
    EXPECT_TRUE(PoolUtils::CreatePool("NoSuchTile", 3, &parent).empty());
    EXPECT_THAT(log.Lines(), testing::Contains("PoolUtils::CreatePool - Could not load prefab resource NoSuchTile"));
}

TEST_F(PoolsTest, AStorageHoldsAllMaterialsByTheirNames) {
    AssetManager assets;
    MaterialAssetStorage materials;
    materials.Setup(assets);
    // GetAsset gives null for an unknown name and also before the loading is done. Without this
    // wait, the check for Velvet would pass without proving anything.
    EXPECT_TRUE(RunFramesUntil([&] { return materials.GetAsset("Crowd") != nullptr; }));
    EXPECT_FALSE(materials.GetAsset("Velvet"));
}

TEST_F(PoolsTest, ATextureCacheForgetsTheOldestHoweverOftenItWasAskedFor) {
    TextureCache cache;
    auto texture = std::make_shared<Texture>(Picture({1, 1}));
    // Stores one texture more than fit. "0" is asked for in every round and still goes when the
    // last one comes, so the age in the cache decides and not the last use; "1" is then the oldest
    // left.
    for (int i = 0; i <= TextureCache::kNumTextures; ++i) {
        cache.CacheTexture(std::to_string(i), texture);
        EXPECT_EQ(cache.GetTexture("0") != nullptr, i < TextureCache::kNumTextures) << i;
    }
    EXPECT_EQ(cache.GetTexture("1"), texture);
}

}  // namespace
}  // namespace gridlane
