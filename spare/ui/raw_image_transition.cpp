/*
 * Fades a raw image from one texture to another by giving it a blending material for a while.
 * Setup stores the image, its present material and the new texture. Start puts the blending
 * material on, Update raises the blend value, and Restore brings the old material back.
 */
#include "spare/ui/raw_image_transition.h"

#include "engine/program/clock.h"

namespace gridlane {

void RawImageTransition::Start(FinishCallback onFinish) {
    m_hasStarted = true;
    m_onFinishCallback = std::move(onFinish);
}

void RawImageTransition::Cancel(bool /*clearImage*/) {
    Finish(false);
}

void RawImageTransition::Finish(bool isCompleted) {
    m_hasStarted = false;
    // The callback is taken out before it is called, so it runs at most once, even if it cancels
    // the transition itself.
    if (FinishCallback finished = std::exchange(m_onFinishCallback, nullptr)) {
        finished(isCompleted);
    }
}

RawImageBlendTransition::RawImageBlendTransition(const Material& blendMaterial, float maxTransitionTime)
    : m_transitionMaterial(blendMaterial.Copy()), m_maxTransitionTime(std::max(maxTransitionTime, 0.0f)) {}

void RawImageBlendTransition::Setup(const Ref<RawImage>& rawImage, const AssetHandle<Texture>& finalImage) {
    m_rawImage = rawImage;
    m_oldRawImageMaterial = rawImage->GetMaterial();
    m_finalImageHandle = finalImage;
}

void RawImageBlendTransition::Start(FinishCallback onFinish) {
    RawImageTransition::Start(std::move(onFinish));
    m_transitionMaterial->Set(kSecondTexShaderName, m_finalImageHandle.Asset());
    m_transitionMaterial->Set(kBlendValueShaderName, 0.0f);
    m_rawImage->SetMaterial(m_transitionMaterial);
}

void RawImageBlendTransition::Update() {
    if (!HasStarted()) {
        return;
    }
    // With a limit of 0.1 and frames of 0.04 seconds, the blend value goes 0.4, 0.8, 1, and the
    // fourth call completes. A limit of 0 completes in the first call, so nothing is divided by
    // zero.
    if (m_currentTransitionTime < m_maxTransitionTime) {
        m_currentTransitionTime += Clock::FrameTime();
        m_transitionMaterial->Set(kBlendValueShaderName, std::min(m_currentTransitionTime / m_maxTransitionTime, 1.0f));
    } else {
        // The new texture is in place before the callback runs.
        Restore(true);
        Finish(true);
    }
}

void RawImageBlendTransition::Cancel(bool clearImage) {
    RawImageTransition::Cancel(clearImage);
    Restore(clearImage);
}

void RawImageBlendTransition::Restore(bool showFinalImage) {
    if (m_rawImage) {
        m_rawImage->SetMaterial(m_oldRawImageMaterial);
        if (showFinalImage) {
            m_rawImage->SetTexture(m_finalImageHandle.Asset());
        }
    }
}

}  // namespace gridlane
