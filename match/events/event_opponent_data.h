// An opponent whom the player can race in an event, with their last hand.
#pragma once

#include <string>

#include "contracts/cards/card_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

struct OpponentDto;

struct EventOpponentData {
    /// Throws when the trophies or one of the five cards is missing.
    void OnNetworkRefresh(const OpponentDto& opponent);

    bool IsComputer() const { return !m_corvexId.IsValid(); }
    std::string PictureName() const { return DriverPictureName(m_socialId); }

    /// The server may only choose among the game's own pictures: anything but a plain name gives the default picture.
    static std::string DriverPictureName(const std::string& socialId);
    /// A player without a name is called by a number that is derived from their id.
    static std::string DisplayName(const std::string& socialName, const GUID& corvexId);

    GUID m_corvexId{};         // empty for a computer driver
    std::string m_socialId{};  // the id at Facebook; for a computer driver, the name of a picture
    std::string m_socialName{};
    int m_eloScore = 0;
    CardRecordList m_cards{};  // one for each race
};

}  // namespace gridlane
