/*
 * Checks what cameras draw, in which order, and how places and finished pictures pass through
 * them. The tests set up cameras that look along z from -10 at unlit squares, run a frame and read
 * one pixel in the middle of the window or of a target. The colour found there tells which square
 * was drawn last. Two small components hook into the drawing: one reworks the finished picture,
 * the other throws when it is seen.
 */
#include "engine/view/camera.h"

#include "engine/assets/assets.h"
#include "engine/program/test_frame.h"
#include "engine/scene/transform.h"
#include "engine/view/graphics.h"
#include "engine/view/renderer.h"
#include "engine/view/window.h"
#include "tools/play/memory.h"

namespace engine {
namespace {

/// Shows the blurred picture.
class Softener : public Component, public IPicturePass {
    DESCRIBE(Softener, Component)
public:
    void OnPicture(const std::shared_ptr<RenderTexture>& source,
                   const std::shared_ptr<RenderTexture>& target) override {
        auto blur = Assets::Get<Material>("ScreenBlur");
        // Blurring at a quarter of the width and height is cheaper and spreads further: a picture
        // of 400 by 400 is blurred at 100 by 100. The two passes need a target each, because a
        // picture can't be read while it is drawn to.
        std::shared_ptr<RenderTexture> across = Graphics::BorrowTarget(source->Size() / 4);
        std::shared_ptr<RenderTexture> upwards = Graphics::BorrowTarget(source->Size() / 4);
        Graphics::Blit(source, across, blur.get(), 0);
        Graphics::Blit(across, upwards, blur.get(), 1);
        // Scales the blurred picture up again. Whatever lands in `target` is the camera's result,
        // so a pass has to fill it.
        Graphics::Blit(upwards, target);
    }
};
DESCRIBED(Softener)

class FailsWhenSeen : public Component, public ISeenByCamera {
    DESCRIBE(FailsWhenSeen, Component)
public:
    void OnSeen(const Camera&) override { throw std::runtime_error("seen"); }
};
DESCRIBED(FailsWhenSeen)

class CameraTest : public testing::Test, protected TestFrame {
protected:
    CameraTest() { Window::Get(); }

    static Camera& AddCamera(int order, uint32_t layers) {
        Camera& camera = SceneObject::Create("camera").AddComponent<Camera>();
        camera.order = order;
        camera.layers = layers;
        camera.GetTransform().SetPosition({0, 0, -10});
        return camera;
    }
    /// A square of two metres that faces the cameras and isn't lit.
    static MeshRenderer& AddSquare(Color color, int layer, float z) {
        std::vector<MeshVertex> corners;
        for (glm::vec2 corner : {glm::vec2(-1, -1), glm::vec2(-1, 1), glm::vec2(1, 1), glm::vec2(1, -1)}) {
            corners.push_back({.position = {corner, 0}, .color = color.ToBytes()});
        }
        SceneObject& object = SceneObject::Create("square");
        object.SetLayer(layer);
        object.GetTransform().SetPosition({0, 0, z});
        MeshRenderer& renderer = object.AddComponent<MeshRenderer>();
        // The two triangles share the diagonal between corners 0 and 2.
        renderer.mesh = std::make_shared<Mesh>(corners, std::vector<uint32_t>{0, 1, 2, 2, 3, 0});
        // Each square gets a material of its own, so a test can change the queue of one without
        // changing others.
        renderer.material = std::make_shared<Material>(Assets::Get<Shader>("interface"));
        return renderer;
    }
    static Color32 Middle() { return Window::Get().Read().At(960, 540); }
};

constexpr Color32 kRed{255, 0, 0, 255};
constexpr Color32 kGreen{0, 255, 0, 255};
constexpr Color32 kBlue{0, 0, 255, 255};

TEST_F(CameraTest, CamerasDrawInTheirOrderWhatTheirLayersShow) {
    ExpectException("Seeing square");
    // The later camera is created first on purpose, so the order of creation can't pass for the
    // `order` that is tested. It shows layer 1 alone, and the other shows layer 0 alone.
    Camera& front = AddCamera(2, 1 << 1);
    Camera& back = AddCamera(1, 1 << 0);
    back.clear = Camera::Clear::Color;
    back.background = kBlue;
    AddSquare(kRed, 0, -5);
    MeshRenderer& far = AddSquare(kGreen, 1, 0);
    std::string calls;
    Camera::AfterDrawing().Add(&back, [&](Ref<Camera> camera) { calls += camera == &back ? "back " : "front "; });
    RunFrames(1);
    EXPECT_EQ(Middle(), kGreen);  // further away, but drawn by the later camera
    EXPECT_EQ(calls, "back front ");
    far.SetEnabled(false);
    RunFrames(1);
    EXPECT_EQ(Middle(), kRed);
    // At -8 this square is the nearest to the camera and would turn the middle green if it were
    // drawn. The object that throws is left out, and the red one still appears.
    AddSquare(kGreen, 0, -8).Owner().AddComponent<FailsWhenSeen>();
    RunFrames(1);
    EXPECT_EQ(Middle(), kRed);  // an error in one object doesn't stop the drawing
    // A camera that clears wipes what earlier ones drew. Its own green square is switched off, so
    // the background is all that is left.
    front.clear = Camera::Clear::Color;
    front.background = kBlue;
    RunFrames(1);
    EXPECT_EQ(Middle(), kBlue);
    // The main camera is the one with the lower order here, though it was created second and
    // doesn't draw last.
    EXPECT_EQ(Camera::Main(), &back);
}

TEST_F(CameraTest, SeeThroughThingsAreDrawnFromFarToNearUnlessTheirOrderSaysElse) {
    AddCamera(0, ~0u).clear = Camera::Clear::Color;
    MeshRenderer& near = AddSquare(kRed, 0, -5);
    MeshRenderer& far = AddSquare(kGreen, 0, 0);
    // This queue makes both count as see-through, so they are sorted by distance. The nearer red
    // one is drawn last and covers the green one.
    near.material->queue = far.material->queue = 3000;
    RunFrames(1);
    EXPECT_EQ(Middle(), kRed);
    // The sorting order comes before the distance: the green square is now drawn last although it
    // is further away.
    far.sortingOrder = 1;
    RunFrames(1);
    EXPECT_EQ(Middle(), kGreen);
}

TEST_F(CameraTest, AShapeThatOnlyTheCardKeepsIsDrawnAndCanBeFetchedBack) {
    AddCamera(0, ~0u);
    MeshRenderer& square = AddSquare(kRed, 0, 0);
    square.mesh->LeaveToCard();
    RunFrames(1);
    EXPECT_EQ(Middle(), kRed);
    // Asking for the corners after they were left to the card must bring back the same values in
    // the same order.
    EXPECT_EQ(square.mesh->Vertices().at(2).position, glm::vec3(1, 1, 0));
    EXPECT_THAT(square.mesh->Triangles(), testing::ElementsAre(0, 1, 2, 2, 3, 0));
}

TEST(MeshTest, AShapeThatIsLeftToTheCardTakesNoMemoryTwice) {
    Window::Get();  // it loads the driver, whose own memory doesn't count
    Mesh mesh(std::vector<MeshVertex>(200'000), {0, 1, 2});
    // Taken after the mesh is built, so the bound covers just what handing it over adds.
    double before = gridlane::MegabytesInUse();
    mesh.LeaveToCard();
    EXPECT_LT(gridlane::MegabytesInUse(), before + 6) << "software keeps the card's copy in the same memory";
}

TEST_F(CameraTest, PlacesLeadToTheScreenAndBack) {
    Camera& camera = AddCamera(0, ~0u);
    // A turned camera makes sure that the rotation is undone as well, not just the position.
    camera.GetTransform().SetAngles({10, 30, 0});
    for (bool flat : {false, true}) {
        camera.isFlat = flat;
        // The third value is the distance from the camera in world units, and it has to survive
        // the way there and back in both projections.
        glm::vec3 world = camera.ScreenToWorld({300, 800, 7});
        glm::vec3 screen = camera.WorldToScreen(world);
        EXPECT_NEAR(screen.x, 300, 0.1f);
        EXPECT_NEAR(screen.y, 800, 0.1f);
        EXPECT_NEAR(screen.z, 7, 0.001f);
    }
    camera.SetHorizontalFieldOfView(90);
    EXPECT_NEAR(camera.HorizontalFieldOfView(), 90, 0.001f);
    // `fieldOfView` is the vertical angle. At 16:9 a horizontal angle of 90 degrees gives 2 *
    // atan(9 / 16), about 58.7.
    EXPECT_NEAR(camera.fieldOfView, 58.7155f, 0.001f);
}

TEST_F(CameraTest, APassChangesTheFinishedPictureOfItsCamera) {
    Camera& camera = AddCamera(0, ~0u);
    camera.clear = Camera::Clear::Color;
    camera.background = Color(0, 0, 0);
    auto target = std::make_shared<RenderTexture>(glm::ivec2(400, 400), TargetKind::ColorsAndDepth);
    camera.SetTarget(target);
    AddSquare(kRed, 0, 0);
    RunFrames(1);
    // Counts pixels that are neither dark nor fully red. A sharp square on black has none, while a
    // blurred edge has many.
    auto halfLit = [&] {
        Picture picture = target->Read();
        return std::ranges::count_if(picture.Pixels(), [](Color32 c) { return c.r > 20 && c.r < 200; });
    };
    EXPECT_EQ(halfLit(), 0);
    EXPECT_EQ(target->Read().At(200, 200), kRed);
    Softener& softener = camera.Owner().AddComponent<Softener>();
    RunFrames(1);
    EXPECT_GT(halfLit(), 100);
    softener.SetEnabled(false);
    RunFrames(1);
    EXPECT_EQ(halfLit(), 0);
}

}  // namespace
}  // namespace engine
