/*
 * Checks that large textures load their pixels when drawn and give them back once the budget is
 * exceeded and they have gone unseen for long enough. Drawings are compared as PNG texts of a
 * small target, so a reloaded texture must look exactly the same.
 */
#include "engine/view/large_texture.h"

#include "engine/program/test_frame.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"

namespace engine {
namespace {

class LargeTextureTest : public testing::Test, protected TestFrame {
protected:
    LargeTextureTest() { Window::Get(); }

    static std::shared_ptr<LargeTexture> Get(const std::string& name) {
        return std::dynamic_pointer_cast<LargeTexture>(Assets::Get<Texture>(name));
    }
    static std::string Drawn(const std::shared_ptr<Texture>& texture) {
        auto target = std::make_shared<RenderTexture>(glm::ivec2(32));
        Graphics::Blit(texture, target);
        return target->Read().ToPng();
    }
};

TEST_F(LargeTextureTest, BeyondTheBudgetTheLongestUnseenGivesItsPixelsBackAndLooksTheSameAgain) {
    LargeTexture::budget = 32;  // enough for two of the paddock
    std::shared_ptr<LargeTexture> seen = Get("HomeBackdrop");
    std::shared_ptr<LargeTexture> unseen = Get("BootSplash");
    EXPECT_FALSE(unseen->HasPixels()) << "until it is drawn";
    std::string before = Drawn(unseen);
    RunFrames(1, 1);
    EXPECT_NE(Drawn(seen), before);

    // A third texture goes beyond the budget, but `unseen` was drawn too recently to be given up.
    Drawn(Get("CampaignBackdrop"));
    EXPECT_TRUE(unseen->HasPixels()) << "it may still be on the screen";
    RunFrames(1, LargeTexture::kSecondsKept);
    // Drawing `seen` again makes `unseen` the one that has waited longest when the next texture
    // needs room.
    Drawn(seen);
    Drawn(Get("ModeCampaign"));
    EXPECT_TRUE(seen->HasPixels());
    EXPECT_FALSE(unseen->HasPixels());
    EXPECT_EQ(Drawn(unseen), before);
}

}  // namespace
}  // namespace engine
