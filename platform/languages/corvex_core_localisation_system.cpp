/*
 * Passes each call on to the static Localisation class; LocaliseFormat first looks up the text and
 * then fills in the arguments, converted to FormatValue in their given order.
 */
#include "platform/languages/corvex_core_localisation_system.h"

#include "platform/languages/localisation.h"

namespace gridlane {

std::string CorvexCoreLocalisationSystem::Localise(const std::string& key) const {
    return Localisation::Localise(key);
}

std::string CorvexCoreLocalisationSystem::LocaliseFormat(const std::string& key,
                                                         const std::vector<Param>& arguments) const {
    std::vector<FormatValue> values(arguments.begin(), arguments.end());
    return Localisation::Fill(Localisation::Localise(key), values);
}

}  // namespace gridlane
