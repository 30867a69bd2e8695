// The bundles of data/server/bundles, which gridlane-pack-bundles makes: their list, and each with its manifest.
#include "engine/core/file.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/downloads/bundle_list.h"
#include "server/features.h"

namespace gridlane {
namespace {

const std::filesystem::path kFolder = "data/server/bundles";
constexpr std::string_view kManifest = ".manifest";

// Read anew for each request, so a new list counts without a restart. If LoadData gives nothing,
// the catalogue is empty and ServeBundle answers 404 to everything.
BundleUpdate Catalogue() {
    return ObjectFileSerialiser<BundleUpdate>::LoadData(kFolder / "bundles.json").value_or(BundleUpdate());
}

void TellBundles(Call&, Json& answer) {
    BundleUpdate update = Catalogue();
    // This must stay the first part of the path that s_content serves.
    update.path = "content";
    answer = update;
}

/// Serves only files that are in the catalogue.
void ServeBundle(Call& call, WebAnswer& answer) {
    std::string name = call.request.path.substr(call.request.path.rfind('/') + 1);
    bool isManifest = name.ends_with(kManifest);
    // `cars.manifest` is looked up in the catalogue as `cars`, but read from the folder under its
    // full name.
    std::string bundle = name.substr(0, name.size() - (isManifest ? kManifest.size() : 0));
    auto file = std::ranges::count(Catalogue().bundles, bundle) > 0 ? File::Read(kFolder / name) : std::nullopt;
    // A name outside the catalogue and a file that File::Read doesn't give end alike.
    if (!file) {
        throw Refusal(404, "There is no such bundle");
    }
    answer = {.body = std::move(*file), .contentType = isManifest ? "text/plain" : "application/octet-stream"};
}

const Endpoint s_update(BundleUpdate::kPath, &TellBundles, Endpoint::For::Everybody);
const Endpoint s_content("content/{name}", &ServeBundle, Endpoint::For::Everybody);

}  // namespace
}  // namespace gridlane
