// Everything that is loaded by name from the folder data/: pictures, object templates, sounds, values shared by many.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/core/object.h"

namespace engine {

/// A load under way. Whoever holds it keeps its result in memory.
class AssetLoad {
public:
    bool IsDone() const { return m_done; }
    /// The loaded asset; null when there is no such asset, or when it is no T.
    template <class T>
    std::shared_ptr<T> Result() const {
        return std::dynamic_pointer_cast<T>(m_result);
    }
    /// `call` comes in a later frame, also when the load is done already.
    void WhenDone(std::function<void()> call);
    /// Waits until the asset is loaded. The callbacks of WhenDone still come in a later frame.
    void Finish();

private:
    friend class Assets;
    void Deliver();

    std::function<std::shared_ptr<Object>()> m_make;  // waits for the worker that reads the file, then makes the asset
    std::shared_ptr<Object> m_result;
    std::vector<std::function<void()>> m_calls;
    bool m_done = false;
};

/// An asset is loaded once and shared: all who name it hold the same object. Names are keys, never paths: "ShopScreen"
/// or, where two files are called the same, "store/ShopScreen". An asset that doesn't exist is null.
class Assets {
public:
    template <class T>
    static std::shared_ptr<T> Get(const std::string& name) {
        return std::dynamic_pointer_cast<T>(GetAny(typeid(T), name));
    }
    template <class T>
    static std::shared_ptr<AssetLoad> Load(const std::string& name) {
        return LoadAny(typeid(T), name);
    }
    /// `loaded` gets the asset in a later frame, or null when there is none of that name.
    template <class T>
    static void Load(const std::string& name, std::function<void(const std::shared_ptr<T>&)> loaded) {
        std::shared_ptr<AssetLoad> load = Load<T>(name);
        load->WhenDone([load, loaded = std::move(loaded)] { loaded(load->Result<T>()); });
    }
    /// All assets of a kind, sorted by name; those of one folder with a prefix such as "materials/".
    template <class T>
    static std::vector<std::string> Names(std::string_view prefix = "") {
        return NamesOf(typeid(T), prefix);
    }
    static std::shared_ptr<Object> GetAny(std::type_index type, const std::string& name);
    static std::shared_ptr<AssetLoad> LoadAny(std::type_index type, const std::string& name);

    /// Frees all assets that nobody else holds.
    static void ReleaseUnused();
    /// Frees one asset as soon as nobody else holds it.
    static void ReleaseUnused(std::type_index type, const std::string& name);

    /// How one kind of asset is made from its file. `read` may run on a worker thread: it reads and decodes. What it
    /// returns makes the object, on the main thread.
    using Maker = std::function<std::shared_ptr<Object>()>;
    struct Kind {
        std::string folder;                // the folder with its files, below the root
        std::vector<std::string> endings;  // ".png"
        std::function<Maker(const std::filesystem::path& file, const std::string& name)> read;
        std::function<std::shared_ptr<Object>(const std::string& name)> otherwise{};  // if there is no file
    };
    /// In a source file: static const bool s_loadable = Assets::Register<Texture>({"pictures", {".png"}, &Read});
    /// A described field `name` receives the asset's name. Kinds without a line of their own are described classes that
    /// are filled from data/assets/<name>.json: {"type": "GameMode", ...}.
    template <class T>
    static bool Register(Kind kind) {
        return RegisterAny(typeid(T), std::move(kind));
    }

    static const std::filesystem::path& Root();  // data/
    /// Reads assets from another folder, and forgets everything that was loaded.
    static void SetRoot(std::filesystem::path root);

private:
    static bool RegisterAny(std::type_index type, Kind kind);
    static std::vector<std::string> NamesOf(std::type_index type, std::string_view prefix);
};

}  // namespace engine
