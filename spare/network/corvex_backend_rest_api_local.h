// The same session with a server that is being developed on this machine. All its answers are untyped data.
#pragma once

#include "network/corvex_backend_rest_api.h"

namespace gridlane {

/// All requests wait in one line. Those of the session, and those that are sent again, go to its front.
class CorvexBackend_RESTAPILocal : public CorvexBackend_RESTAPI {
public:
    CorvexBackend_RESTAPILocal(HostType type, const std::string& host,
                               std::shared_ptr<IHttpClient> http = HttpClient::Shared());

    void LogInWithApple(const std::string& accessToken, bool allowSwitch) override;
    void ExecuteRaw(const std::string&, const Json&, RESTAPIRequest::RawDataAction, FailureAction, RequestPriority,
                    std::shared_ptr<const TimeoutErrorSettings>) override {
        NotImplemented("Execute");
    }
    void DeleteAccount(const std::string&, RESTAPIRequest::DictionaryAction, FailureAction) override {
        NotImplemented("DeleteAccount");
    }

protected:
    void Arrange(RESTAPIRequest& request) override;
    void SetNonce(RESTAPIRequest& request) override;
    const AnswerRule& RuleFor(int status) const override;
    Json LoginBody(Json body) const override;
    AuthenticationError ErrorOfLogin(int status, const std::string& message) const override;
    AssociationError ErrorOfAssociation(int status, const std::string& message) const override;
    bool WaitsForRelogin() const override { return false; }

private:
    int64_t m_front = 0;  // the first place in the line
    int64_t m_back = 0;
};

}  // namespace gridlane
