// Reads a JSON text value by value, without building a tree.
#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

namespace gridlane {

/// Raised for a text that can't be read as what it should be; says what was expected and where.
class RecordError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// The reader is strict: every call names the kind of value that must follow, and anything else raises RecordError.
/// Keys are compared as they are written; escapes in them aren't decoded.
class JsonReader {
public:
    /// The text must outlive the reader. Bytes that aren't UTF-8 read as U+FFFD.
    explicit JsonReader(std::string_view text);

    /// If the next value is a null, reads it and returns true.
    bool ReadNull();
    bool ReadBool();
    int32_t ReadInt();
    int64_t ReadLong();
    float ReadFloat();
    /// Reads a text into `text`, whose old content is replaced.
    void ReadText(std::string& text);

    /// while (json.ReadKey()) { look at Key(), then read or skip the value }
    void BeginObject() { Begin('{'); }
    bool ReadKey();
    std::string_view Key() const { return m_key; }

    /// while (json.HasItem()) { read or skip the item }
    void BeginArray() { Begin('['); }
    bool HasItem() { return Continues(']'); }

    /// Reads past one value of any kind.
    void Skip();
    /// Call it at the end: raises an error if anything but white space follows.
    void End();

    /// The first byte of the next value; 0 at the end of the text.
    char Peek();
    [[noreturn]] void Fail(std::string_view expected) const;

private:
    void Begin(char opening);
    bool Continues(char closing);
    void SkipText();
    void SkipNumber();
    bool Matches(std::string_view literal);
    template <class T>
    T ReadNumber(std::string_view expected);
    void ReadEscape(std::string& text);
    uint32_t ReadCodeUnit();

    std::shared_ptr<const std::string> m_repairedText;
    const char* m_start;
    const char* m_at;
    const char* m_end;
    std::string_view m_key;  // the last key that was read
    bool m_isFirst = false;  // whether nothing has been read yet of the object or array just begun
    int m_depth = 0;
};

}  // namespace gridlane
