// The base of authored conditions.
#pragma once

#include "engine/core/object.h"

namespace gridlane {

/// A condition in a tree of conditions.
class LogicNode : public Object {
public:
    virtual bool Evaluate() const = 0;
};

}  // namespace gridlane
