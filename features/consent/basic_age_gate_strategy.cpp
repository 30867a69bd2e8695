/*
 * Dresses the age question with the pictures, colours and fonts set on the component, then shows
 * and hides its own scene object. Show() notes the time and clears the earlier choice. A button's
 * handler or the unattended answer in OnFrame() ends in Select(), which hides the object and sets
 * what HasSelectedAge() and GetAgeGroup() report. Dismiss() hides it without a choice.
 */
#include "features/consent/basic_age_gate_strategy.h"

#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "features/consent/unattended_answers.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(BasicAgeGateStrategy)

void BasicAgeGateStrategy::OnFirstFrame() {
    if (m_logo) {
        m_logo->SetSprite(m_logoImage);
        // Without a picture the logo's whole object is switched off, so no blank image stays on
        // the screen.
        m_logo->Owner().SetActive(m_logoImage != nullptr);
    }
    if (m_background && m_backgroundImage) {
        m_background->SetSprite(m_backgroundImage);
        m_background->SetColor(m_backgroundColor);
    }
    if (m_titleText && m_buttonTextFont) {
        m_titleText->SetFont(m_buttonTextFont);
    }
    for (const Ref<Button>& button : m_buttons) {
        DressButton(button->Owner());
    }
    if (m_titleText && Localisation::LocaliseKeyExists(m_titleLocalizationKey)) {
        m_titleText->SetText(Localisation::Localise(m_titleLocalizationKey));
    }
}

// Adds up to three pictures from back to front: shadow, pressed, normal. The label must be the
// button's first child on entry, because it is looked up by that position after the pictures have
// been appended.
void BasicAgeGateStrategy::DressButton(SceneObject& button) const {
    if (m_buttonNormal) {
        // Made transparent, not removed: the pictures replace it on the screen, but they don't
        // catch the pointer.
        button.Find<Graphic>()->SetColor(Color(0, 0, 0, 0));
    }
    AddChildImage(button, "DropShadow", m_buttonShadow, m_buttonShadowColor, m_buttonShadowOffset);
    AddChildImage(button, "ButtonPressed", m_buttonPressed, m_buttonPressedColor, m_buttonPressedOffset);
    AddChildImage(button, "ButtonImage", m_buttonNormal, m_buttonNormalColor, m_buttonNormalOffset);
    Ref<Label> text = button.Children().front()->Find<Label>();
    text->SetColor(m_buttonTextColor);
    if (m_buttonTextFont) {
        text->SetFont(m_buttonTextFont);
    }
    text->SetFitsSize(true, text->FontSize() / 2);
    text->Owner().SetSiblingIndex(static_cast<int>(button.Children().size()) - 1);  // in front of the pictures
}

void BasicAgeGateStrategy::AddChildImage(SceneObject& button, const std::string& name,
                                         const std::shared_ptr<Sprite>& picture, const Color& color,
                                         const Offset& offset) {
    if (!picture) {
        return;
    }
    SceneObject& object = SceneObject::Create(name, &button);
    Image& image = object.AddComponent<Image>();
    image.SetSprite(picture);
    image.SetType(ImageType::Sliced);
    image.SetColor(color);
    image.SetCatchesPointer(false);
    object.GetRect()->SetAnchors({0, 0}, {1, 1});
    // The anchors span the whole button, and a positive offset moves an edge inwards, a negative
    // one outwards. The default shadow {-2, 0, -6, -8} thus reaches 2 units past the left edge, 6
    // past the right and 8 below, while the normal picture's bottom offset of 8 leaves the lowest
    // 8 units free.
    object.GetRect()->SetOffsets({offset.left, offset.bottom}, {-offset.right, -offset.top});
}

void BasicAgeGateStrategy::Show() {
    m_shownAt = Clock::RealTime();
    // Needed when the gate is shown again, or the earlier choice would pass for a new one.
    // m_ageGroup keeps its old value until Select(), so check HasSelectedAge() first.
    m_hasSelectedAge = false;
    Owner().SetActive(true);
}

void BasicAgeGateStrategy::Dismiss() {
    Owner().SetActive(false);
}

void BasicAgeGateStrategy::OnFrame() {
    if (UnattendedAnswers::AreDue(m_shownAt)) {
        Select(UnattendedAnswers::Current().Age());
    }
}

void BasicAgeGateStrategy::Select(AgeGroup group) {
    Owner().SetActive(false);
    m_ageGroup = group;
    m_hasSelectedAge = true;
}

}  // namespace gridlane
