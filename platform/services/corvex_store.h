#pragma once

#include "platform/core/corvex_singleton.h"

namespace gridlane {

/// The front of the platform's shop. It sells nothing yet.
class CorvexStore : public CorvexSingleton<CorvexStore> {
    DESCRIBE(CorvexStore, CorvexSingleton<CorvexStore>)
};

}  // namespace gridlane
