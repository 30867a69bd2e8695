/*
 * Builds the list of packs for the scrolling row and keeps it up to date while offers come and go.
 * Fill makes the list, either on a refresh or from FollowOffers after an offer event, and the base
 * class gets it through GridDataSource. Each UICardPackGridEntry sets up its tile when it comes on
 * screen and clears it when it leaves, so tiles can be used for one pack after another.
 */
#include "features/store/packs/ui_card_pack_grid.h"

#include <algorithm>
#include <utility>

#include "cards/packs/card_pack_list.h"
#include "contracts/cards/car_types.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/onboarding/tutorial_story.h"
#include "features/store/offers/offer_data.h"
#include "features/store/packs/ui_card_pack.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

DESCRIBED(UICardPackGridEntry)
DESCRIBED(UICardPackGrid)

void UICardPackGridEntry::IsOnscreenCallback() {
    const auto* item = DataObject().As<CardPackGridData>();
    m_cardPack->Setup(item->pack, item->offer);
}

void UICardPackGridEntry::IsOffscreenCallback() {
    m_cardPack->Clear();
}

bool UICardPackGrid::AreTutorialsRunning() const {
    return m_tutorialManager->IsStoryStarted(TutorialStory::FirstHand) ||
           m_tutorialManager->IsStoryStarted(TutorialStory::SecondMatch);
}

void UICardPackGrid::OnRefreshContent(const Param& parameter) {
    // Forgets the focus of the last visit. The new list is filled before the controller runs, so
    // that a call of TryFocusOnPack finds the current packs, and the base class comes last, when
    // both list and focus are ready.
    m_cardPackFocusObject = nullptr;
    Fill();
    if (auto* controller = parameter.As<IUIElementController<UICardPackGrid>>(); controller && !AreTutorialsRunning()) {
        controller->RefreshUI(*this);
    }
    UIPooledScroll::OnRefreshContent(parameter);
}

void UICardPackGrid::Fill() {
    const CardPackList& packs = *DesignTable<CardPackList>();
    // Packs that stay in the row keep their object, so that the row doesn't lose its scroll position.
    auto before = std::exchange(m_cardPackGridData, {});
    auto add = [&](const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer) {
        // Pack and offer must both match. The same pack under a new offer gets a new object.
        auto known =
            std::ranges::find_if(before, [&](const auto& item) { return item->pack == pack && item->offer == offer; });
        // A null pack is skipped, so a tutorial pack that isn't found leaves the list empty, which
        // is what the check below relies on.
        if (pack) {
            m_cardPackGridData.push_back(known != before.end() ? *known
                                                               : std::make_shared<CardPackGridData>(pack, offer));
        }
    };
    if (AreTutorialsRunning()) {
        // If both stories have started, the first hand decides.
        bool isFirstHand = m_tutorialManager->IsStoryStarted(TutorialStory::FirstHand);
        const std::string& id = isFirstHand ? m_tutorialStarterPackGUID : m_tutorialSecondMatchPackToInsertGUID;
        add(packs.GetCardPackByGuid(GUID(id)), nullptr);
        if (m_cardPackGridData.empty()) {
            DebugUtils::LogError(this, "UICardPackGrid:OnRefreshContent - could not find " +
                                           (isFirstHand ? "tutorial starter pack with GUID " + id
                                                        : "pack with GUID " + id + " to insert!"));
            // Leaves the row empty; the regular packs aren't added either.
            return;
        }
    } else if (auto offers = m_playerOfferService->AvailableOffers()) {
        for (const std::shared_ptr<OfferData>& offer : *offers) {
            // Regular packs are in the row in any case. A permanent offer for one would only repeat it.
            if (auto pack = offer->Pack(); pack && (pack->IsFlexiblePack() || !offer->IsPermanentOffer())) {
                add(pack, offer);
            }
        }
    }
    // A regular pack that also has a temporary offer is in the row twice, once with the offer and
    // once without.
    for (const std::shared_ptr<CardPackData>& pack : packs.CardPacks()) {
        if (pack->Type() == CardPackType::Regular && pack->CanBePurchased() && pack->IsVisibleInStore()) {
            add(pack, nullptr);
        }
    }
}

void UICardPackGrid::TryFocusOnPack(const GUID& pack) {
    // Takes the first match. As offers are added first, a pack on offer gets the focus before its
    // regular entry. If the pack isn't in the row, the focus stays as it was.
    auto item = std::ranges::find(m_cardPackGridData, pack, [](const auto& any) { return any->pack->Guid(); });
    if (item != m_cardPackGridData.end()) {
        m_cardPackFocusObject = *item;
    }
}

void UICardPackGrid::OnWillTransitionIn() {
    UIPooledScroll::OnWillTransitionIn();
    Listen({GameEventCode::PlayerOffers_OfferTriggered, GameEventCode::PlayerOffers_OfferExpired,
            GameEventCode::Network_RefreshedOffers},
           &UICardPackGrid::OnOffersChanged);
}

void UICardPackGrid::OnOffersChanged() {
    // The row of a tutorial has no offers, so their changes don't matter to it.
    if (!AreTutorialsRunning()) {
        StartRoutine(FollowOffers());
    }
}

Routine UICardPackGrid::FollowOffers() {
    AWAIT(NextFrame);  // offers are checked one by one, so the list may still change in this frame
    AWAIT(Until([this] { return !IsLocked; }));
    // Reads the offers only now, so it sees their state at the end of the wait. Several events in
    // one frame start several routines, but Fill reuses the objects of unchanged packs, so the
    // later ones arrive at the same row.
    Fill();
    DetectGridChanges(false);
}

}  // namespace gridlane
