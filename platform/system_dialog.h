#pragma once

#include <functional>
#include <string>

#include "engine/ui/control.h"
#include "engine/ui/label.h"

namespace gridlane {

/// The device's own dialog: a question over everything else, with one or two answers. It works before the game has
/// started.
class SystemDialog : public Component {
    DESCRIBE(SystemDialog, Component, title, message, trueText, falseButton, falseText, OnTrueClicked, OnFalseClicked)
public:
    /// Gets true for the first answer, and false for the second or when the dialog is closed with Escape.
    using Completion = std::function<void(bool)>;
    /// Warning: the first answer costs the player something. So the second one stands out, and is the one that is given
    /// when nobody is playing.
    enum class Look : uint8_t { Plain, Warning };

    /// Without `falseCaption` there is one answer. While a dialog is open, further ones are dropped and never answered.
    static void ShowSystemDialog(const std::string& title, const std::string& message, const std::string& trueCaption,
                                 const std::string& falseCaption, Completion completion, Look look = Look::Plain);
    static bool IsOpen();
    /// Opens a web page in the browser. While there is no network, `offlinePage` from data/pages is shown instead,
    /// unless it is empty.
    static void ShowWebPage(const std::string& address, const std::string& offlinePage = "");
    /// Shows the address of a page that can't be opened because there is no browser.
    static void ShowAddress(const std::string& address);

    void OnTrueClicked() { Answer(true); }
    void OnFalseClicked() { Answer(false); }

protected:
    void OnFrame() override;

private:
    void Answer(bool answer);

    Ref<Label> title;
    Ref<Label> message;
    Ref<Label> trueText;
    Ref<Button> falseButton;
    Ref<Label> falseText;
    Completion m_completion;
    Look m_look = Look::Plain;
    double m_openedAt = 0;
};

}  // namespace gridlane
