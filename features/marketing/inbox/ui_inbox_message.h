// An open message: its picture on the left, its text and its button on the right.
#pragma once

#include <functional>
#include <memory>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "features/marketing/campaigns/corvex_campaign_details.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIInboxMessage : public UIElement {
    DESCRIBE(UIInboxMessage, UIElement, m_view, m_coveredPage, m_primaryImage, m_dateText, m_headerText, m_messageText,
             m_linkButtonText, m_ctaButton, m_textScroll, m_textFadeImage, m_fallbackTexture, Close, OnCTAButtonClicked)
public:
    /// Without a picture it shows the fallback texture.
    void Open(const CorvexCampaignDetails& message, const std::shared_ptr<Texture>& picture,
              std::function<void()> ctaClicked);
    void Close();
    bool IsOpen() const { return m_view->IsActiveSelf(); }

protected:
    void UpdateCallback() override;

private:
    void OnCTAButtonClicked();

    Ref<SceneObject> m_view;
    Ref<SceneObject> m_coveredPage;  // the tabs and the row, hidden while a message is open
    Ref<RawImage> m_primaryImage;
    Ref<Label> m_dateText;
    Ref<Label> m_headerText;
    Ref<Label> m_messageText;
    Ref<Label> m_linkButtonText;
    Ref<SceneObject> m_ctaButton;
    Ref<ScrollView> m_textScroll;
    Ref<Graphic> m_textFadeImage;  // shows that the text goes on below
    std::shared_ptr<Texture> m_fallbackTexture;

    std::function<void()> m_onCTAButtonClickedCallback;
};

}  // namespace gridlane
