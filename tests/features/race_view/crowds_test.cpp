/*
 * Builds small scenes by hand and checks what a frame makes of them: which crowd mesh a camera
 * draws, how loud spectators are, and where cards and glints end up. The crowd tests draw through
 * DrawnScene, so an unexpected line in the log also fails them. A test sets public fields first,
 * then runs a frame, because the components act on the new values during that frame. Results are
 * read from renderers, meshes and sound sources, not from the components' own state.
 */
#include "features/race_view/crowds/crowd_generator.h"
#include "features/race_view/crowds/crowd_noise.h"
#include "features/race_view/tracks/track_data.h"
#include "spare/features/billboard.h"
#include "spare/features/imposter_renderer.h"
#include "tests/features/race_view/drawn_scene.h"

namespace gridlane {

namespace {

using CrowdsTest = DrawnScene;

TEST_F(CrowdsTest, EachCameraGetsThePeopleFromNearToFar) {
    CrowdGenerator& crowd = SceneObject::Create("Crowd").AddComponent<CrowdGenerator>();
    crowd.m_imposterMaterial = Assets::Get<Material>("Crowd");
    const glm::vec3 places[] = {{0, 0, -5}, {0, 0, 5}, {-5, 0, 0}, {5, 0, 0}};
    // The people are given in a jumbled order, so a mesh that begins with the nearest one can't
    // get that from the order of the input.
    crowd.SetPeople({{places[3]}, {places[1]}, {places[0]}, {places[2]}});
    Camera& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    std::vector<glm::vec3> firstDrawn;
    // The list is rewritten on each drawing, so after RunFrames(1) it holds just that frame. It
    // takes the first vertex of each renderer listed at that moment, which tells whose card comes
    // first in the mesh.
    Camera::BeforeDrawing().Add(&camera, [&](Ref<Camera>) {
        firstDrawn.clear();
        for (Renderer* shown : Renderer::All()) {
            firstDrawn.push_back(shown->As<MeshRenderer>()->mesh->Vertices()[0].position);
        }
    });
    for (glm::vec3 nearest : places) {
        // Four times the place puts the camera behind that person. For (0, 0, -5) it stands at z =
        // -20, 15 m from the nearest, about 20.6 m from the two at the sides and 25 m from the
        // farthest, so no two orders could be mixed up at the front.
        camera.GetTransform().SetPosition(nearest * 4.f);
        camera.GetTransform().LookAt({0, 0, 0});
        RunFrames(1);
        EXPECT_EQ(firstDrawn, std::vector{nearest});
    }
    crowd.m_visible = false;
    RunFrames(1);
    EXPECT_THAT(firstDrawn, testing::IsEmpty());
    // The four renderers are listed again once the frame is over. Choosing one, or hiding the
    // crowd, holds only while a camera draws.
    EXPECT_EQ(Renderer::All().size(), 4u);

    // With the list one mesh short, CreateMeshes must end without child objects instead of keeping
    // some of the old ones.
    crowd.m_crowdMeshes.pop_back();
    crowd.CreateMeshes();
    RunFrames(1);
    EXPECT_THAT(crowd.Owner().Children(), testing::IsEmpty());
}

TEST_F(CrowdsTest, SpectatorsAreHeardWhereTheyStand) {
    SceneObject& track = SceneObject::Create("Track");
    SceneObject& car = SceneObject::Create("Car", &track);
    track.AddComponent<TrackData>().m_player = car;
    CrowdGenerator& crowd = SceneObject::Create("Crowd", &track).AddComponent<CrowdGenerator>();
    crowd.m_imposterMaterial = Assets::Get<Material>("Crowd");
    // A thousand people share one spot at x = 500, while the object with the sound source is given
    // no place of its own. The volume therefore has to follow the car's distance from the people:
    // almost nothing at 500 m, over half at 40 m and exactly 1 among them.
    crowd.SetPeople(CrowdGenerator::CrowdMesh(1000, {{500, 0, 0}}));
    SceneObject& place = SceneObject::Create("Spectators", &track);
    SoundSource& source = place.AddComponent<SoundSource>();
    place.AddComponent<CrowdNoise>().OnMusicStopped();
    auto volumeAt = [&](float x) {
        car.GetTransform().SetPosition({x, 0, 0});
        RunFrames(1, 1);
        return source.Volume();
    };
    EXPECT_LT(volumeAt(0), 0.01f);
    EXPECT_GT(volumeAt(460), 0.5f);
    EXPECT_EQ(volumeAt(500), 1);
}

TEST_F(CrowdsTest, AScreenBillboardKeepsItsDistanceFromTheCameraAndFacesIt) {
    SceneObject& camera = SceneObject::Create("Camera");
    camera.GetTransform().SetPosition({100, 0, 0});
    BillboardScreen& billboard =
        SceneObject::Create("Card", &SceneObject::Create("Parent")).AddComponent<BillboardScreen>();
    billboard.SetCamera(camera);
    RunFrames(1);
    // The card hangs 35 m from the camera on the line to its parent: 100 - 35 = 65.
    EXPECT_EQ(billboard.GetTransform().Position(), glm::vec3(65, 0, 0));
    EXPECT_NEAR(billboard.GetTransform().Forward().x, 1, 0.001f);
}

TEST_F(CrowdsTest, AGlintFadesAndShrinksWithTheAngleAndLeavesTheSharedMeshAlone) {
    SceneObject& camera = SceneObject::Create("Camera");
    MeshRenderer& renderer = SceneObject::Create("Glint").AddComponent<MeshRenderer>();
    renderer.mesh = Assets::Get<Mesh>("Quad");
    BillboardBloom& glint = renderer.Owner().AddComponent<BillboardBloom>();
    glint.m_lightingType = BillboardBloom::LightingType::Emissive;
    glint.m_normalTransform = SceneObject::Create("Surface").GetTransform();
    glint.SetCamera(camera);
    for (auto [cosine, strength] : {std::pair(0.95f, 1.f), std::pair(0.8f, 0.5f), std::pair(0.6f, 0.f)}) {
        // Puts the camera at distance 1 from the surface, at the angle with the given cosine: 0.8
        // gives (0.6, 0, 0.8). At that cosine the strength is one half, so alpha is near 127.5 and
        // the width is 0.2 + 0.8 * 0.5 = 0.6.
        camera.GetTransform().SetPosition({std::sqrt(1 - cosine * cosine), 0, cosine});
        RunFrames(1);
        EXPECT_NEAR(renderer.mesh->Vertices()[0].color.a, 255 * strength, 1);
        EXPECT_NEAR(renderer.mesh->GetBounds().Size().x, 0.2f + 0.8f * strength, 0.001f);
    }
    // The last round left the glint 0.2 wide, so a width of 1 here proves that it changed a mesh
    // of its own.
    EXPECT_EQ(Assets::Get<Mesh>("Quad")->GetBounds().Size().x, 1);
}

TEST_F(CrowdsTest, ASpectatorWhoStandsAloneIsOneCardHoweverOftenItIsMade) {
    auto& spectator = SceneObject::Create("Marshal").AddComponent<ImposterRenderer>();
    spectator.m_imposterMaterial = Assets::Get<Material>("Crowd");
    spectator.m_imposterMesh.imposterID = 3;
    spectator.m_serialised = true;
    // Made twice on purpose: the second call must replace the first card or keep it, never add
    // another. The ID 3 then shows both in the child's name and in the texture coordinates.
    spectator.CreateMesh();
    spectator.CreateMesh();
    RunFrames(1);
    ASSERT_EQ(spectator.Owner().Children().size(), 1u);
    const Mesh& card = *spectator.Owner().FindChild("ImposterMesh_3")->Find<MeshRenderer>()->mesh;
    EXPECT_EQ(card.Vertices().back().uv, glm::vec2(9, 1));
}

}  // namespace

}  // namespace gridlane
