// Fills the tiles of the driving school, and acts on taps on them.
#pragma once

#include <memory>

#include "engine/core/describe.h"
#include "engine/core/param.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class FtueLesson;
class FtueMatchData;
class IFtueManager;
class UIFtueMatch;

/// Locked tiles can be tapped too: the player is then told what the lesson waits for.
class FtueTileController : public Object, public IUIElementController<UIFtueMatch> {
protected:
    FtueTileController(IFtueManager& manager, std::string lessonId);

    bool IsPassed() const;
    /// Shows whether the lesson is passed, open or locked. Unless it is locked, a tap routes the event `selected`.
    void ShowState(UIFtueMatch& tile, const std::string& titleKey, EnumValue selected, const Param& parameter);

private:
    Ref<IFtueManager> m_ftueManager;
    std::string m_lessonId;
};

class FtuePickCampaignMatchController : public FtueTileController {
public:
    /// `matchIndex` is the number that the tile shows, from 1.
    FtuePickCampaignMatchController(IFtueManager& manager, std::shared_ptr<FtueMatchData> match, int matchIndex);

    const FtueMatchData& MatchData() const { return *m_matchData; }
    void RefreshUI(UIFtueMatch& tile) override;

private:
    std::shared_ptr<FtueMatchData> m_matchData;
    int m_matchIndex;
};

class FtueFinalPrizeController : public FtueTileController {
public:
    FtueFinalPrizeController(IFtueManager& manager, std::shared_ptr<FtueLesson> lesson);

    void RefreshUI(UIFtueMatch& tile) override;

private:
    std::shared_ptr<FtueLesson> m_ftueLesson;
};

}  // namespace gridlane
