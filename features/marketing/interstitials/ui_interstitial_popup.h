// A message over the home screen: a large picture, a few words, and a button that leads to what it is about.
#pragma once

#include <memory>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class CampaignInterstitialPopupController;

/// Its parameter is a CampaignInterstitialPopupController.
class UIInterstitialPopup : public PopupBase {
    DESCRIBE(UIInterstitialPopup, PopupBase, m_primaryImage, m_headerText, m_messageText, m_linkButtonText, m_ctaButton,
             OnCTAButtonClicked, OnDismissButtonClicked)
public:
    /// Given an empty text or image, these two leave what the template shows.
    void SetHeaderText(const std::string& text);
    void SetImage(const std::shared_ptr<Texture>& image);
    void SetMessageText(const std::string& text) { m_messageText->SetText(text); }
    void SetLinkButtonText(const std::string& text) { m_linkButtonText->SetText(text); }
    void SetCTAButtonActive(bool isActive) { m_ctaButton->SetActive(isActive); }

    void OnRefreshContent(const Param& parameter) override;
    bool MayBeLeft() const override;

private:
    void OnCTAButtonClicked();
    void OnDismissButtonClicked();

    Ref<RawImage> m_primaryImage;
    Ref<Label> m_headerText;
    Ref<Label> m_messageText;
    Ref<Label> m_linkButtonText;
    Ref<SceneObject> m_ctaButton;

    std::shared_ptr<CampaignInterstitialPopupController> m_controller;
};

}  // namespace gridlane
