/*
 * Counts what the player can still play, as a tree of dots: the home screen's dot holds one for
 * each category, which holds one for each ladder. Populate fills the tree from the manager's
 * ladders and then announces the root. A ladder's number isn't stored; GetRedDotValue works it out
 * from the live data on each call.
 */
#include "features/ladders/ladder_red_dots.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_inventory_service.h"
#include "features/ladders/ladder_manager.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

LadderRedDot::LadderRedDot(std::shared_ptr<LadderGL> ladder, LadderManager& manager)
    : m_ladderGL(std::move(ladder)), m_ladderManager(manager) {}

int LadderRedDot::GetRedDotValue() {
    const LadderGL& ladder = *m_ladderGL;
    const LadderData& data = ladder.m_ladderData;
    if (!data.IsRunning(Game::ServerTime()) || ladder.HasPlayerBeatenLadder() ||
        !m_ladderManager->Inventory().IsPopulated() || !ladder.IsUnlocked() || !ladder.IsRevealed()) {
        return 0;
    }
    int attempts = ladder.m_playerData.HasPlayedBefore() ? ladder.m_playerData.m_numAttempts : data.m_maxAttempts;
    if (FeatureSetManager::ChallengesV3_Replayability()) {
        // Three attempts but one playable round count as 1. With infinite prizes the rounds set no
        // limit, and the result is 3.
        return data.m_isUsingInfinitePrizes ? attempts : std::min(attempts, ladder.PlayableRounds());
    }
    int round = ladder.GetRungBeingPlayedIndex();
    bool mayPlay = ladder.CanPayFor(round, m_ladderManager->Inventory()) &&
                   ladder.DoesMeetZoneEligibilityCriteria(round, m_ladderManager->CardCounts());
    return mayPlay ? attempts : 0;
}

void LadderRedDotManager::Populate() {
    for (const std::shared_ptr<LadderGL>& ladder : m_ladderManager.Ladders()) {
        AddLadder(ladder);
    }
    Route(GameEventCode::Ladder_HomescreenRedDotReady, m_homeScreenRedDot);
}

std::shared_ptr<IRedDot> LadderRedDotManager::AddLadder(const std::shared_ptr<LadderGL>& ladder) {
    if (!m_ladderManager.IsEligibleForLadder(ladder->Id())) {
        RemoveLadder(*ladder);
        return nullptr;
    }
    // A reference into the map, so the assignment below stores the new dot. An existing dot is
    // kept, and pointers to it stay current.
    std::shared_ptr<LadderRedDot>& dot = DotOf(ladder->m_ladderData.m_ladderCategoryID)->m_dots[ladder->Id()];
    if (!dot) {
        dot = std::make_shared<LadderRedDot>(ladder, m_ladderManager);
    }
    return dot;
}

void LadderRedDotManager::RemoveLadder(const LadderGL& ladder) {
    // Looks in every category, so the dot is found even if the ladder's category has changed.
    for (const auto& [id, category] : m_homeScreenRedDot->m_dots) {
        category->m_dots.erase(ladder.Id());
    }
}

std::shared_ptr<IRedDot> LadderRedDotManager::GetCategoryRedDot(const GUID& category) {
    return DotOf(category);
}

const std::shared_ptr<LadderCategoryRedDot>& LadderRedDotManager::DotOf(const GUID& category) {
    std::shared_ptr<LadderCategoryRedDot>& dot = m_homeScreenRedDot->m_dots[category];
    // Created on first use, so GetCategoryRedDot doesn't return null for a category without
    // ladders.
    if (!dot) {
        dot = std::make_shared<LadderCategoryRedDot>();
    }
    return dot;
}

}  // namespace gridlane
