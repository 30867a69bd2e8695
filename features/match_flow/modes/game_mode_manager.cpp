/*
 * Enters and leaves a game mode, and saves and restores the hand picked in it. A request event
 * naming the mode's asset leads to Enter, which makes any other current mode leave, subscribes to
 * the events of play and calls the derived OnEnter. Those subscriptions last until Exit, and
 * IsEntered merely asks whether there are any. Screen transitions switch saving on and off, and
 * while it is on, card moves and the Next button store the hand that LoadHand later returns.
 */
#include "features/match_flow/modes/game_mode_manager.h"

#include <algorithm>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "foundation/events/event_router.h"
#include "match/engine/hand.h"
#include "platform/services/corvex_analytics.h"
#include "player/hands/saved_hands.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

DESCRIBED(GameModeManager)

GameModeManager::GameModeManager(const std::string& gameMode)
    : m_gameModeEnum(Assets::Get<gridlane::GameModeEnum>(gameMode)) {}

void GameModeManager::OnCreated() {
    if (m_gameModeEnum) {  // the asset may still hold the match of an earlier manager
        m_gameModeEnum->CurrentMatchGUID = GUID::Invalid;
    }
    m_eventSubs.Listen(this, {GameEventCode::GameMode_RequestEnterGameMode}, &GameModeManager::OnRequestEnter);
    // Comes last, so a derived manager starts with the match cleared and the entry request already
    // subscribed.
    OnAwake();
}

void GameModeManager::OnRequestEnter(gridlane::GameModeEnum& gameMode) {
    // Each manager hears this event, so the asset's address decides which one is meant. A manager
    // without an asset never matches.
    if (&gameMode == m_gameModeEnum.get()) {
        Enter();
    }
}

void GameModeManager::Enter() {
    // The other mode must leave before this one registers, because its Exit sets the current
    // manager to null and resets the shared match engine.
    if (Ref<GameModeManager> last = Game::CurrentGameModeManager(); last && last.Get() != this) {
        last->Exit();
    }
    // Entering again without an Exit runs OnEnter once more, but must not subscribe twice, or each
    // event would be handled twice.
    if (!IsEntered()) {
        using enum UIEventCode;
        m_gameModeEventSubs.Listen(this, {Card_Dropped, Card_Returned, BottomBar_NextClicked},
                                   &GameModeManager::SaveHand);
        m_gameModeEventSubs.Listen(this, {Screen_WillTransitionIn, Screen_WillTransitionOut},
                                   &GameModeManager::OnScreenWillTransition);
        m_gameModeEventSubs.Listen(this, {TopBar_BackButtonClicked}, &GameModeManager::OnBackButtonClicked);
        m_gameModeEventSubs.Listen(this, {GameMode_RequestExit}, &GameModeManager::Exit);
        m_gameModeEventSubs.Listen(this, {GameEventCode::Network_RequestFailed}, &GameModeManager::OnRequestFailed);
    }
    Game::SetCurrentGameModeManager(this);
    // Saving stays off until a garage screen that picks a hand comes in, so an empty hand can't
    // overwrite a saved one before then.
    m_doSaveHand = false;
    OnEnter();
}

void GameModeManager::Exit() {
    // Exit is itself called by handlers in this set, so the set is cleared while one of them may
    // still be running. From here on IsEntered is false.
    m_gameModeEventSubs.clear();
    m_gameModeEnum->CurrentMatchGUID = GUID::Invalid;
    Game::SetCurrentGameModeManager(nullptr);
    m_doSaveHand = false;
    m_matchEngine->ResetMatch();
    m_matchEngine->SetSelectedMatch(nullptr);
    // Runs last: an override finds the engine reset and no match selected, so it can't read the
    // match that was left.
    OnExit();
}

void GameModeManager::OnExit() {
    m_gameModeEnum->NavigationData = {};
}

void GameModeManager::OnRequestFailed(const Param& parameter) {
    const auto* failure = parameter.As<NetworkRequestFailedData>();
    // A failure that carries no such data counts as one the player is waiting for, and ends the
    // mode.
    if (!failure || !failure->doQuietFail) {
        Exit();
    }
}

void GameModeManager::OnBackButtonClicked(const Param& topScreen) {
    if (CanExitFromTopBarBackButton(topScreen.As<ScreenBase>())) {
        Exit();
    }
}

void GameModeManager::OnScreenWillTransition(EnumValue code, ScreenBase& screen) {
    // Other screens leave the flag as it is, so one that opens over the garage doesn't by itself
    // stop the saving.
    if (const auto* garage = screen.As<IPickPlayerDeckScreen>()) {
        // Where cars are only looked after, the hand is empty, and a car that is dropped for a fuse isn't part of it.
        m_doSaveHand = code == UIEventCode::Screen_WillTransitionIn && garage->IsPickingHand();
    }
}

void GameModeManager::SaveHand() {
    if (m_doSaveHand) {
        // The hand is read from the engine, not from the screen. It is stored twice: under this
        // mode's name, and as the shared autosave that other modes fall back on.
        CardRecordList hand = HandUtils::CreateCardRecordList(*m_matchEngine->PlayerHand());
        std::unique_ptr<IPlayerHandsResource> hands = PlayerHandsResourceFactory::ConstructNew();
        hands->SaveHand(m_gameModeEnum->name, GetEventHandMemoryName(), hand);
        hands->SaveHand(PlayerHandsCommon::AUTOSAVE_COLLECTION_NAME, PlayerHandsCommon::AUTOSAVE_HAND_NAME, hand);
    }
}

CardRecordList GameModeManager::LoadHand(const IPlayerDeckService& deck) const {
    std::string name = GetEventHandMemoryName();
    if (name.empty()) {
        // An empty name is only logged; the loading goes on with it.
        CorvexAnalytics::LogToCrashlytics("Trying to load hand for " + m_gameModeEnum->name + " with name " + name);
    }
    const CardRecordList empty(Hand::k_maxHandSize);
    std::unique_ptr<IPlayerHandsResource> hands = PlayerHandsResourceFactory::ConstructNew();
    // A hand that was never saved and one whose cars are all gone both equal five nulls, so both
    // lead to the autosave. One remaining car is enough to keep the mode's own hand, returned with
    // four empty places.
    if (CardRecordList own = hands->LoadHand(m_gameModeEnum->name, name, deck).value_or(empty); own != empty) {
        return own;
    }
    return hands->LoadHand(PlayerHandsCommon::AUTOSAVE_COLLECTION_NAME, PlayerHandsCommon::AUTOSAVE_HAND_NAME, deck)
        .value_or(empty);
}

void GameModeManager::DeleteHands(std::span<const GUID> validGuids) const {
    std::unique_ptr<IPlayerHandsResource> hands = PlayerHandsResourceFactory::ConstructNew();
    if (std::shared_ptr<SavedPlayerHandCollection> saved = hands->GetCollection(m_gameModeEnum->name)) {
        for (const SavedPlayerHandData& hand : saved->SavedPlayerHands()) {
            // Names are compared as text, so a hand whose name isn't one of these ids goes too,
            // and an empty span deletes all of this mode's hands. The autosave is kept under its
            // own collection name.
            if (std::ranges::find(validGuids, hand.m_name, &GUID::ToString) == validGuids.end()) {
                hands->DeleteHand(m_gameModeEnum->name, hand.m_name);
            }
        }
    }
}

}  // namespace gridlane
