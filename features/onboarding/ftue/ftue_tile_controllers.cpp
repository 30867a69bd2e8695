/*
 * Turns the progress of a lesson into the look of its tile and the effect of a tap. The base class
 * asks the manager whether the lesson is passed, open or locked, and sets the texts, the animation
 * and the tap to match. The derived classes add the content of a match or of the final prize
 * around that shared step.
 */
#include "features/onboarding/ftue/ftue_tile_controllers.h"

#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "features/campaign/race_picture.h"
#include "features/onboarding/ftue/ftue_match_data.h"
#include "features/onboarding/ftue/ui_ftue_match.h"
#include "features/onboarding/lessons/ftue_lesson.h"
#include "match/engine/match_utils.h"
#include "platform/audio/play_sound.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"

namespace gridlane {

FtueTileController::FtueTileController(IFtueManager& manager, std::string lessonId)
    : m_ftueManager(manager), m_lessonId(std::move(lessonId)) {}

bool FtueTileController::IsPassed() const {
    return m_ftueManager->IsLessonComplete(m_lessonId);
}

void FtueTileController::ShowState(UIFtueMatch& tile, const std::string& titleKey, EnumValue selected,
                                   const Param& parameter) {
    std::string reason;
    bool isPassed = IsPassed();
    // A passed lesson never counts as locked here, whatever its requirements say. The reason isn't
    // used by the tile: the handler of Ftue_TryOpenLockedLesson asks the manager for it again.
    bool isLocked = !isPassed && m_ftueManager->IsLessonLocked(m_lessonId, reason);
    tile.SetTitleText(Localisation::Localise(titleKey));
    tile.SetSubtitleText(isPassed   ? Localisation::Localise("NEW_FTUE_COMPLETED")
                         : isLocked ? Localisation::Localise("NEW_FTUE_REQUIREMENTS_NOT_MET")
                                    : "");
    tile.SetAnimationState(isPassed ? "FTUELessonCompleted" : isLocked ? "Default" : "FTUELessonUnlock");
    // The tap acts on the state as it was at this refresh and on its own copies of the id and the
    // parameter. After progress, the tile has to be refreshed before a tap on it does something
    // else.
    tile.SetClickCallback([isLocked, lessonId = m_lessonId, selected, parameter] {
        if (isLocked) {
            PlaySound(SoundClipName::ButtonGoLocked);
            Route(GameEventCode::Ftue_TryOpenLockedLesson, lessonId);
        } else {
            Haptics::Play(HapticFeedback::LightImpact);
            Route(selected, parameter);
        }
    });
}

// The base class is always initialised before the members, so the id is read from `match` before
// the pointer is moved away.
FtuePickCampaignMatchController::FtuePickCampaignMatchController(IFtueManager& manager,
                                                                 std::shared_ptr<FtueMatchData> match, int matchIndex)
    : FtueTileController(manager, match->LessonId()), m_matchData(std::move(match)), m_matchIndex(matchIndex) {}

void FtuePickCampaignMatchController::RefreshUI(UIFtueMatch& tile) {
    const FtueMatchData& match = *m_matchData;
    bool hasOwnPicture = !match.CustomImagePath().empty();
    // Shows the second race, because many lessons begin on the same straight and their tiles would look alike.
    size_t race = match.Lesson().m_opponents.size() > 1 ? 1 : 0;
    RacePicture picture =
        hasOwnPicture ? RacePicture{match.CustomImagePath()} : RacePicture::Of(match.GetChallengeSetData(), race);
    tile.SetMatchImage(picture.path, picture.fallback);
    // A lesson with a picture of its own shows no pack, even if it pays one.
    tile.SetCardPack(hasOwnPicture ? nullptr : match.Lesson().GetFirstCardPackReward());
    tile.SetQuoteLabelText(match.Quote());
    tile.SetIndexLabelText(m_matchIndex);
    tile.SetSurfaceLabelText(MatchUtils::DetermineSurfaceLabelForMatch(match));
    tile.SetWeather(match.GetWeatherType());
    ShowState(tile, match.Name(), UIEventCode::Match_Selected, m_matchData);
}

FtueFinalPrizeController::FtueFinalPrizeController(IFtueManager& manager, std::shared_ptr<FtueLesson> lesson)
    : FtueTileController(manager, lesson->FtueLessonId()), m_ftueLesson(std::move(lesson)) {}

void FtueFinalPrizeController::RefreshUI(UIFtueMatch& tile) {
    ShowState(tile, m_ftueLesson->LessonData()->m_displayName, GameEventCode::Ftue_ClaimPrize, m_ftueLesson);
    tile.SetQuoteLabelText(Localisation::Localise(IsPassed() ? "LESSON_FINALPRIZE_TAKEN" : "LESSON_FINALPRIZE_HINT"));
    // Has to follow ShowState, which sets a tap of its own that would replace this one. Once the
    // prize is taken, a tap leads to the player's cars instead of claiming it again.
    if (IsPassed()) {
        tile.SetClickCallback([] {
            PlaySound(SoundClipName::ButtonForward);
            Route(UIEventCode::BottomBar_MyCarsClicked);
        });
    }
}

}  // namespace gridlane
