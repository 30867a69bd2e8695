#include "features/campaign/race_picture.h"

#include "foundation/sheets/design_table.h"
#include "match/races/challenge_list.h"
#include "match/races/challenge_set_list.h"

namespace gridlane {

RacePicture RacePicture::Of(const ChallengeSetData* races) {
    if (!races || races->ChallengeGuids().empty()) {
        return {};
    }
    auto first = DesignTable<ChallengeList>()->GetEntryByGuid(races->ChallengeGuids().front());
    if (!first) {
        return {};
    }
    const std::vector<TrackModelVariant>& sceneries = races->ChallengeVariants();
    TrackModelVariant scenery = sceneries.empty() ? TrackModelVariant::Temperate : sceneries.front();
    return {first->ImageFilename() + ToText(ChallengeUtils::GetVariantTypeForImageLookup(scenery, *first)),
            first->ImageFilename()};
}

}  // namespace gridlane
