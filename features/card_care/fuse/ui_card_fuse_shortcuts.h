// Buttons that lead the player to more cards for a fuse: to matches with a suitable prize, to any race, and to the
// store.
#pragma once

#include "ui/framework/ui_element.h"

namespace gridlane {

class IPlayerPrizeService;
class ISinglePlayerMatchHistoryService;
class LocationData;
class MatchData;
class UIMatchShortcut;

class UICardFuseShortcuts : public UIElement {
    DESCRIBE(UICardFuseShortcuts, UIElement, m_matchShortcuts, m_matchHistory, m_matchPrizes, OnQuickMatchClicked,
             OnCardPackStoreClicked)
public:
    struct EligablePrizeMatch {
        const LocationData* location;
        const MatchData* match;
    };

    /// Returns at most as many matches as there are buttons. Open matches come before locked ones, and locations that
    /// the player hasn't reached are left out.
    std::vector<EligablePrizeMatch> PickMatchesWithEligablePrizeCards(int fuseCardTier) const;

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void OnQuickMatchClicked();
    void OnCardPackStoreClicked();
    void OnMatchSelected(const Param& shortcut);

    std::vector<Ref<UIMatchShortcut>> m_matchShortcuts;
    Use<ISinglePlayerMatchHistoryService> m_matchHistory;
    Use<IPlayerPrizeService> m_matchPrizes;
};

}  // namespace gridlane
