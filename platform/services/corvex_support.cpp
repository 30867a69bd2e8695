#include "platform/services/corvex_support.h"

#include "engine/program/desktop.h"

namespace gridlane {

DESCRIBED(CorvexSupport)

void CorvexSupport::ShowFAQ() {
    Desktop::Open("pages/help.html");
}

}  // namespace gridlane
