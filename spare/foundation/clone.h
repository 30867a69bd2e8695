// Copies that share nothing with their original.
#pragma once

#include <memory>
#include <ranges>
#include <type_traits>

namespace gridlane {

template <class T>
std::shared_ptr<T> CloneByBytes(const T* object);

namespace detail {

/// Replaces the objects that a fresh copy shares with its original by copies of their own.
template <class T>
void Unshare(T& value) {
    auto unshareMember = [&](auto member) {
        if constexpr (std::is_member_object_pointer_v<decltype(member)>) {
            Unshare(value.*member);
        }
    };
    if constexpr (requires { value.use_count(); }) {
        value = CloneByBytes(value.get());
    } else if constexpr (requires { T::Members([](auto&&...) {}); }) {
        T::Members([&](auto, auto member) { unshareMember(member); });
    } else if constexpr (requires { T::Columns([](auto&&...) {}); }) {
        T::Columns([&](auto, auto, auto member) { unshareMember(member); });
    } else if constexpr (requires { value.has_value(); }) {
        if (value.has_value()) {
            Unshare(*value);
        }
    } else if constexpr (requires { value.second; }) {
        Unshare(value.second);
    } else if constexpr (std::ranges::range<T>) {
        for (auto&& element : value) {
            Unshare(element);
        }
    }
}

}  // namespace detail

/// Makes another object with the same content; null for null. Members that MEMBERS and COLUMNS list are copied deeply,
/// so these must not lead in a circle.
template <class T>
std::shared_ptr<T> CloneByBytes(const T* object) {
    if (!object) {
        return nullptr;
    }
    auto copy = std::make_shared<T>(*object);
    detail::Unshare(*copy);
    return copy;
}

}  // namespace gridlane
