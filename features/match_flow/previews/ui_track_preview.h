// A race before it is driven: its name, the surface and weather, and the opponent's card.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICard;
class UILoadedImage;

class UITrackPreview : public UIElement {
    DESCRIBE(UITrackPreview, UIElement, m_challengeTitleText, m_dryIcon, m_wetIcon, m_rollingStartIcon,
             m_speedBumpsIcon, m_surfaceText, m_trackImage, m_uiCard)
public:
    /// Sets the title, the surface and the icons, and draws the line of the track.
    void Setup(const ChallengeData& challenge);
    void SetChallengeTitleText(const std::string& text) { m_challengeTitleText->SetText(text); }
    void SetSurfaceTypeText(const std::string& text) { m_surfaceText->SetText(text); }
    void SetIcons(bool isDry, bool isRollingStart, bool hasSpeedBumps);
    void SetUICard(const std::shared_ptr<CardRecord>& cardToSet);
    void ClearCardRecord() { SetUICard(nullptr); }

private:
    Ref<Label> m_challengeTitleText, m_surfaceText;
    Ref<SceneObject> m_dryIcon, m_wetIcon, m_rollingStartIcon, m_speedBumpsIcon;
    OptionalRef<UILoadedImage> m_trackImage;
    OptionalRef<UICard> m_uiCard;
};

/// The races of one match, side by side.
class UIChallengePreview : public UIElement {
    DESCRIBE(UIChallengePreview, UIElement, m_trackPreviews)
public:
    /// Shows one preview for each race, with the opponent's card if there is one.
    void Setup(const std::vector<std::shared_ptr<ChallengeData>>& challenges, const CardRecordList& opponents = {});
    void ActivateTrackPreviews(int previewsToUse);
    UITrackPreview& Track(int trackIndex) const { return *m_trackPreviews.at(static_cast<size_t>(trackIndex)); }

private:
    std::vector<Ref<UITrackPreview>> m_trackPreviews;
};

}  // namespace gridlane
