// The first screen's picture and logo change on given dates, without a new version of the game.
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

/// data/assets/TimedSplashScreens.json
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

    /// The one with the latest date before then; null when there is none. Unreadable dates don't count.
    const SplashScreenData* ShownAt(DateTime time) const;

    std::vector<SplashScreenData> m_splashScreenDatas;
};

/// Acts once, when it is created. What an entry names but the game lacks stays as the template has it.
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
