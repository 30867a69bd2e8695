// What every service interface derives from.
#pragma once

namespace gridlane {

/// Marks the interfaces under which services are bound and injected. It has no operations of its own.
class IInjectable {
public:
    virtual ~IInjectable() = default;
};

}  // namespace gridlane
