// The chances of a pack, played out.
#include <algorithm>
#include <optional>

#include "cards/card_data_utils.h"
#include "cards/card_list.h"
#include "cards/packs/card_pack_data.h"
#include "engine/program/random.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

namespace {

using TierChances = CardDefinitionData::TierChances;

/// From 1; none when no tier is likely enough.
std::optional<int> TierOf(const TierChances& chances, float roll) {
    for (int tier = kNumTiers; tier > 0; --tier) {
        float chance = chances[static_cast<size_t>(tier - 1)];
        if (chance > 0 && chance >= roll) {
            return tier;
        }
    }
    return std::nullopt;
}

const CardData* AnyOf(const CardDataList& cars) {
    return cars.empty() ? nullptr : cars[static_cast<size_t>(Random::Range(0, static_cast<int>(cars.size())))];
}

/// What one place of a pack holds. The cars of its group are gathered once, and then drawn from often.
class PackSlot {
public:
    explicit PackSlot(const CardDefinitionData& definition)
        : m_definition(definition), m_explicit(definition.ExplicitCardData()) {
        const CardGroupData* group = m_explicit ? nullptr : definition.CardGroup();
        m_hasGroup = group != nullptr;
        if (group) {
            m_group = CardDataUtils::GetCardsUsingCardGroupData(*group);
        }
    }

    const CardData* Draw() const {
        if (m_explicit) {
            return m_explicit;
        }
        float groupRoll = Random::Value();
        float tierRoll = Random::Value();
        const CardData* car = nullptr;
        if (m_hasGroup && m_definition.m_cardGroupGuidPct > 0 && groupRoll <= m_definition.m_cardGroupGuidPct) {
            car = DrawFromGroup(tierRoll);
        }
        if (!car) {
            int tier = TierOf(m_definition.m_fallbackTierPcts, tierRoll).value_or(1);
            car = CardDataUtils::PickRandomCardForTier(tier);
        }
        return car ? car : CardDataUtils::PickRandomCardForTier(1);
    }

private:
    const CardData* DrawFromGroup(float roll) const {
        const TierChances& chances = m_definition.m_cardGroupTierPcts;
        if (std::ranges::none_of(chances, [](float chance) { return chance > 0; })) {
            return AnyOf(m_group);
        }
        std::optional<int> tier = TierOf(chances, roll);
        CardDataList cars;
        std::ranges::copy_if(m_group, std::back_inserter(cars),
                             [&](const CardData* car) { return car->Tier() == tier; });
        return AnyOf(cars);
    }

    const CardDefinitionData& m_definition;
    const CardData* m_explicit;
    bool m_hasGroup = false;
    CardDataList m_group;
};

}  // namespace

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
