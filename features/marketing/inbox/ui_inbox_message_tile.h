// A message in the noticeboard's row: its picture, date and title, and a mark until it has been read.
#pragma once

#include <memory>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/marketing/campaigns/corvex_campaign_details.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIInboxMessageTile : public UIElement {
    DESCRIBE(UIInboxMessageTile, UIElement, m_newMessageLabel, m_dateText, m_titleText, m_thumbnailImage,
             m_fallbackThumbnailTexture)
public:
    /// The parameter is an IUIElementController<UIInboxMessageTile>.
    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedOut() override { SetThumbnailTexture(nullptr); }

    void Show(const CorvexCampaignDetails& message);
    void SetIsMessageNew(bool isNew) { m_newMessageLabel->SetActive(isNew); }
    /// Without a texture (null) the tile shows the fallback.
    void SetThumbnailTexture(const std::shared_ptr<Texture>& texture) {
        m_thumbnailImage->SetTexture(texture ? texture : m_fallbackThumbnailTexture);
    }

private:
    Ref<SceneObject> m_newMessageLabel;
    Ref<Label> m_dateText;
    Ref<Label> m_titleText;
    Ref<RawImage> m_thumbnailImage;
    std::shared_ptr<Texture> m_fallbackThumbnailTexture;
};

}  // namespace gridlane
