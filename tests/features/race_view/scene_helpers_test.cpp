// The small components that a template may put on a track's cameras and objects.
#include "engine/ui/image.h"
#include "features/race_view/tracks/challenge_variant_object_enabler.h"
#include "spare/features/billboard.h"
#include "spare/features/camera_helpers.h"
#include "spare/features/environment_cubemap.h"
#include "spare/features/quality_components.h"
#include "tests/features/race_view/drawn_scene.h"

namespace gridlane {
namespace {

using SceneHelpersTest = DrawnScene;

TEST_F(SceneHelpersTest, ABlurringCameraKeepsAnotherOnesViewAndStillShowsItsPicture) {
    Camera& original = SceneObject::Create("Original").AddComponent<Camera>();
    // Switched off, so the picture can come only from the clone; its view must be copied even from
    // a camera that doesn't draw.
    original.SetEnabled(false);
    original.fieldOfView = 33;
    Camera& camera = SceneObject::Create("Clone").AddComponent<Camera>();
    camera.clear = Camera::Clear::Color;
    camera.background = Color(1, 0, 0);
    auto& blur = camera.Owner().AddComponent<BlurCamera>();
    blur.m_cameraToClone = original;
    blur.m_blitMaterial = Assets::Get<Material>("ScreenBlur");
    // Blurring an even red leaves it red, so a dark result would mean that the picture was lost on
    // its way through the material.
    EXPECT_GT(Seen().r, 128);
    EXPECT_EQ(camera.fieldOfView, 33);
}

TEST_F(SceneHelpersTest, WidthAndShapeHoldOnASquarerScreen) {
    // The window is now 4:3. Compared with 16:9 it is narrower by (16/9) / (4/3) = 4/3, so keeping
    // the width takes a flat height of 6 * 4/3 = 8, and the 16:9 still is stretched by the same
    // 4/3 in x.
    Window::Get().Resize({120, 90});
    Camera& camera = SceneObject::Create("Flat").AddComponent<Camera>();
    camera.flatHeight = 6;
    camera.Owner().AddComponent<CameraFixWidth>();
    SceneObject& still = SceneObject::Create("Still");
    still.MakeRect();
    still.AddComponent<RawImage>().SetTexture(std::make_shared<Texture>(Picture({16, 9})));
    still.AddComponent<DistortRenderTexture>();
    RunFrames(3);
    EXPECT_FLOAT_EQ(camera.flatHeight, 8);
    EXPECT_FLOAT_EQ(still.GetTransform().LocalScale().x, 4.f / 3);
}

TEST_F(SceneHelpersTest, ALockedObjectDoesNotTurnWithItsParent) {
    SceneObject& car = SceneObject::Create("Car");
    auto& lock = SceneObject::Create("Sign", &car).AddComponent<LockWorldRotation>();
    lock.m_worldEulerAngles = {0, 90, 0};
    // The parent turns after the lock has been set, so the sign has to be put right during the
    // frame. A world turn of 90 degrees about y makes it face along x.
    car.GetTransform().SetAngles({10, 20, 30});
    RunFrames(1);
    EXPECT_NEAR(lock.GetTransform().Forward().x, 1, 1e-5f);
}

TEST_F(SceneHelpersTest, DetailsShowOnlyOnTheirLevelsAndInTheirSceneries) {
    for (int level : {ShaderLods::LowLod, ShaderLods::MidLod}) {
        SetQuality(level);
        // Two separate switches meet here: the scenery decides whether the hedge itself is active,
        // the quality level whether the renderer below it is. On the low level the leaves
        // therefore stay hidden even in the right scenery.
        SceneObject& hedge = SceneObject::CreateInactive("Hedge");
        auto& leaves = SceneObject::Create("Leaves", &hedge).AddComponent<MeshRenderer>();
        hedge.AddComponent<MeshRendererQualitySetting>().m_enabledOnLowPower = false;
        auto& enabler = hedge.AddComponent<ChallengeVariantObjectEnabler>();
        enabler.m_challengeVariants = {TrackModelVariant::Temperate};
        enabler.SetEnabledForVariant(TrackModelVariant::Hot);
        EXPECT_FALSE(hedge.IsActiveSelf());
        enabler.SetEnabledForVariant(TrackModelVariant::Temperate);
        EXPECT_EQ(leaves.IsActiveAndEnabled(), level == ShaderLods::MidLod);
    }
}

TEST_F(SceneHelpersTest, AnEnvironmentsBoxReachesAMaterialThroughItsAsset) {
    SceneObject& hall = SceneObject::CreateInactive("Hall");
    hall.GetTransform().SetPosition({10, 0, 0});
    hall.GetTransform().SetLocalScale(4);
    // The asset carries the box from the object to materials that know nothing of it: the
    // component fills it, and SetShaderProperties copies it out. At x = 10 with a scale of 4 the
    // box begins at 10 - 2 = 8.
    auto box = std::make_shared<ReflectionCubemapBoxProjection>();
    hall.AddComponent<EnvironmentCubemap>().BoxProjectionAsset = box;
    hall.SetActive(true);
    // A copy, so that the shared car paint keeps its own values.
    std::shared_ptr<Material> paint = Assets::Get<Material>("CarPaint")->Copy();
    box->SetShaderProperties(*paint);
    EXPECT_EQ(paint->Get<glm::vec4>("_ReflectionCubemapMin1"), glm::vec4(8, -2, -2, 0));
}

TEST_F(SceneHelpersTest, AGlintFindsTheLightOfTheScene) {
    Light& sun = SceneObject::Create("Sun").AddComponent<Light>();
    SceneObject& glint = SceneObject::Create("Glint");
    glint.AddComponent<MeshRenderer>();
    // Its light is left unset on purpose; the setup component beside it has to find the sun within
    // one frame.
    auto& bloom = glint.AddComponent<BillboardBloom>();
    glint.AddComponent<BloomAutoSetup>();
    RunFrames(1);
    EXPECT_EQ(bloom.m_mainLight.Get(), &sun);
}

}  // namespace
}  // namespace gridlane
