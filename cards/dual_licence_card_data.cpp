/*
 * Tells the progress of a tune from its flags and the end of the current timer. Only IsTuning
 * compares with the server's time; the others read the flags alone, so a timer that runs out
 * completes nothing until UpdateData brings new flags.
 */
#include "cards/dual_licence_card_data.h"

#include "contracts/game/game.h"

namespace gridlane {

namespace {

// 32 + 64 + 128 + 256 + 512, the timer flags of all five components.
constexpr auto kAllTimersComplete = static_cast<CompletedCardState>(992);

CompletedCardState FulfilledFlag(DualLicenceComponentType component) {
    return static_cast<CompletedCardState>(1 << static_cast<int>(component));
}
CompletedCardState TimerFlag(DualLicenceComponentType component) {
    return static_cast<CompletedCardState>(32 << static_cast<int>(component));
}

}  // namespace

bool DualLicenceCardData::IsTuning() const {
    return m_availableAtTime > Game::ServerTime();
}

bool DualLicenceCardData::IsComponentComplete(DualLicenceComponentType component) const {
    return HasAny(m_tunedCardState, TimerFlag(component));
}

bool DualLicenceCardData::AreAllComponentsComplete() const {
    return (m_tunedCardState & kAllTimersComplete) == kAllTimersComplete;
}

std::optional<DualLicenceComponentType> DualLicenceCardData::GetLastFulfilledComponent() const {
    using enum DualLicenceComponentType;
    for (DualLicenceComponentType component : {Blueprint, Engine, Transmission, Tyre, Chassis}) {
        // With state 35 = 1 + 2 + 32 the blueprint is skipped as complete, and the engine is
        // returned because its flag 64 is missing.
        if (HasAny(m_tunedCardState, FulfilledFlag(component)) && !IsComponentComplete(component)) {
            return component;
        }
    }
    return std::nullopt;
}

}  // namespace gridlane
