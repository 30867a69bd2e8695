/*
 * Turns short placement keys of a template into the RectTransform fields that they stand for.
 * ExpandRectShorthand picks the case by the key: a named anchor is looked up in a table, a margin
 * is computed, and a position or size passes through under its full name. Nothing is kept between
 * calls.
 */
#include "engine/assets/rect_shorthand.h"

#include "engine/core/json.h"

namespace engine {

namespace {

using Point = std::array<float, 2>;

struct NamedAnchor {
    std::string_view name;
    Point min;
    Point max;
};

// clang-format off
constexpr NamedAnchor kAnchors[] = {
    {"TopLeft", {0, 1}, {0, 1}},     {"Top", {.5f, 1}, {.5f, 1}},         {"TopRight", {1, 1}, {1, 1}},
    {"Left", {0, .5f}, {0, .5f}},    {"Center", {.5f, .5f}, {.5f, .5f}},  {"Right", {1, .5f}, {1, .5f}},
    {"BottomLeft", {0, 0}, {0, 0}},  {"Bottom", {.5f, 0}, {.5f, 0}},      {"BottomRight", {1, 0}, {1, 0}},
    {"TopEdge", {0, 1}, {1, 1}},     {"BottomEdge", {0, 0}, {1, 0}},
    {"LeftEdge", {0, 0}, {0, 1}},    {"RightEdge", {1, 0}, {1, 1}}};
// clang-format on

/// Anchors as fields of a RectTransform; the pivot lies in their middle.
Json AnchorFields(Point min, Point max) {
    return {{"anchorMin", min}, {"anchorMax", max}, {"pivot", Point{(min[0] + max[0]) / 2, (min[1] + max[1]) / 2}}};
}

Json Anchored(const std::string& name) {
    // Names must match exactly, case included. "TopEdge" gives min (0, 1) and max (1, 1), so its
    // pivot is (0.5, 1).
    const auto* anchor = std::ranges::find(kAnchors, name, &NamedAnchor::name);
    if (anchor == std::end(kAnchors)) {
        throw std::runtime_error("there is no anchor " + name);
    }
    return AnchorFields(anchor->min, anchor->max);
}

// One number counts for all four sides; an array is read as left, top, right, bottom. With the
// pivot in the middle, margins 10, 20, 30, 40 give the position (-10, 10) and the size delta (-40,
// -60).
Json Stretched(const Json& margin) {
    auto side = [&](size_t index) { return (margin.is_array() ? margin.at(index) : margin).get<float>(); };
    auto [left, top, right, bottom] = std::array{side(0), side(1), side(2), side(3)};
    Json fields = AnchorFields({0, 0}, {1, 1});
    fields["anchoredPosition"] = Point{(left - right) / 2, (bottom - top) / 2};
    fields["sizeDelta"] = Point{-left - right, -top - bottom};
    return fields;
}

}  // namespace

Json ExpandRectShorthand(std::string_view key, const Json& value) {
    if (key == "stretch") {
        return Stretched(value);
    }
    if (key == "anchor") {
        return Anchored(value.get<std::string>());
    }
    if (key == "at") {
        return {{"anchoredPosition", value}};
    }
    if (key == "size") {
        return {{"sizeDelta", value}};
    }
    return nullptr;
}

}  // namespace engine
