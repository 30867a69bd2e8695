// The popup in which the player sees all about a card, and does things with it.
#pragma once

#include "engine/assets/object_template.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class CardRecord;
class IVFXProvider;
class UICard;
class UICardOptions;
class UICardSpecialInfoPanel;

/// Opened with a card's face, a card, or one of the controllers of card_info_controllers.h. It closes when its card is
/// kept, serviced or sold, when its time as a held card is over, or when a sync replaces the player's cards.
class UICardInfoPopup : public PopupBase {
    DESCRIBE(UICardInfoPopup, PopupBase, m_cardSpecialInfoPanel, m_cardOptions, m_vfxProvider)
public:
    /// Also shows what is special about the card.
    void SetCardRecord(std::shared_ptr<CardRecord> cardRecord);
    const Ref<UICard>& Card() const;
    void CloseAfterSale();

    /// True if the player found the upgrades before the story led them there.
    bool IsUserOpenedUnguided() const { return m_isUserOpenedUnguided; }
    void SetIsUserOpenedUnguided(bool isUnguided) { m_isUserOpenedUnguided = isUnguided; }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;

private:
    void OnHeldCardExpired(const std::shared_ptr<CardRecord>& card);
    void OnReceivedDeck();

    Ref<UICardSpecialInfoPanel> m_cardSpecialInfoPanel;
    Ref<UICardOptions> m_cardOptions;
    Use<IVFXProvider> m_vfxProvider;

    std::shared_ptr<CardRecord> m_cardRecord;
    std::shared_ptr<ObjectTemplate> m_upgradePopupTemplate;
    bool m_isUserOpenedUnguided = false;
};

}  // namespace gridlane
