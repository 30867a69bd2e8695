/*
 * Reshapes event names and parameters for the services. ToJson makes an object of a payload, and
 * ValueText makes text of a single JSON value. AppPlatformFormat strips and shortens what it is
 * given, while SocialFormat swaps known names for the network's own and leaves values alone. Both
 * build a new object and don't change their input.
 */
#include "platform/analytics/parameter_forms.h"

#include <map>

#include "platform/corvex_core.h"

namespace gridlane {

Json ToJson(const AnalyticsPayload& parameters) {
    Json object = Json::object();
    auto& members = object.get_ref<Json::object_t&>();
    members.reserve(parameters.size());
    for (const auto& [key, value] : parameters) {
        members.emplace_back(key, value);  // faster than [], which would first look for an equal key; there is none
    }
    return object;
}

std::string ValueText(const Json& value) {
    if (value.is_string()) {
        return value.get<std::string>();
    }
    // Whole numbers, arrays and objects match none of these branches and are written by JsonText
    // at the end.
    if (value.is_boolean()) {
        return FormatValue(value.get<bool>()).ToText();
    }
    if (value.is_number_float()) {
        return ToText(value.get<double>());
    }
    return value.is_null() ? "" : JsonText(value);
}

// ---- The app platform

Json AppPlatformFormat::Parameters(const Json& parameters) {
    Json shaped = Json::object();
    shaped.get_ref<Json::object_t&>().reserve(std::min(parameters.size(), kMaxParameters));
    size_t taken = 0;
    // Counts the parameters read, not the members written. Names that become equal share one
    // member and the later value wins: "a.b" and "ab" both end up as "ab", yet use up two of the
    // 25 places.
    for (auto at = parameters.begin(); at != parameters.end() && taken < kMaxParameters; ++at, ++taken) {
        shaped[FirebaseFormatParam(at.key())] =
            at->is_number() ? *at : Json(at->is_null() ? "Null" : FirebaseFormatValue(ValueText(*at)));
    }
    return shaped;
}

std::string AppPlatformFormat::Name(std::string_view name, size_t length) {
    std::string kept(name);
    // Stripping comes before shortening, so dropped signs don't count towards the limit. The
    // unsigned type matters because std::isalnum is undefined for negative values.
    std::erase_if(kept, [](unsigned char sign) { return !std::isalnum(sign) && sign != '_'; });
    kept.resize(std::min(kept.size(), length));
    return kept;
}

std::string AppPlatformFormat::Cut(std::string_view text, size_t length) {
    // A text never has more characters than bytes, so one this short needs no counting.
    if (text.size() <= length) {
        return std::string(text);
    }
    size_t characters = 0;
    // In UTF-8, bytes of the form 10xxxxxx continue a character, so only the others are counted.
    // With length 2, "aéb" has 4 bytes: "a" is 1, the first byte of "é" is 2, its second is
    // skipped, and "b" makes 3, which ends the text at "aé".
    auto end = std::ranges::find_if(text, [&](char byte) { return (byte & 0xC0) != 0x80 && ++characters > length; });
    return {text.begin(), end};
}

// ---- The social network

namespace {

using Names = std::map<std::string_view, std::string_view>;

const Names kSocialEvents{{"AchievedLevel", "fb_mobile_level_achieved"},
                          {"ActivatedApp", "fb_mobile_activate_app"},
                          {"CompletedRegistration", "fb_mobile_complete_registration"},
                          {"CompletedTutorial", "fb_mobile_tutorial_completion"},
                          {"Purchased", "fb_mobile_purchase"},
                          {"SpentCredits", "fb_mobile_spent_credits"},
                          {"UnlockedAchievement", "fb_mobile_achievement_unlocked"}};
// Kept apart from the event names, so that an event called "Level" isn't translated like the
// parameter.
const Names kSocialParameters{{"ContentID", "fb_content_id"}, {"ContentType", "fb_content_type"},
                              {"Currency", "fb_currency"},    {"Description", "fb_description"},
                              {"Level", "fb_level"},          {"NumItems", "fb_num_items"},
                              {"Success", "fb_success"}};

// Only an exact match counts, including case; other names come back as they are.
std::string Translated(const std::string& name, const Names& names, bool isLogging) {
    auto known = names.find(name);
    if (known == names.end()) {
        return name;
    }
    if (isLogging) {
        CorvexCore::Log(fmt::format("CorvexAnalytics[FB]: replacing {} with {}", name, known->second));
    }
    return std::string(known->second);
}

}  // namespace

std::string SocialFormat::EventName(const std::string& name, bool isLogging) {
    std::string translated = Translated(name, kSocialEvents, isLogging);
    std::ranges::replace(translated, '.', '_');
    return translated;
}

Json SocialFormat::Parameters(const Json& parameters, bool isLogging) {
    Json shaped = Json::object();
    shaped.get_ref<Json::object_t&>().reserve(parameters.size());
    for (auto at = parameters.begin(); at != parameters.end(); ++at) {
        // If the parameters hold both "Level" and "fb_level", they share one member and the later
        // value wins.
        shaped[Translated(at.key(), kSocialParameters, isLogging)] = *at;
    }
    return shaped;
}

}  // namespace gridlane
