/*
 * Builds a player's board from the server's records and answers questions about it. The
 * constructor reads the entries in the server's order, takes the star thresholds from the server
 * or the design data, and shuffles last. Afterwards the counts and searches are worked out afresh
 * from each entry's claimed flag, so a claim shows in the next answer without any cache to update.
 * The searches for cars share UnclaimedCars.
 */
#include "match/prizes/match_prize_record.h"

#include <algorithm>

#include "cards/card_list.h"
#include "engine/program/random.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/compare.h"
#include "foundation/text/parse.h"
#include "match/prizes/match_prize_list.h"
#include "network/records/prize_records.h"

namespace gridlane {

namespace {

/// If this version of the game doesn't have the car, it logs an error and returns any other.
const CardData* FindPrizeCar(const GUID& guid, int index) {
    const auto* cars = DesignTable<CardList>();
    if (const CardData* car = cars->GetEntryByGuid(guid)) {
        return car;
    }
    DebugUtils::LogErrorFromStatic(guid.IsValid()
                                       ? "Unable to find match prize CardData for GUID " + guid.ToString()
                                       : fmt::format("Invalid match prize CardData GUID for index {}", index),
                                   "MatchPrizeRecord");
    // This draw happens while the entries are read, before the board's own seed is set, so a
    // rebuilt board may show another car here.
    return Random::Pick(cars->NormalCards());
}

std::shared_ptr<MatchPrizeRecord::PrizeEntryRecord> ReadEntry(const std::shared_ptr<PrizeDto>& prize, int index) {
    if (!prize) {
        throw FormatError("A prize of the board is missing");
    }
    auto entry = std::make_shared<MatchPrizeRecord::PrizeEntryRecord>();
    // The shuffle moves only the pointers, so the entry keeps this index wherever it lands on the
    // screen.
    entry->m_prizeBoardIndex = index;
    entry->m_prizeType = static_cast<PrizeType>(prize->prizeType.value());
    entry->m_isClaimed = prize->claimed.value();
    // The server sends a single text as the value: for a card it is read as a GUID, for other
    // kinds as a whole number.
    if (entry->IsCardPrize()) {
        entry->m_prizeCardData = FindPrizeCar(GUID(*prize->value), index);
    } else if (std::optional<int32_t> amount = Parse<int32_t>(*prize->value)) {
        entry->m_prizeValue = *amount;
    } else {
        throw FormatError(fmt::format("'{}' is no amount of a prize", *prize->value));
    }
    return entry;
}

// Takes bytes 0 and 2 from the user and bytes 1 and 3 from the match. User bytes 11 22 33 44 and
// match bytes AA BB CC DD (hex) give DD33BB11. A change here would lay out existing boards
// differently.
int ShuffleSeed(const GUID& user, const GUID& match) {
    uint32_t seed = 0;
    for (size_t byte = 0; byte < sizeof seed; ++byte) {
        seed |= uint32_t{(byte % 2 == 0 ? user : match).ToByteArray()[byte]} << (8 * byte);
    }
    return static_cast<int>(seed);
}

}  // namespace

MatchPrizeRecord::MatchPrizeRecord(const GUID& match, const MatchPrizeData* fallback, const PrizeBoardDto& board)
    : m_prizePicksAwarded(board.prizePicksAwarded.value()),
      m_prizeEntriesShuffleSeed(ShuffleSeed(GUID(*board.userId), match)) {
    for (const std::shared_ptr<PrizeDto>& prize : *board.prizes) {
        // The size before the push is the index of the new entry, so the first one gets 0.
        m_prizeEntries.push_back(ReadEntry(prize, MaxPrizeEntries()));
    }
    // The design data counts only if the server sent no list; a missing number within a sent list
    // becomes 0. With neither source m_starPoints stays without a value, which the star methods
    // below log as an error.
    if (board.starPoints) {
        std::ranges::transform(*board.starPoints, std::back_inserter(m_starPoints.emplace()),
                               [](std::optional<int32_t> points) { return points.value_or(0); });
    } else if (fallback) {
        m_starPoints = fallback->m_starPoints;
    }
    // Needs the full list, since each swap may reach any entry.
    ShufflePrizeEntries();
}

void MatchPrizeRecord::ShufflePrizeEntries() {
    // The generator is shared, so its state is saved before seeding and restored afterwards.
    // Otherwise later draws elsewhere would follow from this board's seed.
    Random::State undisturbed = Random::Save();
    Random::Seed(m_prizeEntriesShuffleSeed);
    // The layout depends on the number of draws and their range as well as on the seed, so
    // changing this loop reorders boards that players already know.
    for (std::shared_ptr<PrizeEntryRecord>& entry : m_prizeEntries) {
        std::swap(entry, m_prizeEntries[static_cast<size_t>(Random::Range(0, MaxPrizeEntries()))]);
    }
    Random::Restore(undisturbed);
}

int MatchPrizeRecord::GetNumPrizesClaimed() const {
    return static_cast<int>(std::ranges::count(m_prizeEntries, true, &PrizeEntryRecord::m_isClaimed));
}

int MatchPrizeRecord::GetNumOutstandingPrizePicks() const {
    // With 3 picks awarded and 1 prize claimed, 2 are left. The limit of 0 covers a board with
    // more claims than picks.
    return std::max(m_prizePicksAwarded - GetNumPrizesClaimed(), 0);
}

std::optional<std::vector<int>> MatchPrizeRecord::StarPoints() const {
    if (!m_starPoints) {
        DebugUtils::LogError(
            this,
            "MatchPrizeRecord:StarPoints - No server star points found, and a the fallback MatchPrizeData is null!");
    }
    return m_starPoints;
}

int MatchPrizeRecord::GetStarAwardForScore(int score) const {
    if (!m_starPoints) {
        DebugUtils::LogError(
            this,
            "MatchPrizeRecord:GetStarAwardForScore - No server star points found, and a null MatchPrizeData fallback!");
        // Without thresholds no score earns a star.
        return 0;
    }
    return StarsForScore(*m_starPoints, score);
}

// Only card prizes have card data, so testing the pointer also leaves out cash and other amounts.
// The cars come in shuffled order.
CardDataList MatchPrizeRecord::UnclaimedCars() const {
    CardDataList cars;
    for (const std::shared_ptr<PrizeEntryRecord>& entry : m_prizeEntries) {
        if (entry->m_prizeCardData && !entry->m_isClaimed) {
            cars.push_back(entry->m_prizeCardData);
        }
    }
    return cars;
}

bool MatchPrizeRecord::HasUnclaimedPrizesOfType(PrizeType type) const {
    return std::ranges::any_of(m_prizeEntries,
                               [type](const auto& entry) { return entry->m_prizeType == type && !entry->m_isClaimed; });
}

bool MatchPrizeRecord::HasUnclaimedCardPrizeForFuseCardTier(int fuseCardTier) const {
    return std::ranges::any_of(UnclaimedCars(), [fuseCardTier](const CardData* car) {
        return car->Tier() == fuseCardTier || car->Tier() == fuseCardTier - 1;
    });
}

bool MatchPrizeRecord::HasUnclaimedCardPrizeForManufacturer(const CardManufacturerData* manufacturer) const {
    return std::ranges::count(UnclaimedCars(), manufacturer, &CardData::Manufacturer) > 0;
}

int MatchPrizeRecord::GetHighestUnclaimedCardPrizeTier() const {
    CardDataList cars = UnclaimedCars();
    // The maximum of an empty range is undefined, so the empty case must be handled first.
    return cars.empty() ? -1 : std::ranges::max(cars, {}, &CardData::Tier)->Tier();
}

// Keeps one car for each maker and replaces it in place when a higher tier turns up; on equal
// tiers the first one found stays. Cars A2, B3, A4 leave A4 and B3.
CardDataList MatchPrizeRecord::GetHighestTierUnclaimedManufacturerCards() const {
    CardDataList best;
    for (const CardData* car : UnclaimedCars()) {
        auto sameMaker = std::ranges::find(best, car->ManufacturerGuid(), &CardData::ManufacturerGuid);
        if (sameMaker == best.end()) {
            best.push_back(car);
        } else if (car->Tier() > (*sameMaker)->Tier()) {
            *sameMaker = car;
        }
    }
    std::ranges::stable_sort(best, [](const CardData* a, const CardData* b) {
        return a->Tier() != b->Tier() ? a->Tier() > b->Tier() : CompareAlphabetically(a->Name(), b->Name()) < 0;
    });
    return best;
}

}  // namespace gridlane
