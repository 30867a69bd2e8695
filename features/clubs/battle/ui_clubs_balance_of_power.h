// The half dial that shows which side leads a battle, and by how much.
#pragma once

#include "engine/assets/object_template.h"
#include "engine/ui/image.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class ClubsManager;

/// The leader's colour pushes the pointer towards the other side. Marks show from which lead on a holding time drains
/// faster.
class UIClubsBalanceOfPower : public UIElement {
    DESCRIBE(UIClubsBalanceOfPower, UIElement, m_leftCurveRadialImage, m_rightCurveImage, m_balanceTip,
             m_balanceOfPowerThresholdParent, m_thresholdTemplate, m_clubsManager)
public:
    /// The pointer's angle in degrees, counterclockwise, from -90 to 90. The scale ends at the highest threshold;
    /// without thresholds the angle is 0.
    static float AngleOf(int leadOfTheRight, int maxThresholdScore);

    void SetupUI(int leftSidePoints, const Color& leftSideColour, int rightSidePoints, const Color& rightSideColor);

protected:
    void AwakeCallback() override;

private:
    int GetMaxThresholdScore() const;
    void SetupBalanceOfPowerThresholdIndicatorObjects();
    void AddMark(float angle);

    Ref<Image> m_leftCurveRadialImage, m_rightCurveImage;  // whole discs, of which only the upper half is drawn
    Ref<Transform> m_balanceTip;
    Ref<SceneObject> m_balanceOfPowerThresholdParent;
    std::shared_ptr<ObjectTemplate> m_thresholdTemplate;
    Use<ClubsManager> m_clubsManager;
    std::vector<Ref<SceneObject>> m_bopThresholdIndicatorObjects;
};

}  // namespace gridlane
