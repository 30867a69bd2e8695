// The "Hands" button of the options bar, with its list: save this hand, load another, or replace the loaded one.
#pragma once

#include "engine/ui/control.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IMatchEngine;
class IScreenManager;
class UICardDeckOptions;
class UIHand;
struct HandNameChangedData;

// The button's state is renewed on each update, but the entries of the list are chosen only at the
// moment it is opened.
class UIHandsMenu : public UIElement {
    DESCRIBE(UIHandsMenu, UIElement, m_bar, m_optionsButton, m_dropDownRoot, m_dropDownSaveHandButton,
             m_dropDownLoadHandButton, m_replaceHandButton, m_matchEngine, m_screenManager, OnOptionsClicked,
             OnDropDownSaveHandClicked, OnDropDownLoadHandClicked, OnDropDownRandomHandClicked,
             OnReplaceHandButtonClicked)

public:
    // Acts on the object that owns the button, so it is independent of the interactable state that
    // UpdateCallback sets.
    void Show(bool isShown) { m_optionsButton->Owner().SetActive(isShown); }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

protected:
    void UpdateCallback() override;

private:
    bool CanSaveHand() const;
    void LookForSavedHands();
    void OnHandSelected(UIHand& saved);
    void OnHandNameChanged(const HandNameChangedData& change);
    void OnHandDeleted(UIHand& deleted);

    // These handlers are also named in DESCRIBE above, as are the Ref and Use fields, so a renamed
    // member must be changed there too.
    void OnOptionsClicked();
    void OnDropDownSaveHandClicked();
    void OnDropDownLoadHandClicked();
    void OnDropDownRandomHandClicked();
    void OnReplaceHandButtonClicked();

    Ref<UICardDeckOptions> m_bar;
    Ref<Button> m_optionsButton;
    Ref<SceneObject> m_dropDownRoot;
    Ref<SceneObject> m_dropDownSaveHandButton;
    Ref<SceneObject> m_dropDownLoadHandButton;
    Ref<SceneObject> m_replaceHandButton;
    Use<IMatchEngine> m_matchEngine;
    Use<IScreenManager> m_screenManager;

    // Result of the last LookForSavedHands, kept so that UpdateCallback needn't fetch the
    // collection on each update.
    bool m_hasSavedHands = false;
    // Must follow the saved hand's present name, because the replace entry passes it to SaveHand
    // as the name to write under.
    std::string m_currentLoadedHandName;  // empty if none was loaded
};

}  // namespace gridlane
