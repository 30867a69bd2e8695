// The popups of the lessons. None knows anything of them: the lesson that opens one fills it and hears its taps.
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

/// A guide, laid over whatever is on the screen. Each lesson has a template of it with its own texts.
class FtueGuidePopup : public PopupBase {
    DESCRIBE(FtueGuidePopup, PopupBase, m_guide)
public:
    UIGuide& Guide() const { return *m_guide; }

    bool MayBeLeft() const override { return false; }
    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<UIGuide> m_guide;
};

/// The rule that a lesson has taught, in a picture and a few words, beside its tile.
class FtueLessonSummaryPopup : public PopupBase {
    DESCRIBE(FtueLessonSummaryPopup, PopupBase, m_uiFtueMatch)
public:
    void SetFtueMatchData(IUIElementController<UIFtueMatch>& controller);

    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<UIFtueMatch> m_uiFtueMatch;
};

/// Asks once more before a starter pack or a prize car is chosen for good.
class FtueChoosePrizeConfirmationPopup : public PopupBase {
    DESCRIBE(FtueChoosePrizeConfirmationPopup, PopupBase, m_title, m_descriptionText, m_cardPackObject, m_cardPack,
             m_carImages, m_card, OnConfirmClicked)
public:
    static constexpr const char* kTemplateName = "FTUEChoosePackPrizeConfirmationPopup";

    void SetTitle(const std::string& text) { m_title->SetText(text); }
    void SetDescriptionText(const std::string& text) { m_descriptionText->SetText(text); }
    /// It shows one or the other. `carImage` is the pack's place among those on offer.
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
