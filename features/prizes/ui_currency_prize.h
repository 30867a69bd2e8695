// A prize that is an amount, in its own colour.
#pragma once

#include "contracts/match/prize_type.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UILoadRawImageAsyncHelper;

class UICurrencyPrize : public UIElement {
    DESCRIBE(UICurrencyPrize, UIElement, m_backgroundImage, m_amountText)
public:
    enum class Sign { Before, OnNewLine };

    /// A prize that is no amount changes nothing.
    virtual void Setup(PrizeType prizeType, int amount, Sign sign = Sign::Before);
    void SetAmount(const std::string& symbol, int amount);
    void SetColour(const Color& colour);

private:
    Ref<Image> m_backgroundImage;
    Ref<Label> m_amountText;
};

/// On the picture of its kind.
class UICurrencyPrizeFullCard : public UICurrencyPrize {
    DESCRIBE(UICurrencyPrizeFullCard, UICurrencyPrize, m_image, m_screenManager)
public:
    void Setup(PrizeType prizeType, int amount, Sign sign = Sign::Before) override;

private:
    Ref<Image> m_image;
    Use<IScreenManager> m_screenManager;
};

/// Any picture, with an amount.
class UIGenericPrize : public UIElement {
    DESCRIBE(UIGenericPrize, UIElement, m_rawImageAsyncHelper, m_amountText)
public:
    void SetImageAsync(const std::string& imageName);
    void SetAmount(int amount) { SetAmountString(std::to_string(amount)); }
    void SetAmountString(const std::string& amount) { m_amountText->SetText(amount); }

private:
    OptionalRef<UILoadRawImageAsyncHelper> m_rawImageAsyncHelper;
    Ref<Label> m_amountText;
};

}  // namespace gridlane
