// Shows a picture that is loaded, or made, while the game runs.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "engine/core/signal.h"
#include "engine/ui/image.h"
#include "ui/framework/dynamic_image_handle.h"
#include "ui/framework/ui_element.h"
#include "ui/widgets/i_raw_image_fitter.h"
#include "ui/widgets/screen_images.h"

namespace gridlane {

/// Takes it from the screen manager's images and lets it go there when nobody needs it any more. Shows itself in an
/// Image or a RawImage on the same object; pictures made at run time need a RawImage.
class UILoadedImage : public UIElement {
    DESCRIBE(UILoadedImage, UIElement, m_imageLoadType, m_loadedColour, m_waitingColour, m_image, m_rawImage,
             m_screenManager)
public:
    using Callback = std::function<void(UILoadedImage&)>;

    /// The images have dropped the picture.
    Signal<> ImageReleased;

    /// An empty path changes nothing. Callbacks may come before this returns, when the picture is there already.
    void Setup(const std::string& path, ScreenImageFlags imageFlags, bool cacheUntilRelease = false,
               Callback succeeded = nullptr, Callback failed = nullptr);
    void Setup(const std::string& path, ScreenImageFlags imageFlags, ScreenImages::ImageLoadType loadType,
               bool cacheUntilRelease = false, Callback succeeded = nullptr, Callback failed = nullptr);
    /// Takes over the caller's hold on the picture.
    void Setup(const std::shared_ptr<DynamicImageHandle>& handle, Callback succeeded = nullptr,
               Callback failed = nullptr);
    /// Shows nothing, and lets the images forget the picture unless somebody else needs it.
    void Clear();
    /// Shows nothing; the images keep the picture.
    void UnRegister();

    void SetColour(const Color& colour);
    void SetColourAlpha(float alpha);
    void SetMaterial(const std::shared_ptr<Material>& material);
    /// Of the material that others may share.
    void SetMaterialFloatProperty(ValueId property, float value);
    void SetMaterialFloatPropertyAsInstance(ValueId property, float value);
    /// A copy for this picture alone; none without an image.
    std::shared_ptr<Material> InstancedMaterial();

    bool IsImageLoaded() const;
    /// Of the last Setup; both false while it is under way.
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
    Color m_waitingColour{0.703125f, 0.703125f, 0.703125f};  // while there is no picture
    OptionalRef<Image> m_image;
    OptionalRef<RawImage> m_rawImage;
    Ref<IRawImageFitter> m_rawImageAspectRatioFitter;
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
