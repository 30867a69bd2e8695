// Changes a raw image from its current texture to another one.
#pragma once

#include "engine/ui/image.h"
#include "platform/assets/asset_handle.h"

namespace gridlane {

/// Use it once: call Setup, then Start, and then Update in every frame.
class RawImageTransition : public Object {
public:
    /// Called with true when the transition was completed, and with false when it was cancelled.
    using FinishCallback = std::function<void(bool isCompleted)>;

    virtual void Setup(const Ref<RawImage>& rawImage, const AssetHandle<Texture>& finalImage) = 0;
    virtual void Update() = 0;
    virtual void Start(FinishCallback onFinish);
    /// Shows the final texture at once, unless `clearImage` is false.
    virtual void Cancel(bool clearImage = true);
    bool HasStarted() const { return m_hasStarted; }

protected:
    void Finish(bool isCompleted);

private:
    FinishCallback m_onFinishCallback;
    bool m_hasStarted = false;
};

/// Blends the two textures. The material must have the values "_SecondTex" and "_BlendValue".
class RawImageBlendTransition : public RawImageTransition {
public:
    static constexpr const char* kSecondTexShaderName = "_SecondTex";
    static constexpr const char* kBlendValueShaderName = "_BlendValue";

    explicit RawImageBlendTransition(const Material& blendMaterial, float maxTransitionTime = 0.1f);

    void Setup(const Ref<RawImage>& rawImage, const AssetHandle<Texture>& finalImage) override;
    void Start(FinishCallback onFinish) override;
    void Update() override;
    void Cancel(bool clearImage = true) override;

private:
    void Restore(bool showFinalImage);

    std::shared_ptr<Material> m_transitionMaterial;
    float m_maxTransitionTime;  // seconds
    float m_currentTransitionTime = 0;
    Ref<RawImage> m_rawImage;
    std::shared_ptr<Material> m_oldRawImageMaterial;
    AssetHandle<Texture> m_finalImageHandle;
};

}  // namespace gridlane
