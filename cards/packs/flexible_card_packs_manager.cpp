/*
 * Turns server records into packs, puts them into the shared CardPackList and remembers each
 * endpoint's last complete set with its hash. Sets from AddPacksData are also written to the
 * player preferences, from which the constructor restores them through the same path. Packs from
 * AddRuntimePack become usable but are neither stored nor given a hash.
 */
#include "cards/packs/flexible_card_packs_manager.h"

#include <algorithm>

#include "cards/packs/card_pack_list.h"
#include "contracts/game/module_table.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "network/formatters/record_formatter.h"
#include "network/records/saved_records.h"
#include "network/records/store_records.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {

DESCRIBED(FlexibleCardPacksManager)

namespace {

constexpr std::string_view kSaveKey = "FlexibleCardPacks";

const bool s_registered = ModuleTable::Register<FlexibleCardPacksManager>();

}  // namespace

FlexibleCardPacksManager::FlexibleCardPacksManager() : m_cardPackList(DesignTable<CardPackList>()) {
    if (CorvexPlayerPrefs::HasKey(kSaveKey)) {
        Load();
    }
}

void FlexibleCardPacksManager::Load() {
    try {
        auto saved = ReadRecord<SaveDataHolder>(CorvexPlayerPrefs::GetString(kSaveKey, ""));
        if (!saved) {
            throw FormatError("there are none");
        }
        for (const std::shared_ptr<FlexiblePackData>& packs : *saved->Data) {
            if (packs) {
                LoadPackData(packs);
            }
        }
    } catch (const std::exception& failure) {
        // A failure ends the loading but not the start of the game; sets read before it stay in
        // use.
        DebugUtils::LogError(this, std::string("Failed to load flexible card packs ") + failure.what());
    }
}

void FlexibleCardPacksManager::Save() const {
    SaveDataHolder saved;
    saved.Data = m_packDatas;
    CorvexPlayerPrefs::SetString(kSaveKey, WriteRecord(saved), false);
}

std::string FlexibleCardPacksManager::GetHashForEndpoint(const std::string& endpoint) const {
    auto packs = std::ranges::find(m_packDatas, endpoint, [](const auto& data) { return *data->Endpoint; });
    return packs == m_packDatas.end() ? "null" : *(*packs)->PackHash;
}

void FlexibleCardPacksManager::AddPacksData(const std::shared_ptr<FlexiblePackData>& packs) {
    // Without a pack list there is nothing new to take in, so the stored set and its hash stay as
    // they are.
    if (packs->PackDatas) {
        LoadPackData(packs);
        Save();
    }
}

void FlexibleCardPacksManager::AddRuntimePack(const std::shared_ptr<FlexiblePackData>& packs) {
    Unpack(*packs);
}

void FlexibleCardPacksManager::LoadPackData(const std::shared_ptr<FlexiblePackData>& packs) {
    // An incomplete set isn't remembered, so its hash is never sent and the server isn't led to
    // leave out packs that couldn't be read. The readable ones are in use all the same.
    if (!Unpack(*packs)) {
        return;
    }
    auto known = std::ranges::find(m_packDatas, *packs->Endpoint, [](const auto& data) { return *data->Endpoint; });
    if (known == m_packDatas.end()) {
        m_packDatas.push_back(packs);
    } else {
        *known = packs;
    }
}

bool FlexibleCardPacksManager::Unpack(const FlexiblePackData& packs) {
    bool isWhole = true;
    for (const std::shared_ptr<FlexibleCardPackDto>& record : *packs.PackDatas) {
        try {
            if (!record) {
                throw FormatError("it is missing");
            }
            Unpack(*record);
        } catch (const std::exception& failure) {
            DebugUtils::LogError(this, "A card pack of " + *packs.Endpoint + " can't be read: " + failure.what());
            // The loop goes on, so one bad record doesn't cost the others.
            isWhole = false;
        }
    }
    return isWhole;
}

void FlexibleCardPacksManager::Unpack(const FlexibleCardPackDto& record) {
    GUID id(*record.id);
    // A new id gets a null entry first. If building the pack then throws, the null stays, and the
    // next record with this id is treated as new.
    std::shared_ptr<CardPackData>& pack = m_flexibleCarPacks[id];
    if (pack) {
        CardPackData updated = *pack;  // a copy, so that a record that can't be read changes nothing
        updated.UpdateWithServerState(record);
        *pack = std::move(updated);
    } else {
        pack = std::make_shared<CardPackData>(record, CardPackType::Regular);
    }
    // The list shares this very object, and an update is written into it, so whoever already holds
    // the pack sees the new values.
    m_cardPackList->AddFlexiblePacks({pack});
}

}  // namespace gridlane
