// The race that comes now and what counts in it, shown between the previous race and the next.
#pragma once

#include "contracts/match/match_fwd.h"
#include "contracts/match/race_types.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class Match;
class UILoadedImage;

/// Shows how much one of a car's figures counts in a race.
class UIHint : public Component {
    DESCRIBE(UIHint, Component, m_hintType, m_replaced, m_lowHintRoot, m_mediumHintRoot, m_highHintRoot)
public:
    void Setup(const ChallengeData& challenge);

private:
    HintType m_hintType = HintType::Unknown;
    OptionalRef<SceneObject> m_replaced;  // if set, this hint is shown only if it counts, and then in its place
    Ref<SceneObject> m_lowHintRoot, m_mediumHintRoot, m_highHintRoot;
};

/// One race. A layout may leave out any of its parts.
class UIChallenge : public Component {
    DESCRIBE(UIChallenge, Component, m_roundLabel, m_roundNumber, m_resultLabel, m_surfaceLabel, m_weatherIcon,
             m_rollingStartIcon, m_speedBumpIcon, m_descriptionLabel, m_secondaryDescriptionLabel, m_startTypeLabel,
             m_trackImage, m_hints)
public:
    void ShowRace(const ChallengeData& challenge, const std::shared_ptr<Sprite>& weather);
    void ShowResult(ChallengeWinner winner);
    /// For a race that hasn't been driven yet. Without a sprite the picture of the number stays as it is.
    void ShowRound(const ChallengeData& challenge, const std::shared_ptr<Sprite>& number);

private:
    OptionalRef<Label> m_roundLabel, m_resultLabel, m_surfaceLabel, m_descriptionLabel, m_secondaryDescriptionLabel,
        m_startTypeLabel;
    OptionalRef<Image> m_roundNumber, m_weatherIcon, m_rollingStartIcon, m_speedBumpIcon;
    OptionalRef<UILoadedImage> m_trackImage;
    std::vector<Ref<UIHint>> m_hints;
};

class UIChallengeInfo : public UIElement {
    DESCRIBE(UIChallengeInfo, UIElement, m_previousChallenge, m_currentChallenge, m_nextChallenge, m_dryWeatherSprite,
             m_wetWeatherSprite, m_roundNumberSprites, m_wetWeatherOverlayRoot, m_match)
public:
    /// Shows the races as the match stands now.
    void Setup();
    void OnRefreshContent(const Param& parameter) override;

private:
    void SetupBox(const Ref<UIChallenge>& box, int index, const ChallengeData* challenge,
                  const ChallengeResult* result) const;

    OptionalRef<UIChallenge> m_previousChallenge, m_currentChallenge, m_nextChallenge;
    std::shared_ptr<Sprite> m_dryWeatherSprite, m_wetWeatherSprite;
    std::vector<std::shared_ptr<Sprite>> m_roundNumberSprites;
    OptionalRef<SceneObject> m_wetWeatherOverlayRoot;
    Use<Match> m_match;
};

}  // namespace gridlane
