/*
 * Hands the key back as its text, whatever the sheet.
 */
#include "platform/core/localisation.h"

namespace gridlane {

std::string Localisation::Localise(std::string_view key, std::string_view) {
    return std::string(key);
}

}  // namespace gridlane
