// The list of the hands that the player has saved under a name.
#pragma once

#include <vector>

#include "ui/lists/ui_grid.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

class UIHand;

/// Its template is SavedHandList. It only reads the saved hands. The screen that shows it must handle the buttons of
/// the rows (Hand_Selected, Hand_Deleted, Hand_NameChangeRequested), and must receive the event of a deletion before
/// this list does.
class UIHandGrid : public UIGrid {
    DESCRIBE(UIHandGrid, UIGrid)

public:
    GridItems GridDataSource() const override { return m_savedHands; }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void OnHandDeleted();
    void ReadSavedHands();

    std::vector<Param> m_savedHands;  // each is a SavedPlayerHandData
};

/// One saved hand in the list.
class UIHandGridEntry : public UIGridEntry {
    DESCRIBE(UIHandGridEntry, UIGridEntry, m_gridHand)

public:
    void SetupCallback() override;

private:
    Ref<UIHand> m_gridHand;
};

}  // namespace gridlane
