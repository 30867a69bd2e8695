// One piece of news over the home screen: a large picture, a few words, and the way to what it tells of.
#pragma once

#include <memory>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/marketing/campaigns/corvex_campaign_details.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class UIInterstitialPopup : public PopupBase {
    DESCRIBE(UIInterstitialPopup, PopupBase, m_primaryImage, m_headerText, m_messageText, m_linkButtonText, m_ctaButton,
             OnCTAButtonClicked, OnDismissButtonClicked)
public:
    /// What it is opened with.
    struct Content {
        CampaignMessage message{};
        std::shared_ptr<Texture> image{};  // without one, the template's stays
        float closeDelay = 0;              // seconds in which it can't be dismissed
    };

    void OnRefreshContent(const Param& parameter) override;
    bool MayBeLeft() const override { return SecondsOpen() > m_content.closeDelay; }

private:
    void OnCTAButtonClicked();
    void OnDismissButtonClicked();
    void CloseWith(const std::string& action);
    double SecondsOpen() const;

    Ref<RawImage> m_primaryImage;
    Ref<Label> m_headerText;
    Ref<Label> m_messageText;
    Ref<Label> m_linkButtonText;
    Ref<SceneObject> m_ctaButton;

    Content m_content;
    double m_openTime = 0;
};

}  // namespace gridlane
