/*
 * Builds cards from the server's records, keeps them in step with later answers, and writes them
 * back as the data for the deck's hash. The constructors lead to one private constructor that sets
 * the car and the starting values, and those that take a record then run an update over it.
 * Untyped answers are first turned into typed records, so both forms share one path. An update
 * settles the car first, because service time, tyres, tags and the legacy tier are read against
 * it, and upgrades come before the sale value.
 */
#include "cards/card_record.h"

#include <algorithm>

#include "cards/card_list.h"
#include "cards/tables/card_tags_list.h"
#include "contracts/game/game.h"
#include "engine/program/clock.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/compare.h"
#include "network/corvex_json_util.h"
#include "network/formatters/record_formatter.h"
#include "network/records/card_records.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(CardRecord)

namespace {

// Throws instead of returning null, so a card always has a car. A missing table ends in the same
// exception as an unknown identifier.
const CardData& FindCar(const OptionalText& cardId) {
    auto* cars = DesignTable<CardList>();
    const CardData* car = cars ? cars->GetEntryByGuid(GUID(*cardId)) : nullptr;
    if (!car) {
        throw std::invalid_argument("There is no car " + *cardId);
    }
    return *car;
}

/// Both forms of a record have the same fields, except for the blueprint. But the untyped form may write a flag as a
/// number, a whole number with a fraction, and a missing legacy tier as null.
Json WithExactTypes(Json record) {
    // The record was taken by value, so the caller's own stays as the server wrote it. FromUntyped
    // still reads the blueprint from that one.
    for (auto& [key, value] : record.items()) {
        if ((key == "locked" || key == "isRetuningDone") && !value.is_boolean()) {
            // The text "TRUE" and the number 1 give true, while the text "1", the number 0 and
            // null give false.
            value = value.is_string() ? EqualsIgnoreCase(value.get<std::string>(), "true")
                                      : value.is_number() && value != 0;
        } else if (value.is_number_float() || (key == "legacyTier" && value.is_null())) {
            // The fallback of -1 equals kNoLegacyTier, so a card for which it is used has the tier
            // of its car.
            value = CorvexJsonUtil::GetInt(record, key.c_str(), -1);
        }
    }
    return record;
}

// Goes through text so that the typed reader does the parsing. It never returns null, so callers
// dereference the result at once.
std::shared_ptr<CardRecordDto> FromUntyped(const Json& record) {
    auto typed = ReadRecord<CardRecordDto>(JsonText(WithExactTypes(record)));
    if (!typed) {
        throw FormatError("An empty card record");
    }
    typed->blueprint = CorvexJsonUtil::GetString(record, "blueprintId");
    return typed;
}

/// The game's clock, which a stock card needn't ask.
std::optional<DateTime> TimeFor(bool isStockCard) {
    return isStockCard || !Game::IsPlaying() ? std::nullopt : std::optional(Game::ServerTime());
}

DateTime ReadTime(const OptionalText& text) {
    return TimeUtils::ParseJavaScriptISODateTimeString(*text);
}

}  // namespace

// The card keeps a pointer to the car and doesn't own it, so the car must outlive the card.
CardRecord::CardRecord(const GUID& guid, const gridlane::CardData& car, bool isStockCard,
                       std::optional<gridlane::DateTime> now)
    : m_guid(guid), m_cardData(&car), m_isStockCard(isStockCard), m_lastRetunedAtDateTime(TimeUtils::INVALID_DATETIME) {
    SetCardData(now);
}

// Stock cards share the invalid GUID, so they can't be told apart by it.
CardRecord::CardRecord(const gridlane::CardData& car, bool isStockCard)
    : CardRecord(isStockCard ? GUID::Invalid : GUID::Generate(), car, isStockCard, TimeFor(isStockCard)) {}

CardRecord::CardRecord(const CardRecordDto& record) : CardRecord(record, Game::ServerTime()) {}

CardRecord::CardRecord(const CardRecordDto& record, gridlane::DateTime now)
    : CardRecord(GUID(*record.cardRecordId), FindCar(record.cardId), false, now) {
    // Set before the update, which would otherwise take the empty identifier for a change of car
    // and look the car up again.
    m_cardId = *record.cardId;
    UpdateWithServerState(record, now);
}

// The typed record is a temporary that lives until the delegated constructor has finished, so the
// reference to it stays valid there.
CardRecord::CardRecord(const Json& record) : CardRecord(*FromUntyped(record)) {}

CardRecord::CardRecord(const StrippedCardRecordDto& record)
    : CardRecord(GUID(*record.cardRecordId), FindCar(record.cardId), false, TimeFor(false)) {
    m_cardId = *record.cardId;
    m_isRetuneDone = true;  // it is an opponent's, and nobody's to retune
    UpdateWithServerState(record);
}

void CardRecord::SetCardData(std::optional<gridlane::DateTime> now) {
    // Without a time this falls back to the device's clock, while the value and the races stay at
    // 0. EligableForPicking then refuses the card.
    m_dateTime = now.value_or(Clock::UtcNow());
    if (now) {
        m_serviceCompletesAtDateTime = m_fuseCompletesAtDateTime = *now;
        m_saleValue = BaseSaleValue();
        m_serviceInterval = m_cardData->ServiceInterval();
    }
    m_tyreType = m_cardData->TyreType();
    m_tags = ParseCarTags();
}

// Unreadable tags are logged and count as no tags, so the card can still be made.
int64_t CardRecord::ParseCarTags() const {
    std::optional<int64_t> tags = ParseTagBits(m_cardData->Tags());
    if (!tags) {
        DebugUtils::LogError(this, fmt::format("Invalid tag bitset! - {} in CardRecord for car '{}'",
                                               m_cardData->Tags(), m_cardData->Name()));
    }
    return tags.value_or(0);
}

template <class Record>
void CardRecord::SetUpgradeLevels(const Record& record) {
    // The server counts stages from 1 and the card from 0, so major 2 becomes index 1. A missing
    // or zero major also ends as index 0, because it is raised to 1 first. A part without levels
    // in the record goes back to its start.
    auto level = [](std::optional<int32_t> major, std::optional<int32_t> minor) {
        return UpgradeData{std::clamp(major.value_or(1), 1, UpgradeData::kMaxStages) - 1,
                           std::clamp(minor.value_or(0), 0, UpgradeData::kMaxNumSubStages)};
    };
    // The order must match the values of CardUpgradeType, because Part uses them as indexes.
    m_upgrades = {level(record.engineMajor, record.engineMinor), level(record.weightMajor, record.weightMinor),
                  level(record.chassisMajor, record.chassisMinor), level(record.gearingMajor, record.gearingMinor)};
    ApplyUpgradesPostLoad();
}

void CardRecord::UpdateWithServerState(const StrippedCardRecordDto& record) {
    SetUpgradeLevels(record);
}

void CardRecord::UpdateWithServerState(const Json& record) {
    // The typed update writes both dates whenever the record has a state, even if the answer left
    // them out, so the old ones are kept here and put back afterwards.
    gridlane::DateTime added = m_dateTimeAdded;
    gridlane::DateTime retuned = m_lastRetunedAtDateTime;
    UpdateWithServerState(*FromUntyped(record));
    // Untyped answers leave out the fields that haven't changed.
    if (!record.contains("dateTimeAdded")) {
        m_dateTimeAdded = added;
    }
    if (!record.contains("lastRetunedAt")) {
        m_lastRetunedAtDateTime = retuned;
    }
}

void CardRecord::UpdateWithServerState(const CardRecordDto& record) {
    UpdateWithServerState(record, Game::ServerTime());
}

void CardRecord::UpdateWithServerState(const CardRecordDto& record, gridlane::DateTime now) {
    if (!record.cardId->empty() && *record.cardId != m_cardId) {  // a stock car has been tuned into another car
        // FindCar may throw, and does so before anything on the card has changed.
        m_cardData = &FindCar(record.cardId);
        m_cardId = *record.cardId;
        m_tyreType = m_cardData->TyreType();
        m_tags = ParseCarTags();
    }
    // A record without a state leaves timers, results, lock and sale value alone.
    if (!record.state) {
        m_serverState = CardServerState::kNone;
        SetUpgradeLevels(record);
        return;
    }
    m_serverState = static_cast<CardServerState>(*record.state);
    // m_dateTime changes its meaning with the state: it is the end of the hold for a held card,
    // and the last change of state for others. CreateCardRecordHashDto undoes this swap.
    if (m_serverState == CardServerState::kHeld) {
        m_dateTime = ReadTime(record.holdExpiresAt);
        m_dateStateChanged = ReadTime(record.dateStateChanged);
    } else {
        m_dateTime = ReadTime(record.dateStateChanged);
    }
    SetServiceState(record, m_cardData->TierData(), now);
    SetFuseState(record, now);
    // Missing counts become 0, whereas a missing lock or retuning flag keeps its present value.
    m_challengesWon = record.cardWins.value_or(0);
    m_challengesDrawn = record.cardDraws.value_or(0);
    m_challengesLost = record.cardLosses.value_or(0);
    m_isLocked = record.locked.value_or(m_isLocked);
    m_lastRetunedAtDateTime = ReadTime(record.lastRetunedAt);
    m_isRetuneDone = record.isRetuningDone.value_or(m_isRetuneDone);
    m_dateTimeAdded = ReadTime(record.dateTimeAdded);
    if (record.legacyTier) {
        // A tier equal to the car's own is stored as none. For a car of tier 5, a legacy tier of 5
        // becomes -1, and 4 stays 4 and sets the card's prices.
        m_legacyTier = *record.legacyTier == m_cardData->Tier() ? kNoLegacyTier : *record.legacyTier;
    }
    SetUpgradeLevels(record);
    // Must follow the legacy tier and the upgrades, since the value depends on both.
    RecalculateSaleValuePostUpgrade();
    SetTuneState(record);
}

void CardRecord::SetServiceState(const CardRecordDto& record, const CardTierData& tier, gridlane::DateTime now) {
    // The server's number is kept apart, because m_serviceInterval changes as races come back and
    // the hash needs the number that was sent.
    m_serviceInterval = m_racesTilServiceServer = record.racesTilService.value_or(0);
    m_serviceTimeSet = record.serviceCompletesAt.has_value();
    if (m_serviceTimeSet) {
        // The server sends the time at which the wait began.
        m_serviceCompletesAtDateTime = ReadTime(record.serviceCompletesAt) + TimeSpan::FromSeconds(tier.ServiceTime());
        // The text is kept unchanged for the hash, because the time above has the service time
        // added. A wait that began at 12:00 with 600 seconds is stored as ending at 12:10.
        m_serviceTimeServer = *record.serviceCompletesAt;
        RegenerateRaces(tier, now);
    }
}

void CardRecord::SetFuseState(const CardRecordDto& record, gridlane::DateTime now) {
    m_fuseCompleteTimeSet = !record.fuseCompletesAt->empty();
    if (!m_fuseCompleteTimeSet) {
        m_fuseUpgradePartInternal.reset();
        // Only a placeholder; m_fuseRequested tells whether a fuse is running.
        m_fuseUpgradePart = CardUpgradeType::Engine;
        m_fuseCompletesAtDateTime = now;
        m_fuseRequested = false;
        return;
    }
    m_fuseUpgradePartInternal = record.fusing;
    m_fuseUpgradePart =
        static_cast<CardUpgradeType>(TypeOf<CardUpgradeType>().ValueOfAnyCase(*record.fusing).value_or(0));
    m_fuseCompletesAtDateTime = ReadTime(record.fuseCompletesAt);
    // A fuse whose end has passed no longer keeps the card from being picked, but its time and
    // part still go into the hash.
    m_fuseRequested = m_fuseCompletesAtDateTime > now;
}

void CardRecord::SetTuneState(const CardRecordDto& record) {
    if (m_cardData->Licence() == LicenceType::Single || record.blueprint->empty()) {
        return;
    }
    auto state = static_cast<CompletedCardState>(record.tuneState.value_or(0));
    // Data that exists already takes only the new state and time; the blueprint is passed just
    // when the data is first made.
    if (m_dualLicenceCardData) {
        m_dualLicenceCardData->UpdateData(state, ReadTime(record.availableAt));
    } else {
        m_dualLicenceCardData.emplace(GUID(*record.blueprint), state, ReadTime(record.availableAt));
    }
}

// Takes the GUID too, so both cards then have the same one. The fields kept as the server sent
// them, m_cardId and the dates of adding and retuning stay the target's own, so don't compute a
// deck's hash from a copy.
void CardRecord::Copy(const CardRecord& other) {
    m_guid = other.m_guid;
    m_cardData = other.m_cardData;
    m_dateTime = other.m_dateTime;
    m_serverState = other.m_serverState;
    m_saleValue = other.m_saleValue;
    m_serviceInterval = other.m_serviceInterval;
    m_serviceCompletesAtDateTime = other.m_serviceCompletesAtDateTime;
    m_upgrades = other.m_upgrades;
    m_upgradeSlotsUsed = other.m_upgradeSlotsUsed;
    m_engineUpgradeFraction = other.m_engineUpgradeFraction;
    m_weightUpgradeFraction = other.m_weightUpgradeFraction;
    m_chassisUpgradeFraction = other.m_chassisUpgradeFraction;
    m_gearingUpgradeFraction = other.m_gearingUpgradeFraction;
    // These figures fit the copy because the car and the upgrades are taken over with them.
    m_displayStats = other.m_displayStats;
    m_fuseRequested = other.m_fuseRequested;
    m_fuseUpgradePart = other.m_fuseUpgradePart;
    m_fuseCompletesAtDateTime = other.m_fuseCompletesAtDateTime;
    m_tyreType = other.m_tyreType;
    m_challengesWon = other.m_challengesWon;
    m_challengesLost = other.m_challengesLost;
    m_challengesDrawn = other.m_challengesDrawn;
    m_isLocked = other.m_isLocked;
    m_tags = other.m_tags;
    m_sourceID = other.m_sourceID;
    m_legacyTier = other.IsCorrected() ? other.m_legacyTier : kNoLegacyTier;
}

std::shared_ptr<CardRecordDeckHashDto> CardRecord::CreateCardRecordHashDto() const {
    auto hash = std::make_shared<CardRecordDeckHashDto>();
    auto timeText = &TimeUtils::BuildJavaScriptTimeString;
    auto setLevel = [this](CardUpgradeType part, std::optional<int32_t>& major, std::optional<int32_t>& minor) {
        UpgradeData upgrade = GetUpgradeData(part);
        // Turns the index back into the server's count, so index 2 is sent as major 3.
        major = upgrade.m_stageIndex + 1;
        minor = upgrade.m_subStageIndex;
    };
    bool isHeld = m_serverState == CardServerState::kHeld;

    hash->cardRecordId = m_guid.ToString();
    hash->cardId = m_cardId;
    hash->locked = m_isLocked;
    setLevel(CardUpgradeType::Engine, hash->engineMajor, hash->engineMinor);
    setLevel(CardUpgradeType::Weight, hash->weightMajor, hash->weightMinor);
    setLevel(CardUpgradeType::Chassis, hash->chassisMajor, hash->chassisMinor);
    setLevel(CardUpgradeType::Gearing, hash->gearingMajor, hash->gearingMinor);
    hash->state = static_cast<int32_t>(m_serverState);
    hash->dateStateChanged = timeText(isHeld ? m_dateStateChanged : m_dateTime);
    hash->racesTilService = m_racesTilServiceServer;
    if (m_serviceTimeSet) {
        hash->serviceCompletesAt = m_serviceTimeServer;
    }
    // A card that isn't held gets a time one day after its last change of state.
    hash->holdExpiresAt = timeText(isHeld ? m_dateTime : m_dateTime + TimeSpan::FromDays(1));
    if (m_fuseCompleteTimeSet) {
        hash->fuseCompletesAt = timeText(m_fuseCompletesAtDateTime);
    }
    if (m_fuseUpgradePartInternal) {
        hash->fusing = *m_fuseUpgradePartInternal;
    }
    hash->cardWins = m_challengesWon;
    hash->cardLosses = m_challengesLost;
    hash->cardDraws = m_challengesDrawn;
    hash->isRetuningDone = m_isRetuneDone;
    hash->dateTimeAdded = timeText(m_dateTimeAdded);
    hash->legacyTier = m_legacyTier;
    if (FeatureSetManager::DualLicenceCards()) {
        // With the feature on, a card without tuning data still sends 0, and the blueprint and
        // time stay unset.
        hash->tuneState = 0;
        if (m_dualLicenceCardData) {
            hash->tuneState = static_cast<int32_t>(m_dualLicenceCardData->TuneState());
            hash->blueprintComponentId = m_dualLicenceCardData->BlueprintComponentId().ToString();
            hash->tuneCompletesAt = timeText(m_dualLicenceCardData->AvailableAtTime());
        }
    }
    return hash;
}

float CardRecord::ChallengesWinRatio() const {
    int played = ChallengesPlayed();
    // Draws count as played: 3 won, 1 lost and 1 drawn give 0.6. A card that never raced gives 0
    // and avoids a division by zero.
    return played < 1 ? 0 : static_cast<float>(m_challengesWon) / static_cast<float>(played);
}

bool CardRecord::EligableForPicking() const {
    // The comparison of times keeps a held card out until its hold ends, without waiting for a new
    // answer from the server.
    return !m_fuseRequested && m_serviceInterval != 0 && m_dateTime <= Game::ServerTime();
}

}  // namespace gridlane
