/*
 * Marks the figures on a card by changing the label's colour and font and by showing a plate and a
 * glow behind it. Setup takes the marks from the race, and MarkDuel from a comparison with a
 * rival; both run through kCardStats and end in Mark, which asks the virtual FigureOf for the
 * widgets of a figure. Both also choose which of drive, weight and clearance is visible. The large
 * card adds its description labels by extending FigureOf, so the marking itself is shared.
 */
#include "ui/cards/faces/ui_card_stat_highlighter.h"

#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardStatHighlighter)
DESCRIBED(UIFullCardStatHighlighter)

void UICardStatHighlighter::Setup(const ChallengeData* currentChallenge, const CardRecord* comparisonCardRecord,
                                  const Hand* comparisonHand) {
    for (HintType stat : kCardStats) {
        Mark(stat, currentChallenge ? MarkOfStat(stat, *currentChallenge, comparisonCardRecord, comparisonHand)
                                    : StatMark::None);
    }
    MakeRoomForWhatDecides(currentChallenge);
}

void UICardStatHighlighter::MakeRoomForWhatDecides(const ChallengeData* race) {
    // Without a card and a hand, the question is only whether the race makes this figure matter,
    // not how well this card does in it.
    auto counts = [race](HintType stat) { return race && MarkOfStat(stat, *race, nullptr, nullptr) != StatMark::None; };
    // Exactly one of the three is shown. Drive wins if it matters, then weight, then clearance,
    // and drive is also the fallback. A race in which mass and ride height both count therefore
    // shows weight.
    bool hasRoom = !counts(HintType::DriveTraction);
    bool showsWeight = hasRoom && counts(HintType::Mass);
    bool showsClearance = hasRoom && !showsWeight && counts(HintType::RideHeight);
    UIUtils::SetGameObjectActive(m_weightRoot, showsWeight);
    UIUtils::SetGameObjectActive(m_clearanceRoot, showsClearance);
    UIUtils::SetGameObjectActive(m_driveRoot, !showsWeight && !showsClearance);
}

void UICardStatHighlighter::MarkDuel(const CardRecord* card, const CardRecord* rival, const ChallengeData* race) {
    for (HintType stat : kCardStats) {
        // Without a race the figures are still compared, since only the card and the rival are
        // required here.
        bool isAhead = card && rival && IsAheadIn(stat, *card, *rival, race);
        Mark(stat, isAhead ? StatMark::Best : StatMark::None);
    }
    MakeRoomForWhatDecides(race);
}

UICardStatHighlighter::Figure UICardStatHighlighter::FigureOf(HintType stat) const {
    switch (stat) {
        case HintType::TopSpeed:
            return {{m_topSpeedLabel}, m_topSpeedHighlight, m_topSpeedBestGlow};
        case HintType::Zeroto60:
            return {{m_zeroTo60Label}, m_zeroTo60Highlight, m_zeroTo60BestGlow};
        case HintType::Handling:
            return {{m_gripLabel}, m_gripHighlight, m_gripBestGlow};
        case HintType::DriveTraction:
            // Drive has two labels on one plate, which is why a figure holds a list of labels.
            return {{m_driveLabel1, m_driveLabel2}, m_driveHighlight, m_driveBestGlow};
        case HintType::Tyres:
            return {{m_tyresLabel}, m_tyresHighlight, m_tyresBestGlow};
        case HintType::Mass:
            return {{m_weightLabel}, m_weightHighlight, m_weightBestGlow};
        case HintType::RideHeight:
            return {{m_clearanceLabel}, m_clearanceHighlight, m_clearanceBestGlow};
        default:
            return {};
    }
}

void UICardStatHighlighter::Mark(HintType stat, StatMark mark) {
    Figure figure = FigureOf(stat);
    for (const Ref<Label>& label : figure.labels) {
        if (label) {
            MarkLabel(*label, mark != StatMark::None);
        }
    }
    // Best differs from the other marks in two ways: a stronger plate and the glow. The opacity
    // set for an unmarked figure has no effect, as the plate is hidden next.
    UIUtils::SetImageAlpha(figure.plate, mark == StatMark::Best ? m_highlightAlphaBest : m_highlightAlphaTip);
    UIUtils::SetGameObjectActive(figure.plate, mark != StatMark::None);
    UIUtils::SetGameObjectActive(figure.glow, mark == StatMark::Best);
}

void UICardStatHighlighter::MarkLabel(Label& label, bool isMarked) {
    // An unmarked label turns white, whatever colour it had before.
    label.SetColor(isMarked ? m_highlightFontColour : Color(1, 1, 1));
    if (m_highlightFont) {
        // The font is stored only the first time a label comes by, before the highlight font can
        // replace it. Later calls find the entry and leave it as it is, so removing a mark brings
        // back the label's own font and not the highlight.
        std::shared_ptr<Font> initial = m_initialFonts.try_emplace(&label, label.GetFont()).first->second;
        label.SetFont(isMarked ? m_highlightFont : initial);
    }
}

void UIFullCardStatHighlighter::AwakeCallback() {
    UICardStatHighlighter::AwakeCallback();
    DisableAllHighlights();
}

UICardStatHighlighter::Figure UIFullCardStatHighlighter::FigureOf(HintType stat) const {
    // The order must match the first five entries of kCardStats, because a label is picked by the
    // place of its figure there. Figures after the fifth get no description label.
    const std::array<Ref<Label>, 5> descriptions = {m_topSpeedDescription, m_zeroTo60Description, m_gripDescription,
                                                    m_driveDescription, m_tyresDescription};
    Figure figure = UICardStatHighlighter::FigureOf(stat);
    auto place = std::ranges::find(kCardStats, stat);
    if (place < kCardStats.begin() + descriptions.size()) {
        figure.labels.push_back(descriptions[place - kCardStats.begin()]);
    }
    return figure;
}

}  // namespace gridlane
