// The face of a prize that isn't a car: cash, gold, experience and the like.
#pragma once

#include "contracts/match/prize_type.h"
#include "engine/core/members.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

struct CardAwardData {
    PrizeType prizeType = PrizeType::NULL_;
    int amount = 0;
};

/// Its template "CardAward" has the size of "CardGrid". It contains a face for each kind of prize, and shows one of
/// them.
class UICardAward : public UIElement {
    DESCRIBE(UICardAward, UIElement, m_prizeCards)
public:
    struct PrizeCard {
        OptionalRef<SceneObject> m_root{};
        OptionalRef<Label> m_label{};
        PrizeType m_prizeType = PrizeType::NULL_;
        MEMBERS(PrizeCard, m_root, m_label, m_prizeType)
    };

    /// Does nothing for a car, because cars are shown by a UICard.
    void Setup(const CardAwardData& prize);
    /// Takes a CardAwardData or an entry of a prize board.
    void OnRefreshContent(const Param& parameter) override;

private:
    std::vector<PrizeCard> m_prizeCards;
};

}  // namespace gridlane
