// Whatever on the screen shows a card. Events carry a view or the card itself.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"
#include "engine/core/param.h"

namespace gridlane {

class ICardView {
public:
    virtual ~ICardView() = default;
    /// Null while it shows nothing.
    virtual const CardData* ShownCar() const = 0;
    /// Null also when it shows a bare car.
    virtual std::shared_ptr<CardRecord> ShownCard() const = 0;

    /// The car of a view or of a CardRecord; null for anything else.
    static const CardData* CarOf(const Param& viewOrCard);
    static std::shared_ptr<CardRecord> CardOf(const Param& viewOrCard);
};

}  // namespace gridlane
