// The screen that asks how old the player is.
#pragma once

#include <vector>

#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/consent/age_gate.h"

namespace gridlane {

/// It is part of the first scene, because it is needed before there are any screens. Values that aren't set there stay
/// as in the template.
class BasicAgeGateStrategy : public Component, public IAgeGate {
    DESCRIBE(BasicAgeGateStrategy, Component, m_logo, m_background, m_logoImage, m_backgroundImage, m_backgroundColor,
             m_titleText, m_titleLocalizationKey, m_buttons, m_buttonNormal, m_buttonPressed, m_buttonShadow,
             m_buttonNormalColor, m_buttonPressedColor, m_buttonShadowColor, m_buttonNormalOffset,
             m_buttonPressedOffset, m_buttonShadowOffset, m_buttonTextColor, m_buttonTextFont, AgeGroup0Selected,
             AgeGroup1Selected, AgeGroup2Selected, AgeGroup3Selected)
public:
    /// The distance between a picture and the edges of its button, in canvas units.
    struct Offset {
        float left = 0, top = 0, right = 0, bottom = 0;
        MEMBERS(Offset, left, top, right, bottom)
    };

    bool ShouldShowAgeGate() const override { return true; }
    void Show() override;
    void Dismiss() override;
    bool HasSelectedAge() const override { return m_hasSelectedAge; }
    AgeGroup GetAgeGroup() const override { return m_ageGroup; }

    void AgeGroup0Selected() { Select(AgeGroup::AgeGroup0); }
    void AgeGroup1Selected() { Select(AgeGroup::AgeGroup1); }
    void AgeGroup2Selected() { Select(AgeGroup::AgeGroup2); }
    void AgeGroup3Selected() { Select(AgeGroup::AgeGroup3); }

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void Select(AgeGroup group);
    void DressButton(SceneObject& button) const;
    static void AddChildImage(SceneObject& button, const std::string& name, const std::shared_ptr<Sprite>& picture,
                              const Color& color, const Offset& offset);

    OptionalRef<Image> m_logo;
    OptionalRef<Image> m_background;
    std::shared_ptr<Sprite> m_logoImage;
    std::shared_ptr<Sprite> m_backgroundImage;
    Color m_backgroundColor{1, 1, 1};
    OptionalRef<Label> m_titleText;
    std::string m_titleLocalizationKey = "AGE_GATE_SELECT_AGE";
    std::vector<Ref<Button>> m_buttons;
    std::shared_ptr<Sprite> m_buttonNormal;
    std::shared_ptr<Sprite> m_buttonPressed;
    std::shared_ptr<Sprite> m_buttonShadow;
    Color m_buttonNormalColor{1, 1, 1};
    Color m_buttonPressedColor{1, 1, 1};
    Color m_buttonShadowColor{0, 0, 0, 0.6f};
    Offset m_buttonNormalOffset{0, 0, 0, 8};
    Offset m_buttonPressedOffset{0, 2, 0, 0};
    Offset m_buttonShadowOffset{-2, 0, -6, -8};
    Color m_buttonTextColor{0, 0, 0};
    std::shared_ptr<Font> m_buttonTextFont;

    bool m_hasSelectedAge = false;
    AgeGroup m_ageGroup = AgeGroup::None;
    double m_shownAt = 0;  // in real time
};

}  // namespace gridlane
