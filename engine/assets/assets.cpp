#include "engine/assets/assets.h"

#include <algorithm>
#include <map>
#include <mutex>
#include <set>
#include <unordered_map>

#include "engine/assets/authored.h"
#include "engine/assets/loaded_assets.h"
#include "engine/core/describe.h"
#include "engine/core/file.h"
#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/program/main_thread.h"
#include "engine/program/workers.h"

namespace engine {

namespace {

/// One kind of asset, with its files and what was loaded of them.
struct Store {
    Assets::Kind kind;
    bool indexed = false;
    std::map<std::string, std::filesystem::path> files{};               // by full name
    std::unordered_map<std::string, std::string> fullNames{};           // by the name without its folder
    std::unordered_map<std::string, std::shared_ptr<Object>> loaded{};  // by full name
    std::unordered_map<std::string, std::weak_ptr<Object>> released{};  // let go here, but maybe still held by others
    std::unordered_map<std::string, std::weak_ptr<AssetLoad>> loads{};  // under way
    std::set<std::string> making{};                                     // are being made now, and may ask for others
};

struct Shelf {
    std::filesystem::path root = "data";
    std::map<std::type_index, Store> stores;
    uint64_t loadsBegun = 0;
    std::mutex mutex;
    std::map<uint64_t, std::function<void()>> deliveries;  // loads that have been read, by their number
};

/// {"type": "GameMode", ...}: any described class, filled from its file.
Assets::Maker ReadDescribed(const std::filesystem::path& file, const std::string&) {
    auto content = std::make_shared<const Json>(ParseJson(File::Read(file).value_or("")));
    return [content, file]() -> std::shared_ptr<Object> {
        std::string type = content->value("type", "");
        const ClassInfo* info = ClassInfo::Find(type);
        if (!info || !info->create) {
            throw std::runtime_error(fmt::format("{}: there is no class '{}'", file.string(), type));
        }
        std::shared_ptr<Object> object = info->create();
        AuthoredReader(file.string()).ReadFields(*object, *content);
        return object;
    };
}

/// Filled before main() runs, and never destroyed.
Shelf& Everything() {
    static auto* shelf = [] {
        auto* made = new Shelf;
        made->stores.emplace(typeid(Object), Store{{"assets", {".json"}, &ReadDescribed}});
        return made;
    }();
    return *shelf;
}

void Index(Store& store) {
    std::filesystem::path folder = Everything().root / store.kind.folder;
    std::error_code missing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missing)) {
        std::filesystem::path file = entry.path();
        if (std::ranges::find(store.kind.endings, file.extension().string()) != store.kind.endings.end()) {
            store.files.emplace(file.lexically_relative(folder).replace_extension().generic_string(), file);
        }
    }
    for (const auto& [fullName, file] : store.files) {
        store.fullNames.emplace(file.stem().string(), fullName);
    }
    store.indexed = true;
}

/// The store of that type; types without a store of their own share the one of all described classes.
Store& StoreOf(std::type_index type) {
    auto& stores = Everything().stores;
    auto at = stores.find(type);
    Store& store = at == stores.end() ? stores.at(typeid(Object)) : at->second;
    if (!store.indexed) {
        Index(store);
    }
    return store;
}

/// An asset's full name. Without a file it is the given name, for kinds that can make an asset from its name alone.
std::string FullName(const Store& store, const std::string& name) {
    auto at = store.files.contains(name) ? store.fullNames.end() : store.fullNames.find(name);
    return at == store.fullNames.end() ? name : at->second;
}

Assets::Maker Read(const Assets::Kind& kind, const std::filesystem::path& file, const std::string& name) {
    if (!file.empty()) {
        return kind.read(file, name);
    }
    return [&kind, name] { return kind.otherwise ? kind.otherwise(name) : nullptr; };
}

/// Makes the object from what was read, gives it its name and keeps it.
std::shared_ptr<Object> Keep(Store& store, const std::string& fullName, const std::function<Assets::Maker()>& read) {
    std::shared_ptr<Object> object;
    if (!store.making.insert(fullName).second) {
        Log::Error("The asset '" + fullName + "' needs itself");
        return nullptr;
    }
    try {
        object = read()();
        const FieldInfo* field = object ? object->Class().FindField("name") : nullptr;
        if (field && field->type == typeid(std::string)) {
            field->In<std::string>(*object) = fullName.substr(fullName.rfind('/') + 1);
        }
    } catch (...) {
        Log::Exception("The asset '" + fullName + "' can't be loaded");
    }
    store.making.erase(fullName);
    if (object) {
        store.loaded[fullName] = object;
    }
    return object;
}

std::shared_ptr<Object> Loaded(Store& store, const std::string& fullName) {
    if (auto released = store.released.extract(fullName); released && !released.mapped().expired()) {
        store.loaded[fullName] = released.mapped().lock();
    }
    auto at = store.loaded.find(fullName);
    return at == store.loaded.end() ? nullptr : at->second;
}

/// A worker hands over what it has read. What was asked for first is delivered first, whichever worker was quicker.
void HandOver(uint64_t number, std::function<void()> delivery) {
    Shelf& shelf = Everything();
    std::lock_guard lock(shelf.mutex);
    shelf.deliveries[number] = std::move(delivery);
    MainThread::Answer([&shelf] {
        std::unique_lock taking(shelf.mutex);
        auto first = shelf.deliveries.extract(shelf.deliveries.begin());
        taking.unlock();
        first.mapped()();
    });
}

std::filesystem::path FileOf(const Store& store, const std::string& fullName) {
    auto at = store.files.find(fullName);
    return at == store.files.end() ? std::filesystem::path() : at->second;
}

}  // namespace

void AssetLoad::WhenDone(std::function<void()> call) {
    if (m_done) {
        MainThread::Answer(std::move(call));
    } else {
        m_calls.push_back(std::move(call));
    }
}

void AssetLoad::Finish() {
    // An asset that asks for itself while it is being made gets null.
    if (auto make = std::exchange(m_make, nullptr)) {
        m_result = make();
        m_done = true;
    }
}

void AssetLoad::Deliver() {
    Finish();
    for (const auto& call : std::exchange(m_calls, {})) {
        try {
            call();
        } catch (...) {
            Log::Exception("What followed a loaded asset");
        }
    }
}

std::shared_ptr<Object> Assets::GetAny(std::type_index type, const std::string& name) {
    Store& store = StoreOf(type);
    std::string fullName = FullName(store, name);
    std::shared_ptr<Object> asset = Loaded(store, fullName);
    if (auto at = store.loads.find(fullName); at != store.loads.end()) {
        if (std::shared_ptr<AssetLoad> load = at->second.lock()) {
            load->Finish();
            return asset ? asset : load->m_result;
        }
    }
    return asset ? asset : Keep(store, fullName, [&] { return Read(store.kind, FileOf(store, fullName), fullName); });
}

std::shared_ptr<AssetLoad> Assets::LoadAny(std::type_index type, const std::string& name) {
    Store& store = StoreOf(type);
    std::string fullName = FullName(store, name);
    if (std::shared_ptr<AssetLoad> present = store.loads[fullName].lock(); present && !present->m_done) {
        return present;
    }
    auto load = std::make_shared<AssetLoad>();
    store.loads[fullName] = load;
    if (std::shared_ptr<Object> asset = Loaded(store, fullName)) {
        load->m_make = [asset] { return asset; };
        if (Workers::AreRepeatable()) {  // wait a frame all the same: what was loaded earlier must change nothing
            MainThread::Answer([load] { load->Deliver(); });
        } else {
            load->Finish();
        }
        return load;
    }
    // The answer takes the last hold on the load with it, so that nothing of it ends on the worker thread.
    std::function<void()> answer = [load] { load->Deliver(); };
    auto reading = std::make_shared<std::future<Maker>>(
        Workers::Run([&kind = store.kind, file = FileOf(store, fullName), fullName, number = Everything().loadsBegun++,
                      answer = std::move(answer)]() mutable {
            std::function<void()> told = std::move(answer);
            std::shared_ptr<void> atTheEnd(nullptr, [&](void*) { HandOver(number, std::move(told)); });
            return Read(kind, file, fullName);
        }));
    load->m_make = [&store, fullName, reading] { return Keep(store, fullName, [&] { return reading->get(); }); };
    return load;
}

std::vector<std::string> Assets::NamesOf(std::type_index type, std::string_view prefix) {
    std::vector<std::string> names;
    for (const auto& [name, file] : StoreOf(type).files) {
        if (name.starts_with(prefix)) {
            names.push_back(name);
        }
    }
    return names;
}

bool Assets::RegisterAny(std::type_index type, Kind kind) {
    return Everything().stores.emplace(type, Store{std::move(kind)}).second;
}

void Assets::ReleaseUnused() {
    // One asset may hold another, so that letting go of the first frees the second.
    bool released = true;
    while (released) {
        released = false;
        for (auto& [type, store] : Everything().stores) {
            released |=
                std::erase_if(store.loaded, [](const auto& asset) { return asset.second.use_count() == 1; }) > 0;
        }
    }
}

void Assets::ReleaseUnused(std::type_index type, const std::string& name) {
    Store& store = StoreOf(type);
    // A picture is often still on the screen when it is released: it leaves with its last holder.
    if (auto asset = store.loaded.extract(FullName(store, name))) {
        store.released[asset.key()] = asset.mapped();
    }
}

std::vector<std::pair<std::string, std::shared_ptr<Object>>> LoadedAssets() {
    std::vector<std::pair<std::string, std::shared_ptr<Object>>> all;
    for (const auto& [type, store] : Everything().stores) {
        all.insert(all.end(), store.loaded.begin(), store.loaded.end());
    }
    return all;
}

const std::filesystem::path& Assets::Root() {
    return Everything().root;
}

void Assets::SetRoot(std::filesystem::path root) {
    Everything().root = std::move(root);
    for (auto& [type, store] : Everything().stores) {
        store = Store{std::move(store.kind)};
    }
}

}  // namespace engine
