// Shows how rare each car would be if that depended only on its races.
#pragma once

#include <filesystem>
#include <unordered_map>

#include "cards/card_data.h"
#include "engine/scene/component.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"

namespace gridlane {

/// It reads the three tables that gridlane-balancing writes into "balancing" of the lab's data folder. If they are
/// missing, it creates them.
class RankingCurves : public Component {
    DESCRIBE(RankingCurves, Component, m_sliders, m_rarityBands, m_calculateButton, OnCalculateClicked,
             OnSliderValueChanged)
public:
    using Weights = std::array<float, 3>;
    using Table = std::unordered_map<GUID, float>;
    struct BasicSlider {
        Ref<Slider> m_slider{};
        Ref<Label> m_valueText{};
        MEMBERS(BasicSlider, m_slider, m_valueText)
    };
    struct CardRankingDisplayData {
        std::string m_cardName;
        std::string m_cardRanking;  // its place, in the colour of its rarity
    };

    /// Lines without a usable value are skipped, as is the first.
    static Table ParseTable(std::string_view text);
    /// The mean of the dry, wet and off-road ranking by the surface weights, plus the same three, sorted from high to
    /// low, by the primary weights. The latter favour a car that is very good on one surface.
    static float FinalRanking(Weights dryWetOffroad, const Weights& primaryWeights, const Weights& surfaceWeights);

    void OnSliderValueChanged();
    void OnCalculateClicked();
    const std::vector<CardRankingDisplayData>& Rows() const { return m_carRankingDisplayData; }

protected:
    void OnFirstFrame() override;

private:
    struct CardRankingData {
        const CardData* m_cardData;
        Weights m_rankings{};  // dry, wet, off-road
        float m_finalRanking = 0;
    };

    Routine ReadTables(std::filesystem::path folder);
    void RefreshDisplay();
    void Draw() const;

    std::vector<BasicSlider> m_sliders;  // three primary weights, then three surface weights
    /// How many percent of the cars get each colour, from the top of the list down.
    std::vector<float> m_rarityBands{9.9f, 15.1f, 21.4f, 25.7f, 28.5f};

    Ref<Button> m_calculateButton;

    Weights m_primaryWeights{1, 0.1f, 0.05f};
    Weights m_surfaceWeights{1, 1, 1};
    std::vector<CardRankingData> m_carRankingData;
    std::vector<CardRankingDisplayData> m_carRankingDisplayData;
};

}  // namespace gridlane
