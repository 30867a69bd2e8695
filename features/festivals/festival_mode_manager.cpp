/*
 * Keeps the festival rules and the player's progress, and carries a match from the request to its
 * prize. Syncs fill m_config and m_mainPlayerData, and the outcome is routed as events. Entering
 * the mode creates a controller that lives until OnExit. The answer to a resolved match updates
 * the progress and stores the prize before the controller hears the result; RequestClaimPrize then
 * presents that prize, and the claim analytic goes out once the match result has been logged.
 * Answers can arrive after the player has left, so the prize and progress are stored without a
 * controller.
 */
#include "features/festivals/festival_mode_manager.h"

#include "cards/card_data_utils.h"
#include "cards/card_record_utils.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/festivals/festival_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/festivals/festival_controller.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "match/engine/match_resolver.h"
#include "network/side_data.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(FestivalModeManager)

namespace {

// Registration happens as a side effect of initialising this constant, so nothing else here has to
// refer to it.
const bool s_registered = ModuleTable::Register<FestivalModeManager>();

// The one failure status that RequestResolveMatch keeps out of the error log.
constexpr int kStatusLocked = 423;

// Logs without an object, so failure callbacks can use it without capturing the manager.
void LogFailure(int statusCode, const std::string& message, std::string_view method) {
    DebugUtils::LogErrorFromStatic(Format("Status Code: {0} - Error Message: {1}", statusCode, message), method);
}

}  // namespace

FestivalModeManager::FestivalModeManager()
    : GameModeManager(kGameMode),
      m_festivalPassesVariable(Assets::Get<CurrencyVariable>("FestivalPassesBalance")),
      m_festivalPassLimitVariable(Assets::Get<IntVariable>("FestivalPassLimit")) {}

// The config can come in two ways: this manager asks for it, or somebody else has received it and
// passes the record on. Both end in ApplyConfig.
void FestivalModeManager::OnAwake() {
    Listen({GameEventCode::Network_RequestFestivalsConfig}, &FestivalModeManager::RequestFestivalConfig);
    Listen({GameEventCode::Network_ReceivedFestivalsConfig}, &FestivalModeManager::OnNetworkReceivedFestivalsConfig);
    Listen({FestivalEventCode::REQUEST_SYNC_MAIN_PLAYER_DATA}, &FestivalModeManager::OnSyncRequested);
    Listen({FestivalEventCode::FTUE_FESTIVAL_AREA_SCREEN_CLICKED},
           &FestivalModeManager::OnFtueFestivalAreaScreenClicked);
    Listen({FestivalEventCode::FTUE_FESTIVAL_COMPLETE}, &FestivalModeManager::OnFtueFestivalCompleted);
    Listen({UIEventCode::Tutorial_StartStoryMandatoryImmediate}, &FestivalModeManager::OnFtueFestivalStart);
}

// ---- Entering and leaving

void FestivalModeManager::OnEnter() {
    OnExit();  // the player may have gone home by the bar, which doesn't leave the mode
    // The controller gets its dependencies before it is asked for a screen, and the member is
    // already set by then, so Controller() returns it while the screen opens.
    m_festivalController = std::make_shared<FestivalController>(*this, *m_dependencyInjector);
    m_dependencyInjector->Inject(*m_festivalController);
    m_festivalController->RequestShowFestivalAreasScreen(
        DesignTable<FestivalsDataList>()->GetEntryByGuid(m_gameModeEnum->TakeMatch()));
}

// The member is emptied before Dispose runs, so code called from there already finds no
// controller. A second call does nothing, which lets OnEnter call this unconditionally.
void FestivalModeManager::OnExit() {
    if (auto controller = std::exchange(m_festivalController, nullptr)) {
        controller->Dispose();
    }
}

bool FestivalModeManager::CanExitFromTopBarBackButton(const ScreenBase* topScreen) const {
    // The cast gives null for a null screen as well as for another type, so both answer false.
    return dynamic_cast<const UIFestivalAreasScreen*>(topScreen) != nullptr;
}

// Inside an area the key is the area's GUID, so two areas keep two separate hands. Without a
// controller or a chosen area the base class supplies the name.
std::string FestivalModeManager::GetEventHandMemoryName() const {
    const FestivalAreaData* area = m_festivalController ? m_festivalController->Current().areaData : nullptr;
    return area ? area->Guid().ToString() : GameModeManager::GetEventHandMemoryName();
}

// ---- The two syncs

void FestivalModeManager::RequestFestivalConfig() {
    auto onAnswer = [this](const std::shared_ptr<FestivalConfigSyncResponseDto>& answer) {
        if (!ApplyConfig(answer->festivalsConfig.get())) {
            DebugUtils::LogError(this,
                                 "FestivalModeManager:OnNetworkRequestFestivalConfig - did not receive the response "
                                 "key: festivalsConfig",
                                 "RequestFestivalConfig");
        }
    };
    // Captures nothing, so unlike onAnswer it needs no WhileAlive guard.
    auto onFailed = [](int statusCode, const std::string& message) {
        LogFailure(statusCode, message, "RequestFestivalConfig");
    };
    m_genericNetworkRequestHandler->Send(FestivalConfigSyncRequest{}, WhileAlive(this, onAnswer), onFailed,
                                         {.quiet = true});
}

void FestivalModeManager::OnNetworkReceivedFestivalsConfig(const FestivalsConfigDto& record) {
    ApplyConfig(&record);
}

// Takes over a complete record or nothing. If one of the two values is missing, it returns false,
// and the previous config and pass limit stay in force. On success the cap also goes into the
// shared limit variable, so the two must be changed together.
bool FestivalModeManager::ApplyConfig(const FestivalsConfigDto* record) {
    std::optional config = FestivalConfig::CreateConfigFromServerData(record);
    if (config) {
        m_config = config;
        m_festivalPassLimitVariable->SetValue(config->m_festivalPassesCap);
    }
    return config.has_value();
}

Reply<FestivalSyncResponseDto> FestivalModeManager::RequestSync() {
    return m_genericNetworkRequestHandler->Ask(FestivalSyncRequest{},
                                               WhileAlive(this, &FestivalModeManager::OnReceiveFestivalSync));
}

void FestivalModeManager::OnReceiveFestivalSync(const Reply<FestivalSyncResponseDto>& reply) {
    // A reply that arrived but has no usable config is treated like a failed one: the progress is
    // left as it was, and the player sees the message. Past this check m_config is certain to hold
    // a value, which the dereference below relies on.
    if (!reply || !ApplyConfig(reply->config.get())) {
        reply.Refuse();
        Route(FestivalEventCode::REQUEST_SYNC_MAIN_PLAYER_DATA_FAIL);
        m_screenManager->ShowMessage(Localisation::Localise("FESTIVAL_SYNC_FAIL"));
        return;
    }
    // A new object replaces the old one instead of being refilled. Holders of the earlier pointer,
    // such as tiles built from a previous sync, keep their own data until they get the new
    // FestivalSyncData.
    m_mainPlayerData = std::make_shared<FestivalMainPlayerData>();
    m_mainPlayerData->DeserializeFromServer(*reply->progress);
    Route(FestivalEventCode::REQUEST_SYNC_MAIN_PLAYER_DATA_SUCCESS, FestivalSyncData{*m_config, m_mainPlayerData});
}

// ---- A match and its prize

void FestivalModeManager::RequestResolveMatch(const FestivalMatchPlace& match, std::vector<GUID> cardsByRace) {
    // The place is captured by value, because the caller's reference may be gone when the answer
    // comes.
    auto onAnswer = [this, match](const std::shared_ptr<ResolveFestivalMatchResponseDto>& answer) {
        ProcessResolveMatchResponseDto(match, *answer);
    };
    auto onFailed = [](int statusCode, const std::string& message) {
        if (statusCode != kStatusLocked) {
            LogFailure(statusCode, message, "RequestResolveMatch");
        }
    };
    m_genericNetworkRequestHandler->Send(ResolveFestivalMatchRequest{match.matchData->Guid(), std::move(cardsByRace)},
                                         WhileAlive(this, onAnswer), onFailed);
}

void FestivalModeManager::ProcessResolveMatchResponseDto(const FestivalMatchPlace& match,
                                                         const ResolveFestivalMatchResponseDto& answer) {
    // Only the first location is read, and it overwrites the progress of the area that the match
    // belongs to. With no progress, an empty list or a null first entry, the old progress stays
    // and no update is routed.
    if (answer.progress && !answer.progress->locations->empty() && answer.progress->locations->front()) {
        m_mainPlayerData->GetAreaPlayerData(match.festivalData->Guid(), match.areaData->Guid())
            .DeserializeFromServer(*answer.progress->locations->front());
        Route(FestivalEventCode::FESTIVAL_PLAYER_AREA_DATA_UPDATED, m_mainPlayerData);
    }
    RouteCards(answer.playerCards);
    // Must come before the controller learns the result, so that a RequestClaimPrize made in
    // response finds this match's prize and not the last one's.
    ReceiveRewardedPrizesDataFromServer(match, answer.prize.get());
    // The player may have left the mode while the request was under way. Progress and cards have
    // been handled by now; only the presentation is dropped.
    if (!m_festivalController) {
        return;
    }
    if (answer.resultData) {
        m_festivalController->OnSuccessResolveMatch(*answer.resultData);
    } else {
        m_festivalController->OnFailResolveMatch();
    }
}

void FestivalModeManager::ReceiveRewardedPrizesDataFromServer(const FestivalMatchPlace& match,
                                                              const FestivalPrizeDto* won) {
    // Both stores are cleared first, so a match without a prize can't present or report the one
    // before it.
    m_festivalRewardedPrizeData = {};
    m_lastFestivalMatchPrizeData.reset();
    // Exactly one of newCard and cardPackCards must be present. With both (true == true) or
    // neither (false == false) the answer counts as no prize, and RequestClaimPrize ends in
    // OnNoPrizeAwarded.
    if (!won || !won->prize || static_cast<bool>(won->newCard) == static_cast<bool>(won->cardPackCards)) {
        return;
    }
    if (won->newCard) {
        m_festivalRewardedPrizeData.newCard = CardDataUtils::CreateCardRecordFromServer(*won->newCard);
    } else {
        m_festivalRewardedPrizeData.newCardRecords =
            CardDataUtils::CardRecordListFromDtoConvertion(*won->cardPackCards);
    }
    // The player may leave before they are shown.
    CardRecordUtils::AddCarsToHoldingPool(won->newCard ? CardRecordList{m_festivalRewardedPrizeData.newCard}
                                                       : m_festivalRewardedPrizeData.newCardRecords);
    // Only prepared here; SendClaimPrizeAnalytic sends it after the match result has been logged.
    PrepareClaimPrizeAnalytic(match, GUID(*won->prize->value));
}

// Taking the prize out with an exchange keeps the same cards from being presented twice. It uses
// the controller without a check, so the player must still be in the mode.
void FestivalModeManager::RequestClaimPrize() {
    FestivalRewardedPrizeData prize = std::exchange(m_festivalRewardedPrizeData, {});
    if (prize.newCard) {
        m_festivalController->OnSuccessClaimPrize(prize.newCard);
    } else if (!prize.newCardRecords.empty()) {
        m_festivalController->OnSuccessClaimPrize(prize.newCardRecords);
    } else if (m_lastFestivalMatchPrizeData) {
        m_festivalController->OnFailClaimPrize();  // the game doesn't know the cars that were won
    } else {
        m_festivalController->OnNoPrizeAwarded();
    }
}

// ---- Analytics

void FestivalModeManager::PrepareClaimPrizeAnalytic(const FestivalMatchPlace& match, const GUID& prize) {
    const FestivalPrizeData& prizes = *match.matchData->GetPrizeData();
    // Starts with the place alone: card and pack are null and the flag is false. They stay so if
    // the GUID matches neither the initial prize nor an entry.
    FestivalClaimPrizeData& claim = m_lastFestivalMatchPrizeData.emplace(FestivalClaimPrizeData{match});
    claim.isFirstTimeCompletionPrize = prize == prizes.m_initialPrizeData.m_guid;
    auto chance = std::ranges::find(prizes.m_prizeEntries, prize, &FestivalPrizeData::PrizeEntryData::m_guid);
    // The initial prize is tested first, so a GUID that also occurs among the entries counts as
    // the first completion.
    if (claim.isFirstTimeCompletionPrize) {
        claim.awardedCard = prizes.m_initialPrizeData.Card();
        claim.awardedCardPack = prizes.m_initialPrizeData.CardPack();
    } else if (chance != prizes.m_prizeEntries.end()) {
        claim.awardedCard = chance->Card();
    }
}

void FestivalModeManager::SendMatchStartAnalytic(const FestivalMatchPlace& match) const {
    // Reads the balance at the moment of the call, so what the event reports depends on when the
    // caller sends it.
    Route(AnalyticsEventCode::Match_Start, FestivalMatchStartData{match, m_festivalPassesVariable->Value()});
}

void FestivalModeManager::SendMatchResultAnalytic(const FestivalMatchPlace& match, MatchResolver& matchResolver) {
    const FestivalMatchPlayerData& progress = m_mainPlayerData->GetMatchPlayerData(
        match.festivalData->Guid(), match.areaData->Guid(), match.matchData->Guid());
    // The claim analytic travels as a callback, so it can't be sent before the result has been
    // logged. The match progress is copied into the event, so later updates don't alter it.
    Route(AnalyticsEventCode::Match_Result,
          FestivalMatchResultData{match, matchResolver, progress,
                                  WhileAlive(this, &FestivalModeManager::SendClaimPrizeAnalytic)});
}

void FestivalModeManager::SendClaimPrizeAnalytic(const MatchResolver& matchResolver) {
    // Sends nothing if Car1 didn't win or no prize was prepared. The claim data is kept
    // afterwards; the next resolved match clears it.
    if (matchResolver.Winner() == ChallengeWinner::Car1 && m_lastFestivalMatchPrizeData) {
        Route(AnalyticsEventCode::Festival_ClaimPrize, *m_lastFestivalMatchPrizeData);
    }
}

// ---- The tutorial

void FestivalModeManager::OnFtueFestivalStart(TutorialStory story) {
    // The event is raised for every mandatory story, but only the festivals' own one reports the
    // unlock.
    if (story == TutorialStory::FestivalsOnboarding) {
        Route(AnalyticsEventCode::Festival_ModeUnlocked);
    }
}

void FestivalModeManager::OnFtueFestivalAreaScreenClicked() {
    // Acts as a tap on the first area. The list is checked because the event may come when no
    // tiles exist.
    if (m_festivalController && !m_festivalController->AreaTileControllers().empty()) {
        m_festivalController->AreaTileControllers().front()->OnButtonClick();
    }
}

void FestivalModeManager::OnFtueFestivalCompleted() {
    // Goes on only from the level selection, so a tutorial that ends on another screen doesn't
    // move the player. The match is the first in the design table.
    if (m_festivalController && m_screenManager->TopScreen().As<UIFestivalLevelSelectScreen>()) {
        m_festivalController->GotoPickPlayerDeckScreenForMatch(
            DesignTable<FestivalMatchDataList>()->GetEntryByIndex(0));
    }
}

}  // namespace gridlane
