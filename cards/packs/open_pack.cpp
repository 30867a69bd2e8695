// Draws the cards of a pack by its chances.
#include <algorithm>
#include <optional>

#include "cards/card_data_utils.h"
#include "cards/card_list.h"
#include "cards/packs/card_pack_data.h"
#include "engine/program/random.h"

namespace gridlane {

namespace {

using TierChances = CardDefinitionData::TierChances;

const CardData* AnyOf(const CardDataList& cars) {
    return cars.empty() ? nullptr : Random::Pick(cars);
}

/// One place of a pack. The cars of its group are gathered once, because many cards may be drawn from them.
class PackSlot {
public:
    // The group is loaded only when no car is named outright, since Draw returns an explicit car
    // first. The definition is held by reference, so it must outlive the slot.
    explicit PackSlot(const CardDefinitionData& definition)
        : m_definition(definition), m_explicit(definition.ExplicitCardData()) {
        const CardGroupData* group = m_explicit ? nullptr : definition.CardGroup();
        if (group) {
            m_group = CardDataUtils::GetCardsUsingCardGroupData(*group);
        }
        for (const CardData* car : m_group) {
            // Tiers count from 1 and the array from 0, so a car of tier 3 goes to index 2. A tier
            // outside 1 to kNumTiers makes at() throw.
            m_groupTiers.at(static_cast<size_t>(car->Tier() - 1)).push_back(car);
        }
    }

    const CardData* Draw() const {
        if (m_explicit) {
            return m_explicit;
        }
        float groupRoll = Random::Value();
        float tierRoll = Random::Value();
        const CardData* car = nullptr;
        if (m_definition.m_cardGroupGuidPct > 0 && groupRoll <= m_definition.m_cardGroupGuidPct) {
            car = DrawFromGroup(tierRoll);
        }
        // The group was missed or has no car for the rolled tier. The same tier roll now reads the
        // fallback chances, and tier 1 stands in if none of them reaches it.
        if (!car) {
            car = CardDataUtils::PickRandomCardForTier(
                CardDefinitionData::TierOf(m_definition.m_fallbackTierPcts, tierRoll).value_or(1));
        }
        return car ? car : CardDataUtils::PickRandomCardForTier(1);
    }

private:
    const CardData* DrawFromGroup(float roll) const {
        const TierChances& chances = m_definition.m_cardGroupTierPcts;
        // With no tier chance set, the pick is from the whole group, whatever the tiers of its
        // cars.
        if (std::ranges::none_of(chances, [](float chance) { return chance > 0; })) {
            return AnyOf(m_group);
        }
        std::optional<int> tier = CardDefinitionData::TierOf(chances, roll);
        return tier ? AnyOf(m_groupTiers[static_cast<size_t>(*tier - 1)]) : nullptr;
    }

    const CardDefinitionData& m_definition;
    const CardData* m_explicit;
    CardDataList m_group;
    std::array<CardDataList, kNumTiers> m_groupTiers;
};

}  // namespace

std::optional<int> CardDefinitionData::TierOf(const TierChances& chances, float roll) {
    for (int tier = kNumTiers; tier > 0; --tier) {
        float chance = chances[static_cast<size_t>(tier - 1)];
        if (chance > 0 && chance >= roll) {
            return tier;
        }
    }
    return std::nullopt;
}

// Each round draws one card from every slot. If a single draw finds no car, the whole pack comes
// back empty rather than short. Cards end up in ascending order of rating, and equal ones keep the
// order in which they were drawn.
CardDataList CardDataUtils::GetCardsUsingCardPackData(const CardPackData& pack) {
    std::vector<PackSlot> slots(pack.CardDefinitions().begin(), pack.CardDefinitions().end());
    CardDataList cards;
    for (int round = 0; round < pack.Multiplier(); ++round) {
        for (const PackSlot& slot : slots) {
            const CardData* car = slot.Draw();
            if (!car) {
                return {};
            }
            cards.push_back(car);
        }
    }
    std::ranges::stable_sort(cards, {}, &CardData::HandRating);
    return cards;
}

}  // namespace gridlane
