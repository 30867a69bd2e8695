#include "platform/services/corvex_support.h"

#include "engine/assets/assets.h"
#include "engine/program/desktop.h"

namespace gridlane {

DESCRIBED(CorvexSupport)

void CorvexSupport::ShowFAQ() {
    Desktop::Open("file://" + std::filesystem::absolute(Assets::Root() / "pages/help.html").string());
}

}  // namespace gridlane
