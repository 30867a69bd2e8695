/*
 * Turns ladder and category data into what their tiles show. RefreshUI writes the parts that stay
 * the same, such as names and images, and ends by calling UpdateUI, which the tile's
 * UpdateCallback also calls to keep the countdown and the red dot current. Both kinds of
 * controller read Game::ServerTime() and hold their red dot from construction on. Taps are passed
 * on to the LadderController.
 */
#include "features/ladders/lists/ladder_tile_controllers.h"

#include "contracts/game/game.h"
#include "features/ladders/ladder_controller.h"
#include "features/ladders/ladder_manager.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"

namespace gridlane {

// Counts down to the end once the ladder has started, and to the start before that. The prefix
// ends in a space because the time follows it in the same string.
std::string LadderCountdownText(const LadderData& ladder, DateTime now) {
    bool isStarted = ladder.IsStarted(now);
    TimeSpan left = isStarted ? ladder.GetTimeLeft(now) : ladder.GetTimeToStart(now);
    if (left.Days() > TimeUtils::DAYS_IN_A_YEAR) {
        return Localisation::Localise("CHALLENGES_ENDS_IN_OVER_A_YEAR");
    }
    std::string text = Localisation::Localise(isStarted ? "LADDER_ENDS_IN" : "LADDER_STARTS_IN") + " ";
    TimeUtils::BuildDynamicLocalisedTimeText(text, left);
    return text;
}

// ---- A category

LadderCategorySelectTileController::LadderCategorySelectTileController(LadderController& controller,
                                                                       LadderManager& manager,
                                                                       std::shared_ptr<LadderCategoryData> category)
    : m_ladderController(controller),
      m_ladderManager(manager),
      m_ladderCategoryData(std::move(category)),
      m_redDot(manager.RedDots().GetCategoryRedDot(m_ladderCategoryData->m_id)) {}

void LadderCategorySelectTileController::RefreshUI(UILadderCategorySelectTile& tile) {
    tile.SetNameText(Localisation::Localise(m_ladderCategoryData->m_name));
    tile.SetDescription(Localisation::Localise(m_ladderCategoryData->m_description));
    tile.SetBackgroundImage(m_ladderCategoryData->m_imageName);
    UpdateUI(tile);
}

void LadderCategorySelectTileController::UpdateUI(UILadderCategorySelectTile& tile) {
    DateTime now = Game::ServerTime();
    // Chosen again at each update, so when the timed ladder ends, the tile moves on to the next
    // one without a RefreshUI. With none left, the button goes dead and the timer is blank.
    std::shared_ptr<LadderGL> timed = EstablishLadderToTime(now);
    tile.SetActiveButton(timed != nullptr);
    tile.SetTimerText(timed ? LadderCountdownText(timed->m_ladderData, now) : "");
    tile.SetRedDotValue(m_redDot->GetRedDotValue());
}

std::shared_ptr<LadderGL> LadderCategorySelectTileController::EstablishLadderToTime(DateTime now) const {
    // Pairs compare by their first part, then by the second. A running ladder that ends in 5 days
    // gives (0, end) and beats one that starts in an hour with (1, start), because 0 < 1.
    auto urgency = [now](const LadderData& ladder) {
        return ladder.IsStarted(now) ? std::pair(0, ladder.m_endDateTime) : std::pair(1, ladder.m_startDateTime);
    };
    std::shared_ptr<LadderGL> first;
    for (const GUID& id : m_ladderCategoryData->m_ladderIDs) {
        std::shared_ptr<LadderGL> ladder = m_ladderManager->GetLadder(id);
        // An id for which the manager has no ladder is skipped. The comparison is strict, so of
        // two equally urgent ladders the one listed first stays.
        if (ladder && !ladder->m_ladderData.IsFinished(now) &&
            (!first || urgency(ladder->m_ladderData) < urgency(first->m_ladderData))) {
            first = ladder;
        }
    }
    return first;
}

void LadderCategorySelectTileController::OnButtonClick() {
    m_ladderController->OnCategorySelectTileButtonClick(*m_ladderCategoryData);
}

// ---- A ladder

LadderChallengeSelectTileController::LadderChallengeSelectTileController(LadderController& controller,
                                                                         std::shared_ptr<LadderGL> ladder,
                                                                         std::shared_ptr<IRedDot> redDot)
    : m_ladderController(controller),
      m_ladderGL(std::move(ladder)),
      m_redDot(std::move(redDot)),
      m_hasLadderStartedFlag(m_ladderGL->m_ladderData.IsStarted(Game::ServerTime())) {}

void LadderChallengeSelectTileController::RefreshUI(UIChallengeSelectTile& tile) {
    const LadderData& ladder = m_ladderGL->m_ladderData;
    // Without the ChallengeLocks feature a ladder counts as open here, even if IsUnlocked() is
    // false.
    bool isLocked = FeatureSetManager::ChallengeLocks() && !m_ladderGL->IsUnlocked();
    bool isOpen = m_hasLadderStartedFlag && !isLocked;
    tile.SetNameTexts(ladder.m_name);
    tile.SetRunningBGImage(ladder.m_tileImage);
    tile.SetComingSoonBGImage(ladder.m_tileImage);
    // Depends on the start alone, so a locked ladder that has started can still be tapped.
    tile.SetActiveButton(m_hasLadderStartedFlag);
    tile.SetUIElementsToIsRunningMode(m_hasLadderStartedFlag);
    tile.SetLockedPanelActive(isLocked);
    // These three calls must stay after SetUIElementsToIsRunningMode, which switches the same
    // elements on for a started ladder, locked or not.
    tile.SetStarsAndScoreActive(isOpen);
    tile.EnableRedDotUsage(isOpen);
    tile.SetNewNotificationActive(isOpen && !m_ladderGL->m_playerData.HasPlayedBefore());

    int allStars = ladder.m_numRungs * LadderPlayerData::kStarsOfRung;
    // With every rung beaten, the sum also asks for the stars of the rung after the last, so it is
    // capped at the total.
    int stars = std::min(CalculateStarsWon(), allStars);
    tile.SetStarsCount(stars, allStars);
    tile.SetStars(stars == allStars);
    UpdateUI(tile);
}

void LadderChallengeSelectTileController::UpdateUI(UIChallengeSelectTile& tile) {
    const LadderData& ladder = m_ladderGL->m_ladderData;
    DateTime now = Game::ServerTime();
    // The flag is set in the constructor and stays as it was. When the ladder starts or finishes,
    // the tile's mode is out of date, so the whole screen is refreshed rather than this tile.
    if (!ladder.IsFinished(now) && ladder.IsStarted(now) == m_hasLadderStartedFlag) {
        tile.SetTimeTexts(LadderCountdownText(ladder, now));
        tile.SetRedDotValue(RoundsPlayableAdjustedRedDotValue());
    } else if (m_ladderController) {
        m_ladderController->RefreshScreenContent();
    }
}

void LadderChallengeSelectTileController::OnButtonClick(UIChallengeSelectTile&) {
    m_ladderController->OnChallengeSelectTileButtonClick(m_ladderGL);
}

int LadderChallengeSelectTileController::CalculateStarsWon() const {
    int beaten = m_ladderGL->m_playerData.m_numOpponentsBeaten;
    // Rungs count from 0, so `beaten` is also the index of the rung being played. If a rung had 3
    // stars, 4 beaten rungs and 2 stars on the next would give 4 * 3 + 2 = 14.
    return beaten * LadderPlayerData::kStarsOfRung + m_ladderGL->StarsOf(beaten);
}

int LadderChallengeSelectTileController::RoundsPlayableAdjustedRedDotValue() const {
    // A ladder without a dot counts as 0. Without replayability the value is limited to the rounds
    // left: a dot of 5 with 2 rounds remaining shows 2.
    int value = m_redDot ? m_redDot->GetRedDotValue() : 0;
    return FeatureSetManager::ChallengesV3_Replayability() ? value : std::min(value, m_ladderGL->RemainingRounds());
}

}  // namespace gridlane
