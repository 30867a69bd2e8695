/*
 * Puts the contents of a pack into words and counts for the player. Both forms of Tags collect
 * through AddTags, which skips a text that is already in the list; handing the same list from slot
 * to slot is what keeps the text for a whole pack free of repetitions. BestGuarantees needs only
 * the number of cards per tier.
 */
#include "features/store/packs/pack_contents.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "cards/filters/card_group.h"
#include "cards/query/filter_group_tree_node.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game.h"
#include "contracts/match/flexible_criteria_data.h"
#include "engine/core/format.h"
#include "foundation/text/letter_case.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

namespace {

void AddTags(std::vector<std::string>& tags, const CardPackData& pack, size_t slot) {
    auto add = [&](const std::string& tag) {
        if (std::ranges::count(tags, tag) == 0) {
            tags.push_back(tag);
        }
    };
    // The slot must be below the number of card definitions, as it isn't checked here. The list of
    // criteria may be shorter, so that one is checked.
    if (const CardGroupData* group = pack.CardDefinitions()[slot].CardGroup()) {
        add(group->DisplayName());
    }
    const auto& criteria = pack.FlexibleCriteria();
    auto groups = criteria && slot < criteria->CriteriaQuery().size()
                      ? Game::Find<ICardFilteringManager>()->GetLocalisedFilterGroups(criteria->CriteriaQuery()[slot])
                      : nullptr;
    // Without filter groups the loop has nothing to run over, and the slot adds at most the name
    // of its card group.
    for (const FilterGroupNodeData& row : groups ? groups->Rows() : std::vector<FilterGroupNodeData>()) {
        std::string token = ToLower(row.Token);
        bool needsName = token == "rq" || token == "seats" || token == "year";  // a bare number would mean nothing
        add(needsName ? row.ComposedNode : row.FilterGroupValue);
    }
}

}  // namespace

std::vector<PackContents::Guarantee> PackContents::BestGuarantees(const std::array<int, kNumTiers>& cardsPerTier) {
    std::vector<Guarantee> best;
    // Tier n is at index n - 1. With five tiers and the counts 0, 4, 0, 2, 1 from the lowest up,
    // the result is tier 5 with 1 card, tier 4 with 2 and tier 2 with 4: empty tiers don't use up
    // a place.
    for (int tier = kNumTiers; tier > 0 && best.size() < kNumberOfRarityRewardsToBeDisplayed; --tier) {
        if (int count = cardsPerTier[static_cast<size_t>(tier - 1)]; count > 0) {
            best.push_back(
                {count, Localisation::Localise(Format("RARITY_TIER_{0}", tier)), UIUtils::GetTierColour(tier)});
        }
    }
    return best;
}

std::string PackContents::Tags(const CardPackData& pack, int slot) {
    std::vector<std::string> tags;
    AddTags(tags, pack, static_cast<size_t>(slot));
    return fmt::to_string(fmt::join(tags, ", "));
}

std::string PackContents::Tags(const CardPackData& pack) {
    std::vector<std::string> tags;
    for (size_t slot = 0; slot < pack.CardDefinitions().size(); ++slot) {
        AddTags(tags, pack, slot);
    }
    return fmt::to_string(fmt::join(tags, ", "));
}

}  // namespace gridlane
