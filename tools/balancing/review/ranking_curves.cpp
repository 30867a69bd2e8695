/*
 * Turns three tables of rankings, one for each surface, into a single list of cars coloured by
 * rarity. The first frame takes over the slider values, registers the drawing and starts a routine
 * that reads the tables, after racing all cars if a table is missing. The calculate button stays
 * disabled until the rows are there. A moved slider changes only the weights; the list follows at
 * the next calculation, which ranks and sorts the rows and rebuilds the texts that Draw shows.
 */
#include "tools/balancing/review/ranking_curves.h"

#include <imgui.h>

#include <numeric>

#include "cards/card_list.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/game/game.h"
#include "engine/core/file.h"
#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/ui/immediate_gui.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/parse.h"
#include "foundation/text/split.h"
#include "platform/data_folder.h"
#include "tools/balancing/every_car.h"

namespace gridlane {

DESCRIBED(RankingCurves)

RankingCurves::Table RankingCurves::ParseTable(std::string_view text) {
    Table table;
    const std::vector<std::string> lines = Split(text, '\n');
    for (size_t line = 1; line < lines.size(); ++line) {
        std::vector<std::string> fields = Split(lines[line], ',');
        // Also skips the empty piece after a final line break.
        if (fields.size() < 2) {
            continue;
        }
        std::optional<GUID> car = Parse<GUID>(fields[0]);
        if (std::optional<float> ranking = Parse<float>(fields[1]); car && ranking) {
            // If a car is listed twice, emplace keeps the first value.
            table.emplace(*car, *ranking);
        }
    }
    return table;
}

float RankingCurves::FinalRanking(Weights dryWetOffroad, const Weights& primaryWeights, const Weights& surfaceWeights) {
    // Refers to dryWetOffroad instead of copying it, so the same sum runs over the surfaces in
    // their fixed order before the sort and from best to worst after it. With 0.5, 0.8, 0.2,
    // surface weights of 1 and primary weights 1, 0.1, 0.05, the mean is 0.5 and the sorted sum
    // 0.8 + 0.05 + 0.01, in total 1.36.
    auto sumBy = [&](const Weights& weights) {
        return std::inner_product(weights.begin(), weights.end(), dryWetOffroad.begin(), 0.f);
    };
    const float surfaces = std::accumulate(surfaceWeights.begin(), surfaceWeights.end(), 0.f);
    // Surface sliders that are all at 0 would otherwise divide by zero.
    const float mean = surfaces > 0 ? sumBy(surfaceWeights) / surfaces : 0;
    std::ranges::sort(dryWetOffroad, std::greater());
    return mean + sumBy(primaryWeights);
}

void RankingCurves::OnFirstFrame() {
    OnSliderValueChanged();
    ImmediateGui::Add(this, [this] { Draw(); });
    StartRoutine(ReadTables(DataFolder::Path() / "balancing"));
}

Routine RankingCurves::ReadTables(std::filesystem::path folder) {
    m_calculateButton->SetInteractable(false);
    if (!std::ranges::all_of(RankingExporter::kSurfaceTables, [&](auto* file) { return exists(folder / file); })) {
        AWAIT(RaceEverythingStepByStep(folder));
    }
    std::vector<Table> tables;
    for (const char* file : RankingExporter::kSurfaceTables) {
        // An unreadable file counts as an empty table, so each car is then reported as not found
        // below.
        tables.push_back(ParseTable(File::Read(folder / file).value_or("")));
    }
    Log::Info("The tables are those of: gridlane-balancing " + folder.string());
    for (const CardData* car : Game::CardList()->AllCards()) {
        // The row is added before the check, so a car that is absent from a table stays in the
        // list with rankings of 0.
        CardRankingData& row = m_carRankingData.emplace_back(CardRankingData{car});
        if (std::ranges::all_of(tables, [&](const Table& table) { return table.contains(car->Guid()); })) {
            std::ranges::transform(tables, row.m_rankings.begin(), [&](Table& table) { return table[car->Guid()]; });
        } else {
            DebugUtils::LogError(this, "GUID not found in ranking lists! " + car->Guid().ToString());
        }
    }
    m_calculateButton->SetInteractable(true);
}

void RankingCurves::OnSliderValueChanged() {
    for (size_t i = 0; i < m_sliders.size(); ++i) {
        const float value = m_sliders[i].m_slider->Value();
        m_sliders[i].m_valueText->SetText(Format("{0:0.00}", value));
        // Sliders 0 to 2 set the primary weights and 3 to 5 the surface weights; slider 4, for
        // example, sets the one for wet. Further sliders would only get their text.
        if (i < 6) {
            (i < 3 ? m_primaryWeights : m_surfaceWeights)[i % 3] = value;
        }
    }
}

void RankingCurves::OnCalculateClicked() {
    for (CardRankingData& row : m_carRankingData) {
        row.m_finalRanking = FinalRanking(row.m_rankings, m_primaryWeights, m_surfaceWeights);
    }
    // Cars with equal rankings keep the order they had in the list before.
    std::ranges::stable_sort(m_carRankingData, std::greater(), &CardRankingData::m_finalRanking);
    RefreshDisplay();
}

void RankingCurves::RefreshDisplay() {
    constexpr int kTierOfFirstBand = 5;
    m_carRankingDisplayData.clear();
    int band = 0;
    float threshold = m_rarityBands.at(0) / 100;
    for (float place = 0; const CardRankingData& row : m_carRankingData) {
        // Runs from 0 for the first car to 1 for the last. The threshold is the sum of the bands
        // so far: 0.099, then 0.25, 0.464 and so on. Among 101 cars, place 9 gives 0.09 and stays
        // in the first band, while place 10 gives 0.1 and opens the second.
        const float fraction = place++ / static_cast<float>(m_carRankingData.size() - 1);
        if (threshold < fraction && band + 1 < std::ssize(m_rarityBands)) {
            threshold += m_rarityBands[++band] / 100;
        }
        Log::Info(Format("Threshold: {0} Fraction: {1}", threshold, fraction));
        // Band 0 gets the colour of tier 5 and band 4 that of tier 1; any further band is white.
        std::string_view colour =
            band < kTierOfFirstBand ? CardTierData::TierToRarityHexColor(kTierOfFirstBand - band) : "FFFFFFFF";
        // Rounds the ranking to three decimals: 0.86449 becomes 864 and then 0.864.
        m_carRankingDisplayData.push_back({Format("{0} ({1})", row.m_cardData->Name(), row.m_cardData->Year()),
                                           Format("<color=#{0}>{1}</color>", colour,
                                                  static_cast<float>(RoundToInt(row.m_finalRanking * 1000)) / 1000)});
    }
}

void RankingCurves::Draw() const {
    constexpr float kWidth = 720;
    constexpr float kNameWidth = 575;
    const ImVec2 screen = ImGui::GetIO().DisplaySize;
    ImGui::SetNextWindowPos({screen.x - kWidth - 48, 128});
    ImGui::SetNextWindowSize({kWidth, screen.y - 352});
    ImGui::Begin("Ranking", nullptr, ImGuiWindowFlags_NoTitleBar | ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoMove);
    ImGui::SetWindowFontScale(25.f / 22);
    if (m_carRankingData.empty()) {
        ImmediateGui::Text("All cars are racing on all tracks...");
    }
    for (const CardRankingDisplayData& row : m_carRankingDisplayData) {
        ImmediateGui::Text(row.m_cardName);
        ImGui::SameLine(kNameWidth);
        ImmediateGui::Text(row.m_cardRanking);
    }
    ImGui::End();
}

}  // namespace gridlane
