// Fills the described fields of objects with what the files in data/ say.
#pragma once

#include <string>

#include "engine/core/describe.h"
#include "engine/core/json_fwd.h"

namespace engine {

/// A wrong value is logged with its place in the file; the field keeps its default.
class AuthoredReader {
public:
    explicit AuthoredReader(std::string file) : m_file(std::move(file)) {}
    virtual ~AuthoredReader() = default;

    /// Fills an object's fields. Every key but "type" must name a described field.
    void ReadFields(Object& object, const Json& fields);
    void ReadField(Object& object, const FieldInfo& field, const Json& value);
    /// Tells an object that its fields are filled.
    static void Finish(Object& object) { object.OnAuthored(); }
    void Complain(std::string_view place, std::string_view complaint) const;

protected:
    /// Makes a reference refer to the object at that path. Only templates have such objects; here it raises an error.
    virtual void ReadReference(const ValueType& type, void* value, const std::string& path);
    virtual void ReadBinding(Binding& binding, const Json& json);

    /// Raises std::runtime_error when the data doesn't fit the type.
    void ReadValue(const ValueType& type, void* value, const Json& json);
    Param ReadParam(const Json& json) const;

private:
    void ReadRecord(const ValueType& type, void* value, const Json& json);

    std::string m_file;
};

}  // namespace engine
