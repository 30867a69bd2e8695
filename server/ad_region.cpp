// Stands in for the ad services, which tell by a request's address whether it comes from the European Economic Area.
// All requests to this server come from the same machine, so the country set there decides.
#include "platform/device_facts.h"
#include "server/features.h"

namespace gridlane {

namespace {

constexpr std::string_view kEuropeanEconomicArea =
    "AT BE BG CY CZ DE DK EE ES FI FR GR HR HU IE IS IT LI LT LU LV MT NL NO PL PT RO SE SI SK";

void TellRegion(Call&, Json& answer) {
    std::string country = DeviceFacts::GetSystemCountry();
    answer["is_request_in_eea_or_unknown"] =
        country.empty() || kEuropeanEconomicArea.find(country) != std::string_view::npos;
}
const Endpoint s_region("getconfig/pubvendors", &TellRegion, Endpoint::For::Everybody);

}  // namespace

}  // namespace gridlane
