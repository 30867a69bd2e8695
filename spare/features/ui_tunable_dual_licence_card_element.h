// One of the tuner cars that a stock card can become: its five components, and the tune itself. A tap unfolds it.
#pragma once

#include "cards/dual_licence_card_data.h"
#include "engine/core/signal.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class CardData;
class CardRecord;
class IDualLicenceCardsService;
class IInventoryService;
class TunableCardRequirementData;
struct TuningComponentCost;
class UICard;

class UITunableDualLicenceCardElement : public UIElement {
    DESCRIBE(UITunableDualLicenceCardElement, UIElement, m_titleText, m_completedTunerCard, m_sidePanelHighlightedImage,
             m_details, m_ownedBlueprintComponentCountText, m_tunerComponentGroupsParent, m_componentGroups,
             m_goldCostText, m_completeTuneButton, m_inventoryService, m_dualLicenceCardsService, OnClicked,
             OnCompleteComponentClicked, OnCompleteTuneClicked)
public:
    struct TunerComponentGroup {
        Ref<Button> CompleteComponentButton{};
        Ref<Label> RequiredComponentsCountText{};
        Ref<Label> CompleteComponentCostText{};
        Ref<SceneObject> ComponentCompletedImage{};
        MEMBERS(TunerComponentGroup, CompleteComponentButton, RequiredComponentsCountText, CompleteComponentCostText,
                ComponentCompletedImage)
    };

    /// Raised when it is unfolded, with the blueprint of its car.
    Signal<GUID> Maximized;

    /// Once the player has begun to tune a card, only the car that they chose can be continued, and it is unfolded.
    void Setup(std::shared_ptr<CardRecord> stockCard, const CardData& tunerCar,
               const TunableCardRequirementData& requirements);
    void SetMaximized(bool isMaximized);

private:
    void ShowComponent(DualLicenceComponentType component, const TuningComponentCost& cost, bool isComplete);
    void OnClicked() { SetMaximized(!m_details->IsActiveSelf()); }
    void OnCompleteComponentClicked(int component);
    void OnCompleteTuneClicked();

    Ref<Label> m_titleText;
    Ref<UICard> m_completedTunerCard;
    Ref<Image> m_sidePanelHighlightedImage;
    Ref<SceneObject> m_details;
    Ref<Label> m_ownedBlueprintComponentCountText;
    Ref<SceneObject> m_tunerComponentGroupsParent;
    std::vector<TunerComponentGroup> m_componentGroups;  // indexed by DualLicenceComponentType
    Ref<Label> m_goldCostText;
    Ref<Button> m_completeTuneButton;
    Use<IInventoryService> m_inventoryService;
    Use<IDualLicenceCardsService> m_dualLicenceCardsService;

    std::shared_ptr<CardRecord> m_stockCardRecord;
    GUID m_blueprintComponentId;
};

}  // namespace gridlane
