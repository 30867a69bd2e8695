// What adverts earn, and how often. The server follows this sheet, "AdRewards".
#pragma once

#include <vector>

#include "engine/core/describe.h"
#include "features/ads/rewards/ads_ladders.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// The rewards of a ladder, of the offer after matches, or of the video bonus.
struct AdReward {
    struct Prize {
        ServerPrizeCode code{};
        std::string value{};
    };

    std::string id;
    std::string prizesText;  // "Cash 250; CardPack <GUID>"
    int periodSeconds = 0;   // the length of a period; for the bonus, how long the player waits for it
    int cap = 0;             // this and the next two are only for the offer after matches
    int cooldownSeconds = 0;
    int matchesBetween = 0;

    /// A ladder has one prize for each rung.
    std::vector<Prize> Prizes() const;

    COLUMNS(AdReward, ("Id", id), ("Prizes", prizesText), ("Period Seconds", periodSeconds), ("Cap", cap),
            ("Cooldown Seconds", cooldownSeconds), ("Matches Between", matchesBetween))
};

class AdRewardList : public Object, public IGoogleWorksheet {
    DESCRIBE(AdRewardList, Object)
public:
    static constexpr const char* kAfterMatches = "after_matches";
    static constexpr const char* kVideoBonus = "video_bonus";

    /// Refuses a sheet that lacks one of these rows, or has a prize of an unknown kind.
    void SetEntries(const Sheet& sheet) override;
    /// Takes one of these names, or that of a ladder.
    const AdReward& Get(std::string_view id) const;
    int VideoBonusGold() const { return std::stoi(Get(kVideoBonus).Prizes().front().value); }

private:
    std::vector<AdReward> m_rewards;
};

}  // namespace gridlane
