/*
 * Follows network requests through their events, covers the game while one runs, and shows a
 * failure until the player taps to reset the game. While a failure is shown, new starts are
 * ignored and a success doesn't hide it. The start time is set when a request begins and goes back
 * to zero when it ends; between the two, the update and a pause send analytics about it.
 */
#include "features/home/screens/ui_network_request_screen.h"

#include "contracts/accounts/i_login_service.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/network/outcome.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "features/accounts/game_utils.h"
#include "foundation/events/event_router.h"
#include "network/corvex_backend.h"
#include "platform/device_facts.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UINetworkRequestScreen)

namespace {

std::string WhyItFailed(int statusCode) {
    // A full disk comes first, whatever the status, because it names something the player can put
    // right. After that, status 0 means that no answer came, and any other status counts as a
    // refusal.
    if (std::string folder = CorvexBackend::Get()->FullFolder(); !folder.empty()) {
        return Localisation::LocaliseFormat("LONG_WAIT_DISK_FULL", folder);
    }
    return Localisation::Localise(statusCode == 0 ? "NETWORK_REQUEST_NO_ANSWER" : "NETWORK_REQUEST_REFUSED");
}

}  // namespace

void UINetworkRequestScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    // Only the root is hidden. The screen itself stays in, to listen and to update.
    m_root->SetActive(false);
}

void UINetworkRequestScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({GameEventCode::Network_RequestStarted}, &UINetworkRequestScreen::OnNetworkRequestStarted);
    Listen({GameEventCode::Network_RequestFailed}, &UINetworkRequestScreen::OnNetworkRequestFailed);
    Listen({GameEventCode::Network_RequestSucceeded}, &UINetworkRequestScreen::OnNetworkRequestSucceeded);
    Listen({UIEventCode::Popup_Closed, UIEventCode::Screen_HasTransitionedIn},
           &UINetworkRequestScreen::OnPopupsChanged);
}

void UINetworkRequestScreen::OnNetworkRequestStarted(const Param& request) {
    if (IsFailureShown()) {
        return;  // the game goes on asking for news, but the player still needs the way on
    }
    const auto* details = request.As<NetworkRequestStartedData>();
    // The event carries either full details or just a name; with neither, the name is empty and is
    // timed like an ordinary request. SocialLogin leaves the clock and the remembered endpoint
    // alone, and ClubsNetwork restarts only the interval between progress reports.
    std::string endPoint = details ? details->endPoint : request.ValueOr(std::string());
    m_waitingForSocialLogin = endPoint == "SocialLogin";
    if (endPoint == "ClubsNetwork") {
        m_networkAccessLogTime = 0;
    } else if (!m_waitingForSocialLogin) {
        m_endPoint = endPoint;
        m_networkAccessStartTime = Clock::RealTime();
        m_networkAccessLogTime = 0;
    }
    ShowFailure(false);
    m_root->SetActive(!details || !details->isQuietRequest);
    LieAbovePopups();
}

void UINetworkRequestScreen::OnNetworkRequestSucceeded() {
    if (!IsFailureShown()) {
        m_root->SetActive(false);
    }
    m_networkAccessStartTime = 0;
}

void UINetworkRequestScreen::OnNetworkRequestFailed(const Param& parameter) {
    const auto* failure = parameter.As<NetworkRequestFailedData>();
    // The order of the cases matters. Failures that are told elsewhere are sorted out first, and a
    // dropped request ends like a success. Of the rest, a quiet one is passed over if a failure is
    // already on show, while a loud one replaces it.
    if (m_waitingForSocialLogin || !failure) {  // a sign-in or a deletion tells the player itself
        m_root->SetActive(false);
    } else if (WasDropped(failure->statusCode)) {  // of this the player is told by a message of its own
        OnNetworkRequestSucceeded();
    } else if (!failure->doQuietFail || !IsFailureShown()) {
        OnRequestFailed(*failure);
    }
}

void UINetworkRequestScreen::OnRequestFailed(const NetworkRequestFailedData& failure) {
    auto answered = [&](const char* key) { return ExtractJsonValueFromMessage(failure.message, key); };
    m_messageLabel->SetText(WhyItFailed(failure.statusCode));
    m_errorLabel1->SetText(GameUtils::GetUserIdString(*m_loginService));
    m_errorLabel2->SetText(fmt::format("Status: {}", failure.statusCode));
    m_errorLabel3->SetText("Request: " + answered("requestId"));
    m_errorLabel4->SetText(fmt::format("Server: {} @ {}", answered("serverId"), answered("serverTime")));
    ShowFailure(true);
    LieAbovePopups();

    // The payload is built before the start time is cleared below; afterwards it would have no
    // duration.
    AnalyticsPayload payload = Payload();
    payload.Set("StatusCode", std::to_string(failure.statusCode));
    payload.Set("ServerId", answered("serverId"));
    payload.Set("ConnectionType", ToText(DeviceFacts::GetConnectionType()));
    Route(AnalyticsEventCode::Network_Request_Fail, payload);
    // A quiet failure with status 400 is still counted in the analytics, but the player doesn't
    // get to see it.
    if (failure.doQuietFail && failure.statusCode == 400) {
        m_root->SetActive(false);
    }
    m_networkAccessStartTime = 0;
}

std::string UINetworkRequestScreen::ExtractJsonValueFromMessage(const std::string& message,
                                                                const std::string& jsonKey) {
    constexpr size_t kBetween = 3;  // the three characters between the key and the value
    size_t key = message.find(jsonKey);
    // In {"requestId":"ab12"} the key is found at 2 and is 9 long, so the value begins at 14 and
    // ends before the quote at 18. This fits only quoted values with no space after the colon. For
    // a missing key the sum wraps around, so the key is tested before the sum is used.
    size_t begin = key + jsonKey.size() + kBetween;
    if (key == std::string::npos || begin > message.size()) {
        return "NA";
    }
    size_t end = message.find('"', begin);
    return end == std::string::npos ? "NA" : message.substr(begin, end - begin);
}

void UINetworkRequestScreen::ShowFailure(bool isShown) {
    m_messagePanel->SetActive(isShown);
    for (const Ref<Label>& label : {m_errorLabel1, m_errorLabel2, m_errorLabel3, m_errorLabel4, m_tapToContinueLabel}) {
        label->Owner().SetActive(isShown);
    }
    m_tapToContinueTrigger->Owner().SetActive(isShown);
}

void UINetworkRequestScreen::OnTapToContinue() {
    m_root->SetActive(false);
    GameUtils::ResetGame(*m_networkSyncService, *m_screenManager);
}

void UINetworkRequestScreen::TellWhyItTakesLong() {
    if (!IsRootActive() || IsFailureShown()) {
        // The mark moves along with the clock as long as nothing is being waited for, so a wait is
        // measured from the last frame before it became visible.
        m_waitingSince = Clock::RealTime();
    }
    std::string why = GameUtils::WhyToWait(m_waitingSince);
    m_longWaitPanel->SetActive(!why.empty() && !IsFailureShown());
    m_longWaitLabel->SetText(why);
}

// ---- Analytics

AnalyticsPayload UINetworkRequestScreen::Payload() const {
    AnalyticsPayload payload;
    payload.Set("Endpoint", m_endPoint);
    if (IsTiming()) {
        payload.Set("Duration", Format("{0:N1}", Clock::RealTime() - m_networkAccessStartTime));
    }
    return payload;
}

void UINetworkRequestScreen::UpdateCallback() {
    ScreenBase::UpdateCallback();
    TellWhyItTakesLong();
    if (!IsTiming()) {
        return;
    }
    m_networkAccessLogTime += Clock::UnscaledFrameTime();
    // Starting again from zero gives one report for each full interval, for as long as the request
    // runs.
    if (m_networkAccessLogTime >= kInProgressRequestAnalyticSendTime) {
        m_networkAccessLogTime = 0;
        Route(AnalyticsEventCode::Network_Request_InProgress, Payload());
    }
}

void UINetworkRequestScreen::OnPause(bool paused) {
    // Leaving the app during a timed request is reported as a failure. The start time stays, so
    // the request is still timed if the player returns.
    if (paused && IsTiming()) {
        AnalyticsPayload payload = Payload();
        payload.Set("StatusCode", "Application Quit");
        payload.Set("ConnectionType", ToText(DeviceFacts::GetConnectionType()));
        Route(AnalyticsEventCode::Network_Request_Fail, payload);
    }
}

// ---- Its place above everything else

void UINetworkRequestScreen::OnPopupsChanged() {
    // A popup or screen that has just come in may lie on top, so a visible root is raised again.
    if (m_root->IsActiveInHierarchy()) {
        LieAbovePopups();
    }
}

}  // namespace gridlane
