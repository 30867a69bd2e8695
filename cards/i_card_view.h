// Anything on the screen that shows a card. Events carry either such a view or the card itself.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"
#include "engine/core/param.h"

namespace gridlane {

class ICardView {
public:
    virtual ~ICardView() = default;
    /// Null while the view shows nothing.
    virtual const CardData* ShownCar() const = 0;
    /// Also null when the view shows a bare car.
    virtual std::shared_ptr<CardRecord> ShownCard() const = 0;

    /// The car of a view or of a CardRecord; null for anything else.
    static const CardData* CarOf(const Param& viewOrCard);
    static std::shared_ptr<CardRecord> CardOf(const Param& viewOrCard);
};

}  // namespace gridlane
