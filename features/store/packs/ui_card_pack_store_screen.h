// The pack store: a row of packs that the player can buy.
#pragma once

#include <memory>
#include <string>

#include "cards/packs/card_pack_data.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/screen_words.h"
#include "engine/core/param.h"
#include "engine/scene/routine.h"
#include "features/store/packs/ui_card_pack_grid.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class OfferData;
class UIPackOpeningRoom;

/// The first lessons open their packs on the screen itself. From the choice until the last card is gone, the back key
/// then does nothing.
class UICardPackStoreScreen : public ScreenBase {
    DESCRIBE(UICardPackStoreScreen, ScreenBase, m_cardPackGrid, m_room, m_tutorialManager, m_playerOfferService,
             m_networkRequestHandler, m_inventoryService)
public:
    UICardPackGrid& CardPackGrid() const { return *m_cardPackGrid; }
    bool CardPackOpeningInProgress() const { return m_cardPackData != nullptr; }
    int GetNumCardsInCurrentPack() const;

    int SortingOrder() const override { return ScreenLayers::ChallengeCard; }
    BackKeyAction OnBackKey() const override {
        return CardPackOpeningInProgress() ? BackKeyAction::Ignore : BackKeyAction::GoBack;
    }
    bool ReadyForTransitionIn() const override;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

protected:
    void AwakeCallback() override;

private:
    void OnCardPackSelected(const Param& parameter);
    void ChooseOffer(const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer);
    void ChoosePack(const std::shared_ptr<CardPackData>& pack);
    void Buy(const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer);
    void ChooseTutorialPack(const std::shared_ptr<CardPackData>& pack);
    template <class R>
    Routine ClaimTutorialPack(std::string name);
    void Reveal(const CardRecordList& cards);
    void EndOpening();

    Ref<UICardPackGrid> m_cardPackGrid;
    Ref<UIPackOpeningRoom> m_room;
    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerOfferService> m_playerOfferService;
    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Use<IInventoryService> m_inventoryService;
    std::shared_ptr<CardPackData> m_cardPackData;  // the lesson's pack, while it is being opened
};

}  // namespace gridlane
