// Keeps the packs that the server defines, also over a restart.
#pragma once

#include <unordered_map>
#include <vector>

#include "contracts/cards/i_flexible_card_packs_manager.h"
#include "engine/core/describe.h"
#include "engine/core/guid.h"

namespace gridlane {

class CardPackData;
class CardPackList;
struct FlexibleCardPackDto;

/// Several answers bring packs, each with a hash of its own set. The next request of the same kind names the hash, and
/// the server leaves the packs out unless they have changed: so a hash counts only once all its packs are here.
class FlexibleCardPacksManager : public Object,
                                 public IFlexibleCardPacksManager,
                                 public IFlexibleCardPacksManagerRuntime {
    DESCRIBE(FlexibleCardPacksManager, Object)
public:
    /// Brings back the packs of the last run.
    FlexibleCardPacksManager();

    /// "null" for an endpoint that has brought none yet.
    std::string GetHashForEndpoint(const std::string& endpoint) const override;
    void AddPacksData(const std::shared_ptr<FlexiblePackData>& packs) override;
    void AddRuntimePack(const std::shared_ptr<FlexiblePackData>& packs) override;

private:
    void Load();
    void Save() const;
    /// In place of the last set of the same endpoint.
    void LoadPackData(const std::shared_ptr<FlexiblePackData>& packs);
    /// False when one of them can't be read; it is left out.
    bool Unpack(const FlexiblePackData& packs);
    void Unpack(const FlexibleCardPackDto& record);

    Ref<CardPackList> m_cardPackList;
    std::unordered_map<GUID, std::shared_ptr<CardPackData>> m_flexibleCarPacks;
    std::vector<std::shared_ptr<FlexiblePackData>> m_packDatas;  // as they are saved
};

}  // namespace gridlane
