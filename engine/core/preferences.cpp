/*
 * Holds one JSON object in memory for the whole program, with the file it came from and a mark for
 * unsaved changes. Open replaces all of it, the setters and deletions set the mark, and Save
 * writes only when the mark is set and a file is named. There is no lock around this shared state.
 */
#include "engine/core/preferences.h"

#include "engine/core/file.h"
#include "engine/core/json.h"
#include "engine/core/log.h"

namespace engine {

namespace {

struct Store {
    std::filesystem::path file;
    Json values = Json::object();
    bool changed = false;
};
Store s_store;

void Set(const std::string& key, Json value) {
    s_store.values[key] = std::move(value);
    s_store.changed = true;
}

// The type is checked before the conversion, so a mismatch gives the fallback instead of an
// exception. With an integer 3 stored, GetFloat returns its fallback, because is_number_float is
// false for it.
template <class T>
T Get(const std::string& key, bool (Json::*isOfType)() const noexcept, T otherwise) {
    auto at = s_store.values.find(key);
    return at != s_store.values.end() && ((*at).*isOfType)() ? at->get<T>() : otherwise;
}

}  // namespace

void Preferences::Open(std::filesystem::path file) {
    // Values that were set before this call are dropped, together with their mark.
    s_store = {.file = std::move(file)};
    if (std::optional<std::string> content = File::Read(s_store.file)) {
        // With false as the last argument a syntax error doesn't throw but gives a discarded
        // value, which fails the is_object check just as a list or a bare number does.
        Json values = Json::parse(*content, nullptr, false);
        if (values.is_object()) {
            s_store.values = std::move(values);
        } else {
            Log::Error(s_store.file.string() + " can't be read; the engine's preferences start anew");
        }
    }
}

bool Preferences::Has(const std::string& key) {
    return s_store.values.contains(key);
}
std::string Preferences::GetText(const std::string& key, const std::string& otherwise) {
    return Get(key, &Json::is_string, otherwise);
}
int Preferences::GetInt(const std::string& key, int otherwise) {
    return Get(key, &Json::is_number_integer, otherwise);
}
float Preferences::GetFloat(const std::string& key, float otherwise) {
    return Get(key, &Json::is_number_float, otherwise);
}
void Preferences::SetText(const std::string& key, const std::string& value) {
    Set(key, value);
}
void Preferences::SetInt(const std::string& key, int value) {
    Set(key, value);
}
void Preferences::SetFloat(const std::string& key, float value) {
    Set(key, value);
}
void Preferences::Delete(const std::string& key) {
    // Or-ed in, so that deleting a missing key doesn't clear the mark of an earlier change.
    s_store.changed |= s_store.values.erase(key) > 0;
}
void Preferences::DeleteAll() {
    s_store.values = Json::object();
    s_store.changed = true;
}

void Preferences::Save() {
    if (!s_store.changed || s_store.file.empty()) {
        return;
    }
    try {
        File::Write(s_store.file, JsonText(s_store.values, 2));
        // Reached only when the write didn't throw; after a failure the mark stays and the next
        // Save tries again.
        s_store.changed = false;
    } catch (...) {
        Log::Exception("The engine's preferences can't be saved");
    }
}

}  // namespace engine
