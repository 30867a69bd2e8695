// One description per class: its base, its authored fields, its injected services and its named operations. Templates,
// injection, design sheets, difference reports and look-ups by property path all read this one list.
#pragma once

#include <array>
#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/core/members.h"
#include "engine/core/object.h"
#include "engine/core/param.h"
#include "engine/core/value_type.h"

namespace engine {

/// "gridlane::CardRecord" for a type, in a form that a person reads.
std::string TypeName(std::type_index type);
/// The same for a name as the compiler writes it, also of a function.
std::string ReadableName(const char* symbol);
/// "Routine gridlane::ShopScreen::Show" of "Routine gridlane::ShopScreen::Show(int) const".
std::string_view WithoutParameters(std::string_view function);

struct FieldInfo {
    using Member = std::array<std::byte, sizeof(int Object::*)>;  // a pointer to a data member of any class

    std::string_view name;
    std::type_index type;  // of the field itself: Ref<Label>, int; of an injected one the service: IStore
    bool injected;
    Member member;
    void* (*address)(Object& object, const Member& member);  // where the field lies in an object
    const ValueType& (*valueType)();                         // how to read and write it; null for an injected one
    bool (*take)(void* field, Object* service);              // Use::Take of an injected one, else null

    template <class T>
    T& In(Object& object) const {
        return *static_cast<T*>(address(object, member));
    }
};

struct OperationInfo {
    std::string_view name;
    std::function<void(Object&, const Param&)> call;
};

/// Which per-frame hooks a component class overrides; those of plain objects are all false.
struct FrameHookSet {
    bool firstFrame = false;
    bool frame = false;
    bool lateFrame = false;
};

class ClassInfo {
public:
    explicit ClassInfo(std::string_view className);
    ClassInfo(ClassInfo&& other) noexcept;
    ~ClassInfo();

    std::string_view name;
    uint32_t number;  // of its own, small
    const ClassInfo* base = nullptr;
    std::vector<FieldInfo> fields;                  // own ones, in the order of the description
    std::vector<OperationInfo> operations;          // own ones
    std::unique_ptr<Object> (*create)() = nullptr;  // null for abstract classes
    FrameHookSet hooks;                             // own and inherited ones

    /// Out of line, for the many sources that describe a class.
    void Add(const FieldInfo& field);
    void Add(std::string_view operation, std::function<void(Object&, const Param&)> call);

    /// Own fields and operations first, then those of the bases; null when there is none of that name.
    const FieldInfo* FindField(std::string_view fieldName) const;
    const OperationInfo* FindOperation(std::string_view operationName) const;
    bool IsA(const ClassInfo& other) const;

    /// The described class of that name; null when there is none.
    static const ClassInfo* Find(std::string_view className);
    static const std::vector<const ClassInfo*>& All();
};

}  // namespace engine

#include "engine/core/describe_detail.h"

/// In the class, first: DESCRIBE(ShopScreen, Screen, title, price, store, Open). What a member is follows from its
/// type: a Use is injected, a member function is an operation, anything else is authored. Private members may be
/// listed.
#define DESCRIBE(Type, BaseType, ...)                  \
public:                                                \
    using DescribedBase = BaseType;                    \
    static const ::engine::ClassInfo& StaticClass();   \
    const ::engine::ClassInfo& Class() const override; \
    using Described = Type;                            \
    GRIDLANE_FRAME_HOOKS                               \
    MEMBERS(Type __VA_OPT__(, ) __VA_ARGS__)           \
                                                       \
private:

/// Written into each class, because a class may keep its hooks to itself.
#define GRIDLANE_FRAME_HOOKS                                                                                   \
    template <class Self>                                                                                      \
    static constexpr ::engine::FrameHookSet OwnFrameHooks() {                                                  \
        if constexpr (std::is_base_of_v<::engine::Component, Self>) {                                          \
            using ::engine::detail::Overrides;                                                                 \
            return {Overrides(&Self::OnFirstFrame), Overrides(&Self::OnFrame), Overrides(&Self::OnLateFrame)}; \
        } else {                                                                                               \
            return {};                                                                                         \
        }                                                                                                      \
    }

/// In the source file: registers the class under its name.
#define DESCRIBED(Type)                                                                             \
    const ::engine::ClassInfo& Type::StaticClass() {                                                \
        static const auto* info = new ::engine::ClassInfo(::engine::detail::Describe<Type>(#Type)); \
        return *info;                                                                               \
    }                                                                                               \
    const ::engine::ClassInfo& Type::Class() const {                                                \
        return StaticClass();                                                                       \
    }                                                                                               \
    [[maybe_unused]] static const bool s_described##Type = ::engine::detail::Register(&Type::StaticClass);
