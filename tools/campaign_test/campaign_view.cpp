/*
 * Fills the labels, buttons and pictures of a campaign's page. Show starts from a cleared page and
 * sets the texts and buttons; the pictures come separately through SetTexture, whenever they have
 * been loaded. The view keeps no campaign itself, so its caller must see to it that a picture fits
 * the texts.
 */
#include "tools/campaign_test/campaign_view.h"

#include "engine/core/format.h"

namespace gridlane {

DESCRIBED(CampaignView)

static void Offer(Button& button, bool isOffered, const std::string& text) {
    button.SetInteractable(isOffered);
    // The label is looked up even while inactive, as a hidden button must get its text too.
    button.Owner().FindBelow<Label>(Inactive::Include)->SetText(isOffered ? text : "Disabled");
}

void CampaignView::Show(const Campaign& campaign, bool isSeen) const {
    // Also removes the previous campaign's pictures, which would otherwise stand beside the new
    // texts until others arrive.
    Clear();
    const CampaignDetails& details = campaign.Details();
    m_titleLocale->SetText(campaign.GetTitle());
    m_messageLocale->SetText(campaign.GetMessage());
    m_fields->SetText(Format(
        "Version: {0}\nIntent: {1}\nSchedule: {2}\nCall to action: {3}\nTest: {4}\nSeen: {5}\n"
        "Read more: {6}\nIts text: {7}\nIts link: {8}\nLongest title, message: {9}, {10}\n"
        "As an interstitial: {11}, {12}",
        campaign.Version(), campaign.Intent(), campaign.ScheduleTarget(), campaign.CtaTarget(), details.isTestCampaign,
        isSeen, details.allowReadMore, details.allowReadMore ? campaign.GetReadMoreText() : "-",
        details.allowReadMore ? campaign.GetReadMoreLink() : "-", details.maxTitleLength, details.maxMessageLength,
        details.maxInterstitialTitleLength, details.maxInterstitialMessageLength));
    Offer(*m_readMoreButton, details.allowReadMore, campaign.GetReadMoreText());
    Offer(*m_ctaButton, campaign.CtaTarget() != CampaignCta::None, campaign.GetButtonText());
}

void CampaignView::Clear() const {
    m_titleLocale->SetText("");
    m_messageLocale->SetText("");
    m_fields->SetText("Version: 0");
    Offer(*m_readMoreButton, false, "");
    Offer(*m_ctaButton, false, "");
    SetTexture(Campaign::Size::Primary, nullptr);
    SetTexture(Campaign::Size::Thumbnail, nullptr);
}

void CampaignView::SetTexture(Campaign::Size size, const std::shared_ptr<Texture>& texture) const {
    // Any size but Primary goes to the thumbnail.
    RawImage& image = size == Campaign::Size::Primary ? *m_image : *m_thumbnail;
    image.SetTexture(texture);
    // A null texture switches the image off; Clear uses this to hide both pictures.
    image.SetEnabled(texture != nullptr);
}

}  // namespace gridlane
