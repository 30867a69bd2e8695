/*
 * Fills a card pack from a row of the designers' sheet, from a server record or from the rewards
 * of a web shop purchase, and answers questions about the result. Sheet cells arrive one by one
 * through SetCardPackType and DefaultColumnMethod. A server record goes through
 * UpdateWithServerState, which may run again on the same pack and therefore rebuilds the card
 * definitions and items instead of appending to them. Offers leave the pack as it is:
 * CloneWithOfferData adds their bonus to a copy.
 */
#include "cards/packs/card_pack_data.h"

#include <algorithm>

#include "cards/card_list.h"
#include "cards/filters/card_group.h"
#include "cards/packs/i_pack_offer.h"
#include "contracts/match/flexible_criteria_data.h"
#include "engine/core/json.h"
#include "foundation/data_import_exception.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/parse.h"
#include "network/records/store_records.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(CardPackData)

namespace {

template <class Table>
auto FindEntry(const GUID& guid, std::string_view kind) -> decltype(DesignTable<Table>()->GetEntryByGuid(guid)) {
    // An invalid GUID means that nothing was set, so it gives null without a log entry. Only a
    // valid GUID that the table doesn't know is reported.
    auto* table = guid.IsValid() ? DesignTable<Table>() : nullptr;
    auto* entry = table ? table->GetEntryByGuid(guid) : nullptr;
    if (table && !entry) {
        DebugUtils::LogErrorFromStatic(
            fmt::format("CardDefinitionData - {} GUID{} does not exist!", kind, guid.ToString()));
    }
    return entry;
}

}  // namespace

const CardData* CardDefinitionData::ExplicitCardData() const {
    return FindEntry<CardList>(m_explicitCardGuid, "Explicit CardData");
}

const CardGroupData* CardDefinitionData::CardGroup() const {
    return FindEntry<CardGroupList>(m_cardGroupGuid, "CardGroupData");
}

// The type comes from the caller, because UpdateWithServerState doesn't set it; a later update
// keeps it too.
CardPackData::CardPackData(const FlexibleCardPackDto& pack, CardPackType defaultType) : m_type(defaultType) {
    UpdateWithServerState(pack);
}

// The one id serves both as the pack's GUID and as its criteria id. No card definitions are added,
// so Quantity() is 0, and CanBePurchased() and IsVisibleInStore() are both false.
CardPackData::CardPackData(const GUID& id, std::string name, std::string description, std::string imageName,
                           std::string analyticsName, const FlexibleCardPackUIElementsDto* uiElements,
                           const PackRewards& rewards)
    : m_guid(id),
      m_name(std::move(name)),
      m_type(CardPackType::Regular),
      m_cardPackType(UpsellCardPackType::Flexible),
      m_description(std::move(description)),
      m_analyticsName(std::move(analyticsName)),
      m_flexibleCriteriaId(id),
      m_imageName(std::move(imageName)),
      m_dynamicImageData(uiElements ? FlexiblePackImageData(*uiElements) : FlexiblePackImageData()) {
    AddRewards(rewards);
}

void CardPackData::UpdateWithServerState(const FlexibleCardPackDto& pack) {
    m_guid = GUID(*pack.id);
    m_name = *pack.name;
    m_cardPackType = static_cast<UpsellCardPackType>(pack.cardPackType);
    m_flexibleCriteriaId = GUID(*pack.flexibleCriteriaId);
    m_available = pack.available == 1;
    m_multiplier = pack.multiplier;
    m_cashCost = pack.softCurrency1Cost;
    m_goldCost = pack.hardCurrency1Cost;
    m_keepCards = pack.keepCards;
    m_imageName = *pack.imageName;
    m_description = *pack.description;
    m_rarityId = pack.rarityId.value_or(-1);
    m_isVisibleInStore = pack.isVisibleInStore;
    m_inventoryItemToPurchase = GUID(*pack.inventoryItemCost);
    m_inventoryItemCost = pack.inventoryItemCostRequired;
    m_analyticsName = *pack.analyticsName;
    m_tag = *pack.tag;
    m_dynamicImageData = pack.uiElements ? FlexiblePackImageData(*pack.uiElements) : FlexiblePackImageData();

    m_cardDefinitions.clear();
    // The slots meant for display win over the real ones when the server sends both.
    for (const auto& slot : pack.displayCardPackSlots ? *pack.displayCardPackSlots : *pack.cardPackSlots) {
        CardDefinitionData& definition = m_cardDefinitions.emplace_back();
        // A null slot still leaves an empty definition behind, so that the pack keeps its number
        // of cards and the later slots keep their places.
        if (!slot) {
            continue;
        }
        const auto& chances = *slot->cardGroupTierPercents;
        // Chances beyond kNumTiers are dropped; tiers for which none or null was sent stay at 0.
        std::transform(chances.begin(), chances.begin() + std::min<std::ptrdiff_t>(chances.size(), kNumTiers),
                       definition.m_cardGroupTierPcts.begin(), [](auto chance) { return chance.value_or(0); });
    }
    SetCurrencyRewards(pack);
    m_awardedInventoryItems.clear();
    for (const OptionalText& item : *pack.inventoryItems) {
        AddItem(m_awardedInventoryItems, {GUID(*item), 1});
    }
    if (!pack.filteringQueryString->empty()) {
        SetCriteria(*pack.filteringQueryString);
    }
}

void CardPackData::SetCurrencyRewards(const FlexibleCardPackDto& pack) {
    // Starting from 0 keeps a repeated update from counting a reward twice. Within one record,
    // entries of the same name add up: softCurrency1 with 100 and again with 50 gives 150 cash.
    // Unknown names are logged and skipped, empty ones are skipped silently.
    m_cashReward = m_goldReward = m_xpReward = m_freeSlotsReward = 0;
    for (const std::shared_ptr<CurrencyDto>& currency : *pack.currency) {
        if (!currency) {
            continue;
        }
        const std::string& name = *currency->name;
        if (name == "softCurrency1") {
            m_cashReward += currency->value;
        } else if (name == "hardCurrency1") {
            m_goldReward += currency->value;
        } else if (name == "xp") {
            m_xpReward += currency->value;
        } else if (name == "garageSlots") {
            m_freeSlotsReward += currency->value;
        } else if (!name.empty()) {
            DebugUtils::LogError(this, "Prize type not supported for currency item " + name);
        }
    }
}

void CardPackData::SetCriteria(const std::string& queries) {
    // Copies of a pack share the criteria through the pointer, so a new object is built here
    // rather than the old one changed; earlier clones keep what they had.
    m_flexibleCriteria = std::make_shared<FlexibleCriteriaData>();
    for (const auto& query : ParseJson(queries).get<std::vector<std::string>>()) {
        // Each query is added together with a count of 1, one per card; condensing has to wait
        // until all of them are in.
        m_flexibleCriteria->AddCriteria(query);
        m_flexibleCriteria->AddCount(1);
    }
    m_flexibleCriteria->CondenseCriteria();
}

std::shared_ptr<CardPackData> CardPackData::CloneWithOfferData(const IPackOffer& offer) const {
    // The bonus goes to a copy because AddRewards adds to what is there: on the pack itself, it
    // would grow with each call. The copy doesn't follow later updates of this pack.
    auto clone = std::make_shared<CardPackData>(*this);
    clone->AddRewards(offer.Bonus());
    return clone;
}

void CardPackData::AddRewards(const PackRewards& rewards) {
    m_cashReward += rewards.cash;
    m_goldReward += rewards.gold;
    m_xpReward += rewards.xp;
    m_levelReward += rewards.levels;
    m_freeSlotsReward += rewards.freeSlots;
    m_festivalPassesReward += rewards.festivalPasses;
    for (const ItemHandle& item : rewards.items) {
        AddItem(m_awardedInventoryItems, item);
    }
}

bool CardPackData::HasNonCardRewards() const {
    return m_cashReward > 0 || m_goldReward > 0 || m_xpReward > 0 || m_levelReward > 0 || m_freeSlotsReward > 0 ||
           m_festivalPassesReward > 0 || !m_awardedInventoryItems.empty();
}

std::vector<PackReward> CardPackData::AmountRewards() const {
    std::vector<PackReward> rewards{{PrizeType::Cash, m_cashReward},
                                    {PrizeType::Gold, m_goldReward},
                                    {PrizeType::XP, m_xpReward},
                                    {PrizeType::RaceQuota, m_levelReward},
                                    {PrizeType::GarageSlots, m_freeSlotsReward},
                                    {PrizeType::FestivalPasses, m_festivalPassesReward}};
    std::erase_if(rewards, [](const PackReward& reward) { return reward.amount <= 0; });
    return rewards;
}

std::array<int, kNumTiers> CardPackData::GuaranteedCardsPerTier() const {
    std::array<int, kNumTiers> counts{};
    for (const CardDefinitionData& slot : m_cardDefinitions) {
        // A roll of 1 is the worst case, so only a tier with a chance of at least 1 is guaranteed.
        // With chances 1, 1 and 0.2 for tiers 1 to 3, the slot counts for tier 2, and a multiplier
        // of 2 adds 2 there. Slots without such a tier add nothing.
        if (std::optional<int> tier = CardDefinitionData::TierOf(slot.m_cardGroupTierPcts, 1)) {
            counts[static_cast<size_t>(*tier - 1)] += m_multiplier;
        }
    }
    return counts;
}

std::string CardPackData::Name() const {
    return m_name.empty() ? "" : Localisation::Localise(m_name);
}

std::string CardPackData::Description() const {
    if (IsFlexiblePack()) {  // the server sends a text, or the key of one
        return Localisation::LocaliseKeyExists(m_description) ? Localisation::Localise(m_description) : m_description;
    }
    // A designed pack without a description shows its name instead.
    return m_description.empty() ? Name() : Localisation::Localise(m_description);
}

ScreenImageFlags CardPackData::GetPackImageFlag() const {
    return m_type == CardPackType::Regular ? ScreenImageFlags::Pack : ScreenImageFlags::Tutorial;
}

bool CardPackData::ShouldUseGeneratedImage() const {
    // Designed packs never use a composed picture. A flexible one does when its image data isn't
    // the default or when it has no image name to fall back on.
    return IsFlexiblePack() && (!m_dynamicImageData.m_isDefault || m_imageName.empty());
}

void CardPackData::SetCardPackType(std::string_view cell) {
    if (std::optional<CardPackType> type = EnumFromText<CardPackType>(cell)) {
        m_type = *type;
    } else {
        // An unknown text is only logged; the type stays as it was.
        DebugUtils::LogError(this, fmt::format("Unknown card pack type: {}", cell));
    }
}

/// "C0GroupT3" is the chance of tier 3 in the group of the first card.
void CardPackData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    if (header == "GUID") {
        m_guid.Set(cell);
        return;
    }
    // Empty cells are skipped before a definition is created, so a pack with fewer cards simply
    // leaves the later columns blank.
    if (header.size() < 2 || header.front() != 'C' || cell.empty()) {
        return;
    }
    // A character below '0' wraps round to a huge number, so the single check below rejects it as
    // well as 5 and above.
    auto slot = static_cast<size_t>(header[1] - '0');
    if (slot >= kMaxSlots) {
        DebugUtils::LogError(this, fmt::format("CardPackData:DefaultColumnMethod - expected a card index between "
                                               "[0..4], but got: {}",
                                               header[1]));
        return;
    }
    // Definitions can only be appended at the end, so the columns of a card must come after a
    // filled cell of the card before it. With one definition present, C1 adds the second, while C2
    // stops the import.
    if (slot > m_cardDefinitions.size()) {
        throw DataImportException("The cards before this one are missing");
    }
    if (slot == m_cardDefinitions.size()) {
        m_cardDefinitions.emplace_back();
    }
    CardDefinitionData& definition = m_cardDefinitions[slot];
    std::string_view field = header.substr(2);
    // The last character counts from 1 and the array from 0: "C0GroupT3" gives index 2. For fields
    // that don't end in a tier the value is meaningless and isn't used.
    auto tier = static_cast<size_t>(header.back() - '1');
    if (field == "CardGUID") {
        definition.m_explicitCardGuid = Parse<GUID>(cell).value_or(GUID::Invalid);
    } else if (field == "GroupGUID") {
        definition.m_cardGroupGuid = Parse<GUID>(cell).value_or(GUID::Invalid);
    } else if (field == "GroupPick") {
        std::optional<float> chance = Parse<float>(cell);
        if (!chance) {
            DebugUtils::LogError(this, fmt::format("{}: {} is NOT a float, assuming 0.0f!", header, cell));
        }
        definition.m_cardGroupGuidPct = chance.value_or(0);
    } else if (field.starts_with("GroupT")) {
        // at() throws for a tier outside the array, so a mistyped header can't write past its end.
        // A cell that isn't a number counts as 0 without a log entry.
        definition.m_cardGroupTierPcts.at(tier) = Parse<float>(cell).value_or(0);
    } else if (field.starts_with("FallbackT")) {
        definition.m_fallbackTierPcts.at(tier) = Parse<float>(cell).value_or(0);
    }
}

bool CardPackUtils::IsFree(const CardPackData& pack, const IPackOffer* offer) {
    // Packs of any other type count as free whatever their price fields say.
    if (pack.Type() != CardPackType::Regular) {
        return true;
    }
    // With an offer, only the offer's prices matter, not the pack's own. One sold for real money
    // can have 0 in all three, hence the extra check.
    if (offer) {
        return offer->CashCost() == 0 && offer->GoldCost() == 0 && offer->InventoryItemCost() == 0 &&
               !offer->IsIAPOffer();
    }
    return pack.CashCost() == 0 && pack.GoldCost() == 0 && pack.InventoryItemCost() == 0;
}

bool CardPackUtils::IsPermanentFlexibleOffer(const CardPackData& pack, const IPackOffer* offer) {
    return offer && pack.IsFlexiblePack() && offer->IsPermanentOffer();
}

}  // namespace gridlane
