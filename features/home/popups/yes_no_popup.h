// Asks a question with two answers, or tells something that the player confirms.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

/// Its parameter is the question, or a controller that fills it. The answer reaches who opened it through
/// `ClickedResult`, and everybody as Popup_Yes or Popup_No with the popup. The templates' buttons then close it.
class UIYesNoPopup : public PopupBase {
    DESCRIBE(UIYesNoPopup, PopupBase, m_description, m_yesButton, m_noButton, OnYesClicked, OnNoClicked)
public:
    /// Opens one, for those who only care for a yes.
    static void Ask(IScreenManager& screenManager, const std::string& question, std::function<void()> onYes);

    /// `+=` adds one; `=` takes the place of all.
    struct Handlers {
        using Handler = std::function<void(bool)>;
        void operator+=(Handler handler) { all.push_back(std::move(handler)); }
        void operator=(Handler handler) { all = {std::move(handler)}; }
        std::vector<Handler> all;
    };
    /// For one answer only.
    Handlers ClickedResult;

    void SetDescriptionText(const std::string& text) { m_description->SetText(text); }
    void SetYesButtonText(const std::string& text) { m_yesButton->SetText(text); }
    void SetNoButtonText(const std::string& text) { m_noButton->SetText(text); }

    void OnRefreshContent(const Param& parameter) override;

protected:
    virtual void OnYesClicked();
    virtual void OnNoClicked();

    Ref<Label> m_description;
    Ref<Label> m_yesButton;
    Ref<Label> m_noButton;

private:
    void Answer(bool answer);
};

}  // namespace gridlane
