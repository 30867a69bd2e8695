// Takes authored data over into described fields.
#pragma once

#include <string>

#include "engine/core/describe.h"
#include "engine/core/json_fwd.h"

namespace engine {

/// What a file says wrongly is logged with its place; the field keeps its default.
class AuthoredReader {
public:
    explicit AuthoredReader(std::string file) : m_file(std::move(file)) {}
    virtual ~AuthoredReader() = default;

    /// Every key but "type" is a described field.
    void ReadFields(Object& object, const Json& fields);
    void ReadField(Object& object, const FieldInfo& field, const Json& value);
    /// Tells an object that its fields are filled.
    static void Finish(Object& object) { object.OnAuthored(); }
    void Complain(std::string_view place, std::string_view complaint) const;

protected:
    /// What a reference means. Only templates have objects to refer to.
    virtual void ReadReference(const ValueType& type, void* value, const std::string& path);
    virtual void ReadBinding(Binding& binding, const Json& json);

    /// Raises std::runtime_error when the data can't be that.
    void ReadValue(const ValueType& type, void* value, const Json& json);
    Param ReadParam(const Json& json) const;

private:
    void ReadRecord(const ValueType& type, void* value, const Json& json);

    std::string m_file;
};

}  // namespace engine
