// Elements that show a texture asset by its name, and keep it loaded only while they show it.
#pragma once

#include "engine/ui/image.h"
#include "platform/assets/i_asset_management_service.h"
#include "ui/framework/ui_controllers.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// What both elements have in common. A missing asset is shown as a magenta surface.
class UILoadTextureAsyncHelper : public UIElement, public IInjectable {
    DESCRIBE(UILoadTextureAsyncHelper, UIElement, m_assetManagementService)
public:
    /// If it is called several times in a row, only the last picture is shown.
    void SetImageAsync(const std::string& textureName);
    /// The same, but the old picture disappears at once. If the new one is already loaded, it is shown at once, too.
    void ReplaceImage(const std::string& textureName);
    bool HasImageLoaded() const { return m_hasImageLoaded; }
    /// Also true if the last attempt has failed.
    bool HasLoadAttemptFinished() const { return m_hasLoadAttemptFinished; }

    void OnHasTransitionedOut() override;

protected:
    void OnDisableCallback() override;
    void OnDestroyCallback() override;

    virtual Ref<Graphic> ShownBy() const = 0;
    virtual void Show(const std::shared_ptr<Texture>& texture) = 0;
    virtual Color OwnColour() const { return Color(1, 1, 1); }
    /// Also restores the element's own colour, if it was hidden or has shown that an asset is missing.
    void ShowInItsColours(const std::shared_ptr<Texture>& texture);
    /// Keeps the texture loaded, and cancels a picture that is still being loaded.
    void Hold(const AssetHandle<Texture>& texture);
    void OnLoadFailed();
    void LetGo();

private:
    void OnLoaded();
    void SetColour(const Color& colour) const;

    Use<IAssetManagementService> m_assetManagementService;
    AssetHandle<Texture> m_imageAssetHandle;
    int m_request = 0;  // number of the last request; earlier ones are ignored
    bool m_hasImageLoaded = false;
    bool m_hasLoadAttemptFinished = false;
};

class UILoadImageAsyncHelper : public UILoadTextureAsyncHelper {
    DESCRIBE(UILoadImageAsyncHelper, UILoadTextureAsyncHelper, m_image)
public:
    void ClearImage() { LetGo(); }

protected:
    Ref<Graphic> ShownBy() const override { return m_image; }
    /// The image keeps its tint.
    Color OwnColour() const override;
    void Show(const std::shared_ptr<Texture>& texture) override;

private:
    Ref<Image> m_image;
};

class UILoadRawImageAsyncHelper : public UILoadTextureAsyncHelper {
    DESCRIBE(UILoadRawImageAsyncHelper, UILoadTextureAsyncHelper, m_rawImage)
public:
    void Setup(IUIElementController<UILoadRawImageAsyncHelper>* elementController);
    void SetImage(const std::shared_ptr<Texture>& texture) { ShowInItsColours(texture); }
    /// Also keeps the texture loaded.
    void SetImage(const AssetHandle<Texture>& texture);
    void ClearTexture() { LetGo(); }
    const Ref<RawImage>& GetRawImage() const { return m_rawImage; }

protected:
    Ref<Graphic> ShownBy() const override { return m_rawImage; }
    void Show(const std::shared_ptr<Texture>& texture) override;

private:
    Ref<RawImage> m_rawImage;
};

}  // namespace gridlane
