// The player's own prize board of one match. The prizes lie face down, and each star of a win turns one over.
#pragma once

#include <optional>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/prize_type.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

class CardManufacturerData;
class MatchPrizeData;
struct PrizeBoardDto;

/// One card of the prize board.
class PrizeEntryRecord : public Object {
public:
    int m_prizeBoardIndex = 0;  // its position in the server's list, by which it is claimed
    PrizeType m_prizeType = PrizeType::NULL_;
    const CardData* m_prizeCardData = nullptr;      // only if the prize is a car
    std::shared_ptr<CardRecord> m_prizeCardRecord;  // null until the car is claimed
    int m_prizeValue = 0;                           // the amount, if the prize isn't a car
    bool m_isClaimed = false;
    bool m_isBeingClaimed = false;

    bool IsCardPrize() const { return m_prizeType == PrizeType::Card; }
};

/// Replaced whenever the server sends the board again. In between, claims change its entries.
class MatchPrizeRecord : public Object {
public:
    using PrizeEntryRecord = gridlane::PrizeEntryRecord;
    using Entries = std::vector<std::shared_ptr<PrizeEntryRecord>>;

    /// Throws if a kind, a claimed flag or the number of picks is missing, or an amount isn't a number. `fallback` may
    /// be null.
    MatchPrizeRecord(const GUID& match, const MatchPrizeData* fallback, const PrizeBoardDto& board);

    /// The prizes as they lie on the screen. The order is always the same for one player and match.
    const Entries& PrizeEntries() const { return m_prizeEntries; }
    int MaxPrizeEntries() const { return static_cast<int>(m_prizeEntries.size()); }
    int PrizeEntriesShuffleSeed() const { return m_prizeEntriesShuffleSeed; }

    int GetNumPrizesClaimed() const;
    int GetNumPrizesUnclaimed() const { return MaxPrizeEntries() - GetNumPrizesClaimed(); }
    bool AllPrizesClaimed() const { return GetNumPrizesUnclaimed() == 0; }
    /// Includes the picks that are already used up.
    int PrizePicksAwarded() const { return m_prizePicksAwarded; }
    int GetNumOutstandingPrizePicks() const;
    void SetPicksAvailable(int picks) { m_prizePicksAwarded = picks + GetNumPrizesClaimed(); }

    /// The lead that each star takes, as sent by the server or else as designed. Logs an error when there is neither.
    std::optional<std::vector<int>> StarPoints() const;
    int GetStarAwardForScore(int score) const;

    // Which prizes are still to be won.
    bool HasUnclaimedPrizesOfType(PrizeType type) const;
    /// Whether a car of that tier or of the one below can still be won.
    bool HasUnclaimedCardPrizeForFuseCardTier(int fuseCardTier) const;
    bool HasUnclaimedCardPrizeForManufacturer(const CardManufacturerData* manufacturer) const;
    /// -1 when no car is left.
    int GetHighestUnclaimedCardPrizeTier() const;
    /// The best remaining car of each maker, sorted by tier from high to low, then by name.
    CardDataList GetHighestTierUnclaimedManufacturerCards() const;

    std::shared_ptr<CardRecord> m_recentBossCardPrize;

private:
    void ShufflePrizeEntries();
    CardDataList UnclaimedCars() const;

    std::optional<std::vector<int>> m_starPoints;
    Entries m_prizeEntries;
    int m_prizePicksAwarded = 0;
    int m_prizeEntriesShuffleSeed = 0;
};

}  // namespace gridlane
