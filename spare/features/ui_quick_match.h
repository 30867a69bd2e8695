// The tile of a quick match, which belongs to no location and gives cards for a win.
#pragma once

#include "contracts/match/match_fwd.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

/// A tap routes Match_Selected with this tile.
class UIQuickMatch : public UIElement {
    DESCRIBE(UIQuickMatch, UIElement, m_quickMatchImage, m_weatherIcon, m_surfaceLabel, m_difficultyLabel,
             m_cardPrizeLabel, OnClicked)
public:
    void Setup(const gridlane::MatchData& match);
    /// Shows the picture alone.
    void Setup(const std::string& quickMatchImageName);
    void Clear() { m_quickMatchImage->Clear(); }
    void OnClicked();
    const gridlane::MatchData* MatchData() const { return m_matchData; }

private:
    Ref<UILoadedImage> m_quickMatchImage;
    Ref<Image> m_weatherIcon;
    Ref<Label> m_surfaceLabel;
    Ref<Label> m_difficultyLabel;
    Ref<Label> m_cardPrizeLabel;
    const gridlane::MatchData* m_matchData = nullptr;
};

}  // namespace gridlane
