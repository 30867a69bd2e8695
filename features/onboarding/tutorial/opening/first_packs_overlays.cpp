/*
 * Leads the player to the store and through the opening of a pack. The home step only offers the
 * tap that opens the store. The store step selects the first pack and waits for the
 * CardPack_Closed event, which reaches the script through m_isPackClosed. Only in FirstHand does
 * it then complete the story and start FirstLocation; in other stories it just goes back.
 */
#include "features/onboarding/tutorial/opening/first_packs_overlays.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "features/store/packs/ui_card_pack_grid.h"
#include "features/store/packs/ui_card_pack_store_screen.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIHomeScreenFirstHandTutorialOverlay)
DESCRIBED(UICardPackStoreScreenTutorialOverlay)

Routine UIHomeScreenFirstHandTutorialOverlay::Script() {
    OfferTap(0, [this] {
        Route(AnalyticsEventCode::Flow_HomeScreen);
        if (FeatureSetManager::UpdatedStore()) {  // the newer store, with tabs, isn't open to the player yet
            m_screenManager->Show<UICardPackStoreScreen>();
        } else {
            Route(UIEventCode::BottomBar_CardPackStoreClicked);
        }
    });
    co_return;
}

Routine UICardPackStoreScreenTutorialOverlay::Script() {
    enum { kOpenIt, kInTheGarage };
    auto& store = Parent<UICardPackStoreScreen>();
    std::shared_ptr<CardPackData> pack = store.CardPackGrid().GridDataSource()[0].As<CardPackGridData>()->pack;
    bool isFirstHand = ActiveStory() == TutorialStory::FirstHand;
    Listen({UIEventCode::CardPack_Closed}, &UICardPackStoreScreenTutorialOverlay::OnCardPackClosed);
    int numCards = 0;
    // The flag is cleared before each run, as it may still be set from an earlier one. If the
    // opening stops without a CardPack_Closed event, the flag stays false and the player is asked
    // to tap again.
    for (m_isPackClosed = false; !m_isPackClosed;) {  // repeats when the pack couldn't be claimed
        AWAIT(AskForTap(kOpenIt, TileOf(store.CardPackGrid(), 0)));
        StandBack();
        if (isFirstHand) {
            Route(AnalyticsEventCode::Flow_StarterPack);
            Route(AnalyticsEventCode::Flow_Store);
        }
        Route(UIEventCode::CardPack_Selected, pack);
        // Read while the pack is still the current one; the number is needed for the message after
        // it has closed.
        numCards = store.GetNumCardsInCurrentPack();
        AWAIT(Until([&] { return m_isPackClosed || !store.CardPackOpeningInProgress(); }));
    }
    if (isFirstHand) {
        AWAIT(Tell(kInTheGarage, {}, Localisation::LocaliseFormat(m_messages[kInTheGarage].m_text, numCards)));
        AWAIT(TakeMessageOut());
        Complete();
        Route(UIEventCode::Tutorial_StartStoryMandatory, TutorialStory::FirstLocation);
        Route(AnalyticsEventCode::Flow_AddToGarage);
    }
    m_screenManager->SwitchBack();
}

}  // namespace gridlane
