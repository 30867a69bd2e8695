// Starting again as a new player.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class ISaveGameDeletionService : public IInjectable {
public:
    virtual void DeleteSaveGame(bool shouldQuitGame) = 0;
};

}  // namespace gridlane
