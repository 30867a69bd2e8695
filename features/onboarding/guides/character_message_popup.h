// A character who steps in front of the screen and speaks until the player taps anywhere.
#pragma once

#include <functional>

#include "contracts/ui/screen_words.h"
#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class UILoadedImage;

/// The popup's controller fills it and is told of the tap.
class CharacterMessagePopup : public PopupBase {
    DESCRIBE(CharacterMessagePopup, PopupBase, m_fixerImage, m_fixerText, OnClicked)
public:
    static constexpr const char* kMentorImage = "FTUE_00_Fixer_03";

    void SetupCharacterImage(const std::string& path, ScreenImageFlags flags);
    void SetFixerText(const std::string& text) { m_fixerText->SetText(text); }
    void SetOnClickCallback(std::function<void(CharacterMessagePopup&)> action) {
        m_onClickCallback = std::move(action);
    }

    bool MayBeLeft() const override { return false; }
    void OnRefreshContent(const Param& parameter) override;

private:
    void OnClicked();

    Ref<UILoadedImage> m_fixerImage;
    Ref<Label> m_fixerText;
    std::function<void(CharacterMessagePopup&)> m_onClickCallback;
};

}  // namespace gridlane
