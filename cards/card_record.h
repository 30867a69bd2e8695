// One card: a car that somebody owns, with everything that belongs to this one card.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "cards/card_data.h"
#include "cards/dual_licence_card_data.h"
#include "cards/upgrade_data.h"
#include "contracts/player/currency_amount.h"
#include "engine/core/date_time.h"
#include "engine/core/json_fwd.h"

namespace gridlane {

class CardTierList;
class IServerDateTimeService;
struct CardRecordDeckHashDto;
struct CardRecordDto;
struct StrippedCardRecordDto;

/// The figures that are written on a card. Its upgrades are included.
struct CardDisplayStats {
    float m_display0to60 = 0;           // seconds
    float m_display0toAccelPoint2 = 0;  // seconds
    float m_displayAccelPoint2 = 0;     // mph
    float m_displayTopSpeed = 0;        // mph
};

/// How the next upgrade would change the card's figures.
struct CardUpgradeDelta {
    float topSpeed = 0;  // mph
    float zeroTo60 = 0;  // seconds
    float handling = 0;
    float mass = 0;  // kg
};

/// Cards are the player's own, opponents' cards, prizes, and stock cards, which stand for a car without upgrades in
/// previews and lists. A card is shared, updated in place and compared by identity; only Copy duplicates one. Between
/// two answers of the server only its timers change it.
///
/// A server's record names its car by the identifier. The constructor throws if the game has no such car, so check that
/// first, or use CardDataUtils::CreateCardRecordFromServer, which does.
class CardRecord : public Object {
    DESCRIBE(CardRecord, Object)
public:
    using UpgradeDatas = std::array<std::optional<UpgradeData>, kNumCardUpgradeTypes>;

    static constexpr int kMaxUpgradeSlots = 24;

    // How strongly upgrades work, both in the figures shown and in the race simulation. The first three are settings.
    static inline float m_engineTopSpeedMultiplier = 1;
    static inline float m_engineZeroTo60Multiplier = 1;
    static inline float m_weightGripContribution = 0.1f;
    static constexpr float k_prototypeEngineTopSpeedContribution = 0.5f;
    static constexpr float k_prototypeEngineTractionContribution = 0.5f;
    static constexpr float k_prototypeEngineBoostContribution = 3;
    static constexpr float k_prototypeGearingTopSpeedContribution = 0;
    static constexpr float k_prototypeGearingTractionContribution = 0;

    explicit CardRecord(const gridlane::CardData& car, bool isStockCard = false);
    explicit CardRecord(const CardRecordDto& record);
    /// For the server, which has its own clock. Races that have been regained by `now` are included.
    CardRecord(const CardRecordDto& record, gridlane::DateTime now);
    /// Reads an answer of the server that comes as untyped data.
    explicit CardRecord(const Json& record);
    /// Makes an opponent's card.
    explicit CardRecord(const StrippedCardRecordDto& record);
    CardRecord(const CardRecord&) = delete;
    CardRecord& operator=(const CardRecord&) = delete;

    /// Takes over newer data of the same card. Records without a state only bring upgrades.
    void UpdateWithServerState(const CardRecordDto& record);
    void UpdateWithServerState(const Json& record);
    void UpdateWithServerState(const StrippedCardRecordDto& record);
    /// Takes over the car, state, upgrades and timers of another card. For working copies.
    void Copy(const CardRecord& other);
    /// The data from which the deck's hash is computed. Any thread may call it while nobody updates the card.
    std::shared_ptr<CardRecordDeckHashDto> CreateCardRecordHashDto() const;

    const GUID& Guid() const { return m_guid; }
    const gridlane::CardData& CardData() const { return *m_cardData; }
    /// For a held card, the time when the hold ends. For any other, when its state last changed.
    gridlane::DateTime DateTime() const { return m_dateTime; }
    /// Only for a held card: when its state last changed.
    gridlane::DateTime DateStateChanged() const { return m_dateStateChanged; }
    gridlane::DateTime DateTimeAdded() const { return m_dateTimeAdded; }
    CardServerState ServerState() const { return m_serverState; }
    bool IsLocked() const { return m_isLocked; }
    bool IsStockCard() const { return m_isStockCard; }
    bool IsOpponentPreviewCard() const { return m_isOpponentPreviewCard; }
    void SetAsOpponentPreviewCard(bool isPreview) { m_isOpponentPreviewCard = isPreview; }
    int64_t Tags() const { return m_tags; }
    const std::string& TyreType() const { return m_tyreType; }
    void SetTyreType(std::string tyreType);
    /// Names what awarded the card, for analytics.
    const std::string& SourceID() const { return m_sourceID; }
    void SetSourceID(std::string sourceId) { m_sourceID = std::move(sourceId); }

    /// The cash that a sale brings: the card's own value and part of what its upgrades cost.
    int SaleValue() const { return m_saleValue; }
    /// The tier whose prices apply to the card's sale and fuses. It is the car's own, unless the car has changed its
    /// tier since the player got the card.
    int EconomicTier() const { return m_legacyTier == kNoLegacyTier ? m_cardData->Tier() : m_legacyTier; }
    bool IsCorrected() const { return m_legacyTier != kNoLegacyTier && m_legacyTier != m_cardData->Tier(); }

    int ChallengesWon() const { return m_challengesWon; }
    int ChallengesLost() const { return m_challengesLost; }
    int ChallengesDrawn() const { return m_challengesDrawn; }
    int ChallengesPlayed() const { return m_challengesWon + m_challengesLost + m_challengesDrawn; }
    float ChallengesWinRatio() const;

    /// Whether the card can race now.
    bool EligableForPicking() const;

    // The car's figures with the upgrades.
    const CardDisplayStats& DisplayStats() const;
    /// Whether these figures are computed yet; see CardUpgradeResolver::CalculateAhead.
    bool HasDisplayStats() const { return m_displayStats.has_value(); }
    float ZeroTo60Time() const { return DisplayStats().m_display0to60; }
    float AccelPoint2Time() const { return DisplayStats().m_display0toAccelPoint2; }
    float AccelPoint2Speed() const { return DisplayStats().m_displayAccelPoint2; }
    float TopSpeed() const { return DisplayStats().m_displayTopSpeed; }
    float TopSpeedMPS() const { return TopSpeed() * kMilesPerHour; }
    float Handling() const { return HandlingWith(m_weightUpgradeFraction, m_chassisUpgradeFraction); }
    float Mass() const { return m_cardData->Mass() * (1 + m_weightUpgradeFraction); }
    float HorsepowerDisplay() const { return m_cardData->Horsepower() * (1 + m_engineUpgradeFraction); }
    float Torque() const { return m_cardData->Torque() * (1 + m_engineUpgradeFraction); }

    // What upgrades don't change, and so is read from the car.
    DriveType DriveTractionType() const { return m_cardData->DriveTractionType(); }
    float SixtyTo0Distance() const { return m_cardData->SixtyTo0Distance(); }
    float SixtyTo0Time() const { return m_cardData->SixtyTo0Time(); }
    float BrakingDecelerationRate() const { return m_cardData->BrakingDecelerationRate(); }
    float Agility() const { return m_cardData->Agility(); }
    float Width() const { return m_cardData->Width(); }
    float Height() const { return m_cardData->Height(); }
    float Cd() const { return m_cardData->Cd(); }
    bool TractionControl() const { return m_cardData->TractionControl(); }
    bool ABS() const { return m_cardData->ABS(); }
    EnginePositionType EnginePosition() const { return m_cardData->EnginePosition(); }
    BodyStyleType PrimaryBody() const { return m_cardData->PrimaryBody(); }
    BodyStyleType SecondaryBody() const { return m_cardData->SecondaryBody(); }
    bool IsOpenTopBody() const { return m_cardData->IsOpenTopBody(); }
    FuelType Fuel() const { return m_cardData->Fuel(); }
    int Seats() const { return m_cardData->Seats(); }
    float DragMultiplier() const { return m_cardData->DragMultiplier(); }
    float Horsepower() const { return m_cardData->Horsepower(); }
    GroundClearanceType GroundClearance() const { return m_cardData->GroundClearance(); }
    float RideHeight() const { return m_cardData->RideHeight(); }
    bool IsSpeedLimited() const { return m_cardData->SpeedLimiter() > 0; }
    float SpeedLimiter() const { return m_cardData->SpeedLimiter(); }
    float HillAbility() const { return m_cardData->HillAbility(); }
    std::string Description() const { return m_cardData->Description(); }
    float GetPerformanceFingerprintModifier(DrivingState state, SurfaceType surface) const {
        return m_cardData->GetPerformanceFingerprintModifier(state, surface);
    }

    // Upgrades (card_record_upgrades.cpp).
    /// A part that was never upgraded is at its start.
    UpgradeData GetUpgradeData(CardUpgradeType part) const { return Part(part).value_or(UpgradeData()); }
    const UpgradeDatas& Upgrades() const { return m_upgrades; }
    /// The sum of the levels of all parts.
    int UpgradeSlotsUsed() const { return m_upgradeSlotsUsed; }
    float EngineUpgradeFraction() const { return m_engineUpgradeFraction; }
    float WeightUpgradeFraction() const { return m_weightUpgradeFraction; }
    float ChassisUpgradePercent() const { return m_chassisUpgradeFraction; }  // a fraction, in spite of its name
    float GearingUpgradeFraction() const { return m_gearingUpgradeFraction; }
    bool IsUpgraded() const { return m_upgradeSlotsUsed > 0; }
    bool IsFullyUpgraded() const { return m_upgradeSlotsUsed >= kMaxUpgradeSlots; }
    bool CanBeUpgraded() const;
    bool CanUpgrade(CardUpgradeType part, int maxSlots = kMaxUpgradeSlots) const;
    bool IsNextUpgradeCardFusion(CardUpgradeType part) const;
    int GetNextUpgradeCost(CardUpgradeType part) const;
    /// Makes one upgrade step or fuse without asking the server.
    void PerformUpgrade(CardUpgradeType part);
    void ApplyUpgradesForBatchResolve(const UpgradeDatas& upgrades);
    void RecalculateSaleValuePostUpgrade();
    /// What the next upgrade would change, starting from the part's own level or from `from`. All zero at the end of a
    /// stage.
    CardUpgradeDelta CalculatePotentialUpgradeDelta(CardUpgradeType part,
                                                    const std::optional<UpgradeData>& from = std::nullopt) const;
    /// "2.1, 1.0, 3.3": engine, weight and chassis.
    std::string AllStatsAnalyticDisplayString() const;

    // A fuse lifts one part to its next stage (card_record_timers.cpp).
    static constexpr float kFullSkipCostThreshold = 0.75f;
    static constexpr int kSkipCostRoundBase = 10;
    bool FuseRequested() const { return m_fuseRequested; }
    CardUpgradeType FuseUpgradePart() const { return m_fuseUpgradePart; }
    gridlane::DateTime FuseCompletesAtDateTime() const { return m_fuseCompletesAtDateTime; }
    bool IsFusing() const;
    bool CanBeFused() const;
    int CurrentFuseLevelSum() const;
    bool FuseCompleted() const;
    void CompleteFuse();
    CurrencyAmount GetFuseSkipCostData(gridlane::DateTime now) const;
    /// The gold that ends the running fuse at once. It is the full price while at least three quarters of the time are
    /// left, and then falls in proportion to the time.
    int GetCurrentFuseSkipCost(gridlane::DateTime now) const;

    // Service: each race uses up one of the card's races, and they come back with time.
    int ServiceInterval() const { return m_serviceInterval; }  // races left
    void SetServiceInterval(int racesLeft) { m_serviceInterval = racesLeft; }
    /// When the card regains its next race.
    gridlane::DateTime ServiceCompletesAtDateTime() const { return m_serviceCompletesAtDateTime; }
    void SetServiceCompletesAtDateTime(gridlane::DateTime time) { m_serviceCompletesAtDateTime = time; }
    bool IsServiceTimeSet() const { return m_serviceTimeSet; }
    bool RequiresService() const { return m_serviceInterval == 0; }
    bool IsServicing() const { return m_serviceInterval == 0; }
    int ServiceCashCost() const { return m_cardData->ServiceCashCost(); }
    int ServiceGoldCost() const { return m_cardData->ServiceGoldCost(); }
    CurrencyAmount GetServiceCostData() const;
    void CompleteService();
    /// Gives back races that are due. Returns whether the card still misses any, and so must be ticked again.
    bool UpdateTick(const CardTierList& tiers, const IServerDateTimeService& clock);

    // Each card can be retuned once, which distributes its upgrades anew.
    bool CanBeRetuned() const;
    gridlane::DateTime LastRetunedAtDateTime() const { return m_lastRetunedAtDateTime; }

    /// Null unless the card is being tuned into another car.
    const DualLicenceCardData* DualLicenceCardTuneData() const {
        return m_dualLicenceCardData ? &*m_dualLicenceCardData : nullptr;
    }
    bool IsDualLicenceCardTuning() const { return m_dualLicenceCardData && m_dualLicenceCardData->IsTuning(); }

private:
    static constexpr int kNoLegacyTier = -1;

    /// Without the time, the card has no value and no races.
    CardRecord(const GUID& guid, const gridlane::CardData& car, bool isStockCard,
               std::optional<gridlane::DateTime> now);
    void SetCardData(std::optional<gridlane::DateTime> now);
    int64_t ParseCarTags() const;
    void UpdateWithServerState(const CardRecordDto& record, gridlane::DateTime now);
    void SetServiceState(const CardRecordDto& record, const CardTierData& tier, gridlane::DateTime now);
    void SetFuseState(const CardRecordDto& record, gridlane::DateTime now);
    void SetTuneState(const CardRecordDto& record);
    template <class Record>
    void SetUpgradeLevels(const Record& record);

    const std::optional<UpgradeData>& Part(CardUpgradeType part) const {
        return m_upgrades.at(static_cast<size_t>(part));
    }
    float UpgradeFraction(CardUpgradeType part, int lookupIndex) const;
    void ApplyUpgradesPostLoad();
    CardDisplayStats CalculateUpgradedDisplayStats(float engine, float weight, float gearing) const;
    float HandlingWith(float weight, float chassis) const;
    int BaseSaleValue() const;
    int UpgradeSaleValue() const;
    /// Gives back the races that the card has regained since the last one came back.
    void RegenerateRaces(const CardTierData& tier, gridlane::DateTime now);

    GUID m_guid;
    const gridlane::CardData* m_cardData;
    std::string m_cardId;  // the identifier as the server wrote it
    gridlane::DateTime m_dateTime;
    gridlane::DateTime m_dateStateChanged;
    gridlane::DateTime m_dateTimeAdded;
    CardServerState m_serverState = CardServerState::kNone;
    bool m_isLocked = false;
    bool m_isStockCard = false;
    bool m_isOpponentPreviewCard = false;
    int64_t m_tags = 0;
    std::string m_tyreType;
    std::string m_sourceID;
    int m_saleValue = 0;
    int m_legacyTier = kNoLegacyTier;
    int m_challengesWon = 0;
    int m_challengesLost = 0;
    int m_challengesDrawn = 0;

    UpgradeDatas m_upgrades;
    int m_upgradeSlotsUsed = 0;
    float m_engineUpgradeFraction = 0;
    float m_weightUpgradeFraction = 0;  // negative, because an upgrade makes the car lighter
    float m_chassisUpgradeFraction = 0;
    float m_gearingUpgradeFraction = 0;
    // These are computed when they are first asked for, because a garage has thousands of cards and shows only a few.
    mutable std::optional<CardDisplayStats> m_displayStats;

    bool m_fuseRequested = false;
    CardUpgradeType m_fuseUpgradePart = CardUpgradeType::Engine;
    gridlane::DateTime m_fuseCompletesAtDateTime;
    int m_serviceInterval = 0;
    gridlane::DateTime m_serviceCompletesAtDateTime;
    bool m_serviceTimeSet = false;
    bool m_isRetuneDone = false;
    gridlane::DateTime m_lastRetunedAtDateTime;
    std::optional<DualLicenceCardData> m_dualLicenceCardData;

    // These are as the server last sent them. The hash of the deck is computed from them.
    int m_racesTilServiceServer = 0;
    std::string m_serviceTimeServer;
    bool m_fuseCompleteTimeSet = false;
    std::optional<std::string> m_fuseUpgradePartInternal;
};

}  // namespace gridlane
