// Every field of the campaign that is selected in the lab's scene "Campaigns".
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/marketing/older_campaigns/campaign.h"

namespace gridlane {

class CampaignView : public Component {
    DESCRIBE(CampaignView, Component, m_titleLocale, m_messageLocale, m_fields, m_readMoreButton, m_ctaButton, m_image,
             m_thumbnail)
public:
    /// Shows all fields but the pictures.
    void Show(const Campaign& campaign, bool isSeen) const;
    void Clear() const;
    /// The picture still belongs to the campaign, so the view never frees it.
    void SetTexture(Campaign::Size size, const std::shared_ptr<Texture>& texture) const;

private:
    Ref<Label> m_titleLocale;
    Ref<Label> m_messageLocale;
    Ref<Label> m_fields;
    Ref<Button> m_readMoreButton;
    Ref<Button> m_ctaButton;
    Ref<RawImage> m_image;
    Ref<RawImage> m_thumbnail;
};

}  // namespace gridlane
