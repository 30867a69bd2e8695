// Parameters that events get without their sender knowing: a text names them, and the components that hold their
// values.
//
//   {
//       "prediction_payer": {
//           "Track": "RaceView.TrackLoader.m_trackName",
//           "Common": "#"
//       }
//   }
//
// One member on each line. "#" takes in the payload of that name.
#pragma once

#include <filesystem>
#include <optional>

#include "contracts/analytics/analytics_payload.h"
#include "engine/scene/component.h"

namespace gridlane {

/// For a component with values that are no described fields.
class IAttributeSource {
public:
    virtual ~IAttributeSource() = default;
    virtual std::optional<std::string> GetAttribute(const std::string& name) const = 0;
};

class PayloadConfiguration {
public:
    struct Settings {
        bool m_bUsePayloads = false;
        bool m_bPreCacheReflection = true;  // look for all components at once
        std::string m_payloadConfig = "data/settings/CorvexAnalytics_PayloadConfig.json";
        // Where a source of one word is looked for. The object is called like the component unless it is named.
        std::string m_sPayloadDataSourceObject{};
        std::string m_sPayloadDataSourceScript{};

        MEMBERS(Settings, m_bUsePayloads, m_bPreCacheReflection, m_payloadConfig, m_sPayloadDataSourceObject,
                m_sPayloadDataSourceScript)
    };

    explicit PayloadConfiguration(Settings settings);

    /// In place of what was loaded before. Does nothing when there is no such file.
    void LoadPayloadConfigFile(const std::filesystem::path& path);
    /// Only texts, and only under keys that aren't there yet.
    void AddPayloadParameters(const std::string& eventName, AnalyticsPayload& parameters);

private:
    struct PayloadParameter {
        std::string m_sKey;
        std::string m_sValue;  // its source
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
