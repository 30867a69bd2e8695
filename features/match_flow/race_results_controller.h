// Shows why a race was won: the reasons on its result, and the deciding figures on the winner's card.
#pragma once

#include "engine/core/object.h"
#include "match/results/race_result_analyzer.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UIChallengeCardScreen;
class UIChallengeResultsScreen;

class RaceResultsController final : public Object,
                                    public IUIScreenController<UIChallengeResultsScreen>,
                                    public IUIScreenController<UIChallengeCardScreen> {
public:
    void SetChallengeResult(const ChallengeResult& result) { m_raceResultAnalyzer.SetChallengeResult(result); }

    void RefreshUI(UIChallengeResultsScreen& screen) override;
    void RefreshUI(UIChallengeCardScreen& screen) override;

private:
    RaceResultAnalyzer m_raceResultAnalyzer;
};

}  // namespace gridlane
