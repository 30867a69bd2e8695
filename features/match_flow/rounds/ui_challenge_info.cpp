/*
 * Fills up to three boxes with the previous, current and next race of the match.
 * UIChallengeInfo::Setup reads the races and passes each to SetupBox, which hides a box without a
 * race. Every other box first gets the race's fixed details from ShowRace, and then either
 * ShowResult, if there is a result, or ShowRound with the hints. Nothing is cached between calls,
 * so Setup has to run again when the match moves on.
 */
#include "features/match_flow/rounds/ui_challenge_info.h"

#include <fmt/ranges.h>

#include "foundation/text/letter_case.h"
#include "match/engine/match.h"
#include "match/races/challenge_data.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIHint)
DESCRIBED(UIChallenge)
DESCRIBED(UIChallengeInfo)

void UIHint::Setup(const ChallengeData& challenge) {
    std::vector<ChallengeData::StatHint> hints = challenge.GetStatHints();
    auto hint = std::ranges::find(hints, m_hintType, &ChallengeData::StatHint::m_hintType);
    bool counts = hint != hints.end();
    // The iterator is read only if the hint was found. A value equal to the threshold already
    // decides the race.
    bool decides = counts && hint->m_hintValue >= ChallengeData::kStatHintImportanceThreshold;
    if (m_replaced) {
        Owner().SetActive(counts);
        m_replaced->SetActive(!counts);
    }
    // Exactly one of the three roots is switched on, whatever the hints contain.
    m_lowHintRoot->SetActive(!counts);
    m_mediumHintRoot->SetActive(counts && !decides);
    m_highHintRoot->SetActive(decides);
}

void UIChallenge::ShowRace(const ChallengeData& challenge, const std::shared_ptr<Sprite>& weather) {
    // A starting speed of 0 is a standing start; anything above it is rolling.
    bool isRolling = challenge.m_startingSpeedMPH > 0;
    std::vector<std::string> surfaces;
    for (SurfaceType surface : challenge.m_surfaces) {
        constexpr bool kSpecifyWeather = false;
        surfaces.push_back(ChallengeData::SurfaceTypeToString(surface, kSpecifyWeather));
    }
    UIUtils::SetSprite(m_weatherIcon, weather);
    UIUtils::SetGameObjectActive(m_rollingStartIcon, isRolling);
    UIUtils::SetGameObjectActive(m_speedBumpIcon, challenge.m_hasSpeedBumps);
    // Two surfaces A and B read "A|B", a single one has no separator, and an empty list gives an
    // empty text.
    UIUtils::SetText(m_surfaceLabel, fmt::to_string(fmt::join(surfaces, "|")));
    UIUtils::SetText(m_descriptionLabel, ToUpper(challenge.DisplayName()));
    UIUtils::SetText(m_secondaryDescriptionLabel, challenge.m_description);
    UIUtils::SetText(m_startTypeLabel, Localisation::Localise(isRolling ? "CHALLENGE_START_TYPE_ROLLING"
                                                                        : "CHALLENGE_START_TYPE_STANDING"));
    if (m_trackImage) {
        m_trackImage->Setup(challenge.m_imageFilename, ScreenImageFlags::Panel);
    }
}

void UIChallenge::ShowResult(ChallengeWinner winner) {
    // The player drives Car1. Every value other than Car1 and Car2 reads as a draw.
    const char* key = winner == ChallengeWinner::Car1   ? "CHALLENGE_RESULT_PLAYER_WON"
                      : winner == ChallengeWinner::Car2 ? "CHALLENGE_RESULT_PLAYER_LOST"
                                                        : "CHALLENGE_RESULT_DRAW";
    UIUtils::SetText(m_resultLabel, Localisation::Localise(key));
    // The same box can show a round at another time, so ShowRound switches these two back on.
    UIUtils::SetGameObjectActive(m_roundLabel, false);
    UIUtils::SetGameObjectActive(m_roundNumber, false);
}

void UIChallenge::ShowRound(const ChallengeData& challenge, const std::shared_ptr<Sprite>& number) {
    for (const Ref<UIHint>& hint : m_hints) {
        hint->Setup(challenge);
    }
    UIUtils::SetText(m_roundLabel, Localisation::Localise("CHALLENGE_ROUND"));
    UIUtils::SetSprite(m_roundNumber, number);
    UIUtils::SetGameObjectActive(m_roundLabel, true);
    UIUtils::SetGameObjectActive(m_roundNumber, true);
}

void UIChallengeInfo::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    Setup();
}

void UIChallengeInfo::Setup() {
    std::shared_ptr<ChallengeData> current = m_match->CurrentChallenge();
    // The raw pointers come from temporary shared pointers, which live until this call returns.
    // SetupBox must therefore not keep them.
    SetupBox(m_previousChallenge, -1, m_match->PreviousChallenge().get(), m_match->PreviousChallengeResult().get());
    SetupBox(m_currentChallenge, m_match->CurrentChallengeID(), current.get(), nullptr);
    SetupBox(m_nextChallenge, -1, m_match->NextChallenge().get(), nullptr);
    // Without a current race the overlay stays as it was.
    if (current) {
        UIUtils::SetGameObjectActive(m_wetWeatherOverlayRoot, current->GetWeatherType() == WeatherType::Wet);
    }
}

void UIChallengeInfo::SetupBox(const Ref<UIChallenge>& box, int index, const ChallengeData* challenge,
                               const ChallengeResult* result) const {
    UIUtils::SetGameObjectActive(box, challenge != nullptr);
    if (!box || !challenge) {
        return;
    }
    box->ShowRace(*challenge,
                  challenge->GetWeatherType() == WeatherType::Wet ? m_wetWeatherSprite : m_dryWeatherSprite);
    if (result) {
        box->ShowResult(result->m_winner);
    } else {
        // Only the current race passes a real index, counted from 0. With five sprites, 0 to 4
        // have a picture, while 5 and the -1 of the other boxes give a null sprite.
        bool hasNumber = index >= 0 && index < std::ssize(m_roundNumberSprites);
        box->ShowRound(*challenge, hasNumber ? m_roundNumberSprites[static_cast<size_t>(index)] : nullptr);
    }
}

}  // namespace gridlane
