/*
 * Decides whether the player may enter a festival, and draws its tile and answers taps from that
 * one decision. WhatIsMissing names the first unmet condition; State, the RefreshUI overloads and
 * OnButtonClicked each ask it anew. A tap either routes the request to enter the mode or goes to
 * Explain, which may open a popup whose yes comes back through OnPopupYes. m_festivalPlayerData
 * refers into the progress that m_sync holds, so m_sync must be initialised first and must not be
 * given other player data.
 */
#include "features/festivals/festival_mode_select_tile_controller.h"

#include <algorithm>

#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/core/while_alive.h"
#include "features/festivals/festival_mode_manager.h"
#include "features/home/popups/yes_no_popup.h"
#include "foundation/sheets/design_table.h"
#include "match/festivals/festivals_data_list.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"
#include "player/player_default_user_profile.h"

namespace gridlane {

DESCRIBED(FestivalModeSelectTileController)

FestivalModeSelectTileController::FestivalModeSelectTileController(const FestivalData& festival, FestivalSyncData sync)
    : m_festivalData(festival),
      m_sync(std::move(sync)),
      m_festivalPlayerData(m_sync.playerData->GetFestivalPlayerData(festival.Guid())) {
    // This event isn't tied to one popup, so OnPopupYes has to check which one was answered.
    m_eventSubscriptions.Listen(this, {UIEventCode::Popup_Yes}, &FestivalModeSelectTileController::OnPopupYes);
}

// ---- Who may enter

/// Passes are needed only by players who have never been to a festival.
FestivalModeSelectTileController::Missing FestivalModeSelectTileController::WhatIsMissing() const {
    // The order decides what the player is told, as only the first gap is returned. With 10 of 20
    // stars and level 30 of 45 the answer is Stars; Level appears once the stars suffice.
    if (m_sync.playerData->TotalStars() < m_festivalData.m_starsToUnlock) {
        return Missing::Stars;
    }
    if (m_playerLevelService->Level() < m_sync.config.m_festivalsUnlockMinRQ) {
        return Missing::Level;
    }
    // One unlocked match in one area is enough to count as having been to the festival.
    bool hasRaced = std::ranges::any_of(m_festivalPlayerData.m_festivalAreasPlayerData,
                                        [](const auto& area) { return area.m_matchesUnlocked > 0; });
    // One of these is enough. A player with 0 passes gets in once the onboarding story has
    // started, and a balance equal to the price suffices too.
    bool mayEnter = m_tutorialManager->IsStoryCompleted(TutorialStory::FestivalsOnboarding) ||
                    m_tutorialManager->IsStoryStarted(TutorialStory::FestivalsOnboarding) || hasRaced ||
                    m_currencyService->GetBalance(CurrencyType::FestivalPasses) >= m_festivalData.m_passesToUnlock;
    return mayEnter ? Missing::Nothing : Missing::Passes;
}

FestivalModeSelectTileController::FestivalTileObjectState FestivalModeSelectTileController::State() const {
    using enum FestivalTileObjectState;
    Missing missing = WhatIsMissing();
    if (missing == Missing::Nothing) {
        // Complete means that the ratio has reached 1; a festival that is open but untouched is
        // PARTIAL as well.
        return m_festivalPlayerData.EntireFestivalStarsProgressRatio() == 1 ? COMPLETE : PARTIAL;
    }
    // Stars have a state of their own, while a missing level and missing passes share LOCKED. The
    // lock's RefreshUI tells those two apart.
    return missing == Missing::Stars ? LOCKEDSTARS : LOCKED;
}

// ---- What it shows

void FestivalModeSelectTileController::RefreshUI(UISinglePlayerModeSelectTile& tile) {
    bool isLocked = WhatIsMissing() != Missing::Nothing;
    tile.SetBackgroundImage(m_festivalData.m_imageLink);
    // Stays tappable even when locked, because the tap is what explains the lock.
    tile.SetButtonInteractable(true);
    tile.SetTitle(Localisation::Localise("FESTIVAL_TITLE"));
    tile.SetSubTitle(m_festivalData.Name());
    tile.SetActiveFestivalParts(true);
    tile.SetActiveBossCompleteObject(State() == FestivalTileObjectState::COMPLETE);
    tile.SetActiveLockObject(isLocked);
    tile.SetBackgroundImageDesaturation(isLocked);
    if (Ref<UIFestivalTileLock> lock = tile.Owner().FindBelow<UIFestivalTileLock>(Inactive::Include)) {
        RefreshUI(*lock);  // explicitly, because the list skips inactive objects
    }
}

void FestivalModeSelectTileController::RefreshUI(UISinglePlayerModeSelectTileProgress& progress) {
    // Hidden only when complete, so a locked tile still shows its progress.
    progress.EnableProgressDisplay(State() != FestivalTileObjectState::COMPLETE);
    progress.SetProgress(m_festivalPlayerData.EntireFestivalStarsProgressRatio());
}

void FestivalModeSelectTileController::RefreshUI(UIFestivalTileLock& lock) {
    Missing missing = WhatIsMissing();
    // At most one of the three locks is on, and none if nothing is missing.
    lock.SetStarLock(missing == Missing::Stars);
    lock.SetLevelLock(missing == Missing::Level);
    lock.SetRenownLock(missing == Missing::Passes);
    // Stars show what the player has and what they need, such as 12 and 20. The other locks show
    // just the figure needed.
    if (missing == Missing::Stars) {
        lock.SetText(m_sync.playerData->TotalStars(), m_festivalData.m_starsToUnlock);
    } else {
        lock.SetText(missing == Missing::Level ? m_sync.config.m_festivalsUnlockMinRQ
                                               : m_festivalData.m_passesToUnlock);
    }
}

void FestivalModeSelectTileController::RefreshUI(UIFestivalTileProgression& progression) {
    progression.SetProgress(m_festivalPlayerData.EntireFestivalPlayerEarnedStars(),
                            m_festivalPlayerData.EntireFestivalMaxPossibleStars());
}

// ---- A tap

void FestivalModeSelectTileController::OnButtonClicked() {
    // Asked again at the tap, since passes, stars or level may have changed since the tile was
    // drawn.
    if (Missing missing = WhatIsMissing(); missing != Missing::Nothing) {
        Explain(missing);
        return;
    }
    auto mode = Assets::Get<GameModeEnum>(FestivalModeManager::kGameMode);
    // Must be set before the event is routed, because FestivalModeManager finds the festival to
    // open through this GUID.
    mode->CurrentMatchGUID = m_festivalData.Guid();
    Haptics::Play(HapticFeedback::LightImpact);
    Route(GameEventCode::GameMode_RequestEnterGameMode, mode);
}

// Expects a real gap: whatever is neither Stars nor Level is handled as missing passes.
void FestivalModeSelectTileController::Explain(Missing missing) {
    auto tell = [this](const char* key, int figure) {
        m_screenManager->ShowMessage(Localisation::LocaliseFormat(key, figure));
    };
    if (missing == Missing::Stars) {
        tell("FESTIVAL_NOT_ENOUGH_STARS", m_festivalData.m_starsToUnlock);
        SendFestivalPopupAnalytic("Under Stars Needed");
    } else if (missing == Missing::Level) {
        tell("FESTIVAL_NOT_ENOUGH_RQ", m_sync.config.m_festivalsUnlockMinRQ);
        SendFestivalPopupAnalytic("Under 45 RQ");
    } else if (m_eventModeManager->HasUnlockedEvents()) {
        std::string question =
            Localisation::LocaliseFormat("FESTIVAL_NOT_ENOUGH_PASSES", m_festivalData.m_passesToUnlock,
                                         m_currencyService->GetBalance(CurrencyType::FestivalPasses));
        // The first callback remembers the popup so that OnPopupYes can recognise it, and the
        // second forgets it again.
        m_screenManager->Open<UIYesNoPopup>(
            question, WhileAlive(this, [this](PopupBase& popup) { m_notEnoughPassesYesNoPopup = popup; }),
            WhileAlive(this, [this] { m_notEnoughPassesYesNoPopup = nullptr; }));
        SendFestivalPopupAnalytic("Go to events");
    } else {
        tell("FESTIVAL_NOT_ENOUGH_PASSES_NO_EVENTS",
             DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().EventsUnlockRQ());
    }
}

void FestivalModeSelectTileController::OnPopupYes(PopupBase& popup) {
    // The popup is taken out before the comparison, so one question leads to at most one change of
    // screen. A yes that arrives when nothing was asked finds null and is ignored.
    Ref<PopupBase> asked = std::exchange(m_notEnoughPassesYesNoPopup, nullptr);
    if (asked && &popup == asked.Get()) {
        Route(GameEventCode::MultiPlayerMode_RequestShowModeSelectScreen);
    }
}

}  // namespace gridlane
