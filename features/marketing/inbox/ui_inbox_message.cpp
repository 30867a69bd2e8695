/*
 * Fills and shows the reading view, and hides the page behind it while a message is open. Close
 * undoes what Open did: it uncovers the page, drops the callback and the picture, and rewinds the
 * text for the next message. In between, UpdateCallback fades the hint that more text follows.
 */
#include "features/marketing/inbox/ui_inbox_message.h"

#include <algorithm>

#include "engine/ui/canvas_group.h"

namespace gridlane {

DESCRIBED(UIInboxMessage)

namespace {

/// Hides the page behind the message. Its objects stay active, so that the row keeps its position and pictures.
void SetCovered(SceneObject& page, bool isCovered) {
    CanvasGroup& group = *page.Find<CanvasGroup>();
    group.SetAlpha(isCovered ? 0 : 1);
    // Zero alpha alone would leave the unseen page catching clicks.
    group.SetBlocksPointer(!isCovered);
}

}  // namespace

void UIInboxMessage::Open(const CorvexCampaignDetails& message, const std::shared_ptr<Texture>& picture,
                          std::function<void()> ctaClicked) {
    m_dateText->SetText(message.Date());
    m_headerText->SetText(message.Header);
    m_messageText->SetText(message.Message);
    m_linkButtonText->SetText(message.LinkButtonText);
    m_primaryImage->SetTexture(picture ? picture : m_fallbackTexture);
    m_ctaButton->SetActive(message.CallToActionType != CampaignCta::None);
    m_onCTAButtonClickedCallback = std::move(ctaClicked);
    m_view->SetActive(true);
    SetCovered(*m_coveredPage, true);
}

void UIInboxMessage::Close() {
    m_textScroll->SetVerticalPosition(1);
    m_primaryImage->SetTexture(m_fallbackTexture);
    m_onCTAButtonClickedCallback = nullptr;
    m_view->SetActive(false);
    SetCovered(*m_coveredPage, false);
}

void UIInboxMessage::UpdateCallback() {
    if (IsOpen()) {
        bool fits = m_messageText->GetRectTransform().Size().y <= m_textScroll->Owner().GetRect()->Size().y;
        float rest = fits ? 0 : m_textScroll->NormalizedPosition().y;
        // The position is 1 at the top and 0 at the end, so the hint fades only near the end: 0.5
        // gives 2.5, cut to 1, and 0.2 gives 0.4.
        m_textFadeImage->SetAlpha(std::min(1.f, 10 * rest * rest));
    }
}

void UIInboxMessage::OnCTAButtonClicked() {
    // A copy is called, since the action may lead to Close, which clears the member.
    if (auto clicked = m_onCTAButtonClickedCallback) {
        clicked();
    }
}

}  // namespace gridlane
