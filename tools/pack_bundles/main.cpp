// Packs the bundles of car pictures that the server offers, into data/server/bundles: gridlane-pack-bundles
// A bundle whose content has changed gets a new version.
#include "foundation/text/object_file_serialiser.h"
#include "platform/downloads/asset_bundle.h"
#include "platform/downloads/bundle_list.h"
#include "platform/own_folder.h"
#include "tools/usage.h"

namespace gridlane {
namespace {

namespace fs = std::filesystem;

// Both folders are relative paths, so PackBundles calls EnterOwnFolder before it uses them.
const fs::path kPortraits = "data/pictures/portraits";
const fs::path kBundles = "data/server/bundles";
constexpr std::string_view kLarge = "_CARD.jpg";
constexpr std::string_view kSmall = "_Thumb.jpg";
constexpr size_t kEvery = 40;  // a bundle has only one car in this many

/// Every picture has the name of its car.
std::string PackCars(size_t first, std::string_view ending) {
    // The large pictures decide which cars there are. A directory comes in no certain order; the
    // sorted set makes each run pick the same cars from the same pictures.
    std::set<std::string> cars;
    for (const fs::path& file : fs::directory_iterator(kPortraits)) {
        if (std::string name = file.filename(); name.ends_with(kLarge)) {
            cars.insert(name.substr(0, name.size() - kLarge.size()));
        }
    }
    std::map<std::string, std::string> pictures;
    for (size_t i = 0; const std::string& car : cars) {
        // With first = 0 this takes the cars 0, 40, 80 and so on, with first = 20 the cars 20, 60,
        // 100.
        if (i++ % kEvery == first) {
            // value() throws if the car has no picture with this ending, which stops the packing.
            pictures[car] = File::Read(kPortraits / (car + std::string(ending))).value();
        }
    }
    return AssetBundle::Pack(pictures);
}

void Write(BundleUpdate& catalogue, const std::string& name, const std::string& bytes) {
    // The three lists of the catalogue belong together by index. An unknown name gives the size of
    // the list, and a place is then added to all three.
    auto index = static_cast<size_t>(std::ranges::find(catalogue.bundles, name) - catalogue.bundles.begin());
    if (index == catalogue.bundles.size()) {
        catalogue.bundles.push_back(name);
        catalogue.bundleSizes.emplace_back();
        catalogue.versions.emplace_back();
    }
    catalogue.bundleSizes[index] = static_cast<float>(bytes.size());
    // This has to read the old file before the next line replaces it. A new bundle has no file
    // yet, which counts as a change, so its version goes from 0 to 1. The same bytes leave the
    // version alone.
    catalogue.versions[index] += File::Read(kBundles / name) != bytes ? 1 : 0;
    File::Write(kBundles / name, bytes);
    File::Write(kBundles / (name + ".manifest"),
                fmt::format("ManifestFileVersion: 0\nCRC: {}\n", AssetBundle::CrcOf(bytes)));
}

void PackBundles() {
    EnterOwnFolder();
    fs::create_directories(kBundles);
    // The old catalogue carries the versions on from run to run.
    auto catalogue = ObjectFileSerialiser<BundleUpdate>::LoadOrDefault(kBundles / "bundles.json");
    // The second bundle starts at 20, half of 40, so no car is in both. Each is packed with small
    // pictures and, as "_hd", with large ones.
    for (auto [name, first] : {std::pair<std::string, size_t>("mainbundle", 0), {"delta0to1", kEvery / 2}}) {
        Write(catalogue, name, PackCars(first, kSmall));
        Write(catalogue, name + "_hd", PackCars(first, kLarge));
    }
    // Written after the four bundles, when their sizes and versions are known.
    File::Write(kBundles / "bundles.json", JsonText(Json(catalogue), 4) + "\n");
}

}  // namespace
}  // namespace gridlane

int main(int count, char** arguments) {
    gridlane::MindUsage(count, arguments, 0, 0,
                        "Usage: gridlane-pack-bundles\n"
                        "Packs the bundles of car pictures that the server offers, into data/server/bundles.\n");
    gridlane::PackBundles();
}
