/*
 * Reads a configuration of payloads and uses it to add values from live components to events. The
 * constructor loads the file and can look up the components in advance; AddPayloadParameters then
 * finds the payload named like the event, follows its inclusions and reads each value through
 * Read. A reference that is still empty is looked up again at the next reading. A value that can't
 * be had is left out, and the event keeps its other parameters.
 */
#include "platform/analytics/payload_configuration.h"

#include "engine/core/file.h"
#include "foundation/text/split.h"
#include "platform/analytics/attribute_name.h"
#include "platform/corvex_core.h"

namespace gridlane {

namespace {

constexpr std::string_view kInclusion = "#";

std::string_view Without(std::string_view text, std::string_view signsAtItsEnds) {
    // For a text of nothing but such signs the search gives npos, so min removes it all. The
    // second search then gives npos as well, and npos + 1 wraps to 0, which leaves an empty text.
    text.remove_prefix(std::min(text.size(), text.find_first_not_of(signsAtItsEnds)));
    return text.substr(0, text.find_last_not_of(signsAtItsEnds) + 1);
}

}  // namespace

PayloadConfiguration::PayloadConfiguration(Settings settings) : m_settings(std::move(settings)) {
    if (!m_settings.m_bUsePayloads) {
        return;
    }
    if (m_settings.m_sPayloadDataSourceObject.empty()) {
        m_settings.m_sPayloadDataSourceObject = m_settings.m_sPayloadDataSourceScript;
    }
    LoadPayloadConfigFile(m_settings.m_payloadConfig);
    if (m_settings.m_bPreCacheReflection) {
        for (PayloadConfig& payload : m_config) {
            for (PayloadParameter& parameter : payload.m_params) {
                CachePayloadParameterReflection(parameter);
            }
        }
    }
}

void PayloadConfiguration::LoadPayloadConfigFile(const std::filesystem::path& path) {
    std::optional<std::string> text = File::Read(path);
    // The present configuration is cleared only after the file has been read, so a missing file
    // leaves it as it was.
    if (!text) {
        return;
    }
    m_config.clear();
    bool isPayloadOpen = false;
    for (const std::string& whole : Split(*text, '\n')) {
        std::string_view line = Without(whole, " \t\r");
        // The search starts at 1 to pass over the opening quote. From "Track":
        // "RaceView.TrackLoader.m_trackName", it gets the key Track, and trimming what follows the
        // colon leaves RaceView.TrackLoader.m_trackName.
        size_t keyEnd = line.find('"', 1);
        if (line.starts_with('}')) {
            isPayloadOpen = false;
        } else if (line.starts_with('"') && keyEnd != std::string_view::npos) {
            std::string key(line.substr(1, keyEnd - 1));
            size_t colon = line.find(':', keyEnd);
            std::string value(colon == std::string_view::npos ? "" : Without(line.substr(colon + 1), " \",[]"));
            // The first key after a closing brace names a payload, and the keys after it are its
            // parameters until a line starts with "}". The brace therefore needs a line of its
            // own.
            if (std::exchange(isPayloadOpen, true)) {
                m_config.back().m_params.push_back({key, value});
            } else {
                m_config.push_back({key});
            }
        }
    }
}

void PayloadConfiguration::AddPayloadParameters(const std::string& eventName, AnalyticsPayload& parameters) {
    // When two payloads have the same name, the first is used.
    auto payload = std::ranges::find(m_config, eventName, &PayloadConfig::m_sName);
    if (!m_settings.m_bUsePayloads || payload == m_config.end()) {
        return;
    }
    // Stops inclusions that go in a circle: with A including B and B including A, the second visit
    // to A ends here. The flag is cleared after the loop, so including a payload twice in
    // succession is no error.
    if (std::exchange(payload->isBeingAdded, true)) {
        CorvexCore::LogError(fmt::format("The analytics payload '{}' includes itself", eventName));
        return;
    }
    for (PayloadParameter& parameter : payload->m_params) {
        if (parameter.m_sValue == kInclusion) {
            AddPayloadParameters(parameter.m_sKey, parameters);
        } else if (auto value = parameters.Find(parameter.m_sKey) ? std::nullopt : Read(parameter)) {
            parameters.Add(parameter.m_sKey, *value);
        }
    }
    payload->isBeingAdded = false;
}

void PayloadConfiguration::CachePayloadParameterReflection(PayloadParameter& parameter) const {
    if (parameter.m_sValue == kInclusion) {
        return;
    }
    AttributeName name = AttributeName::Split(parameter.m_sValue);
    // Equal names mark a source of a single word, which is looked for in the component from the
    // settings.
    if (name.component == name.member) {
        name.object = m_settings.m_sPayloadDataSourceObject;
        name.component = m_settings.m_sPayloadDataSourceScript;
    }
    parameter.m_scriptInstance = name.FindComponent();
    parameter.m_member = name.member;
}

std::optional<std::string> PayloadConfiguration::Read(PayloadParameter& parameter) const {
    // Covers parameters that weren't looked up in advance, as after a later LoadPayloadConfigFile,
    // and components that didn't exist at the time.
    if (!parameter.m_scriptInstance) {
        CachePayloadParameterReflection(parameter);
    }
    Component* component = parameter.m_scriptInstance.Get();
    if (!component) {
        return std::nullopt;
    }
    if (const FieldInfo* field = component->Class().FindField(parameter.m_member)) {
        // Only text fields are read. A described field of another type gives no value, and
        // IAttributeSource isn't asked instead.
        return field->type == typeid(std::string) ? std::optional(field->In<std::string>(*component)) : std::nullopt;
    }
    // GetAttribute is the component's own code, so an exception from it costs this one parameter
    // and not the whole event.
    try {
        const auto* source = component->As<IAttributeSource>();
        return source ? source->GetAttribute(parameter.m_member) : std::nullopt;
    } catch (const std::exception& error) {
        CorvexCore::LogError(fmt::format("ERROR invoking reflected payload parameter {} threw an exception: {}",
                                         parameter.m_sValue, error.what()));
        return std::nullopt;
    }
}

}  // namespace gridlane
