#include "game/game_network_request_handler.h"

#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/network/outcome.h"
#include "contracts/progression/battle_pass_event_code.h"
#include "engine/core/json.h"
#include "engine/program/main_thread.h"
#include "features/progression/milestones/milestone_context.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/corvex_backend.h"
#include "network/formatters/record_formatter.h"
#include "network/records/battle_pass_records.h"
#include "network/records/root_responses.h"
#include "network/side_data.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(GameNetworkRequestHandler)

namespace {

/// Calls the action and logs any error. An error while an answer is handed out must neither keep the other parts of the
/// answer from the game, nor leave it waiting for the end of the request.
template <class... A>
void CallGuarded(const std::string& endPoint, const std::function<void(A...)>& action,
                 const std::type_identity_t<A>&... arguments) {
    try {
        if (action) {
            action(arguments...);
        }
    } catch (...) {
        Log::Exception("The answer of " + endPoint);
    }
}

/// Null if the part can't be read. It must not keep the rest of the answer from the caller.
template <class T>
std::shared_ptr<T> ReadPart(const std::string& json) {
    try {
        return ReadRecord<T>(json);
    } catch (const RecordError& error) {
        Log::Error(fmt::format("A part of an answer can't be read: {}", error.what()));
        return nullptr;
    }
}

/// Converts a value of a JSON answer to the record that a typed answer would hold.
template <class T>
std::shared_ptr<T> ConvertToDto(const Json& answer, const char* key) {
    auto value = answer.find(key);
    return value == answer.end() ? nullptr : ReadPart<T>(value->dump());
}

}  // namespace

void GameNetworkRequestHandler::OnGameCreated() {
    Ref<CorvexBackend> backend = CorvexBackend::Get();
    for (Signal<>* notice : {&backend->AccountDeleted, &backend->UpgradeRequired, &backend->EndpointDisabled,
                             &backend->RegionUnsupported}) {
        // This lifts the veil, which would otherwise cover the notice and block the back key.
        notice->Add(this, [] { Route(GameEventCode::Network_RequestSucceeded); });
    }
}

void GameNetworkRequestHandler::SendRequest(const std::string& endPoint, const Json& payload,
                                            const RecordFormatter& answerFormatter, RecordAction successAction,
                                            FailureAction failureAction, bool isQuietRequest, RequestPriority priority,
                                            std::shared_ptr<const TimeoutErrorSettings> timeoutErrorSettings) {
    Json body = payload;
    if (!Begin(endPoint, body, isQuietRequest, failureAction)) {
        return;
    }
    // At the start a dozen syncs are sent, and the queue pauses after each answer, so requests of the player go before
    // them. Quiet changes keep their place in the queue, because the player's next request may depend on them.
    if (isQuietRequest && payload.is_null() && priority == RequestPriority::Normal) {
        priority = RequestPriority::Low;
    }
    CorvexBackend::Get()->Execute(
        endPoint, body, answerFormatter, Succeeding(endPoint, isQuietRequest, std::move(successAction)),
        Failing(endPoint, isQuietRequest, false, std::move(failureAction)), priority, std::move(timeoutErrorSettings));
}

void GameNetworkRequestHandler::NetworkRequest(const std::string& endPoint, const Json& payload,
                                               std::function<void(const Json&)> successAction,
                                               FailureAction failureAction, bool isQuietRequest, bool doQuietFail) {
    Json body = payload;
    if (!Begin(endPoint, body, isQuietRequest, failureAction)) {
        return;
    }
    CorvexBackend::Get()->Execute(endPoint, body, Succeeding(endPoint, isQuietRequest, std::move(successAction)),
                                  Failing(endPoint, isQuietRequest, doQuietFail, std::move(failureAction)));
}

bool GameNetworkRequestHandler::Begin(const std::string& endPoint, Json& payload, bool isQuietRequest,
                                      const FailureAction& failureAction) {
    if (!CorvexBackend::Get()->IsLoggedIn()) {
        DebugUtils::LogError(this, "Game:NetworkRequest - User is not currently logged in!", "NetworkRequest");
        if (failureAction) {
            MainThread::Answer([failureAction] { failureAction(0, "Nobody is logged in"); });
        }
        return false;
    }
    // A request without a payload must not get one, since that would turn it into a POST.
    if (!payload.is_null() && FeatureSetManager::Milestones() && m_milestones &&
        m_milestones->IsActiveEndPoint(endPoint)) {
        payload["haveGoalsProgressed"] = "True";
    }
    // The player's request is counted first: who hears of it may send a quiet one before it, and the veil must stay.
    m_awaited += isQuietRequest ? 0 : 1;
    if (!isQuietRequest || m_awaited == 0) {
        Route(GameEventCode::Network_RequestStarted, NetworkRequestStartedData{endPoint, isQuietRequest});
    }
    return true;
}

template <class Answer>
std::function<void(const Answer&)> GameNetworkRequestHandler::Succeeding(
    const std::string& endPoint, bool isQuietRequest, std::function<void(const Answer&)> successAction) {
    return [=, self = Ref(this).Share()](const Answer& answer) {
        self->m_awaited -= isQuietRequest ? 0 : 1;
        CallGuarded(endPoint, std::function([&] { self->ApplySideData(endPoint, answer); }));
        CallGuarded(endPoint, successAction, answer);
        if (self->m_awaited == 0) {
            Route(GameEventCode::Network_RequestSucceeded);
        }
    };
}

FailureAction GameNetworkRequestHandler::Failing(const std::string& endPoint, bool isQuietRequest, bool doQuietFail,
                                                 FailureAction failureAction) {
    return [=, self = Ref(this).Share()](int statusCode, const std::string& message) {
        self->m_awaited -= isQuietRequest ? 0 : 1;
        CallGuarded(endPoint, failureAction, statusCode, message);
        if (isQuietRequest && self->m_awaited > 0 && !WasDropped(statusCode)) {
            return;  // otherwise its failure would be shown on the veil of the request that the player waits for
        }
        Route(GameEventCode::Network_RequestFailed,
              NetworkRequestFailedData{statusCode, message, doQuietFail || isQuietRequest});
    };
}

void GameNetworkRequestHandler::ApplySideData(const std::string& endPoint, const std::shared_ptr<Record>& answer) {
    if (const auto* root = dynamic_cast<const RootNetworkResponseDto*>(answer.get())) {
        m_clock->UpdateServerDateTime(*root->serverTime);
    }
    const auto* root = dynamic_cast<const RootGridlaneNetworkResponseDto*>(answer.get());
    if (!root) {
        return;
    }
    m_currency->ReceiveCurrencyUpdate(root->user, root->currencyReceived, endPoint);
    RoutePlayerData(*root);
}

void GameNetworkRequestHandler::ApplySideData(const std::string& endPoint, const Json& answer) {
    if (!answer.is_object()) {
        return;
    }
    if (auto serverTime = answer.find("serverTime"); serverTime != answer.end()) {
        m_clock->UpdateServerDateTime(serverTime->is_string() ? serverTime->get<std::string>() : "");
    }
    if (answer.contains("user")) {
        auto user = ConvertToDto<UserDto>(answer, "user");
        m_currency->ReceiveCurrencyUpdate(user, ConvertToDto<WebshopPrizeCurrencyDto>(answer, "currencyReceived"),
                                          endPoint);
        Route(GameEventCode::Network_ReceivedUserProfile, user);
    }
    if (FeatureSetManager::Milestones()) {
        auto state = answer.find("battlePassPlayerData");
        bool isText = state != answer.end() && state->is_string();  // which contains its JSON
        if (auto all = isText ? ReadPart<BattlePassPlayerData>(state->get<std::string>())
                              : ConvertToDto<BattlePassPlayerData>(answer, "battlePassPlayerData")) {
            Route(BattlePassEventCode::Network_ReceivedBattlePassPlayerData, all);
        } else if (auto progress = ConvertToDto<BattlePassData>(answer, "battlePassData")) {
            Route(BattlePassEventCode::Network_ReceivedBattlePassData, progress);
        }
    }
    auto achievements = answer.find("achievementsPlayerData");
    if (FeatureSetManager::Achievements() && achievements != answer.end() && achievements->is_array()) {
        RecordList<AchievementsPlayerDatumDto> tracks;
        for (const Json& track : *achievements) {
            tracks.push_back(ReadPart<AchievementsPlayerDatumDto>(track.dump()));
        }
        Route(GameEventCode::Achievements_NetworkReceivePlayerData, std::move(tracks));
    }
}

}  // namespace gridlane
