// Decorations that screens wear from one date to another.
#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "engine/scene/component.h"
#include "engine/ui/graphic.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

/// Authored on a screen, where a TimedThemeManager asks it each time the screen comes. Once it has been seen it stays
/// for the life of the screen, also beyond its last date.
class TimedTheme : public Component {
    DESCRIBE(TimedTheme, Component, m_showDate, m_hideDate, m_isValid)
public:
    virtual void Process(DateTime now) = 0;

    /// From the show date until just before the hide date.
    bool ShouldEnableTheme(DateTime now) const { return ShowDate() <= now && now < HideDate(); }
    DateTime ShowDate() const;
    DateTime HideDate() const;
    bool IsValid() const { return m_isValid; }

protected:
    bool Applies(DateTime now);

private:
    std::string m_showDate;  // "dd/MM/yyyy HH:mm:ss"; one that can't be read is the earliest date
    std::string m_hideDate;
    bool m_isValid = false;
    bool m_wasEnabled = false;
};

/// Another picture in an image.
class TimedImageTheme : public TimedTheme {
    DESCRIBE(TimedImageTheme, TimedTheme, m_imageName, m_targetImage)
public:
    void Process(DateTime now) override;

private:
    std::string m_imageName;
    Ref<UILoadedImage> m_targetImage;
};

/// Another colour.
class TimedImageColourTheme : public TimedTheme {
    DESCRIBE(TimedImageColourTheme, TimedTheme, m_desiredColor, m_targetImage)
public:
    void Process(DateTime now) override;

private:
    Color m_desiredColor;
    Ref<Graphic> m_targetImage;
};

/// Something more, from a template.
class TimedPrefabTheme : public TimedTheme {
    DESCRIBE(TimedPrefabTheme, TimedTheme, m_prefabName, m_parentTransform)
public:
    void Process(DateTime now) override;
    const std::string& PrefabName() const { return m_prefabName; }
    const Ref<Transform>& ParentTransform() const { return m_parentTransform; }

private:
    std::string m_prefabName;
    Ref<Transform> m_parentTransform;
    Ref<SceneObject> m_spawnedObject;
};

}  // namespace gridlane
