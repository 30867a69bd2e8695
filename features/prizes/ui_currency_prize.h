// A prize that is an amount, such as gold or cash, in the colour of its kind.
#pragma once

#include "contracts/match/prize_type.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "foundation/text/local_text.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UILoadRawImageAsyncHelper;

class UICurrencyPrize : public UIElement {
    DESCRIBE(UICurrencyPrize, UIElement, m_backgroundImage, m_amountText)
public:
    enum class Sign { Before, OnNewLine };

    /// Does nothing for a prize that isn't an amount.
    virtual void Setup(PrizeType prizeType, int amount, Sign sign = Sign::Before);
    void SetAmount(const std::string& symbol, int amount);
    void SetColour(const Color& colour);

private:
    Ref<Image> m_backgroundImage;
    Ref<Label> m_amountText;
};

/// The same as a full card, with a picture of its kind behind the amount.
class UICurrencyPrizeFullCard : public UICurrencyPrize {
    DESCRIBE(UICurrencyPrizeFullCard, UICurrencyPrize, m_image, m_screenManager)
public:
    void Setup(PrizeType prizeType, int amount, Sign sign = Sign::Before) override;

private:
    Ref<Image> m_image;
    Use<IScreenManager> m_screenManager;
};

/// An amount beside a picture of the caller's choice.
class UIGenericPrize : public UIElement {
    DESCRIBE(UIGenericPrize, UIElement, m_rawImageAsyncHelper, m_amountText)
public:
    void SetImageAsync(const std::string& imageName);
    void SetAmount(int amount) { SetAmountString(LocalText::Number(amount)); }
    void SetAmountString(const std::string& amount) { m_amountText->SetText(amount); }

private:
    OptionalRef<UILoadRawImageAsyncHelper> m_rawImageAsyncHelper;
    Ref<Label> m_amountText;
};

}  // namespace gridlane
