// The answers that the maker's server platform shares between its games. The battle pass builds on them.
#pragma once

#include "engine/core/guid.h"
#include "network/records/record.h"

namespace gridlane {

/// An identifier that an answer must give in full: with null, an empty text or a malformed one, the whole answer can't
/// be read.
struct StrictGUID : GUID {
    using GUID::GUID;
};

struct CorvexResponse : Record {
    OptionalText serverId;
    StrictGUID requestId;
    OptionalText serverTime;

    RECORD(CorvexResponse, Record, serverId, requestId, serverTime)
};

/// The player's profile on the platform.
struct UserAppProfile : Record {
    StrictGUID corvexId;
    OptionalText appId;
    int32_t flags = 0;
    OptionalText socialName, region, registrationDate, lastLoginDate, previousLoginDate;

    RECORD(UserAppProfile, Record, corvexId, appId, flags, socialName, region, registrationDate, lastLoginDate,
           previousLoginDate)
};

struct BaseResponse : CorvexResponse {
    std::shared_ptr<UserAppProfile> user;

    RECORD(BaseResponse, CorvexResponse, user)
};

/// An answer whose main content is a token.
class ITokenResponse {
public:
    virtual ~ITokenResponse() = default;
    virtual const OptionalText& GetToken() const = 0;
};

struct FactoryResponse : CorvexResponse, ITokenResponse {
    OptionalText registrationToken;
    const OptionalText& GetToken() const override { return registrationToken; }

    RECORD(FactoryResponse, CorvexResponse, registrationToken)
};

struct RegisterResponse : CorvexResponse, ITokenResponse {
    OptionalText loginToken;
    const OptionalText& GetToken() const override { return loginToken; }

    RECORD(RegisterResponse, CorvexResponse, loginToken)
};

struct RefreshResponse : CorvexResponse, ITokenResponse {
    OptionalText accessToken;
    const OptionalText& GetToken() const override { return accessToken; }

    RECORD(RefreshResponse, CorvexResponse, accessToken)
};

struct LoginResponse : CorvexResponse, ITokenResponse {
    OptionalText accessToken;
    std::shared_ptr<UserAppProfile> user;
    OptionalText ip;
    const OptionalText& GetToken() const override { return accessToken; }

    RECORD(LoginResponse, CorvexResponse, accessToken, user, ip)
};

}  // namespace gridlane
