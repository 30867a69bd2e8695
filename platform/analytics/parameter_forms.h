// The same parameters of an event, as each service wants them.
#pragma once

#include "contracts/analytics/analytics_payload.h"
#include "engine/core/json.h"

namespace gridlane {

/// An object of texts.
Json ToJson(const AnalyticsPayload& parameters);
/// A text as it is, a number or a bool as the game writes them, and null as the empty text.
std::string ValueText(const Json& value);

/// The app platform is strict: names of letters, digits and "_", and everything of a limited length.
struct AppPlatformFormat {
    static constexpr size_t kMaxParameters = 25;

    static std::string FirebaseFormatEvent(std::string_view name) { return Name(name, 40); }
    static std::string FirebaseFormatParam(std::string_view name) { return Name(name, 40); }
    static std::string FirebaseFormatValue(std::string_view value) { return Cut(value, 100); }
    static std::string FirebaseFormatUserProp(std::string_view name) { return Name(name, 24); }
    static std::string FirebaseFormatUserValue(std::string_view value) { return Cut(value, 36); }
    /// The first of them. Numbers stay numbers, null becomes "Null".
    static Json Parameters(const Json& parameters);

private:
    static std::string Name(std::string_view name, size_t length);
    /// To so many characters, never inside one.
    static std::string Cut(std::string_view text, size_t length);
};

/// The social network has names of its own for what all apps report: "Level" is its "fb_level".
struct SocialFormat {
    /// Without dots.
    static std::string EventName(const std::string& name, bool isLogging);
    static Json Parameters(const Json& parameters, bool isLogging);
};

}  // namespace gridlane
