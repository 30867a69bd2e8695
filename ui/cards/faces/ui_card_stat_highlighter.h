// Highlights the figures of a card that matter in a race.
#pragma once

#include <map>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/cards/faces/stat_marks.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Every card face has one beside its UICard. A figure that matters gets a plate behind it. If the card is the best of
/// the hand in it, the figure also glows.
class UICardStatHighlighter : public UIElement {
    DESCRIBE(UICardStatHighlighter, UIElement, m_topSpeedLabel, m_topSpeedHighlight, m_topSpeedBestGlow,
             m_zeroTo60Label, m_zeroTo60Highlight, m_zeroTo60BestGlow, m_gripLabel, m_gripHighlight, m_gripBestGlow,
             m_driveLabel1, m_driveLabel2, m_driveHighlight, m_driveBestGlow, m_tyresLabel, m_tyresHighlight,
             m_tyresBestGlow, m_weightLabel, m_weightHighlight, m_weightBestGlow, m_clearanceLabel,
             m_clearanceHighlight, m_clearanceBestGlow, m_driveRoot, m_weightRoot, m_clearanceRoot, m_highlightFont,
             m_highlightFontColour, m_highlightAlphaTip, m_highlightAlphaBest)
public:
    /// Without a race no figure is marked. MarkOfStat explains the card and the hand.
    void Setup(const ChallengeData* currentChallenge, const CardRecord* comparisonCardRecord,
               const Hand* comparisonHand);
    /// Marks the figures in which the card beats its rival, as IsAheadIn explains; none while either is missing.
    void MarkDuel(const CardRecord* card, const CardRecord* rival, const ChallengeData* race);
    /// Does nothing if the card doesn't show that figure.
    void Mark(HintType stat, StatMark mark);

protected:
    struct Figure {
        std::vector<Ref<Label>> labels{};
        Ref<Image> plate{};
        Ref<Image> glow{};
    };
    /// Empty if the card doesn't show that figure.
    virtual Figure FigureOf(HintType stat) const;

private:
    void MarkLabel(Label& label, bool isMarked);
    void MakeRoomForWhatDecides(const ChallengeData* race);

    OptionalRef<Label> m_topSpeedLabel, m_zeroTo60Label, m_gripLabel, m_driveLabel1, m_driveLabel2, m_tyresLabel,
        m_weightLabel, m_clearanceLabel;
    OptionalRef<Image> m_topSpeedHighlight, m_zeroTo60Highlight, m_gripHighlight, m_driveHighlight, m_tyresHighlight,
        m_weightHighlight, m_clearanceHighlight;
    OptionalRef<Image> m_topSpeedBestGlow, m_zeroTo60BestGlow, m_gripBestGlow, m_driveBestGlow, m_tyresBestGlow,
        m_weightBestGlow, m_clearanceBestGlow;
    OptionalRef<SceneObject> m_driveRoot, m_weightRoot, m_clearanceRoot;  // on a small card, where they share a place
    std::shared_ptr<Font> m_highlightFont;                                // if null, the labels keep their font
    Color m_highlightFontColour;
    float m_highlightAlphaTip = 0.15f;
    float m_highlightAlphaBest = 0.3f;

    std::map<const Label*, std::shared_ptr<Font>> m_initialFonts;
};

/// For the large card after a race. The analysis of the race says which figures mattered.
class UIFullCardStatHighlighter : public UICardStatHighlighter {
    DESCRIBE(UIFullCardStatHighlighter, UICardStatHighlighter, m_topSpeedDescription, m_zeroTo60Description,
             m_gripDescription, m_driveDescription, m_tyresDescription)
public:
    /// `mark` is Best for the most important figure.
    void SetHighlight(HintType statToHighlight, StatMark mark) { Mark(statToHighlight, mark); }
    void DisableAllHighlights() { Setup(nullptr, nullptr, nullptr); }

protected:
    void AwakeCallback() override;
    Figure FigureOf(HintType stat) const override;

private:
    OptionalRef<Label> m_topSpeedDescription, m_zeroTo60Description, m_gripDescription, m_driveDescription,
        m_tyresDescription;
};

}  // namespace gridlane
