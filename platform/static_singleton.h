#pragma once

namespace gridlane {

/// Base of plain objects of which there is one, made when it is first asked for.
template <class T>
class StaticSingleton {
public:
    static T& Instance() {
        static T s_instance;
        return s_instance;
    }
};

}  // namespace gridlane
