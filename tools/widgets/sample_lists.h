// Lists of every kind, whose items are just numbers, for looking at them, testing and measuring.
#pragma once

#include <numeric>

#include "engine/ui/label.h"
#include "spare/ui/ui_bookend_pooled_scroller.h"
#include "ui/lists/ui_generic_grid.h"
#include "ui/lists/ui_pooled_scroll.h"

namespace gridlane {

/// Its items are the numbers from 1 on.
template <class List>
class Numbered : public List {
public:
    std::vector<int> numbers;
    Param focus;

    void SetCount(int count) {
        numbers.resize(static_cast<size_t>(count));
        std::iota(numbers.begin(), numbers.end(), 1);
    }
    void AddRow() {
        SetCount(static_cast<int>(numbers.size()) + 1);
        this->DetectGridChanges(false);
    }
    GridItems GridDataSource() const override { return numbers; }
    Param GridDataSourceFocus() const override { return focus; }

protected:
    void OnAuthored() override { SetCount(m_count); }

    int m_count = 0;
};

class NumberedScroll : public Numbered<UIPooledScroll> {
    DESCRIBE(NumberedScroll, UIPooledScroll, m_count, AddRow)
};
class NumberedScroller : public Numbered<UIPooledScroller> {
    DESCRIBE(NumberedScroller, UIPooledScroller, m_count)
};
class NumberedBookends : public Numbered<UIBookendPooledScroller> {
    DESCRIBE(NumberedBookends, UIBookendPooledScroller, m_count)
};

/// Shows its number in its first label, and figures computed from it in all others.
class NumberedEntry : public UIGridEntry {
    DESCRIBE(NumberedEntry, UIGridEntry)
public:
    void IsOnscreenCallback() override;
};

/// A tile that its controller fills.
class SampleTile : public UIElement {
    DESCRIBE(SampleTile, UIElement, name)
public:
    Ref<Label> name;

    void OnRefreshContent(const Param& parameter) override;
};

class SampleTileController : public Object, public IUIElementController<SampleTile> {
public:
    explicit SampleTileController(std::string name) : m_name(std::move(name)) {}
    void RefreshUI(SampleTile& tile) override { tile.name->SetText(m_name); }

private:
    std::string m_name;
};

class SampleGrid : public UIGenericGrid<SampleTile> {
    DESCRIBE(SampleGrid, UIPooledScroller)
};
class SampleGridEntry : public UIGenericGridEntry<SampleTile> {
    DESCRIBE(SampleGridEntry, UIGridEntry, m_tile)
};

}  // namespace gridlane
