/*
 * Keeps the packs in a list and finds them by GUID through a map of positions in that list.
 * SetEntries builds both from the sheet, and AddFlexiblePacks later adds server packs or swaps
 * them in.
 */
#include "cards/packs/card_pack_list.h"

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/sheets/refusals.h"

namespace gridlane {

DESCRIBED(CardPackList)
DESCRIBED(CardSlotPackData)
DESCRIBED(CardSlotPackList)
static const bool s_sheets = RegisterSheet<CardPackList>("CarPacks", {"CarGroups"}) &&
                             RegisterSheet<CardSlotPackList>("CarSlotPacks", {"CarGroups"});

void CardPackList::SetEntries(const Sheet& sheet) {
    m_cardPacks = ReadRows<CardPackData>(sheet);
    // List and map are cleared together, since the map's positions are valid only for this list.
    m_runtimeCardPackData.clear();
    m_cardPackDict.clear();
    for (const CardPackData& pack : m_cardPacks) {
        if (m_cardPackDict.contains(pack.Guid())) {
            RefuseSecondRowOf(pack.Guid(), sheet, m_cardPackDict.size());
        }
        // The run-time list gets its own copy, so changes to it don't reach the designed row.
        AddFlexiblePacks({std::make_shared<CardPackData>(pack)});
    }
}

std::shared_ptr<CardPackData> CardPackList::GetCardPackByGuid(const GUID& guid) const {
    auto at = m_cardPackDict.find(guid);
    return at == m_cardPackDict.end() ? nullptr : m_runtimeCardPackData[at->second];
}

void CardPackList::AddFlexiblePacks(const gridlane::CardPacks& packs) {
    for (const std::shared_ptr<CardPackData>& pack : packs) {
        // The size before the push is the new pack's position. A known GUID keeps its old
        // position, so no other entry shifts.
        auto [at, isNew] = m_cardPackDict.try_emplace(pack->Guid(), m_runtimeCardPackData.size());
        if (isNew) {
            m_runtimeCardPackData.push_back(pack);
        } else {
            m_runtimeCardPackData[at->second] = pack;
        }
    }
}

void CardSlotPackList::SetEntries(const Sheet& sheet) {
    m_cardSlotPacks = ReadRows<CardSlotPackData>(sheet);
}

}  // namespace gridlane
