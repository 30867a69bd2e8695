// The popups of the lessons. They know nothing of lessons: the one that opens a popup fills it and is told of taps.
#pragma once

#include <functional>
#include <vector>

#include "engine/ui/label.h"
#include "features/onboarding/guides/ui_guide.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class CardData;
class CardPackData;
class UICard;
class UICardPack;
class UIFtueMatch;

/// A guide that lies over the current screen. Each lesson has its own template of it, with the texts of that lesson.
class FtueGuidePopup : public PopupBase {
    DESCRIBE(FtueGuidePopup, PopupBase, m_guide)
public:
    UIGuide& Guide() const { return *m_guide; }

    bool MayBeLeft() const override { return false; }
    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<UIGuide> m_guide;
};

/// Sums up the rule that a lesson has taught, in a picture and a few words beside the lesson's tile.
class FtueLessonSummaryPopup : public PopupBase {
    DESCRIBE(FtueLessonSummaryPopup, PopupBase, m_uiFtueMatch)
public:
    void SetFtueMatchData(IUIElementController<UIFtueMatch>& controller);

    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<UIFtueMatch> m_uiFtueMatch;
};

/// Asks for confirmation before the player chooses a starter pack or a prize car for good.
class FtueChoosePrizeConfirmationPopup : public PopupBase {
    DESCRIBE(FtueChoosePrizeConfirmationPopup, PopupBase, m_title, m_descriptionText, m_cardPackObject, m_cardPack,
             m_carImages, m_card, OnConfirmClicked)
public:
    static constexpr const char* kTemplateName = "FTUEChoosePackPrizeConfirmationPopup";

    void SetTitle(const std::string& text) { m_title->SetText(text); }
    void SetDescriptionText(const std::string& text) { m_descriptionText->SetText(text); }
    /// Shows either a pack or a car. `carImage` is the position of the pack among those on offer.
    void SetupCardPack(const std::shared_ptr<CardPackData>& pack, int carImage);
    void SetupCard(const CardData& car);
    void SetConfirmCallback(std::function<void()> action) { m_confirmButtonClick = std::move(action); }

    void OnRefreshContent(const Param& parameter) override;

private:
    void OnConfirmClicked();

    Ref<Label> m_title, m_descriptionText;
    Ref<SceneObject> m_cardPackObject;
    Ref<UICardPack> m_cardPack;
    std::vector<Ref<SceneObject>> m_carImages;
    Ref<UICard> m_card;
    std::function<void()> m_confirmButtonClick;
};

}  // namespace gridlane
