// The small tile of an offer, as it appears on the home screen, and above a pack in the older store.
#pragma once

#include <memory>
#include <string>

#include "cards/packs/card_pack_data.h"
#include "engine/core/param.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/view/color.h"
#include "ui/framework/ui_element.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

class UIOffer;

class IUIOfferController {
public:
    virtual ~IUIOfferController() = default;
    virtual void SetupUI(UIOffer& tile) = 0;
    virtual void OnUpdate(UIOffer& tile) = 0;
    /// Called when any offer was claimed, or was bought and will be paid later.
    virtual void HandleOnOfferClaimed(UIOffer& tile) = 0;
    virtual void HandleOnButtonClicked() = 0;
};

/// The controller decides what the tile shows and does. A layout may leave out any part of the tile.
class UIOffer : public UIElement {
    DESCRIBE(UIOffer, UIElement, m_offerImage, m_offerIcon, m_offerBorder, m_offerBackground, m_offerNameLabel,
             m_countdownLayout, m_offerCountdownTitle, m_offerCountdownLabel, m_shortOfferCountdownLabel,
             m_numClaimsRemainingLabel, m_offerOpenLabel, m_clockIconSprite, m_padlockIconSprite, m_presentIconSprite,
             OnClicked)
public:
    static constexpr Color32 kLockedBoxColour{255, 178, 5, 255};
    static constexpr Color32 kSpecialOfferColour{255, 39, 56, 255};

    enum class Icon { Clock, Padlock, Present };

    void Setup(const std::shared_ptr<IUIOfferController>& controller);
    void Clear();

    // Setters for the tile's controller.
    void SetOfferNameLabel(const std::string& text);
    void SetOfferNameLabel(const Color& colour, const std::string& text);
    /// Colours the border and the background.
    void SetOfferColour(const Color& colour);
    void SetOfferIcon(Icon icon);
    /// Shows `fallback` if the pack has no picture for wide tiles.
    void SetupOfferImage(const CardPackData& pack, const std::string& fallback);
    /// An empty title hides the label.
    void SetOfferCountdownTitle(const std::string& text);
    void SetOfferCountdownLabel(const std::string& text);
    void SetNumClaimsRemainingLabelText(const std::string& text);
    void SetOfferOpenLabelActive(bool isActive);
    bool HasShortOfferCountdownLabel() const { return m_shortOfferCountdownLabel; }

protected:
    void UpdateCallback() override;

private:
    void OnOfferClaimed() { m_controller->HandleOnOfferClaimed(*this); }
    void OnClicked();

    OptionalRef<UILoadedImage> m_offerImage;
    OptionalRef<Image> m_offerIcon, m_offerBorder, m_offerBackground;
    OptionalRef<Label> m_offerNameLabel, m_offerCountdownTitle, m_offerCountdownLabel, m_numClaimsRemainingLabel;
    OptionalRef<SceneObject> m_countdownLayout, m_offerOpenLabel;
    bool m_shortOfferCountdownLabel = false;  // whether to write it short, as on a clock
    std::shared_ptr<Sprite> m_clockIconSprite, m_padlockIconSprite, m_presentIconSprite;
    std::shared_ptr<IUIOfferController> m_controller;
};

}  // namespace gridlane
