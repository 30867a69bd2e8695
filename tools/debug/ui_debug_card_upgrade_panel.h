// For developers: sets the upgrades of a card at once, without prices and fuses.
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/control.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class IGenericNetworkRequestHandler;
class IPlayerDeckService;
class UICard;

/// The debug page "Card Upgrades" opens it with a card.
class UIDebugCardUpgradePopup : public PopupBase {
    DESCRIBE(UIDebugCardUpgradePopup, PopupBase, m_card)
public:
    void OnRefreshContent(const Param& card) override;

private:
    Ref<UICard> m_card;
};

/// Belongs to the template "DebugCardUpgradePanel".
class UIDebugCardUpgradePanelController : public Component {
    DESCRIBE(UIDebugCardUpgradePanelController, Component, m_panelCard, m_genericNetworkRequestHandler, m_playerDeck,
             OnDebugUpgradeClicked)
public:
    /// Sets the upgrades of the shown card. For the levels see Tune::Levels.
    void UpgradeTo(const std::vector<int>& levels);
    void OnDebugUpgradeClicked(int preset);

private:
    Ref<UICard> m_panelCard;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Use<IPlayerDeckService> m_playerDeck;
};

/// Six drop-down lists for the stage and the step of each part. Their first option is 3.
class UIDebugCardUpgradeDropDownMenu : public Component {
    DESCRIBE(UIDebugCardUpgradeDropDownMenu, Component, m_panelController, m_button, m_buttonText, m_dropdowns,
             OnUpgradeSelected)
protected:
    void OnCreated() override;

private:
    std::vector<int> ProposedStats() const;
    void ShowProposal();
    void OnUpgradeSelected() { m_panelController->UpgradeTo(ProposedStats()); }

    Ref<UIDebugCardUpgradePanelController> m_panelController;
    Ref<Button> m_button;
    Ref<Label> m_buttonText;
    std::vector<Ref<DropDown>> m_dropdowns;
};

}  // namespace gridlane
