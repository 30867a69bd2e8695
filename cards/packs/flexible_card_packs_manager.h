// Keeps the packs that the server defines, and stores them for the next start.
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

/// Several kinds of answers bring packs, each with a hash of its set. The next request of the same kind names the hash,
/// and the server leaves the packs out unless they have changed. So a hash may be used only when all its packs are
/// here.
class FlexibleCardPacksManager : public Object,
                                 public IFlexibleCardPacksManager,
                                 public IFlexibleCardPacksManagerRuntime {
    DESCRIBE(FlexibleCardPacksManager, Object)
public:
    /// Loads the packs that were stored in the last run.
    FlexibleCardPacksManager();

    /// "null" for an endpoint that hasn't brought any packs yet.
    std::string GetHashForEndpoint(const std::string& endpoint) const override;
    void AddPacksData(const std::shared_ptr<FlexiblePackData>& packs) override;
    void AddRuntimePack(const std::shared_ptr<FlexiblePackData>& packs) override;

private:
    void Load();
    void Save() const;
    /// Replaces the last set of the same endpoint.
    void LoadPackData(const std::shared_ptr<FlexiblePackData>& packs);
    /// Returns false when one of the packs can't be read. That one is left out.
    bool Unpack(const FlexiblePackData& packs);
    void Unpack(const FlexibleCardPackDto& record);

    Ref<CardPackList> m_cardPackList;
    std::unordered_map<GUID, std::shared_ptr<CardPackData>> m_flexibleCarPacks;
    std::vector<std::shared_ptr<FlexiblePackData>> m_packDatas;  // in the form in which they are stored
};

}  // namespace gridlane
