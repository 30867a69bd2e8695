/*
 * Changes how the shared session code queues requests, reads answers and names errors. Arrange
 * gives a request its place in the line and turns a callback for raw text into one for parsed
 * answers. RuleFor, LoginBody and ErrorOfAssociation fall back on the base class and narrow what
 * it gives.
 */
#include "spare/network/corvex_backend_rest_api_local.h"

namespace gridlane {

CorvexBackend_RESTAPILocal::CorvexBackend_RESTAPILocal(HostType type, const std::string& host,
                                                       std::shared_ptr<IHttpClient> http)
    : CorvexBackend_RESTAPI(type, host, std::move(http)) {
    backoffStrategy[0] = 0.2f;
}

void CorvexBackend_RESTAPILocal::LogInWithApple(const std::string& accessToken, bool allowSwitch) {
    regionUnsupported = false;
    CorvexBackend_RESTAPI::LogInWithApple(accessToken, allowSwitch);
}

void CorvexBackend_RESTAPILocal::Arrange(RESTAPIRequest& request) {
    if (request.QueuePlace == RESTAPIRequest::Place::Rest) {
        // Two new requests get 1 and 2, then a first retry gets -1 and the next one -2, ahead of
        // it.
        request.RequestTime = request.AttemptNumber > 1 ? --m_front : ++m_back;
        // Equal priorities, so that RequestTime can decide the order.
        request.Priority = RequestPriority::Normal;
    }
    request.TimeoutErrorRequestSettings = nullptr;
    if (request.IsUsingCorvexDto()) {
        request.SuccessCallback = [read = std::move(request.RawDataSuccessCallback)](const Json& answer) {
            read(answer.dump());
        };
        // Moving from a callback needn't leave it empty, so it is emptied here.
        request.RawDataSuccessCallback = nullptr;
    }
}

/// A request that is sent again keeps its nonce.
void CorvexBackend_RESTAPILocal::SetNonce(RESTAPIRequest& request) {
    request.Headers.try_emplace("Corvex-Nonce", GUID::Generate().ToString());
}

const AnswerRule& CorvexBackend_RESTAPILocal::RuleFor(int status) const {
    static const AnswerRule kRegionUnsupported{
        451,   AnswerRule::Then::Fail,      LogLevel::Error, "Received raw response {0} - region unsupported...", "",
        false, &IBackend::RegionUnsupported};
    if (status == 451) {
        return kRegionUnsupported;
    }
    constexpr int kNothingSpecial = 400;
    // 410 and 423 get the rule that the base class has for 400.
    return CorvexBackend_RESTAPI::RuleFor(status == 410 || status == 423 ? kNothingSpecial : status);
}

Json CorvexBackend_RESTAPILocal::LoginBody(Json body) const {
    // Takes only the locale from what the base class builds; whatever else it would add stays out.
    body["locale"] = CorvexBackend_RESTAPI::LoginBody(Json::object())["locale"];
    return body;
}

AuthenticationError CorvexBackend_RESTAPILocal::ErrorOfLogin(int, const std::string&) const {
    return AuthenticationError::Unknown;
}

AssociationError CorvexBackend_RESTAPILocal::ErrorOfAssociation(int status, const std::string& message) const {
    AssociationError error = CorvexBackend_RESTAPI::ErrorOfAssociation(status, message);
    return error == AssociationError::SameAccount ? error : AssociationError::Unknown;
}

}  // namespace gridlane
