// The cards that the player has won, and must keep or sell before they expire.
#pragma once

#include <functional>

#include "engine/core/enum_type.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class IPlayerDeckService;
class ITutorialManager;
class IVFXProvider;
class UICard;
class UICardDeckOptions;
class UIHeldCardGrid;

/// Turns the buttons of its grid into requests to the deck. If the garage is full, keeping a card leads to buying
/// slots. If no cards are held, it shows the way to the store.
class UIHeldCardsPopup : public PopupBase {
    DESCRIBE(UIHeldCardsPopup, PopupBase, m_heldCardGrid, m_heldCardPanel, m_cardDeckOptions,
             m_cardPackStoreRedirectPanel, m_tutorialManager, m_vfxProvider, m_playerDeckService,
             OnCardPackStoreClicked)
public:
    /// Calls `onCard` for each card that the grid shows now, in order.
    void QueryHeldCardGridCards(const std::function<void(UICard&)>& onCard) const;

    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

private:
    void OnCardSelected(UICard& face);
    void OnHeldCardKeep(EnumValue how, const Param& faceOrCard);
    void OnHeldCardSell(UICard& face);
    void OnHeldCardSold();
    void OnCardPackStoreClicked();
    /// Returns false while the garage has a free slot.
    bool TryTriggerSlotsPopupOrTutorial();
    void ShowWhatIsLeft();

    Ref<UIHeldCardGrid> m_heldCardGrid;
    Ref<SceneObject> m_heldCardPanel;
    Ref<UICardDeckOptions> m_cardDeckOptions;
    Ref<SceneObject> m_cardPackStoreRedirectPanel;
    Use<ITutorialManager> m_tutorialManager;
    Use<IVFXProvider> m_vfxProvider;
    Use<IPlayerDeckService> m_playerDeckService;

    std::vector<GUID> m_incompleteKeepCardGuidRequests;  // so that a second tap doesn't request it again
};

}  // namespace gridlane
