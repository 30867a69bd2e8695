// A member of a component in the scene, as the remote configuration and the payload configuration name it.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace gridlane {

struct AttributeName {
    std::string object{};
    std::string component{};
    std::string member{};

    /// "Object.Component.Member", "Object.Member" or "Name": what is left out is called like the object.
    static AttributeName Split(const std::string& key);
    /// Null when no active object has it.
    Component* FindComponent() const;
};

}  // namespace gridlane
