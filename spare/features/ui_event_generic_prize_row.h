// Rows in which several prizes share the width.
#pragma once

#include <deque>

#include "engine/scene/transform.h"

namespace gridlane {

/// Set the number of prizes first, then take the entries one by one and fill them. An entry is the object that has the
/// prize's widget.
class IEventGenericPrizeRow {
public:
    virtual ~IEventGenericPrizeRow() = default;
    virtual int Capacity() const = 0;
    virtual int NumAvailableEntries() const = 0;
    virtual void SetupForNumEntries(int count) = 0;
    /// Returns null when all entries have been taken.
    virtual Ref<SceneObject> GetNextAvailablePrizeEntry() = 0;
};

class UIEventGenericPrizeRow : public Component, public IEventGenericPrizeRow {
    DESCRIBE(UIEventGenericPrizeRow, Component, m_genericPrizeEntries, m_spacing)
public:
    int Capacity() const override { return static_cast<int>(m_genericPrizeEntries.size()); }
    int NumAvailableEntries() const override { return static_cast<int>(m_availablePrizeEntries.size()); }
    void SetupForNumEntries(int count) override;
    Ref<SceneObject> GetNextAvailablePrizeEntry() override;

private:
    std::vector<Ref<SceneObject>> m_genericPrizeEntries;
    float m_spacing = 0;
    std::deque<Ref<SceneObject>> m_availablePrizeEntries;
};

/// Two rows. Of an odd number of prizes the lower row gets one more, but a single prize stands in the upper row.
class UIEventGenericPrizeDoubleRow : public Component, public IEventGenericPrizeRow {
    DESCRIBE(UIEventGenericPrizeDoubleRow, Component, m_topPrizeRow, m_bottomPrizeRow)
public:
    int Capacity() const override { return m_topPrizeRow->Capacity() + m_bottomPrizeRow->Capacity(); }
    int NumAvailableEntries() const override {
        return m_topPrizeRow->NumAvailableEntries() + m_bottomPrizeRow->NumAvailableEntries();
    }
    void SetupForNumEntries(int count) override;
    Ref<SceneObject> GetNextAvailablePrizeEntry() override;

private:
    Ref<UIEventGenericPrizeRow> m_topPrizeRow, m_bottomPrizeRow;
};

}  // namespace gridlane
