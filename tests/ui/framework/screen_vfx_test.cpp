/*
 * Checks that a prize effect flies to the spot of the top bar that belongs to the kind of prize. A
 * fake bar gives each spot its own x value, and a fake attractor inside the effect's template
 * keeps the last position it was given. The test spawns the effect for five kinds of prize and
 * compares the two, then looks at the time that the bar was told.
 */
#include "ui/framework/screen_vfx.h"

#include "contracts/home/i_top_bar.h"
#include "tests/ui/framework/screen_manager_fixture.h"
#include "ui/framework/i_particle_attractor.h"

namespace gridlane {
namespace {

class NumberedBar : public Component, public ITopBar {
    DESCRIBE(NumberedBar, Component)
public:
    glm::vec3 GetCurrencyPosition() const override { return {1, 0, 0}; }
    glm::vec3 GetLevelPosition() const override { return {2, 0, 0}; }
    glm::vec3 GetXPPosition() const override { return {3, 0, 0}; }
    glm::vec3 GetGoldPosition() const override { return {5, 0, 0}; }
    glm::vec3 GetDefaultVFXPosition() const override { return {4, 0, 0}; }
    void UnlockUpdateAnimsAt(double gameTime) override { unlockedAt = gameTime; }
    double unlockedAt = 0;
};
DESCRIBED(NumberedBar)

class Attractor : public Component, public IParticleAttractor {
    DESCRIBE(Attractor, Component)
public:
    void SetAttractorPosition(glm::vec3 position) override { last = position; }
    // Static, because the test has no handle on the attractor inside a spawned effect.
    static inline glm::vec3 last{0};
};
DESCRIBED(Attractor)

using ScreenVFXTest = ScreenManagerFixture;

TEST_F(ScreenVFXTest, PrizesFlyToWhereTheTopBarCountsThem) {
    folder.Write("TopBarScreen", R"({"ScreenBase": {}, "children": {"Bar": {"NumberedBar": {}}}})");
    folder.Write("Coins", R"({"children": {"Particles": {"Attractor": {}}}})");
    // The test writes no template called "Missing", so Coins has to load in spite of a name that
    // leads nowhere.
    folder.Write("Effects", R"({"ScreenVFX": {"m_prefabsToLoad": ["Coins", "Missing"]}})");
    Ref<ScreenManager> bars = AddManager("Bars", {"TopBarScreen"});
    injector.Bind<IScreenManager>(bars.Get());
    ScreenVFX& effects = *Assets::Get<ObjectTemplate>("Effects")->Instantiate().Find<ScreenVFX>();
    RunFramesUntil([&] { return effects.GetPrefabForName("Coins") != nullptr; });

    // RaceQuota shares the level's spot, 2, and Card gets the default one, 4.
    const std::pair<PrizeType, float> cases[] = {{PrizeType::Cash, 1},
                                                 {PrizeType::Gold, 5},
                                                 {PrizeType::RaceQuota, 2},
                                                 {PrizeType::XP, 3},
                                                 {PrizeType::Card, 4}};
    for (const auto& [prize, place] : cases) {
        effects.SpawnVFXForMatchPrize("Coins", prize);
        EXPECT_EQ(Attractor::last, glm::vec3(place, 0, 0));
    }
    auto bar = bars->GetScreen("TopBarScreen")->Owner().FindBelow<NumberedBar>(Inactive::Include);
    // The loop runs no frame, so the game time is still that of the last spawn.
    EXPECT_DOUBLE_EQ(bar->unlockedAt, Clock::GameTime() + 1.87);
}

}  // namespace
}  // namespace gridlane
