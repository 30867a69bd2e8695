#include "engine/core/enum_type.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <mutex>
#include <numeric>
#include <stdexcept>

#include "engine/core/describe.h"
#include "engine/core/trimmed.h"

namespace engine {

namespace {

std::string Lower(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return lower;
}

constinit EnumSource* s_findable = nullptr;  // filled before main() runs

}  // namespace

bool EnumSource::MakeFindable() {
    next = std::exchange(s_findable, this);
    return true;
}

std::string EnumSource::FullName() const {
    if (!inClass) {
        return name;
    }
    std::string path = TypeName(*inClass);  // "engine::Camera::Clear"
    path.resize(path.rfind("::"));
    return path.substr(path.rfind(':') + 1) + "." + name;
}

const EnumType& EnumSource::Make() {
    static std::mutex s_making;
    std::lock_guard lock(s_making);
    if (!made.load(std::memory_order_relaxed)) {
        made.store(new EnumType(FullName(), list), std::memory_order_release);  // for the whole run
    }
    return *made.load(std::memory_order_relaxed);
}

const EnumType* EnumType::Find(std::string_view name) {
    static const auto s_byName = [] {
        std::map<std::string, EnumSource*, std::less<>> map;
        for (EnumSource* source = s_findable; source; source = source->next) {
            map.emplace(source->FullName(), source);
        }
        return map;
    }();
    auto at = s_byName.find(name);
    return at == s_byName.end() ? nullptr : &at->second->Get();
}

EnumType::EnumType(std::string_view name, std::string_view list) : m_name(name) {
    int64_t next = 0;
    while (!list.empty()) {
        size_t comma = std::min(list.find(','), list.size());
        std::string_view item = Trimmed(list.substr(0, comma));
        list.remove_prefix(std::min(comma + 1, list.size()));
        if (item.empty()) {
            continue;
        }
        size_t equals = std::min(item.find('='), item.size());
        if (equals < item.size()) {
            next = Evaluate(item.substr(equals + 1));
        }
        std::string_view own = Trimmed(item.substr(0, equals));
        if (own.ends_with('_')) {
            own.remove_suffix(1);
        }
        m_entries.push_back({std::string(own), next++});
    }
    m_byValue.resize(m_entries.size());
    std::iota(m_byValue.begin(), m_byValue.end(), 0);
    m_byName = m_byValue;
    std::ranges::stable_sort(m_byValue, {}, [this](uint32_t i) { return m_entries[i].value; });
    std::ranges::sort(m_byName, {}, [this](uint32_t i) -> const std::string& { return m_entries[i].name; });
}

int64_t EnumType::Evaluate(std::string_view expression) const {
    expression = Trimmed(expression);
    if (size_t bar = expression.rfind('|'); bar != std::string_view::npos) {
        return Evaluate(expression.substr(0, bar)) | Evaluate(expression.substr(bar + 1));
    }
    if (size_t shift = expression.rfind("<<"); shift != std::string_view::npos) {
        return Evaluate(expression.substr(0, shift)) << Evaluate(expression.substr(shift + 2));
    }
    if (expression.starts_with('-')) {
        return -Evaluate(expression.substr(1));
    }
    if (!expression.empty() && std::isdigit(static_cast<unsigned char>(expression[0]))) {
        bool hexadecimal = expression.starts_with("0x");
        expression.remove_prefix(hexadecimal ? 2 : 0);
        uint64_t number = 0;
        std::from_chars(expression.data(), expression.data() + expression.size(), number, hexadecimal ? 16 : 10);
        return static_cast<int64_t>(number);
    }
    for (const Entry& entry : m_entries) {
        if (entry.name == expression) {
            return entry.value;
        }
    }
    throw std::logic_error("The value '" + std::string(expression) + "' in " + m_name + " can't be read");
}

std::string_view EnumType::NameOf(int64_t value) const {
    auto at = std::ranges::lower_bound(m_byValue, value, {}, [this](uint32_t i) { return m_entries[i].value; });
    return at != m_byValue.end() && m_entries[*at].value == value ? std::string_view(m_entries[*at].name) : "";
}

std::optional<int64_t> EnumType::ValueOf(std::string_view name) const {
    auto at = std::ranges::lower_bound(m_byName, name, {},
                                       [this](uint32_t i) { return std::string_view(m_entries[i].name); });
    if (at == m_byName.end() || m_entries[*at].name != name) {
        return std::nullopt;
    }
    return m_entries[*at].value;
}

std::optional<int64_t> EnumType::ValueOfAnyCase(std::string_view name) const {
    std::string wanted = Lower(name);
    for (const Entry& entry : m_entries) {
        if (Lower(entry.name) == wanted) {
            return entry.value;
        }
    }
    return std::nullopt;
}

std::string ToText(EnumValue value) {
    if (!value.type) {
        return "none";
    }
    std::string_view name = value.type->NameOf(value.value);
    return value.type->Name() + "." + (name.empty() ? std::to_string(value.value) : std::string(name));
}

}  // namespace engine
