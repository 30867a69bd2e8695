/*
 * Shows races before they are driven. The challenge preview matches races, opponents and track
 * previews by index, and each track preview fills its own labels, icons, picture and card. The
 * lists may differ in length, and the picture and the card are optional parts.
 */
#include "features/match_flow/previews/ui_track_preview.h"

#include "cards/card_record.h"
#include "foundation/text/letter_case.h"
#include "match/races/challenge_data.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UITrackPreview)
DESCRIBED(UIChallengePreview)

void UITrackPreview::Setup(const ChallengeData& challenge) {
    SetChallengeTitleText(ToUpper(challenge.DisplayName()));
    SetSurfaceTypeText(challenge.GetSurfaceString());
    // Any weather but Wet counts as dry, and any starting speed above 0 as a rolling start. The
    // speed bump icon also needs its feature to be on.
    SetIcons(challenge.GetWeatherType() != WeatherType::Wet, challenge.m_startingSpeedMPH > 0,
             challenge.m_hasSpeedBumps && FeatureSetManager::ChallengeSpeedBumpIcon());
    if (m_trackImage) {
        m_trackImage->Setup(challenge.m_imageFilename, ScreenImageFlags::Panel);
    }
}

void UITrackPreview::SetIcons(bool isDry, bool isRollingStart, bool hasSpeedBumps) {
    m_dryIcon->SetActive(isDry);
    m_wetIcon->SetActive(!isDry);
    m_rollingStartIcon->SetActive(isRollingStart);
    m_speedBumpsIcon->SetActive(hasSpeedBumps);
}

void UITrackPreview::SetUICard(const std::shared_ptr<CardRecord>& cardToSet) {
    if (m_uiCard) {
        m_uiCard->Owner().SetActive(cardToSet != nullptr);
        m_uiCard->Setup(cardToSet);
    }
}

void UIChallengePreview::Setup(const std::vector<std::shared_ptr<ChallengeData>>& challenges,
                               const CardRecordList& opponents) {
    // The shorter list decides: five races on three previews show the first three, and two races
    // switch the third preview off.
    size_t count = std::min(challenges.size(), m_trackPreviews.size());
    ActivateTrackPreviews(static_cast<int>(count));
    for (size_t race = 0; race < count; ++race) {
        std::shared_ptr<CardRecord> opponent = race < opponents.size() ? opponents[race] : nullptr;
        if (opponent) {
            // This marks the shared record itself, so the mark outlasts the call. It comes before
            // SetUICard so that the card is set up from a marked record.
            opponent->SetAsOpponentPreviewCard(true);
        }
        m_trackPreviews[race]->Setup(*challenges[race]);
        m_trackPreviews[race]->SetUICard(opponent);
    }
}

void UIChallengePreview::ActivateTrackPreviews(int previewsToUse) {
    for (int race = 0; race < std::ssize(m_trackPreviews); ++race) {
        Track(race).Owner().SetActive(race < previewsToUse);
    }
}

}  // namespace gridlane
