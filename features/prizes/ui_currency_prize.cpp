/*
 * Writes an amount and its symbol into a label and gives label and background one colour. Setup
 * looks both up by prize type, while SetAmount and SetColour take them from the caller; the full
 * card sets its picture first and then runs the plain Setup.
 */
#include "features/prizes/ui_currency_prize.h"

#include "foundation/text/local_text.h"
#include "ui/widgets/prize_icons.h"
#include "ui/widgets/screen_images.h"
#include "ui/widgets/ui_load_image_async_helper.h"

namespace gridlane {

DESCRIBED(UICurrencyPrize)
DESCRIBED(UICurrencyPrizeFullCard)
DESCRIBED(UIGenericPrize)

void UICurrencyPrize::Setup(PrizeType prizeType, int amount, Sign sign) {
    if (!PrizeIcons::IsCurrencyPrize(prizeType)) {
        return;
    }
    SetColour(PrizeIcons::GetPrizeColor(prizeType));
    std::string symbol = PrizeIcons::GetPrizeSymbol(prizeType);
    // Amount 50 with symbol "$" becomes "$50", or with OnNewLine "50" above "$".
    m_amountText->SetText(sign == Sign::OnNewLine ? LocalText::Format("{0}\n{1}", amount, symbol)
                                                  : LocalText::Format("{0}{1}", symbol, amount));
}

void UICurrencyPrize::SetAmount(const std::string& symbol, int amount) {
    m_amountText->SetText(LocalText::Format("{0}{1}", symbol, amount));
}

void UICurrencyPrize::SetColour(const Color& colour) {
    // The background keeps its own alpha, while the label takes the colour whole.
    m_backgroundImage->SetColor(colour.WithAlpha(m_backgroundImage->GetColor().a));
    m_amountText->SetColor(colour);
}

void UICurrencyPrizeFullCard::Setup(PrizeType prizeType, int amount, Sign sign) {
    // Without a sprite for this type the card stays as it was, amount included.
    if (std::shared_ptr<Sprite> picture = m_screenManager->GetScreenImages()->GetPrizeCardSprite(prizeType)) {
        m_image->SetSprite(picture);
        UICurrencyPrize::Setup(prizeType, amount, sign);
    }
}

void UIGenericPrize::SetImageAsync(const std::string& imageName) {
    if (m_rawImageAsyncHelper) {
        m_rawImageAsyncHelper->SetImageAsync(imageName);
    }
}

}  // namespace gridlane
