// Brings the parameters of an event into the form that each service wants.
#pragma once

#include "contracts/analytics/analytics_payload.h"
#include "engine/core/json.h"

namespace gridlane {

/// The parameters as a JSON object of texts.
Json ToJson(const AnalyticsPayload& parameters);
/// A value as text: a text as it is, a number or a bool as the game writes them, and null as an empty text.
std::string ValueText(const Json& value);

/// The app platform is strict: names of letters, digits and "_", and everything of a limited length.
struct AppPlatformFormat {
    static constexpr size_t kMaxParameters = 25;

    static std::string FirebaseFormatEvent(std::string_view name) { return Name(name, 40); }
    static std::string FirebaseFormatParam(std::string_view name) { return Name(name, 40); }
    static std::string FirebaseFormatValue(std::string_view value) { return Cut(value, 100); }
    static std::string FirebaseFormatUserProp(std::string_view name) { return Name(name, 24); }
    static std::string FirebaseFormatUserValue(std::string_view value) { return Cut(value, 36); }
    /// Takes the first parameters, up to the limit. Numbers stay numbers, and null becomes "Null".
    static Json Parameters(const Json& parameters);

private:
    static std::string Name(std::string_view name, size_t length);
    /// Cuts a text to so many characters, never inside one.
    static std::string Cut(std::string_view text, size_t length);
};

/// The social network has names of its own for what all apps report: "Level" is its "fb_level".
struct SocialFormat {
    /// The event's name in this form, without dots.
    static std::string EventName(const std::string& name, bool isLogging);
    static Json Parameters(const Json& parameters, bool isLogging);
};

}  // namespace gridlane
