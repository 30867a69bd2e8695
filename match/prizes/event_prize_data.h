// One prize, as nearly all modes and rewards of the game describe it.
#pragma once

#include <string>

#include "contracts/match/prize_type.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

struct EventPrizeDto;
struct PrizeDto;
struct Reward;

/// Its kind, and either an amount or the identity of a car, card group, pack or item. The records' values are texts:
/// one that isn't what its kind needs raises FormatError.
class EventPrizeData : public Object {
public:
    explicit EventPrizeData(const PrizeDto& prize);
    explicit EventPrizeData(const EventPrizeDto& prize);
    explicit EventPrizeData(const Reward& reward);
    EventPrizeData(PrizeType prizeType, int intValue, const GUID& guid)
        : m_type(prizeType), m_guidValue(guid), m_intValue(intValue) {}

    PrizeType Type() const { return m_type; }
    /// The amount, also of items; -1 for what comes once.
    int IntValue() const { return m_intValue; }
    const GUID& Guid() const { return m_guidValue; }

    /// Whether it is an amount.
    bool IsCurrencyType() const;
    bool IsCardPackType() const;
    bool IsSingleCardType() const { return m_type == PrizeType::Card || m_type == PrizeType::GroupCard; }
    /// For the analytics.
    std::string GetPrizeValueAsString() const;

private:
    using ReadAmount = int (*)(const std::string& text);
    void SetValue(const std::string& text, int itemCount, ReadAmount readAmount);

    PrizeType m_type = PrizeType::NULL_;
    GUID m_guidValue;
    int m_intValue = 0;
};

}  // namespace gridlane
