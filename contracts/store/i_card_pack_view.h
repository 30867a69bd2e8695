// Shows a pack of cards on a screen.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"

namespace gridlane {

/// It is a component; a layout may have one or not.
class ICardPackView {
public:
    virtual ~ICardPackView() = default;
    virtual void Setup(const std::shared_ptr<CardPackData>& pack) = 0;
    virtual void Clear() = 0;
};

}  // namespace gridlane
