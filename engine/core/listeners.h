// Lists of those who want to hear when something happens to one object: a click, a new value, the end of an animation.
#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/log.h"
#include "engine/core/members.h"
#include "engine/core/param.h"

namespace engine {

/// One operation of a component, chosen in a template.
struct Binding {
    Ref<Object> target;
    std::string operation;
    Param argument;  // none: what the event itself carries

    /// Throws when the target is gone or has no such operation.
    void Call(const Param& eventArgument) const;
    MEMBERS(Binding, target, operation, argument)
};

/// Listeners are called in the order in which they came, after the bindings of the template. One that fails is logged
/// and stops none of the others. All end with their owner. Who listens again hears it twice.
///
///     m_buy->clicked.Add(this, &ShopScreen::OnBuy);
template <class... Arguments>
class Listeners {
public:
    std::vector<Binding> bindings;  // authored

    template <class Owner, class Base, class Result, class... Taken>
    void Add(Owner* owner, Result (Base::*operation)(Taken...)) {
        static_assert(sizeof...(Taken) == 0 || sizeof...(Taken) == sizeof...(Arguments));
        Add(owner, Identity(operation), [owner, operation](const Arguments&... arguments) {
            if constexpr (sizeof...(Taken) == 0) {
                (owner->*operation)();
            } else {
                (owner->*operation)(arguments...);
            }
        });
    }
    /// For lambdas. It can only be removed together with all others of the owner.
    void Add(const Object* owner, std::function<void(const Arguments&...)> call) {
        Add(owner, Operation{}, std::move(call));
    }

    template <class Owner, class Base, class Result, class... Taken>
    void Remove(const Owner* owner, Result (Base::*operation)(Taken...)) {
        Operation identity = Identity(operation);
        Change([&](const Entry& entry) { return entry.owner == owner && entry.operation == identity; });
    }
    void RemoveAll(const Object* owner) {
        Change([&](const Entry& entry) { return entry.owner == owner; });
    }
    /// The bindings of the template stay.
    void RemoveAll() { m_entries = nullptr; }

    void Call(const Arguments&... arguments) const {
        Param carried;
        if constexpr (sizeof...(Arguments) == 1 && (std::constructible_from<Param, Arguments> && ...)) {
            carried = Param(arguments...);
        }
        for (const Binding& binding : std::vector(bindings)) {
            Guarded([&] { binding.Call(carried); });
        }
        std::shared_ptr<const std::vector<Entry>> entries = m_entries;  // listeners may add and remove
        for (const Entry& entry : entries ? *entries : std::vector<Entry>()) {
            if (entry.owner) {
                std::shared_ptr<const Object> alive = entry.owner.Share();
                Guarded([&] { entry.call(arguments...); });
            }
        }
    }

private:
    using Operation = std::array<char, 2 * sizeof(void*)>;
    struct Entry {
        Ref<const Object> owner;
        Operation operation;
        std::function<void(const Arguments&...)> call;
    };

    template <class Function>
    static Operation Identity(Function operation) {
        Operation identity{};
        static_assert(sizeof operation <= sizeof identity);
        std::memcpy(identity.data(), &operation, sizeof operation);
        return identity;
    }
    static void Guarded(auto&& call) {
        try {
            call();
        } catch (...) {
            Log::Exception("A listener");
        }
    }
    void Add(const Object* owner, Operation operation, std::function<void(const Arguments&...)> call) {
        auto entries = std::make_shared<std::vector<Entry>>();
        for (const Entry& entry : m_entries ? *m_entries : std::vector<Entry>()) {
            if (entry.owner) {
                entries->push_back(entry);
            }
        }
        entries->push_back({owner, operation, std::move(call)});
        m_entries = std::move(entries);
    }
    void Change(auto&& removed) {
        if (m_entries) {
            auto entries = std::make_shared<std::vector<Entry>>(*m_entries);
            std::erase_if(*entries, removed);
            m_entries = std::move(entries);
        }
    }

    std::shared_ptr<const std::vector<Entry>> m_entries;
};

}  // namespace engine
