/*
 * Keeps the one value in a variant and treats its two ways of holding an object, shared or
 * watched, as one. SetObject picks between them and GetObject hides the choice, so that comparing
 * needs only the address. Text for logs comes from a visitor with a case for each kind of value.
 */
#include "engine/core/param.h"

#include <fmt/format.h>

#include "engine/core/describe.h"

namespace engine {

Param::Param() noexcept = default;
Param::Param(const Param& other) = default;
Param::Param(Param&& other) noexcept = default;
Param& Param::operator=(const Param& other) = default;
Param& Param::operator=(Param&& other) noexcept = default;
Param::~Param() = default;

// A parameter can become none without being changed: one that watches a scene object counts as
// empty once that object has died.
bool Param::IsNone() const {
    if (const auto* watched = std::get_if<Ref<Object>>(&m_value)) {
        return !*watched;
    }
    return std::holds_alternative<std::monostate>(m_value);
}

void Param::SetObject(const Object* object) {
    if (!object) {
        return;
    }
    auto* changeable = const_cast<Object*>(object);
    // The lock succeeds only while some shared_ptr owns the object; otherwise the parameter can
    // only watch it and doesn't prolong its life.
    if (std::shared_ptr<Object> shared = changeable->weak_from_this().lock()) {
        m_value = std::move(shared);
    } else {
        m_value = Ref<Object>(changeable);
    }
}

Object* Param::GetObject() const {
    if (const auto* shared = std::get_if<std::shared_ptr<Object>>(&m_value)) {
        return shared->get();
    }
    const auto* watched = std::get_if<Ref<Object>>(&m_value);
    return watched ? watched->Get() : nullptr;
}

namespace {

/// Writes a value for logs and messages; it can't be read back.
struct Writer {
    static std::string ClassOf(const Object* object) { return object ? TypeName(typeid(*object)) : "none"; }
    std::string operator()(std::monostate) const { return "none"; }
    std::string operator()(bool value) const { return value ? "True" : "False"; }
    std::string operator()(const std::string& value) const { return value; }
    std::string operator()(EnumValue value) const { return ToText(value); }
    std::string operator()(const GUID& value) const { return value.ToString(); }
    std::string operator()(const std::shared_ptr<const std::any>& value) const { return TypeName(value->type()); }
    std::string operator()(const std::shared_ptr<Object>& value) const { return ClassOf(value.get()); }
    std::string operator()(const Ref<Object>& value) const { return ClassOf(value.Get()); }
    // Takes what has no overload of its own: int32_t, int64_t and float.
    std::string operator()(auto number) const { return fmt::format("{}", number); }
};

}  // namespace

std::string Param::ToString() const {
    return std::visit(Writer(), m_value);
}

bool operator==(const Param& a, const Param& b) {
    // Compared by address first, so a shared and a watched hold on the same object are equal
    // although the variant's alternatives differ.
    if (a.GetObject() || b.GetObject()) {
        return a.GetObject() == b.GetObject();
    }
    // A dead watched object equals an empty parameter. Otherwise the type counts too: an int32_t 3
    // and an int64_t 3 are different.
    return a.IsNone() ? b.IsNone() : a.m_value == b.m_value;
}

}  // namespace engine
