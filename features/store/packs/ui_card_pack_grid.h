// The row of packs in the pack store. Packs on offer come first, then the regular ones.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/store/i_player_offer_service.h"
#include "engine/core/guid.h"
#include "engine/core/param.h"
#include "engine/scene/routine.h"
#include "ui/lists/grid_items.h"
#include "ui/lists/ui_grid_entry.h"
#include "ui/lists/ui_pooled_scroll.h"

namespace gridlane {

class OfferData;
class UICardPack;

class CardPackGridData : public Object {
public:
    CardPackGridData(std::shared_ptr<CardPackData> soldPack, std::shared_ptr<OfferData> soldBy)
        : pack(std::move(soldPack)), offer(std::move(soldBy)) {}

    std::shared_ptr<CardPackData> pack;
    std::shared_ptr<OfferData> offer;  // null for a regular pack
};

class UICardPackGridEntry : public UIGridEntry {
    DESCRIBE(UICardPackGridEntry, UIGridEntry, m_cardPack)
public:
    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override;

private:
    Ref<UICardPack> m_cardPack;
};

/// During a tutorial story the pack of that story comes first, and there are no offers.
class UICardPackGrid : public UIPooledScroll {
    DESCRIBE(UICardPackGrid, UIPooledScroll, m_tutorialStarterPackGUID, m_tutorialSecondMatchPackToInsertGUID,
             m_tutorialManager, m_playerOfferService)
public:
    /// While it is true, changes of the offers have to wait.
    bool IsLocked = false;

    bool AreTutorialsRunning() const;
    void TryFocusOnPack(const GUID& pack);
    /// The parameter may be an IUIElementController<UICardPackGrid>.
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    GridItems GridDataSource() const override { return m_cardPackGridData; }
    Param GridDataSourceFocus() const override { return m_cardPackFocusObject; }

private:
    void Fill();
    void OnOffersChanged();
    Routine FollowOffers();

    std::string m_tutorialStarterPackGUID, m_tutorialSecondMatchPackToInsertGUID;
    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerOfferService> m_playerOfferService;
    std::vector<std::shared_ptr<CardPackGridData>> m_cardPackGridData;
    std::shared_ptr<CardPackGridData> m_cardPackFocusObject;
};

}  // namespace gridlane
