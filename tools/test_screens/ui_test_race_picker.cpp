/*
 * Fills the lists of a test screen and turns their choices into the race that is to be driven.
 * Setup connects the signals and comes first. A chosen race passes through
 * OnChallengeDataSelected, which stores it in m_row, and on to ApplyOverrides, which derives
 * m_challengeData from it. The lists for surface and scenery go straight to ApplyOverrides, while
 * the camera just raises the signal.
 */
#include "tools/test_screens/ui_test_race_picker.h"

#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/core/preferences.h"
#include "features/match_flow/rounds/ui_challenge_info.h"
#include "foundation/text/compare.h"
#include "foundation/text/letter_case.h"
#include "match/engine/match.h"
#include "match/races/challenge_list.h"
#include "tools/test_screens/enum_drop_down.h"

namespace gridlane {

DESCRIBED(UITestRacePicker)

void UITestRacePicker::Setup() {
    constexpr int kNumCameras = 10;
    m_surfaceDataDropDown->AddOptions({"DEFAULT"});
    AddEnumOptions(*m_surfaceDataDropDown, SurfaceType::AsphaltDry, &ToUpper);
    AddEnumOptions(*m_variantDataDropDown, TrackModelVariant::None, &ToUpper);
    for (int camera = 0; camera < kNumCameras; ++camera) {
        m_cameraDropDown->AddOptions({std::to_string(camera)});
    }
    m_surfaceDataDropDown->changed.Add(this, &UITestRacePicker::ApplyOverrides);
    m_variantDataDropDown->changed.Add(this, &UITestRacePicker::ApplyOverrides);
    m_cameraDropDown->changed.Add(this, [this](int) { changed.Raise(); });

    // The names keep the table's order, because the position that comes back, the saved preference
    // and the results of RacesOnTrack are all indices into that table.
    std::vector<std::string> names;
    for (const std::shared_ptr<ChallengeData>& race : Game::ChallengeList()->Challenges()) {
        names.push_back(ToUpper(race->Name()));
    }
    m_choice->alsoFound = [this](const std::string& search) { return RacesOnTrack(search); };
    m_choice->chosen.Add(this, &UITestRacePicker::OnChallengeDataSelected);
    m_choice->Setup(std::move(names), static_cast<size_t>(Preferences::GetInt(CHALLENGE_INDEX_KEY)));
}

std::vector<size_t> UITestRacePicker::RacesOnTrack(const std::string& trackTemplate) const {
    const auto& races = Game::ChallengeList()->Challenges();
    std::vector<size_t> found;
    // The toggle is part of the loop's condition: while it is off, the loop ends at once and
    // nothing is added to the search by name.
    for (size_t i = 0; i < races.size() && m_toggleSearchTrackName->IsOn(); ++i) {
        if (EqualsIgnoreCase(races[i]->m_trackTemplateFilename, trackTemplate)) {
            found.push_back(i);
        }
    }
    return found;
}

void UITestRacePicker::OnChallengeDataSelected(int position) {
    Preferences::SetInt(CHALLENGE_INDEX_KEY, position);
    // Reset silently, since the signals of these lists would run ApplyOverrides while m_row still
    // holds the previous race, or null at the first choice.
    for (const Ref<DropDown>& list : {m_surfaceDataDropDown, m_variantDataDropDown, m_cameraDropDown}) {
        list->SetValueSilently(0);
    }
    m_row = Game::ChallengeList()->Challenges().at(position);
    Game::Match()->SetTestChallenge(m_row);
    ApplyOverrides();
}

void UITestRacePicker::ApplyOverrides() {
    // "DEFAULT" is option 0 and becomes -1, which stands for no override; option 1 becomes surface
    // 0.
    int surface = m_surfaceDataDropDown->Value() - 1;
    auto variant = static_cast<TrackModelVariant>(m_variantDataDropDown->Value() - 1);
    bool hasVariant = variant != TrackModelVariant::None;
    // Starting from m_row again drops the overrides of an earlier copy instead of piling new ones
    // on top.
    m_challengeData = m_row;
    if (surface >= 0 || hasVariant) {
        m_challengeData = std::make_shared<ChallengeData>(*m_row);
        m_challengeData->SetSurface(0, surface >= 0 ? static_cast<SurfaceType>(surface) : SurfaceType::AsphaltDry);
        m_challengeData->m_variant = hasVariant ? variant : m_row->m_variant;
    }
    for (const Ref<UIHint>& hint : m_challengeHints) {
        hint->Setup(*m_challengeData);
    }
    SetChallengeImage(hasVariant ? ToText(variant) : "");
    changed.Raise();
}

/// Magenta means that the picture is missing.
void UITestRacePicker::SetChallengeImage(const std::string& variant) {
    const std::string& name = m_challengeData->m_imageFilename;
    std::shared_ptr<Texture> picture = Assets::Get<Texture>(name + variant);
    m_challengeImage->SetColor(picture ? Color(1, 1, 1) : Color(1, 0, 1));
    m_challengeImage->SetTexture(picture ? picture : Assets::Get<Texture>(name));
}

}  // namespace gridlane
