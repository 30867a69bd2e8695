// A number on a button that says how much waits behind it.
#pragma once

namespace gridlane {

class IRedDot {
public:
    virtual ~IRedDot() = default;
    virtual int GetRedDotValue() = 0;
};

}  // namespace gridlane
