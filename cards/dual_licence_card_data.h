// How far the player has come in tuning a stock card into a tuner car.
#pragma once

#include <optional>

#include "engine/core/date_time.h"
#include "engine/core/enum_flags.h"
#include "engine/core/enum_type.h"
#include "engine/core/guid.h"

namespace gridlane {

/// Requests and answers hold these names.
NAMED_ENUM(DualLicenceComponentType, int, Blueprint, Engine, Transmission, Tyre, Chassis)

/// A component is fulfilled when the player has paid for it, and complete when its timer has run out. Component n owns
/// the flags 1 << n and 32 << n.
NAMED_ENUM(CompletedCardState, int16_t, Empty = 0, BlueprintFulfilled = 1, EngineFulfilled = 2,
           TransmissionFulfilled = 4, TyresFulfilled = 8, ChassisFulfilled = 16, BlueprintTimerComplete = 32,
           EngineTimerComplete = 64, TransmissionTimerComplete = 128, TyresTimerComplete = 256,
           ChassisTimerComplete = 512)
ENUM_FLAGS(CompletedCardState)

class DualLicenceCardData {
public:
    DualLicenceCardData(const GUID& blueprintComponentId, CompletedCardState state, DateTime availableAtTime)
        : m_blueprintComponentId(blueprintComponentId), m_tunedCardState(state), m_availableAtTime(availableAtTime) {}

    void UpdateData(CompletedCardState state, DateTime availableAtTime) {
        m_tunedCardState = state;
        m_availableAtTime = availableAtTime;
    }

    const GUID& BlueprintComponentId() const { return m_blueprintComponentId; }
    CompletedCardState TuneState() const { return m_tunedCardState; }
    /// When the timer of the current step runs out.
    DateTime AvailableAtTime() const { return m_availableAtTime; }

    bool IsTuning() const;
    bool IsComponentComplete(DualLicenceComponentType component) const;
    bool AreAllComponentsComplete() const;
    /// The component that is paid for, but whose timer still runs.
    std::optional<DualLicenceComponentType> GetLastFulfilledComponent() const;

private:
    GUID m_blueprintComponentId;
    CompletedCardState m_tunedCardState;
    DateTime m_availableAtTime;
};

}  // namespace gridlane
