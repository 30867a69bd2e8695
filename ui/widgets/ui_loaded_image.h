// Shows a picture that is loaded or made while the game runs.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "engine/core/signal.h"
#include "engine/ui/image.h"
#include "ui/framework/dynamic_image_handle.h"
#include "ui/framework/ui_element.h"
#include "ui/widgets/screen_images.h"

namespace gridlane {

class UIRawImageAspectRatioFitter;

/// It gets the picture from the screen manager's images, and lets them release it when nobody needs it any more. It
/// needs an Image or a RawImage on the same object; pictures that are made while the game runs need a RawImage.
class UILoadedImage : public UIElement {
    DESCRIBE(UILoadedImage, UIElement, m_imageLoadType, m_loadedColour, m_waitingColour, m_image, m_rawImage,
             m_screenManager)
public:
    using Callback = std::function<void(UILoadedImage&)>;

    /// Raised when the screen manager's images have released the picture.
    Signal<> ImageReleased;

    /// Does nothing if the path is empty. If the picture is already loaded, the callbacks may be called before this
    /// returns.
    void Setup(const std::string& path, ScreenImageFlags imageFlags, bool cacheUntilRelease = false,
               Callback succeeded = nullptr, Callback failed = nullptr);
    void Setup(const std::string& path, ScreenImageFlags imageFlags, ScreenImages::ImageLoadType loadType,
               bool cacheUntilRelease = false, Callback succeeded = nullptr, Callback failed = nullptr);
    /// The caller's claim on the picture passes to this element.
    void Setup(const std::shared_ptr<DynamicImageHandle>& handle, Callback succeeded = nullptr,
               Callback failed = nullptr);
    /// Shows nothing, and releases the picture unless another element needs it.
    void Clear();
    /// Shows nothing, but the picture stays loaded.
    void UnRegister();

    void SetColour(const Color& colour);
    void SetColourAlpha(float alpha);
    void SetMaterial(const std::shared_ptr<Material>& material);
    /// Changes the material itself, so other graphics that share it change as well.
    void SetMaterialFloatProperty(ValueId property, float value);
    void SetMaterialFloatPropertyAsInstance(ValueId property, float value);
    /// A copy of the material for this element alone; null if there is no image.
    std::shared_ptr<Material> InstancedMaterial();

    bool IsImageLoaded() const;
    /// The state of the last Setup. Both are false while the picture is being loaded.
    bool LastImageLoadFailed() const { return m_lastImageLoadFailed; }
    bool LastImageLoadSucceeded() const { return m_lastImageLoadSucceeded; }
    const Ref<Image>& InternalImage() const { return m_image; }
    const Ref<RawImage>& InternalRawImage() const { return m_rawImage; }

    void OnInit(const Param& parameter) override;

protected:
    void AwakeCallback() override;
    void OnDisableCallback() override;
    void OnDestroyCallback() override;

private:
    void FindGraphics();
    Ref<Graphic> ShownBy() const;
    Ref<ScreenImages> Images() const;
    void Begin(Callback succeeded, Callback failed);
    void OnImageLoaded(const std::shared_ptr<Texture>& texture);
    void OnImageLoadFailed();
    void OnImageReleased();
    void ShowRaw(const std::shared_ptr<Texture>& texture);
    void Succeed();
    void Drop();

    ScreenImages::ImageLoadType m_imageLoadType = ScreenImages::ImageLoadType::Queued;
    Color m_loadedColour{1, 1, 1};
    Color m_waitingColour{0.703125f, 0.703125f, 0.703125f};  // the colour while there is no picture
    OptionalRef<Image> m_image;
    OptionalRef<RawImage> m_rawImage;
    Ref<UIRawImageAspectRatioFitter> m_rawImageAspectRatioFitter;
    Use<IScreenManager> m_screenManager;

    std::string m_imagePath;
    std::shared_ptr<DynamicImageHandle> m_dynamicImageHandle;
    std::shared_ptr<Material> m_instancedMaterial;
    Callback m_imageLoadSucceededAction;
    Callback m_imageLoadFailedAction;
    bool m_lastImageLoadFailed = false;
    bool m_lastImageLoadSucceeded = false;
};

}  // namespace gridlane
