// Chooses the race of a test match: any of the table, on any first surface and in any scenery.
#pragma once

#include "contracts/match/match_fwd.h"
#include "engine/ui/image.h"
#include "engine/ui/toggle.h"
#include "tools/test_screens/ui_searchable_choice.h"

namespace gridlane {

class UIHint;

/// Another surface or scenery is set on a copy, so the table doesn't change. The chosen race is remembered for the next
/// start.
class UITestRacePicker : public Component {
    DESCRIBE(UITestRacePicker, Component, m_choice, m_toggleSearchTrackName, m_surfaceDataDropDown,
             m_variantDataDropDown, m_cameraDropDown, m_challengeImage, m_challengeHints)
public:
    static constexpr const char* CHALLENGE_INDEX_KEY = "ChallengeIndex";  // holds a position in the table

    /// Raised when the track must be loaded again, even if only the camera has changed.
    Signal<> changed;

    void Setup();
    void ChooseAtRandom() { m_choice->ChooseAtRandom(); }
    /// The table's race, or its changed copy. Null before Setup.
    const std::shared_ptr<ChallengeData>& Race() const { return m_challengeData; }

private:
    std::vector<size_t> RacesOnTrack(const std::string& trackTemplate) const;
    void OnChallengeDataSelected(int position);
    void ApplyOverrides();
    void SetChallengeImage(const std::string& variant);

    Ref<UISearchableChoice> m_choice;
    Ref<Toggle> m_toggleSearchTrackName;
    Ref<DropDown> m_surfaceDataDropDown, m_variantDataDropDown;  // the first option of each doesn't change the race
    Ref<DropDown> m_cameraDropDown;
    Ref<RawImage> m_challengeImage;
    std::vector<Ref<UIHint>> m_challengeHints;

    std::shared_ptr<ChallengeData> m_row;
    std::shared_ptr<ChallengeData> m_challengeData;
};

}  // namespace gridlane
