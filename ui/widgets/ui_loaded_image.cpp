/*
 * Shows one picture at a time in an Image or a RawImage: either one requested by path from the
 * screen manager's images, or the texture of a DynamicImageHandle. A Setup that has something to
 * show first gives up the former picture through UnRegister and Drop, then stores its callbacks
 * and the path or the handle, so at most one of these two is set. ScreenImages answers through the
 * actions it was given, perhaps before Setup has returned. Drop is the common way back to the
 * empty state, so whatever belongs to a new picture has to be stored after it.
 */
#include "ui/widgets/ui_loaded_image.h"

#include "engine/scene/scene_object.h"
#include "foundation/log/debug_utils.h"
#include "ui/widgets/adjusters/picture_adjusters.h"

namespace gridlane {

DESCRIBED(UILoadedImage)

void UILoadedImage::AwakeCallback() {
    UIElement::AwakeCallback();
    FindGraphics();
}

void UILoadedImage::OnInit(const Param& parameter) {
    UIElement::OnInit(parameter);
    FindGraphics();
}

void UILoadedImage::OnDisableCallback() {
    UIElement::OnDisableCallback();
    // Only a handle is given up here. A picture requested by path stays, and canImageBeReleased
    // allows its release once the object is inactive. Drop is enough, because m_imagePath is empty
    // while a handle is held.
    if (m_dynamicImageHandle) {
        Drop();  // such pictures are limited in number, and hidden screens don't need theirs
    }
}

void UILoadedImage::OnDestroyCallback() {
    UIElement::OnDestroyCallback();
    // The registered actions capture this element, so they have to be withdrawn before it is gone.
    UnRegister();
}

// Fills only the references that are still empty, so it can be called repeatedly and keeps those
// already set.
void UILoadedImage::FindGraphics() {
    if (!m_image) {
        m_image = Owner().Find<Image>().Get();
    }
    if (!m_rawImage) {
        m_rawImage = Owner().Find<RawImage>().Get();
    }
    if (!m_rawImageAspectRatioFitter) {
        m_rawImageAspectRatioFitter = Owner().Find<UIRawImageAspectRatioFitter>();
    }
}

// If the object has both graphics, the Image wins, as it does in OnImageLoaded and Drop.
Ref<Graphic> UILoadedImage::ShownBy() const {
    return m_image ? Ref<Graphic>(m_image) : Ref<Graphic>(m_rawImage);
}

Ref<ScreenImages> UILoadedImage::Images() const {
    return m_screenManager ? m_screenManager->GetScreenImages() : nullptr;
}

void UILoadedImage::Setup(const std::string& path, ScreenImageFlags imageFlags, bool cacheUntilRelease,
                          Callback succeeded, Callback failed) {
    Setup(path, imageFlags, m_imageLoadType, cacheUntilRelease, std::move(succeeded), std::move(failed));
}

void UILoadedImage::Setup(const std::string& path, ScreenImageFlags imageFlags, ScreenImages::ImageLoadType loadType,
                          bool cacheUntilRelease, Callback succeeded, Callback failed) {
    if (path.empty()) {
        return;
    }
    Begin(std::move(succeeded), std::move(failed));
    m_imagePath = path;
    ImageActions actions{
        .owner = this,
        .imageLoaded = [this](const std::shared_ptr<Texture>& texture) { OnImageLoaded(texture); },
        .imageReleased = [this] { OnImageReleased(); },
        .imageLoadFailed = [this] { OnImageLoadFailed(); },
        .canImageBeReleased = [this] { return !Owner().IsActiveInHierarchy(); },
    };
    // Has to come last. The actions may run inside this call, and if loading fails there, Drop
    // clears m_imagePath; setting the path afterwards would bring back one that is no longer
    // wanted.
    m_screenManager->GetScreenImages()->ResourcesLoad(path, imageFlags, std::move(actions), loadType,
                                                      cacheUntilRelease);
}

void UILoadedImage::Setup(const std::shared_ptr<DynamicImageHandle>& handle, Callback succeeded, Callback failed) {
    if (!handle) {
        return;
    }
    Begin(std::move(succeeded), std::move(failed));
    // Stored only after Begin, whose Drop would otherwise release the new handle at once.
    m_dynamicImageHandle = handle;
    if (!handle->Texture()) {
        if (Callback tell = m_imageLoadFailedAction) {
            tell(*this);
        }
    } else if (m_image) {
        DebugUtils::LogError(this, "Render textures not supported for image, use raw image instead",
                             "SetDynamicTexture");
        // This also releases the handle just stored, through Drop.
        OnImageLoadFailed();
    } else {
        ShowRaw(handle->Texture());
        Succeed();
    }
}

void UILoadedImage::Begin(Callback succeeded, Callback failed) {
    FindGraphics();  // nothing else has done so yet if it is set up before it first becomes active
    // UnRegister needs the old path, and its Drop clears both callbacks, so the new ones can be
    // stored only after it.
    UnRegister();
    m_imageLoadSucceededAction = std::move(succeeded);
    m_imageLoadFailedAction = std::move(failed);
}

void UILoadedImage::OnImageLoaded(const std::shared_ptr<Texture>& texture) {
    if (m_image) {
        m_image->SetSprite(std::make_shared<Sprite>(texture));
        m_image->SetColor(m_loadedColour);
    } else {
        ShowRaw(texture);
    }
    Succeed();
}

void UILoadedImage::ShowRaw(const std::shared_ptr<Texture>& texture) {
    if (!m_rawImage) {
        return;
    }
    m_rawImage->SetTexture(texture);
    if (m_rawImageAspectRatioFitter) {
        m_rawImageAspectRatioFitter->Fit(false);
    }
    m_rawImage->SetColor(m_loadedColour);
}

// The flag is set first so that the callback can read it. The callback is copied because it may
// call Setup, which replaces the member while the callback is still running.
void UILoadedImage::Succeed() {
    m_lastImageLoadSucceeded = true;
    if (Callback tell = m_imageLoadSucceededAction) {
        tell(*this);
    }
}

void UILoadedImage::OnImageLoadFailed() {
    // Drop clears the callbacks and both flags, so the callback is copied before it and the flag
    // is set after it.
    Callback tell = m_imageLoadFailedAction;
    Drop();
    m_lastImageLoadFailed = true;
    if (tell) {
        tell(*this);  // must come last, because the callback may request another picture
    }
}

void UILoadedImage::OnImageReleased() {
    // Dropped before the signal is raised, so a listener can call Setup without losing the new
    // picture.
    Drop();
    ImageReleased.Raise();
}

void UILoadedImage::UnRegister() {
    Ref<ScreenImages> images = Images();
    if (images && !m_imagePath.empty()) {
        images->UnregisterImageActions(m_imagePath, *this);
    }
    Drop();
}

void UILoadedImage::Clear() {
    // UnRegister empties m_imagePath, so the path is kept for ClearImage.
    std::string path = m_imagePath;
    UnRegister();
    if (Ref<ScreenImages> images = Images()) {
        images->ClearImage(path, false);
    }
}

// Resets only this element. It doesn't withdraw the actions registered with ScreenImages; that is
// left to UnRegister, which must do it while the path is still known.
void UILoadedImage::Drop() {
    m_imagePath.clear();
    if (m_image) {
        m_image->SetSprite(nullptr);
    } else if (m_rawImage) {
        m_rawImage->SetTexture(nullptr);
    }
    SetColour(m_waitingColour);
    // The member is emptied before Release is called, so the same claim can't be released twice.
    if (auto handle = std::exchange(m_dynamicImageHandle, nullptr)) {
        handle->Release();
    }
    m_lastImageLoadFailed = m_lastImageLoadSucceeded = false;
    m_imageLoadSucceededAction = m_imageLoadFailedAction = nullptr;
}

// Asks the graphics and not the flags, so a picture that other code has put there counts as well.
bool UILoadedImage::IsImageLoaded() const {
    return (m_image && m_image->GetSprite()) || (m_rawImage && m_rawImage->GetTexture());
}

void UILoadedImage::SetColour(const Color& colour) {
    if (Ref<Graphic> graphic = ShownBy()) {
        graphic->SetColor(colour);
    }
}

void UILoadedImage::SetColourAlpha(float alpha) {
    if (Ref<Graphic> graphic = ShownBy()) {
        graphic->SetAlpha(alpha);
    }
}

void UILoadedImage::SetMaterial(const std::shared_ptr<Material>& material) {
    if (Ref<Graphic> graphic = ShownBy()) {
        graphic->SetMaterial(material);
    }
}

void UILoadedImage::SetMaterialFloatProperty(ValueId property, float value) {
    Ref<Graphic> graphic = ShownBy();
    if (graphic && graphic->GetMaterial()) {
        graphic->GetMaterial()->Set(property, value);
    }
}

void UILoadedImage::SetMaterialFloatPropertyAsInstance(ValueId property, float value) {
    if (std::shared_ptr<Material> material = InstancedMaterial()) {
        material->Set(property, value);
    }
}

std::shared_ptr<Material> UILoadedImage::InstancedMaterial() {
    Ref<Graphic> graphic = ShownBy();
    // Copied once and put on the graphic; later calls return the same copy, so earlier property
    // changes are kept.
    if (!m_instancedMaterial && graphic && graphic->GetMaterial()) {
        m_instancedMaterial = graphic->GetMaterial()->Copy();
        graphic->SetMaterial(m_instancedMaterial);
    }
    return m_instancedMaterial;
}

}  // namespace gridlane
