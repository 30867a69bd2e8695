// The text of an error that a screen may show.
#pragma once

#include <string>

namespace gridlane {

struct UIError {
    std::string ErrorMessage;
};

}  // namespace gridlane
