/*
 * Checks that Instantiate calls its first callback while the listed objects are still off and its
 * second once they are on. The whole happens once: a second Instantiate calls neither.
 */
#include "platform/assets/prefab_instantiator.h"

#include "engine/program/test_frame.h"

namespace gridlane {
namespace {

class PrefabInstantiatorTest : public testing::Test, protected TestFrame {};

TEST_F(PrefabInstantiatorTest, SwitchesItsObjectsOnOnceBetweenTwoCalls) {
    SceneObject& object = SceneObject::CreateInactive("managers");
    auto& instantiator = SceneObject::Create("holder").AddComponent<PrefabInstantiator>();
    // Fills the list by the name of the field. The null entry must be passed over.
    PrefabInstantiator::StaticClass().FindField("m_prefabObjects")->In<std::vector<Ref<SceneObject>>>(instantiator) = {
        object, nullptr};
    std::string heard;
    for (int i = 0; i < 2; ++i) {
        instantiator.Instantiate([&] { heard += object.IsActiveSelf() ? "late" : "awake "; },
                                 [&] { heard += object.IsActiveSelf() ? "started" : "early"; });
    }
    EXPECT_EQ(heard, "awake started");
    EXPECT_TRUE(instantiator.IsInstantiated());
}

}  // namespace
}  // namespace gridlane
