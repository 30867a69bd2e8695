// What the player has bought in the web shop.
#pragma once

#include "engine/core/object.h"
#include "foundation/injectable.h"

namespace engine {
class Routine;
}  // namespace engine

namespace gridlane {

class IScreenManager;

class IWebshopPopupService : public IInjectable {
public:
    virtual Routine DisplayPopups(Ref<IScreenManager> screenManager) = 0;
};

}  // namespace gridlane
