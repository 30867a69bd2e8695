/*
 * Holds the fixed table that pairs the name of each service with its template id; it is built on
 * the first call, and callers share a reference to that one list.
 */
#include "features/consent/data_processors.h"

namespace gridlane {

const std::vector<DataProcessor>& DataProcessors() {
    static const std::vector<DataProcessor> processors{
        {"AppLovin", "fHczTMzX8"},   {"FacebookAudienceNetwork", "ax0Nljnj2szF_r"},
        {"HyprMX", "ROCBK21nx"},     {"ironSource", "9dchbL797"},
        {"Mintegral", "E6AgqirYV"},  {"PartnerAds", "hpb62D82I"},
        {"GoogleAds", "S1_9Vsuj-Q"}, {"SuperSonic", "xLgL2b0bmU-RT_"},
        {"Fyber", "H17alcVo_iZ7"},   {"Amplitude", "Sk9kb5VoOi-7"},
        {"Appsflyer", "Gx9iMF__f"},
    };
    return processors;
}

}  // namespace gridlane
