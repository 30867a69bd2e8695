#include "features/campaign/race_picture.h"

#include "foundation/sheets/design_table.h"
#include "match/races/challenge_list.h"
#include "match/races/challenge_set_list.h"

namespace gridlane {

RacePicture RacePicture::Of(const ChallengeSetData* races, size_t race) {
    if (!races || races->ChallengeGuids().size() <= race) {
        return {};
    }
    auto shown = DesignTable<ChallengeList>()->GetEntryByGuid(races->ChallengeGuids()[race]);
    if (!shown) {
        return {};
    }
    const std::vector<TrackModelVariant>& sceneries = races->ChallengeVariants();
    TrackModelVariant scenery = race < sceneries.size() ? sceneries[race] : TrackModelVariant::Temperate;
    return {shown->ImageFilename() + ToText(ChallengeUtils::GetVariantTypeForImageLookup(scenery, *shown)),
            shown->ImageFilename()};
}

}  // namespace gridlane
