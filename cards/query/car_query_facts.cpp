#include "cards/query/car_query_facts.h"

#include "cards/card_data.h"
#include "cards/query/card_filtering_tokenizer.h"
#include "cards/tables/card_tags_list.h"
#include "foundation/text/letter_case.h"

namespace gridlane {

CarQueryFacts::CarQueryFacts(const CardData& car)
    : tyreType(ToLower(car.TyreType())), tags(TagMask{ParseTagBits(car.Tags()).value_or(0)}) {
    std::string maker = ToLower(WithoutReservedCharacters(car.ManufacturerName()));
    // No search text can contain a bar, so none matches across the two names.
    names = ToLower(WithoutReservedCharacters(car.FullDisplayNameYearInBrackets())) + '|' + maker;
    plainMakerName = WithoutAccents(maker);
}

}  // namespace gridlane
