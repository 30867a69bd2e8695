/*
 * Exercises the graphics helpers through their results: generated and combined meshes, GUIDs kept
 * in materials, crossing segments, particle effects and TGA files. The tests share a fixture with
 * a TestFrame, because combining meshes and emitting particles need frames to run before there is
 * something to look at. The others call a helper and compare its answer at once.
 */
#include <unistd.h>

#include "engine/core/file.h"
#include "engine/program/test_frame.h"
#include "foundation/graphics/mesh_utils.h"
#include "foundation/maths/intersect_utils.h"
#include "platform/assets/particle_system_utils.h"
#include "spare/foundation/combine_sub_meshes.h"
#include "spare/foundation/material_extensions.h"
#include "spare/foundation/texture2d_encode_to_tga.h"

namespace gridlane {

namespace {

class GraphicsUtilsTest : public testing::Test, protected TestFrame {};

TEST_F(GraphicsUtilsTest, SphereAndCubeShowTheirOutside) {
    EXPECT_EQ(MeshUtils::GetSphere(2)->Vertices().size(), 402u);
    for (const auto& [mesh, faces] :
         {std::pair(MeshUtils::GetSphere(2), 768), std::pair(MeshUtils::GetCube(1, 2, 3), 12)}) {
        // Counts the triangles that face away from the origin. The cross product of two edges is
        // the face's normal, and its dot product with a corner is positive when it points
        // outwards. This holds because both shapes are convex and surround the origin. A cube has
        // 6 sides of 2 triangles, hence 12.
        int outwards = 0;
        for (size_t i = 0; i < mesh->Triangles().size(); i += 3) {
            auto at = [&](size_t corner) { return mesh->Vertices().at(mesh->Triangles()[i + corner]).position; };
            outwards += glm::dot(glm::cross(at(1) - at(0), at(2) - at(0)), at(0)) > 0;
        }
        EXPECT_EQ(outwards, faces);
    }
}

TEST_F(GraphicsUtilsTest, CombinedMeshesStayWhereTheyWere) {
    SceneObject& model = SceneObject::Create("Model");
    // Moves the parent away from the origin, so a combined mesh that applied this position twice
    // or not at all would show up in the centre below.
    model.GetTransform().SetPosition({100, 0, 0});
    MeshRenderer& whole = model.AddComponent<MeshRenderer>();
    CombineSubMeshes& combine = model.AddComponent<CombineSubMeshes>();
    for (float y : {2.f, 6.f}) {
        MeshRenderer& part = SceneObject::Create("Part", &model).AddComponent<MeshRenderer>();
        part.GetTransform().SetLocalPosition({0, y, 0});
        part.mesh = MeshUtils::GetCube(1, 1, 1);
        part.material = std::make_shared<Material>();
        combine.m_meshFiltersToCombine.emplace_back(part);
    }
    RunFrames(1);
    // After one frame the parts no longer count as renderers; only the combined one is left.
    EXPECT_EQ(Renderer::All(), std::vector<Renderer*>{&whole});
    EXPECT_EQ(whole.material, combine.m_meshFiltersToCombine[0]->material);
    // Unit cubes at heights 2 and 6 reach from 1.5 to 6.5, which makes a height of 5 and a centre
    // at 4.
    EXPECT_EQ(whole.WorldBounds().Size(), glm::vec3(1, 5, 1));
    EXPECT_EQ(ModelUtils::CalculateCenter(model), glm::vec3(100, 4, 0));
}

TEST_F(GraphicsUtilsTest, AMaterialKeepsAnIdentifier) {
    Material material;
    EXPECT_EQ(MaterialExtensions::GetGuid(material, "_Id"), std::nullopt);
    MaterialExtensions::SetGuid(material, "_Id", "000A0B0C-FFFF-1234-5678-9ABCDEF00001");
    // The identifier comes back as 32 lower-case digits without dashes, whatever form it was set
    // in.
    EXPECT_EQ(MaterialExtensions::GetGuid(material, "_Id"), "000a0b0cffff123456789abcdef00001");
    EXPECT_THROW(MaterialExtensions::SetGuid(material, "_Id", "12-34"), std::invalid_argument);
}

TEST_F(GraphicsUtilsTest, SegmentsCrossTouchOrMiss) {
    auto meets = [](glm::vec2 from, glm::vec2 to) {
        return IntersectUtils::DoLineSegmentsIntersect({0, 0}, {2, 2}, from, to);
    };
    EXPECT_TRUE(meets({0, 2}, {2, 0}));
    // The direction of a segment makes no difference.
    EXPECT_TRUE(meets({2, 0}, {0, 2}));
    // Sharing just the end point (2, 2) counts as meeting.
    EXPECT_TRUE(meets({2, 2}, {5, 0}));
    // Lies on the same line but begins beyond the end.
    EXPECT_FALSE(meets({3, 3}, {4, 4}));
    // Heads for the crossing at (1, 1) and stops 0.1 short of it.
    EXPECT_FALSE(meets({0, 2}, {0.9f, 1.1f}));
}

TEST_F(GraphicsUtilsTest, AnEffectIsPlacedOnlyWhenItStartsAndVanishesWhenItStops) {
    Ref<ParticleEmitter> sparks = SceneObject::Create("Sparks").AddComponent<ParticleEmitter>();
    // Gives the emitter time to produce the particle that is looked at below.
    RunSeconds(0.5);
    ParticleSystemUtils::LimitVelocityOverLifeTime(sparks, 0.25f);
    EXPECT_EQ(sparks->Particles().at(0).velocity.z, 0.25f);
    // The emitter is already playing, so Play leaves it where it is.
    ParticleSystemUtils::Play(sparks, {1, 0, 0}, RotationFromAngles({}));
    EXPECT_EQ(sparks->GetTransform().LocalPosition().x, 0);
    ParticleSystemUtils::Stop(sparks);
    EXPECT_THAT(sparks->Particles(), testing::IsEmpty());
    // Now it starts from a standstill and takes the new position.
    ParticleSystemUtils::Play(sparks, {1, 0, 0}, RotationFromAngles({}));
    EXPECT_TRUE(sparks->IsPlaying());
    EXPECT_EQ(sparks->GetTransform().LocalPosition().x, 1);
}

TEST_F(GraphicsUtilsTest, ATgaFileHasItsSizeAndBlueFirst) {
    // The process number keeps test runs at the same time from writing to one file.
    std::filesystem::path file = std::filesystem::temp_directory_path() / fmt::format("gridlane-{}.tga", getpid());
    Texture2D_EncodeToTGA::SaveToTGA(Texture(Picture({256, 128}, {1, 2, 3, 255})), file);
    std::string bytes = File::Read(file).value();
    std::filesystem::remove(file);
    // An 18-byte header is followed by 4 bytes for each pixel, without compression.
    EXPECT_EQ(bytes.size(), 18u + 256 * 128 * 4);
    // From offset 12 on: width 256 and height 128, low byte first, 32 bits per pixel, 8 of them
    // alpha, then the first pixel as blue, green, red, alpha. The length is given because the text
    // begins with a zero byte, at which it would otherwise end.
    EXPECT_EQ(bytes.substr(12, 10), std::string("\x00\x01\x80\x00\x20\x08\x03\x02\x01\xff", 10));
}

}  // namespace

}  // namespace gridlane
