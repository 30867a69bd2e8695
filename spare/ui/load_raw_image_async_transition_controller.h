// Fills a raw image first with a picture that is already loaded, and then with one that is loaded by name.
#pragma once

#include "spare/ui/raw_image_transition.h"
#include "ui/widgets/ui_load_image_async_helper.h"

namespace gridlane {

class LoadRawImageAsyncTransitionController : public Object, public IUIElementController<UILoadRawImageAsyncHelper> {
public:
    explicit LoadRawImageAsyncTransitionController(float maxTransitionTime) : m_maxTransitionTime(maxTransitionTime) {}

    void Setup(const Material& blendMaterial, std::shared_ptr<Texture> startImage, std::string finalImageName) {
        m_startImage = std::move(startImage);
        m_finalImageName = std::move(finalImageName);
        m_rawImageBlendTransition = std::make_shared<RawImageBlendTransition>(blendMaterial, m_maxTransitionTime);
    }
    void RefreshUI(UILoadRawImageAsyncHelper& image) override {
        image.SetImage(m_startImage);
        image.SetImageAsync(m_finalImageName);
    }
    /// For callers that want to blend from one picture to the other. They must start it themselves.
    const std::shared_ptr<RawImageBlendTransition>& BlendTransition() const { return m_rawImageBlendTransition; }

private:
    float m_maxTransitionTime;
    std::shared_ptr<Texture> m_startImage;
    std::string m_finalImageName;
    std::shared_ptr<RawImageBlendTransition> m_rawImageBlendTransition;
};

}  // namespace gridlane
