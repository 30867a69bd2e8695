/*
 * Finds an interface colour by its name and applies the opacity that may follow after a space.
 */
#include "engine/view/look.h"

#include <charconv>

namespace engine {

namespace {

constexpr std::pair<std::string_view, Color> kLookColors[] = {
    {"page", Look::kPage},     {"panel", Look::kPanel}, {"raised", Look::kRaised}, {"line", Look::kLine},
    {"clear", Look::kClear},   {"text", Look::kText},   {"quiet", Look::kQuiet},   {"disabled", Look::kDisabled},
    {"accent", Look::kAccent}, {"link", Look::kLink},   {"good", Look::kGood},     {"careful", Look::kCareful},
    {"bad", Look::kBad}};

/// Reads an opacity: 0.9 for "90%".
std::optional<float> ReadOpacity(std::string_view text) {
    // The number must start at once and be followed by nothing but the percent sign: "100%" gives
    // 1, while "101%", "90" and "-5%" give no result.
    unsigned percent = 0;
    auto [end, error] = std::from_chars(text.begin(), text.end(), percent);
    bool isRead = error == std::errc() && std::string_view(end, text.end()) == "%" && percent <= 100;
    return isRead ? std::optional(static_cast<float>(percent) / 100) : std::nullopt;
}

}  // namespace

std::optional<Color32> Look::Find(std::string_view name) {
    size_t space = name.find(' ');
    // For "panel 90%" the space is at 5, so the name is "panel" and the opacity 0.9. An opacity
    // that can't be read makes the whole text invalid, even if the name is known.
    std::optional<float> opacity = space == std::string_view::npos ? 1.f : ReadOpacity(name.substr(space + 1));
    for (const auto& [known, color] : kLookColors) {
        if (known == name.substr(0, space) && opacity) {
            return color.WithAlpha(color.a * *opacity).ToBytes();
        }
    }
    return std::nullopt;
}

}  // namespace engine
