// Shows the player what they have bought in the web shop.
#pragma once

#include <memory>
#include <vector>

#include "engine/core/object.h"
#include "foundation/injectable.h"

namespace engine {
class Routine;
}  // namespace engine

namespace gridlane {

class IPlayerDeckService;
class IScreenManager;
struct WebshopPackDto;

class IWebshopPopupService : public IInjectable {
public:
    /// Takes over the packs that were bought since the last start and wait to be opened.
    virtual void RefreshData(const std::vector<std::shared_ptr<WebshopPackDto>>& packs,
                             Ref<IPlayerDeckService> playerDeck) = 0;
    virtual Routine DisplayPopups(Ref<IScreenManager> screenManager) = 0;
};

}  // namespace gridlane
