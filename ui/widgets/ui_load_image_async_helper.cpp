/*
 * Loads a texture through a handle and shows it on a graphic that the derived classes supply. Each
 * request gets a number, and raising that number makes the callbacks of earlier loads ineffective.
 * The handle is held while its texture is shown, and LetGo gives it back when the element is
 * transitioned out, disabled or destroyed.
 */
#include "ui/widgets/ui_load_image_async_helper.h"

#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UILoadTextureAsyncHelper)
DESCRIBED(UILoadImageAsyncHelper)
DESCRIBED(UILoadRawImageAsyncHelper)

static const Color kMissing(1, 0, 1);

void UILoadTextureAsyncHelper::SetImageAsync(const std::string& textureName) {
    m_hasImageLoaded = m_hasLoadAttemptFinished = false;
    int request = ++m_request;
    if (textureName.empty() || !m_assetManagementService) {
        OnLoadFailed();
        return;
    }
    // The helper is checked before its number, so the callbacks touch this only while it exists.
    // If request 2 starts while 1 is loading, the result of 1 is ignored.
    auto isLast = [helper = Ref(this), request] { return helper && helper->m_request == request; };
    m_imageAssetHandle = m_assetManagementService->LoadAssetAsync<Texture>(
        textureName,
        [this, isLast](const AssetHandle<Texture>&) {
            if (isLast()) {
                OnLoaded();
            }
        },
        [this, isLast] {
            if (isLast()) {
                OnLoadFailed();
            }
        });
}

void UILoadTextureAsyncHelper::ReplaceImage(const std::string& textureName) {
    Show(nullptr);
    SetColour(OwnColour().WithAlpha(0));
    SetImageAsync(textureName);
    // A handle that already has its asset is shown at once, without waiting for the callback.
    if (m_imageAssetHandle.Asset()) {
        OnLoaded();
    }
}

void UILoadTextureAsyncHelper::OnLoaded() {
    m_hasImageLoaded = m_hasLoadAttemptFinished = true;
    ShowInItsColours(m_imageAssetHandle.Asset());
}

void UILoadTextureAsyncHelper::ShowInItsColours(const std::shared_ptr<Texture>& texture) {
    Show(texture);
    // Without a texture the colour stays as it is, so a graphic that ReplaceImage made transparent
    // remains so.
    if (texture) {
        SetColour(OwnColour());
    }
}

void UILoadTextureAsyncHelper::Hold(const AssetHandle<Texture>& texture) {
    // A load that is still running must not replace the texture that was handed over.
    ++m_request;
    m_imageAssetHandle = texture;
}

void UILoadTextureAsyncHelper::OnLoadFailed() {
    m_hasImageLoaded = false;
    m_hasLoadAttemptFinished = true;
    Show(nullptr);
    SetColour(kMissing);
    m_imageAssetHandle.Dispose();
}

void UILoadTextureAsyncHelper::LetGo() {
    ++m_request;
    m_hasImageLoaded = m_hasLoadAttemptFinished = false;
    // The graphic lets go of the texture before the handle is disposed of. All of this can be
    // repeated, as several of the callbacks below may come for one element.
    if (Ref<Graphic> graphic = ShownBy()) {
        graphic->SetAlpha(0);
        Show(nullptr);
    }
    m_imageAssetHandle.Dispose();
}

void UILoadTextureAsyncHelper::SetColour(const Color& colour) const {
    UIUtils::SetColour(ShownBy(), colour);
}

void UILoadTextureAsyncHelper::OnHasTransitionedOut() {
    UIElement::OnHasTransitionedOut();
    StopAllRoutines();
    LetGo();
}

void UILoadTextureAsyncHelper::OnDisableCallback() {
    UIElement::OnDisableCallback();
    StopAllRoutines();
    LetGo();
}

void UILoadTextureAsyncHelper::OnDestroyCallback() {
    UIElement::OnDestroyCallback();
    LetGo();
}

Color UILoadImageAsyncHelper::OwnColour() const {
    Color tint = m_image ? m_image->GetColor().WithAlpha(1) : kMissing;
    // The colour of a failed load is not a tint: after (1, 0, 1) the next picture gets the base
    // class's colour. Any other tint is kept, made opaque because LetGo and ReplaceImage set its
    // alpha to 0.
    return tint == kMissing ? UILoadTextureAsyncHelper::OwnColour() : tint;
}

void UILoadImageAsyncHelper::Show(const std::shared_ptr<Texture>& texture) {
    UIUtils::SetImageSprite(m_image, texture);
}

void UILoadRawImageAsyncHelper::Show(const std::shared_ptr<Texture>& texture) {
    UIUtils::SetTexture(m_rawImage, texture);
}

void UILoadRawImageAsyncHelper::Setup(IUIElementController<UILoadRawImageAsyncHelper>* elementController) {
    if (elementController) {
        elementController->RefreshUI(*this);
    }
}

void UILoadRawImageAsyncHelper::SetImage(const AssetHandle<Texture>& texture) {
    if (texture) {
        Hold(texture);
        ShowInItsColours(texture.Asset());
    } else {
        OnLoadFailed();
    }
}

}  // namespace gridlane
