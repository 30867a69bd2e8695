// The base of a client of one of the maker's services, which has an address for each environment and one password.
#pragma once

#include <string>

#include "engine/core/enum_type.h"
#include "features/marketing/campaign_server/rest_service.h"
#include "network/base64.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

NAMED_ENUM(ServerEnvironments, int, Dev, Local, Sandbox, Production)

/// Where the maker's services are, as the program was told at its start. The local server stands in for all of them.
struct MakersServices {
    /// The address without a slash at the end; empty when the program was given none.
    static std::string Address();
    /// The login for the services: "user:" and the password of data/settings/campaign_server.json.
    static std::string Credential();
};

/// A client's requests are routines of the client itself. When it is destroyed they stop, and nobody is called back.
template <class T>
class CorvexServer : public CorvexSingleton<T> {
public:
    ServerEnvironments SelectedServer = ServerEnvironments::Dev;

    /// The sandbox has no address of its own: it uses that of development.
    std::string GetEndpointServerUrl(const std::string& path) const {
        return (SelectedServer == ServerEnvironments::Production ? GetProductionServerBaseAddress()
                : SelectedServer == ServerEnvironments::Local    ? GetLocalServerBaseAddress()
                                                                 : GetDevServerBaseAddress()) +
               '/' + path;
    }
    RestService::Headers FormatAuthHeader() const { return {{"Authorization", " Basic " + ToBase64(GetAuthUser())}}; }

protected:
    virtual std::string GetLocalServerBaseAddress() const { return MakersServices::Address(); }
    virtual std::string GetDevServerBaseAddress() const { return ""; }
    virtual std::string GetSandboxServerBaseAddress() const { return ""; }
    virtual std::string GetProductionServerBaseAddress() const { return ""; }
    virtual std::string GetAuthUser() const { return MakersServices::Credential(); }

    void Post(Json request, const std::string& path, RestService::Answered answered) {
        this->StartRoutine(
            RestService::Post(GetEndpointServerUrl(path), std::move(request), std::move(answered), FormatAuthHeader()));
    }
    void GetRequest(RestService::Parameters parameters, const std::string& path, RestService::Answered answered) {
        this->StartRoutine(RestService::GetRequest(GetEndpointServerUrl(path), std::move(parameters),
                                                   std::move(answered), FormatAuthHeader()));
    }
};

/// For a service that exists only in production.
template <class T>
class CorvexCloudServices : public CorvexServer<T> {
protected:
    CorvexCloudServices() { this->SelectedServer = ServerEnvironments::Production; }
};

}  // namespace gridlane
