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
/// The same for a symbol as the compiler writes it; also for functions.
std::string ReadableName(const char* symbol);
/// "Routine gridlane::ShopScreen::Show" of "Routine gridlane::ShopScreen::Show(int) const".
std::string_view WithoutParameters(std::string_view function);

struct FieldInfo {
    using Member = std::array<std::byte, sizeof(int Object::*)>;  // a pointer to a data member of any class

    std::string_view name;
    std::type_index type;  // the field's own type: Ref<Label>, int; of an injected field the service's: IStore
    bool injected;
    Member member;
    void* (*address)(Object& object, const Member& member);  // where the field lies in an object
    const ValueType& (*valueType)();                         // how to read and write it; null for an injected one
    bool (*take)(void* field, Object* service);              // sets an injected field, by Use::Take; null for others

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
    uint32_t number;  // a small number that no other class has
    const ClassInfo* base = nullptr;
    std::vector<FieldInfo> fields;                  // the class's own, in the order of its description
    std::vector<OperationInfo> operations;          // the class's own
    std::unique_ptr<Object> (*create)() = nullptr;  // null for abstract classes
    FrameHookSet hooks;                             // including inherited ones

    /// These two are not inline, because so many sources describe a class.
    void Add(const FieldInfo& field);
    void Add(std::string_view operation, std::function<void(Object&, const Param&)> call);

    /// Looks among the class's own fields and operations first, then among those of its bases; null when none has that
    /// name.
    const FieldInfo* FindField(std::string_view fieldName) const;
    const OperationInfo* FindOperation(std::string_view operationName) const;
    bool IsA(const ClassInfo& other) const;

    /// The described class of that name; null when there is none.
    static const ClassInfo* Find(std::string_view className);
    static const std::vector<const ClassInfo*>& All();
};

}  // namespace engine

#include "engine/core/describe_detail.h"

/// The first line of a class: DESCRIBE(ShopScreen, Screen, title, price, store, Open). What a member is follows from
/// its type: a Use is injected, a member function is an operation, anything else is authored. Private members may be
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

/// Finds out which frame hooks a class overrides. Each class has its own copy, because its hooks may be private.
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

/// Put it in the class's source file: it registers the class under its name.
#define DESCRIBED(Type)                                                                             \
    const ::engine::ClassInfo& Type::StaticClass() {                                                \
        static const auto* info = new ::engine::ClassInfo(::engine::detail::Describe<Type>(#Type)); \
        return *info;                                                                               \
    }                                                                                               \
    const ::engine::ClassInfo& Type::Class() const {                                                \
        return StaticClass();                                                                       \
    }                                                                                               \
    [[maybe_unused]] static const bool s_described##Type = ::engine::detail::Register(&Type::StaticClass);
