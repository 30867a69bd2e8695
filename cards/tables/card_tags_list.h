// Tags of cars, such as a season, a collection or a kind of racing.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "engine/view/color.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"
#include "platform/time/corvex_date_time.h"

namespace gridlane {

/// A row of the sheet "CarTags".
class CardTagsData : public Object {
    DESCRIBE(CardTagsData, Object)
    COLUMNS(CardTagsData, ("Tag Name", m_tagName), ("Bit Value", m_bitValue), ("Visible", m_visible),
            ("Color", m_colorString), ("Order", m_order), ("Show Priority", m_showPriority),
            ("Image Name", m_imageName), (m_showDate), (m_hideDate), ("Show Date", SetShowDate),
            ("Hide Date", SetHideDate))
public:
    const std::string& Name() const { return m_tagName; }
    const std::string& BitValue() const { return m_bitValue; }  // hexadecimal, without a prefix
    bool Visible() const { return m_visible; }
    gridlane::Color Color() const;
    int Order() const { return m_order; }
    int ShowPriority() const { return m_showPriority; }  // tags below 0 never take one of the few places on a card
    const std::string& ImageName() const { return m_imageName; }
    DateTime ShowDate() const { return m_showDate; }
    DateTime HideDate() const { return m_hideDate; }

    /// Whether the tag is visible or hidden as wanted, and may be shown at that time.
    bool CanTagBeShown(DateTime serverTime, bool visible) const;
    std::string ToString() const { return m_tagName + " - " + m_bitValue; }

private:
    void SetShowDate(std::string_view cell) { m_showDate.SetDateTime(cell); }
    void SetHideDate(std::string_view cell) { m_hideDate.SetDateTime(cell); }

    std::string m_tagName;
    std::string m_bitValue;
    bool m_visible = false;
    std::string m_colorString = "ffffffff";
    int m_order = 0;
    int m_showPriority = 0;
    std::string m_imageName;
    CorvexDateTime m_showDate;
    CorvexDateTime m_hideDate;
};

class CardTagsList : public Object, public IGoogleWorksheet {
    DESCRIBE(CardTagsList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<CardTagsData>& CardTagsDatas() const { return m_cardTags; }
    static std::array<int, 3> Checksum() { return {}; }
    /// The tag of a bit from 0 to 63; null when there is none.
    const CardTagsData* GetCardTag(int bit) const;

private:
    std::vector<CardTagsData> m_cardTags;
    std::array<const CardTagsData*, 64> m_cardTagsDict{};
};

/// The bits of a car's tag text, such as "&0x12". An empty text has none set; for any other text nothing is returned.
std::optional<int64_t> ParseTagBits(std::string_view tags);

}  // namespace gridlane
