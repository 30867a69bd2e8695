/*
 * Loads the cars from their sheet and answers lookups by tier, manufacturer and kind. The rows own
 * the cars, and the lists beside them hold pointers to those rows, so rows and lists have to be
 * replaced together. Loading computes the figures of the cars, checks their tiers, fills the lists
 * and then finds the ranges. The lookups read these lists, and the cards made from the cars are
 * built when first asked for.
 */
#include "cards/card_list.h"

#include <algorithm>

#include "cards/card_record.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/text/compare.h"
#include "foundation/text/digest.h"

namespace gridlane {

DESCRIBED(CardList)
static const bool s_sheet = RegisterSheet<CardList>(
    "Cars", {"CarTags", "CarManufacturers", "CarTiers", "Tyres", "TyreAccelerationTraction", "DriveTractionBonus"});

// Builds the new table apart from the present one, so an exception on the way leaves the present
// cars in place. After success, pointers to the former rows must no longer be used.
void CardList::SetEntries(const Sheet& sheet) {
    std::vector<CardData> cars = ReadRows<CardData>(sheet);
    for (CardData& car : cars) {
        // Done here because the figures need the whole row, and before the cars are handed to the
        // table, which gives them out as const.
        car.ComputeFigures();
    }
    CardList table;
    table.Take(std::move(cars), sheet);
    for (const CardData& car : table.Data()) {
        // Index uses the tier as a position in an array, so it has to be checked first.
        if (car.Tier() < 1 || car.Tier() > kNumTiers) {
            // Each car before this one has added one entry to m_allCards, so its size is the index
            // of the present row, counted from 0.
            RefuseCell(sheet, table.m_allCards.size(), "Tier",
                       fmt::format("{} has the tier {}", car.ToString(), car.Tier()));
        }
        table.Index(car);
    }
    table.SetRanges();
    *this = std::move(table);  // moving keeps the rows at their addresses
}

void CardList::Index(const CardData& card) {
    m_allCards.push_back(&card);
    m_manufacturerCards[card.ManufacturerGuid()].push_back(&card);
    // Prize cars are listed apart and don't appear in the tiers. A car of another type is found
    // only among all cars and those of its manufacturer.
    if (card.Card() == CardType::Prize) {
        m_prizeCards.push_back(&card);
    } else if (card.Card() == CardType::Normal) {
        m_normalCards.push_back(&card);
        m_tierCards[static_cast<size_t>(card.Tier() - 1)].push_back(&card);
    }
}

void CardList::SetRanges() {
    auto findRange = [this](auto figure, int& min, int& max) {
        auto [lowest, highest] = std::ranges::minmax_element(Data(), {}, figure);
        // The minimum is cut to a whole number and the maximum is rounded up, so the range
        // includes its outermost cars: masses from 850.5 to 1499.2 give 850 to 1500.
        min = static_cast<int>(std::invoke(figure, *lowest));
        max = static_cast<int>(std::ceil(std::invoke(figure, *highest)));
    };
    // Without cars there is no lowest or highest element to dereference, and the limits keep their
    // initial values.
    if (!Data().empty()) {
        findRange(&CardData::HandRating, m_minCardHandRating, m_maxCardHandRating);
        findRange(&CardData::Mass, m_minWeight, m_maxWeight);
        findRange(&CardData::Year, m_minYear, m_maxYear);
    }
}

const CardDataList& CardList::GetNormalCardsForTier(int tier) const {
    // Tier 1 is at index 0. A tier out of range makes at() throw: 0 becomes -1, which is a huge
    // number as size_t.
    return m_tierCards.at(static_cast<size_t>(tier - 1));
}

const CardRecordList& CardList::AllCardRecords() const {
    // Filled on the first call and kept, so callers share the same card objects, and a change to
    // one is seen by all of them.
    if (m_allCardsAsCardRecords.empty()) {
        std::ranges::transform(m_allCards, std::back_inserter(m_allCardsAsCardRecords),
                               [](const CardData* car) { return std::make_shared<CardRecord>(*car, true); });
    }
    return m_allCardsAsCardRecords;
}

int CardList::GetNumCardsForManufacturer(const GUID& manufacturer) const {
    auto at = m_manufacturerCards.find(manufacturer);
    return at == m_manufacturerCards.end() ? 0 : static_cast<int>(at->second.size());
}

CardDataList CardList::GetCardsForManufacturer(const GUID& manufacturer) const {
    auto at = m_manufacturerCards.find(manufacturer);
    // A copy, so that sorting leaves the table's list in the order of the sheet.
    CardDataList cards = at == m_manufacturerCards.end() ? CardDataList() : at->second;
    std::ranges::stable_sort(cards, [](const CardData* a, const CardData* b) {
        // Highest hand rating first, and cars of equal rating by name.
        return a->HandRating() != b->HandRating() ? a->HandRating() > b->HandRating()
                                                  : CompareAlphabetically(a->Name(), b->Name()) < 0;
    });
    return cards;
}

std::string CardList::GetManufacturerNameForGuid(const GUID& manufacturer) const {
    CardDataList cards = GetCardsForManufacturer(manufacturer);
    if (cards.empty()) {
        DebugUtils::LogError(this, "Looking for manufacturer not present in the card list! " + manufacturer.ToString());
        return "";
    }
    return cards.front()->ManufacturerName();
}

std::array<int, 3> CardList::Checksum() const {
    std::array<uint32_t, 3> sums{};  // may overflow, which is harmless for a checksum
    auto add = [&sums](size_t index, const auto&... values) {
        // The sum is unsigned because overflow then wraps, while for int it would be undefined.
        // Since values are just added, neither the order of the cars nor an exchange of values
        // within one sum changes the result.
        sums[index] += (static_cast<uint32_t>(ToInt(values)) + ...);
    };
    for (const CardData& c : Data()) {
        add(0, c.Color(), c.Description(), c.GameCarModel(), c.ImageName(), c.Model(), c.Seats(), c.UseDefaultImage(),
            c.Year());
        add(1, c.Car(), c.Card(), c.Collection(), c.Country(), c.Fuel(), c.HandRating(), c.IsOpenTopBody(),
            c.ManufacturerGuid().ToString(), c.PrimaryBody(), c.SecondaryBody(), c.Tier());
        add(2, c.ABS(), c.AccelPoint1Speed(), c.AccelPoint1SpeedMPS(), c.AccelPoint1Time(), c.AccelPoint2Speed(),
            c.AccelPoint2SpeedMPS(), c.AccelPoint2Time(), c.Agility(), c.BrakingDecelerationRate(), c.Cd(),
            c.DragMultiplier(), c.DriveTractionType(), c.EnginePosition(), c.GroundClearance(), c.Guid().ToString(),
            c.Handling(), c.Height(), c.HillAbility(), c.Horsepower(), c.Mass(), c.RideHeight(), c.SixtyTo0Distance(),
            c.SixtyTo0Time(), c.SpeedLimiter(), c.TimeToTopSpeed(), c.TopSpeed(), c.TopSpeedMPS(), c.Torque(),
            c.TractionControl(), c.TyreType(), c.Width(), c.ZeroTo60Time());
    }
    // Keeps the bits as they are: a sum of 0xFFFFFFFF becomes -1.
    return std::bit_cast<std::array<int, 3>>(sums);
}

}  // namespace gridlane
