// The list of saved hands, which the player can use, rename or delete.
#pragma once

#include "engine/ui/canvas_group.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class IPlayerDeckService;
class UIHand;
class UIHandNameField;

/// It handles the buttons of its list. The garage screen below listens to Hand_Selected too, and takes over the cards.
class UILoadHandPopup : public PopupBase {
    DESCRIBE(UILoadHandPopup, PopupBase, m_listPanel, m_nameChangeOverlay, m_nameChangeField, m_playerDeck,
             OnHandNameSave, EndRenaming)
public:
    void OnWillTransitionIn() override;

private:
    void OnHandDeleted(UIHand& deleted);
    void OnHandNameChangeRequested(UIHand& hand);
    void OnHandNameSave();
    void EndRenaming();

    Ref<CanvasGroup> m_listPanel;
    Ref<SceneObject> m_nameChangeOverlay;
    Ref<UIHandNameField> m_nameChangeField;
    Use<IPlayerDeckService> m_playerDeck;

    Ref<UIHand> m_currentRenamedHand;
};

}  // namespace gridlane
