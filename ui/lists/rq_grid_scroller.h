// The quick scroll bar of the card grids.
#pragma once

#include "foundation/events/router_subscription.h"
#include "ui/lists/quick_grid_scroller.h"

namespace gridlane {

/// Its bubble shows the rating of the cards there. On Hand_SkipToRQRequest it jumps to the cards of that rating, or to
/// the best below it.
class RQGridScroller : public QuickGridScroller {
    DESCRIBE(RQGridScroller, QuickGridScroller, m_isUsingObjectArray)
public:
    /// The first and the last row hold no cards and aren't searched. 0 when no card is as low as that.
    int SearchForIndex(int rating) const;

protected:
    void OnCreated() override;
    int AdjustIndexOnScroll(int index) const override;
    void HandleOnScrollDataObject(int index) override;
    int GetIndividualGridDisplayIndex(int index) const override;

private:
    void OnSkipToRQRequest(const Param& parameter);

    bool m_isUsingObjectArray = true;  // the items are GridRows of cards, not cards
    RouterSubscription m_subscription;
};

}  // namespace gridlane
