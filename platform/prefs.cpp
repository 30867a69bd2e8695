/*
 * Keeps typed settings in memory and stores them as text, one entry a line, each with a check
 * value. Every change passes through Change, which marks the entries as dirty and saves them if
 * m_autoSave is set. Load takes over a file as a whole or, if anything in it is wrong, sets it
 * aside and starts empty. m_fileLock is held for a whole load or save, m_entriesLock only while
 * the entries or m_dirty are used; where both are needed, m_fileLock comes first.
 */
#include "platform/prefs.h"

#include <sys/stat.h>

#include <charconv>

#include "engine/core/file.h"
#include "foundation/text/parse.h"
#include "platform/corvex_core.h"
#include "platform/data_folder.h"
#include "platform/device_identity.h"
#include "platform/kept_file.h"

namespace gridlane {

namespace {

/// This is part of every check value; files that were written with another one are refused.
constexpr std::string_view k_salt = "g7Rk2vLe";
constexpr char kEqualsChar = '=';
constexpr char kCommaChar = ',';
constexpr size_t kCheckDigits = 8;
// The index of the variant picks the code, so a new type needs its code at the same position here
// and a case in ParseValue.
constexpr char kTypeCodes[] = {'i', 'f', 's', 'b'};  // in the order of Prefs::Value

struct ValueText {
    std::string operator()(bool value) const { return value ? "True" : "False"; }
    std::string operator()(const std::string& value) const { return value; }
    // For a float, fmt writes the shortest text that reads back as the same number.
    std::string operator()(auto number) const { return fmt::to_string(number); }
};

// The pieces are hashed one after the other, so that a value of several megabytes needn't be copied.
uint32_t CheckValue(std::string_view key, std::string_view valueText) {
    // Each result is the start value of the next hash, so the order is key, value, device
    // identifier, salt. Because the device is part of it, a file copied from a device with another
    // identifier is refused.
    uint32_t hash = Prefs::FNV1aHash32(valueText, Prefs::FNV1aHash32(key));
    return Prefs::FNV1aHash32(k_salt, Prefs::FNV1aHash32(DeviceIdentity::DeviceIdentifier(), hash));
}

std::string FileText(const Prefs::Entries& entries) {
    // Twelve are used: the equals sign, eight digits, the comma, the type code and the line end.
    constexpr size_t kRoomForSigns = 16;  // around key and value
    // The count comes first, so that a file that was cut off between two lines is noticed. After
    // it, the number 5 under "lives" is written as "lives=", eight hexadecimal digits and ",i5".
    std::string text = fmt::format("{}\n", entries.size());
    for (const auto& [key, value] : entries) {
        std::string valueText = std::visit(ValueText(), value);
        text.reserve(text.size() + key.size() + valueText.size() + kRoomForSigns);
        fmt::format_to(std::back_inserter(text), "{}{}{:08X}{}{}", key, kEqualsChar, CheckValue(key, valueText),
                       kCommaChar, kTypeCodes[value.index()]);
        text.append(valueText).append("\n");
    }
    return text;
}

template <class T>
T ParseOrThrow(std::string_view text) {
    if (std::optional<T> value = Parse<T>(text)) {
        return *value;
    }
    throw std::runtime_error(fmt::format("'{}' can't be read", text));
}

Prefs::Value ParseValue(char typeCode, std::string_view text) {
    switch (typeCode) {
        case 'i':
            return ParseOrThrow<int32_t>(text);
        case 'f':
            return ParseOrThrow<float>(text);
        case 's':
            return std::string(text);
        case 'b':
            return ParseOrThrow<bool>(text);
        default:
            throw std::runtime_error("Invalid type code");
    }
}

Prefs::Entries::value_type ParseEntry(std::string_view line) {
    size_t equals = line.find(kEqualsChar);
    // The search starts at the equals sign, so a key may contain commas, and a value may contain
    // both signs. Without an equals sign both positions are npos; the sum below then wraps round
    // to 8, which differs from npos, and the line is refused.
    size_t comma = equals == std::string_view::npos ? equals : line.find(kCommaChar, equals);
    // In "lives=0123ABCD,i5" the equals sign is at 5, so the comma must be at 5 + 8 + 1 = 14. The
    // last condition demands a type code after it; the value itself may be empty, as in an empty
    // string.
    if (equals == 0 || comma != equals + kCheckDigits + 1 || comma + 1 >= line.size()) {
        throw std::runtime_error("Invalid pair format");
    }
    std::string_view key = line.substr(0, equals);
    std::string_view check = line.substr(equals + 1, kCheckDigits);
    std::string_view valueText = line.substr(comma + 2);
    uint32_t checkValue = 0;
    auto [end, error] = std::from_chars(check.data(), check.data() + check.size(), checkValue, 16);
    // The check covers the text as it stands in the file, before it is parsed, so even another
    // spelling of the same number is refused.
    if (error != std::errc() || end != check.data() + check.size() || checkValue != CheckValue(key, valueText)) {
        throw std::runtime_error("Check value error");
    }
    return {std::string(key), ParseValue(line[comma + 1], valueText)};
}

/// Takes the next line from the text, with any kind of line end.
std::string_view TakeLine(std::string_view& text) {
    if (text.empty()) {
        throw std::runtime_error("A line is missing");
    }
    // The last line may lack a line end: npos then becomes the length of the text.
    size_t end = std::min(text.find_first_of("\r\n"), text.size());
    std::string_view line = text.substr(0, end);
    text.remove_prefix(end);
    // A "\r\n" is removed as one line end, otherwise a single character, or nothing at the end of
    // the text.
    text.remove_prefix(text.starts_with("\r\n") ? 2 : std::min<size_t>(text.size(), 1));
    return line;
}

Prefs::Entries ParseFile(std::string_view text) {
    int count = ParseOrThrow<int>(TakeLine(text));
    if (count < 0) {
        throw std::runtime_error("Invalid count");
    }
    Prefs::Entries entries;
    for (int i = 0; i < count; ++i) {
        // If a key comes twice, insert keeps the first one. Lines beyond the count are not read.
        entries.insert(ParseEntry(TakeLine(text)));
    }
    return entries;
}

/// The identifier of the object to which a key "<GUID>.rest" belongs; the invalid one for other keys.
GUID OwnerOf(std::string_view key) {
    constexpr size_t kGUIDLength = 36;
    // A GUID takes 36 characters, so the point must be at index 36.
    if (key.size() <= kGUIDLength || key[kGUIDLength] != '.') {
        return GUID::Invalid;
    }
    return Parse<GUID>(key.substr(0, kGUIDLength)).value_or(GUID::Invalid);
}

}  // namespace

Prefs::Prefs(std::string_view sPrefsName, bool bSaveEverySet, Copies copies)
    : m_sFilename(BuildPath(sPrefsName)), m_autoSave(bSaveEverySet), m_copies(copies) {
    Load();
}

std::filesystem::path Prefs::BuildPath(std::string_view sPrefsName) {
    return DataFolder::Path() / fmt::format("{}.dat", sPrefsName);
}

int32_t Prefs::GetInt(std::string_view key, int32_t defaultValue) const {
    return Get(key, defaultValue);
}
bool Prefs::GetBool(std::string_view key, bool defaultValue) const {
    return Get(key, defaultValue);
}
float Prefs::GetFloat(std::string_view key, float defaultValue) const {
    return Get(key, defaultValue);
}
std::string Prefs::GetString(std::string_view key, std::string_view defaultValue) const {
    // Get takes its type from the default value, and the variant holds std::string, not
    // string_view.
    return Get(key, std::string(defaultValue));
}

template <class T>
T Prefs::Get(std::string_view key, T defaultValue) const {
    std::lock_guard lock(m_entriesLock);
    auto at = m_dict.find(key);
    // The type must be the one with which the key was set: GetInt on a stored float throws
    // std::bad_variant_access.
    return at == m_dict.end() ? defaultValue : std::get<T>(at->second);
}

void Prefs::SetInt(std::string_view key, int32_t value) {
    Set(key, value);
}
void Prefs::SetBool(std::string_view key, bool value) {
    Set(key, value);
}
void Prefs::SetFloat(std::string_view key, float value) {
    Set(key, value);
}
void Prefs::SetString(std::string_view key, std::string_view value) {
    // A line break would split the entry in the file. The setting keeps its earlier value.
    if (value.find_first_of("\r\n") != std::string_view::npos) {
        CorvexCore::LogError(fmt::format("The setting '{}' can't hold a text of several lines.", key));
        return;
    }
    Set(key, std::string(value));
}

void Prefs::Set(std::string_view key, Value value) {
    if (key.empty()) {
        CorvexCore::LogError(
            "Trying to set a value with an empty key. This is not possible. A non-empty key must be defined.");
        return;
    }
    // When the file is read, the first equals sign ends the key, so a key can't contain one.
    if (key.find_first_of("=\r\n") != std::string_view::npos) {
        CorvexCore::LogError(fmt::format("'{}' can't be the key of a setting.", key));
        return;
    }
    Change([&](Entries& entries) { entries.insert_or_assign(std::string(key), std::move(value)); });
}

// The callback runs while m_entriesLock is held, so it must work on the entries it is given and
// not call methods that take the lock. The inner block releases the lock before Save, which takes
// m_fileLock first and then this one.
void Prefs::Change(const std::function<void(Entries&)>& change) {
    {
        std::lock_guard lock(m_entriesLock);
        change(m_dict);
        m_dirty = true;
    }
    if (m_autoSave) {
        Save();
    }
}

bool Prefs::HasKey(std::string_view key) const {
    std::lock_guard lock(m_entriesLock);
    return m_dict.contains(key);
}

void Prefs::DeleteKey(std::string_view key) {
    Change([&](Entries& entries) { entries.erase(std::string(key)); });
}

void Prefs::Clear() {
    Change([](Entries& entries) { entries.clear(); });
    // With m_autoSave, Change has already called Save.
    if (!m_autoSave) {
        Save();
    }
}

void Prefs::Copy(const Prefs& other) {
    // The other entries are copied before Change locks this object, so the locks of two objects
    // are never held together.
    Change([copy = other.GetEntries()](Entries& entries) { entries = copy; });
}

void Prefs::PurgeGUIDPrefixedKeys(const std::vector<GUID>& retained) {
    auto isOutdated = [&](const Entries::value_type& entry) {
        GUID owner = OwnerOf(entry.first);
        // Keys that don't begin with a valid GUID and a point belong to no object and stay.
        return owner.IsValid() && std::ranges::find(retained, owner) == retained.end();
    };
    // Looks at a copy first, so that nothing is marked dirty or saved when there is nothing to
    // remove.
    if (std::ranges::any_of(GetEntries(), isOutdated)) {
        Change([&](Entries& entries) { std::erase_if(entries, isOutdated); });
    }
}

bool Prefs::Save(Force force) {
    // This returns true although nothing is written; the entries stay dirty until a later save.
    if (m_blockAutoSave && force == Force::No) {
        return true;
    }
    std::lock_guard fileLock(m_fileLock);
    std::string text;
    {
        std::lock_guard lock(m_entriesLock);
        // Only the text is made under this lock, so nobody who reads or sets a value has to wait
        // for the disk. m_dirty is cleared before writing, not after it, so that a change made
        // meanwhile marks the entries again.
        text = FileText(m_dict);
        m_dirty = false;
    }
    try {
        if (m_copies == Copies::LastGood) {
            KeptFile(m_sFilename).Write(text);
        } else {
            File::Write(m_sFilename, text, File::For::OwnerOnly);
        }
        return true;
    } catch (const std::exception& error) {
        Log::Error(fmt::format("Prefs: {}", error.what()));  // mostly a full disk, which needs no stack
        std::lock_guard lock(m_entriesLock);
        // The file lacks these entries, so they count as unsaved again.
        m_dirty = true;
        return false;
    }
}

/// Throws if there is a file that can't be read.
Prefs::Entries Prefs::Read() const {
    KeptFile file(m_sFilename);
    bool hasCopy = m_copies == Copies::LastGood;
    std::optional<std::string> text = hasCopy ? file.Read() : File::Read(m_sFilename);
    std::string name = m_sFilename.filename().string();
    // No text and no file is a normal first start. No text from a file that exists is an error,
    // which makes Load set the file aside.
    if (!text && !std::filesystem::exists(m_sFilename)) {
        CorvexCore::Log(fmt::format("Prefs: database '{}' does not yet exist so nothing to load.", name));
        return {};
    }
    if (!text) {
        throw std::runtime_error("The file can't be read");
    }
    Entries entries = ParseFile(*text);
    // Done only after parsing, so that a text with a wrong check value never gets into the copy.
    if (hasCopy) {
        file.MendCopy(*text);
    }
    CorvexCore::Log(
        fmt::format("Prefs: successfully loaded prefs database '{}' with {} entries.", name, entries.size()));
    return entries;
}

void Prefs::Load() {
    std::lock_guard fileLock(m_fileLock);
    // Stays empty if Read throws, so a single bad line means that none of the file's entries are
    // used.
    Entries entries;
    m_wasRefused = false;
    try {
        entries = Read();
    } catch (const std::exception& error) {
        CorvexCore::Log(fmt::format("Prefs: '{}' parse error! {}", m_sFilename.filename().string(), error.what()));
        KeptFile(m_sFilename).SetAside();
        m_wasRefused = true;
    }
    std::lock_guard lock(m_entriesLock);
    m_dict = std::move(entries);
    m_dirty = false;
}

int Prefs::Count() const {
    std::lock_guard lock(m_entriesLock);
    return static_cast<int>(m_dict.size());
}

bool Prefs::Dirty() const {
    std::lock_guard lock(m_entriesLock);
    return m_dirty;
}

DateTime Prefs::LastWriteAccessUTC() const {
    struct stat facts{};
    // Without a file, or if its facts can't be read, this is the earliest date.
    return ::stat(m_sFilename.c_str(), &facts) == 0 ? DateTime::FromUnixSeconds(facts.st_mtime) : DateTime::Min();
}

Prefs::Entries Prefs::GetEntries() const {
    std::lock_guard lock(m_entriesLock);
    return m_dict;
}

std::string Prefs::ToString() const {
    return FileText(GetEntries());
}

uint32_t Prefs::FNV1aHash32(std::string_view text, uint32_t hash) {
    for (char byte : text) {
        // The cast matters where char is signed: a byte above 127 would otherwise be extended with
        // ones and change the upper 24 bits too. The product wraps at 32 bits, as FNV-1a expects.
        hash = (hash ^ static_cast<uint8_t>(byte)) * 16777619u;
    }
    return hash;
}

}  // namespace gridlane
