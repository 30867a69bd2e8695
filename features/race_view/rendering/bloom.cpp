/*
 * Filters the bright parts out of a picture, shrinks them through a chain of ever smaller targets
 * and adds the levels up again on the way back. Publish has to come before the passes, which
 * depend on its global values. The quality level selects the cheaper passes.
 */
#include "features/race_view/rendering/bloom.h"

#include <glm/gtc/color_space.hpp>

#include "engine/view/graphics.h"
#include "features/race_view/lighting/track_render_settings.h"
#include "features/race_view/rendering/shader_ids.h"
#include "features/race_view/rendering/shader_lods.h"
#include "features/race_view/rendering/shader_utils.h"

namespace gridlane {

namespace {

/// The number after each of these passes is a cheaper version of it.
enum Pass { kPrefilter = 0, kDownsample = 2, kUpsample = 4 };

float GammaToLinear(float value) {
    // Above 1 a plain power takes over from the sRGB curve: 2 becomes about 4.6.
    return value <= 1 ? glm::convertSRGBToLinear(glm::vec3(value)).x : std::pow(value, 2.2f);
}

void Publish(const TrackRenderSettings& mood, float sampleScale) {
    float threshold = GammaToLinear(mood.m_bloomThreshold);
    // The small addition keeps the division by the knee below finite when the softness or the
    // threshold is 0. Threshold 1 with softness 0.5 gives about (1, 0.5, 1, 0.5).
    float knee = threshold * mood.m_bloomThresholdSoftness + 0.00001f;
    Graphics::SetGlobal(ShaderIDs::SampleScale, sampleScale);
    Graphics::SetGlobal(ShaderIDs::Threshold, glm::vec4(threshold, threshold - knee, 2 * knee, 0.25f / knee));
    Graphics::SetGlobal(ShaderIDs::Params, glm::vec4(GammaToLinear(mood.m_bloomClamp), 0, 0, 0));
    Graphics::EnableKeyword("BLOOM_LOW", Graphics::QualityLevel() < ShaderLods::MidLod);
}

}  // namespace

Bloom::Steps Bloom::StepsFor(glm::ivec2 size, float diffusion) {
    float logs = std::log2(static_cast<float>(std::max(size.x, size.y))) + std::min(diffusion, 10.f) - 10;
    float whole = std::floor(logs);
    // For 960 x 540 and a diffusion of 7, logs is about 6.9: six steps and a scale of 1.4. The
    // fraction goes into the scale, so the glow widens gradually between whole steps. At least one
    // step remains for tiny pictures.
    return {std::clamp(static_cast<int>(whole), 1, k_maxPyramidSize), 0.5f + logs - whole};
}

bool Bloom::Run(const std::shared_ptr<RenderTexture>& picture, const TrackRenderSettings& mood) {
    if (!ShaderUtils::MakeMaterialOnce(m_bloomMaterial, "Hidden/PostEffectBloom")) {
        Log::Error("Couldn't find PostEffectBloom shader. Disabling bloom.");
        return false;
    }
    glm::ivec2 size = glm::max(picture->Size() / 2, 1);
    Steps steps = StepsFor(size, mood.m_bloomDiffusion);
    Publish(mood, steps.sampleScale);
    int cheaper = Graphics::QualityLevel() < ShaderLods::HighLod ? 1 : 0;

    std::vector<std::shared_ptr<RenderTexture>> pyramid;
    std::shared_ptr<RenderTexture> last = picture;
    for (int i = 0; i < steps.iterations; ++i) {
        pyramid.push_back(Graphics::BorrowTarget(size));
        Graphics::Blit(last, pyramid.back(), m_bloomMaterial.get(), (i == 0 ? kPrefilter : kDownsample) + cheaper);
        last = pyramid.back();
        size = glm::max(size / 2, 1);
    }
    // Starts at the second smallest level, as the smallest is already in last. Each pass needs a
    // new target because it reads the level of the same size. With a single step the loop doesn't
    // run.
    for (int i = steps.iterations - 2; i >= 0; --i) {
        Graphics::SetGlobal(ShaderIDs::BloomTex, pyramid[i]);
        std::shared_ptr<RenderTexture> up = Graphics::BorrowTarget(pyramid[i]->Size());
        Graphics::Blit(last, up, m_bloomMaterial.get(), kUpsample + cheaper);
        last = up;
    }
    // Replaces the level that the loop left under this name, so it has to come last. The result is
    // half as large as the picture.
    Graphics::SetGlobal(ShaderIDs::BloomTex, last);
    return true;
}

}  // namespace gridlane
