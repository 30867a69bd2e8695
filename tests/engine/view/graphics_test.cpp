/*
 * Checks copying between pictures, where shader values come from, the lending of temporary targets
 * and the skipping of unchanged frames. Most checks draw into a tiny target and read its pixels
 * back. The window and its frames are shared by the tests, so one that changes the window's size
 * has to restore it.
 */
#include "engine/view/graphics.h"

#include "engine/view/draw_list.h"
#include "engine/view/window.h"

namespace engine {
namespace {

constexpr Color32 kRed{255, 0, 0, 255};
constexpr Color32 kBlue{0, 0, 255, 255};

TEST(Graphics, DrawsAndCopiesThePictureAsItIs) {
    Picture picture({4, 2}, kRed);
    picture.At(0, 0) = kBlue;  // the lower left pixel
    auto source = std::make_shared<Texture>(picture);
    // Smooth filtering would mix red and blue at the borders, and the exact comparisons below
    // would fail.
    source->SetFilter(TextureFilter::Point);
    auto target = std::make_shared<RenderTexture>(glm::ivec2(8, 4));
    Graphics::Blit(source, target);
    Picture drawn = target->Read();
    // Each pixel grows to a block of 2 by 2. Blue fills columns and rows 0 to 1, and its
    // neighbours to the right and above start at 2.
    EXPECT_EQ(drawn.At(1, 1), kBlue);
    EXPECT_EQ(drawn.At(2, 1), kRed);
    EXPECT_EQ(drawn.At(1, 2), kRed);
    std::optional<Picture> again = Picture::Decode(drawn.ToPng());
    ASSERT_TRUE(again);
    EXPECT_TRUE(std::ranges::equal(again->Pixels(), drawn.Pixels()));
}

TEST(Graphics, ShadersReadTheMaterialThenTheGlobalsThenTheirOwnValues) {
    auto shader = std::make_shared<Shader>("test", R"(
#pragma keywords FLIPPED
#pragma depth off
uniform vec4 _Tone = vec4(0, 0, 1, 1);
#ifdef VERTEX
void main() { gl_Position = vec4(vertexPosition, 1); }
#else
void main() {
#ifdef FLIPPED
    result = vec4(1 - _Tone.rgb, 1);
#else
    result = _Tone;
#endif
}
#endif)");
    Material material(shader);
    auto target = std::make_shared<RenderTexture>(glm::ivec2(1, 1));
    auto drawn = [&] {
        Graphics::Blit(nullptr, target, &material);
        return target->Read().At(0, 0);
    };
    // Nothing is set yet, so the default in the shader's own declaration counts. Each step below
    // adds a stronger source without removing the weaker one.
    EXPECT_EQ(drawn(), kBlue);
    Graphics::SetGlobal("_Tone", glm::vec4(0, 1, 0, 1));
    EXPECT_EQ(drawn(), (Color32{0, 255, 0, 255}));
    material.Set("_Tone", Color(1, 0, 0));
    EXPECT_EQ(drawn(), kRed);
    material.EnableKeyword("FLIPPED");
    // The keyword picks the other branch, which turns the material's red (1, 0, 0) into (0, 1, 1).
    EXPECT_EQ(drawn(), (Color32{0, 255, 255, 255}));
    EXPECT_TRUE(material.Has("_Tone"));
    EXPECT_FALSE(material.Has("_Tint"));
}

TEST(Graphics, ABorrowedTargetIsLentAgainOnlyInALaterFrame) {
    // The handle is given up at once, but the target stays taken until the frame ends. The bare
    // pointer is kept just for comparison.
    const RenderTexture* first = Graphics::BorrowTarget({16, 16}).get();
    EXPECT_NE(Graphics::BorrowTarget({16, 16}).get(), first);
    Window::Get().Show();
    EXPECT_EQ(Graphics::BorrowTarget({16, 16}).get(), first);
}

TEST(Graphics, AWindowThatIsResizedLeavesNoBorrowedTargetsOfItsOldSizes) {
    Window& window = Window::Get();
    const glm::ivec2 size = window.Size();
    window.Show();
    // A weak pointer watches the target without keeping it alive, which would spoil the check.
    std::weak_ptr<RenderTexture> borrowed = Graphics::BorrowTarget(size);
    window.Resize(size + 2);
    window.Show();
    EXPECT_TRUE(borrowed.expired());
    window.Resize(size);
}

TEST(Graphics, AFrameLikeTheLastOneIsNotDrawnAgain) {
    auto source = std::make_shared<Texture>(Picture({1, 1}, kRed));
    auto target = std::make_shared<RenderTexture>(glm::ivec2(1, 1));
    auto isDrawn = [&] {
        DrawList::BeginFrame();
        Graphics::Blit(source, target);
        return DrawList::EndFrame();
    };
    // Gives true as soon as one of up to three equal frames is skipped, so a few repeats may still
    // be drawn before the list settles.
    auto settles = [&] { return !isDrawn() || !isDrawn() || !isDrawn(); };
    EXPECT_TRUE(isDrawn());
    EXPECT_TRUE(settles());
    EXPECT_EQ(target->Read().At(0, 0), kRed);

    EXPECT_TRUE(settles());
    source = std::make_shared<Texture>(Picture({1, 1}, kBlue));
    // The calls are the same as before and just the texture differs, which must be enough to draw
    // again.
    EXPECT_TRUE(isDrawn());
    EXPECT_EQ(target->Read().At(0, 0), kBlue);
}

TEST(Color, ReadsAndWritesHexadecimalText) {
    EXPECT_EQ(ColorFromHex("#FF8000"), (Color32{255, 128, 0, 255}));
    EXPECT_EQ(ColorFromHex("ff800040"), (Color32{255, 128, 0, 64}));
    // Short forms are refused: a colour needs six digits, or eight with alpha.
    EXPECT_EQ(ColorFromHex("#ff80"), std::nullopt);
    EXPECT_EQ(ColorFromHex("#ff80zz"), std::nullopt);
    EXPECT_EQ(ToHex({255, 128, 0, 64}), "#ff800040");
    // 0.5 * 255 = 127.5 is rounded up to 128, and values outside 0 to 1 are clamped.
    EXPECT_EQ(Color(0.5f, 2, -1, 1).ToBytes(), (Color32{128, 255, 0, 255}));
}

}  // namespace
}  // namespace engine
