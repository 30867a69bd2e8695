#include "engine/core/describe.h"

#include <cxxabi.h>

#include <atomic>
#include <cstdlib>
#include <unordered_map>

namespace engine {

namespace {

using Description = const ClassInfo& (*)();

/// All described classes, registered before main() runs. Their descriptions are made when they are first asked for,
/// when all static data exists.
std::vector<Description>& Registrations() {
    static std::vector<Description> registrations;
    return registrations;
}

}  // namespace

bool detail::Register(Description description) {
    Registrations().push_back(description);
    return true;
}

ClassInfo::ClassInfo(std::string_view className) : name(className) {
    static std::atomic<uint32_t> s_next = 0;
    number = s_next++;
}
ClassInfo::ClassInfo(ClassInfo&& other) noexcept = default;
ClassInfo::~ClassInfo() = default;

void ClassInfo::Add(const FieldInfo& field) {
    fields.push_back(field);
}
void ClassInfo::Add(std::string_view operation, std::function<void(Object&, const Param&)> call) {
    operations.push_back({operation, std::move(call)});
}

const ClassInfo& Object::StaticClass() {
    static const ClassInfo info("Object");
    return info;
}
const ClassInfo& Object::Class() const {
    return StaticClass();
}

const std::vector<const ClassInfo*>& ClassInfo::All() {
    static const std::vector<const ClassInfo*> all = [] {
        std::vector<const ClassInfo*> classes;
        for (Description description : Registrations()) {
            classes.push_back(&description());
        }
        return classes;
    }();
    return all;
}

const ClassInfo* ClassInfo::Find(std::string_view className) {
    static const std::unordered_map<std::string_view, const ClassInfo*> byName = [] {
        std::unordered_map<std::string_view, const ClassInfo*> map;
        for (const ClassInfo* info : All()) {
            if (!map.emplace(info->name, info).second) {
                throw std::logic_error("Two described classes are called " + std::string(info->name));
            }
        }
        return map;
    }();
    auto at = byName.find(className);
    return at == byName.end() ? nullptr : at->second;
}

const FieldInfo* ClassInfo::FindField(std::string_view fieldName) const {
    for (const ClassInfo* info = this; info; info = info->base) {
        for (const FieldInfo& field : info->fields) {
            if (field.name == fieldName) {
                return &field;
            }
        }
    }
    return nullptr;
}

const OperationInfo* ClassInfo::FindOperation(std::string_view operationName) const {
    for (const ClassInfo* info = this; info; info = info->base) {
        for (const OperationInfo& operation : info->operations) {
            if (operation.name == operationName) {
                return &operation;
            }
        }
    }
    return nullptr;
}

bool ClassInfo::IsA(const ClassInfo& other) const {
    const ClassInfo* info = this;
    while (info && info != &other) {
        info = info->base;
    }
    return info != nullptr;
}

std::invalid_argument detail::Unexpected(const std::type_info& expected, const Param& got) {
    return std::invalid_argument("Expected " + TypeName(expected) + ", and got " + got.ToString());
}

std::string TypeName(std::type_index type) {
    return ReadableName(type.name());
}

std::string ReadableName(const char* symbol) {
    int status = 0;
    char* readable = abi::__cxa_demangle(symbol, nullptr, nullptr, &status);
    std::string name = status == 0 ? readable : symbol;
    std::free(readable);
    return name;
}

std::string_view WithoutParameters(std::string_view function) {
    int depth = 0;
    for (size_t i = function.rfind(')'); i < function.size(); --i) {
        depth += function[i] == ')' ? 1 : function[i] == '(' ? -1 : 0;
        if (depth == 0) {
            return function.substr(0, i);
        }
    }
    return function;
}

}  // namespace engine
