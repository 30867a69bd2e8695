// Adds parameters to events without their senders knowing. A text file names the parameters, and the components that
// hold their values.
//
//   {
//       "prediction_payer": {
//           "Track": "RaceView.TrackLoader.m_trackName",
//           "Common": "#"
//       }
//   }
//
// Each line holds one member. "#" takes in the whole payload of that name.
#pragma once

#include <filesystem>
#include <optional>

#include "contracts/analytics/analytics_payload.h"
#include "engine/scene/component.h"

namespace gridlane {

/// Implemented by a component whose values aren't described fields.
class IAttributeSource {
public:
    virtual ~IAttributeSource() = default;
    virtual std::optional<std::string> GetAttribute(const std::string& name) const = 0;
};

class PayloadConfiguration {
public:
    struct Settings {
        bool m_bUsePayloads = false;
        bool m_bPreCacheReflection = true;  // look for all components at the start
        std::string m_payloadConfig = "data/settings/CorvexAnalytics_PayloadConfig.json";
        // Where a value is looked for whose source is a single word. The object has the name of the component unless it
        // is given.
        std::string m_sPayloadDataSourceObject{};
        std::string m_sPayloadDataSourceScript{};

        MEMBERS(Settings, m_bUsePayloads, m_bPreCacheReflection, m_payloadConfig, m_sPayloadDataSourceObject,
                m_sPayloadDataSourceScript)
    };

    explicit PayloadConfiguration(Settings settings);

    /// Loads a configuration in place of the present one. Does nothing when there is no such file.
    void LoadPayloadConfigFile(const std::filesystem::path& path);
    /// Adds the parameters of an event. They are texts, and never replace one that the event has already.
    void AddPayloadParameters(const std::string& eventName, AnalyticsPayload& parameters);

private:
    struct PayloadParameter {
        std::string m_sKey;
        std::string m_sValue;  // where the value comes from
        Ref<Component> m_scriptInstance{};
        std::string m_member{};
    };
    struct PayloadConfig {
        std::string m_sName;
        std::vector<PayloadParameter> m_params{};
        bool isBeingAdded = false;
    };

    void CachePayloadParameterReflection(PayloadParameter& parameter) const;
    std::optional<std::string> Read(PayloadParameter& parameter) const;

    Settings m_settings;
    std::vector<PayloadConfig> m_config;
};

}  // namespace gridlane
