// The base of components that know all others of their class.
#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace gridlane {

/// T is the class that derives from it. An instance is listed from its OnCreated until it is destroyed.
template <class T>
class EnumeratedBehaviour : public Component {
public:
    static const std::vector<T*>& AllInstances() { return s_components; }
    /// The first instance; throws when there is none.
    static T& First() { return *s_components.at(0); }

protected:
    void OnCreated() override { s_components.push_back(static_cast<T*>(this)); }
    void OnDestroyed() override { std::erase(s_components, this); }

private:
    static inline std::vector<T*> s_components;
};

}  // namespace gridlane
