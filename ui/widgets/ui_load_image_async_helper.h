// Elements that show a texture asset by name, and hold it only as long as they show it.
#pragma once

#include "engine/ui/image.h"
#include "platform/assets/i_asset_management_service.h"
#include "ui/framework/ui_controllers.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// What both have in common. An asset that is missing shows as a magenta surface.
class UILoadTextureAsyncHelper : public UIElement, public IInjectable {
    DESCRIBE(UILoadTextureAsyncHelper, UIElement, m_assetManagementService)
public:
    /// Of several names in a row only the last one is shown.
    void SetImageAsync(const std::string& textureName);
    /// The same, but the picture before is gone at once, and one that somebody holds already is there at once.
    void ReplaceImage(const std::string& textureName);
    bool HasImageLoaded() const { return m_hasImageLoaded; }
    /// Also when it failed.
    bool HasLoadAttemptFinished() const { return m_hasLoadAttemptFinished; }

    void OnHasTransitionedOut() override;

protected:
    void OnDisableCallback() override;
    void OnDestroyCallback() override;

    virtual Ref<Graphic> ShownBy() const = 0;
    virtual void Show(const std::shared_ptr<Texture>& texture) = 0;
    virtual Color OwnColour() const { return Color(1, 1, 1); }
    /// Also when the element was hidden before, or has shown that an asset is missing.
    void ShowInItsColours(const std::shared_ptr<Texture>& texture);
    /// In place of what is still being loaded.
    void Hold(const AssetHandle<Texture>& texture);
    void OnLoadFailed();
    void LetGo();

private:
    void OnLoaded();
    void SetColour(const Color& colour) const;

    Use<IAssetManagementService> m_assetManagementService;
    AssetHandle<Texture> m_imageAssetHandle;
    int m_request = 0;  // the last one counts
    bool m_hasImageLoaded = false;
    bool m_hasLoadAttemptFinished = false;
};

class UILoadImageAsyncHelper : public UILoadTextureAsyncHelper {
    DESCRIBE(UILoadImageAsyncHelper, UILoadTextureAsyncHelper, m_image)
public:
    void ClearImage() { LetGo(); }

protected:
    Ref<Graphic> ShownBy() const override { return m_image; }
    /// It keeps its tint.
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
    /// Holds it as well.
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
