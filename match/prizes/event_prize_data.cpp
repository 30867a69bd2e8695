/*
 * Builds one prize from any of three kinds of record and turns it back into text. The constructors
 * pick the kind first, since SetValue needs it to choose between reading an amount and reading a
 * GUID. Prizes and rewards share that path but bring their own reader for amounts.
 */
#include "match/prizes/event_prize_data.h"

#include <charconv>

#include "foundation/log/debug_utils.h"
#include "foundation/text/parse.h"
#include "network/records/battle_pass_records.h"
#include "network/records/prize_records.h"

namespace gridlane {

namespace {

/// Reads digits with commas between the thousands. Anything else is an error.
int ReadPrizeAmount(const std::string& text) {
    // Commas are dropped wherever they stand, so "1,500" gives 1500.
    std::string digits = text;
    std::erase(digits, ',');
    int amount = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), amount);
    // from_chars accepts a minus sign and stops quietly at the first foreign character, so both
    // need their own test: "12x" fails because the end isn't reached. Too large a number sets the
    // error.
    if (digits.empty() || digits[0] == '-' || error != std::errc() || end != digits.data() + digits.size()) {
        throw FormatError("'" + text + "' is no amount of a prize");
    }
    return amount;
}

// Commas aren't removed here and the sign isn't tested; Parse alone decides what passes.
int ReadRewardAmount(const std::string& text) {
    std::optional<int32_t> amount = Parse<int32_t>(text);
    if (!amount) {
        throw FormatError("'" + text + "' is no amount of a reward");
    }
    return *amount;
}

}  // namespace

EventPrizeData::EventPrizeData(const PrizeDto& prize) {
    // The two pairs of fields must not be mixed: if prizeType is there, the value comes from
    // prizeValue, otherwise type goes with value.
    m_type = static_cast<PrizeType>(prize.prizeType ? *prize.prizeType
                                                    : prize.type.value_or(static_cast<int>(PrizeType::NULL_)));
    SetValue(prize.prizeType ? *prize.prizeValue : *prize.value, prize.prizeAmount.value_or(1), &ReadPrizeAmount);
}

EventPrizeData::EventPrizeData(const EventPrizeDto& prize) {
    m_type = static_cast<PrizeType>(prize.prizeType.value_or(static_cast<int>(PrizeType::NULL_)));
    SetValue(*prize.prizeValue, prize.prizeAmount.value_or(1), &ReadPrizeAmount);
}

EventPrizeData::EventPrizeData(const Reward& reward) {
    m_type = static_cast<PrizeType>(reward.rewardType);
    // A reward carries no count, so a reward of items is always a single one.
    SetValue(*reward.rewardId, 1, &ReadRewardAmount);
}

// Only items use the count; an amount comes from the text itself.
void EventPrizeData::SetValue(const std::string& text, int itemCount, ReadAmount readAmount) {
    if (IsCurrencyType()) {
        m_intValue = readAmount(text);
        return;
    }
    switch (m_type) {
        case PrizeType::Card:
        case PrizeType::CardPack:
        case PrizeType::GroupCard:
        case PrizeType::FlexibleCardPack:
            m_guidValue = GUID(text);
            m_intValue = -1;
            break;
        case PrizeType::InventoryItems:
            m_guidValue = GUID(text);
            m_intValue = itemCount;
            break;
        default:
            // An unknown kind is logged but doesn't throw, so the prize exists with the amount 0
            // and no GUID set.
            DebugUtils::LogError(this, "EventPrizeData: Unrecognised prize type: " + ToText(m_type), ".ctor");
    }
}

// This list steers both SetValue and GetPrizeValueAsString. A new kind of amount belongs here,
// whereas a new kind with a GUID needs a case in both of their switches.
bool EventPrizeData::IsCurrencyType() const {
    switch (m_type) {
        case PrizeType::XP:
        case PrizeType::Cash:
        case PrizeType::Gold:
        case PrizeType::RaceQuota:
        case PrizeType::GarageSlots:
        case PrizeType::FestivalPasses:
            return true;
        default:
            return false;
    }
}

bool EventPrizeData::IsCardPackType() const {
    return m_type == PrizeType::CardPack || m_type == PrizeType::FlexibleCardPack;
}

std::string EventPrizeData::GetPrizeValueAsString() const {
    if (IsCurrencyType()) {
        return std::to_string(m_intValue);
    }
    switch (m_type) {
        case PrizeType::Card:
        case PrizeType::CardPack:
        case PrizeType::GroupCard:
        case PrizeType::FlexibleCardPack:
            return m_guidValue.ToString();
        case PrizeType::InventoryItems:
            // Three items read as "3x " and the GUID, a single one as the GUID alone.
            return (m_intValue > 1 ? std::to_string(m_intValue) + "x " : "") + m_guidValue.ToString();
        default:
            return "INVALID TYPE";
    }
}

}  // namespace gridlane
