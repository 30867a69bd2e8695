/*
 * Converts JSON values into typed fields in memory, guided by the descriptions that classes give
 * of their fields. ReadFields matches keys to fields, ReadField turns an exception into a logged
 * complaint, and ReadValue picks the conversion by the field's kind, coming back to itself for the
 * parts of lists and records. Below ReadField errors are raised, not logged, so one wrong part
 * ends the reading of its field while the other fields are still read. References and bindings go
 * to virtual methods, which raise an error unless a derived reader overrides them.
 */
#include "engine/assets/authored.h"

#include "engine/assets/assets.h"
#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/core/signal.h"
#include "engine/view/look.h"

namespace engine {

namespace {

void Expect(bool condition, const char* expected, const Json& json) {
    if (!condition) {
        throw std::runtime_error(fmt::format("expected {}, not {}", expected, JsonText(json)));
    }
}

/// Whether an integer of so many bytes, signed or unsigned, can hold the number.
bool Fits(int64_t number, size_t bytes) {
    size_t bits = 8 * bytes;
    // Eight bytes are accepted before shifting, because a shift by 64 bits is undefined. Otherwise
    // the shift must leave 0 or, for a negative number, nothing but sign bits. With one byte, 255
    // >> 8 is 0 and -128 >> 7 is -1, so both fit; 256 gives 1 and 2, and -129 gives -1 and -2, so
    // neither does.
    return bytes >= sizeof number || number >> bits == 0 || number >> (bits - 1) == -1;
}

int64_t EnumNumber(const EnumType& type, const Json& json) {
    if (json.is_number_integer()) {
        return json.get<int64_t>();
    }
    Expect(json.is_string(), "the name of a value", json);
    std::optional<int64_t> number = type.ValueOf(json.get_ref<const std::string&>());
    Expect(number.has_value(), ("a value of " + type.Name()).c_str(), json);
    return *number;
}

/// Reads "UIEventCode.Login".
EnumValue AnyEnum(const Json& json) {
    Expect(json.is_string(), "an enumeration and its value", json);
    const auto& text = json.get_ref<const std::string&>();
    size_t dot = text.rfind('.');
    const EnumType* type = EnumType::Find(text.substr(0, dot));
    // "UIEventCode.Login" has its last dot at 11, which splits it into "UIEventCode" and "Login".
    // Without a dot the whole text is looked up, so an enumeration's bare name does find a type;
    // the test for npos turns it down before dot + 1 wraps to 0.
    Expect(type && dot != std::string::npos, "a known enumeration and its value", json);
    return {type, static_cast<int32_t>(EnumNumber(*type, text.substr(dot + 1)))};
}

}  // namespace

void AuthoredReader::Complain(std::string_view place, std::string_view complaint) const {
    Log::Error(fmt::format("{}: {}: {}", m_file, place, complaint));
}

void AuthoredReader::ReadFields(Object& object, const Json& fields) {
    for (const auto& [key, value] : fields.items()) {
        const FieldInfo* field = object.Class().FindField(key);
        // An injected field counts as unknown to the file. The key "type" is excused only after
        // this lookup, so a class that describes a field of that name still gets its value.
        if (field && !field->injected) {
            ReadField(object, *field, value);
        } else if (key != "type") {
            Complain(object.Class().name, "there is no field " + key);
        }
    }
    // Runs even when some fields were wrong, because ReadField has caught their errors. OnAuthored
    // can therefore meet fields that still have their defaults.
    Finish(object);
}

void AuthoredReader::ReadField(Object& object, const FieldInfo& field, const Json& value) {
    try {
        // Lists and records are written part by part, so what was read before a wrong part stays
        // in the field.
        ReadValue(field.valueType(), field.address(object, field.member), value);
    } catch (const std::exception& error) {
        Complain(fmt::format("{}.{}", object.Class().name, field.name), error.what());
    }
}

void AuthoredReader::ReadValue(const ValueType& type, void* value, const Json& json) {
    using Kind = ValueType::Kind;
    switch (type.kind) {
        case Kind::Bool:
            Expect(json.is_boolean(), "true or false", json);
            *static_cast<bool*>(value) = json.get<bool>();
            break;
        case Kind::Integer:
            Expect(json.is_number_integer(), "a whole number", json);
            Expect(Fits(json.get<int64_t>(), type.size), "a smaller number", json);
            type.WriteInteger(value, json.get<int64_t>());
            break;
        case Kind::Float:
            Expect(json.is_number(), "a number", json);
            if (type.size == sizeof(float)) {
                *static_cast<float*>(value) = json.get<float>();
            } else {
                *static_cast<double*>(value) = json.get<double>();
            }
            break;
        case Kind::Text:
            Expect(json.is_string(), "a text", json);
            *static_cast<std::string*>(value) = json.get<std::string>();
            break;
        case Kind::Enum:
            type.WriteInteger(value, EnumNumber(*type.enumeration, json));
            break;
        case Kind::AnyEnum:
            *static_cast<EnumValue*>(value) = AnyEnum(json);
            break;
        case Kind::Guid:
            Expect(json.is_string(), "a GUID", json);
            static_cast<GUID*>(value)->Set(json.get<std::string>());
            break;
        case Kind::Floats:
            // The size fixes the count: a field of 12 bytes takes exactly three numbers.
            Expect(json.is_array() && json.size() * sizeof(float) == type.size, "as many numbers as it has", json);
            for (size_t i = 0; i < json.size(); ++i) {
                static_cast<float*>(value)[i] = json[i].get<float>();
            }
            break;
        case Kind::Record:
            ReadRecord(type, value, json);
            break;
        case Kind::List:
            Expect(json.is_array(), "a list", json);
            type.resize(value, json.size());
            for (size_t i = 0; i < json.size(); ++i) {
                ReadValue(*type.element, type.at(value, i), json[i]);
            }
            break;
        case Kind::Reference:
            if (json.is_null()) {
                type.assign(value, nullptr);
            } else {
                Expect(json.is_string(), "the path of an object", json);
                ReadReference(type, value, json.get<std::string>());
            }
            break;
        case Kind::Asset: {
            Expect(json.is_string() || json.is_null(), "the name of an asset", json);
            std::shared_ptr<Object> asset;
            if (json.is_string()) {
                asset = Assets::GetAny(type.targetType, json.get<std::string>());
                Expect(asset != nullptr, "an asset that exists", json);
            }
            // A JSON null arrives here as a null pointer, while a name without an asset has raised
            // an error above. The local shared_ptr holds the asset until assign is done with it.
            Expect(type.assign(value, asset.get()), "an asset of another class", json);
            break;
        }
        case Kind::Signal: {
            std::vector<Binding>& bindings = type.bindings(value);
            // Earlier bindings are replaced, not added to. A single binding is wrapped into a list
            // of one, so that both spellings take the same loop.
            bindings.clear();
            for (const Json& binding : json.is_array() ? json : Json::array({json})) {
                ReadBinding(bindings.emplace_back(), binding);
            }
            break;
        }
        case Kind::Other:
            throw std::runtime_error("fields of type " + TypeName(type.type) + " can't be authored");
    }
}

void AuthoredReader::ReadRecord(const ValueType& type, void* value, const Json& json) {
    if (json.is_string() && (type.type == typeid(Color) || type.type == typeid(Color32))) {
        const auto& text = json.get_ref<const std::string&>();
        std::optional<Color32> color = Look::Find(text);
        color = color ? color : ColorFromHex(text);
        Expect(color.has_value(), "a colour", json);
        if (type.type == typeid(Color)) {
            *static_cast<Color*>(value) = *color;
        } else {
            *static_cast<Color32*>(value) = *color;
        }
        return;
    }
    auto* bytes = static_cast<std::byte*>(value);
    if (json.is_array()) {  // it lists the members in their order
        // A shorter list is allowed: two values for a record of four members set the first two and
        // leave the others as they were.
        Expect(json.size() <= type.members.size(), "fewer values", json);
        for (size_t i = 0; i < json.size(); ++i) {
            ReadValue(type.members[i].type, bytes + type.members[i].offset, json[i]);
        }
        return;
    }
    Expect(json.is_object(), "a record", json);
    for (const auto& [key, part] : json.items()) {
        auto member = std::ranges::find(type.members, key, &MemberInfo::name);
        if (member == type.members.end()) {
            // Unlike an unknown field in ReadFields, this ends the reading, and the members after
            // it aren't set.
            throw std::runtime_error("there is no member " + key);
        }
        ReadValue(member->type, bytes + member->offset, part);
    }
}

void AuthoredReader::ReadReference(const ValueType&, void*, const std::string& path) {
    throw std::runtime_error("'" + path + "': only templates can refer to objects");
}

void AuthoredReader::ReadBinding(Binding&, const Json&) {
    throw std::runtime_error("only templates can bind operations");
}

Param AuthoredReader::ReadParam(const Json& json) const {
    switch (json.type()) {
        case Json::value_t::boolean:
            return json.get<bool>();
        case Json::value_t::number_integer:
        case Json::value_t::number_unsigned: {
            auto number = json.get<int64_t>();
            // The smaller type is preferred: 3 becomes an int32_t, while 3000000000 is above its
            // limit of 2147483647 and stays an int64_t.
            return std::in_range<int32_t>(number) ? Param(static_cast<int32_t>(number)) : Param(number);
        }
        case Json::value_t::number_float:
            return json.get<float>();
        case Json::value_t::string: {
            // "UIEventCode.Login" is an enumeration's value when there is such an enumeration, else a text.
            const auto& text = json.get_ref<const std::string&>();
            // Once the part before the last dot names an enumeration, the text must also name one
            // of its values: AnyEnum raises an error for a wrong one instead of passing it on as
            // plain text.
            return EnumType::Find(text.substr(0, text.rfind('.'))) ? Param(AnyEnum(json)) : Param(text);
        }
        case Json::value_t::null:
            return {};
        default:
            throw std::runtime_error("an operation can't take " + JsonText(json));
    }
}

}  // namespace engine
