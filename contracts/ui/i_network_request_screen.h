// The screen that covers the game while it waits for its server.
#pragma once

namespace gridlane {

class INetworkRequestScreen {
public:
    virtual ~INetworkRequestScreen() = default;
    /// Whether it covers the game now.
    virtual bool IsRootActive() const = 0;
};

}  // namespace gridlane
