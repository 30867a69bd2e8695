/*
 * Packs named files into one block of bytes and opens such a block again. The block holds the
 * magic, the number of files, and for each file two lengths, the name and the content. Open checks
 * the checksum and has ReadIndex walk the whole block once; after that Find only looks names up.
 */
#include "platform/downloads/asset_bundle.h"

#include <zlib.h>

namespace gridlane {

namespace {

constexpr std::string_view kMagic = "GLB1";

// Four bytes, the lowest first, on any machine: 258 becomes 2, 1, 0, 0. The number must fit in 32
// bits.
void AppendNumber(std::string& bytes, size_t number) {
    for (int shift = 0; shift < 32; shift += 8) {
        bytes += static_cast<char>(number >> shift);
    }
}

/// Takes numbers and texts from the front. `isShort` is set, and stays so, when more was taken than there is.
struct Reader {
    std::string_view rest;
    bool isShort = false;

    std::string_view Take(size_t count) {
        // Taking too much yields only what is left, so reading never passes the end; the flag
        // tells the caller afterwards.
        isShort |= count > rest.size();
        std::string_view taken = rest.substr(0, count);
        rest.remove_prefix(taken.size());
        return taken;
    }
    uint32_t TakeNumber() {
        uint32_t number = 0;
        for (int shift = 0; unsigned char byte : Take(4)) {
            number |= uint32_t{byte} << std::exchange(shift, shift + 8);
        }
        return number;
    }
};

}  // namespace

uint32_t AssetBundle::CrcOf(std::string_view bytes) {
    return static_cast<uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

std::string AssetBundle::Pack(const std::map<std::string, std::string>& files) {
    std::string bytes(kMagic);
    AppendNumber(bytes, files.size());
    for (const auto& [name, content] : files) {
        AppendNumber(bytes, name.size());
        AppendNumber(bytes, content.size());
        bytes.append(name).append(content);
    }
    return bytes;
}

std::shared_ptr<const AssetBundle> AssetBundle::Open(std::string bytes, uint32_t crc) {
    // A crc of 0 means that there is none to compare.
    if (crc != 0 && CrcOf(bytes) != crc) {
        return nullptr;
    }
    auto bundle = std::make_shared<AssetBundle>();
    // The bytes must be in their final place before ReadIndex, because the index's names are views
    // into them.
    bundle->m_bytes = std::move(bytes);
    return bundle->ReadIndex() ? bundle : nullptr;
}

bool AssetBundle::ReadIndex() {
    Reader reader{m_bytes};
    if (reader.Take(kMagic.size()) != kMagic) {
        return false;
    }
    // Stopping at the first shortage keeps a wrong count from running on through billions of empty
    // entries.
    for (uint32_t left = reader.TakeNumber(); left > 0 && !reader.isShort; --left) {
        uint32_t nameLength = reader.TakeNumber();
        uint32_t contentLength = reader.TakeNumber();
        std::string_view name = reader.Take(nameLength);
        m_files[name] = reader.Take(contentLength);
    }
    // Bytes left over after the last file make the bundle invalid, just as missing ones do.
    return !reader.isShort && reader.rest.empty();
}

std::optional<std::string_view> AssetBundle::Find(std::string_view name) const {
    auto file = m_files.find(name);
    return file == m_files.end() ? std::nullopt : std::optional(file->second);
}

}  // namespace gridlane
