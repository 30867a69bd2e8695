// Changes the picture and the logo of the first screen on given dates, without a new version of the game.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/members.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"

namespace gridlane {

/// Which picture is shown from which date on, as listed in data/assets/TimedSplashScreens.json.
class TimedSplashScreenList : public Object {
    DESCRIBE(TimedSplashScreenList, Object, m_splashScreenDatas)
public:
    struct SplashScreenData {
        std::string m_splashTextureName{};
        std::string m_logoImageTemplateName{};  // these two may be empty
        std::string m_logotypeImageTemplateName{};
        std::string m_showDate{};  // "2024/12/01 00:00", in UTC
        MEMBERS(SplashScreenData, m_splashTextureName, m_logoImageTemplateName, m_logotypeImageTemplateName, m_showDate)
    };

    /// The entry with the latest date before `time`; null when there is none. Unreadable dates are ignored.
    const SplashScreenData* ShownAt(DateTime time) const;

    std::vector<SplashScreenData> m_splashScreenDatas;
};

/// Sets the pictures once, when it is created. Where the game lacks a picture, that of the template stays.
class TimedSplashScreenController : public Component {
    DESCRIBE(TimedSplashScreenController, Component, m_splashScreenList, m_splashImage, m_logo, m_logotype)
protected:
    void OnCreated() override;

private:
    static void ReplaceObjectIfNeeded(const std::string& templateName, const Ref<SceneObject>& object);

    std::shared_ptr<TimedSplashScreenList> m_splashScreenList;
    Ref<RawImage> m_splashImage;
    OptionalRef<SceneObject> m_logo;
    OptionalRef<SceneObject> m_logotype;
};

}  // namespace gridlane
