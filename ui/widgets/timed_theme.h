// Decorations that screens have between two dates.
#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "engine/scene/component.h"
#include "engine/ui/graphic.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

/// It is part of a screen's template, and a TimedThemeManager checks it each time the screen is shown. Once it was
/// shown, it stays as long as the screen exists, even after its last date.
class TimedTheme : public Component {
    DESCRIBE(TimedTheme, Component, m_showDate, m_hideDate, m_isValid)
public:
    virtual void Process(DateTime now) = 0;
    /// Themes with a lower number are processed first.
    virtual int Order() const = 0;

    /// True from the show date until just before the hide date.
    bool ShouldEnableTheme(DateTime now) const { return ShowDate() <= now && now < HideDate(); }
    DateTime ShowDate() const;
    DateTime HideDate() const;
    bool IsValid() const { return m_isValid; }

protected:
    bool Applies(DateTime now);

private:
    std::string m_showDate;  // "dd/MM/yyyy HH:mm:ss"; a text that can't be read counts as the earliest date
    std::string m_hideDate;
    bool m_isValid = false;
    bool m_wasEnabled = false;
};

/// Replaces the picture of an image.
class TimedImageTheme : public TimedTheme {
    DESCRIBE(TimedImageTheme, TimedTheme, m_imageName, m_targetImage)
public:
    void Process(DateTime now) override;
    int Order() const override { return 0; }

private:
    std::string m_imageName;
    Ref<UILoadedImage> m_targetImage;
};

/// Changes the colour of an image.
class TimedImageColourTheme : public TimedTheme {
    DESCRIBE(TimedImageColourTheme, TimedTheme, m_desiredColor, m_targetImage)
public:
    void Process(DateTime now) override;
    int Order() const override { return 1; }

private:
    Color m_desiredColor;
    Ref<Graphic> m_targetImage;
};

/// Adds an object from a template.
class TimedPrefabTheme : public TimedTheme {
    DESCRIBE(TimedPrefabTheme, TimedTheme, m_prefabName, m_parentTransform)
public:
    void Process(DateTime now) override;
    int Order() const override { return 2; }
    const std::string& PrefabName() const { return m_prefabName; }
    const Ref<Transform>& ParentTransform() const { return m_parentTransform; }

private:
    std::string m_prefabName;
    Ref<Transform> m_parentTransform;
    Ref<SceneObject> m_spawnedObject;
};

}  // namespace gridlane
