/*
 * Brings the forms that an audio event's parameter may take into one, by trying each type in turn.
 */
#include "contracts/audio/audio_event_params.h"

#include <stdexcept>

#include "contracts/audio/audio_event_code.h"

namespace gridlane {

AudioEventParams AudioEventParams::Of(const Param& parameter) {
    if (parameter.IsNone()) {
        return {};
    }
    if (auto sound = parameter.As<SoundClipName>()) {
        // Only the name goes on, because the sound table is keyed by it; volume and pitch stay 1.
        return {.m_id = ToText(*sound)};
    }
    if (auto* name = parameter.As<std::string>()) {
        return {.m_id = *name};
    }
    if (auto* whole = parameter.As<AudioEventParams>()) {
        return *whole;
    }
    throw std::invalid_argument("No sound can be asked for with " + parameter.ToString());
}

}  // namespace gridlane
