// The player's token, as it is kept from one run to the next.
#pragma once

#include <optional>

#include "network/host_type.h"
#include "network/login_walk.h"
#include "platform/prefs.h"

namespace gridlane {

/// There is one token for each kind of host. Whoever loses it loses their game, so the file has a last good copy.
class StoredToken {
public:
    struct Content {
        std::string text;
        RESTAPIConnectionState kind;
    };

    /// None if nobody has logged in yet, and also if the token is lost.
    std::optional<Content> Read(HostType host);
    void Write(HostType host, const Content& token);
    /// Whether somebody has played on this device, but the file that says who they are is damaged or missing.
    bool IsLost() const;

    /// Deletes the tokens of all hosts from the disk.
    static void DeleteAll();

private:
    void Migrate();

    Prefs tokenPrefs{"backend", true, Prefs::Copies::LastGood};
};

}  // namespace gridlane
