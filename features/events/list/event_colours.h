// The colours of the events, which depend on the pack that is on offer with an event.
#pragma once

#include "engine/core/describe.h"
#include "engine/core/guid.h"
#include "engine/view/color.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "EventColours".
struct EventColour {
    GUID pack{};
    std::string name{};
    std::string colour{};

    COLUMNS(EventColour, ("Pack", pack), ("Name", name), ("Colour", colour))
};

class EventColours : public Object, public IGoogleWorksheet {
    DESCRIBE(EventColours, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// A pack that isn't listed has a colour, too.
    Color Of(const GUID& pack) const;

private:
    std::vector<EventColour> m_rows;
};

}  // namespace gridlane
