#include "platform/corvex_singleton.h"

#include <fstream>

#include "engine/assets/assets.h"
#include "engine/program/test_frame.h"
#include "platform/phone.h"

namespace gridlane {
namespace {

class Bakery : public CorvexSingleton<Bakery> {
    DESCRIBE(Bakery, CorvexSingleton<Bakery>, loaves)
public:
    int loaves = 0;
};
DESCRIBED(Bakery)

class CorvexSingletonTest : public ::testing::Test, protected TestFrame {
protected:
    CorvexSingletonTest() {
        Bakery::Destroy();
        Bakery::SetLazyCreate(true);
    }
};

TEST_F(CorvexSingletonTest, IsMadeOnFirstUseAndOutlivesItsScene) {
    EXPECT_FALSE(Bakery::Exists());
    Ref<Bakery> bakery = Bakery::Get();
    EXPECT_EQ(bakery->Owner().Name(), "Bakery");
    EXPECT_EQ(Bakery::Get(), bakery);
    Scene::Active().Unload();
    RunFrames(1);
    EXPECT_TRUE(Bakery::Exists());
    EXPECT_FALSE(Bakery::LazyCreate());
}

TEST_F(CorvexSingletonTest, IsTheOneThatStandsInTheScene) {
    Bakery& there = SceneObject::Create("Corner shop").AddComponent<Bakery>();
    EXPECT_EQ(Bakery::Get(), &there);
    EXPECT_EQ(there.Owner().Name(), "Bakery");
}

TEST_F(CorvexSingletonTest, StaysAwayOnceDestroyedUntilItIsCreated) {
    Bakery::Create();
    Bakery::Destroy();
    EXPECT_FALSE(Bakery::Get());
    EXPECT_TRUE(Bakery::Create());
    RunFrames(1);
    Bakery::Get()->Owner().Destroy();
    RunFrames(1);
    EXPECT_FALSE(Bakery::Get());
}

TEST_F(CorvexSingletonTest, ComesFromTheTemplateOfItsPlatform) {
    std::filesystem::path folder = ::testing::TempDir() + "corvex_singleton_test";
    std::filesystem::create_directories(folder / "templates");
    auto write = [&](const char* name, int loaves) {
        std::ofstream(folder / "templates" / name) << fmt::format(R"({{"Bakery": {{"loaves": {}}}}})", loaves);
    };
    write("Bakery.json", 1);
    write("BakeryAndroid.json", 2);
    write("BakeryAndroidTV.json", 3);
    write("BakeryDebugAndroid.json", 4);
    Assets::SetRoot(folder);
    EXPECT_EQ(Bakery::Create()->loaves, 2);
    EXPECT_EQ(Bakery::Get()->Owner().Name(), "Bakery");
    Bakery::Destroy();
    Phone::Current().isTelevision = true;
    EXPECT_EQ(Bakery::Create()->loaves, 3);
    Phone::Current().isTelevision = false;
    Assets::SetRoot("data");
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace gridlane
