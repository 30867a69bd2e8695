// Asks a question with two answers, or shows a message that the player confirms.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

/// Its parameter is the question, or a controller that fills the popup. The caller gets the answer by `ClickedResult`.
/// Popup_Yes or Popup_No is routed as well, with the popup. The buttons of the template then close it.
class UIYesNoPopup : public PopupBase {
    DESCRIBE(UIYesNoPopup, PopupBase, m_description, m_yesButton, m_noButton, OnYesClicked, OnNoClicked)
public:
    /// Opens a question for callers that are only interested in a yes.
    static void Ask(IScreenManager& screenManager, const std::string& question, std::function<void()> onYes,
                    std::function<bool()> stillMatters = nullptr);

    /// `+=` adds a handler; `=` replaces all of them.
    struct Handlers {
        using Handler = std::function<void(bool)>;
        void operator+=(Handler handler) { all.push_back(std::move(handler)); }
        void operator=(Handler handler) { all = {std::move(handler)}; }
        std::vector<Handler> all;
    };
    /// The handlers are called for one answer, and then dropped.
    Handlers ClickedResult;
    /// If it is set, the popup closes by itself once this returns false, as when the car that it is about has gone.
    std::function<bool()> StillMatters;

    void SetDescriptionText(const std::string& text) { m_description->SetText(text); }
    void SetYesButtonText(const std::string& text) { m_yesButton->SetText(text); }
    void SetNoButtonText(const std::string& text) { m_noButton->SetText(text); }

    void OnRefreshContent(const Param& parameter) override;

protected:
    void UpdateCallback() override;
    virtual void OnYesClicked();
    virtual void OnNoClicked();

    Ref<Label> m_description;
    Ref<Label> m_yesButton;
    Ref<Label> m_noButton;

private:
    void Answer(bool answer);
};

}  // namespace gridlane
