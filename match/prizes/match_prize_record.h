// The player's own prize board of one match: prizes face down, of which each star of a win turns one.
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

/// One card of a board.
class PrizeEntryRecord : public Object {
public:
    int m_prizeBoardIndex = 0;  // its place in the server's list, by which it is claimed
    PrizeType m_prizeType = PrizeType::NULL_;
    const CardData* m_prizeCardData = nullptr;      // of a card
    std::shared_ptr<CardRecord> m_prizeCardRecord;  // once that is claimed
    int m_prizeValue = 0;                           // of anything else
    bool m_isClaimed = false;
    bool m_isBeingClaimed = false;

    bool IsCardPrize() const { return m_prizeType == PrizeType::Card; }
};

/// Made anew whenever the server sends the board; in between, claims change its entries.
class MatchPrizeRecord : public Object {
public:
    using PrizeEntryRecord = gridlane::PrizeEntryRecord;
    using Entries = std::vector<std::shared_ptr<PrizeEntryRecord>>;

    /// Throws for a board that lacks a kind, a claimed flag or its picks, or has an amount that is no number. The
    /// fallback may be null.
    MatchPrizeRecord(const GUID& match, const MatchPrizeData* fallback, const PrizeBoardDto& board);

    /// As they lie on the screen: always the same for one player and match.
    const Entries& PrizeEntries() const { return m_prizeEntries; }
    int MaxPrizeEntries() const { return static_cast<int>(m_prizeEntries.size()); }
    int PrizeEntriesShuffleSeed() const { return m_prizeEntriesShuffleSeed; }

    int GetNumPrizesClaimed() const;
    int GetNumPrizesUnclaimed() const { return MaxPrizeEntries() - GetNumPrizesClaimed(); }
    bool AllPrizesClaimed() const { return GetNumPrizesUnclaimed() == 0; }
    /// Those that are used up too.
    int PrizePicksAwarded() const { return m_prizePicksAwarded; }
    int GetNumOutstandingPrizePicks() const;
    void SetPicksAvailable(int picks) { m_prizePicksAwarded = picks + GetNumPrizesClaimed(); }

    /// The lead that each star takes: the server's, else the designers'. Without either an error is logged.
    std::optional<std::vector<int>> StarPoints() const;
    int GetStarAwardForScore(int score) const;

    // What is still to be won.
    bool HasUnclaimedPrizesOfType(PrizeType type) const;
    /// A car of that tier or of the one below.
    bool HasUnclaimedCardPrizeForFuseCardTier(int fuseCardTier) const;
    bool HasUnclaimedCardPrizeForManufacturer(const CardManufacturerData* manufacturer) const;
    /// -1 without a car.
    int GetHighestUnclaimedCardPrizeTier() const;
    /// The best car of each maker, by tier from high to low, then by name.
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
