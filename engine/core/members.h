// The member table of a plain record, from which reading, writing and comparing follow.
#pragma once

#include "engine/core/each.h"

/// struct Row { int id = 0; std::string name; MEMBERS(Row, id, name) };
/// Row::Members([&](auto name, auto member) { Read(json[name], row.*member); });
#define MEMBERS(Type, ...)                                          \
    static constexpr void Members([[maybe_unused]] auto&& member) { \
        using Self [[maybe_unused]] = Type;                         \
        GRIDLANE_EACH(GRIDLANE_MEMBER __VA_OPT__(, ) __VA_ARGS__)   \
    }

#define GRIDLANE_MEMBER(name) member(#name, &Self::name);
