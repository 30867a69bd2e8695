// The quick scroll bar of card grids.
#pragma once

#include "foundation/events/router_subscription.h"
#include "ui/lists/quick_grid_scroller.h"

namespace gridlane {

/// Its bubble shows the rating of the cards at that place. On Hand_SkipToRQRequest it jumps to the cards with that
/// rating, or if there are none, to the next lower ones.
class RQGridScroller : public QuickGridScroller {
    DESCRIBE(RQGridScroller, QuickGridScroller, m_isUsingObjectArray)
public:
    /// The index of the cards with that rating, or the next lower one. Returns 0 if all ratings are higher.
    int SearchForIndex(int rating) const;

protected:
    void OnCreated() override;
    int AdjustIndexOnScroll(int index) const override;
    void HandleOnScrollDataObject(int index) override;
    int GetIndividualGridDisplayIndex(int index) const override;

private:
    void OnSkipToRQRequest(int rating);

    bool m_isUsingObjectArray = true;  // whether the items are GridRows of cards, and not single cards
    RouterSubscription m_subscription;
};

}  // namespace gridlane
