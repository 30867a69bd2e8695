// A pack of cards: its price, its contents and its look.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "cards/packs/pack_image_data.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/match/prize_type.h"
#include "contracts/player/item_handle.h"
#include "contracts/ui/screen_words.h"
#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"

namespace gridlane {

class FlexibleCriteriaData;
class IPackOffer;
struct FlexibleCardPackDto;
struct FlexibleCardPackUIElementsDto;

/// What a pack gives besides its cards. An offer can add more of it.
struct PackRewards {
    int cash = 0;
    int gold = 0;
    int xp = 0;
    int levels = 0;
    int freeSlots = 0;  // places in the garage
    int festivalPasses = 0;
    std::vector<ItemHandle> items{};
};

struct PackReward {
    PrizeType type;
    int amount;
};

/// One place of a pack: always the same car, or one of a group, or any car of a tier.
///
/// A tier is chosen by one roll from 0 to 1: the highest tier whose number is above 0 and not below the roll. So 1
/// promises at least that tier, and 0.1 gives it to every tenth pack.
struct CardDefinitionData {
    using TierChances = std::array<float, kNumTiers>;

    GUID m_explicitCardGuid{};
    GUID m_cardGroupGuid{};
    float m_cardGroupGuidPct = 0;       // how often the card is one of the group, 0 to 1
    TierChances m_cardGroupTierPcts{};  // the tiers of cards of the group; if all are 0, its cards are equally likely
    TierChances m_fallbackTierPcts{};   // the tiers of all other cards

    /// Counts from 1. Empty when no tier is likely enough for the roll.
    static std::optional<int> TierOf(const TierChances& chances, float roll);

    /// Null when there is none. A car that the game doesn't have is logged.
    const CardData* ExplicitCardData() const;
    const CardGroupData* CardGroup() const;

    MEMBERS(CardDefinitionData, m_explicitCardGuid, m_cardGroupGuid, m_cardGroupGuidPct, m_cardGroupTierPcts,
            m_fallbackTierPcts)
};

/// Packs that the designers made are rows of the sheet "CarPacks"; others, called flexible, are defined by the server.
/// An offer sells a changed copy of a pack, so whoever keeps a pack shares the ownership.
class CardPackData : public Object {
    DESCRIBE(CardPackData, Object)
    COLUMNS(CardPackData, (m_guid), ("Name", m_name), (m_type), ("Available", m_available),
            ("VisibleInStore", m_isVisibleInStore), ("Multiplier", m_multiplier), ("CashCost", m_cashCost),
            ("GoldCost", m_goldCost), ("KeepCards", m_keepCards), ("ImageName", m_imageName),
            ("Description", m_description), (m_cardDefinitions), ("CashReward", m_cashReward),
            ("GoldReward", m_goldReward), ("XPReward", m_xpReward), ("LevelReward", m_levelReward),
            ("FreeSlotsReward", m_freeSlotsReward), ("Type", SetCardPackType), (DefaultColumnMethod))
public:
    static constexpr const char* k_fallbackImageName = "Fallback";
    static constexpr int kMaxSlots = 5;

    CardPackData() = default;
    CardPackData(const FlexibleCardPackDto& pack, CardPackType defaultType);
    /// For something that was bought in the web shop, which brings rewards but no cards.
    CardPackData(const GUID& id, std::string name, std::string description, std::string imageName,
                 std::string analyticsName, const FlexibleCardPackUIElementsDto* uiElements,
                 const PackRewards& rewards);

    void UpdateWithServerState(const FlexibleCardPackDto& pack);
    /// A copy that also holds what the offer adds.
    std::shared_ptr<CardPackData> CloneWithOfferData(const IPackOffer& offer) const;

    const GUID& Guid() const { return m_guid; }
    CardPackType Type() const { return m_type; }
    UpsellCardPackType PackType() const { return m_cardPackType; }
    bool IsFlexiblePack() const { return m_cardPackType == UpsellCardPackType::Flexible; }
    /// The text in the player's language.
    std::string Name() const;
    std::string Description() const;
    /// Both are keys of texts.
    void SetTexts(std::string name, std::string description) {
        m_name = std::move(name);
        m_description = std::move(description);
    }
    const std::string& NameKey() const { return m_name; }
    const std::string& AnalyticsName() const { return m_analyticsName.empty() ? m_name : m_analyticsName; }
    const std::string& Tag() const { return m_tag; }
    void SetTag(std::string tag) { m_tag = std::move(tag); }
    int RarityId() const { return m_rarityId; }  // the store sorts by it; -1 when there is none
    const std::string& FeaturedCar() const { return m_featuredCar; }

    const std::vector<CardDefinitionData>& CardDefinitions() const { return m_cardDefinitions; }
    int Quantity() const { return static_cast<int>(m_cardDefinitions.size()); }
    int Multiplier() const { return m_multiplier; }  // how many cards each definition gives
    /// Its query number i says what card number i must be like. Null for packs of the designers.
    const std::shared_ptr<FlexibleCriteriaData>& FlexibleCriteria() const { return m_flexibleCriteria; }
    const GUID& FlexibleCriteriaId() const { return m_flexibleCriteriaId; }
    /// How many cards of each tier the pack guarantees. Each card counts for the highest tier that it promises.
    std::array<int, kNumTiers> GuaranteedCardsPerTier() const;
    bool KeepCards() const { return m_keepCards; }

    bool CanBePurchased() const { return m_available && Quantity() > 0; }
    bool IsVisibleInStore() const { return m_isVisibleInStore && Quantity() > 0; }
    int CashCost() const { return m_cashCost; }
    int GoldCost() const { return m_goldCost; }
    const GUID& InventoryItemToPurchase() const { return m_inventoryItemToPurchase; }
    int InventoryItemCost() const { return m_inventoryItemCost; }

    // What the player gets besides the cards.
    bool HasNonCardRewards() const;
    /// The amounts above 0 in the order in which they are shown. Items aren't among them.
    std::vector<PackReward> AmountRewards() const;
    int CashReward() const { return m_cashReward; }
    int GoldReward() const { return m_goldReward; }
    int XPReward() const { return m_xpReward; }
    int LevelReward() const { return m_levelReward; }
    int FreeSlotsReward() const { return m_freeSlotsReward; }
    int FestivalPasssesReward() const { return m_festivalPassesReward; }
    const std::vector<ItemHandle>& AwardedInventoryItems() const { return m_awardedInventoryItems; }
    void AddRewards(const PackRewards& rewards);

    const std::string& ImageName() const { return m_imageName; }
    void SetImageName(std::string name) { m_imageName = std::move(name); }
    std::string GetPackImagePath() const { return m_imageName.empty() ? k_fallbackImageName : m_imageName; }
    std::string GetPackImagePathForPanel() const {
        return m_imageName.empty() ? k_fallbackImageName : m_imageName + "Panel";
    }
    ScreenImageFlags GetPackImageFlag() const;
    /// Whether the pack's picture is composed from DynamicImageData.
    bool ShouldUseGeneratedImage() const;
    const FlexiblePackImageData& DynamicImageData() const { return m_dynamicImageData; }

private:
    void SetCardPackType(std::string_view cell);
    void DefaultColumnMethod(std::string_view header, std::string_view cell);
    void SetCurrencyRewards(const FlexibleCardPackDto& pack);
    void SetCriteria(const std::string& queries);

    GUID m_guid;
    std::string m_name;  // key of the text
    CardPackType m_type = CardPackType::Starter;
    UpsellCardPackType m_cardPackType = UpsellCardPackType::Standard;
    std::string m_description;  // key of the text; of flexible packs the text itself
    std::string m_analyticsName;
    std::string m_tag;
    int m_rarityId = 0;
    std::string m_featuredCar;

    std::vector<CardDefinitionData> m_cardDefinitions;
    int m_multiplier = 1;
    GUID m_flexibleCriteriaId;
    std::shared_ptr<FlexibleCriteriaData> m_flexibleCriteria;
    bool m_keepCards = false;

    bool m_available = true;
    bool m_isVisibleInStore = true;
    int m_cashCost = 0;
    int m_goldCost = 0;
    GUID m_inventoryItemToPurchase;
    int m_inventoryItemCost = 0;

    int m_cashReward = 0;
    int m_goldReward = 0;
    int m_xpReward = 0;
    int m_levelReward = 0;
    int m_freeSlotsReward = 0;
    int m_festivalPassesReward = 0;
    std::vector<ItemHandle> m_awardedInventoryItems;

    std::string m_imageName;
    FlexiblePackImageData m_dynamicImageData;
};

}  // namespace gridlane
