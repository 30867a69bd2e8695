/*
 * Helpers for whole lists of cards and for single ones: they draw hands, filter by card groups,
 * find cards by GUID, send events and work out grip in corners. They keep no state between calls
 * and hand back new lists, leaving those passed in as they were. Missing tables and hands that
 * come out too small are logged, and the caller still gets a result.
 */
#include "cards/card_record_utils.h"

#include <algorithm>

#include "cards/card_record.h"
#include "cards/filters/card_group.h"
#include "cards/physics_constants.h"
#include "cards/random_hand.h"
#include "cards/tables/card_grip_tables.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

CardRecordList CardRecordUtils::PickRandomHandForLevel(const CardRecordList& cards, int desiredLevel,
                                                       const CardRecordList& exclude) {
    CardRecordList pool;
    std::ranges::copy_if(cards, std::back_inserter(pool), [&](const std::shared_ptr<CardRecord>& card) {
        // Exclusion compares pointers, not GUIDs: another record object with the same GUID would
        // still be picked.
        return card->EligableForPicking() && std::ranges::count(exclude, card) == 0;
    });
    CardRecordList hand =
        PickRandomHand(pool, desiredLevel, [](const auto& card) { return card->CardData().HandRating(); });
    // A hand that is too small is returned all the same, so callers have to check its size.
    if (hand.size() < kHandSize) {
        DebugUtils::LogErrorFromStatic(
            fmt::format("Could only find {} eligable cards for this random hand!", hand.size()));
    }
    return hand;
}

CardRecordList CardRecordUtils::GetCardsUsingCardGroupData(const CardRecordList& cards, const CardGroupData* group) {
    // Without a group nothing is filtered, and all cards pass.
    return group ? CardFiltering::GetCardsUsingFilters(cards, group->GetCardRecordFilterParams(), group->Combiner())
                 : cards;
}

CardRecordList CardRecordUtils::GetCardsUsingCardGroupDatas(const CardRecordList& cards,
                                                            std::span<const CardGroupData* const> groups) {
    CardRecordList passed = cards;
    for (const CardGroupData* group : groups) {
        // Each group filters what the one before has left, so a card must pass all of them. The
        // combiner of a group applies only to the filters within that group.
        passed = GetCardsUsingCardGroupData(passed, group);
    }
    return passed;
}

CardRecordList CardRecordUtils::CreateCardRecordsArrayFromGuids(const IPlayerDeckService& deck,
                                                                std::span<const GUID> guids) {
    // The hand has kHandSize places from the start, and those without a GUID stay null. If
    // kHandSize were 5, three GUIDs would fill the first three places and leave two null; GUIDs
    // beyond the fifth would be ignored.
    CardRecordList hand(kHandSize);
    std::ranges::transform(guids.first(std::min(guids.size(), kHandSize)), hand.begin(),
                           [&](const GUID& card) { return deck.GetKeptCard(card); });
    return hand;
}

void CardRecordUtils::AddCarsToHoldingPool(const CardRecordList& cards) {
    for (const std::shared_ptr<CardRecord>& card : cards) {
        // Places can be null, as in the hands from CreateCardRecordsArrayFromGuids.
        if (card) {
            bool isKept = card->ServerState() == CardServerState::kKept;
            // The card isn't moved here: the event tells the listeners which of the two cases
            // applies.
            Route(EnumValue(isKept ? UIEventCode::Card_Keep : UIEventCode::Card_Hold), card);
        }
    }
}

bool CardRecordUtils::DoesCardRecordExist(const CardRecordList& cards, const CardRecord& card) {
    // Compares GUIDs, so a different object for the same card counts as found. The list mustn't
    // contain null.
    return std::ranges::any_of(cards, [&](const auto& other) { return other->Guid() == card.Guid(); });
}

bool CardRecordUtils::IsCardLegendary(const CardRecord& card, bool useLegacyTier) {
    // The economic tier can differ from the car's present one, so the same card can give two
    // answers.
    return (useLegacyTier ? card.EconomicTier() : card.CardData().Tier()) == static_cast<int>(TierName::Legendary);
}

float CardRecordUtils::GetRadiusToSpeedSquaredScalar(const CardRecord& card, SurfaceType surface,
                                                     float frictionCoefficient) {
    constexpr float k_handlingScaleFactor = 80;  // the handling that gets just the tyres' friction
    auto* tyres = DesignTable<CardTyreList>();
    if (!tyres || !tyres->GetCardTyreData(card.TyreType())) {
        DebugUtils::LogErrorFromStatic("Couldn't find tyre data for car tyre: " + card.TyreType());
        // The caller gets a plain factor of 1 and can go on without the tyres' data.
        return 1;
    }
    // In a bend, the square of the top speed is friction times gravity times radius; this is the
    // factor for the radius. Handling scales the friction: at 100 and a coefficient of 1, it is 1
    // * 100 / 80 = 1.25 times gravity, before the card's modifier for cornering.
    return card.GetPerformanceFingerprintModifier(DrivingState::Cornering, surface) *
           (frictionCoefficient * card.Handling() / k_handlingScaleFactor) * k_gravity;
}

}  // namespace gridlane
