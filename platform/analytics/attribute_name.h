// A member of a component in the scene, as the remote configuration and the payload configuration name it.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace gridlane {

struct AttributeName {
    std::string object{};
    std::string component{};
    std::string member{};

    /// Reads "Object.Component.Member", "Object.Member" or "Name". A part that is left out has the name of the object.
    static AttributeName Split(const std::string& key);
    /// Finds the component in the scene; null when no active object has it.
    Component* FindComponent() const;
};

}  // namespace gridlane
