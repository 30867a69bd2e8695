// A summary of a battle: the defenders on the left, the attackers on the right, and the dial between them.
#pragma once

#include "engine/ui/label.h"
#include "features/clubs/battle/ui_clubs_balance_of_power.h"
#include "features/clubs/records/club_event.h"
#include "ui/widgets/effects/shader_controllers.h"

namespace gridlane {

class IScreenManager;

/// The holding time of one side as a bar. While it drains, sparks in the other side's colour burn at its end.
class UIClubsScoreFillBar : public SpriteHorizontalSliderMaskController {
    DESCRIBE(UIClubsScoreFillBar, SpriteHorizontalSliderMaskController, m_maskCutoffSide, m_highlightBar)
public:
    NAMED_ENUM_IN_CLASS(MaskCutoffSide, int, LEFT, RIGHT)

    /// `filled` is from 0 to 1. Without a colour there are no sparks.
    void SetCutoffValue(float filled, std::optional<Color> sparks);

private:
    MaskCutoffSide m_maskCutoffSide = MaskCutoffSide::RIGHT;
    Ref<Image> m_highlightBar;
};

/// The widgets for one side of the battle.
class ClubPanelObjects : public Component {
    DESCRIBE(ClubPanelObjects, Component, teamSymbol, teamName, teamScoreFillBar, teamScoreText, ownFactionTag,
             playerQuantityText)
public:
    void Setup(const GUID& factionId, bool isOwn);
    void ShowHoldingTime(int seconds, int max, std::optional<Color> sparks);
    void ShowPlayers(int players, int places);

private:
    Ref<Image> teamSymbol;
    Ref<Label> teamName, teamScoreText, playerQuantityText;
    Ref<UIClubsScoreFillBar> teamScoreFillBar;
    Ref<SceneObject> ownFactionTag;
};

/// It follows the changes of its battle by itself. If nobody has attacked yet, it shows only the defenders.
class UIEventInformationPreview : public UIElement {
    DESCRIBE(UIEventInformationPreview, UIElement, m_balanceOfPower, m_balanceOfPowerScore, m_leftTeamPanelObjects,
             m_rightTeamPanelObjects, m_noAttackerHint, m_clubsManager, m_screenManager)
public:
    void Show(const std::shared_ptr<ClubEvent>& event,
              ClubEvent::CountFrom from = ClubEvent::CountFrom::BalanceOfPower);
    void Hide();

protected:
    void UpdateCallback() override;

private:
    struct Figures {
        int defenderPoints, attackerPoints, defenderSeconds, attackerSeconds, defenders, attackers;
        bool mayBurn;  // false beneath a popup
        bool operator==(const Figures&) const = default;
    };

    Figures Count() const;
    void UpdateBalanceOfPowerUI(const Figures& figures);

    Ref<UIClubsBalanceOfPower> m_balanceOfPower;
    Ref<Label> m_balanceOfPowerScore;
    Ref<ClubPanelObjects> m_leftTeamPanelObjects, m_rightTeamPanelObjects;
    OptionalRef<SceneObject> m_noAttackerHint;
    Use<ClubsManager> m_clubsManager;
    Use<IScreenManager> m_screenManager;

    std::shared_ptr<ClubEvent> m_currentClubEvent;
    ClubEvent::CountFrom m_countFrom{};
    Figures m_shown{};
};

}  // namespace gridlane
