#pragma once

namespace gridlane {

/// The base of plain objects that exist only once. The object is made when it is first asked for.
template <class T>
class StaticSingleton {
public:
    static T& Instance() {
        static T s_instance;
        return s_instance;
    }
};

}  // namespace gridlane
